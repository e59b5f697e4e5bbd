/*
 * Drives the memories screen against a server whose data, clock and failures the tests set by text
 * commands. The box shows status and badges, opens panels above itself and asks for its data again
 * when the player comes back to it. So a date changed on the server reaches the status only after
 * that way back, and the tests let a panel settle before they look at it.
 */
#include "memories/MemoriesTest.h"

#include "memories/keepsakes/AnniversariesScreen.h"
#include "memories/keepsakes/SecretList.h"
#include "memories/keepsakes/TrophyDetailManager.h"
#include "memories/keepsakes/TrophyList.h"

TEST_F(MemoriesTest, SinceWhenTheyKnowEachOther)
{
    Meet();
    Do(u"set boyfriends.0.met_at=%1"_s.arg(QDateTime(QDate(2026, 1, 31), QTime(23, 59), Qt::OffsetFromUTC, 9 * 3600).toSecsSinceEpoch()));
    Do(u"clock 2026-02-01T00:01+09:00"_s);
    // They met two minutes ago, but on the day before by the calendar of this zone, so today is
    // the second day.
    FrameLoop::Get().Clock.zone = [] { return QTimeZone("Asia/Tokyo"); };
    OpenBox();
    EXPECT_EQ(Status("date"), u"2026年1月31日"_s);
    EXPECT_EQ(Status("number"), u"2日目"_s) << "a day is one by the calendar";
    EXPECT_EQ(Status("text"), u"友達になった日"_s);
    EXPECT_FALSE(Status("userName").isEmpty());

    auto *days = OpenPanel<AnniversariesScreen>(MemoryPanelType::Anniversary);
    ASSERT_TRUE(days);
    // The lambda captures days by reference and so reads the panel that was opened last.
    const auto row = [&](const QString &title) {
        for (const auto &each : days->Rows()->Rows())
            if (each.Data[u"title"_s] == title) return each.Data;
        return QVariantMap();
    };
    EXPECT_EQ(row(u"出会って1か月"_s)[u"date"_s], u"2026/02/28"_s) << "the month ends earlier";
    EXPECT_EQ(row(u"出会って1か月"_s)[u"status"_s], u"あと27日"_s);
    EXPECT_TRUE(row(u"付き合って1か月"_s).isEmpty()) << "they are friends";
    Back();

    Do(u"set boyfriends.0.couple_at=1769900000"_s); // a day later
    Do(u"clock 2026-03-01T12:00+09:00"_s);
    days = OpenPanel<AnniversariesScreen>(MemoryPanelType::Anniversary);
    Back(); // only the way back asks anew
    EXPECT_EQ(Status("text"), u"付き合った日"_s);
    days = OpenPanel<AnniversariesScreen>(MemoryPanelType::Anniversary);
    // In Japan they are a couple since 1 February, so the month is full on this 1 March.
    EXPECT_EQ(row(u"付き合って1か月"_s)[u"status"_s], u"CLEAR"_s);
    EXPECT_EQ(row(u"出会って1か月"_s)[u"date"_s], u"2026/02/28"_s);
    QStringList next;
    for (const auto &each : days->Rows()->Rows()) next << each.Data[u"status"_s].toString();
    EXPECT_EQ(next.first(), u"CLEAR"_s) << "a present waits";
    next.removeAll(u"CLEAR"_s);
    // Cuts the number out of texts like あと27日, because compared as text 10 would come before 9.
    EXPECT_TRUE(std::ranges::is_sorted(next, {}, [](const QString &days) { return days.mid(2).chopped(1).toInt(); }));
}

TEST_F(MemoriesTest, TheWayThroughThePanels)
{
    Meet();
    Do(u"did vuro"_s);
    OpenBox(MemoryPanelType::Trophy); // from a mission
    EXPECT_TRUE(StepUntil([&] { return Asked("/mission/progressInfo") == 1; }));
    auto *trophies = box->Panel<TrophyList>();
    ASSERT_TRUE(trophies);
    EXPECT_TRUE(trophies->Active());

    trophies->Tap(2); // claims it first
    Settle();
    EXPECT_TRUE(box->Panel<TrophyDetailManager>());
    EXPECT_FALSE(trophies->Active());
    // The first step back only uncovers the list and asks for nothing; the second reaches the box
    // and asks once.
    const int asked = Asked("/memories/list");
    Back();
    EXPECT_TRUE(trophies->Active()) << "it was only hidden";
    EXPECT_EQ(Asked("/memories/list"), asked);
    EXPECT_FALSE(box->IsTop());
    Back();
    EXPECT_TRUE(box->IsTop());
    EXPECT_EQ(Asked("/memories/list"), asked + 1);
    EXPECT_EQ(Badge("trophy"), 0);

    // Nothing settles between the two calls, so the second comes while the first panel is opening
    // and has no effect.
    box->ShowSecrets();
    box->ShowTrophiesScreen(); // two fingers
    Settle();
    EXPECT_TRUE(box->Panel<SecretList>());
    EXPECT_FALSE(box->Panel<TrophyList>());
}

TEST_F(MemoriesTest, WithoutAnAnswerTheScreenStaysOfUse)
{
    Meet();
    Do(u"did vuro"_s);
    // Three failures cover the box itself and one try of each panel in the first loop, so the
    // second loop gets its answers.
    Fault(u"/memories/list code=20003 times=3"_s);
    OpenBox(MemoryPanelType::Trophy);
    EXPECT_EQ(Status("number"), u"初日"_s);
    EXPECT_TRUE(box->IsTop());
    for (const auto type : {MemoryPanelType::Anniversary, MemoryPanelType::Secret}) {
        box->Open(type);
        Settle();
        EXPECT_TRUE(box->IsTop()) << "days that nobody knows would all look reached";
    }
    for (const auto type : {MemoryPanelType::Anniversary, MemoryPanelType::Secret}) {
        box->Open(type);
        Settle();
        EXPECT_FALSE(box->IsTop());
        Back();
        EXPECT_TRUE(box->IsTop());
    }
    EXPECT_EQ(Badge("trophy"), 1) << "it has answered by now";
    // The request on the way back fails, and that must not reset the badge.
    Fault(u"/memories/list code=20003"_s);
    box->ShowTrophiesScreen();
    Settle();
    Back();
    EXPECT_EQ(Badge("trophy"), 1) << "what she saw last";
    Fault(u"off"_s);
}
