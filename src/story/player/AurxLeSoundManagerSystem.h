/*
 * Declares a tree from system to group to player to sound, in which each level owns the next and
 * the lower one refers back to its owner. Requests go down by group name and label; for its volume
 * a sound asks its player's group. The system's OnUpdate and OnLateUpdate drive all levels, and
 * the save methods walk the same tree and start the sounds anew.
 */
#pragma once
// The sound of stories on the game's mixer. Groups hold players, one for each label, and those the sounds that they play. The
// music steps back while somebody speaks.
#include "engine/core/Objects.h"
#include "engine/sound/SoundSource.h"
#include "engine/story/ScenarioSound.h"
#ifndef Q_MOC_RUN
#include <map>
#include <memory>
#include <vector>

namespace Mirel {
class AurxLeSoundManagerSystem;
class AurxGroup;
class AurxPlayer;

// One sound from its start to its end.
class AurxAudio {
public:
    // Start fills the fields in the order of their declaration, so a new order here must change it
    // too.
    struct FadeInfo {
        bool Enable = false;
        float From = 1, To = 1, Time = 0, Duration = 0, Value = 1;
        void Start(float from, float to, float duration);
        bool Step(float seconds); // whether a fade ran
    };

    AurxAudio(AurxPlayer &player, SoundRequest request) : Data(std::move(request)), Player(player) {}
    void Play(float fade, float delay);
    void FadeOut(float fade);
    void Update(float seconds);
    void LateUpdate();
    // False while the sound waits for its delay, since the source hasn't started, and again from
    // the moment a fade-out begins.
    bool IsPlaying() const { return !over && !isFadeOuting && source.Status() == SoundStatus::Playing; }
    bool IsPlayingLoop() const { return IsPlaying() && Data.Loop; }
    // Mode, volume, loop and tag don't count: the same cue at another volume is equal.
    bool IsEqualSoundData(const SoundRequest &other) const { return Data.CueName == other.CueName && Data.CueSheet == other.CueSheet; }
    float GetSamplesVolume() const { return IsPlaying() ? source.Loudness() : 0; }
    float GetVolume() const;
    // Unlike IsPlaying it holds for a sound still in its delay, so that one is saved too.
    bool EnableSave() const { return !over && !isFadeOuting; }
    bool Over() const { return over; }

    const SoundRequest Data;

private:
    void Begin();

    AurxPlayer &Player;
    SoundSource source;
    FadeInfo fadeInfo;
    float fadeValue = 1, fadeIn = 0, waitDelay = 0;
    // Nothing resets over: once it is set, the player drops the sound on its next Update.
    bool waiting = false, isFadeOuting = false, over = false;
};

class AurxPlayer {
public:
    AurxPlayer(AurxGroup &group, QString label) : Group(group), Label(std::move(label)) {}
    void Play(const SoundRequest &request, float fadeIn, float fadeOut);
    void Stop(float fade);
    void Update(float seconds);
    void LateUpdate();
    bool IsPlaying() const;
    bool IsPlayingLoop() const;
    // Turns true when Update has removed the last ended sound, not right at Stop.
    bool IsStop() const { return AudioList.empty(); }
    // PlayAdd leaves Audio alone, so the sounds it starts aren't measured here.
    float GetSamplesVolume() const { return Audio && IsPlaying() ? Audio->GetSamplesVolume() : 0; }
    void Write(QDataStream &to) const;
    void Read(QDataStream &from);

    AurxGroup &Group;
    const QString Label;

private:
    using Sound = std::shared_ptr<AurxAudio>;
    void PlayAdd(const SoundRequest &request, float fadeIn);
    void PlayFade(const SoundRequest &request, float fadeIn, float fadeOut, bool crossFade);
    Sound CreateNewAudio(const SoundRequest &request);

