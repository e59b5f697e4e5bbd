/*
 * Checks how ScreenManager accepts requests, leads screens through their steps, and recovers when
 * one fails or is cut short. The templates come from ShellTest, whose recording screens write each
 * step into a shared log. RecordingScreen::ConnectFrames stretches the connecting phase, so that a
 * test can step in halfway. Requests are limited to one in two frames, which is why many tests let
 * frames pass before they ask again.
 */
#include "shell/screens/ShellTest.h"

using namespace Drov;
using namespace Qt::StringLiterals;
using Enums::LoadingScreenType;

TEST_F(ShellTest, TakesOneRequestInTwoFrames)
{
    EXPECT_TRUE(manager.ShowScreen(u"A"_s));
    EXPECT_FALSE(manager.ShowScreen(u"B"_s));
    Frame();
    // One frame after A is still too early; after the second, C is accepted. The refused B must
    // not be kept for later, so the log has only A and C.
    EXPECT_FALSE(manager.ShowScreen(u"B"_s));
    Frame();
    EXPECT_TRUE(manager.ShowScreen(u"C"_s));
    Frames(10);
    EXPECT_EQ(RecordingScreen::Log.filter(u" connected"_s), (QStringList{u"A connected"_s, u"C connected"_s}));

    manager.SystemErrorPopupBeingShown = [] { return true; };
    EXPECT_FALSE(manager.ShowScreen(u"B"_s));
    manager.SystemErrorPopupBeingShown = [] { return false; };
    Frame();
    // The popup refused B, yet that attempt restarted the two frames. The footer gets through in
    // the same frame.
    EXPECT_FALSE(manager.ShowScreen(u"B"_s)) << "a request that the popup stopped still counts";
    EXPECT_TRUE(manager.ShowFooter(u"TestFooter"_s)) << "footers are free of the rule";
}

TEST_F(ShellTest, LeadsAScreenThroughItsStepsInOrder)
{
    auto &log = RecordingScreen::Log;
    manager.OnScreenBeginLoading.Add(nullptr, [&](const QString &name, const QString &note) { log << u"begin %1 %2"_s.arg(name, note); });
    manager.OnBeforeScreenShown.Add(nullptr, [&](ScreenBase *screen, const QString &) { log << u"before "_s + screen->PrefabName; });
    manager.OnAftrerScreenShown.Add(nullptr, [&](ScreenBase *, const QString &note) { log << u"after "_s + note; });
    Show(u"A"_s);
    // Forgets the steps of A's own way in; only its unload belongs to the change to B.
    log.clear();
    // The address is reported as given when loading begins, but leads to the template B, whose
    // instance is called B(Clone).
    manager.ShowScreen(u"screens/B.screen"_s, {},
                       [&](ScreenBase *screen) { log << u"callback"_s + (screen->AllowBackButton ? u" with back"_s : u""_s); });
    Frames(10);
    // The old screen unloads before the new one connects, and the caller's callback runs after the
    // screen's own show step but before the general event.
    EXPECT_EQ(log, (QStringList{u"begin screens/B.screen Screen"_s, u"A unload"_s, u"B connect"_s, u"B connected"_s, u"before B(Clone)"_s,
                                u"B show"_s, u"callback with back"_s, u"after Screen"_s}));
    ASSERT_EQ(manager.ShowingScreenList.size(), 1u);
    EXPECT_EQ(manager.ShowingLastScreen()->CommonDialogParent->size(), canvas->size());
}

TEST_F(ShellTest, AScreenTakesThePlaceOfAllBeforeItUnlessItLiesOverThem)
{
    Show(u"A"_s);
    manager.ShowFooter(ScreenAddress::TestFooterAddress);
    Frames(8);
    // While this is set, the new screen leaves the older screen and the footer in place. Once it
    // is cleared, B removes them both.
    RecordingScreen::Over = true;
    Show(u"Other"_s);
    EXPECT_EQ(manager.ShowingScreenList.size(), 2u);
    EXPECT_EQ(manager.ShowingFooterList.size(), 1u);
    RecordingScreen::Over = false;
    auto *b = Show(u"B"_s);
    EXPECT_EQ(manager.ShowingScreenList, std::vector{b});
    EXPECT_TRUE(manager.ShowingFooterList.empty());

    // Long enough for A to be still connecting when C is asked for. A must then never enter the
    // list of shown screens, even after its frames are over.
    RecordingScreen::ConnectFrames = 20;
    manager.ShowScreen(u"A"_s);
    Frames(4); // still connecting
    auto *c = Show(u"C"_s);
    EXPECT_EQ(manager.ShowingScreenList, std::vector{c});
}

