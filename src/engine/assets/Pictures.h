#pragma once
// Finds and decodes pictures: sprites by "<group>/<name>", files also by their address. Safe to call from any thread.
#include <QImage>
#include <QSize>

namespace Pictures {
// Fits into `size` where it is given, without enlarging. A null image if there is none of that name.
QImage Read(const QString &id, QSize size = {});
bool Exists(const QString &id);
// For one that could not be read: files of it that were altered go, so that they are fetched anew. May take a while.
void Doubt(const QString &id);
} // namespace Pictures
