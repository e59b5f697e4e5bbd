// What the list shows of what the server says. Nothing here needs a server or a screen.
#include "net/PlayerDataManager.h"
#include "story/list/debug/DebugStoryInit.h"

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;
using namespace Drov;
using Sort = StoryListView::SortList;

class StoryListTest : public testing::Test {
public:
    // One list serves a whole test and is filled again for each case, so anything left over from
    // the case before would show.
    StoryListView list;
    Array<Api::DefinitionMstMainStories> episodes;
    Array<Api::DefinitionMstSubStories> others;

    void SetUp() override
    {
        // Shared by the whole program, which is why TearDown puts it back. It decides whose coming
        // episode the list may announce.
        PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId = 1;
        // Four episodes, two chapters of two, all belonging to boyfriend 1.
        for (const auto &[id, chapter, story] : {std::tuple{1, 1, 1}, {2, 1, 2}, {3, 2, 1}, {4, 2, 2}})
            episodes.push_back(
                {.id = id, .chapter = chapter, .story = story, .title = u"T%1"_s.arg(id), .price_ring = 2, .mst_boyfriend_id = 1});
    }
    void TearDown() override { PlayerDataManager::CurrentSessionInfo = {}; }

    // Each letter one episode: r read, n new, p paid and new, l locked.
    static Array<Api::StoryListResponseDataMainStories> States(const char *letters)
    {
        auto states = Array<Api::StoryListResponseDataMainStories>::Empty();
        // Ids count up from 1 by place in the string. The flags are paid, read and open: p gives
        // true, false, true, and n gives false, false, true.
        for (int id = 1; *letters; ++id, ++letters)
            states.push_back({id, *letters == 'r' || *letters == 'p', *letters == 'r', *letters != 'l', {}});
        return states;
    }
    QString Shown()
    {
        QStringList rows;
        for (const auto &row : list.Rows()->Rows()) {
            const QString title = row.Data[u"title"_s].toString();
            // The row for a coming episode is written with its number; headings and episodes go by
            // their title.
            rows << (row.Kind == u"soon"_s ? u"soon "_s + row.Data[u"number"_s].toString() : title);
        }
        return rows.join(u", "_s);
    }
    // Reads the row without checking that it exists, so callers make sure that the list is not
    // empty.
    QVariant Of(const char *field, int row = 0) { return list.Rows()->Rows()[row].Data[QString::fromLatin1(field)]; }
};

TEST_F(StoryListTest, TheMainStoryEndsWithTheFirstClosedEpisodeAndTheComingOne)
{
    struct Case {
        const char *states;
        Sort sort;
        QString shown;
    };
    // In rnll the first locked episode, T3, is still shown and T4 is not. With rrr the server has
    // not named T4, so it is announced as coming; with rrn it is not, because T3 is neither paid
    // nor read. After rr the coming one opens chapter 2 and brings its heading along. Descending
    // order turns everything round, but headings stay above their episodes.
    const Case cases[] = {
        {"", Sort::ASCENDING, u""_s},
        {"rnll", Sort::ASCENDING, u"第1章, T1, T2, 第2章, T3"_s},
        {"rrr", Sort::ASCENDING, u"第1章, T1, T2, 第2章, T3, soon 第２章：００２話"_s},
        {"rrp", Sort::DESCENDING, u"第2章, soon 第２章：００２話, T3, 第1章, T2, T1"_s},
        {"rrn", Sort::ASCENDING, u"第1章, T1, T2, 第2章, T3"_s},
        {"rr", Sort::ASCENDING, u"第1章, T1, T2, 第2章, soon 第２章：００１話"_s},
        {"rrrr", Sort::ASCENDING, u"第1章, T1, T2, 第2章, T3, T4"_s},
        {"rrrrr", Sort::ASCENDING, u"第1章, T1, T2, 第2章, T3, T4"_s}, // one that the tables do not know
    };
    for (const auto &[states, sort, shown] : cases) {
        list.InitMainStory(States(states), episodes, sort);
        EXPECT_EQ(Shown(), shown) << states;
        // Holds for the case without any episodes too: the main story does not count as blank.
        EXPECT_FALSE(list.IsBlank());
    }
    // The episodes that follow belong to boyfriend 1, so none is announced, while the two that the
    // server named still appear.
    PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId = 2;
    list.InitMainStory(States("rr"), episodes, Sort::ASCENDING);
    EXPECT_EQ(Shown(), u"第1章, T1, T2"_s) << "the next one is the other boyfriend's";
}

