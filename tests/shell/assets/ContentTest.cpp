/*
 * Runs the start-up's content download against a local file server and checks events, requests and
 * stored files. A pass first compares the catalog with what is on the device and reports a size,
 * then downloads, then loads the indexes. The fixture writes these steps down as words in events,
 * so a test can compare a whole pass with one short text. Tests change server.Files or
 * server.Faults between passes, while the content folder stays, so later passes build on earlier
 * ones. Two tests at the end cover scenes and shared asset bytes.
 */
#include "engine/assets/FileServer.h"
#include "engine/assets/Packaged.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "support/Harness.h"

#include <QDir>
#include <QElapsedTimer>
#include <QTemporaryDir>

using namespace AtlasManagement;

namespace {
const QString Indexes = AASManager::AutoAASSettings::DbFilePath;

// A server with every index, two groups of files, and an app that has nothing yet.
class ContentPass : public Harness {
public:
    ContentPass()
    {
        content.Open(folder.path() + "/content");
        AASManager::CurrentUrl = server.Url();
        // Every group needs an index, even an empty one, since a missing index ends a pass with an
        // error.
        for (const QString &group : AASManager::AutoAASSettings::AASDirectories) server.Files[Indexes + '/' + group + "DB.txt"] = "";
        Put("BGMList", "BGMList.csv", "LOAD,table\r\n");
        Put("MVPhoneCalls", "call.mvq.bytes", QByteArray(300000, 'm'));
        Put("MVPhoneCalls", "second.mvq.bytes", QByteArray(50000, 's'));
        // Writes the catalog from the files as they are now, so it has to be called again after a
        // change. Edits made to catalog.json by hand must come after it, or they are overwritten.
        server.Publish();
        assets.OnAssetSizeChecked.Add(&assets, [this](float kilobytes, const QStringList &k) {
            size = kilobytes;
            keys = k;
            events << "size";
        });
        assets.OnAssetStartsCaching.Add(&assets, [this] { events << "starts"; });
        assets.OnCaching.Add(&assets, [this](float now, float all) {
            // Progress may not go backwards within a pass, and its total must be the size that was
            // announced; Pass sets received back to 0.
            EXPECT_GE(now, received);
            EXPECT_EQ(all, size);
            received = now;
        });
        assets.OnAssetDoneCaching.Add(&assets, [this] { events << "done"; });
        assets.OnAllDBLoaded.Add(&assets, [this] { events << "indexes"; });
        assets.OnAssetDownloadError.Add(&assets, [this] { events << "error"; });
    }
    void Put(const QString &group, const QString &name, const QByteArray &bytes)
    {
        const QString path = "Assets/" + group + '/' + name;
        server.Files[path] = bytes;
        QByteArray &index = server.Files[Indexes + '/' + group + "DB.txt"];
        // Adds a line such as "x.txt,Assets/BGMList/x.txt,id" only when the path is new, so a
        // second Put with the same name replaces the bytes and leaves the index as it was.
        if (!index.contains(path.toUtf8())) index += (name + ',' + path + ",id\n").toUtf8();
    }
    // Stalls are told by the real clock.
    bool Wait(const std::function<bool()> &condition)
    {
        // Steps in short slices until the condition holds or 60 real seconds have passed, so a
        // stalled transfer has time to be noticed.
        QElapsedTimer timer;
        timer.start();
        while (!StepUntil(condition, .1) && timer.elapsed() < 60000) {
        }
        return condition();
    }
    // A whole pass, as the start-up does it; gives the events in their order.
    QString Pass()
    {
        events.clear();
        server.Requests.clear();
        received = 0;
        assets.InitAndCheckAddressableAssetSize();
        EXPECT_TRUE(Wait([this] { return !events.isEmpty(); }));
        // An error in the check leaves no size, and the pass ends there. Otherwise the download
        // gets exactly the size and keys that the check reported.
        if (events.last() == "size") {
            assets.StartDownloadAddressableAssets(size, keys);
            EXPECT_TRUE(Wait([this] { return events.last() == "indexes" || events.last() == "error"; }));
        }
        return events.join(' ');
    }
    QByteArray Load(const QString &group, const QString &name) { return assets.LoadAsset<TextAsset>(group, name).Bytes(); }

    FileServer server;
    QTemporaryDir folder;
    Content content;
    // Declared after content because it is built with it; it is also destroyed first.
    AASManager assets{content};
    float size = -1, received = 0;
    QStringList keys, events;
};
} // namespace

