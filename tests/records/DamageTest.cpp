// Damaged, hostile and absurd documents: they fail, and cost little.
#include "records/Codec.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Story.h"

#include <gtest/gtest.h>

#include <malloc.h>

using namespace Api;

namespace {

// Holds an escape, a number beyond 32 bits, a fraction, nested values and a bool, so that the cuts
// below fall within each of them.
const QByteArray Reply = R"({"data":{"timeline_components":[{"message_id":"m\u00e9","created_at":1766620799123,"x":[1.5,{"y":"\\"}]}]},)"
                         R"("common":{"server":300,"is_new_date":false}})";

QByteArray Repeated(QByteArrayView part, int times)
{
    QByteArray text;
    text.reserve(part.size() * times);
    while (times--) text += part;
    return text;
}

} // namespace

TEST(Damage, EveryCutOfAReplyFails)
{
    QByteArray pack, out;
    ASSERT_TRUE(JsonToPack(Reply, pack));
    ChatListResponse reply;
    ASSERT_TRUE(FromPack(pack, reply));
    // Stops one short of the full length, since the whole document is valid. Size 0 tests the
    // empty one.
    for (qsizetype size = 0; size < Reply.size(); ++size) {
        EXPECT_FALSE(FromJson(Reply.left(size), reply)) << size;
        EXPECT_FALSE(JsonToPack(Reply.left(size), out)) << size;
    }
    for (qsizetype size = 0; size < pack.size(); ++size) {
        EXPECT_FALSE(FromPack(pack.left(size), reply)) << size;
        EXPECT_FALSE(PackToJson(pack.left(size), out)) << size;
    }
}

TEST(Damage, DeepNestingFails)
{
    constexpr int Levels = 100'000;
    ChatListResponse reply;
    QByteArray out;
    QString error;
    for (const char *open : {"[", R"({"a":)"}) {
        // Every bracket that is opened is closed again, so the text is well formed and only its
        // depth can make it fail.
        QByteArray deep = Repeated(open, Levels) + '1' + Repeated(*open == '[' ? "]" : "}", Levels);
        EXPECT_FALSE(FromJson(R"({"unknown":)" + deep + '}', reply, &error));
        // The depth counts within a skipped key as well, and the error still names that key.
        EXPECT_TRUE(error.endsWith(u".unknown: nested too deep")) << error.toStdString();
        EXPECT_FALSE(FromJson(R"({"data":)" + deep + '}', reply));
        EXPECT_FALSE(JsonToPack(deep, out));
        EXPECT_TRUE(out.isEmpty());
    }
    // Each 0x91 opens an array of one element, so a single byte is enough for one more level.
    QByteArray deep = "\x81\xa1x" + Repeated("\x91", Levels) + '\1';
    EXPECT_FALSE(FromPack(deep, reply));
    EXPECT_FALSE(PackToJson(deep, out));
    // Sixty levels must still pass, so the limit may not be drawn too tight.
    EXPECT_TRUE(FromJson(R"({"unknown":)" + Repeated("[", 60) + Repeated("]", 60) + '}', reply));
}

TEST(Damage, AMillionEmptyRowsCostLittle)
{
    // Three bytes make a row here, while a row in memory takes far more. The reader has to stop at
    // its limit on rows before it has built them all.
    QByteArray rows = R"({"data":{"timeline_components":[{})" + Repeated(",{}", 1'000'000) + "]}}";
    ChatListResponse reply;
    QString error;
    auto before = mallinfo2();
    EXPECT_FALSE(FromJson(rows, reply, &error));
    auto after = mallinfo2();
    EXPECT_TRUE(error.contains(u"too many rows")) << error.toStdString();
    // Adds the heap and the separately mapped blocks, as a large array may lie in either. The
    // figures are unsigned, so they become doubles first: a heap that shrank would otherwise wrap
    // to a huge number. The limit of 64 million comes to about 64 bytes for each row sent.
    EXPECT_LT(double(after.arena + after.hblkhd) - double(before.arena + before.hblkhd), 64e6);
}

// A header may announce four thousand million rows or bytes; nothing is reserved for them.
TEST(Damage, AnnouncedSizesAreNotTrusted)
{
    for (const char *bytes :
         {"81a464617461"
          "81b374696d656c696e655f636f6d706f6e656e7473"
          "ddffffffff80",
          "ddffffffff", "dfffffffffa161", "dbffffffff61", "81a464617461dbffffffff", "c1", "c403616263", "81c0", "8101a161"}) {
        ChatListResponse reply;
        QByteArray out, pack = QByteArray::fromHex(bytes);
        EXPECT_FALSE(FromPack(pack, reply)) << bytes;
        // The conversion knows no record type to check against, so it has to refuse these bytes by
        // their form alone.
        EXPECT_FALSE(PackToJson(pack, out)) << bytes;
    }
}
