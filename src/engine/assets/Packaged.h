#pragma once
// Files that ship with the app. They lie in a folder beside the program; on a phone, in its package.
#include <QByteArray>
#include <QString>

namespace Packaged {
// For QFile and everything that reads through it. The name is one of the app's own, never one from outside.
QString Path(const QString &name);
QByteArray Read(const QString &name); // null if it is missing
} // namespace Packaged
