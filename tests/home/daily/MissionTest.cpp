/*
 * Follows the mission screen from its list to the places its missions lead to. The tests put the
 * server's clock or mission list into a known state with commands, open the screen and read its
 * rows and badges. They cover the change of day at six in the morning, answers that fail, and the
 * challenge button for one mission of each kind in the master data.
 */
#include "engine/core/AppEvents.h"
#include "home/missions/MissionScreen.h"
#include "masterdata/MasterDataDeserializer.h"
#include "tests/home/HomeTest.h"

struct MissionTest : HomeTest {
    MissionTest() { DrawEvery = 20; }
};
using Type = MissionScreen::MissionTransitionType;

TEST_F(MissionTest, FillUpLeadOnAndBeginAnewAtSix)
{
    Meet();
    // Five in the morning still belongs to the game day before, which ends at 5:59 on this same
    // date. That is the time the label must show.
    Do(u"clock 2027-05-01T05:00+09:00"_s);
    const auto open = [&] { return Open<MissionScreen>(ScreenAddress::MissionScreenAddress); };
    MissionScreen *screen = open();
    ASSERT_TRUE(screen);
    // A single frame is too short for the rows to count as seen, so the badge still equals the
    // number of rows. After the longer step only the open tab's badge has dropped to 0.
    Frame();
    EXPECT_TRUE(FindText(u"5月1日 5:59"_s));
    const int daily = screen->Rows()->Count();
    ASSERT_GT(daily, 3);
    EXPECT_EQ(screen->Badges().value(0).toInt(), daily);
    Step(1.2);
    EXPECT_EQ(screen->Badges().value(0).toInt(), 0) << "seen";
    EXPECT_GT(screen->Badges().value(1).toInt(), 0) << "not seen yet";

    // Holds screen by reference, so after the second open() it counts the rows of the new screen.
    const auto done = [&] {
        int achieved = 0;
        for (const auto &row : screen->Rows()->Rows()) achieved += row.Data[u"achieved"_s].toBool();
        return achieved;
    };
    EXPECT_EQ(done(), 0);
    // Fifty is meant to overshoot the targets, so that the check of the progress shows it stops at
    // 1.
    for (const char *what : {"vuro", "stamp", "itemuse", "petitemuse", "main_story", "stillalbum"})
        Do(u"did %1 50"_s.arg(QLatin1StringView(what)));
    screen = open();
    ASSERT_TRUE(screen);
    EXPECT_GT(done(), 0);
    for (const auto &row : screen->Rows()->Rows())
        if (row.Data[u"achieved"_s].toBool()) EXPECT_EQ(row.Data[u"progress"_s].toFloat(), 1) << "no more than full";
    screen->ShowTab(MissionScreen::Event);
    EXPECT_GT(screen->Rows()->Count(), 0);

    Do(u"clock 2027-05-01T06:00+09:00"_s);
    screen->ShowTab(MissionScreen::Daily);
    // Passing six o'clock and switching tabs fetch nothing: the old rows stay until the app comes
    // back from a pause.
    EXPECT_GT(done(), 0);
    AppEvents::Get().SetPaused(true);
    AppEvents::Get().SetPaused(false);
    EXPECT_TRUE(StepUntil([&] { return done() == 0; })) << "she comes back to it on a new day";
}

TEST_F(MissionTest, AnAnswerThatFailsLeavesAWayBack)
{
    Meet();
    for (const char *fault : {"code=30001 message=x", "empty"}) {
        // The fault strikes once, so requests after it are answered normally and the home can open
        // again.
        Fault(u"/mission/list %1 once"_s.arg(QLatin1StringView(fault)));
        auto *screen = Open<MissionScreen>(ScreenAddress::MissionScreenAddress);
        if (!screen) {
            // Without a screen there must at least be a popup that leads to the title; otherwise
            // she would be stuck.
            EXPECT_GT(popups.Titles(), 0) << "neither there nor on the way to the title";
            continue;
        }
        EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
        screen->ShowTab(MissionScreen::Event);
        Step(.3);
        EXPECT_TRUE(Find(u"textNoMission"_s));
        Tap("buttonBack");
        EXPECT_TRUE(StepUntil([&] { return dynamic_cast<HomeScreen *>(manager.ShowingLastScreen()); }));
    }
}

TEST_F(MissionTest, EachLeadsToWhereItIsDone)
{
    // The kind is compared with its case: "vuro" leads to the chat further down, while "Vuro"
    // falls back to the present box just as an empty kind does.
    for (const auto &[kind, type] : {std::pair("Vuro", Type::PresentBox), {"", Type::PresentBox}})
        EXPECT_EQ(MissionScreen::getTransitionType(QLatin1StringView(kind)), type) << kind;

    LoadIndexes();
    Meet();
    Do(u"did \"main_story 1 2\""_s);       // opens the pet camera
    GlobalVariables::NoticeWebUrl.clear(); // the page itself needs a browser
    // Those without a place are done by the visit alone.
    const QHash<QString, QString> places{
        {u"vuro"_s, ScreenAddress::ChatScreenAddress},           {u"stamp"_s, ScreenAddress::ChatScreenAddress},
        {u"itemuse"_s, ScreenAddress::ChatScreenAddress},        {u"itembuy"_s, ScreenAddress::StoreBoxScreenAddress},
        {u"itembuypet"_s, ScreenAddress::StoreBoxScreenAddress}, {u"petitemuse"_s, ScreenAddress::PetCameraScreenAddress},
        {u"mainstory"_s, ScreenAddress::StoryAddress},           {u"substory"_s, ScreenAddress::StoryAddress},
        {u"twitter"_s, ScreenAddress::EtcScreenAddress}};
    QString asked;
    manager.OnScreenBeginLoading.Add(player, [&](const QString &address, const QString &) {
        if (asked.isEmpty()) asked = address; // its footer comes after it
    });
    QStringList seen;
    for (const auto &detail : MasterDataDeserializer::Instance().mst_mission_details) {
        const QString kind = detail.mission_type;
        // One detail stands for its kind, so later rows of the same kind are skipped.
        if (seen.contains(kind)) continue;
        seen << kind;
        SCOPED_TRACE(kind.toStdString());
        Called<Api::MissionListRequest>();
        Do(u"set missions=[{}]"_s);
        // The list is cut to a single mission with this detail, so the only challenge button there
        // is belongs to the kind under test.
        Do(u"set missions.0.mst_mission_id=1 missions.0.mst_mission_detail_id=%1"_s.arg(detail.id));
        const Ref<MissionScreen> screen(Open<MissionScreen>(ScreenAddress::MissionScreenAddress));
        ASSERT_TRUE(screen);
        Step(.5);
        ASSERT_EQ(screen->Rows()->Count(), 1);
        // Opening the mission screen has filled this already. It is emptied so that the next
        // address kept is the one the button leads to.
        asked.clear();
        Tap("buttonChallenge");
        if (kind != "info"_L1) // the news open above the screen
            EXPECT_TRUE(StepUntil([&] { return !screen && manager.ShowingLastScreen() && manager.ShowingLoadingScreenList.empty(); }, 30));
        if (places.contains(kind))
            EXPECT_EQ(asked, places[kind]);
        else
            EXPECT_TRUE(StepUntil([&] { return Called<Api::MissionListRequest>().Response.data->tbl_mission[0].achieve_check == 1; }));
        manager.CleanAllGlobalDialogs();
        Step(.2);
    }
    // Guards against the loop passing because the master data held few kinds or none.
    EXPECT_GE(seen.size(), 19);
}
