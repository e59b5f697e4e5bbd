/*
 * Keeps a text file of one line per entry in a folder beside the game's data. Write appends and
 * Last reads the end back, so both rely on an entry holding no line break. The path is worked out
 * at each call from the device's DataFolder, which must be set before.
 */
#include "engine/services/Journal.h"

#include "engine/core/FrameLoop.h"
#include "engine/services/Device.h"

#include <QDir>

using namespace Qt::StringLiterals;

QString Journal::Path() const { return QDir::cleanPath(Device::Get().DataFolder + u"/../reports/"_s + name + u".txt"_s); }

bool Journal::Write(const QString &line) const
{
    const QString path = Path();
    QDir().mkpath(QFileInfo(path).path());
    if (QFileInfo(path).size() > MostBytes) {
        // Renaming does not replace an existing file, so the older one has to go first.
        QFile::remove(path + u".old"_s);
        QFile::rename(path, path + u".old"_s);
    }
    QFile file(path);
    if (!file.open(QIODevice::Append)) return false;
    const QString time = FrameLoop::Get().WallClock().toUTC().toString(Qt::ISODate);
    const QByteArray bytes = (time + u' ' + QString(line).replace(u'\n', u' ') + u'\n').toUtf8();
    return file.write(bytes) == bytes.size();
}

QStringList Journal::Last(int lines) const
{
    QFile file(Path());
    if (!file.open(QIODevice::ReadOnly)) return {};
    QStringList all = QString::fromUtf8(file.readAll()).split(u'\n', Qt::SkipEmptyParts);
    // Of 5 lines with 2 wanted it starts at 3; of 3 with 10 wanted, -7 becomes 0.
    all = all.mid(std::max(qsizetype(0), all.size() - lines));
    std::reverse(all.begin(), all.end());
    return all;
}
