#pragma once
// Pictures of what is on the screen.
#include "engine/core/Task.h"

#include <QImage>
#include <QRectF>
#include <QSharedPointer>
#ifndef Q_MOC_RUN

class QQuickItemGrabResult;

namespace ScreenCapture {
// At the end of this frame. The rectangle is in pixels from the lower left corner; an empty one takes the whole window.
Task Take(QRectF pixels, QImage &picture);
// What the item shows, without anything that lies above it, in the screen's pixels or in this size. None when the window shows nothing. Its
// url() is a source for an Image as long as it is kept.
TaskOf<QSharedPointer<QQuickItemGrabResult>> TakeItem(QQuickItem *item, QSize size = {});
QByteArray Png(const QImage &picture);
QByteArray Jpeg(const QImage &picture, int quality = 90);
} // namespace ScreenCapture
#endif
