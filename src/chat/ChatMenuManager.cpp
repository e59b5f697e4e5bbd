/*
 * Keeps whether the menu is open and runs the taking of a picture: close the menu, let the room
 * clear, grab the area, crop, save. The steps share the capturing flag, which QML follows to make
 * room and which also blocks a second start.
 */
#include "chat/ChatMenuManager.h"

#include "engine/canvas/ScreenCapture.h"
#include "engine/core/FrameLoop.h"
#include "shell/dialogs/Ask.h"
#include "shell/pictures/PictureCropper.h"
#include "shell/pictures/Screenshots.h"

#include <QQuickWindow>
#include <QScopeGuard>

namespace Drov {
static constexpr double MenuCloses = .35; // seconds

ChatMenuManager::ChatMenuManager(ScreenBase *s) : Manager(s), screen(s) {}

void ChatMenuManager::SetOpen(bool on)
{
    if (std::exchange(open, on) != on) emit openChanged();
}

void ChatMenuManager::SetCapturing(bool on)
{
    if (std::exchange(capturing, on) != on) emit capturingChanged();
}

void ChatMenuManager::ScreenCapture(QQuickItem *area)
{
    if (!capturing && !PictureCropper::Instance()) Start([this, area = QPointer(area)] { return Capture(area); });
}

Task ChatMenuManager::Capture(QPointer<QQuickItem> area)
{
    CloseChatMenu();
    SetCapturing(true);
    // Waits until the menu has closed, or it could still be in the picture.
    co_await RealSeconds(MenuCloses);
    QImage picture;
    if (area && area->window()) {
        const double scale = area->window()->effectiveDevicePixelRatio();
        const QRectF place = area->mapRectToScene(area->boundingRect());
        // The rectangle is in device pixels and counts y from the bottom: in a window 800 high at
        // scale 2, an area ending at 700 starts at (800 - 700) * 2 = 200.
        co_await ::ScreenCapture::Take(
            {place.x() * scale, (area->window()->height() - place.bottom()) * scale, place.width() * scale, place.height() * scale},
            picture);
    }
    SetCapturing(false);
    picture = co_await PictureCropper::Crop(screen, std::move(picture), {.Hint = TextHolder::CropText});
    if (picture.isNull()) co_return;
    if (co_await Screenshots::Save(std::move(picture), Screenshots::Kind::ChatShot)) ShowMessage(nullptr, TextHolder::SavedText);
}
} // namespace Drov

#include "moc_ChatMenuManager.cpp"
