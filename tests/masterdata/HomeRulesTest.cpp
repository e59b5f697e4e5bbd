/*
 * Checks the rules behind the home, missions, profile and tips on small master tables built in
 * each test. Rows are left out or written badly on purpose, to show what is skipped, what falls
 * back to another row and what gives no result. Times go through Japan(), so the checks don't
 * depend on the machine's zone. The order of the rows matters in several tests, because results
 * are compared by position.
 */
#include "masterdata/rules/HomeRules.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/MissionRules.h"
#include "masterdata/rules/ProfileRules.h"
#include "masterdata/rules/TipRules.h"
#include <gtest/gtest.h>

using namespace Drov;

namespace {
int64_t Japan(const char *text) { return *JapanTime::Parse(QString::fromLatin1(text)); }
// An empty choices stands for a question without a fixed list of answers.
Mst_ums Question(int id, const char *key, int boyfriend, const char *choices = "")
{
    Mst_ums row;
    row.id = id;
    row.question = QString::fromLatin1(key);
    row.mst_boyfriend_id = boyfriend;
    row.answer_enum = QString::fromUtf8(choices);
    return row;
}
} // namespace

TEST(HomeRules, BirthdaysFollowTheDateInJapan)
{
    MasterData master;
    Mst_boyfriends dated, undated;
    dated.id = 1;
    dated.birthday = "1999-03-07";
    undated.id = 2;
    undated.birthday = "03-07";
    master.mst_boyfriends = {dated, undated};
    // The day runs from midnight to midnight in Japan, not from six as the game day does.
    EXPECT_TRUE(HomeRules::IsBirthday(master, 1, {}, Japan("2026-03-07 00:00:00")));
    EXPECT_TRUE(HomeRules::IsBirthday(master, 1, {}, Japan("2026-03-07 23:59:59")));
    EXPECT_FALSE(HomeRules::IsBirthday(master, 1, {}, Japan("2026-03-06 23:59:59")));
    // A birthday in the table needs its year, so "03-07" never matches.
    EXPECT_FALSE(HomeRules::IsBirthday(master, 2, {}, Japan("2026-03-07 12:00:00")));
    // Boyfriend 3 has no row, so the text handed in decides. Its month may have one digit, and a
    // text that is no date matches nothing.
    EXPECT_TRUE(HomeRules::IsBirthday(master, 3, "04-21", Japan("2026-04-21 12:00:00")));
    EXPECT_TRUE(HomeRules::IsBirthday(master, 3, "4-21", Japan("2026-04-21 12:00:00")));
    EXPECT_FALSE(HomeRules::IsBirthday(master, 3, "soon", Japan("2026-04-21 12:00:00")));
}

TEST(HomeRules, ALoginBonusThatCannotBeShownCountsAsClosed)
{
    MasterData master;
    const auto bonus = [](int id, int type) {
        Mst_login_bonuses row;
        row.id = id;
        row.type = type;
        row.start_at = "2021-4-1 10:00:00";
        row.end_at = "2021-04-10 23:59:59";
        return row;
    };
    master.mst_login_bonuses = {bonus(1, 0), bonus(2, 2), bonus(3, 1)};
    // Bonus 1 has the days 3, 2 and 1, listed out of order; day 2 points to bundle 99, which
    // doesn't exist. Bonus 2 has a day but the wrong type, and bonus 3 has no days.
    master.mst_login_bonus_details = {{1, 1, 7, 3}, {2, 1, 99, 2}, {3, 1, 7, 1}, {4, 2, 7, 1}};
    master.mst_reward_details = {{1, 7, 5, 3}};
    Mst_items key;
    key.id = 5;
    key.item_name = "鍵";
    master.mst_items = {key};

    const auto shown = HomeRules::ShownBonus(master, {{1, 0, 0, 0, 3}, {1, 0, 0, 0, 1}});
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->today, 3);
    // The dates are taken from the text as written, without the time and with slashes, so
    // "2021-4-1" stays unpadded and isn't refused as JapanTime::Parse would.
    EXPECT_EQ(shown->period, "2021/4/1～2021/04/10");
    EXPECT_EQ(shown->GotText(), "鍵3個をGETしました。");
    // Day 2 keeps its place although its bundle is missing; that only matters when it is today's.
    // The days come out sorted, so index 1 is day 2, which the history lacks.
    ASSERT_EQ(shown->days.size(), 3u);
    EXPECT_TRUE(shown->days[0].isReceived);
    EXPECT_FALSE(shown->days[1].isReceived);

    using History = Array<Api::LoginbonusResponseDataBonusHistory>;
    const History impossible[] = {{},
                                  {{9, 0, 0, 0, 1}}, // no such bonus
                                  {{2, 0, 0, 0, 1}}, // a kind that has no dialog
                                  {{3, 0, 0, 0, 1}}, // no days
                                  {{1, 0, 0, 0, 0}},
                                  {{1, 0, 0, 0, 4}},
                                  {{1, 0, 0, 0, 2}}}; // today's bundle is missing
    for (auto &history : impossible) EXPECT_FALSE(HomeRules::ShownBonus(master, history));
}

