#pragma once
// The files behind the album. These may run on any thread.
#include "photos/album/AlbumList.h"

namespace Drov::AlbumFiles {
// Her thumbnails. The oldest first, or the newest.
QList<AlbumList::File> Read(const QString &folder, bool newestFirst);
// A game that ended in the middle of saving has left a picture without its thumbnail, or a file half written. How many came back.
int Mend(int boyfriendId);
// The bytes of each picture that is there and whole, by the names of their thumbnails.
QList<QByteArray> Load(int boyfriendId, const QStringList &thumbnails);
// How many could not be deleted. Those stay whole.
int Delete(int boyfriendId, const QStringList &thumbnails);
} // namespace Drov::AlbumFiles
