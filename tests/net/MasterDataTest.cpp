/*
 * Runs the game's start again and again and looks at where the master tables came from, the server
 * or the device. Load() plays one start and picks the source out of the recorded steps; between
 * two loads a test harms the saved file or the recorded version, and Restart() makes the next load
 * go by what was saved. The tables and the current versions are global state, so each expectation
 * depends on the loads before it in the same test.
 */
#include "Game.h"

class MasterDataTest : public Game {
public:
    // How the tables came: "cached" or "downloaded".
    QString Load()
    {
        EXPECT_TRUE(Play()) << popups.Log.join(u' ').toStdString();
        EXPECT_GT(MasterDataDeserializer::Instance().mst_boyfriends.size(), 0u);
        // The source is the last step but one, because "state" follows it: versions, login,
        // cached, state gives "cached". With fewer than two steps the index is out of range, and
        // value() returns an empty string instead of asserting.
        return steps.value(steps.size() - 2);
    }
};

TEST_F(MasterDataTest, IsKeptAndHealsItself)
{
    EXPECT_EQ(Load(), u"downloaded"_s);
    const QByteArray saved = SaveStore::Get().LoadFile(u"MasterData"_s);
    EXPECT_EQ(Load(), u"cached"_s); // a second tap in the same run
    Restart();
    EXPECT_EQ(Load(), u"cached"_s);
    EXPECT_EQ(Asked("/master/list"), 1);

    const struct {
        const char *what;
        std::function<void()> harm;
    } cases[] = {
        {"cut short", [&] { SaveStore::Get().SaveFile(u"MasterData"_s, saved.left(saved.size() / 2)); }},
        {"empty", [&] { SaveStore::Get().SaveFile(u"MasterData"_s, {}); }},
        {"gone", [&] { SaveStore::Get().DeleteFile(u"MasterData"_s); }},
        {"another version",
         [&] {
             // Even one trailing blank has to count as another version. The saved file stays
             // readable here, so nothing but the version can cause the download.
             VersionManager::CurrentVersions.masterDataVersion += u' ';
             VersionManager::SaveCurrentVersions();
         }},
        {"no version",
         [&] {
             VersionManager::CurrentVersions.masterDataVersion = QString();
             VersionManager::SaveCurrentVersions();
         }},
        {"reset", [&] { VersionManager::ResetMasterDataVersion(); }},
    };
    for (const auto &c : cases) {
        c.harm();
        Restart();
        EXPECT_EQ(Load(), u"downloaded"_s) << c.what;
        Restart();
        EXPECT_EQ(Load(), u"cached"_s) << c.what;
    }
}

// Before Init returns, so that a start with current tables has no frame without them.
TEST_F(MasterDataTest, ComesFromTheDeviceAtOnce)
{
    Load();
    int loads = 0;
    // A download would add 10 and a load from the device adds 1, so exactly 1 right after Init()
    // means one call, with false; 2 would be a double call.
    master->OnMasterDataLoaded.Add(player, [&](bool fresh) { loads += fresh ? 10 : 1; });
    master->Init();
    EXPECT_EQ(loads, 1);
}

// Old tables under a new version would be read for good.
TEST_F(MasterDataTest, DoesNotKeepTheVersionWithoutItsTables)
{
    EXPECT_EQ(Load(), u"downloaded"_s);
    const QString version = VersionManager::CurrentVersions.masterDataVersion;
    VersionManager::ResetMasterDataVersion();
    SaveStore::Get().Close(); // nothing can be written from here on
    EXPECT_EQ(Load(), u"downloaded"_s);
    EXPECT_EQ(ApiCommon::Default.master_version, version); // this run goes on with them
    Restart();
    // The failed write shows only now: the version read back is the reset one, so the next load
    // fetches the tables again.
    EXPECT_EQ(VersionManager::CurrentVersions.masterDataVersion, u"-0.0.0"_s);
    EXPECT_EQ(Load(), u"downloaded"_s);
    Restart();
    EXPECT_EQ(Load(), u"cached"_s);
}

TEST_F(MasterDataTest, KeepsTheOldTablesWhenTheNewOnesCannotBeRead)
{
    EXPECT_EQ(Load(), u"downloaded"_s);
    for (const char *fault : {"empty", "broken"}) {
        const auto rows = MasterDataDeserializer::Instance().mst_boyfriends.size();
        VersionManager::ResetMasterDataVersion();
        popups.Log.clear();
        Fault(u"/master/list "_s + QString::fromLatin1(fault) + u" once"_s);
        EXPECT_FALSE(Play());
        EXPECT_EQ(popups.Log, (QStringList{u"message: "_s + ErrorManager::TextHolder::ConnectionTimedOutText, u"title"_s})) << fault;
        EXPECT_EQ(MasterDataDeserializer::Instance().mst_boyfriends.size(), rows);
        EXPECT_EQ(Load(), u"downloaded"_s);
    }
}
