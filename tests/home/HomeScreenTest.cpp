#include "HomeTest.h"

#include "engine/canvas/AnimatedButton.h"
#include "shell/assets/SavePngFilesFromAssetBundle.h"

#include <QFileInfo>

static QString Text(const QObject *screen, const char *property) { return screen->property(property).toString(); }

TEST_F(HomeTest, AnswersWhateverFailsOnTheWayThere)
{
    LoadIndexes();
    Meet();
    Do(u"set tutorial_steps=[100,101,102]"_s);
    player->SetCompletedTutorials({Enums::TutorialStep::OruStep1, Enums::TutorialStep::OruStep2, Enums::TutorialStep::OruStep3});
    static constexpr const char *paths[] = {"/loginbonus",        "/todaysword/login", "/home",       "/mission/progressVuro",
                                            "/user/profileimage", "/memories/list",    "/store/list", "/mission/toast"};
    for (const char *path : paths) {
        for (const char *fault : {"code=30001 message=x", "code=20440", "broken", "empty", "status=500", "drop"}) {
            SCOPED_TRACE(std::string(path) + " " + fault);
            const int asked = Asked(path), titles = popups.Titles();
            Fault(u"%1 %2 once"_s.arg(QLatin1StringView(path), QLatin1StringView(fault)));
            HomeScreen *home = OpenHome();
            EXPECT_GT(Asked(path), asked);
            if (!home) {
                EXPECT_EQ(popups.Titles(), titles + 1) << "neither at home nor on the way to the title";
                manager.KillCurrentFinalizeCoroutines(); // as the way to the title does
                manager.DestroyAllScreenAndFooterObjectsFromParents();
                manager.DestroyAllLoadingScreen();
                errors->SystemErrorPopupBeingShown = false;
                continue;
            }
            Step(.7);
            EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
            EXPECT_TRUE(FooterScreen::Instance());
            int clicks = 0;
            home->findChild<AnimatedButton *>(u"storeButton"_s)->OnClick.Add(home, [&] { ++clicks; }, 1);
            Tap("storeButton");
            EXPECT_EQ(clicks, 1) << "she stands there, but nothing answers";
            manager.CleanAllGlobalDialogs();
            Frame();
        }
    }
}

TEST_F(HomeTest, ShowsBalancesAndCountsWithinTheirCaps)
{
    Meet();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    Step(.6);
    player->SetRingAmount(9999);
    player->SetChainAmount(10000);
    Frame();
    EXPECT_TRUE(FindText(u"9999"_s, Find(u"ringButton"_s)));
    EXPECT_TRUE(FindText(u"9999+"_s, Find(u"chainButton"_s))) << "the chains follow at once";

    Api::HomeResponseData data;
    const auto badge = [&](const char *button, int expected, const QString &text) {
        home->HomeDataSetting(data);
        Frame();
        QQuickItem *found = FindText(text, Find(QString::fromLatin1(button)));
        EXPECT_EQ(found != nullptr, expected) << button << " " << text.toStdString();
    };
    data.now_presents = 99;
    badge("presentButton", true, u"99"_s);
    data.now_presents = 100;
    badge("presentButton", true, u"99+"_s);
    data.daily_mission_newbadge_count = 60;
    data.event_mission_newbadge_count = 40;
    badge("missionButton", true, u"99+"_s);
    data.daily_mission_newbadge_count = data.event_mission_newbadge_count = 0;
    badge("missionButton", false, u"0"_s);

    data.boyfriend = Api::DefinitionBoyfriend();
    data.boyfriend->mst_boyfriend_id = 1;
    for (const auto &[status, words] :
         {std::pair(u"friend"_s, u"と\n知り合って"_s), {u"couple"_s, u"と\n付き合って"_s}, {QString(), u"ソラン"_s}}) {
        data.boyfriend->status = status;
        home->HomeDataSetting(data);
        EXPECT_TRUE(Text(home, "boyfriendNameText").endsWith(words)) << words.toStdString();
    }
}

