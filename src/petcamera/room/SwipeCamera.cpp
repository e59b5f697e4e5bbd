#include "petcamera/room/SwipeCamera.h"

#include "engine/rooms/RoomStage.h"
#include "petcamera/room/TimelineTimeController.h"

#include <cmath>

namespace Drov {
static constexpr float Straight = 180; // the yaw at which the stage counts 0

static bool IsClosed()
{
    const auto *room = RoomPlayer::Instance();
    return room && room->IsClosed();
}

static void SetTurning(bool on)
{
    auto &stage = RoomStage::Get();
    if (std::exchange(stage.turning, on) != on) emit stage.turningChanged();
}

void SwipeCamera::OnStart()
{
    rotX = RoomStage::Get().pitch;
    rotY = RoomStage::Get().yaw + Straight;
}

void SwipeCamera::Began(float x)
{
    if (IsClosed()) return;
    touching = true;
    if (auto *engine = TimelineTimeController::Instance()) engine->follows = false;
    initTouch = x;
    xAngTemp = RoomStage::Get().yaw + Straight;
}

void SwipeCamera::Moved(float x)
{
    if (IsClosed() || !touching) return;
    rotY = xAngTemp + swipeSpeed * (initTouch - x) * 180;
    if (rotY > 270.1f)
        rotY = 270;
    else if (rotY < 89.9f)
        rotY = 90;
    rotX = std::clamp(rotX, -45.f, 45.f);
    auto &stage = RoomStage::Get();
    stage.pitch = rotX;
    stage.yaw = rotY - Straight;
    SetTurning(true);
    emit stage.cameraChanged();
}

void SwipeCamera::Ended()
{
    SetTurning(false);
    if (!std::exchange(touching, false) || IsClosed()) return;
    if (auto *room = RoomPlayer::Instance()) room->OnSwiped();
}

void SwipeCamera::ChangeSpeed(float value)
{
    swipeSpeed = value;
    camSpeedText = QString::number(std::lrint(value * 100)) + QStringLiteral(" %"); // a half goes to the even neighbour
    emit speedChanged();
}
} // namespace Drov

#include "moc_SwipeCamera.cpp"
