/*
 * Runs single sounds and the players that own them. A player turns a request into a sound in
 * AudioList and drops it in Update once it is over. Update moves the delays and fades, and
 * LateUpdate then sends the resulting volume to the source, so it comes second in a frame. Audio
 * and FadeOutAudio share sounds of that list, so that a new sound knows which one to replace.
 */
#include "engine/core/FrameLoop.h"
#include "story/player/AurxLeSoundManagerSystem.h"

using namespace Qt::StringLiterals;

namespace Mirel {
void AurxAudio::FadeInfo::Start(float from, float to, float duration) { *this = {true, from, to, 0, duration, from}; }

// With a Duration of 1 and steps of .5, a fade from 0 to 1 gives .5, then 1, and both calls return
// true; the third returns false. Once Time reaches Duration nothing is divided, so a Duration of 0
// goes straight to To.
bool AurxAudio::FadeInfo::Step(float seconds)
{
    if (!Enable) return false;
    Time += seconds;
    Enable = Time < Duration;
    Value = Enable ? From + (To - From) * Time / Duration : To;
    return true;
}

void AurxAudio::Play(float fade, float delay)
{
    fadeIn = fade;
    waitDelay = delay;
    waiting = delay > 0;
    if (!waiting) Begin();
}

void AurxAudio::Begin()
{
    source.CueSheet = Data.CueSheet;
    source.CueName = Data.CueName;
    source.Loop = Data.Loop;
    if (fadeIn > 0) {
        fadeInfo.Start(0, 1, fadeIn);
        fadeValue = 0;
    }
    // Set before Start, or a sound that fades in would begin at the source's earlier volume.
    source.SetVolume(GetVolume());
    source.Start();
}

void AurxAudio::FadeOut(float fade)
{
    // A sound that still waits, or already fades out, doesn't count as playing and ends here at
    // once.
    if (!IsPlaying() || fade <= 0) {
        source.Stop();
        over = true;
        return;
    }
    isFadeOuting = true;
    fadeInfo.Start(fadeValue, 0, fade);
}

void AurxAudio::Update(float seconds)
{
    if (waiting) {
        waitDelay -= seconds;
        if (waitDelay > 0) return;
        waiting = false;
        Begin();
        return;
    }
    const bool faded = fadeInfo.Step(seconds);
    if (faded) fadeValue = fadeInfo.Value;
    // The step that reaches 0 still returns true, so a faded sound stops one update later, after
    // LateUpdate has sent the silence.
    if ((isFadeOuting && !faded) || !source.Busy()) {
        source.Stop();
        over = true;
    }
}

void AurxAudio::LateUpdate()
{
    if (!waiting && !over) source.SetVolume(GetVolume());
}

float AurxAudio::GetVolume() const { return fadeValue * Data.Volume * Player.Group.GetVolume(Data.Tag); }

// Players

AurxPlayer::Sound AurxPlayer::CreateNewAudio(const SoundRequest &request)
{
    return AudioList.emplace_back(std::make_shared<AurxAudio>(*this, request));
}

void AurxPlayer::Play(const SoundRequest &request, float fadeIn, float fadeOut)
{
    // Of a mouse, which no phone has.
    if (request.CueName.contains("mouse_hover_1"_L1) || request.CueName.contains("mouse_click_1"_L1)) return;
    switch (request.Mode) {
    case SoundRequest::PlayMode::Add:
        return PlayAdd(request, fadeIn);
    case SoundRequest::PlayMode::Replay:
        return PlayFade(request, fadeIn, fadeOut, true);
    case SoundRequest::PlayMode::NotPlaySame:
        if (!Audio || !Audio->IsEqualSoundData(request) || !Audio->IsPlaying()) PlayFade(request, fadeIn, fadeOut, false);
    }
}

void AurxPlayer::PlayFade(const SoundRequest &request, float fadeIn, float fadeOut, bool crossFade)
{
    // Cuts off the sound replaced before, so just one old sound fades behind the new one. With a
    // fadeOut of .5, Replay starts the new sound at once over the old, while NotPlaySame makes it
    // wait .5 seconds.
    if (FadeOutAudio) FadeOutAudio->FadeOut(0);
    FadeOutAudio = Audio && !Audio->Over() ? Audio : nullptr;
    if (FadeOutAudio) FadeOutAudio->FadeOut(fadeOut);
    Audio = CreateNewAudio(request);
    Audio->Play(fadeIn, FadeOutAudio && !crossFade ? fadeOut : 0);
}

void AurxPlayer::PlayAdd(const SoundRequest &request, float fadeIn)
{
    // The same cue asked for twice before LateUpdate clears this list sounds once, not doubled.
    for (const Sound &sound : CurrentFrameAudioList)
        if (sound->IsEqualSoundData(request)) return;
    CurrentFrameAudioList.push_back(CreateNewAudio(request));
    CurrentFrameAudioList.back()->Play(fadeIn, 0);
}

void AurxPlayer::Stop(float fade)
{
    for (const Sound &sound : AudioList) sound->FadeOut(fade);
}

void AurxPlayer::Update(float seconds)
{
    for (const Sound &sound : AudioList) sound->Update(seconds);
    std::erase_if(AudioList, [](const Sound &sound) { return sound->Over(); });
    if (Audio && Audio->Over()) Audio = nullptr;
    if (FadeOutAudio && FadeOutAudio->Over()) FadeOutAudio = nullptr;
}

void AurxPlayer::LateUpdate()
{
    for (const Sound &sound : AudioList) sound->LateUpdate();
    CurrentFrameAudioList.clear();
}

bool AurxPlayer::IsPlaying() const
{
    return std::ranges::any_of(AudioList, [](const Sound &sound) { return sound->IsPlaying(); });
}

bool AurxPlayer::IsPlayingLoop() const
{
    return std::ranges::any_of(AudioList, [](const Sound &sound) { return sound->IsPlayingLoop(); });
}
} // namespace Mirel
