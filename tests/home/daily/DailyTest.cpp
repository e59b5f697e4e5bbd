/*
 * Checks what the home shows by itself once a day: login bonuses, a word from him, the
 * explanations that come once, and the end of his other side. A test first calls BeThrough() to
 * get a player past the first day, then opens the home and lets PassPopups() close the dialogs one
 * after another and report their words. The clock command moves the player to another day, and
 * leaving or pausing in between shows what is kept for later.
 */
#include "engine/canvas/AnimatedButton.h"
#include "engine/core/AppEvents.h"
#include "home/daily/LoginBonusDialog.h"
#include "home/daily/TodayWordHome.h"
#include "masterdata/MasterDataDeserializer.h"
#include "shell/sound/SoundManager.h"
#include "tests/home/HomeTest.h"

class DailyTest : public HomeTest {
public:
    DailyTest() { DrawEvery = 20; }
    // A player who has just come through her first day with him.
    void BeThrough()
    {
        Meet();
        Do(u"set tutorial_steps=[100,101,102]"_s);
        player->SetCompletedTutorials({});
        // Stays empty until the coroutine has ended, so the wait below is for its end and not for
        // a particular answer.
        std::optional<bool> known;
        player->Start([&]() -> Task { known = co_await player->UMLoadAndCacheCoroutine(); });
        ASSERT_TRUE(StepUntil([&] { return known.has_value(); }, 60));
    }
    // Gives the first active dialog, or null when there is none. The list may hold empty entries
    // and dialogs that are not active, so both are passed over.
    UIBase *Popup()
    {
        for (const auto &dialog : manager.ShowingDialogs())
            if (dialog && dialog->Active()) return dialog.Get();
        return nullptr;
    }
    // The words of what comes up by itself, each closed as she would.
    QStringList PassPopups(int most = 99)
    {
        QStringList told;
        // Interactable() keeps the loop from touching a dialog that is still coming up. An empty
        // result means that nothing took input before the wait ran out, and a smaller most leaves
        // the rest of the queue untouched.
        while (told.size() < most && StepUntil([&] { return Popup() && Popup()->Interactable(); }, 4)) {
            // A Ref turns false when its dialog is gone. The wait at the end of the round relies
            // on this, so that the next round can't read the same dialog twice.
            const Ref<UIBase> popup(Popup());
            if (dynamic_cast<LoginBonusDialog *>(popup.Get())) {
                told << popup->property("getLog").toString();
                // The bonus can't be closed before its stamp is down, so the animation is skipped
                // first and the close button clicked after a short step.
                Click(u"AnimationSkip"_s);
                Step(.1);
                Click(u"closeButton"_s);
            } else if (dynamic_cast<TodayWordHome *>(popup.Get())) {
                told << popup->property("word").toString();
                Click(u"button"_s);
            } else {
                told << popup->property("heading").toString() + popup->property("message").toString();
                popup->OnAndroidBackButtonPressed();
            }
            EXPECT_TRUE(StepUntil([&] { return !popup; }, 3)) << told.last().toStdString();
        }
        return told;
    }
};

TEST_F(DailyTest, EachPopupHasItsTurnOnceADay)
{
    BeThrough();
    ASSERT_TRUE(OpenHome());
    const QStringList told = PassPopups();
    ASSERT_EQ(told.size(), 5) << told.join(u" | "_s).toStdString();
    // The first and the last are explanations, and each is reported once through /tutorial/update,
    // hence the two requests below. They don't come back, so five popups on this day become three
    // on the next.
    const QString order[] = {u"今日のひとこと"_s, u"無償ラブ5個をGETしました。"_s, u"無償ラブ10個をGETしました。"_s, u"見上げてみて"_s,
                             u"病み彼氏"_s};
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(told[i].contains(order[i])) << told[i].toStdString();
    EXPECT_EQ(Asked("/tutorial/update"), 2);

    ASSERT_TRUE(OpenHome());
    EXPECT_EQ(PassPopups(), QStringList()) << "the second visit of the day";

    Do(u"clock +1d"_s);
    ASSERT_TRUE(OpenHome());
    EXPECT_EQ(PassPopups().size(), 3) << "two bonuses and a word";
}

