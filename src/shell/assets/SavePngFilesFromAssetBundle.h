#pragma once
// Puts each boyfriend's first pictures into the album, with their thumbnails.
#include "engine/core/Task.h"

#include <QList>
#include <QStringList>
#ifndef Q_MOC_RUN
#include <functional>

namespace Drov::SavePngFilesFromAssetBundle {

// `done` gets whether everything that was missing is there now.
Task ExportTextures(QList<int> boyfriendIds, std::function<void(bool)> done);

// A file is there whole or not at all. These may run on any thread.
bool AddFile(int boyfriendId, const QString &fileName, const QByteArray &bytes);
bool AddThumbnail(int boyfriendId, const QString &fileName, const QByteArray &bytes);
bool CheckIfFileExists(int boyfriendId, const QStringList &fileNames);
// Also the pictures that the player took herself.
void DeleteAllExistingContents();

} // namespace Drov::SavePngFilesFromAssetBundle
#endif
