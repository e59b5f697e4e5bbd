#pragma once
// Downloadable content by group and file name. At start-up it asks how much is missing, fetches that and reads each
// group's index; afterwards everything is named by the group and the file, and looked up in those indexes.
#include "engine/assets/Content.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/Event.h"
#include "engine/core/Objects.h"

#include <QMap>
#include <QStringList>
#ifndef Q_MOC_RUN
#include <functional>
#include <optional>
#endif

class Templates;

namespace AtlasManagement {

class AASManager : public Manager, public Instanced<AASManager> {
    Q_OBJECT
public:
    struct AssetDB {
        QString FileName; // with its ending
        QString Path;     // the asset's address
        QString Guid;
    };
    struct AutoAASSettings {
        static inline const QString DbFilePath = QStringLiteral("Assets/App/ExternalAssets/AutoAAS/AutoAAS/DBs");
        static const QStringList AASDirectories; // the ids of all groups
    };
    using Rows = QList<AssetDB>;

    explicit AASManager(Content &content = Content::Get());

    std::optional<QMap<QString, Rows>> AssetDbDict; // none before the first index load
    bool allDBLoadedFlag = false;
    QStringList loadedAssetList; // one entry for each load
    static inline QString CurrentUrl;

    bool HasAllDbLoaded() const { return allDBLoadedFlag; }
    bool HasDBLoaded(const QString &groupID) const { return AssetDbDict && AssetDbDict->contains(groupID); }
    bool IsContainsAssetDb(const QString &groupId, const QString &assetName) const { return Find(groupId, assetName) != nullptr; }

#ifndef Q_MOC_RUN
    // T is Sprite or TextAsset. A name is a file name or an address. The part of a picture, where one is given, has the
    // name of its file. These give none for what is not on this device.
    template<class T> T LoadAsset(const QString &groupId, const QString &assetName, const QString &subAssetName = {});
    template<class T> T LoadAsset(const AssetDB &db, const QString &subAssetName = {});
    // These also fetch a file that is missing here: `const TextAsset table = co_await assets->LoadAssetCoroutine<TextAsset>(group, file);`
    template<class T> TaskOf<T> LoadAssetCoroutine(QString groupId, QString assetName, QString subAssetName = {});
    template<class T> TaskOf<T> LoadAssetAsync(AssetDB db, QString subAssetName = {});
    // Calls back only with an asset.
    template<class T> void LoadAssetAsync(const QString &groupId, const QString &assetName, std::function<void(T)> assetCallBack);

    // A scene has an address and a template as a screen has; it lies below all screens. None, with a warning, if it cannot be made.
    TaskOf<Ref<GameItem>> LoadScene(QString address);
#endif
    void UnloadScene(const Ref<GameItem> &sceneInstance);
    // What is still shown or played stays whole until its last user drops it.
    template<class T> void UnloadAsset(const T &asset) { loadedAssetList.removeOne(asset.Id()); }
    void UnloadAllAssets() { loadedAssetList.clear(); }
    // Where scenes come from and go to; set by the app.
    Templates *SceneTemplates = nullptr;
    QQuickItem *SceneParent = nullptr;

    void LoadDB();

    // Sizes are kilobytes of 1000 bytes. A new pass ends one that still runs.
    void InitAndCheckAddressableAssetSize();
    void StartDownloadAddressableAssets(float totalSize, const QStringList &keys);
    static void ClearCache();

    Event<> OnAllDBLoaded;
    Event<float, const QStringList &> OnAssetSizeChecked;
    Event<> OnAssetStartsCaching;
    Event<float, float> OnCaching; // fetched so far, in all
    Event<> OnAssetDoneCaching;
    Event<> OnAssetDownloadError;

    Content &Files() const { return content; }

private:
    static constexpr int MostInvalidKeys = 100;
    static constexpr double CatalogDeadline = 5;

    const AssetDB *Find(const QString &groupId, const QString &assetName) const;
    static Rows Parse(const QString &text);
#ifndef Q_MOC_RUN
    template<class T> T Open(const AssetDB &db, const QString &subAssetName);
    Task GetTotalFileSizes(std::function<void(float, const QStringList &)> dlSizeCallBack);
    Task UpdateCatalog();
    Task CacheAllAssets(QStringList keys, std::function<void(float, bool)> downloadedKbCallBack);
    Task ReadIndexes();
#endif

    Content &content;
    bool resourceLocator = false; // a catalog was received in this run
    TaskHandle pass, catalogUpdate, indexLoad;
};

} // namespace AtlasManagement
