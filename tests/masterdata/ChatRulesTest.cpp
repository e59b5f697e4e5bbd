/*
 * Checks time in Japan and the chat rules built on it with fixed tables and no running game. The
 * first tests settle when a game day begins and which texts are read as a time. The others cover
 * the refill of messages, the daily count of ads, stamp groups, gift looks and the unescaping of
 * trigger texts, mostly at their limits and with odd data.
 */
#include "masterdata/rules/ChatRules.h"
#include "masterdata/rules/JapanTime.h"
#include <gtest/gtest.h>

using namespace Drov;

namespace {
// Reads the result without asking whether there is one, so the text must be in the full form
// yyyy-MM-dd HH:mm:ss.
int64_t Japan(const char *text) { return *JapanTime::Parse(QString::fromLatin1(text)); }
} // namespace

TEST(JapanTime, TheGameDayBeginsAtSix)
{
    // Exactly six already belongs to the new day, so its next crossing is a full day away. The
    // last row lies before 1970, where the seconds are negative and plain division would round the
    // wrong way.
    const char *cases[][2] = {{"2026-03-01 05:59:59", "2026-03-01 06:00:00"},
                              {"2026-03-01 06:00:00", "2026-03-02 06:00:00"},
                              {"2026-02-28 23:59:59", "2026-03-01 06:00:00"},
                              {"1969-12-31 05:00:00", "1969-12-31 06:00:00"}};
    for (auto &[time, crossing] : cases) {
        EXPECT_EQ(JapanTime::NextDayCrossing(Japan(time)), Japan(crossing)) << time;
        EXPECT_EQ(JapanTime::GameDay(Japan(time)) + 1, JapanTime::GameDay(Japan(crossing))) << time;
    }
    // Japan is nine hours ahead of UTC, so the epoch falls on nine in the morning.
    EXPECT_EQ(Japan("1970-01-01 09:00:00"), 0);
    for (const char *bad : {"", "2021-4-1 10:00:00", "2021-04-01", "2021-04-01 10:00:00 ", "2021-02-30 10:00:00"})
        EXPECT_FALSE(JapanTime::Parse(QString::fromLatin1(bad))) << bad;
    // The start is included and an empty end sets no limit.
    EXPECT_TRUE(JapanTime::IsWithin("2021-04-01 00:00:00", "", Japan("2021-04-01 00:00:00")));
    EXPECT_FALSE(JapanTime::IsWithin("2021-04-01 00:00:00", "2021-04-02 00:00:00", Japan("2021-04-02 00:00:01")));
}

TEST(JapanTime, IsReadAlikeWhereTheClockSkipsThisHour)
{
    const QByteArray zone = qgetenv("TZ");
    // In this zone the clock jumps from 2:00 to 3:00 on that day, so 2:30 doesn't exist locally.
    // Read as Japanese time it must still give 17:30 UTC of the day before.
    qputenv("TZ", "EST5EDT,M3.2.0,M11.1.0");
    EXPECT_EQ(JapanTime::Parse("2026-03-08 02:30:00"), 1772904600);
    // A null value means TZ wasn't set, which differs from being empty, so it is unset again for
    // the tests that follow.
    zone.isNull() ? qunsetenv("TZ") : qputenv("TZ", zone);
}

TEST(ChatRules, MessagesComeBackOneByOne)
{
    Mst_subscriptions limits;
    limits.chats_limits = 10;
    struct Case {
        int period, reported, elapsed, count, next;
    };
    // In the first case 1510 seconds hold two periods of 600, so 3 becomes 5; 310 seconds of the
    // next have passed, and 600 - 310 - 1 leaves 289. The count stops at 10, but 12 reported stay
    // 12. A clock that ran back 700 seconds takes one message away, and a period of 0 or less
    // refills nothing.
    const Case cases[] = {
        {600, 3, 1510, 5, 289}, {600, 0, 0, 0, 599},    {600, 0, 599, 0, 0},    {600, 0, 600, 1, 599}, {600, 9, 100000, 10, 199},
        {600, 10, 50, 10, 0},   {600, 12, 9999, 12, 0}, {600, 3, -700, 2, 699}, {0, 4, 9999, 4, 0},    {-5, -1, 9999, 0, 0},
    };
    for (const Case &each : cases) {
        limits.cool_down_time = each.period;
        EXPECT_EQ(ChatRules::SendableAt(limits, each.reported, 1000000, 1000000 + each.elapsed),
                  (ChatRules::Sendable{each.count, each.next}))
            << each.period << " " << each.reported << " " << each.elapsed;
    }
}

