/*
 * Follows downloaded content from its catalog to the picture, sound or film made of it, and
 * damages it on the way. The first tests feed good and broken text to the parsers. The later ones
 * publish files on a local server, download them, spoil bytes on disk and watch the server's
 * request list to see what is fetched again and when. Some use Content objects of their own,
 * others the shared one that players and the image provider read from.
 */
#include "../sound/Samples.h"
#include "SpoiltContent.h"
#include "engine/assets/SpriteAtlas.h"
#include "engine/assets/TextAsset.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/sound/CueSheet.h"
#include "engine/sound/SoundSource.h"

#include <QBuffer>
#include <QQmlComponent>

TEST(Catalog, TakesOnlyAddressesInsideTheContent)
{
    for (const char *good : {"a.png", "Assets/2D_Data/x y.png.bytes", "Videos/9_16/intropv_00_16-9_h.mvq"})
        EXPECT_TRUE(Catalog::IsSafeAddress(good)) << good;
    // The line break at the very end has its own case, because a pattern that ends in $ can match
    // before it.
    for (const char *bad :
         {"", "/etc/passwd", "../a", "a/../b", "a/..", "a//b", "a/", "./a", "a\\b", "C:/a", "http://x/a", "a?b", "a%2e", "a\nb", "a\n"})
        EXPECT_FALSE(Catalog::IsSafeAddress(bad)) << bad;
}

TEST(Catalog, MarksKeysWithBrokenRowsAndRefusesWhatIsNoCatalog)
{
    // A row holds address, size and a hash of 64 hex digits. The rows below break one rule each: a
    // negative size, a short hash, and a number in place of a row.
    const QByteArray hash(64, 'a');
    const auto catalog = Catalog::Parse("{\"files\":{\"Good\":[[\"x/a.png\",3,\"" + hash + "\"]],\"Size\":[[\"x/b\",-1,\"" + hash +
                                        "\"]],\"Hash\":[[\"x/c\",3,\"abc\"]],\"Kind\":[7],\"Empty\":[]}}");
    ASSERT_TRUE(catalog);
    for (const char *key : {"Size", "Hash", "Kind"}) EXPECT_TRUE(catalog->IsInvalid(key)) << key;
    for (const char *key : {"Good", "Empty", "Unknown"}) EXPECT_FALSE(catalog->IsInvalid(key)) << key;
    // A file can also be named by its group and its file name without the suffix.
    EXPECT_EQ(catalog->FindNamed("Good/a"), catalog->Find("x/a.png"));
    EXPECT_FALSE(catalog->Find("x/b"));
    // Text that is cut off is refused as a whole, as is JSON whose files entry is absent or no
    // object.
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
    // The index is one line of JSON that gives offset and length for each name, counted from the
    // byte after the line break. Here "two" starts at 3 and takes 2 bytes, "de". Two names may
    // share a range.
    const auto atlas = open("{\"one\":[0,3],\"two\":[3,2],\"same\":[0,3]}\nabcde");
    ASSERT_TRUE(atlas);
    EXPECT_EQ(atlas->Read("one"), "abc");
    EXPECT_EQ(atlas->Read("two"), "de");
    EXPECT_EQ(atlas->Read("same"), "abc");
    EXPECT_EQ(atlas->Read("three"), QByteArray());
    // The offset 9223372036854775807 is the largest signed 64-bit number. Adding the length 2 to
    // it overflows, so the range check must not rely on that sum.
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
    // Three million bytes keep the first transfer going while the other two requests for it come
    // in.
    server.Files = {{"Assets/Calls/a.bytes", QByteArray(3'000'000, 'a')}, {"Assets/Calls/b.bytes", QByteArray(100, 'b')}};
    server.Publish();
    Content content;
    content.Open(folder.path());
    content.Server = server.Url();
    // The catalog is handed over directly and so does not count among the server's requests.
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
    // One request for each of the two files, although three callers wanted the large one.
    EXPECT_EQ(server.Requests.size(), 2) << server.Requests.join(' ').toStdString();
    EXPECT_EQ(QFileInfo(content.Find("Calls/a")).size(), 3'000'000);
}