    Sound Audio, FadeOutAudio; // the one that sounds, and the one that it has replaced
    // AudioList keeps a sound until it is over; CurrentFrameAudioList holds what PlayAdd made
    // since the last LateUpdate.
    std::vector<Sound> AudioList, CurrentFrameAudioList;
};

class AurxGroup {
public:
    AurxGroup(AurxLeSoundManagerSystem &system, QString name);
    AurxPlayer *GetPlayer(const QString &label) const;
    AurxPlayer &GetPlayerOrCreateIfMissing(const QString &label);
    void Play(const QString &label, const SoundRequest &request, float fadeIn, float fadeOut);
    void StopAll(float fade);
    void StopAllLoop(float fade);
    void StopAllIgnoreLoop(float fade);
    bool IsPlaying() const;
    float GetVolume(const QString &tag) const;
    float VolumeNow(float saved) const; // of a sound that goes on: she may have changed it since
    void Update(float seconds);
    void LateUpdate();
    void Write(QDataStream &to) const;
    void Read(QDataStream &from);

    const QString GroupName;
    bool multiPlay = false, autoDestoryPlayer = false;
    // groupVolume is a target that Update approaches by groupVolumeFadeTime, while masterVolume
    // works in full with the next LateUpdate.
    float masterVolume = 1, groupVolume = 1, groupVolumeFadeTime = 1;
    std::vector<AurxGroup *> duckGroups; // it steps back while any of them plays

private:
    AurxLeSoundManagerSystem &SoundManagerSystem;
    std::map<QString, std::unique_ptr<AurxPlayer>> playerList;
    // The velocities carry each glide from frame to frame; without them every step would begin
    // from rest.
    float CurrentGroupVolume = 1, groupVolumeVelocity = 0, DuckVolume = 1, duckVelocity = 0;
};

class AurxLeSoundManagerSystem : public Manager, public ScenarioSoundSystem {
public:
    AurxLeSoundManagerSystem() { SetUpdating(true); }
    ~AurxLeSoundManagerSystem() override;

    // The level that ducked groups sink to, and the time for it in seconds; a group keeps its
    // present level in its own DuckVolume.
    float DuckVolume = .42f, DuckFadeTime = .25f;
    std::map<QString, float> TaggedMasterVolumes; // of single speakers

    AurxGroup &GetGroupOrCreateIfMissing(const QString &name);
    void Play(const QString &group, const QString &label, const SoundRequest &request, double fadeIn, double fadeOut) override;
    void Stop(const QString &group, const QString &label, double fade) override;
    void StopGroup(const QString &group, double fade) { GetGroupOrCreateIfMissing(group).StopAll(float(fade)); }
    void StopGroupIgnoreLoop(const QString &group, double fade) { GetGroupOrCreateIfMissing(group).StopAllIgnoreLoop(float(fade)); }
    void StopAll(double fade) override;
    void StopAllLoop(double fade);
    bool IsPlaying(const QString &group, const QString &label) const override;
    float GetSamplesVolume(const QString &group, const QString &label) const override;
    // Not const, because asking for a missing group creates it, with a volume of 1.
    float GetMasterVolume(const QString &group) { return GetGroupOrCreateIfMissing(group).masterVolume; }
    void SetMasterVolume(const QString &group, float volume) override { GetGroupOrCreateIfMissing(group).masterVolume = volume; }
    float GetGroupVolume(const QString &group) { return GetGroupOrCreateIfMissing(group).groupVolume; }
    void SetGroupVolume(const QString &group, float volume, double fade);
    bool IsMultiPlay(const QString &group) { return GetGroupOrCreateIfMissing(group).multiPlay; }
    void SetMultiPlay(const QString &group, bool on) override { GetGroupOrCreateIfMissing(group).multiPlay = on; }
    bool IsLoading() const { return false; }
    void WriteSaveData(QDataStream &to) const override;
    void ReadSaveDataBuffer(QDataStream &from) override;

    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    const AurxPlayer *Find(const QString &group, const QString &label) const;
    // Groups lie behind pointers and are never removed, so references to them and the pointers in
    // duckGroups hold while the table grows.
    std::vector<std::unique_ptr<AurxGroup>> groupTbl; // in the order of their creation
};
} // namespace Mirel
#endif
