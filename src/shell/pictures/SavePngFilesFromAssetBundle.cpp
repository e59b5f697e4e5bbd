#include "shell/pictures/SavePngFilesFromAssetBundle.h"

#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/core/FrameLoop.h"
#include "shell/assets/AASManager.h"

#include <QDir>
#include <QImage>
#include <QSaveFile>
#include <QThreadPool>

using namespace Qt::StringLiterals;

namespace Drov::SavePngFilesFromAssetBundle {

static bool Write(const QString &folder, const QString &fileName, const std::function<bool(QIODevice &)> &content)
{
    QDir().mkpath(folder);
    QSaveFile file(folder + fileName);
    return file.open(QIODevice::WriteOnly) && content(file) && file.commit();
}

bool AddFile(int boyfriendId, const QString &fileName, const QByteArray &bytes)
{
    return Write(GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId), fileName,
                 [&](QIODevice &file) { return file.write(bytes) == bytes.size(); });
}

bool AddThumbnail(int boyfriendId, const QString &fileName, const QByteArray &bytes)
{
    const QImage picture = QImage::fromData(bytes);
    const QSize size(picture.width() / 5, picture.height() / 5);
    if (size.isEmpty()) return false;
    const QImage small = picture.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    return Write(GlobalVariables::GetSavedThumbnailsEachBoyfriendPath(boyfriendId), fileName,
                 [&](QIODevice &file) { return small.save(&file, "PNG"); });
}

bool AddPair(int boyfriendId, const QString &fileName, const QByteArray &bytes, const QString &thumbnailName, const QByteArray &thumbnail)
{
    if (!AddFile(boyfriendId, fileName, bytes)) return false;
    const auto write = [&](QIODevice &file) { return file.write(thumbnail) == thumbnail.size(); };
    if (Write(GlobalVariables::GetSavedThumbnailsEachBoyfriendPath(boyfriendId), thumbnailName, write)) return true;
    QFile::remove(GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId) + fileName);
    return false;
}

bool CanBeSeen(const QString &path) { return !QImage(path).isNull(); }

bool CheckIfFileExists(int boyfriendId, const QStringList &fileNames)
{
    const QDir folder(GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId));
    return std::all_of(fileNames.begin(), fileNames.end(), [&](const QString &name) { return folder.exists(name); });
}

void DeleteAllExistingContents()
{
    QDir folder(GlobalVariables::savedImagesPath());
    if (!folder.exists()) return;
    folder.removeRecursively();
    folder.mkpath(QStringLiteral("."));
}

// The thumbnail comes first: a picture without one would count as finished and never get it.
static TaskOf<bool> Save(int boyfriendId, QString fileName, TextAsset asset)
{
    struct Work {
        std::atomic<bool> done = false;
        bool saved = false;
    };
    const auto work = std::make_shared<Work>();
    QThreadPool::globalInstance()->start([work, boyfriendId, fileName, bytes = asset.Bytes()] {
        work->saved = AddThumbnail(boyfriendId, fileName, bytes) && AddFile(boyfriendId, fileName, bytes);
        work->done = true;
    });
    co_await Until([work] { return work->done.load(); });
    co_return work->saved;
}

TaskOf<bool> ExportTextures(QList<int> boyfriendIds)
{
    bool allOk = true;
    auto *assets = AtlasManagement::AASManager::Instance();
    for (const int id : boyfriendIds) {
        const QStringList &pictures = Him::Of(id).Pictures;
        if (CheckIfFileExists(id, pictures)) continue;
        for (const QString &name : pictures) {
            const TextAsset asset = co_await assets->LoadAssetCoroutine<TextAsset>(u"2DMainVisualImages"_s, name + u".bytes"_s);
            const bool saved = asset && co_await Save(id, name, asset);
            if (asset && !saved) Content::Get().Doubt(asset.Path());
            if (asset) assets->UnloadAsset(asset);
            allOk = allOk && saved;
        }
    }
    co_return allOk;
}

} // namespace Drov::SavePngFilesFromAssetBundle