TEST_F(SpoiltContent, ComesAnewOnceItIsFoundOut)
{
    const QString text = "Assets/Index/db.txt", film = "Assets/Films/film.bytes";
    server.Files = {{text, "one.png,Assets/one.png,id\n"}, {film, QByteArray(900'000, 'f')}};
    Content first, next;
    Download(first);
    Spoil(first.Find(text), 3);
    Spoil(first.Find(film), 500'000);

    // A second object on the same folder acts as the next start: it knows only what lies on disk.
    next.Open(folder.path());
    next.Server = server.Url();
    EXPECT_EQ(next.Missing({"Index", "Films"}), 0) << "a start does not read everything";
    bool mended = false, again = true, done = false;
    host.Start([&]() -> Task {
        co_await next.Ensure(text);
        co_await next.Ensure(film);
        // Only EXPECT works in here: ASSERT contains a plain return, which a coroutine may not
        // have.
        EXPECT_EQ(server.Requests, QStringList("GET " + text)) << "what has a form of its own is only compared when that is broken";
        mended = co_await next.Mend(film);
        // The file is whole again by now, so there is nothing to mend and the answer is false.
        again = co_await next.Mend(film);
        done = true;
    });
    ASSERT_TRUE(StepUntil([&] { return done; }));
    EXPECT_TRUE(mended);
    EXPECT_FALSE(again);
    EXPECT_EQ(server.Requests, QStringList({"GET " + text, "GET " + film}));
    for (const QString &file : {text, film}) EXPECT_EQ(Read(next.Find(file)), server.Files[file]) << qPrintable(file);

    const QString hers = folder.filePath("hers.png");
    // The temporary QFile creates an empty file and closes it at once.
    ASSERT_TRUE(QFile(hers).open(QIODevice::WriteOnly));
    EXPECT_FALSE(next.Discard(hers));
    EXPECT_TRUE(QFile::exists(hers)) << "nothing but downloads is ever deleted";
}

TEST_F(SpoiltContent, PicturesShowAllTheSame)
{
    QByteArray png;
    QBuffer buffer(&png);
    QImage noise(40, 40, QImage::Format_RGB32);
    // The index runs row by row, so 41 is the pixel at (1, 1). Multiplying scatters the values and
    // keeps PNG from packing them tightly, so that the middle of the file lies in picture data.
    for (int i = 0; i < 1600; ++i) noise.setPixel(i % 40, i / 40, QRgb(i) * 2654435761u);
    ASSERT_TRUE(buffer.open(QIODevice::WriteOnly) && noise.save(&buffer, "PNG"));
    const QByteArray head = "{\"sprite\":[0," + QByteArray::number(png.size()) + "]}\n";
    server.Files = {{"Assets/Spoilt/Spoilt.atlas", head + png}, {"Assets/Alone/alone.png", png + "tail"}};
    Download(Content::Get());
    const QString atlas = Content::Get().Atlases("Spoilt").value(0), file = Content::Get().Find("Alone/alone");
    // In the atlas the picture starts only after the index line, so its length is added to reach
    // the middle of the picture.
    const std::tuple<QString, QString, qint64> cases[] = {{"Spoilt/sprite", atlas, head.size() + png.size() / 2},
                                                          {"Alone/alone.png", file, png.size() / 2}};
    for (const auto &[id, path, at] : cases) {
        Spoil(path, at);
        QQmlComponent component(&engine);
        component.setData(("import QtQuick\nImage { source: 'image://art/" + id + "' }").toUtf8(), {});
        const std::unique_ptr<QObject> image(component.create());
        ASSERT_TRUE(image);
        // The width becomes 40 only when a picture has been decoded, which after the damage takes
        // a new download.
        EXPECT_TRUE(StepUntil([&] { return image->property("implicitWidth").toInt() == 40; })) << qPrintable(id);
    }
    EXPECT_EQ(server.Requests.size(), 2);
}

// Whoever plays them need not know of files.
TEST_F(SpoiltContent, SoundsAndFilmsThatFailAreFetchedTheNextTime)
{
    const QByteArray sheet = Samples::Sheet({{"tone", Samples::Tone(0.5)}}), film = Samples::Movie(QList<int>(20, 100));
    const std::pair<QString, qint64> sheets[] = {{"Head", 17}, {"Index", 20}, {"Sound", sheet.size() / 2}};
    // The appended name makes the three files differ in their bytes and hashes.
    for (const auto &[name, at] : sheets) server.Files["Assets/Sounds/" + name + ".csq.bytes"] = sheet + name.toUtf8();
    server.Files["Assets/Films/film.bytes"] = film;
    Download(Content::Get());
    const auto load = [](const QString &id, qint64 at) {
        const QString path = Content::Get().Find(id);
        Spoil(path, at);
        // The file is spoilt before it is read, and the id goes along with the path, so that a
        // later failure can be traced to the download.
        return TextAsset::Read(id, path);
    };
    for (const auto &[name, at] : sheets) {
        const TextAsset asset = load("Sounds/" + name, at);
        const auto kept = CueSheets::Register("Spoilt" + name, asset.Bytes(), 0);
        SoundSource source;
        source.CueSheet = "Spoilt" + name;
        source.CueName = "tone";
        source.Start();
        // No new download is awaited. It is enough that the failed file counts as one to fetch
        // again.
        EXPECT_TRUE(StepUntil([&] { return Content::Get().CanFetch("Sounds/" + name); })) << qPrintable(name);
    }
    const TextAsset movie = load("Films/film", 2);
    MoviePlayer player;
    player.SetData(movie.Bytes());
    player.Start();
    EXPECT_TRUE(StepUntil([&] { return Content::Get().CanFetch("Films/film"); }));
}