TEST_F(DailyTest, TheEndOfHisOtherSideIsToldAfterThePresentsAndHisWord)
{
    BeThrough();
    // The mode ran out a minute before now, so the home finds it still switched on but already
    // over.
    Do(u"set boyfriends.0.mst_yami_mode_effect_id=1 boyfriends.0.is_yami_mode=true boyfriends.0.yami_mode_expire_at=%1"_s.arg(
        TimeManager::Unixtime() - 60));
    ASSERT_TRUE(OpenHome());
    Step(2);
    // Several dialogs are due by now, yet only one may be active: they wait for each other instead
    // of piling up.
    EXPECT_EQ(std::ranges::count_if(manager.ShowingDialogs(), [](const auto &one) { return one && one->Active(); }), 1);
    const QStringList told = PassPopups();
    ASSERT_EQ(told.size(), 6) << told.join(u" | "_s).toStdString();
    // Places 0 to 3 are the explanation, the two bonuses and his word, as on a day without this
    // message.
    EXPECT_TRUE(told[4].contains(u"有効期間が終了"_s)) << told[4].toStdString();
}

TEST_F(DailyTest, ANewDayReachesTheHomeThatStayedOpen)
{
    BeThrough();
    // The Ref tells whether this very screen is still there: it turns false once a new home has
    // taken its place.
    const Ref<HomeScreen> yesterday(OpenHome());
    ASSERT_TRUE(yesterday);
    PassPopups();
    // Pausing and resuming stands for the app going to the background and back, which is when the
    // home looks for a new day.
    const auto comeBack = [] {
        AppEvents::Get().SetPaused(true);
        AppEvents::Get().SetPaused(false);
    };
    comeBack();
    Step(3);
    EXPECT_TRUE(yesterday) << "the same day: she stays where she is";

    Do(u"clock +1d"_s);
    // The back key on the home brings up a question. While that is open, coming back on a new day
    // must not replace the screen under it; the replacement follows when the question is closed.
    yesterday->OnAndroidBackButtonPressed();
    ASSERT_TRUE(StepUntil([&] { return Popup(); }, 3));
    comeBack();
    Step(3);
    ASSERT_TRUE(yesterday) << "she is being asked something";
    Popup()->OnAndroidBackButtonPressed();
    EXPECT_EQ(PassPopups().size(), 3) << "two bonuses and a word";
    EXPECT_FALSE(yesterday);
    EXPECT_EQ(HomeScreen::Instance()->property("relationCount").toString(), u"2"_s);
}

TEST_F(DailyTest, WhatComesOnceADayWaitsForHerWhenSheLeavesBeforeIt)
{
    BeThrough();
    const auto leave = [&] { return Open<ScreenBase>(ScreenAddress::MissionScreenAddress) != nullptr; };
    ASSERT_TRUE(OpenHome());
    // Takes the explanation and the first bonus, then leaves with the second bonus still to come.
    EXPECT_EQ(PassPopups(2).size(), 2);
    ASSERT_TRUE(leave());
    ASSERT_TRUE(OpenHome());
    EXPECT_EQ(PassPopups(1).size(), 1) << "the other present of the day";
    // His word is open but not closed when she leaves, so it doesn't count as shown. The next
    // visit brings it again, followed by the last explanation, which makes two.
    EXPECT_TRUE(StepUntil([&] { return dynamic_cast<TodayWordHome *>(Popup()); }));
    ASSERT_TRUE(leave()) << "a message of his took her away";
    ASSERT_TRUE(OpenHome());
    const QStringList told = PassPopups();
    ASSERT_EQ(told.size(), 2);
    EXPECT_TRUE(told[0].contains(u"見上げてみて"_s)) << told[0].toStdString();
    ASSERT_TRUE(OpenHome());
    EXPECT_EQ(PassPopups(), QStringList());
}

TEST_F(DailyTest, WhatCannotBeShownIsPassedOver)
{
    BeThrough();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    PassPopups();
    // Clears what the first pass stored under this key, so that it has no say in which of the
    // calls below show a dialog.
    Hers::Delete(u"ShownToday"_s);
    using Day = Api::LoginbonusResponseDataBonusHistory;
    const auto history = [](int bonus, int day) {
        Array<Day> days;
        days.push_back({bonus, 1, 0, 0, day});
        return days;
    };
    Array<Array<Day>> bonuses;
    // Only one bonus and one word are expected to show. An empty history, an unknown bonus and the
    // days 0 and 11 must be passed over without stopping those that follow.
    for (const auto &days : {Array<Day>(), history(77, 1), history(1, 11), history(1, 0), history(1, 2)}) bonuses.push_back(days);
    int ended = 0;
    home->Start([&]() -> Task {
        co_await LoginBonusDialog::ShowAll(home, bonuses);
        co_await TodayWordHome::ShowAll(home, {0, 999, 2}, false);
        // Reached only when both coroutines have returned, so an entry that can't be shown must
        // not leave them waiting.
        ++ended;
    });
    const QStringList told = PassPopups();
    EXPECT_EQ(told.size(), 2) << told.join(u" | "_s).toStdString();
    EXPECT_EQ(ended, 1);
}

