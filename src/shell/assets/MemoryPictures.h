#pragma once
// Pictures that are no assets: hers, and those of banners. They are shown straight from their bytes.
#include <QByteArray>
#include <QString>

class QQmlEngine;

namespace MemoryPictures {
// For the source of an Image; empty for bytes that are no picture. The same bytes have the same address.
QString Url(QQmlEngine *engine, const QByteArray &bytes);
} // namespace MemoryPictures
