/*
 * Opens the home screen under many conditions and checks what she sees: failing replies, counts
 * and balances, his name and words, the look, the album and the banners. Tests either let the
 * server and the clock decide what a visit brings, through Do and Fault, or hand a reply to
 * HomeDataSetting and read the screen's properties. Saved files and keys outlive a visit, so some
 * tests open the home several times to see what the next visit makes of them.
 */
#include "HomeTest.h"

#include "common/Him.h"
#include "engine/canvas/AnimatedButton.h"
#include "engine/net/Http.h"
#include "masterdata/rules/JapanTime.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"
#include "shell/screens/Doors.h"

#include <QFileInfo>
#include <QQmlComponent>

static QString Text(const QObject *screen, const char *property) { return screen->property(property).toString(); }

TEST_F(HomeTest, AnswersWhateverFailsOnTheWayThere)
{
    LoadIndexes();
    Meet();
    // Through her first day, and with nothing of today that would come up over the home.
    Do(u"set tutorial_steps=[100,101,102,8,9] boyfriends.0.todays_word_id=0 bonus_day=%1"_s.arg(
        JapanTime::GameDay(TimeManager::Unixtime())));
    // Stays empty until the coroutine is done, so the wait ends on either answer, true or false.
    std::optional<bool> known;
    player->Start([&]() -> Task { known = co_await player->UMLoadAndCacheCoroutine(); });
    ASSERT_TRUE(StepUntil([&] { return known.has_value(); }, 60));
    static constexpr const char *paths[] = {"/loginbonus",        "/todaysword/login", "/home",       "/mission/progressVuro",
                                            "/user/profileimage", "/memories/list",    "/store/list", "/mission/toast"};
    // 8 paths with 6 faults each make 48 visits in one session. Each round has to clear up after
    // itself, or its leftovers would upset the next one.
    for (const char *path : paths) {
        for (const char *fault : {"code=30001 message=x", "code=20440", "broken", "empty", "status=500", "drop"}) {
            SCOPED_TRACE(std::string(path) + " " + fault);
            const int asked = Asked(path), titles = popups.Titles();
            const bool lastsOn = QLatin1StringView(fault) == "drop"_L1; // a second try would do
            Fault(u"%1 %2 %3"_s.arg(QLatin1StringView(path), QLatin1StringView(fault), lastsOn ? u""_s : u"once"_s));
            HomeScreen *home = OpenHome();
            Fault(u"off"_s);
            // Proves that the visit asked this path at all; otherwise the fault would have tested
            // nothing.
            EXPECT_GT(Asked(path), asked);
            // Not getting home is allowed, except when only the progress report failed, but then
            // exactly one popup has to say so.
            if (!home) {
                EXPECT_STRNE(path, "/mission/progressVuro") << "whether that report arrived matters to nobody";
                EXPECT_EQ(popups.Titles(), titles + 1) << "neither at home nor on the way to the title";
                manager.KillCurrentFinalizeCoroutines(); // as the way to the title does
                manager.DestroyAllScreenAndFooterObjectsFromParents();
                manager.DestroyAllLoadingScreen();
                errors->SystemErrorPopupBeingShown = false;
                continue;
            }
            Step(.7);
            if (QLatin1StringView(path) == "/home"_L1)
                EXPECT_EQ(Text(home, "boyfriendNameText"), Him::Selected().NickName()) << "his name alone";
            EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
            EXPECT_TRUE(FooterScreen::Instance());
            int clicks = 0;
            // Counts with a listener of its own, so the tap is seen whatever the button opens. One
            // click means that no cover or lock is left over.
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
    // 9999 is still shown in full; 10000 becomes 9999+.
    player->SetChainAmount(10000);
    Frame();
    EXPECT_TRUE(FindText(u"9999"_s, Find(u"ringButton"_s)));
    EXPECT_TRUE(FindText(u"9999+"_s, Find(u"chainButton"_s))) << "the chains follow at once";

    Api::HomeResponseData data;
    // Holds data by reference, so each call shows the fields as changed just before it. expected
    // says whether the text has to be found or has to be absent.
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
    // 60 + 40 makes 100: the cap counts for the sum, as neither number reaches it alone.
    data.daily_mission_newbadge_count = 60;
    data.event_mission_newbadge_count = 40;
    badge("missionButton", true, u"99+"_s);
    data.daily_mission_newbadge_count = data.event_mission_newbadge_count = 0;
    badge("missionButton", false, u"0"_s);

    data.boyfriend = Api::DefinitionBoyfriend();
    data.boyfriend->mst_boyfriend_id = 1;
    // Without a status the text ends with the name itself; the other two add how they stand after
    // a line break.
    for (const auto &[status, words] :
         {std::pair(u"friend"_s, u"と\n知り合って"_s), {u"couple"_s, u"と\n付き合って"_s}, {QString(), u"オル"_s}}) {
        data.boyfriend->status = status;
        home->HomeDataSetting(data);
        EXPECT_TRUE(Text(home, "boyfriendNameText").endsWith(words)) << words.toStdString();
    }
}

TEST_F(HomeTest, TellsWhatIsNewBehindEachDoor)
{
    Meet();
    Api::HomeResponseData data;
    data.now_presents = data.daily_mission_newbadge_count = data.new_stories = data.new_messages = 5;
    data.is_shops_new = data.new_information = true;
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    home->HomeDataSetting(data);
    home->Start([home]() -> Task { co_await FooterScreen::ShowFor(home); });
    QStringList told;
    for (const char *badge :
         {"presentCount", "missionCount", "memoryCount", "storeBadge", "storeGiftNewBadge", "storeIllNewBadge", "infoBadge"})
        if (home->property(badge).toInt()) told << QLatin1StringView(badge);
    // The tab counts follow the names in the same list, so the comparison also fixes their order:
    // 0, 5, 5, 0, 0.
    for (const QVariant &count : FooterScreen::Instance()->Badges()) told << count.toString();
    EXPECT_EQ(told, (QStringList{u"presentCount"_s, u"missionCount"_s, u"memoryCount"_s, u"storeBadge"_s, u"storeGiftNewBadge"_s,
                                 u"storeIllNewBadge"_s, u"infoBadge"_s, u"0"_s, u"5"_s, u"5"_s, u"0"_s, u"0"_s}));
}

TEST_F(HomeTest, TurnsDarkWithHimAlsoAfterAVisitToTheChat)
{
    Meet();
    QQmlComponent reader(&engine);
    reader.setData("import QtQml\nimport Velmina\nQtObject { property string mode: Theme.mode }", {});
    const std::unique_ptr<QObject> theme(reader.create());
    ASSERT_TRUE(theme) << reader.errorString().toStdString();
    const auto look = [&] { return Text(theme.get(), "mode"); };
    ASSERT_TRUE(Open<ScreenBase>(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>()));
    ASSERT_TRUE(OpenHome());
    EXPECT_EQ(look(), u"oru"_s);
    // Both calls give a time 600 seconds ahead; only the last argument differs, and the look has
    // to follow it on the next frame.
    player->SetIllBoyData(1, 1, TimeManager::Unixtime() + 600, true);
    Frame();
    EXPECT_EQ(look(), u"oruYami"_s);
    player->SetIllBoyData(1, 1, TimeManager::Unixtime() + 600, false);
    Frame();
    EXPECT_EQ(look(), u"oru"_s);
}

TEST_F(HomeTest, HisWordsKeepTheirPlaceWhileHeSpeaks)
{
    Meet();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    auto *line = home->findChild<QQuickItem *>(u"hisLine"_s);
    ASSERT_TRUE(line);
    // The second text holds a line break and what looks like markup. The letters must still reach
    // words.size(), which counts those characters one by one.
    for (const QString &words : {u"きみの一日は、もう暗記したよ。続きは、僕の隣で書いてほしい。"_s, u"おはよう\n<b>ねむい</b>&amp;"_s}) {
        line->setProperty("said", words);
        StepUntil([&] { return line->property("letters").toInt() > 2; });
        const auto *label = Find(u"hisWords"_s);
        ASSERT_TRUE(label);
        const auto size = [&] { return QSizeF(label->property("contentWidth").toReal(), label->property("contentHeight").toReal()); };
        // Measured after the first few letters and again at the end. Equal sizes mean that the
        // whole text has its place from the start, so the lines do not jump.
        const QSizeF first = size();
        EXPECT_EQ(label->property("lineCount").toInt(), 2);
        EXPECT_TRUE(StepUntil([&] { return line->property("letters").toInt() >= words.size(); }));
        EXPECT_EQ(size(), first);
    }
}

TEST_F(HomeTest, MarksHerBirthdayFromMidnightInJapan)
{
    Meet();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    // Japan is nine hours ahead: 14:59:50Z is 23:59:50 on 6 March there, and 15:00Z is midnight.
    // The mark belongs to 7 March and is gone 24 hours later.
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
    // The first visit deletes the old picture but cannot make the default ones without the
    // indexes, so the generate key stays true. The second visit finishes that and must not delete
    // again.
    store.Save(GlobalVariables::ReplaceDefaultAlbumImageSaveKey, true);
    ASSERT_TRUE(OpenHome()); // the pictures cannot be found yet
    EXPECT_FALSE(QFileInfo::exists(shot("old.png")));
    EXPECT_TRUE(store.Load<bool>(GlobalVariables::GenerateDefaultAlbumImageSaveKey)) << "to be tried again";

    ASSERT_TRUE(SavePngFilesFromAssetBundle::AddFile(1, u"new.png"_s, "x"));
    LoadIndexes();
    ASSERT_TRUE(OpenHome());
    EXPECT_TRUE(QFileInfo::exists(shot("new.png"))) << "she took it after the change";
    EXPECT_TRUE(QFileInfo::exists(shot("oru_3.png")));
    // The fallback is true here, so only a stored false passes, not a key that is absent.
    EXPECT_FALSE(store.Load<bool>(GlobalVariables::GenerateDefaultAlbumImageSaveKey, true));
}

TEST_F(HomeTest, KeepsTheCampaignsOfTheLastVisitWhenTheServerTellsNothing)
{
    LoadIndexes();
    Meet();
    Do(u"clock 2027-05-01T12:00+09:00"_s);
    const auto pictures = [] { return SaveStore::Get().Files(GlobalVariables::BannerImageCachePrefix); };
    SaveStore::Get().SaveFile(GlobalVariables::BannerImageCachePrefix + u"gone.png"_s, "x");
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    EXPECT_EQ(pictures(), QStringList{u"bannerImage_home_banner_04.png"_s}) << "fetched once, and what no campaign uses any more is gone";
    const int banners = home->findChild<BannarListView *>()->Dots();
    EXPECT_GT(banners, 1) << "the campaign and those of the game's own table";

    const QByteArray picture = SaveStore::Get().LoadFile(pictures().first());
    // Half a file stands for a damaged picture. The next visit has to notice and fetch it whole.
    SaveStore::Get().SaveFile(pictures().first(), picture.left(picture.size() / 2));
    home = OpenHome();
    ASSERT_TRUE(home);
    EXPECT_EQ(SaveStore::Get().LoadFile(pictures().value(0)), picture) << "a damaged picture stays an empty field for ever";

    // Now /home brings no campaigns. The count has to come from the saved ones, and their picture
    // must not be cleared away as unused.
    Fault(u"/home code=30001 message=x once"_s);
    home = OpenHome();
    ASSERT_TRUE(home);
    EXPECT_EQ(home->findChild<BannarListView *>()->Dots(), banners);
    EXPECT_EQ(pictures().size(), 1);
    EXPECT_TRUE(LoadRecord<Array<Api::DefinitionCampaign>>(GlobalVariables::CampaignBannerDataSaveKey).has_value());
}

TEST_F(HomeTest, TheCampaignFitsTheSeasonAndOpensItsOwnPage)
{
    Meet();
    // Days on both sides of a change: the summer campaign is there on 1 July and over by 1
    // September.
    for (const auto &[day, picture, page] : {std::tuple(u"2027-06-30"_s, u"04.png"_s, u"ようこそ"_s),
                                             {u"2027-07-01"_s, u"02.png"_s, u"夏祭り"_s},
                                             {u"2027-09-01"_s, u"04.png"_s, u"ようこそ"_s},
                                             {u"2027-12-24"_s, u"05.png"_s, u"誕生日"_s}}) {
        SCOPED_TRACE(day.toStdString());
        Do(u"clock %1T12:00+09:00"_s.arg(day));
        Api::Endpoint<Api::HomeRequest> call;
        ASSERT_TRUE(Call(call) && call.Ok());
        ASSERT_EQ(call.Response.data->campaigns.size(), 1u);
        const auto &campaign = call.Response.data->campaigns[0];
        EXPECT_TRUE(campaign.img_url.endsWith(picture));
        const auto file = HttpCall::Send({.Url = campaign.link_url});
        ASSERT_TRUE(StepUntil([&] { return file->IsDone(); }));
        // Cuts out what stands between the title tags, so the word has to be in the title and not
        // just somewhere on the page.
        EXPECT_TRUE(QString::fromUtf8(file->Body()).section(u"<title>"_s, 1).section(u"</title>"_s, 0, 0).contains(page));
    }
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
    // Number of banners, panels made from them, and the index after the first turn. Two banners
    // make four panels, three stay three, and a single one does not turn.
    for (const auto &[count, panels, turned] : {std::tuple(0, 0, 0), {1, 1, 0}, {2, 4, 1}, {3, 3, 1}}) {
        std::vector<BannerData> rows(size_t(count), {u"Addressable"_s, u"home_banner_01"_s, u"None"_s, {}});
        home->Start([&]() -> Task { co_await banners->Init(rows); });
        EXPECT_EQ(banners->Panels().size(), panels);
        // 5.9 is just before the turn and 6.7 just after it, so it comes at about 6.
        Step(5.9);
        EXPECT_EQ(current(), 0) << count;
        Step(.8);
        EXPECT_EQ(current(), turned) << count;
        if (count < 2) continue;
        // With 4 panels this is 18.5 more, 25.2 in all: turns at 6, 12, 18 and 24 lead back to 0.
        // With 3 panels it is 19.2 in all and three turns.
        Step(6. * (panels - 1) + .5);
        EXPECT_EQ(current(), 0) << "it goes round";
    }
}
