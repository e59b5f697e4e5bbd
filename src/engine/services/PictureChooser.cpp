/*
 * Lets the player walk through folders and pick a picture. Read fills the entries, folders by name
 * and then pictures by time, and the page calls Choose with an index into that list. A folder
 * leads to another Read, while a picture sets the path and ends the page, which
 * DesktopWindows::ChoosePicture waits for.
 */
#include "engine/services/PictureChooser.h"

#include <QStandardPaths>

using namespace Qt::StringLiterals;

PictureChooser::PictureChooser(QQuickItem *parent) : SystemPage(parent)
{
    const QString pictures = QStandardPaths::writableLocation(QStandardPaths::PicturesLocation);
    Read(QDir(pictures).exists() ? pictures : QDir::homePath());
}

void PictureChooser::Read(const QString &path)
{
    folder.setPath(path);
    entries.clear();
    for (const QFileInfo &inside : folder.entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name | QDir::LocaleAware))
        entries << QVariantMap{{u"name"_s, inside.fileName()}};
    const QStringList kinds{u"*.jpg"_s, u"*.jpeg"_s, u"*.png"_s, u"*.webp"_s};
    for (const QFileInfo &picture : folder.entryInfoList(kinds, QDir::Files, QDir::Time))
        entries << QVariantMap{{u"name"_s, picture.fileName()}, {u"picture"_s, QUrl::fromLocalFile(picture.filePath())}};
    emit folderChanged();
}

void PictureChooser::Choose(int index)
{
    const QVariantMap entry = entries.value(index).toMap();
    const QString path = folder.absoluteFilePath(entry[u"name"_s].toString());
    // An index outside the list gives an empty entry without a picture, so the same folder is read
    // again.
    if (!entry.contains(u"picture"_s)) return Read(path);
    chosen = path;
    ended = true;
}

void PictureChooser::GoUp() { Read(QDir::cleanPath(folder.absoluteFilePath(u".."_s))); }

#include "moc_PictureChooser.cpp"