TEST_F(ShellTest, GivesTheOldScreenBackWhenATemplateFails)
{
    // The unknown property makes this template fail when it is built, while "Missing" was never
    // added. Both must lead back to the old screen in the same way.
    AddTemplate(u"Broken"_s, u"RecordingScreen { nonsense: 1 }"_s);
    auto *old = static_cast<RecordingScreen *>(Show(u"A"_s));
    for (const QString &name : {u"Broken"_s, u"Missing"_s}) {
        bool told = false;
        manager.AddLoadingIndicator(LoadingScreenType::FullScreen);
        // The request itself is accepted, as the failure shows only later. It then comes through
        // the last callback, and the one for a shown screen must not run.
        EXPECT_TRUE(manager.ShowScreen(name, {}, [](ScreenBase *) { ADD_FAILURE(); }, [&] { told = true; }));
        // The old screen stops as soon as the request is taken, under a cover that hides the
        // change. After the failure both are undone and the indicator is gone.
        EXPECT_FALSE(old->IsShowingScreen());
        EXPECT_TRUE(canvas->IsCovered()) << "its picture stays meanwhile";
        Frames(4);
        EXPECT_TRUE(told);
        EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
        const int before = old->Updates;
        Frame();
        // Exactly one update for one frame: the old screen must neither stand still nor be run
        // twice.
        EXPECT_EQ(old->Updates, before + 1) << "the old screen goes on";
        EXPECT_FALSE(canvas->IsCovered());
    }
    Step(.5);
    Back();
    EXPECT_EQ(RecordingScreen::Log.last(), u"A back"_s);
}

TEST_F(ShellTest, ADroppedRequestTakesOnlyItsOwnIndicatorAway)
{
    manager.AddLoadingIndicator(LoadingScreenType::FullScreen);
    EXPECT_TRUE(manager.ShowScreen(u"A"_s));
    manager.AddLoadingIndicator(LoadingScreenType::FullScreen);
    EXPECT_FALSE(manager.ShowScreen(u"B"_s));
    // The first indicator belongs to the accepted request for A. Dropping B removes one of the
    // two, so A keeps its own.
    EXPECT_EQ(manager.ShowingLoadingScreenList.size(), 1u);
}

TEST_F(ShellTest, EndsEveryRequestOnItsWay)
{
    RecordingScreen::ConnectFrames = 20;
    EXPECT_TRUE(manager.ShowScreen(u"A"_s));
    Frames(4); // connecting
    EXPECT_TRUE(manager.ShowScreen(u"B"_s));
    // Both kinds of pending request are now present: A waits inside its connect step, and B is
    // accepted but has no object yet.
    Frame(); // not yet made
    manager.KillCurrentFinalizeCoroutines();
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    // Twice the connecting time, so a request that survived would have logged "A connected" or a
    // step of B by now.
    Frames(40);
    EXPECT_EQ(RecordingScreen::Log, (QStringList{u"A connect"_s}));
    EXPECT_TRUE(manager.ShowingScreenList.empty());
}

TEST_F(ShellTest, AScreenMayUnloadItselfWhileItConnects)
{
    // Runs inside the connect step, before its first wait. The screen is removed while its own
    // coroutine is active, so neither "connected" nor "show" may follow.
    RecordingScreen::WhenConnecting = [&](RecordingScreen *self) { manager.UnloadScreensByType(ScreenType::Of(self)); };
    for (const bool local : {false, true}) {
        RecordingScreen::Log.clear();
        // Frees the way for the second request, which would otherwise fall within two frames of
        // the first.
        Frames(2);
        EXPECT_TRUE(local ? manager.ShowLocalScreen(u"A"_s) : manager.ShowScreen(u"A"_s));
        Frames(10);
        EXPECT_EQ(RecordingScreen::Log, (QStringList{u"A connect"_s, u"A unload"_s}));
        EXPECT_TRUE(manager.ShowingScreenList.empty());
    }
}