TEST(MissionRules, MissionsWithoutRowsAreLeftOut)
{
    MasterData master;
    const auto step = [](int id, int target, int reward, int sort) {
        Mst_mission_details row;
        row.id = id;
        row.mission_achieve_count = target;
        row.mst_reward_id = reward;
        row.sort = sort;
        row.mission_detail = QString::number(id);
        return row;
    };
    // Mission 4 is dropped because reward 99 has no row, and record 9 because it has no detail.
    // The rest are ordered by sort: 2 and 3 with 10 each, then 1 with 20.
    master.mst_mission_details = {step(1, 5, 7, 20), step(2, 0, 7, 10), step(3, 5, 7, 10), step(4, 5, 99, 1)};
    master.mst_rewards = {{7}};
    const Array<Api::DefinitionTblMission> records{{0, 0, 1, 7, 1}, {0, 0, 4, 1}, {0, 0, 2, 0, 2}, {0, 0, 9, 1}, {0, 0, 3, 2}};
    const auto missions = MissionRules::Daily(master, records);
    ASSERT_EQ(missions.size(), 3u);
    EXPECT_EQ(missions[0].detail->id, 2);
    EXPECT_EQ(missions[0].Progress(), 1); // achieved, though there is nothing to divide by
    EXPECT_EQ(missions[1].ProgressText(), "2/5");
    EXPECT_FLOAT_EQ(missions[1].Progress(), 0.4f);
    // Seven of five is shown as the target, never more.
    EXPECT_EQ(missions[2].ProgressText(), "5/5");
    EXPECT_FALSE(missions[2].isReceived);

    master.mst_trophies = {{12, {}, "trophy 12"}, {4, {}, "trophy 4"}};
    master.mst_anniversaries = {{8, "one year"}};
    QStringList texts;
    // Anniversaries come first, then the trophies by id, then the missions in their own order.
    // "Trophy" with a capital and the unknown "secret" make no toast.
    for (auto &toast : MissionRules::Toasts(
             master, {records, {}, {{1, "trophy", 12}, {1, "Trophy", 4}, {1, "trophy", 4}, {1, "secret", 1}, {1, "anniversary", 8}}}))
        texts << toast.text;
    EXPECT_EQ(texts, (QStringList{"one year", "trophy 4", "trophy 12", "2", "3", "1"}));
}

TEST(MissionRules, PeriodsAreReadAsWritten)
{
    MasterData master;
    const auto mission = [](int id, const char *end) {
        Mst_missions row;
        row.id = id;
        row.end_at = QString::fromLatin1(end);
        return row;
    };
    master.mst_missions = {mission(1, "2021-05-31 23:59:59"), mission(2, "31/05/2021")};
    // Only the first entry decides: with id 2 there is no end, though mission 1 behind it has one
    // that can be read.
    const auto end = [&](int id) { return MissionRules::EventEnd(master, {{id}, {1}}); };
    EXPECT_EQ(end(1)->toString("yyyy-MM-dd HH:mm:ss"), "2021-05-31 23:59:59");
    EXPECT_FALSE(end(2));
    EXPECT_FALSE(end(3));
    EXPECT_FALSE(MissionRules::EventEnd(master, {}));
    // The end is one second before the next crossing, so at six sharp it already jumps to the
    // following day.
    EXPECT_EQ(MissionRules::DailyEnd(Japan("2021-05-31 05:59:58")).toString("dd HH:mm:ss"), "31 05:59:59");
    EXPECT_EQ(MissionRules::DailyEnd(Japan("2021-05-31 06:00:00")).toString("dd HH:mm:ss"), "01 05:59:59");
}

