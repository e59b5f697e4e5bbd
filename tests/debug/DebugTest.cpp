/*
 * Opens debug pages on a simulated canvas and checks what they leave on screen, in the scene list,
 * in the texts they log and in saved settings. The fixture extends the game's own test setup with
 * page templates, so that pages can be opened by name, and with a clock that can be set to a
 * chosen day. Time moves only as the tests step it, so a check follows a step long enough for the
 * work before it. A few cases need no page and call small helpers directly.
 */
#include "debug/DebugScenes.h"
#include "debug/ads/SDKTest.h"
#include "debug/build/RuntimeTextureGenerator.h"
#include "debug/build/SKAdNetworkExtractor.h"
#include "debug/petcamera/PetCameraDebugManager.h"
#include "debug/petcamera/TimelineController.h"
#include "debug/prototype/LoginController.h"
#include "debug/prototype/SettingData.h"
#include "debug/samples/Example.h"
#include "debug/sound/DebugAudioPlayer.h"
#include "engine/services/StandIns.h"
#include "shell/GameTest.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/sound/SoundManager.h"

class DebugTest : public GameTest {
public:
    // On her device, in Japan.
    void Today(const char *date)
    {
        // Three in the morning UTC is noon in Tokyo, so the date is the same in both zones. The
        // lambda copies the pointer and not the text, so date must outlive the clock, as string
        // literals do.
        FrameLoop::Get().Clock = {[=] { return QDateTime::fromString(QLatin1StringView(date) + u"T03:00:00Z"_s, Qt::ISODate); },
                                  [] { return QTimeZone("Asia/Tokyo"); }};
    }
    void SetUp() override
    {
        GameTest::SetUp();
        ScreenAddress::Register(templates);
        assets.SceneTemplates = &templates;
        assets.SceneParent = canvas->Stage();
    }
    void TearDown() override
    {
        // The loop is shared, so a clock left here would carry its date into later tests.
        FrameLoop::Get().Clock = {};
        GameTest::TearDown();
    }
};

TEST_F(DebugTest, EveryPageOpensAndLeavesNothingBehind)
{
    Meet();
    for (const QString &page : {u"DebugAudioPlayer"_s, u"TestScreen1"_s, u"TestScreen3"_s, u"SDKTest"_s, u"PetCameraDebugManager"_s}) {
        auto *screen = Open<DebugScreen>(page);
        ASSERT_TRUE(screen) << qPrintable(page);
        Step(1);
        EXPECT_TRUE(manager.ShowingLoadingScreenList.empty()) << qPrintable(page);
    }
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    Step(.1);
    EXPECT_TRUE(DebugScenes::Loaded().isEmpty());
}

TEST_F(DebugTest, TheBackKeyClosesTheSoundTestBeforeItsPage)
{
    Meet();
    auto *page = Open<DebugAudioPlayer>(u"DebugAudioPlayer"_s);
    ASSERT_TRUE(page);
    page->OpenSoundTest();
    Step(.1);
    EXPECT_TRUE(Find(u"dropdownCueSheet"_s));
    canvas->BackKeyDown();
    Step(.3);
    EXPECT_FALSE(Find(u"dropdownCueSheet"_s));
    EXPECT_EQ(manager.ShowingLastScreen(), page);
}

TEST_F(DebugTest, RoomsArePutTogetherByHand)
{
    Meet();
    LoadIndexes();
    auto *page = Open<PetCameraDebugManager>(u"PetCameraDebugManager"_s);
    ASSERT_TRUE(page);
    const struct {
        void (PetCameraDebugManager::*change)();
        QStringList scenes;
    } steps[] = {{&PetCameraDebugManager::ShowOruScenes, {u"kast_BG"_s, u"kast_motion_all_debug"_s}},
                 {&PetCameraDebugManager::ShowPellorScenes, {u"pellor_BG"_s, u"pellor_motion_all_debug"_s}},
                 {&PetCameraDebugManager::ShowCatScenes, {u"cat_motion_all"_s, u"kast_BG"_s}},
                 {&PetCameraDebugManager::ShowOruScenes, {u"kast_BG"_s, u"kast_motion_all_debug"_s}}};
    for (const auto &[change, scenes] : steps) {
        (page->*change)();
        Step(.1);
        // The whole list is compared, so a scene left over from the step before fails as well. The
        // first set comes again at the end to show that the way back works.
        EXPECT_EQ(DebugScenes::Loaded(), scenes);
    }
    // front() below needs a director, so the test stops here if none appears.
    ASSERT_TRUE(StepUntil([] { return !TimelineController::Directors().empty(); }, 30));
    for (int again = 0; again < 2; ++again) {
        page->ShowAmorelScene(1);
        EXPECT_TRUE(StepUntil([&] { return manager.ShowingLoadingScreenList.empty(); }, 30)) << "also when he is there already";
    }
    TimelineController jumps;
    for (int i = 0; i < 3; ++i) jumps.timelines.push_back(std::make_shared<TimelineAsset>());
    // Index 5 lies beyond the three timelines, 0 to 2, and the last one is expected to play
    // instead.
    jumps.PlayFromTimelines(5);
    EXPECT_EQ(TimelineController::Directors().front()->playableAsset, jumps.timelines[2]);
}

