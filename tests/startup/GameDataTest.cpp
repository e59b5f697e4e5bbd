/*
 * Opens the data folder inside a real temporary directory and checks what this leaves behind:
 * access rights, entries moved from one store to another, the reason told when opening fails, and
 * a new beginning after the key is gone. The cases open it through the fixture, then look at
 * SaveStore, ProtectedStore or the files themselves. These two stores are shared by the whole
 * process, so they have to be closed before the next case opens a folder of its own.
 */
#include "startup/GameData.h"

#include "common/Hers.h"
#include "engine/services/StandIns.h"
#include "net/PlayerDataManager.h"

#include <QDir>
#include <QTemporaryDir>
#include <gtest/gtest.h>

using namespace Drov;
using namespace Qt::StringLiterals;

class GameDataTest : public testing::Test {
public:
    QTemporaryDir folder;
    // The destructor uses this pointer in each case, so Device must already hold a DesktopSystem
    // when the fixture is built.
    DesktopSystem *system = dynamic_cast<DesktopSystem *>(Device::Get().System.get());

    // The body runs before the members are destroyed, so both stores are closed before
    // QTemporaryDir deletes the files beneath them. Free is set here because the device outlives
    // the fixture: the 5000 left by one case must not reach the next.
    ~GameDataTest() override
    {
        SaveStore::Get().Close();
        ProtectedStore::Get().Close();
        system->Free = -1;
    }
    static bool Open(const QString &path) { return GameData::Open(path, ProtectedStore::Place::File); }
    // True as soon as one of the four bits is set: rwxr-x--- gives true, rwx------ gives false.
    static bool ForOthers(const QString &path)
    {
        return QFile::permissions(path) & (QFile::ReadGroup | QFile::ExeGroup | QFile::ReadOther | QFile::ExeOther);
    }
};

TEST_F(GameDataTest, LetsNobodyElseIn)
{
    const QString fresh = folder.filePath(u"fresh"_s), shared = folder.filePath(u"shared"_s);
    QDir().mkpath(shared + u"/server"_s); // as an earlier version left it
    const auto open = QFile::permissions(shared) | QFile::ReadOther | QFile::ExeOther;
    // Set explicitly, since the rights mkpath gives depend on the umask of whoever runs the test.
    for (const QString &path : {shared, shared + u"/server"_s}) ASSERT_TRUE(QFile::setPermissions(path, open));
    for (const QString &path : {fresh, shared}) {
        ASSERT_TRUE(Open(path));
        const auto parts = QDir(path).entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot);
        // A missing folder would otherwise pass unseen, as the loop below only looks at those that
        // are there.
        EXPECT_EQ(parts.size(), 3);
        for (const QFileInfo &part : parts) EXPECT_FALSE(ForOthers(part.filePath())) << qPrintable(part.filePath());
    }
    EXPECT_FALSE(ForOthers(fresh));
    EXPECT_TRUE(ForOthers(shared)) << "the folder is not the game's own";
}

// It would begin, refuse every login, and forget what she does.
TEST_F(GameDataTest, CanWriteWhatCameBackWriteProtected)
{
    ASSERT_TRUE(Open(folder.path()));
    SaveStore::Get().Close();
    const QString store = folder.filePath(u"game/save.db"_s), server = folder.filePath(u"server/server.db"_s);
    // QFile::copy refuses to overwrite, so this also shows that the first opening made no
    // server.db.
    ASSERT_TRUE(QFile::copy(store, server));
    for (const QString &file : {store, server, folder.path()}) ASSERT_TRUE(QFile::setPermissions(file, QFile::ReadOwner | QFile::ExeOwner));
    ASSERT_TRUE(Open(folder.path()));
    for (const QString &file : {store, server, folder.path()})
        EXPECT_TRUE(QFile::permissions(file) & QFile::WriteOwner) << qPrintable(file);
}