TEST_F(StoryListTest, TheDebugEpisodeStandsInFrontAndHidesNothing)
{
    const DebugStoryInit debug(u"yami_story_2_1"_s);
    // A switch for the whole program, turned off again at the end so that other tests do not see
    // the debug row.
    GlobalVariables::ShowDebugTools = true;
    list.InitMainStory(States("rrr"), episodes, Sort::ASCENDING);
    EXPECT_EQ(Shown(), u"第1章, yami_story_2_1, T1, T2, 第2章, T3, soon 第２章：００２話"_s);
    // The debug row stands behind the first heading. It has no price, shown as -1, and no number.
    EXPECT_EQ(Of("cost", 1), -1);
    EXPECT_EQ(Of("number", 1), QString());
    ASSERT_TRUE(list.Find(Of("key", 1).toString()));
    EXPECT_TRUE(list.Find(Of("key", 1).toString())->IsDebug());
    // Without a table of episodes there is no row at all, not even the debug one.
    list.InitMainStory(States("r"), {}, Sort::ASCENDING);
    EXPECT_EQ(Shown(), QString()) << "there is nothing to take dates from";
    GlobalVariables::ShowDebugTools = false;
}

TEST_F(StoryListTest, WhatIsShownOfAnEpisode)
{
    struct Case {
        QString category;
        bool bought, read, open, normal;
        QString shown; // price, then "new" and "closed"
    };
    // The price is 30, and 20 more when the story is not normal, so 50. Once it is bought the cost
    // becomes -1, except for gift, which keeps its price until it has been read. Closed date
    // stories are left out if they are normal, while gift, yami and cross remain and are marked
    // closed.
    const Case cases[] = {
        {u"date"_s, false, false, true, true, u"30 new"_s},       {u"date"_s, false, false, true, false, u"50 new"_s},
        {u"date"_s, true, false, true, false, u"-1 new"_s},       {u"date"_s, true, true, true, false, u"-1"_s},
        {u"date"_s, false, false, false, true, QString()}, // closed plain stories stay a secret
        {u"gift"_s, true, false, true, true, u"30 new"_s},        {u"gift"_s, true, true, true, true, u"-1"_s},
        {u"gift"_s, false, false, false, true, u"30 closed"_s},   {u"yami"_s, false, false, false, true, u"30 closed"_s},
        {u"cross"_s, false, false, false, false, u"50 closed"_s},
    };
    for (const auto &[category, bought, read, open, normal, shown] : cases) {
        list.InitSubStory({{7, bought, read, open, normal, {}}},
                          {{.id = 7, .event_category = category, .story = 7, .price_chain = 30, .mst_boyfriend_id = 1, .extra_chain = 20}},
                          Sort::ASCENDING, false, {});
        QString now;
        if (list.Rows()->Count()) {
            now =
                Of("cost").toString() + (Of("fresh").toBool() ? u" new"_s : QString()) + (Of("locked").toBool() ? u" closed"_s : QString());
            EXPECT_EQ(Of("lockText").toString().isEmpty(), open);
            // The story keeps its price of 30 or 50 even where the row shows -1.
            EXPECT_EQ(list.Items()[0].Story.Price, normal ? 30 : 50) << "what will be asked and paid";
        }
        // Without a row, now stays empty, which is what the case of the hidden story expects.
        EXPECT_EQ(now, shown) << qPrintable(category);
        EXPECT_EQ(list.IsBlank(), shown.isEmpty());
    }
    // Still the last case of the loop, cross, with the story number filled up to three digits.
    EXPECT_EQ(Of("number"), u"クロス：００７話"_s);
}

TEST_F(StoryListTest, FiltersLeaveOutWhatSheDoesNotWant)
{
    const Array<Api::DefinitionMstSubStories> rows{
        {.id = 1, .event_category = u"date"_s}, {.id = 2, .event_category = u"season"_s}, {.id = 3, .event_category = u"yami"_s}};
    // Only story 1 has been read. The 9 has no row in the table and must not turn up in any
    // result.
    const Array<Api::StoryListResponseDataSubStories> states{{1, true, true, true}, {2, true, false, true}, {3, true, false, true}, {9}};
    const auto ids = [&](Sort sort, bool unread, std::optional<QStringList> kinds) {
        list.InitSubStory(states, rows, sort, unread, kinds);
        QString found;
        for (const auto &item : list.Items()) found += QString::number(item.Story.Id);
        return found;
    };
    EXPECT_EQ(ids(Sort::ASCENDING, false, {}), u"123"_s);
    EXPECT_EQ(ids(Sort::DESCENDING, false, {}), u"321"_s);
    EXPECT_EQ(ids(Sort::DESCENDING, true, {}), u"32"_s);
    // Counted in the list as it was filtered and sorted last: there 3 comes before 2, so its place
    // is 0.
    EXPECT_EQ(list.IndexOf(Enums::StoryType::Sub, 3), 0) << "where she has just read";
    EXPECT_EQ(ids(Sort::ASCENDING, false, QStringList{u"date"_s, u"season"_s}), u"12"_s);
    // Both filters apply together: the only date story has been read, so nothing is left.
    EXPECT_EQ(ids(Sort::ASCENDING, true, QStringList{u"date"_s}), QString());
    EXPECT_TRUE(list.IsBlank());
    // An empty choice of kinds lets nothing through, while no choice at all, as in the first
    // calls, lets everything through.
    EXPECT_EQ(ids(Sort::ASCENDING, false, QStringList()), QString());
}
