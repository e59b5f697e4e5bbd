#pragma once
// Puts each boyfriend's first pictures into the album, with their thumbnails.
#include "engine/core/Task.h"

#include <QList>
#include <QStringList>
#ifndef Q_MOC_RUN

namespace Drov::SavePngFilesFromAssetBundle {

// Whether everything that was missing is there now.
TaskOf<bool> ExportTextures(QList<int> boyfriendIds);

// A file is there whole or not at all. These may run on any thread.
bool AddFile(int boyfriendId, const QString &fileName, const QByteArray &bytes);
bool AddThumbnail(int boyfriendId, const QString &fileName, const QByteArray &bytes);
// A picture with its thumbnail, both or neither.
bool AddPair(int boyfriendId, const QString &fileName, const QByteArray &bytes, const QString &thumbnailName, const QByteArray &thumbnail);
// A damaged one counts as gone.
bool CanBeSeen(const QString &path);
bool CheckIfFileExists(int boyfriendId, const QStringList &fileNames);
// Also the pictures that the player took herself.
void DeleteAllExistingContents();

} // namespace Drov::SavePngFilesFromAssetBundle
#endif
