/*
 * Tests the rules that join rows of the master tables with the player's own entries in Memories:
 * what is open, new or claimed, in which order it is listed and what the badges count. Each test
 * fills a small MasterData by hand, often with duplicate, unknown or oddly cased values, and hands
 * it to the rules together with the entries. Moments are written as Japanese clock text, which
 * Japan() turns into numbers.
 */
#include "masterdata/rules/MemoryRules.h"
#include "masterdata/rules/AnniversaryRules.h"
#include "masterdata/rules/CollectionRules.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/WordRules.h"
#include <gtest/gtest.h>

using namespace Drov;
using MemoryRules::Memories;

namespace {
int32_t Japan(const char *text) { return int32_t(*JapanTime::Parse(QString::fromLatin1(text))); }
} // namespace

TEST(MemoryRules, AVoiceOpensByItsEntryOrItsConditions)
{
    Memories memories;
    // The second number is matched with the id of the row: message 1 has an entry marked false and
    // is new, message 2 has one marked true and is seen.
    memories.memory_voice_messages = {{2, 1, false}, {2, 2, true}, {2, 2, false}};
    // Unlock 12 stands here twice, false before true, and counts as not met in cases 7 and 10.
    memories.unlocks = {{10, 0, true}, {11, 0, true}, {12, 0, false}, {12, 0, true}};
    struct Case {
        int id, isDefault, first, second;
        const char *state;
    };
    // Without an entry, a default of exactly 1 opens the voice; the 2 of case 4 does not.
    // Otherwise the unlocks decide: the second may be 0, but an unknown one such as 99 keeps the
    // voice locked, and a second without a first opens nothing (case 9).
    const Case cases[] = {
        {1, 0, 0, 0, "new"},   {2, 0, 0, 0, "seen"},     {3, 1, 0, 0, "new"},      {4, 2, 0, 0, "locked"},  {5, 0, 10, 0, "new"},
        {6, 0, 10, 11, "new"}, {7, 0, 10, 12, "locked"}, {8, 0, 10, 99, "locked"}, {9, 0, 0, 11, "locked"}, {10, 0, 12, 0, "locked"},
    };
    for (const Case &each : cases) {
        Mst_memory_voice_messages row;
        row.id = each.id;
        row.mst_boyfriend_id = 1;
        row.is_unlocked_default = each.isDefault;
        row.mst_unlock_id_1 = each.first;
        row.mst_unlock_id_2 = each.second;
        MasterData master;
        master.mst_memory_voice_messages = {row};
        const auto entry = MemoryRules::Voices(master, 1, memories).at(0);
        EXPECT_STREQ(entry.isNew ? "new" : entry.isUnlocked ? "seen" : "locked", each.state) << each.id;
        EXPECT_TRUE(MemoryRules::Voices(master, 2, memories).empty());
    }
}

TEST(MemoryRules, AHigherVideoOpensTheLowerOnesOfItsSeries)
{
    const auto video = [](int id, int boyfriend, int series, int level) {
        Mst_memory_video_messages row;
        row.id = id;
        row.mst_boyfriend_id = boyfriend;
        row.category_id = series;
        row.possessive_level = level;
        return row;
    };
    MasterData master;
    master.mst_memory_video_messages = {video(1, 1, 1, 1), video(2, 1, 1, 2), video(3, 1, 1, 3),
                                        video(4, 1, 2, 1), video(5, 2, 1, 1), video(6, 1, 1, 2)};
    Memories memories;
    // Only video 2 has an entry. It opens video 1 below it, but not video 3 above it, video 4 of
    // another series, video 6 of the same level or the row of the other boyfriend.
    memories.memory_video_messages = {{1, 2, true}};
    const auto his = MemoryRules::Videos(master, 1, memories);
    EXPECT_TRUE(his[0].isUnlocked && his[0].isNew);
    EXPECT_TRUE(his[1].isUnlocked && !his[1].isNew);
    EXPECT_FALSE(his[2].isUnlocked || his[3].isUnlocked || his[4].isUnlocked);
    EXPECT_FALSE(MemoryRules::Videos(master, 2, memories)[0].isUnlocked);
}

