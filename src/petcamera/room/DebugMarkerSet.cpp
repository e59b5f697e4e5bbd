#include "petcamera/room/DebugMarkerSet.h"

#include "petcamera/room/TimelineTimeController.h"

namespace Drov {
void MarkerReceiver::OnNotify()
{
    auto &director = *engine.playableDirectors[size_t(Slot())];
    director.Stop();
    director.playableAsset->DeleteMarkers();
    if (engine.DDebugOnButton) return NextOfPanel();
    const FrameList &list = List();
    if (i < int(list.size())) Will() = true;
    if (!Will()) return;
    // The list may have been filled anew, and shorter, since its last start.
    if (i >= int(list.size()) || (list[size_t(i)].end_frame == 0 && !GoesOn(list[size_t(i)]))) return;
    const FrameNumbers next = list[size_t(i)];
    Play(float(next.start_frame), float(next.end_frame));
    Will() = false;
    ++i;
}

void MarkerReceiver::NextOfPanel()
{
    const bool more = i < int(framesList.size());
    if (more)
        Will() = true;
    else
        i = 1;
    if (!Will() || framesList.empty()) return;
    if (framesList[size_t(i)].TTT1() == 0 && i > 0) --i;
    const Frames &next = framesList[size_t(i)];
    Play(next.TTT1(), next.TTT2());
    Will() = false;
    ++i;
}

// ---- him

FrameList &DebugMarkerSet::List() const { return engine.List(); }
bool &DebugMarkerSet::Will() const { return engine.willPlay; }
void DebugMarkerSet::Play(float start, float end) { engine.PlayAmorelTimelineByFrame(start, end); }

Task DebugMarkerSet::Start()
{
    if (List().empty() || engine.demoModeBool)
        co_await engine.StopAnimations(true, false);
    else
        co_await engine.StartPlayingSceldure(&List().front(), nullptr);
}

bool DebugMarkerSet::GoesOn(const FrameNumbers &terminator)
{
    if (terminator.loop) {
        if (auto *room = RoomPlayer::Instance()) room->Start([room]() -> Task { co_await room->GetBoyfriendScheduleFromAPI(); });
    } else {
        Will() = false;
        engine.Start([engine = &engine]() -> Task { co_await engine->StopAnimations(true, false); });
    }
    return false;
}

// ---- his pet

FrameList &DebugCatMarkerSet::List() const { return engine.PetList(); }
bool &DebugCatMarkerSet::Will() const { return engine.willCatPlay; }
void DebugCatMarkerSet::Play(float start, float end) { engine.PlayCatTimelineByFrame(start, end); }

Task DebugCatMarkerSet::Start()
{
    if (List().empty())
        co_await engine.StopAnimations(false, true);
    else
        co_await engine.StartPlayingSceldure(nullptr, &List().front());
}

// While he goes on, the pet does its last thing again.
bool DebugCatMarkerSet::GoesOn(const FrameNumbers &terminator)
{
    if (!terminator.loop) {
        Will() = false;
        engine.Start([engine = &engine]() -> Task { co_await engine->StopAnimations(false, true); });
        return false;
    }
    if (i < 1 || !engine.playableDirectors[1] || !engine.playableDirectors[1]->IsPlaying()) return false;
    --i;
    return true;
}
} // namespace Drov