TEST_F(ContentPass, FetchesEverythingOnceAndThenOnlyWhatChanged)
{
    EXPECT_EQ(Pass().toStdString(), "size starts done indexes");
    // The three files make 350012 bytes and the index lines about 150 more, at 1000 bytes to the
    // kilobyte.
    EXPECT_NEAR(size, 350.1, .2);
    EXPECT_FLOAT_EQ(received, size);
    EXPECT_EQ(Load("BGMList", "BGMList.csv"), "LOAD,table\r\n");
    EXPECT_TRUE(assets.HasAllDbLoaded());

    // With nothing to fetch there is no "starts", but the indexes are loaded all the same.
    EXPECT_EQ(Pass().toStdString(), "size done indexes");
    EXPECT_EQ(size, 0);
    EXPECT_EQ(server.Requests, QStringList("GET catalog.json"));

    Put("MVPhoneCalls", "second.mvq.bytes", QByteArray(60000, 'n'));
    server.Publish();
    EXPECT_EQ(Pass().toStdString(), "size starts done indexes");
    EXPECT_EQ(size, 60);
    EXPECT_EQ(server.Requests, (QStringList{"GET catalog.json", "GET Assets/MVPhoneCalls/second.mvq.bytes"}));
    EXPECT_EQ(Load("MVPhoneCalls", "second.mvq.bytes"), QByteArray(60000, 'n'));
    // Three assets, the two indexes that have lines, and a single file for all the empty indexes,
    // as equal bytes are stored once.
    EXPECT_EQ(QDir(folder.path() + "/content/files").entryList(QDir::Files).size(), 6) << "the old version of the file is gone";
}

TEST_F(ContentPass, ReportsEveryFaultOfTheServerAndGoesOnCleanlyAfterwards)
{
    const QString call = "Assets/MVPhoneCalls/call.mvq.bytes";
    const struct {
        const char *name;
        QString file;
        FileServer::Fault fault;
        QString events;
    } cases[] = {
        {"no catalog", "catalog.json", FileServer::Missing, "error"}, {"stalling catalog", "catalog.json", FileServer::Stalls, "error"},
        {"404", call, FileServer::Missing, "size starts error"},      {"stall", call, FileServer::Stalls, "size starts error"},
        {"altered", call, FileServer::Altered, "size starts error"},  {"broken off", call, FileServer::Breaks, "size starts error"},
    };
    // The cases share one content folder, so each also shows that the fault before it has left
    // nothing in the way.
    for (const auto &test : cases) {
        server.Faults = {{test.file, test.fault}};
        EXPECT_EQ(Pass().toStdString(), test.events.toStdString()) << test.name;
        EXPECT_TRUE(Load("MVPhoneCalls", "call.mvq.bytes").isEmpty()) << test.name;
    }
    server.Faults.clear();
    EXPECT_EQ(Pass().toStdString(), "size starts done indexes");
    // 150000 is half of the call's 300000 bytes: the request continues from the part that a faulty
    // pass left behind.
    EXPECT_TRUE(server.Requests.contains("GET " + call + " from 150000"))
        << "what had arrived is kept: " << qPrintable(server.Requests.join('\n'));
    EXPECT_EQ(Load("MVPhoneCalls", "call.mvq.bytes"), QByteArray(300000, 'm'));
}

TEST_F(ContentPass, TellsOfAMissingIndex)
{
    server.Files.remove(Indexes + "/SDBGMDB.txt");
    server.Publish();
    // The download itself succeeds, hence "done"; the error comes from loading the indexes.
    EXPECT_EQ(Pass().toStdString(), "size starts done error");
    EXPECT_FALSE(assets.HasAllDbLoaded());
    server.Files[Indexes + "/SDBGMDB.txt"] = "";
    server.Publish();
    EXPECT_EQ(Pass().toStdString(), "size done indexes") << "an empty file is here already";
}

TEST_F(ContentPass, TakesNoPathThatLeadsOutOfTheContent)
{
    server.Files["Assets/MVPhoneCalls/../../../outside.txt"] = "out";
    server.Publish();
    Put("BGMList", "evil", "x");
    // An index may name any address, so both a relative path that climbs out and an absolute one
    // must load as nothing.
    server.Files[Indexes + "/BGMListDB.txt"] += "up,../../outside.txt,id\nroot,/etc/passwd,id\n";
    server.Files.remove("Assets/MVPhoneCalls/../../../outside.txt");
    server.Publish();
    // Size and hash are right for "out", which leaves the path as the reason to turn the entry
    // down.
    server.Files["catalog.json"].replace("{\"files\":{",
                                         "{\"files\":{\"Bad\":[[\"../outside.txt\",3,\"" + FileServer::Hash("out") + "\"]],");
    EXPECT_EQ(Pass().toStdString(), "size starts done indexes");
    EXPECT_FALSE(keys.contains("Bad"));
    EXPECT_TRUE(keys.contains("MVPhoneCalls"));
    EXPECT_TRUE(Load("BGMList", "up").isEmpty());
    EXPECT_TRUE(Load("BGMList", "root").isEmpty());
    // Nothing may have been written next to the content folder.
    EXPECT_EQ(QDir(folder.path()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot), QStringList("content"));
}

