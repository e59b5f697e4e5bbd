#include "FileServer.h"
#include "engine/assets/Content.h"
#include "engine/assets/SpriteAtlas.h"
#include "support/Harness.h"

#include <QFile>
#include <QTemporaryDir>

TEST(Catalog, TakesOnlyAddressesInsideTheContent)
{
    for (const char *good : {"a.png", "Assets/2D_Data/x y.png.bytes", "Videos/9_16/intropv_00_16-9_h.mvq"})
        EXPECT_TRUE(Catalog::IsSafeAddress(good)) << good;
    for (const char *bad :
         {"", "/etc/passwd", "../a", "a/../b", "a/..", "a//b", "a/", "./a", "a\\b", "C:/a", "http://x/a", "a?b", "a%2e", "a\nb", "a\n"})
        EXPECT_FALSE(Catalog::IsSafeAddress(bad)) << bad;
}

TEST(Catalog, MarksKeysWithBrokenRowsAndRefusesWhatIsNoCatalog)
{
    const QByteArray hash(64, 'a');
    const auto catalog = Catalog::Parse("{\"files\":{\"Good\":[[\"x/a.png\",3,\"" + hash + "\"]],\"Size\":[[\"x/b\",-1,\"" + hash +
                                        "\"]],\"Hash\":[[\"x/c\",3,\"abc\"]],\"Kind\":[7],\"Empty\":[]}}");
    ASSERT_TRUE(catalog);
    for (const char *key : {"Size", "Hash", "Kind"}) EXPECT_TRUE(catalog->IsInvalid(key)) << key;
    for (const char *key : {"Good", "Empty", "Unknown"}) EXPECT_FALSE(catalog->IsInvalid(key)) << key;
    EXPECT_EQ(catalog->FindNamed("Good/a"), catalog->Find("x/a.png"));
    EXPECT_FALSE(catalog->Find("x/b"));
    for (const char *text : {"", "x", "[]", "{}", "{\"files\":[]}", "{\"files\":{\"a\":"}) EXPECT_FALSE(Catalog::Parse(text)) << text;
}

TEST(SpriteAtlas, RefusesAnIndexThatDoesNotFitItsFile)
{
    QTemporaryDir folder;
    const QString path = folder.filePath("a.atlas");
    const auto open = [&](const QByteArray &bytes) {
        QFile file(path);
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(bytes);
        file.close();
        return SpriteAtlas::Open(path);
    };
    const auto atlas = open("{\"one\":[0,3],\"two\":[3,2],\"same\":[0,3]}\nabcde");
    ASSERT_TRUE(atlas);
    EXPECT_EQ(atlas->Read("one"), "abc");
    EXPECT_EQ(atlas->Read("two"), "de");
    EXPECT_EQ(atlas->Read("same"), "abc");
    EXPECT_EQ(atlas->Read("three"), QByteArray());
    for (const char *bad :
         {"", "abc", "{\"one\":[0,4]}\nabc", "{\"one\":[-1,2]}\nabc", "{\"one\":[9223372036854775807,2]}\nabc", "{\"one\":\"x\"}\nabc"})
        EXPECT_FALSE(open(bad)) << bad;
    EXPECT_FALSE(SpriteAtlas::Open(folder.filePath("none")));
}

// A screen wants a picture while its whole group is on the way.
TEST_F(Harness, AFileWantedTwiceAtOnceIsFetchedOnce)
{
    QTemporaryDir folder;
    FileServer server;
    server.Files = {{"Assets/Calls/a.bytes", QByteArray(3'000'000, 'a')}, {"Assets/Calls/b.bytes", QByteArray(100, 'b')}};
    server.Publish();
    Content content;
    content.Open(folder.path());
    content.Server = server.Url();
    ASSERT_TRUE(content.Take(server.Files["catalog.json"]));
    TaskHost host;
    QStringList errors;
    std::optional<bool> required;
    const auto fetch = [&]() -> Task {
        QString error;
        co_await content.Fetch("Calls", {}, error);
        errors << error;
    };
    host.Start(fetch);
    content.Require("Calls/a", [&](bool ok) { required = ok; });
    host.Start(fetch);
    ASSERT_TRUE(StepUntil([&] { return errors.size() == 2 && required; }));
    EXPECT_EQ(errors, QStringList({"", ""}));
    EXPECT_TRUE(*required);
    EXPECT_EQ(server.Requests.size(), 2) << server.Requests.join(' ').toStdString();
    EXPECT_EQ(QFileInfo(content.Find("Calls/a")).size(), 3'000'000);
}
