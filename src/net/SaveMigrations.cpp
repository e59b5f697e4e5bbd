// Saved data of earlier versions, which knew one boyfriend only, moves to the places where this version looks.
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"

#include <QDir>
#include <QMetaEnum>

namespace Drov {
// Moves what is in `from`, folder by folder, and never over something that is there already. Can be repeated after it
// was interrupted anywhere.
static void MoveInto(const QString &from, const QString &to, bool keepBoyfriendFolders)
{
    // A missing or empty source ends here, so no empty target folder is made for it.
    const auto entries = QDir(from).entryInfoList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot);
    if (entries.isEmpty()) return;
    QDir().mkpath(to);
    for (const QFileInfo &entry : entries) {
        // Folders of single boyfriends stay: `to` may be one of them, and a folder cannot move
        // into itself. This holds for the first level only, as the call below passes false.
        if (keepBoyfriendFolders && entry.isDir() && entry.fileName().startsWith(QLatin1String("BoyfriendId"))) continue;
        const QString target = to + QLatin1Char('/') + entry.fileName();
        // rename refuses a name that is taken. A folder is then merged entry by entry, while a
        // file stays in `from`: with a.png on both sides, the one in `to` is kept.
        if (!QDir().rename(entry.filePath(), target) && entry.isDir()) MoveInto(entry.filePath(), target, false);
    }
}

static void MoveSavedImages(int boyfriendId)
{
    if (boyfriendId == -1) return;
    const QString images = GlobalVariables::savedImagesPath(), left = QDir::cleanPath(images + QStringLiteral("/../Temp"));
    const QString own = GlobalVariables::GetSavedImagesEachBoyfriendPath(boyfriendId);
    // `left` goes before `images`: nothing is overwritten, so where both have a file of the same
    // name, the one from `left` gets the place.
    MoveInto(left, own, false); // an earlier version put them there for a moment, and may have been ended in it
    // rmdir removes an empty folder only, so a file whose name was taken is not lost with it.
    QDir().rmdir(left);
    MoveInto(images, own, true);
}

static void MoveHomeImageName(SaveStore &store)
{
    const QString name = store.Load(QStringLiteral("MainScreenImageName"), QStringLiteral("default"));
    // A missing name reads as "default" too, and neither is written to the new key.
    if (name != QLatin1String("default")) store.Save(GlobalVariables::HomeImageNameBoyIdVarnKey(), name);
}

static void updatePetCameraTimer()
{
    const QString old = GlobalVariables::PetCameraTimerSaveKeyPrefix, key = GlobalVariables::PetCameraTimerSaveKey();
    const auto timer = Hers::Load<QByteArray>(old);
    // With equal keys, the Delete below would remove what Save had just written.
    if (key == old || timer.isEmpty()) return; // without a boyfriend it is in its place already
    Hers::Save(key, timer);
    Hers::Delete(old);
}

static void updateChatMessage(SaveStore &store)
{
    const QString file = QStringLiteral("msgSavings/testDB01.varn"), key = QStringLiteral("testDB01");
    // The file is deleted at the end, so a second run stops here and does not put old messages
    // over newer ones.
    if (!store.Has(key, file)) return;
    Hers::Save(GlobalVariables::ChatMessageSaveKey(), store.Load<QByteArray>(key, {}, file));
    store.DeleteFile(file);
    store.DeleteFile(file + QStringLiteral(".tmp.bak"));
}

static void MoveLastMessageTime(SaveStore &store)
{
    const QString old = QStringLiteral("ChatLastMessageTime");
    if (!store.Has(old)) return;
    Hers::Save(GlobalVariables::LastMessageTimeSaveKey(), store.Load<qint64>(old, 0));
    store.Delete(old);
}

static void MoveTutorialSteps(SaveStore &store)
{
    const QString old = QStringLiteral("LastTutorialStep");
    if (!store.Has(old)) return;
    const int last = store.Load(old, 0);
    const auto steps = QMetaEnum::fromType<Enums::TutorialStep>();
    std::set<int> done;
    // The old save knew the last step only, the new one wants the set of finished steps. With last
    // = 3 and enum values 0 to 5, `done` becomes {1, 2, 3}; with last = 0 it is empty.
    for (int i = 0; i < steps.keyCount(); ++i)
        if (steps.value(i) >= 1 && steps.value(i) <= last) done.insert(steps.value(i));
    Hers::Save(GlobalVariables::CompletedTutorialStepsSaveKey, done);
    store.Delete(old);
}

void VersionManager::CallUpdateVersionInitialize()
{
    constexpr int currentUpdateVersion = 1;
    const QString levelKey = QStringLiteral("UpdateVersion");
    auto &store = SaveStore::Get();
    // A save without a level counts as current, so nothing is moved for it.
    const int level = store.Load(levelKey, currentUpdateVersion);
    // The level is written after the files have moved. If the game ends in between, it is still
    // negative, and the next call moves the rest.
    if (level < 0) MoveSavedImages(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId);
    store.Together([&] {
        if (level < 0) {
            MoveHomeImageName(store);
            updatePetCameraTimer();
            updateChatMessage(store);
            MoveLastMessageTime(store);
            MoveTutorialSteps(store);
        }
        if (level < 1) store.Save(GlobalVariables::GenerateDefaultAlbumImageSaveKey, true);
        return store.Save(levelKey, currentUpdateVersion);
    });
}
} // namespace Drov
