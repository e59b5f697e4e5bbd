/*
 * Damages files on the disk while the game is ended, starts it again and expects her at home.
 * First whole pages of the save store are overwritten, one for each start, and the account must
 * stay the same; then a single character of a stored index is changed.
 */
#include "engine/storage/SaveStore.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AASManager.h"
#include "startup/WholeGame.h"

#include <QDir>

using namespace Drov;
using namespace Qt::StringLiterals;

static void Spoil(const QString &path, qint64 at, const QByteArray &with)
{
    // ReadWrite keeps the rest of the file, where WriteOnly alone would empty it.
    QFile file(path);
    ASSERT_TRUE(file.open(QFile::ReadWrite) && file.seek(at) && file.write(with) == with.size()) << qPrintable(path);
}

// A disk spoils what it likes. She comes home with her own account, and is asked for the terms once more at the most.
TEST_F(WholeGame, ComesHomeWithWhatADiskHasLeft)
{
    StartAsPlayer();
    const QString account = PlayerDataManager::CurrentSessionInfo.userCode, store = folder.filePath(u"game/save.db"_s);
    QuitGame();
    // Counted once before the damage: 40960 bytes make 10 pages, the last being number 9.
    const qint64 pages = QFileInfo(store).size() / 4096;
    for (const qint64 page : {qint64(0), qint64(1), qint64(2), pages - 1}) {
        SCOPED_TRACE(page);
        Spoil(store, page * 4096, QByteArray(4096, char(0x0d)));
        StartGame();
        EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.userCode, account);
        TapTitle();
        EXPECT_EQ(Arrive(), Home) << qPrintable(Sight());
        QuitGame();
        // A store of its own reads what the game left on the disk, and a missing key gives false.
        SaveStore next;
        ASSERT_TRUE(next.Open(folder.filePath(u"game"_s)));
        EXPECT_TRUE(next.Load(u"AgreementKey"_s, false)) << "she would be asked at every start";
    }

    // One letter of an index.
    const QString index = AtlasManagement::AASManager::AutoAASSettings::DbFilePath + u"/VersionFilesDB.txt"_s;
    const CatalogFile *file = Content::Get().Current()->Find(index);
    ASSERT_TRUE(file);
    const QString kept = folder.filePath(u"game/content/files/%1.txt"_s.arg(file->Hash));
    ASSERT_TRUE(QFile::copy(Content::Get().Find(index), kept));
    Spoil(kept, 2, "X");
    StartGame();
    TapTitle();
    EXPECT_EQ(Arrive(), Home) << qPrintable(Sight());
}