TEST(MemoryRules, TheTwoBadgesDifferWhereTheyShould)
{
    MasterData master;
    Mst_memory_stills his, cross;
    his.id = 1;
    his.mst_boyfriend_id = 1;
    cross.id = 2;
    cross.mst_boyfriend_id = 2;
    cross.still_type = "cross";
    master.mst_memory_stills = {his, cross};
    master.mst_todays_words = {{7, 1}, {8, 1}, {9, 2}};
    Memories memories;
    memories.memory_still = {{1, false}, {2, false}};
    memories.anniversary = {{1, 0, 0}, {2, 0, 1}, {3, -1, 0}, {4, 5, 0}};
    memories.birthday = {{1, 0, "my_bday", 0}, {5, -1, "boyfriend_bday", 0}, {6, 0, "my_bday", 0}};
    memories.boyfriend_secret = {{1, 0, 0}, {2, 100, 1}, {2, 100, 0}};
    memories.trophy = {{1, 0, 0}, {2, 100, 0}, {2, 100, 0}};
    const std::vector<int32_t> seen{7};

    const auto badges = MemoryRules::ScreenBadges(master, 1, memories, seen);
    EXPECT_EQ(badges.anniversaries, 3);
    EXPECT_EQ(badges.secrets, 1);
    EXPECT_EQ(badges.trophies, 1);
    EXPECT_EQ(badges.stills, 2);
    EXPECT_EQ(badges.words, 1);
    // The five counts above add up to 8; one still and one birthday less make 6.
    EXPECT_EQ(MemoryRules::HomeBadge(master, 1, memories, seen), 6); // without the other's still and the birthday that passed
    // With no memories and nothing seen, the words 7 and 8 of this boyfriend are what is left to
    // count.
    EXPECT_EQ(MemoryRules::HomeBadge(master, 1, {}, {}), 2);
}

TEST(AnniversaryRules, DatesKeepToTheCalendar)
{
    MasterData master;
    master.mst_anniversaries = {{1, "", "meet", 1, "year"},         {2, "", "meet", 6, "month"}, {3, "", "go_out", 6, "month"},
                                {4, "", "my_bday", 0, {}},          {5, "", "meet", 100, "day"}, {6, "", "go_out", 7, "day"},
                                {7, "", "boyfriend_bday", 0, {}, 3}};
    master.mst_reward_details = {{1, 3, 50, 4}, {2, 3, 51, 4}};
    Mst_items ring;
    ring.id = 50;
    ring.type = "ring";
    master.mst_items = {ring};
    Memories memories;
    // Months and years end on the last day of a shorter month: 29 February 2024 plus a year gives
    // 28 February, and so does 31 August plus six months.
    memories.friend_datetime = Japan("2024-02-29 00:30:00");
    memories.couple_datetime = Japan("2024-08-31 23:00:00");
    memories.anniversary = {{1, 0, 1}, {2, -3, 0}, {3, 0, 0}, {5, 3, 0}};
    memories.birthday = {{4, 10, "my_bday", 0}, {7, 0, "my_bday", 0}};
    // Ten past midnight in Japan is still 28 February in UTC, so row 7, which is due today, shows
    // 2025/03/01 only if days are counted in Japan.
    const int64_t now = Japan("2025-03-01 00:10:00");

    const auto shown = [&] {
        QStringList lines;
        for (auto &each : AnniversaryRules::List(master, memories, now))
            lines << QString::number(each.row->id) + " " + each.date + " " + QString::number(each.progress, 'f', 2);
        return lines;
    };
    memories.status = "couple";
    // Row 4 has 10 days left and 182 behind it as a couple, 182 / 192 = 0.95. Row 5 has 3 left
    // after 366 since they met, 366 / 369 = 0.99. Row 6 has no entry to tell its days, so its date
    // is empty and its progress full.
    EXPECT_EQ(shown(), (QStringList{"1 2025/02/28 1.00", "2 2024/08/29 1.00", "3 2025/02/28 1.00", "4 2025/03/11 0.95", "5 2025/03/04 0.99",
                                    "6  1.00", "7 2025/03/01 1.00"}));
    memories.status = "friend"; // for a birthday the couple's days begin now
    EXPECT_EQ(shown(),
              (QStringList{"1 2025/02/28 1.00", "2 2024/08/29 1.00", "4 2025/03/11 0.00", "5 2025/03/04 0.99", "7 2025/03/01 1.00"}));

    // The status is still "friend", which leaves out the go_out rows 3 and 6, so index 4 is row 7
    // with reward 3.
    const auto list = AnniversaryRules::List(master, memories, now);
    EXPECT_TRUE(list[0].isAcquired);
    ASSERT_EQ(list[4].rewards.size(), 1u); // the second line's item does not exist
    EXPECT_EQ(list[4].rewards[0].detail->number, 4);
}

