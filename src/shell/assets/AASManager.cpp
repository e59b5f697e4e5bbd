/*
 * Reads the index of each content group and loads assets through the rows found there. LoadDB
 * starts ReadIndexes, which fills AssetDbDict group by group, and Find answers from it, so a name
 * is known as soon as its own group is read. The plain loads open an asset at once, the others
 * first let the content store bring the file here. Each load that gives an asset adds its id to
 * loadedAssetList. Scenes take another way: they are made from templates and need no index.
 */
#include "shell/assets/AASManager.h"

#include "engine/core/FrameLoop.h"
#include "engine/core/Templates.h"

#include <QFileInfo>
#include <QThreadPool>

namespace AtlasManagement {

// Indexes are read in this order, and a missing one ends the reading. If that of "SDSoundFX" is
// missing, "SDVoices" and "SDBGM" can be used and the groups after them stay unknown.
const QStringList AASManager::AutoAASSettings::AASDirectories = {"SDVoices",
                                                                 "SDBGM",
                                                                 "SDSoundFX",
                                                                 "2DMainVisualImages",
                                                                 "2DBoyfriendPhotos",
                                                                 "2DBackgroundImages",
                                                                 "MRChapters",
                                                                 "MROruData",
                                                                 "MRIbeData",
                                                                 "2DBoyfriendImages",
                                                                 "MVPhoneCalls",
                                                                 "3DOruAssets",
                                                                 "3DIbeAssets",
                                                                 "3DRoomBackgroundImages",
                                                                 "3DPresentRoomAssets",
                                                                 "TextDB",
                                                                 "BGMList",
                                                                 "MRResources",
                                                                 "2DCharacterImages",
                                                                 "VersionFiles",
                                                                 "TextAssets",
                                                                 "2DTrophyImages",
                                                                 "2DBoyfriendAnimation",
                                                                 "2DStillImages",
                                                                 "2DBannerImages",
                                                                 "2DStoryThumbnails",
                                                                 "BannerData",
                                                                 "2DMemoryPictureThumbnails",
                                                                 "2DStoreStoryThumbnails",
                                                                 "2DTutorialTipsImages",
                                                                 "2DTodayWords"};

AASManager::AASManager(Content &c) : Instanced(this), content(c) {}

// Fields that a line lacks become empty and those after the third are dropped: "a.png,Pics/a.png"
// gives a row with an empty Guid. Fields are kept untrimmed, so a carriage return stays in the
// last one; whoever opens a Path trims it first.
AASManager::Rows AASManager::Parse(const QString &text)
{
    Rows rows;
    for (const QString &line : text.split('\n', Qt::SkipEmptyParts)) {
        const QStringList fields = line.split(',');
        rows << AssetDB{fields.value(0), fields.value(1), fields.value(2)};
    }
    return rows;
}

// The result points into AssetDbDict, which LoadDB replaces. Copy the row before waiting for
// anything.
const AASManager::AssetDB *AASManager::Find(const QString &groupId, const QString &assetName) const
{
    if (!HasDBLoaded(groupId)) return nullptr;
    const auto rows = AssetDbDict->constFind(groupId);
    // File names of all rows are tried before the first address, so a later row with that file
    // name wins over an earlier one with that address. Among equal names the first row counts.
    for (const auto field : {&AssetDB::FileName, &AssetDB::Path})
        for (const AssetDB &row : *rows)
            if (row.*field == assetName) return &row;
    return nullptr;
}

// The last part of the path up to its first dot: "Pics/cat.big.png" gives "cat".
static QString Part(const QString &path) { return path.section('/', -1).section('.', 0, 0); }

// A picture that is not here yet but can be fetched also gives a sprite. A part with another name
// than the file gives an empty one.
template<> Sprite AASManager::Open(const AssetDB &db, const QString &subAssetName)
{
    const QString address = db.Path.trimmed();
    const bool there = !content.Find(address).isEmpty() || content.CanFetch(address);
    return there && (subAssetName.isEmpty() || subAssetName == Part(address)) ? Sprite(address) : Sprite();
}

template<> TextAsset AASManager::Open(const AssetDB &db, const QString &)
{
    const QString address = db.Path.trimmed();
    return TextAsset::Read(address, content.Find(address));
}

// An empty result is not noted. An asset loaded twice is listed twice, and UnloadAsset takes out
// one entry at a time.
template<class T> T AASManager::LoadAsset(const AssetDB &db, const QString &subAssetName)
{
    T asset = Open<T>(db, subAssetName);
    if (asset) loadedAssetList << asset.Id();
    return asset;
}

template<class T> T AASManager::LoadAsset(const QString &groupId, const QString &assetName, const QString &subAssetName)
{
    const AssetDB *row = Find(groupId, assetName);
    return row ? LoadAsset<T>(*row, subAssetName) : T();
}

// The arguments are taken by value because the task goes on after the caller's own are gone.
template<class T> TaskOf<T> AASManager::LoadAssetAsync(AssetDB db, QString subAssetName)
{
    struct Reading {
        std::atomic<bool> done = false;
        T asset;
    };
    // Shared with the pool thread, which can so finish its writing even if this task has ended
    // meanwhile.
    const auto reading = std::make_shared<Reading>();
    const QString address = db.Path.trimmed();
    co_await content.Ensure(address);
    if constexpr (std::is_same_v<T, TextAsset>) { // movies and sound sheets are large
        // The path is looked up here, before the work is handed over, so the other thread does not
        // touch the content store.
        QThreadPool::globalInstance()->start([reading, address, path = content.Find(address)] {
            reading->asset = TextAsset::Read(address, path);
            // Set last: whoever sees done also sees the finished asset. Turned round, the task
            // could take a half-read one.
            reading->done = true;
        });
        co_await Until([reading] { return reading->done.load(); });
    } else {
        reading->asset = Open<T>(db, subAssetName);
        co_await NextFrame();
    }
    if (reading->asset) loadedAssetList << reading->asset.Id();
    co_return std::move(reading->asset);
}

// An unknown name or an empty asset brings no call at all, so a caller must not wait for one. The
// task holds its own copy of the row, as the indexes may be read anew before the file is there.
template<class T> void AASManager::LoadAssetAsync(const QString &groupId, const QString &assetName, std::function<void(T)> assetCallBack)
{
    if (const AssetDB *row = Find(groupId, assetName))
        Start([this, db = *row, assetCallBack = std::move(assetCallBack)]() -> Task {
            T asset = co_await LoadAssetAsync<T>(db);
            if (asset && assetCallBack) assetCallBack(std::move(asset));
        });
}

template<class T> TaskOf<T> AASManager::LoadAssetCoroutine(QString groupId, QString assetName, QString subAssetName)
{
    const AssetDB *row = HasDBLoaded(groupId) ? Find(groupId, assetName) : nullptr;
    // The row is copied into the argument at the call, before the first wait, so the pointer is
    // not needed afterwards.
    if (row) co_return co_await LoadAssetAsync<T>(*row, std::move(subAssetName));
    // An unknown name also takes a frame, then gives an empty asset.
    co_await NextFrame();
    co_return T();
}

// The template bodies are in this file, so other files can use only the types listed below. A
// further type needs its own Open and a KIND line.
#define KIND(T)                                                                                                                            \
    template T AASManager::LoadAsset<T>(const QString &, const QString &, const QString &);                                                \
    template T AASManager::LoadAsset<T>(const AssetDB &, const QString &);                                                                 \
    template void AASManager::LoadAssetAsync<T>(const QString &, const QString &, std::function<void(T)>);                                 \
    template TaskOf<T> AASManager::LoadAssetAsync<T>(AssetDB, QString);                                                                    \
    template TaskOf<T> AASManager::LoadAssetCoroutine<T>(QString, QString, QString);
KIND(Sprite)
KIND(TextAsset)
#undef KIND

TaskOf<Ref<GameItem>> AASManager::LoadScene(QString address)
{
    co_await NextFrame();
    // The template is named by the file without folder and ending: "Rooms/Night.scene" asks for
    // "Night".
    GameItem *scene = SceneTemplates ? SceneTemplates->Create(QFileInfo(address).baseName(), SceneParent) : nullptr;
    if (scene) scene->setZ(-1); // screens count from 0
    co_return scene;
}

void AASManager::UnloadScene(const Ref<GameItem> &sceneInstance)
{
    if (sceneInstance) sceneInstance->Destroy();
}

// The old rows go at once, before the new ones are read: until its index has been read again, a
// group counts as not loaded.
void AASManager::LoadDB()
{
    AssetDbDict.emplace();
    indexLoad.Stop(); // the newer one answers
    indexLoad = Start([this]() -> Task { co_await ReadIndexes(); });
}

Task AASManager::ReadIndexes()
{
    co_await NextFrame();
    for (const QString &group : AutoAASSettings::AASDirectories) {
        const QString address = AutoAASSettings::DbFilePath + '/' + group + QStringLiteral("DB.txt");
        co_await content.Ensure(address);
        const TextAsset index = TextAsset::Read(address, content.Find(address));
        // OnAllDBLoaded does not come after this. The groups read so far stay in AssetDbDict and
        // can be used.
        if (!index) {
            qWarning("The content index of %s is missing", qPrintable(group));
            OnAssetDownloadError();
            co_return;
        }
        AssetDbDict->insert(group, Parse(index.Text()));
    }
    OnAllDBLoaded();
    allDBLoadedFlag = true;
}

} // namespace AtlasManagement

#include "moc_AASManager.cpp"
