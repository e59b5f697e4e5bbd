#pragma once
// Pictures of what is on the screen.
#include "engine/core/Task.h"

#include <QImage>
#include <QRectF>
#ifndef Q_MOC_RUN

namespace ScreenCapture {
// At the end of this frame. The rectangle is in pixels from the lower left corner; an empty one takes the whole window.
Task Take(QRectF pixels, QImage &picture);
QImage Scaled(const QImage &picture, int longerSide); // never larger than it was
QByteArray Png(const QImage &picture);
QByteArray Jpeg(const QImage &picture, int quality = 90);
} // namespace ScreenCapture
#endif
