/*
 * Loads atlases group by group and gives out the sprites in them. Each load reads the group's
 * index, opens the atlases that its rows name and then sends OnAtlasLoaded, which moves the group
 * from the list of running loads to that of finished ones. The getters and LoadGroups go by these
 * two lists. The interface group is loaded by InitUI when a download is done, a common group by
 * the first request for it.
 */
#include "shell/assets/AtlasManager.h"

#include "engine/assets/TextAsset.h"
#include "engine/core/FrameLoop.h"
#include "shell/assets/AASManager.h"

namespace AtlasManagement {

// Requests for an id that is not listed here are dropped without a word. The interface group is
// absent because InitUI loads it.
const QStringList AtlasManager::AutoAtlasSettings::CommonAtlases = {
    "2DDefaultUserIcons",      "2DBoyfriendIcons",       "2DStamps",   "2DCharacterImages", "2DTrophyThumbnails",
    "2DStoreMerchandiseIcons", "2DStoreCampaignBanners", "2DPetImages"};

AtlasManager::AtlasManager(Content &c) : Instanced(this), content(c)
{
    // The lists are kept by these events alone while loads run. A load that ended without
    // OnAtlasLoaded would stay listed as running, and LoadGroups would wait on.
    OnAtlasLoaded.Add(this, [this](const QString &groupId) {
        // removeAll, because two overlapping runs of InitUI enter their group twice.
        beingLoadedAtlasGroupIdList.removeAll(groupId);
        finishLoadedGroupIdList << groupId;
    });
    OnAtlasUnloaded.Add(this, [this](const QString &groupId) { finishLoadedGroupIdList.removeAll(groupId); });
}

void AtlasManager::OnStart()
{
    auto *assets = AASManager::Instance();
    if (!assets) return;
    assets->OnAssetDoneCaching.Add(this, [this] {
        commonAtlasDbDataDict.clear();
        // The handle is kept so that UnloadAllCommonAtlas can stop this load too.
        loads << Start([this]() -> Task { co_await InitUI(); });
    });
}

// The rows go into the caller's list, which has to live until this task ends; both callers keep it
// in their own coroutine. A missing index leaves it empty and the load goes on, so that the group
// still ends.
Task AtlasManager::LoadAtlasDB(QString groupId, QList<QStringList> &rows)
{
    const QString address = AutoAtlasSettings::DBPath + '/' + groupId + QStringLiteral("AtlasDB.txt");
    co_await content.Ensure(address);
    const TextAsset index = TextAsset::Read(address, content.Find(address));
    if (!index) qWarning("The atlas index of %s is missing", qPrintable(groupId));
    for (const QString &line : index.Text().split('\n', Qt::SkipEmptyParts)) rows << line.split(',');
}

// The interface index gives a picture one name for asking and another inside the atlas. In a
// common group both are the same.
static const QString &StoredName(const AtlasManager::UIAtlasDBData &row) { return row.ReferenceTo; }
static const QString &StoredName(const AtlasManager::CommonAtlasDBData &row) { return row.FileName; }

template<class Row> Task AtlasManager::LoadAtlases(QString folder, QList<Row> &rows)
{
    // Each atlas is opened once and shared by its rows: rows naming a, a and b open two.
    QStringList names;
    for (const Row &row : rows)
        if (!names.contains(row.AtlasFileName)) names << row.AtlasFileName;
    for (const QString &name : names) {
        // Only the address is trimmed. The name stays as it was read, because it is compared with
        // the rows again below.
        const QString address = folder + '/' + name.trimmed();
        co_await content.Ensure(address);
        auto atlas = SpriteAtlas::Open(content.Find(address));
        const auto lacking = [&](const Row &row) { return row.AtlasFileName == name && !(atlas && atlas->Has(StoredName(row))); };
        // Mend is tried only if the atlas did not open or lacks a picture that the index promises.
        // Whatever is there afterwards is taken, even none; the getters then give the default.
        if (std::any_of(rows.begin(), rows.end(), lacking) && co_await content.Mend(address))
            atlas = SpriteAtlas::Open(content.Find(address));
        for (Row &row : rows)
            if (row.AtlasFileName == name) row.AtlasFile = atlas;
    }
}

Task AtlasManager::InitUI()
{
    const QString group = AutoAtlasSettings::UIAtlasGroupID;
    beingLoadedAtlasGroupIdList << group;
    co_await NextFrame();
    QList<QStringList> lines;
    co_await LoadAtlasDB(group, lines);
    QList<UIAtlasDBData> rows;
    for (const QStringList &line : lines) rows << UIAtlasDBData{line.value(0), line.value(1), line.value(2), line.value(3), {}};
    co_await LoadAtlases(AutoAtlasSettings::UIOutputAtlasPath, rows);
    // With an empty or missing index the rows of an earlier load stay in use.
    if (!rows.isEmpty()) uiAtlasDBDataArr = rows;
    OnAtlasLoaded(group);
}

void AtlasManager::LoadCommonAtlasGroupManually(const QString &groupId)
{
    if (!AutoAtlasSettings::CommonAtlases.contains(groupId) || beingLoadedAtlasGroupIdList.contains(groupId) ||
        finishLoadedGroupIdList.contains(groupId))
        return;
    // Entered before the task starts, so that a second request is turned away and LoadGroups finds
    // the group running.
    beingLoadedAtlasGroupIdList << groupId;
    loads << Start([this, groupId]() -> Task { co_await SubInitCommon(groupId); });
}

Task AtlasManager::SubInitCommon(QString groupId)
{
    co_await NextFrame();
    QList<QStringList> lines;
    co_await LoadAtlasDB(groupId, lines);
    QList<CommonAtlasDBData> rows;
    for (const QStringList &line : lines) rows << CommonAtlasDBData{line.value(0), line.value(1), line.value(2), {}};
    co_await LoadAtlases(AutoAtlasSettings::AtlasPath + '/' + groupId, rows);
    // Stored before the event, so that a listener can ask for sprites at once. A group without
    // rows is stored as well: it counts as loaded and gives defaults.
    commonAtlasDbDataDict.insert(groupId, rows);
    OnAtlasLoaded(groupId);
}

Task AtlasManager::LoadGroups(QStringList groupIds)
{
    // Groups that are unknown or already loaded are not entered as running, so they count as
    // ended.
    for (const QString &group : groupIds) LoadCommonAtlasGroupManually(group);
    const auto ended = [this, groupIds] {
        return std::none_of(groupIds.begin(), groupIds.end(),
                            [this](const QString &group) { return beingLoadedAtlasGroupIdList.contains(group); });
    };
    if (!ended()) co_await Until(ended);
}

Sprite AtlasManager::GetUISprite(const QString &texName, const Sprite &defaultSpr) const
{
    if (!HasTheGroupFinishedLoaded(AutoAtlasSettings::UIAtlasGroupID)) return {};
    // The first row with the name decides. If its atlas lacks the picture the default is given,
    // without a look at later rows.
    for (const UIAtlasDBData &row : uiAtlasDBDataArr)
        if (row.FileName == texName)
            return row.AtlasFile && row.AtlasFile->Has(row.ReferenceTo) ? Sprite(QStringLiteral("UI/") + row.ReferenceTo) : defaultSpr;
    return defaultSpr;
}

Sprite AtlasManager::GetCommonSpriteAtlas(const QString &groupId, const QString &texName, const Sprite &defaultSpr) const
{
    if (!HasTheGroupFinishedLoaded(groupId)) return {};
    // This copy has to outlive the lookups, because find returns pointers into it.
    const QList<CommonAtlasDBData> rows = commonAtlasDbDataDict.value(groupId);
    const auto find = [&](auto field, const QString &name) -> const CommonAtlasDBData * {
        const auto row = std::find_if(rows.begin(), rows.end(), [&](const auto &r) { return r.*field == name; });
        return row == rows.end() ? nullptr : &*row;
    };
    const QString file = texName.section('/', -1);
    const CommonAtlasDBData *row = find(&CommonAtlasDBData::FileName, texName);
    if (!row) row = find(&CommonAtlasDBData::Path, texName);
    // Last try, without folder and ending: "Icons/cat.v2.png" looks for "cat.v2". A name without a
    // dot stays whole, since left(-1) returns the full string.
    if (!row) row = find(&CommonAtlasDBData::FileName, file.left(file.lastIndexOf('.')));
    return row && row->AtlasFile && row->AtlasFile->Has(row->FileName) ? Sprite(groupId + '/' + row->FileName) : defaultSpr;
}

void AtlasManager::UnloadCommonAtlasGroup(const QString &groupId)
{
    // The event comes only if rows were really removed. The interface group has none in this
    // dictionary, so it stays loaded here.
    if (HasTheGroupFinishedLoaded(groupId) && commonAtlasDbDataDict.remove(groupId)) OnAtlasUnloaded(groupId);
}

void AtlasManager::UnloadAllCommonAtlas()
{
    // Stopped first, or a load could still finish and enter its group after the clearing.
    for (TaskHandle &load : loads) load.Stop();
    loads.clear();
    // A copy, because each unload takes its group out of the list through OnAtlasUnloaded.
    const QStringList groups = finishLoadedGroupIdList;
    for (const QString &group : groups) UnloadCommonAtlasGroup(group);
    // Takes out the interface group, which the loop leaves. The stopped loads send no event any
    // more, so their list is emptied by hand as well.
    finishLoadedGroupIdList.clear();
    beingLoadedAtlasGroupIdList.clear();
}

} // namespace AtlasManagement

#include "moc_AtlasManager.cpp"