TEST_F(GameDataTest, BringsTogetherWhatIsHers)
{
    ASSERT_TRUE(Open(folder.path()));
    auto &store = SaveStore::Get();
    store.Save(u"PetCameraTimer2"_s, QByteArray("seconds"));
    store.Save(u"PetCameraTimer2Asked"_s, u"request"_s);
    store.Save(u"CompletedTutorialSteps"_s, std::vector{1, 2});
    store.Save(u"StoryPlace:main_story_1_1_2"_s, QByteArray("page"));
    store.Save(u"Draft1"_s, u"ねえ"_s, u"msgSavings/chatMessageCache.varn"_s);
    store.SaveFile(u"imgSavings/myimagepng.varn"_s, "picture");
    // The counterexample: this one must stay in SaveStore while the others leave it.
    store.Save(u"AgreementKey"_s, true);
    // The first round moves the entries. In the second, SaveStore no longer has them, so the
    // values must come from where the first round put them.
    for (int start = 0; start < 2; ++start) {
        ASSERT_TRUE(Open(folder.path()));
        EXPECT_EQ(Hers::Load<QByteArray>(u"PetCameraTimer2"_s), "seconds");
        EXPECT_EQ(Hers::Load<QString>(u"PetCameraTimer2Asked"_s), u"request"_s);
        EXPECT_EQ(Hers::Load<std::vector<int>>(u"CompletedTutorialSteps"_s), (std::vector{1, 2}));
        EXPECT_EQ(Hers::Load<QByteArray>(u"StoryPlace:main_story_1_1_2"_s), "page");
        EXPECT_EQ(Hers::Load<QString>(u"Draft1"_s), u"ねえ"_s);
        EXPECT_EQ(Hers::Load<QByteArray>(Hers::PictureKey), "picture");
        EXPECT_EQ(store.Keys(), QStringList{u"AgreementKey"_s}) << "the phone's";
        EXPECT_EQ(store.Files().size(), 2);
    }
}

TEST_F(GameDataTest, SaysWhatHelpsWhenItCannotBeOpened)
{
    // A plain file takes the name that the folder needs, so opening fails whatever the free space
    // is.
    QFile inTheWay(folder.filePath(u"game"_s));
    ASSERT_TRUE(inTheWay.open(QFile::WriteOnly));
    EXPECT_FALSE(Open(folder.path()));
    // The same failure is explained by the space left: with 3.5 the text names the amount still
    // wanted, with 5000 space cannot be the reason and a lock is named.
    system->Free = 3.5;
    EXPECT_TRUE(GameData::WhyClosed().contains(u"あと約125MB"_s)) << qPrintable(GameData::WhyClosed());
    system->Free = 5000;
    EXPECT_TRUE(GameData::WhyClosed().contains(u"ロック"_s)) << qPrintable(GameData::WhyClosed());
    inTheWay.remove();
    EXPECT_TRUE(Open(folder.path())) << "she can try again";
}

// A new server would know nobody, and tell her that her ID brings back what is gone.
TEST_F(GameDataTest, TellsThatTheServersFolderIsMissing)
{
    ASSERT_TRUE(Open(folder.path()));
    EXPECT_FALSE(GameData::IsServerLost()) << "a first start";
    // A stored user code shows that there was an account. Together with a server folder without
    // its database, this is what counts as lost.
    ASSERT_TRUE(ProtectedStore::Get().Save(PlayerDataManager::UserCodeDoubleSaveKey, "hers"));
    EXPECT_TRUE(GameData::IsServerLost());
    EXPECT_TRUE(GameData::WhyClosed().contains(u"server"_s)) << qPrintable(GameData::WhyClosed());
    QFile file(folder.filePath(u"server/server-good.db"_s));
    // Opening for writing creates the file, and nothing is written to it: its being there is
    // enough.
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    EXPECT_FALSE(GameData::IsServerLost()) << "the good copy is enough";
}

TEST_F(GameDataTest, ALostKeyLetsHerBeginAnewAndDestroysNothing)
{
    ASSERT_TRUE(Open(folder.path()));
    ASSERT_TRUE(ProtectedStore::Get().Save(u"session"_s, "hers"));
    ProtectedStore::Get().Close();
    SaveStore::Get().Close();
    // Both copies of the key have to go, and only after the stores are closed, so that the next
    // opening must look for the key on the disk.
    for (const QString &key : {u"game/key"_s, u"game/key.second"_s}) ASSERT_TRUE(QFile::remove(folder.filePath(key)));
    EXPECT_FALSE(Open(folder.path()));
    ASSERT_TRUE(GameData::IsKeyLost());
    // The old folder gets a name beginning with game- and the next opening makes a new one. What
    // was sealed with the old key is kept there, while the server folder stays in place.
    ASSERT_TRUE(GameData::PutAside(folder.path()));
    ASSERT_TRUE(Open(folder.path()));
    EXPECT_FALSE(ProtectedStore::Get().Has(u"session"_s));
    EXPECT_EQ(QDir(folder.path()).entryList({u"server*"_s}, QDir::Dirs), QStringList{u"server"_s}) << "the account is still there";
    const QStringList aside = QDir(folder.path()).entryList({u"game-*"_s}, QDir::Dirs);
    ASSERT_EQ(aside.size(), 1);
    EXPECT_TRUE(QFile::exists(folder.filePath(aside.first()) + u"/session.sealed"_s));
}