TEST_F(ContentPass, AnEmptyCatalogIsAnErrorAndTooManyBadKeysLeaveTheFilesForLater)
{
    server.Files["catalog.json"] = R"({"files":{}})";
    EXPECT_EQ(Pass().toStdString(), "error");
    server.Publish();
    QByteArray bad;
    // A hundred groups, each with ".." as its only file.
    for (int i = 0; i < 100; ++i) bad += "\"Bad" + QByteArray::number(i) + "\":[[\"..\",1,\"\"]],";
    server.Files["catalog.json"].replace("{\"files\":{", "{\"files\":{" + bad);
    EXPECT_EQ(Pass().toStdString(), "size done indexes");
    EXPECT_EQ(size, 0);
    TextAsset call;
    // LoadAsset answers at once with what is there; the coroutine can wait until the file has
    // arrived.
    assets.Start([&]() -> Task { call = co_await assets.LoadAssetCoroutine<TextAsset>("MVPhoneCalls", "call.mvq.bytes"); });
    EXPECT_TRUE(StepUntil([&] { return bool(call); })) << "a file that was not downloaded comes when it is asked for";
}

TEST_F(ContentPass, ANewPassEndsTheOldOne)
{
    server.Faults = {{"Assets/MVPhoneCalls/call.mvq.bytes", FileServer::Stalls}};
    assets.InitAndCheckAddressableAssetSize();
    ASSERT_TRUE(StepUntil([this] { return !events.isEmpty(); }));
    // Starts a download that hangs on the stalled file, so it is still open when Pass begins the
    // next one.
    assets.StartDownloadAddressableAssets(size, keys);
    Step(.2);
    server.Faults.clear();
    EXPECT_EQ(Pass().toStdString(), "size starts done indexes");
    // Leaves time for late events of the first pass, which would show up as a second "indexes" or
    // an "error".
    Step(1);
    EXPECT_EQ(events.count("indexes"), 1);
    EXPECT_FALSE(events.contains("error"));
}

TEST_F(ContentPass, NamesAreFoundByFileFirstAndByAddressSecond)
{
    Put("BGMList", "x.txt", "first");
    server.Files["Assets/BGMList/other"] = "second";
    // "x.txt" is the address in the first line and the file name in the third; the file name wins
    // and gives "first". "Assets/BGMList/other" is no file name, so it is found by address. The
    // empty line is skipped and the blanks and \r around an address are dropped, which leaves
    // three entries.
    server.Files[Indexes + "/BGMListDB.txt"] = "a,x.txt,1\n\nx.txt, Assets/BGMList/x.txt \r,2\nb.txt,Assets/BGMList/other,3\r\n";
    server.Publish();
    Pass();
    EXPECT_EQ(assets.AssetDbDict->value("BGMList").size(), 3);
    EXPECT_EQ(Load("BGMList", "x.txt"), "first");
    EXPECT_EQ(Load("BGMList", "Assets/BGMList/other"), "second");
    EXPECT_TRUE(assets.IsContainsAssetDb("BGMList", "b.txt"));
    EXPECT_FALSE(assets.IsContainsAssetDb("BGMList", "B.txt"));
    EXPECT_FALSE(assets.IsContainsAssetDb("SDEnvironment", "b.txt"));
}

TEST_F(Harness, ScenesAreTemplatesThatComeAndGo)
{
    AASManager assets;
    assets.SceneTemplates = &templates;
    assets.SceneParent = window.contentItem();
    Ref<GameItem> scene;
    int tried = 0;
    // The address is captured by value, as the loop variable is gone when a task resumes.
    for (const QString address : {"screens/GameCanvas.screen", "NoSuchScene"})
        assets.Start([&, address]() -> Task {
            const Ref<GameItem> loaded = co_await assets.LoadScene(address);
            ++tried;
            if (loaded) scene = loaded;
        });
    ASSERT_TRUE(StepUntil([&] { return tried == 2; })) << "a scene that does not exist ends the wait too";
    EXPECT_EQ(scene->objectName(), "GameCanvas(Clone)");
    assets.UnloadScene(scene);
    // Unloading clears the reference as well; a second call with the empty one must do no harm.
    EXPECT_FALSE(scene);
    assets.UnloadScene(scene);
}

TEST(Assets, ShareTheirBytesWhileInUse)
{
    const QString path = Packaged::Path("terms.csv");
    const TextAsset one = TextAsset::Read("a", path), two = TextAsset::Read("b", path);
    ASSERT_TRUE(one);
    // The names differ but the path is the same, so both must point to the same memory while they
    // are alive.
    EXPECT_EQ(one.Bytes().constData(), two.Bytes().constData());
}
