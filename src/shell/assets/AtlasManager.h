#pragma once
// The small pictures of the game: items, icons, stamps, parts of the interface. They lie in atlases by group; an index
// tells which atlas holds a picture. "UI" is loaded after every download, the others when a screen asks for them.
// A load always ends: what could not be loaded shows its default.
#include "engine/assets/Content.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/SpriteAtlas.h"
#include "engine/core/Event.h"
#include "engine/core/Objects.h"

#include <QMap>
#include <QStringList>

namespace AtlasManagement {

class AtlasManager : public Manager, public Instanced<AtlasManager> {
    Q_OBJECT
public:
    struct UIAtlasDBData {
        QString Crc32, FileName, ReferenceTo, AtlasFileName;
        std::shared_ptr<const SpriteAtlas> AtlasFile;
    };
    struct CommonAtlasDBData {
        QString FileName, AtlasFileName, Path;
        std::shared_ptr<const SpriteAtlas> AtlasFile;
    };
    struct AutoAtlasSettings {
        static inline const QString UIAtlasGroupID = QStringLiteral("UI");
        static inline const QString DBPath = QStringLiteral("Assets/App/ExternalAssets/AutoAAS/AutoAtlas/DBs");
        static inline const QString AtlasPath = QStringLiteral("Assets/App/ExternalAssets/AutoAAS/AutoAtlas/GeneratedAtlas");
        static inline const QString UIOutputAtlasPath = AtlasPath + QStringLiteral("/AutoAtlasUI");
        static const QStringList CommonAtlases; // group ids
    };

    explicit AtlasManager(Content &content = Content::Get());

    bool HasTheGroupFinishedLoaded(const QString &groupId) const { return finishLoadedGroupIdList.contains(groupId); }
    void LoadCommonAtlasGroupManually(const QString &groupId);
#ifndef Q_MOC_RUN
    // Asks for common groups and waits until they have ended.
    Task LoadGroups(QStringList groupIds);
    Task InitUI();
#endif
    // None as long as the group is not loaded, the default for a name that it lacks.
    Sprite GetUISprite(const QString &texName, const Sprite &defaultSpr = {}) const;
    Sprite GetCommonSpriteAtlas(const QString &groupId, const QString &texName, const Sprite &defaultSpr = {}) const;
    void UnloadCommonAtlasGroup(const QString &groupId);
    void UnloadAllCommonAtlas();

    Event<const QString &> OnAtlasLoaded, OnAtlasUnloaded; // group id

protected:
    void OnStart() override;

private:
#ifndef Q_MOC_RUN
    Task SubInitCommon(QString groupId);
    // The rows of a group's index, each line's fields.
    Task LoadAtlasDB(QString groupId, QList<QStringList> &rows);
    template<class Row> Task LoadAtlases(QString folder, QList<Row> &rows);
#endif
    Content &content;
    QList<UIAtlasDBData> uiAtlasDBDataArr;
    QMap<QString, QList<CommonAtlasDBData>> commonAtlasDbDataDict;
    QStringList finishLoadedGroupIdList, beingLoadedAtlasGroupIdList;
    QList<TaskHandle> loads;
};

} // namespace AtlasManagement