TEST(CollectionRules, SecretsAndTrophies)
{
    MasterData master;
    const auto secret = [](int id, const char *type) {
        Mst_boyfriend_secrets row;
        row.id = id;
        row.mst_boyfriend_id = 1;
        row.secret_type = QString::fromLatin1(type);
        return row;
    };
    // Secret 3 differs only by the capital in its type and is missing from all three lists below.
    master.mst_boyfriend_secrets = {secret(1, "story"), secret(2, "story"), secret(3, "Story"), secret(4, "story"), secret(5, "story")};
    const auto order = [&](CollectionRules::Order by) {
        std::vector<int> ids;
        for (auto &each : CollectionRules::Secrets(master, 1, "story", by, {{1, 0, 1}, {2, 200, 0}, {4, 100, 0}, {5, 100, 1}}))
            ids.push_back(each.row->id);
        return ids;
    };
    EXPECT_EQ(order(CollectionRules::Order::Table), (std::vector{1, 2, 4, 5}));
    // Secrets 4 and 5 share the value 100 and keep their table order both ways, while secret 1
    // with its 0 comes last in either direction.
    EXPECT_EQ(order(CollectionRules::Order::NewestFirst), (std::vector{2, 4, 5, 1}));
    EXPECT_EQ(order(CollectionRules::Order::OldestFirst), (std::vector{4, 5, 2, 1}));

    master.mst_trophies = {{5}, {3}, {4}, {6}};
    // Entry 99 has no row and adds nothing. The second number decides what is achieved: trophy 4
    // has 10 there, trophy 6 has 0.
    const auto trophies = CollectionRules::Trophies(master, {{5, 10, 1}, {3, 10, 1}, {4, 10, 0}, {6, 0, 1}, {99, 1, 1}});
    ASSERT_EQ(trophies.size(), 4u);
    EXPECT_TRUE(trophies[2].IsAchieved());
    EXPECT_FALSE(trophies[3].IsAchieved());
    // Not every trophy gets a page; 5 and 3 are the ones with both numbers set.
    const auto pages = CollectionRules::TrophyPages(trophies);
    ASSERT_EQ(pages.size(), 2u);
    EXPECT_EQ(pages[0].row->id, 5);
}

TEST(WordRules, TheTheaterSkipsGapsAndKnowsItsSheets)
{
    MasterData master;
    const auto word = [](int id, int number, const char *voice) {
        Mst_todays_word_details row;
        row.id = id;
        row.mst_todays_word_id = 1;
        row.word_no = number;
        row.voice_file_name = QString::fromLatin1(voice);
        return row;
    };
    master.mst_todays_word_details = {word(1, 1, ""), word(2, 2, "word03_002"), word(3, 4, "abc"), word(4, 5, "word03_005"),
                                      word(5, 6, "word04_001")};
    const auto theater = WordRules::Released(master, {1, 1, 5, 0, 2});
    std::vector<int> places, fresh;
    for (auto &row : theater.rows) {
        places.push_back(row.place);
        if (row.isNew) fresh.push_back(row.place);
    }
    // Places are the numbers of the words, so the gap at 3 stays open, and number 6 lies beyond
    // the 5 that are released.
    EXPECT_EQ(places, (std::vector{1, 2, 4, 5}));
    EXPECT_EQ(fresh, (std::vector{4, 5}));
    // Two of the released voices share the part before the underscore and name their sheet once;
    // the empty name and "abc" give none.
    EXPECT_EQ(theater.cueSheets, QStringList{"word03.csq.bytes"});
    EXPECT_FALSE(theater.IsComplete());
    EXPECT_TRUE(WordRules::Released(master, {1, 1, 6, 0, 0}).IsComplete());
    EXPECT_TRUE(WordRules::Released(master, {1, 1, 0, 0, 0}).rows.empty());

    const Mst_todays_words his{1, 1};
    // Both numbers have to agree within one entry; here each entry matches only by half.
    EXPECT_FALSE(WordRules::IsUnlocked(his, {{2, 1}, {1, 3}})); // the other's, and another one
    EXPECT_TRUE(WordRules::IsUnlocked(his, {{1, 3}, {1, 1}}));
}
