#pragma once
// The sound of stories, as their engine asks for it: groups such as "Bgm", "Ambience", "Voice" and "Se", and a label for
// each thing that sounds in one. Times are seconds.
#include <QDataStream>
#include <QString>
#include <functional>

struct SoundRequest {
    enum class PlayMode { Add, Replay, NotPlaySame };
    QString CueSheet, CueName; // "<group>/<sheet>"
    PlayMode Mode = PlayMode::Add;
    bool Loop = false;
    float Volume = 1;
    QString Tag;
};

class ScenarioSoundSystem {
public:
    virtual ~ScenarioSoundSystem() = default;
    // How loud she wants a group to be. Asked for each sound anew, also for one that goes on where she left it.
    std::function<float(const QString &group)> PlayVolume;
    virtual void Play(const QString &group, const QString &label, const SoundRequest &request, double fadeIn, double fadeOut) = 0;
    virtual void Stop(const QString &group, const QString &label, double fade) = 0;
    virtual void StopAll(double fade) = 0;
    virtual bool IsPlaying(const QString &group, const QString &label) const = 0;
    virtual float GetSamplesVolume(const QString &group, const QString &label) const = 0; // how loud it is right now, for lips
    virtual void SetMasterVolume(const QString &group, float volume) = 0;
    virtual void SetMultiPlay(const QString &group, bool on) = 0;
    // What sounds, so that a story can go on where she left it.
    virtual void WriteSaveData(QDataStream &to) const = 0;
    virtual void ReadSaveDataBuffer(QDataStream &from) = 0;
};
