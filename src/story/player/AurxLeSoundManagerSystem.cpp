/*
 * Passes requests down from system to group to player and mixes the volumes of the groups. Each
 * frame OnUpdate glides the group volume and the ducking towards their targets, then moves the
 * players; OnLateUpdate sends the volumes to the sources once all groups are up to date. Play,
 * Stop and SetGroupVolume create a missing group, while questions that go through Find create
 * nothing.
 */
#include "story/player/AurxLeSoundManagerSystem.h"

#include "engine/core/FrameLoop.h"

#include <cmath>

using namespace Qt::StringLiterals;

namespace Mirel {
// Critically damped: fast at first, soft at its end, without swinging over.
static void SmoothDamp(float &value, float target, float &velocity, float time, float step)
{
    // Snaps within .001, since the curve alone would just come nearer and nearer. A time of 0 or
    // less jumps, which also keeps 2 / time from dividing by zero.
    if (time <= 0 || std::abs(target - value) < .001f) {
        value = target;
        velocity = 0;
        return;
    }
    // The damping is close to exp(-x). From 1 to .42 with a time of .25 and a step of .05, omega
    // is 8, x is .4 and damping .67; the first step gives .42 + (.58 + .232) * .67, about .96.
    const float omega = 2 / time, x = omega * step, damping = 1 / (1 + x + .48f * x * x + .235f * x * x * x);
    const float change = value - target, pull = (velocity + omega * change) * step;
    velocity = (velocity - omega * pull) * damping;
    value = target + (change + pull) * damping;
}

AurxGroup::AurxGroup(AurxLeSoundManagerSystem &system, QString name) : GroupName(std::move(name)), SoundManagerSystem(system)
{
    // Making Voice here goes one level deep, as Voice itself ducks for nobody. It also puts Voice
    // before this group in the system's table, so Update sees its new state in the same frame.
    if (GroupName == "Bgm"_L1 || GroupName == "Ambience"_L1) duckGroups = {&system.GetGroupOrCreateIfMissing(u"Voice"_s)};
    multiPlay = GroupName == "Se"_L1;
    autoDestoryPlayer = multiPlay || GroupName == "Voice"_L1;
}

AurxPlayer *AurxGroup::GetPlayer(const QString &label) const
{
    const auto found = playerList.find(label);
    return found == playerList.end() ? nullptr : found->second.get();
}

AurxPlayer &AurxGroup::GetPlayerOrCreateIfMissing(const QString &label)
{
    auto &player = playerList[label];
    if (!player) player = std::make_unique<AurxPlayer>(*this, label);
    return *player;
}

void AurxGroup::Play(const QString &label, const SoundRequest &request, float fadeIn, float fadeOut)
{
    AurxPlayer &own = GetPlayerOrCreateIfMissing(label);
    // Without multiPlay the other labels give way with the new sound's fadeOut, while the own
    // player replaces its sound by the request's mode.
    if (!multiPlay)
        for (const auto &[name, player] : playerList)
            if (player.get() != &own) player->Stop(fadeOut);
    own.Play(request, fadeIn, fadeOut);
}

void AurxGroup::StopAll(float fade)
{
    for (const auto &[label, player] : playerList) player->Stop(fade);
}

void AurxGroup::StopAllLoop(float fade)
{
    // Judged by player: one running loop counts for the whole label, so Stop also ends its other
    // sounds.
    for (const auto &[label, player] : playerList)
        if (player->IsPlayingLoop()) player->Stop(fade);
}

void AurxGroup::StopAllIgnoreLoop(float fade)
{
    for (const auto &[label, player] : playerList)
        if (!player->IsPlayingLoop()) player->Stop(fade);
}

bool AurxGroup::IsPlaying() const
{
    return std::ranges::any_of(playerList, [](const auto &entry) { return entry.second->IsPlaying(); });
}

float AurxGroup::GetVolume(const QString &tag) const
{
    const auto &tagged = SoundManagerSystem.TaggedMasterVolumes;
    const auto own = tagged.find(tag);
    // A CurrentGroupVolume of .5, a master of 1, a tag at .8 and ducking at .42 make .168; an
    // unknown tag counts as 1.
    return CurrentGroupVolume * masterVolume * (own == tagged.end() ? 1 : own->second) * DuckVolume;
}

float AurxGroup::VolumeNow(float saved) const
{
    const auto &ask = SoundManagerSystem.PlayVolume;
    return ask ? ask(GroupName) : saved;
}

void AurxGroup::Update(float seconds)
{
    // A voice group with a master volume of 0 doesn't push the music down. A voice that fades out
    // no longer counts as playing, so the music rises during that fade.
    const bool ducks =
        std::ranges::any_of(duckGroups, [](const AurxGroup *group) { return group->masterVolume > 0 && group->IsPlaying(); });
    SmoothDamp(DuckVolume, ducks ? SoundManagerSystem.DuckVolume : 1, duckVelocity, SoundManagerSystem.DuckFadeTime, seconds);
    SmoothDamp(CurrentGroupVolume, groupVolume, groupVolumeVelocity, groupVolumeFadeTime, seconds);
    for (const auto &[label, player] : playerList) player->Update(seconds);
    // Comes after the players' Update, which empties their lists. A pointer from GetPlayer to such
    // a player ends here.
    if (autoDestoryPlayer) std::erase_if(playerList, [](const auto &entry) { return entry.second->IsStop(); });
}

void AurxGroup::LateUpdate()
{
    for (const auto &[label, player] : playerList) player->LateUpdate();
}

// The system

AurxLeSoundManagerSystem::~AurxLeSoundManagerSystem() = default;

AurxGroup &AurxLeSoundManagerSystem::GetGroupOrCreateIfMissing(const QString &name)
{
    for (const auto &group : groupTbl)
        if (group->GroupName == name) return *group;
    auto group = std::make_unique<AurxGroup>(*this, name); // may make another one before it
    return *groupTbl.emplace_back(std::move(group));
}

const AurxPlayer *AurxLeSoundManagerSystem::Find(const QString &group, const QString &label) const
{
    for (const auto &one : groupTbl)
        if (one->GroupName == group) return one->GetPlayer(label);
    return nullptr;
}

void AurxLeSoundManagerSystem::Play(const QString &group, const QString &label, const SoundRequest &request, double fadeIn, double fadeOut)
{
    GetGroupOrCreateIfMissing(group).Play(label, request, float(fadeIn), float(fadeOut));
}

void AurxLeSoundManagerSystem::Stop(const QString &group, const QString &label, double fade)
{
    if (auto *player = GetGroupOrCreateIfMissing(group).GetPlayer(label)) player->Stop(float(fade));
}

void AurxLeSoundManagerSystem::StopAll(double fade)
{
    for (const auto &group : groupTbl) group->StopAll(float(fade));
}

void AurxLeSoundManagerSystem::StopAllLoop(double fade)
{
    for (const auto &group : groupTbl) group->StopAllLoop(float(fade));
}

bool AurxLeSoundManagerSystem::IsPlaying(const QString &group, const QString &label) const
{
    const auto *player = Find(group, label);
    return player && player->IsPlaying();
}

float AurxLeSoundManagerSystem::GetSamplesVolume(const QString &group, const QString &label) const
{
    const auto *player = Find(group, label);
    return player ? player->GetSamplesVolume() : 0;
}

void AurxLeSoundManagerSystem::SetGroupVolume(const QString &group, float volume, double fade)
{
    auto &one = GetGroupOrCreateIfMissing(group);
    // Sets the target alone; Update brings CurrentGroupVolume there, in a single step when fade is
    // 0.
    one.groupVolume = volume;
    one.groupVolumeFadeTime = float(fade);
}

void AurxLeSoundManagerSystem::OnUpdate()
{
    for (const auto &group : groupTbl) group->Update(float(FrameLoop::Get().DeltaTime()));
}

void AurxLeSoundManagerSystem::OnLateUpdate()
{
    for (const auto &group : groupTbl) group->LateUpdate();
}
} // namespace Mirel