TEST(ProfileRules, AnswersBelongToTheSelectedBoyfriend)
{
    MasterData master;
    master.mst_ums = {Question(1, "lastName", 1), Question(14, "hidden", 1),   Question(20, "homeArea", 1), Question(33, "lastName", 2),
                      Question(46, "hidden", 2),  Question(52, "homeArea", 2), Question(53, "pet", 2)};
    // The boyfriend's own row wins, whatever its place in the table. A key that only the other one
    // has, such as "pet" for boyfriend 1, is taken from there.
    EXPECT_EQ(ProfileRules::QuestionOf(master, "homeArea", 2)->id, 52);
    EXPECT_EQ(ProfileRules::QuestionOf(master, "homeArea", 1)->id, 20);
    EXPECT_EQ(ProfileRules::QuestionOf(master, "pet", 1)->id, 53);
    EXPECT_EQ(ProfileRules::QuestionOf(master, "colour", 1), nullptr);
    // Boyfriend 2 has four rows, but the "hidden" one isn't asked.
    EXPECT_EQ(ProfileRules::Questions(master, 2).size(), 3u);

    // Both 52 and 20 answer "homeArea", and the row of boyfriend 2 wins though it comes first.
    // "lastName" was answered only under boyfriend 1 and is carried over; 99 belongs to no
    // question and is dropped.
    const auto answers = ProfileRules::AnswersByKey(master, {{52, "Kyoto"}, {20, "Osaka"}, {99, "nobody"}, {1, "Mori"}}, 2);
    EXPECT_EQ(answers, (QHash<QString, QString>{{"homeArea", "Kyoto"}, {"lastName", "Mori"}}));
}

TEST(ProfileRules, AnswersComeBackAsTheyWereGiven)
{
    EXPECT_EQ(ProfileRules::CheckboxAnswer({"月"}), R"(["月"])");
    // The blank after the comma is part of the stored form, so it must be kept.
    EXPECT_EQ(ProfileRules::CheckboxAnswer({"月", "火"}), R"(["月", "火"])");
    EXPECT_TRUE(ProfileRules::CheckboxAnswer({}).isEmpty());
    // Quotes, backslashes and line breaks have to be escaped on writing and restored on reading,
    // or the list would break apart.
    const QStringList odd{R"(a "quoted" one)", R"(back\slash)", "line\nbreak"};
    EXPECT_EQ(ProfileRules::ReadCheckbox(ProfileRules::CheckboxAnswer(odd)), odd);
    // An answer that isn't a list is kept whole as a single entry.
    EXPECT_EQ(ProfileRules::ReadCheckbox("as it stands"), QStringList{"as it stands"});

    const auto daysOff = Question(43, "holiday", 2, "月,火,不定期"), other = Question(12, "food", 1, "月,火,不定期");
    // For the "holiday" question the choice 不定期, no fixed days, excludes the named days. Other
    // questions may mix the same choices freely.
    EXPECT_FALSE(ProfileRules::IsAccepted(daysOff, {"月", "不定期"}));
    EXPECT_TRUE(ProfileRules::IsAccepted(daysOff, {"不定期"}));
    EXPECT_TRUE(ProfileRules::IsAccepted(other, {"月", "不定期"}));
    EXPECT_FALSE(ProfileRules::IsAccepted(other, {}));

    // No year is known, so February 29 has to be accepted. The answer is padded to two digits,
    // while a text with a year is refused.
    for (const char *text : {"02-29", "2-29"}) EXPECT_EQ(ProfileRules::Birthday::Read(text)->Answer(), "02-29") << text;
    for (const char *text : {"", "13-01", "02-30", "1999-02-01", "a-b"}) EXPECT_FALSE(ProfileRules::Birthday::Read(text)) << text;
}

TEST(TipRules, TheNextTipIsAnother)
{
    MasterData master;
    // The result is an index into the table, so -1 stands for no tips at all. With a single tip
    // there is no other to give, and it comes again.
    EXPECT_EQ(TipRules::NextTip(master, 0, 5), -1);
    master.mst_tips = {{1}};
    EXPECT_EQ(TipRules::NextTip(master, 0, 5), 0);
    master.mst_tips = {{1}, {2}, {3}};
    for (int last = 0; last < 3; ++last) {
        std::set<int> seen;
        // Whatever the random number, the last tip is left out, and over fifty numbers both others
        // must turn up.
        for (uint32_t random = 0; random < 50; ++random) seen.insert(TipRules::NextTip(master, last, random));
        EXPECT_EQ(seen.size(), 2u);
        EXPECT_FALSE(seen.contains(last));
    }
    master.mst_tutorials = {{1, 2, 2, "second"}, {2, 1, 1}, {3, 2, 1, "first"}};
    EXPECT_EQ(TipRules::Pages(master, Enums::TutorialStep::IbeYamiMode).front()->image_file_name, "second");
    EXPECT_TRUE(TipRules::Pages(master, Enums::TutorialStep::ARCamera).empty());
    // No share text in the table gives an empty string, not a failure.
    EXPECT_EQ(TipRules::ShareText(master, Enums::SocialType::Mail), "");
}