TEST(ChatRules, AdsWatchedYesterdayNoLongerCount)
{
    MasterData master;
    master.mst_chat_count_recoveries = {{1, "ads", 3, 5, 0}, {2, "love", 0, 10, 50}};
    const auto used = [&](const char *lastReset, const char *now) {
        return ChatRules::AdRecoveriesToday(master, 3, Japan(lastReset), Japan(now)).used;
    };
    // At exactly six the three ads still count and one second later they don't, so the reset lies
    // just after the crossing.
    EXPECT_EQ(used("2026-03-01 05:59:00", "2026-03-01 06:00:00"), 3);
    EXPECT_EQ(used("2026-03-01 05:59:00", "2026-03-01 06:00:01"), 0);
    EXPECT_EQ(used("2026-03-01 06:00:00", "2026-03-02 05:59:59"), 3);
    EXPECT_TRUE(ChatRules::AdRecoveriesToday(master, 0, 0, 0).CanStart());
    EXPECT_FALSE(ChatRules::AdRecoveriesToday(MasterData(), 0, 0, 0).CanStart());
    EXPECT_EQ(ChatRules::Limits(master, 1), nullptr);
}

TEST(ChatRules, StampsAndGiftsOfOddData)
{
    MasterData master;
    // Only a name that begins with "gift_" in lower case is kept from sale. The same letters
    // further in, a capital or no name at all leave the group for sale.
    master.mst_stamp_groups = {{5, 2, "basic"}, {6, 2, "gift_winter"}, {7, 2, "a_gift_"}, {8, 2, "Gift_"}, {9, 2, {}}, {1, 1, "basic"}};
    const auto isForSale = [&](int id) { return ChatRules::IsForSale(*master.mst_stamp_groups.Find(id)); };
    EXPECT_FALSE(isForSale(6));
    for (const int id : {5, 7, 8, 9}) EXPECT_TRUE(isForSale(id)) << id;

    const std::vector<int32_t> owned{7};
    const auto open = [&](int askedFor) {
        auto *group = ChatRules::GroupToOpen(master, 2, askedFor, owned);
        return group ? group->id : 0;
    };
    // Asking for 0 means no group in particular and gives the first one of boyfriend 2, though
    // only 7 is owned. A group asked for by its id must be owned, or the result is null.
    EXPECT_EQ(open(0), 5);
    EXPECT_EQ(open(7), 7);
    EXPECT_EQ(open(5), 0); // back from the shop, and still not hers
    EXPECT_EQ(open(1), 0);
    EXPECT_EQ(ChatRules::StampCover(1, 123), "stamp_01_123_01");

    master.mst_gacha_rarities = {{1, 0, "N"}, {2, 2, "SR"}, {3, 2, "other"}};
    EXPECT_EQ(ChatRules::LookOfGift(master, "2").title, "SR");
    EXPECT_EQ(ChatRules::LookOfGift(master, "2").picture, 2);
    // A text that names no rarity gives an empty title and picture 0 instead of failing, and "2.0"
    // is not taken for 2.
    for (const char *text : {"7", "", "SR", "-1", "2.0"}) {
        EXPECT_TRUE(ChatRules::LookOfGift(master, text).title.isEmpty()) << text;
        EXPECT_EQ(ChatRules::LookOfGift(master, text).picture, 0) << text;
    }

    Mst_chat_triggers trigger;
    // In these raw strings each pair of backslashes becomes one, and a single one left over stays:
    // four give two, three give two, and one stays one.
    for (auto &[written, sent] : {std::pair(R"(a\\\\b)", R"(a\\b)"), std::pair(R"(a\\\b)", R"(a\\b)"), std::pair(R"(a\b)", R"(a\b)")}) {
        trigger.cap_content = QString::fromLatin1(written);
        EXPECT_EQ(ChatRules::TriggerContent(trigger), sent);
    }
}
