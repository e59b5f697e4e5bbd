/*
 * Turns files that are already sorted into rows for the album, and holds the names she has chosen.
 * Init walks the files once, putting a date row before each new day and closing a group row when
 * it is full or the day ends. The choice is kept apart from the rows, so a new Init does not touch
 * it.
 */
#include "photos/album/AlbumList.h"

#include "engine/core/FrameLoop.h"

#include <QUrl>

using namespace Qt::StringLiterals;

namespace Drov {
QUrl AlbumList::Source(const QString &thumbnail) const { return QUrl::fromLocalFile(dirPath + thumbnail); }

void AlbumList::Init(const QList<File> &files, const QString &folder)
{
    dirPath = folder;
    QList<RowModel::Row> now;
    QDate day;
    int days = 0;
    QVariantList line;
    const auto endLine = [&](bool last) {
        if (line.isEmpty()) return;
        const QString first = line.first().toMap()[u"name"_s].toString();
        now.push_back({u"group "_s + first, {{u"files"_s, line}, {u"sticker"_s, days}, {u"last"_s, last}}, u"group"_s});
        line.clear();
    };
    for (const File &file : files) {
        // In a zone nine hours ahead, 16:00 UTC on 1 May is already 2 May.
        const QDate taken = file.Created.toTimeZone(FrameLoop::Get().Zone()).date();
        // A first file without a valid time equals the empty day, and would get no date row but
        // for isEmpty.
        if (taken != day || now.isEmpty()) {
            endLine(true);
            day = taken;
            ++days;
            now.push_back({u"date "_s + day.toString(Qt::ISODate), {{u"text"_s, day.toString(u"yyyy/MM/dd"_s)}}, u"date"_s});
        }
        // A full line waits for the next file, so that only a day's final line is marked last: six
        // files give four with false, then two with true.
        if (line.size() == horizontalMaxNum) endLine(false);
        line << QVariantMap{{u"name"_s, file.Name}, {u"full"_s, FullName(file.Name)}, {u"source"_s, Source(file.Name)}};
    }
    endLine(true);
    rows.Assign(now);
}

void AlbumList::SelectImage(const QString &name)
{
    // Taking one back comes first, so it works at the limit too.
    if (!selectFileNameList.removeOne(name)) {
        if (selectFileNameList.size() >= AlbumSelectMaxNum) return;
        selectFileNameList << name;
    }
    emit selectedChanged();
}

void AlbumList::ClearSelectFileList()
{
    if (selectFileNameList.isEmpty()) return;
    selectFileNameList.clear();
    emit selectedChanged();
}
} // namespace Drov

#include "moc_AlbumList.cpp"