TEST_F(DailyTest, WhateverTheyLackTheyAllComeAndTheHomeIsHers)
{
    SoundManager sounds; // else no voice is asked for
    BeThrough();
    // The first round runs without indexes, the second with them but with /tutorial/update
    // failing. Neither lack may cost a popup or leave the home blocked.
    for (const bool found : {false, true}) {
        if (found) {
            LoadIndexes(); // no picture and no voice could be found before
            Fault(u"/tutorial/update status=500"_s);
            Do(u"clock +1d"_s);
            Do(u"set tutorial_steps=[100,101,102]"_s);
            // Both lists of steps go back to the first three. Otherwise the explanations closed in
            // the first round would count as done and only three popups would come.
            PlayerDataManager::DefinitionTutorial = {Enums::TutorialStep(100), Enums::TutorialStep(101), Enums::TutorialStep(102)};
        }
        HomeScreen *home = OpenHome();
        ASSERT_TRUE(home);
        EXPECT_EQ(PassPopups().size(), 5);
        EXPECT_EQ(!sounds.GetCueNames(u"word01"_s).isEmpty(), found);
        int clicks = 0;
        // A counted click shows that no closed dialog still lies over the button and catches the
        // tap.
        home->findChild<AnimatedButton *>(u"storeButton"_s)->OnClick.Add(home, [&] { ++clicks; }, 1);
        Tap("storeButton");
        EXPECT_EQ(clicks, 1);
    }
}

TEST_F(DailyTest, TheStampComesDownOnceAndHoldsTheCardUntilThen)
{
    SoundManager sounds;
    QStringList heard;
    sounds.OnStartPlaying.Add(&sounds, [&](const QString &, const QString &cue, Enums::SoundType) { heard << cue; });
    bool loaded = false;
    sounds.PreloadCueSheetsGlobalAudio({{GlobalVariables::MainGameSEFileOnStorage, Enums::SoundType::SoundFX, true,
                                         AudioHolder::ContentType::Local, GlobalVariables::PathToLocalSE}},
                                       [&] { loaded = true; });
    ASSERT_TRUE(StepUntil([&] { return loaded; }));
    BeThrough();
    // Steps 8 and 9 count the two explanations as done and word id 0 gives no word, so the loop
    // below meets just the two bonuses.
    Do(u"set tutorial_steps=[100,101,102,8,9] boyfriends.0.todays_word_id=0"_s);
    PlayerDataManager::DefinitionTutorial.push_back(Enums::TutorialStep::TodayWord);
    PlayerDataManager::DefinitionTutorial.push_back(Enums::TutorialStep::IllBoy);
    ASSERT_TRUE(OpenHome());
    for (const double skipAfter : {.5, 1.5}) { // before the stamp, and while it comes down
        SCOPED_TRACE(skipAfter);
        heard.clear();
        ASSERT_TRUE(StepUntil([&] { return Popup() && Popup()->Interactable(); }, 4));
        const Ref<UIBase> bonus(Popup());
        Step(skipAfter);
        bonus->OnAndroidBackButtonPressed();
        Step(.05);
        EXPECT_TRUE(bonus->Interactable()) << "the back key waits for the stamp";
        Click(u"AnimationSkip"_s);
        Step(2.5);
        // Skipping must neither swallow the stamp's sound nor play it a second time, whether the
        // stamp had started or not.
        EXPECT_EQ(heard.count(u"10_se_login_bonus"_s), 1) << heard.join(u' ').toStdString();
        ASSERT_TRUE(bonus);
        bonus->OnAndroidBackButtonPressed();
        EXPECT_TRUE(StepUntil([&] { return !bonus; }, 3));
    }
    sounds.UnloadAllCueSheets();
}