TEST_F(ShellTest, AskingUntilAcceptedGetsThere)
{
    Ref<ScreenBase> shown, none;
    manager.ShowScreen(u"A"_s);
    // Asked in the same frame as A, where a plain ShowScreen would be refused. The waiting form
    // asks again until it is accepted.
    manager.Start([&]() -> Task { shown = co_await manager.ShowScreenAndWait(u"B"_s); });
    Frames(12);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->PrefabName, u"B(Clone)"_s);
    auto failing = manager.Start([&]() -> Task { none = co_await manager.ShowScreenAndWait(u"Missing"_s); });
    Frames(8);
    // A template that does not exist must end the wait with an empty result instead of being asked
    // for without end.
    EXPECT_FALSE(failing.Running());
    EXPECT_FALSE(none);
}

TEST_F(ShellTest, TellsScreensApartByExactClassAndOrdersThem)
{
    RecordingScreen::Over = true;
    // Screens of this type keep the order they were given and are not counted: Other stays at 81,
    // and B gets 1 right after A's 0.
    manager.SkipSortScreenTypeList = {ScreenType::Of<OtherScreen>()};
    auto *a = Show(u"A"_s);
    auto *other = Show(u"Other"_s);
    other->setZ(81);
    auto *b = Show(u"B"_s);
    EXPECT_EQ(manager.SearchForScreenInList(ScreenType::Of<RecordingScreen>()), (std::vector{a, b}));
    EXPECT_EQ(manager.SearchForScreenInList(ScreenType("OtherScreen")), (std::vector{other}));
    EXPECT_EQ((std::vector{a->z(), other->z(), b->z()}), (std::vector{0., 81., 1.}));

    manager.ShowFooter(ScreenAddress::TestFooterAddress);
    Frames(8);
    // Lies above the sorted screens at 0 and 1, but below the 81 that was set by hand.
    EXPECT_EQ(manager.SearchForFootersInList(ScreenType("Drov::TestFooterMain")).at(0)->z(), 80);
    EXPECT_FALSE(b->IsShowingScreen()) << "a footer's request stops the top screen too";

    for (const auto type : {LoadingScreenType::Icon, LoadingScreenType::FullScreen, LoadingScreenType::Tips, LoadingScreenType::FullScreen,
                            LoadingScreenType::None})
        manager.AddLoadingIndicator(type);
    std::vector<double> orders;
    for (ScreenBase *indicator : manager.ShowingLoadingScreenList) orders.push_back(indicator->z());
    // The list keeps the order of adding, but z goes by type: both full screens lie lowest at 90
    // and 91, then Tips at 92 and Icon at 93. None adds nothing, so five requests give four
    // entries.
    EXPECT_EQ(orders, (std::vector{93., 90., 92., 91.}));
}

TEST_F(ShellTest, ShowsTheIconWhileCallsRun)
{
    const auto icons = [&] { return manager.GetLoadingScreenByType(LoadingScreenType::Icon).size(); };
    manager.BeforeConnect();
    EXPECT_EQ(icons(), 0u) << "only where a screen wants it";
    manager.ShowLoadingScreenIfNoneWhenConnects = true;
    manager.AddLoadingIndicator(LoadingScreenType::Tips);
    manager.BeforeConnect();
    manager.BeforeConnect();
    // The tips do not stand in for the icon, and two calls share one.
    EXPECT_EQ(icons(), 1u);
    manager.ShowLoadingScreenIfNoneWhenConnects = false; // switched off during the call
    // The icon goes after a single AfterConnect, although two calls began and the switch is off by
    // now.
    manager.AfterConnect();
    EXPECT_EQ(icons(), 0u);
    manager.ShowLoadingScreenIfNoneWhenConnects = true;
    manager.AddLoadingIndicator(LoadingScreenType::FullScreen);
    manager.BeforeConnect();
    // A full-screen indicator is already there, so the icon is not added.
    EXPECT_EQ(icons(), 0u);
}

TEST(ScreenAddresses, LeadFromFieldToTemplate)
{
    EXPECT_EQ(ScreenAddress::TemplateName(ScreenAddress::FieldValue(u"MainScreenAddress"_s)), u"CanvasMainHome"_s);
    // One field's value equals the name of another field, whose own value is different.
    // TemplateName must therefore not look its argument up as a field: in the third check the
    // value comes back unchanged.
    EXPECT_EQ(ScreenAddress::TutorialTipsBoyfriendDialog, u"TutorialTipsDialog"_s);
    EXPECT_EQ(ScreenAddress::TutorialTipsDialog, u"TutorialTipsDialog_common"_s);
    EXPECT_EQ(ScreenAddress::TemplateName(u"TutorialTipsDialog_common"_s), u"TutorialTipsDialog_common"_s);
    EXPECT_TRUE(ScreenAddress::FieldValue(u"NoSuchField"_s).isNull());
}
