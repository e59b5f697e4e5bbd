#include "engine/canvas/ScreenCapture.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/core/FrameLoop.h"

#include <QBuffer>
#include <QQuickItemGrabResult>
#include <QQuickWindow>

namespace ScreenCapture {
Task Take(QRectF pixels, QImage &picture)
{
    co_await EndOfFrame();
    picture = {};
    auto *canvas = GameCanvas::Instance();
    if (!canvas || !canvas->window()) co_return;
    const qreal ripples = canvas->Ripples()->opacity();
    canvas->Ripples()->setOpacity(0); // no finger on it
    picture = canvas->window()->grabWindow();
    canvas->Ripples()->setOpacity(ripples);
    if (!pixels.isEmpty())
        picture = picture.copy(
            QRectF(pixels.x(), picture.height() - pixels.bottom(), pixels.width(), pixels.height()).toRect().intersected(picture.rect()));
}

TaskOf<QSharedPointer<QQuickItemGrabResult>> TakeItem(QQuickItem *item, QSize size)
{
    static constexpr double Deadline = 3;
    const auto *canvas = GameCanvas::Instance();
    const auto shot =
        item && canvas ? item->grabToImage(size.isEmpty() ? canvas->PixelSize().toSize() : size) : QSharedPointer<QQuickItemGrabResult>();
    if (!shot) co_return shot;
    const auto done = std::make_shared<bool>(false);
    QObject::connect(shot.get(), &QQuickItemGrabResult::ready, [done] { *done = true; });
    co_await Until([done, end = FrameLoop::Get().RealTime() + Deadline] { return *done || FrameLoop::Get().RealTime() > end; });
    co_return *done && !shot->image().isNull() ? shot : QSharedPointer<QQuickItemGrabResult>();
}

static QByteArray Encoded(const QImage &picture, const char *format, int quality)
{
    QBuffer bytes;
    bytes.open(QBuffer::WriteOnly);
    picture.save(&bytes, format, quality);
    return bytes.data();
}

QByteArray Png(const QImage &picture) { return Encoded(picture, "PNG", -1); }
QByteArray Jpeg(const QImage &picture, int quality) { return Encoded(picture, "JPG", quality); }
} // namespace ScreenCapture
