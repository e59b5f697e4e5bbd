#include "home/missions/MissionScreen.h"
#include "tests/home/HomeTest.h"

struct MissionTest : HomeTest {
    MissionTest() { DrawEvery = 20; }
};
using Type = MissionScreen::MissionTransitionType;

TEST_F(MissionTest, FillUpLeadOnAndBeginAnewAtSix)
{
    Meet();
    Do(u"clock 2027-05-01T05:00+09:00"_s);
    const auto open = [&] { return Open<MissionScreen>(ScreenAddress::MissionScreenAddress); };
    MissionScreen *screen = open();
    ASSERT_TRUE(screen);
    Frame();
    EXPECT_TRUE(FindText(u"5月1日 5:59"_s));
    const int daily = screen->Rows()->Count();
    ASSERT_GT(daily, 3);
    EXPECT_EQ(screen->Badges().value(0).toInt(), daily);
    Step(1.2);
    EXPECT_EQ(screen->Badges().value(0).toInt(), 0) << "seen";
    EXPECT_GT(screen->Badges().value(1).toInt(), 0) << "not seen yet";

    const auto done = [&] {
        int achieved = 0;
        for (const auto &row : screen->Rows()->Rows()) achieved += row.Data[u"achieved"_s].toBool();
        return achieved;
    };
    EXPECT_EQ(done(), 0);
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
    screen = open();
    ASSERT_TRUE(screen);
    EXPECT_EQ(done(), 0) << "a new day";
}

TEST_F(MissionTest, AnAnswerThatFailsLeavesAWayBack)
{
    Meet();
    for (const char *fault : {"code=30001 message=x", "empty"}) {
        Fault(u"/mission/list %1 once"_s.arg(QLatin1StringView(fault)));
        auto *screen = Open<MissionScreen>(ScreenAddress::MissionScreenAddress);
        if (!screen) {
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

TEST_F(MissionTest, EachKindHasItsPlace)
{
    for (const auto &[kind, type] : {std::pair("vuro", Type::Vuro),
                                     {"itembuypet", Type::StorePetFood},
                                     {"petitemuse", Type::PetCamera},
                                     {"Vuro", Type::PresentBox},
                                     {"", Type::PresentBox}})
        EXPECT_EQ(MissionScreen::getTransitionType(QLatin1StringView(kind)), type) << kind;

    Meet();
    StandIn({ScreenAddress::ChatScreenAddress, ScreenAddress::EtcScreenAddress, ScreenAddress::StoreBoxScreenAddress,
             ScreenAddress::TwoMemoryScreenAddress, ScreenAddress::StoryAddress, ScreenAddress::AlbumScreenAddress,
             ScreenAddress::PetCameraScreenAddress, ScreenAddress::PresentBoxScreenAddress, ScreenAddress::BoyInfoScreenAddress});
    QString asked;
    manager.OnScreenBeginLoading.Add(player, [&](const QString &address, const QString &) { asked = address; });
    for (int type = 0; type <= int(Type::PresentBox); ++type) {
        if (Type(type) == Type::Notice) continue; // the news open above the screen
        SCOPED_TRACE(type);
        auto *screen = Open<MissionScreen>(ScreenAddress::MissionScreenAddress);
        ASSERT_TRUE(screen);
        Step(.05);
        asked.clear();
        screen->OnClickMission(type);
        Frame();
        EXPECT_FALSE(asked.isEmpty());
        Step(.2);
    }
}
