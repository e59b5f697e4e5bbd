#include "petcamera/room/RoomScreenLoadManager.h"

#include "engine/core/FrameLoop.h"
#include "engine/rooms/RoomPicture.h"
#include "engine/rooms/RoomStage.h"

#include <QQuickWindow>

namespace Drov {
bool RoomScreenLoadManager::HasRoom() const { return !RoomStage::Get().model(room).isEmpty(); }

Task RoomScreenLoadManager::Init()
{
    static constexpr double Longest = 3; // seconds for each part
    static constexpr int Parts = 3, Pictures = 2;
    const auto drawn = std::make_shared<int>(0);
    const auto count = connect(window(), &QQuickWindow::frameSwapped, this, [drawn] { ++*drawn; }, Qt::QueuedConnection);
    co_await NextFrame(); // the sky chooses them
    co_await Until(RoomPicture::AllAreRead);
    while (parts < Parts) {
        ++parts;
        emit partsChanged();
        *drawn = 0;
        const double until = FrameLoop::Get().RealTime() + Longest;
        co_await Until([this, drawn, until] {
            window()->update();
            return *drawn >= Pictures || FrameLoop::Get().RealTime() > until;
        });
    }
    disconnect(count);
}

RoomScreenLoadManager::~RoomScreenLoadManager() { RoomStage::LetGoOfPictures(this); }
} // namespace Drov

#include "moc_RoomScreenLoadManager.cpp"
