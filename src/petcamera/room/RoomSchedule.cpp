#include "petcamera/room/RoomSchedule.h"

namespace Drov {
// The stretches of a block in order; after the last one of its loop, that loop as often again as it is to be played.
template<class Block> static FrameList Stretches(const Block &block)
{
    FrameList list;
    const auto add = [&](const Api::DefinitionCharaTimeline &entry) {
        if (entry.end > 0) list.push_back({entry.start, entry.end});
    };
    const int key = block.loop_timeline_id.empty() ? 0 : block.loop_timeline_id.back();
    static constexpr size_t Most = 10'000; // a day is a few hundred
    for (const auto &entry : block.timeline) {
        add(entry);
        if (entry.timeline_id != key) continue;
        for (int pass = 1; pass < block.play_count && list.size() < Most; ++pass)
            for (const int32_t id : block.loop_timeline_id)
                for (const auto &one : block.timeline)
                    if (one.timeline_id == id) add(one);
    }
    return list;
}

RoomSchedule RoomSchedule::Of(const Api::BoyfriendScheduleResponseData &data)
{
    RoomSchedule schedule;
    const auto &his = data.boyfriend;
    if (his && !his->timeline.empty() && his->timeline.front().timeline_id != 0) schedule.frame_numbers = Stretches(*his);
    if (data.pet) schedule.pet_frame_numbers = Stretches(*data.pet);
    return schedule;
}

// The figures rest between two stretches: a little of both ends is left out.
static FrameNumbers Trimmed(const FrameNumbers &one)
{
    return {one.start_frame ? one.start_frame + 1 : 0, one.end_frame > 2 ? one.end_frame - 2 : one.end_frame};
}

RoomActor::RoomActor()
{
    OnNotify = [this] { Next(); };
}

void RoomActor::Begin(FrameList list)
{
    Stop();
    frames = std::move(list);
    i = 0;
    if (frames.empty()) return;
    Next();
    frames.front() = Trimmed(frames.front()); // it may come again, and then rests longer
}

void RoomActor::Again()
{
    --i;
    Next();
}

void RoomActor::Next()
{
    Stop();
    playableAsset->DeleteMarkers();
    if (i == frames.size()) return OnOver ? OnOver() : void();
    const FrameNumbers next = Trimmed(frames[i++]);
    SetTime(playableAsset->At(float(next.start_frame)));
    playableAsset->AddMarker(playableAsset->At(float(next.end_frame)));
    Play();
}
} // namespace Drov
