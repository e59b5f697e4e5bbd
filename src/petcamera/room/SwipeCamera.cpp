#include "petcamera/room/SwipeCamera.h"

#include "engine/rooms/RoomStage.h"

#include <cmath>

namespace Drov {
static void SetTurning(bool on)
{
    auto &stage = RoomStage::Get();
    if (std::exchange(stage.turning, on) != on) emit stage.turningChanged();
}

void SwipeCamera::Began(float x)
{
    touching = true;
    follows = false;
    initTouch = x;
    xAngTemp = RoomStage::Get().yaw;
}

void SwipeCamera::Moved(float x)
{
    static constexpr float Widest = 90, Spare = .1f;
    if (!touching) return;
    const float yaw = xAngTemp + swipeSpeed * (initTouch - x) * 180;
    SetTurning(true);
    LookAt(std::abs(yaw) > Widest + Spare ? std::copysign(Widest, yaw) : yaw);
}

bool SwipeCamera::Ended()
{
    SetTurning(false);
    return std::exchange(touching, false);
}

void SwipeCamera::LookAt(float yaw)
{
    auto &stage = RoomStage::Get();
    stage.yaw = yaw;
    emit stage.cameraChanged();
}

// Whenever he is about to leave the picture.
void SwipeCamera::Follow(float yaw, float seconds)
{
    static constexpr float Near = 1, Far = 5; // degrees
    const float now = RoomStage::Get().yaw, way = yaw - now;
    following = follows && std::abs(way) > (following ? Near : Far);
    if (following) LookAt(now + way * (1 - std::exp(-2 * seconds)));
}
} // namespace Drov
