#pragma once
// What he and his pet do: stretches of two long timelines, one after another.
#include "engine/rooms/Timeline.h"
#include "records/endpoints/Boyfriend.h"

namespace Drov {
struct FrameNumbers {
    int start_frame = 0, end_frame = 0;
};
using FrameList = std::vector<FrameNumbers>;

struct RoomSchedule {
    FrameList frame_numbers, pet_frame_numbers; // his and his pet's; who has none is not there

    static RoomSchedule Of(const Api::BoyfriendScheduleResponseData &data);
};

// Plays the stretches of one of the two.
class RoomActor : public PlayableDirector {
public:
    RoomActor();
    void Begin(FrameList list);
    void Again();                 // the last stretch
    std::function<void()> OnOver; // the last stretch has ended
    size_t i = 0;                 // the next stretch

private:
    void Next();

    FrameList frames;
};
} // namespace Drov