TEST_F(DebugTest, ABonusComesOnceADayAlsoAtTheTurnOfTheYear)
{
    LoginController first;
    LoginBonusDialogUI second;
    struct Case {
        const char *date;
        bool first, second;
    };
    // The rows build on each other, as both objects live through the loop. From 2026-12-31 to
    // 2027-01-01 the day of the year falls from 365 to 1, yet a bonus is due; going back to
    // 2026-12-31 afterwards gives none.
    for (const auto &[date, one, two] : {Case{"2026-12-30", false, true},
                                         {"2026-12-30", false, false},
                                         {"2026-12-31", true, true},
                                         {"2027-01-01", true, true},
                                         {"2027-01-01", false, false},
                                         {"2026-12-31", false, false}}) {
        Today(date);
        EXPECT_EQ(first.LoginCheck(), one) << date;
        EXPECT_EQ(second.LoginCheckAndInit(), two) << date;
    }
    // A stored 2 reads as false even with a default of true; the default counts only for a key
    // without a value, such as y.
    SettingData::SetNumber(u"x"_s, 2);
    EXPECT_FALSE(SettingData::GetBool(u"x"_s, true));
    EXPECT_TRUE(SettingData::GetBool(u"y"_s, true));
}

TEST_F(DebugTest, TheNetworksOfTheBuildFileAreNamed)
{
    // The extractor is given the data folder and has to find SupportFiles beside it.
    const QString path = folder.filePath(u"SupportFiles/SkAdNetwork"_s);
    ASSERT_TRUE(QDir().mkpath(path) && QDir().mkpath(folder.filePath(u"data"_s)));
    QFile file(path + u"/SKAdNetwork.txt"_s);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("<key>x</key>\n\t  <string>abc123.skadnetwork</string>  \r\n<string>other</string>\n<string>z9.skadnetwork</string>\n");
    // Closing writes out what QFile still buffers, before the extractor reads the file.
    file.close();
    EXPECT_EQ(SKAdNetworkExtractor::ExtractSkAdNetworkFromFile(folder.filePath(u"data"_s)),
              (QStringList{u"abc123.skadnetwork"_s, u"z9.skadnetwork"_s}));

    const QImage noise = RuntimeTextureGenerator::Make();
    // Unlike channels of distant pixels must agree. The picture has to be at least 220 by 240 for
    // these points to lie inside it.
    EXPECT_EQ(qGreen(noise.pixel(0, 0)), qRed(noise.pixel(219, 239)));
    EXPECT_EQ(qAlpha(noise.pixel(40, 20)), qBlue(noise.pixel(3, 3)));
}

TEST_F(DebugTest, ARowHasAFaceOnlyWhenAnotherOneSpeaksNext)
{
    const ListItemData his{{1, u"icon_2"_s}, u"おはよう"_s, {}}, hers{{0, u"icon_1"_s}, {}, u"emo_1"_s};
    EXPECT_TRUE(Example::SetDisp(his, &his)[u"icon"_s].toString().isEmpty());
    EXPECT_FALSE(Example::SetDisp(his, &hers)[u"icon"_s].toString().isEmpty());
    // Without a next row the face is shown too.
    EXPECT_FALSE(Example::SetDisp(hers, nullptr)[u"icon"_s].toString().isEmpty());
}

TEST_F(DebugTest, TheFilmTestTellsWhatItsServiceReports)
{
    auto made = std::make_unique<AdStandIn>();
    // Length has to be set before the move, which leaves made null.
    made->Length = 1;
    Device::Get().Ads = std::move(made);
    auto *test = Open<SDKTest>(u"SDKTest"_s);
    ASSERT_TRUE(test);
    Step(.1);
    test->OpenAd2();
    test->LoadAndShow();
    Step(4);
    QStringList lines = test->property("messages").toStringList();
    std::reverse(lines.begin(), lines.end());
    for (QString &line : lines) line = line.section(u' ', 2);
    // The page lists its newest message first, hence the reversal above. If the click line were
    // absent, indexOf would give -1 and the comparison would start at the first line.
    EXPECT_EQ(lines.mid(lines.indexOf(u"click load & show button."_s) + 1),
              (QStringList{u"LoadStart adnwName=stand-in"_s, u"LoadResult adnwName=stand-in, success=True, message="_s,
                           u"Receive adnwName=stand-in"_s, u"Open adnwName=stand-in"_s, u"Complete adnwName=stand-in"_s,
                           u"Close adnwname=stand-in, AdClicked=False"_s}));
    canvas->BackKeyDown();
    Step(.3);
    EXPECT_EQ(test->Page(), 0);
    EXPECT_TRUE(test->property("messages").toStringList().isEmpty());
    Device::Get().Ads = std::make_unique<AdStandIn>();
}
