/*
 * Writes pictures and their reduced copies into per-boyfriend folders, and fills in the default
 * ones from the asset groups. ExportTextures skips a boyfriend whose pictures are all there;
 * otherwise it loads them one after another and passes each to Save, which does the decoding and
 * writing on a pool thread while the coroutine waits. Both kinds of file go through Write, which
 * replaces a file only once its content is complete.
 */
#include "shell/assets/SavePngFilesFromAssetBundle.h"

#include "common/GlobalVariables.h"
#include "engine/core/FrameLoop.h"
#include "shell/assets/AASManager.h"

#include <QDir>
#include <QImage>
#include <QSaveFile>
#include <QThreadPool>

namespace Drov::SavePngFilesFromAssetBundle {

static QStringList DefaultPictures(int boyfriendId)
{
    if (boyfriendId == GlobalVariables::OruBfId) return {"oru_1.png", "oru_2.png", "oru_3.png"};
    if (boyfriendId == GlobalVariables::IbeBfId) return {"ibe_1.png", "ibe_2.png", "ibe_3.png"};
    return {};
}

static bool Write(const QString &folder, const QString &fileName, const std::function<bool(QIODevice &)> &content)
{
    // The two parts are joined as they are, so the folder has to end in a separator. QSaveFile
    // writes beside the target and swaps at commit; if the content fails, an earlier file of that
    // name stays as it was.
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
    // A fifth of each side, rounded down: 1080x1920 becomes 216x384. Bytes that are no picture, or
    // a side under 5 pixels, give an empty size and count as failure.
    const QSize size(picture.width() / 5, picture.height() / 5);
    if (size.isEmpty()) return false;
    const QImage small = picture.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    return Write(GlobalVariables::GetSavedThumbnailsEachBoyfriendPath(boyfriendId), fileName,
                 [&](QIODevice &file) { return small.save(&file, "PNG"); });
}

bool CheckIfFileExists(int boyfriendId, const QStringList &fileNames)
{
    // Looks at the full pictures only, not at thumbnails. An empty list counts as present, which
    // is how ExportTextures passes over an id without default pictures.
    const QDir folder(GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId));
    return std::all_of(fileNames.begin(), fileNames.end(), [&](const QString &name) { return folder.exists(name); });
}

void DeleteAllExistingContents()
{
    QDir folder(GlobalVariables::savedImagesPath());
    if (!folder.exists()) return;
    folder.removeRecursively();
    // Puts the emptied folder back, so that it exists afterwards as it did before.
    folder.mkpath(QStringLiteral("."));
}

// The thumbnail comes first: a picture without one would count as finished and never get it.
static Task Save(int boyfriendId, QString fileName, TextAsset asset, bool &saved)
{
    // Shared by the coroutine and the pool thread, so it outlives whichever ends first. The plain
    // flag is written before the atomic one is set and read only after that was seen; keep this
    // order, or the result could be read too early.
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
    saved = work->saved;
}

Task ExportTextures(QList<int> boyfriendIds, std::function<void(bool)> done)
{
    bool allOk = true;
    auto *assets = AtlasManagement::AASManager::Instance();
    for (const int id : boyfriendIds) {
        const QStringList pictures = DefaultPictures(id);
        // One missing file brings all of them back: without oru_2.png, the other two are loaded
        // and written again as well.
        if (CheckIfFileExists(id, pictures)) continue;
        for (const QString &name : pictures) {
            TextAsset asset;
            // Without the manager, or when nothing was loaded, the asset stays empty and the
            // picture counts as not saved; the loop still goes on with the next.
            if (assets)
                co_await assets->LoadAssetCoroutine<TextAsset>(QStringLiteral("2DMainVisualImages"), name + QStringLiteral(".bytes"),
                                                               [&](TextAsset loaded) { asset = std::move(loaded); });
            bool saved = false;
            if (asset) {
                co_await Save(id, name, asset, saved);
                assets->UnloadAsset(asset);
            }
            allOk = allOk && saved;
        }
    }
    if (done) done(allOk);
}

} // namespace Drov::SavePngFilesFromAssetBundle