TEST_F(HomeTest, MarksHerBirthdayFromMidnightInJapan)
{
    Meet();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    for (const auto &[time, marked] :
         {std::pair("2027-03-06T14:59:50Z", false), {"2027-03-06T15:00:00Z", true}, {"2027-03-07T15:00:00Z", false}}) {
        TimeManager::ApplyServerTime(int(QDateTime::fromString(QLatin1StringView(time), Qt::ISODate).toSecsSinceEpoch()));
        home->HomeDataSetting({});
        EXPECT_EQ(home->property("birthdayImage").toBool(), marked) << time;
    }
}

TEST_F(HomeTest, ClearsTheAlbumOnceAfterAChangeOfTheAccount)
{
    Meet();
    auto &store = SaveStore::Get();
    const auto shot = [](const char *name) { return GlobalVariables::savedImagesEachBoyfriendPath() + QLatin1StringView(name); };
    ASSERT_TRUE(SavePngFilesFromAssetBundle::AddFile(1, u"old.png"_s, "x"));
    store.Save(GlobalVariables::ReplaceDefaultAlbumImageSaveKey, true);
    ASSERT_TRUE(OpenHome()); // the pictures cannot be found yet
    EXPECT_FALSE(QFileInfo::exists(shot("old.png")));
    EXPECT_TRUE(store.Load<bool>(GlobalVariables::GenerateDefaultAlbumImageSaveKey)) << "to be tried again";

    ASSERT_TRUE(SavePngFilesFromAssetBundle::AddFile(1, u"new.png"_s, "x"));
    LoadIndexes();
    ASSERT_TRUE(OpenHome());
    EXPECT_TRUE(QFileInfo::exists(shot("new.png"))) << "she took it after the change";
    EXPECT_TRUE(QFileInfo::exists(shot("oru_3.png")));
    EXPECT_FALSE(store.Load<bool>(GlobalVariables::GenerateDefaultAlbumImageSaveKey, true));
}

TEST_F(HomeTest, KeepsTheCampaignsOfTheLastVisitWhenTheServerTellsNothing)
{
    LoadIndexes();
    Meet();
    const auto pictures = [] { return SaveStore::Get().Files(GlobalVariables::BannerImageCachePrefix); };
    SaveStore::Get().SaveFile(GlobalVariables::BannerImageCachePrefix + u"gone.png"_s, "x");
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    EXPECT_EQ(pictures(), QStringList{u"bannerImage_home_banner_02.png"_s}) << "fetched once, and what no campaign uses any more is gone";
    const int banners = home->findChild<BannarListView *>()->Dots();
    EXPECT_GT(banners, 1) << "the campaign and those of the game's own table";

    Fault(u"/home code=30001 message=x once"_s);
    home = OpenHome();
    ASSERT_TRUE(home);
    EXPECT_EQ(home->findChild<BannarListView *>()->Dots(), banners);
    EXPECT_EQ(pictures().size(), 1);
    EXPECT_TRUE(LoadRecord<Array<Api::DefinitionCampaign>>(GlobalVariables::CampaignBannerDataSaveKey).has_value());
}

TEST_F(HomeTest, TurnsItsBanners)
{
    LoadIndexes();
    Meet();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    auto *banners = home->findChild<BannarListView *>();
    auto *view = banners->findChild<QQuickItem *>(u"bannerView"_s);
    ASSERT_TRUE(view);
    const auto current = [&] { return view->property("currentIndex").toInt(); };
    for (const auto &[count, panels, turned] : {std::tuple(0, 0, 0), {1, 1, 0}, {2, 4, 1}, {3, 3, 1}}) {
        std::vector<BannerData> rows(size_t(count), {u"Addressable"_s, u"home_banner_01"_s, u"None"_s, {}});
        home->Start([&]() -> Task { co_await banners->Init(rows); });
        EXPECT_EQ(banners->Panels().size(), panels);
        Step(5.9);
        EXPECT_EQ(current(), 0) << count;
        Step(.8);
        EXPECT_EQ(current(), turned) << count;
        if (count < 2) continue;
        Step(6. * (panels - 1) + .5);
        EXPECT_EQ(current(), 0) << "it goes round";
    }
}
