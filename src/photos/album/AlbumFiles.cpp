/*
 * Keeps the two folders of an album in step: full pictures in one, and in the other their small
 * copies, whose names begin with "thumb_". Callers name a picture by its thumbnail, and
 * AlbumList::FullName leads from there to the full file. Nothing is remembered between calls, so
 * each works on what the disk holds at that moment.
 */
#include "photos/album/AlbumFiles.h"

#include "common/GlobalVariables.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"

#include <QDir>
#include <QImage>
#include <QSet>

using namespace Qt::StringLiterals;

namespace Drov::AlbumFiles {
static const QStringList Pictures{u"*.png"_s};

// A file system may not know when a file came, and a copied album came later than its pictures.
static QDateTime Created(const QFileInfo &file)
{
    // A picture written on 3 May and copied on 9 May with its time kept was born on 9 May here, so
    // 3 May is taken.
    const QDateTime born = file.birthTime(), changed = file.lastModified();
    return born.isValid() && born < changed ? born : changed;
}

QList<AlbumList::File> Read(const QString &folder, bool newestFirst)
{
    QList<AlbumList::File> files;
    for (const QFileInfo &file : QDir(folder).entryInfoList(Pictures, QDir::Files, QDir::NoSort))
        files << AlbumList::File{file.fileName(), Created(file)};
    std::ranges::sort(files, [=](const AlbumList::File &a, const AlbumList::File &b) {
        // Swapping the two sides turns the order round and still answers false for equal files, as
        // a sort demands. The name decides between equal times.
        const auto &[first, second] = newestFirst ? std::tie(b, a) : std::tie(a, b);
        return std::tie(first.Created, first.Name) < std::tie(second.Created, second.Name);
    });
    return files;
}

static void RemoveHalfWritten(const QDir &folder)
{
    const QDateTime longAgo = QDateTime::currentDateTimeUtc().addSecs(-600); // younger ones may still be written
    // Such a name does not end in .png, so the listings by Pictures pass it over.
    for (const QFileInfo &file : folder.entryInfoList({u"*.png.??????"_s}, QDir::Files))
        if (file.lastModified() < longAgo) QFile::remove(file.filePath());
}

int Mend(int boyfriendId)
{
    const QDir pictures(GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId));
    const QDir thumbnails(GlobalVariables::GetSavedThumbnailsEachBoyfriendPath(boyfriendId));
    RemoveHalfWritten(pictures);
    RemoveHalfWritten(thumbnails);
    int mended = 0;
    QSet<QString> seen;
    // Kept under the full names, so that a picture can be looked up directly.
    for (const QString &name : thumbnails.entryList(Pictures, QDir::Files)) seen << AlbumList::FullName(name);
    for (const QFileInfo &picture : pictures.entryInfoList(Pictures, QDir::Files)) {
        if (seen.contains(picture.fileName())) continue;
        QFile file(picture.filePath());
        const QString name = u"thumb_"_s + picture.fileName();
        // A picture that fails here is not counted, and the next call tries it again.
        if (!file.open(QIODevice::ReadOnly) || !SavePngFilesFromAssetBundle::AddThumbnail(boyfriendId, name, file.readAll())) continue;
        QFile thumbnail(thumbnails.filePath(name)); // it belongs to the day of its picture
        // ReadWrite, because WriteOnly alone would empty the file that was just made.
        if (thumbnail.open(QIODevice::ReadWrite)) thumbnail.setFileTime(Created(picture), QFileDevice::FileModificationTime);
        ++mended;
    }
    return mended;
}

QList<QByteArray> Load(int boyfriendId, const QStringList &thumbnails)
{
    const QDir folder(GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId));
    QList<QByteArray> pictures;
    // What is missing or does not decode is left out, so the result can be shorter than the names;
    // SaveSelected counts the lost ones by that difference.
    for (const QString &name : thumbnails)
        if (QFile file(folder.filePath(AlbumList::FullName(name))); file.open(QIODevice::ReadOnly))
            if (const QByteArray bytes = file.readAll(); !QImage::fromData(bytes).isNull()) pictures << bytes;
    return pictures;
}

int Delete(int boyfriendId, const QStringList &thumbnails)
{
    const QDir pictures(GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId));
    const QDir small(GlobalVariables::GetSavedThumbnailsEachBoyfriendPath(boyfriendId));
    // A file that was not there to begin with counts as gone.
    const auto gone = [](const QDir &folder, const QString &name) { return QFile::remove(folder.filePath(name)) || !folder.exists(name); };
    // The full picture goes first. If it will not go, && leaves its thumbnail alone and the album
    // still shows it.
    return int(std::ranges::count_if(
        thumbnails, [&](const QString &name) { return !(gone(pictures, AlbumList::FullName(name)) && gone(small, name)); }));
}
} // namespace Drov::AlbumFiles
