#include "engine/rooms/RoomScene.h"

#include "engine/core/FrameLoop.h"

#include <QPointer>

static void After(int frames, std::function<void()> step)
{
    FrameLoop::Get().AtEndOfFrame([frames, step = std::move(step)] { frames > 1 ? After(frames - 1, step) : step(); });
}

void RoomScene::Free()
{
    setVisible(false);
    setEnabled(false);
    After(FramesToLeave - 1, [self = QPointer<RoomScene>(this)] {
        if (self) self->GameItem::Free();
    });
}

#include "moc_RoomScene.cpp"
