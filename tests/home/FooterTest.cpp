/*
 * Checks the tab bar that comes with the home screen: its badges, its place against loading
 * screens and dialogs, how long it lives and what a tap on it does. The tests call Meet before
 * they open the home, then move time on in steps and look at the state in between. Several checks
 * fall in the middle of a movement, so the step lengths matter. Where a footer may be destroyed, a
 * Ref to it tells whether it has gone.
 */
#include "HomeTest.h"

#include "engine/canvas/InputShield.h"
#include "shell/dialogs/CommonDialogUIType1.h"

TEST_F(HomeTest, TheFooterKeepsWhatItIsNotTold)
{
    Meet();
    ASSERT_TRUE(OpenHome());
    auto *footer = FooterScreen::Instance();
    FooterDisplayOption option;
    option.newStories = 100;
    option.newMessages = 1;
    footer->Init(option);
    Frame();
    EXPECT_TRUE(FindText(u"99+"_s, Find(u"tab_story"_s)));

    // newStories is not set here, so the 99+ from the first Init has to stay, while 5 messages
    // replace 1. The calling screen is the store, yet the status stays Home.
    FooterDisplayOption later;
    later.newMessages = 5;
    later.CalledFromScreenType = ScreenTypes::Store;
    footer->Init(later);
    Frame();
    EXPECT_TRUE(FindText(u"99+"_s, Find(u"tab_story"_s)));
    EXPECT_TRUE(FindText(u"5"_s, Find(u"tab_chat"_s)));
    EXPECT_EQ(footer->footerStatus, FooterScreen::Status::Home);
}

TEST_F(HomeTest, TheLoadingStaysUntilTheHomeIsReady)
{
    Meet();
    manager.AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    ASSERT_TRUE(manager.ShowScreen(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()));
    const auto ready = [] { return HomeScreen::Instance() && HomeScreen::Instance()->property("entered").toBool(); };
    int withTabs = 0;
    // A failure also returns true, so the wait ends at the first one instead of reporting it again
    // at each step.
    ASSERT_TRUE(StepUntil([&] {
        if (ready()) return true;
        withTabs += FooterScreen::Instance() != nullptr;
        EXPECT_FALSE(manager.ShowingLoadingScreenList.empty()) << "an unfinished home with a tab bar that takes taps";
        return testing::Test::HasFailure();
    }));
    // Without steps that had a tab bar but no finished home, the check above would say nothing
    // about taps.
    EXPECT_GT(withTabs, 1) << "the tab bar comes before the home is ready";
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
}

TEST_F(HomeTest, TheTabBarStaysBelowTheDialogsOfItsScreen)
{
    Meet();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    Step(.6);
    const auto below = [&] {
        EXPECT_FALSE(FooterScreen::Instance()->property("aside").toBool());
        return InputShield::Covers(Find(u"tab_etc"_s));
    };
    const auto show = [&](bool kept) {
        auto option = NewOption<CommonDialogUIType1::MessageDialogDisplayOption>(home);
        option->DestroyAfterClosed = !kept;
        const Ref<UIBase> dialog(manager.CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option, home->CommonDialogParent));
        Step(.6);
        return dialog;
    };
    // The first check in each round also shows that the dialog before it has let go of the bar,
    // whether it was kept or destroyed.
    for (const bool kept : {true, false, true}) {
        SCOPED_TRACE(kept ? "a dialog that is kept after closing" : "one that goes");
        EXPECT_FALSE(below());
        const auto dialog = show(kept);
        EXPECT_TRUE(below());
        // Hiding the bar and bringing it back must not lift it above the open dialog.
        manager.IsActiveFooterByType(ScreenTypes::Footer, false); // hidden for a while
        manager.IsActiveFooterByType(ScreenTypes::Footer, true);
        Frame();
        EXPECT_TRUE(below());
        dialog->Hide();
        Step(.6);
    }
    // The screen goes while its dialog is up: the tab bar is the next one's, too.
    const Ref<FooterScreen> footer(FooterScreen::Instance());
    show(true);
    manager.UnloadScreensByType(ScreenTypes::Home);
    Frame();
    EXPECT_TRUE(footer && footer->isVisible());
    home = OpenHome();
    ASSERT_TRUE(home);
    show(true);
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    Frame();
    EXPECT_FALSE(footer);
}

TEST_F(HomeTest, TheTabBarLeavesTogetherWithItsScreen)
{
    Meet();
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    Step(.6);
    const Ref<FooterScreen> footer(FooterScreen::Instance());
    home->OpenMissions();
    // The bar must stay as long as the canvas is covered; only after that may it go, and then
    // soon.
    ASSERT_TRUE(StepUntil([&] {
        if (!canvas->IsCovered()) return true;
        EXPECT_TRUE(footer && !footer->property("aside").toBool()) << "the home's picture is bare beneath it";
        return testing::Test::HasFailure();
    }));
    EXPECT_TRUE(StepUntil([&] { return !footer; }, 1));
}

TEST_F(HomeTest, ATabThatLeadsNowhereLeavesHerWhereSheIs)
{
    Meet();
    ASSERT_TRUE(OpenHome());
    Step(.6);
    auto *footer = FooterScreen::Instance();
    // Looks at .25, while the tap is still under way and must hold the lock, then lets .9 pass in
    // all.
    const auto tap = [&](const char *tab) {
        Click(QString::fromLatin1(tab));
        Step(.25);
        EXPECT_TRUE(canvas->Locks()->Locked()) << "a second tap must not start another way";
        Step(.65);
    };
    // With an error popup reported, the tap must start no loading and leave the status at Home.
    // The same tap works afterwards, so nothing stayed locked.
    manager.SystemErrorPopupBeingShown = [] { return true; };
    tap("tab_etc");
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
    EXPECT_EQ(footer->footerStatus, FooterScreen::Status::Home);
    manager.SystemErrorPopupBeingShown = [] { return false; };

    tap("tab_etc");
    ASSERT_TRUE(
        StepUntil([&] { return dynamic_cast<EtcScreenMain *>(manager.ShowingLastScreen()) && manager.ShowingLoadingScreenList.empty(); }));
    EXPECT_EQ(footer->footerStatus, FooterScreen::Status::Etc);
    Step(.6);

    // The footer may go in the middle of a tap.
    Click(u"tab_home"_s);
    // .2 lies before the .25 at which tap() finds the lock held, so the footer is destroyed in the
    // middle of the tap. The lock must be free again by .5.
    Step(.2);
    manager.DestroyAllFooters();
    Step(.3);
    EXPECT_FALSE(canvas->Locks()->Locked());
}
