#include "HomeTest.h"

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

    FooterDisplayOption later;
    later.newMessages = 5;
    later.CalledFromScreenType = ScreenTypes::Store;
    footer->Init(later);
    Frame();
    EXPECT_TRUE(FindText(u"99+"_s, Find(u"tab_story"_s)));
    EXPECT_TRUE(FindText(u"5"_s, Find(u"tab_chat"_s)));
    EXPECT_EQ(footer->footerStatus, FooterScreen::Status::Home);
}

TEST_F(HomeTest, ATabThatLeadsNowhereLeavesHerWhereSheIs)
{
    Meet();
    ASSERT_TRUE(OpenHome());
    Step(.6);
    auto *footer = FooterScreen::Instance();
    const auto tap = [&](const char *tab) {
        Click(QString::fromLatin1(tab));
        Step(.5);
        EXPECT_TRUE(canvas->Locks()->Locked()) << "a second tap must not start another way";
        Step(.4);
    };
    manager.SystemErrorPopupBeingShown = [] { return true; };
    tap("tab_etc");
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
    EXPECT_EQ(footer->footerStatus, FooterScreen::Status::Home);
    manager.SystemErrorPopupBeingShown = [] { return false; };

    tap("tab_petcamera"); // still being built
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
    EXPECT_EQ(footer->Tab(), FooterScreen::HomeTab);
    manager.CleanAllGlobalDialogs();
    Frame();

    tap("tab_etc");
    ASSERT_TRUE(
        StepUntil([&] { return dynamic_cast<EtcScreenMain *>(manager.ShowingLastScreen()) && manager.ShowingLoadingScreenList.empty(); }));
    EXPECT_EQ(footer->footerStatus, FooterScreen::Status::Etc);
    Step(.6);

    // The footer may go in the middle of a tap.
    Click(u"tab_home"_s);
    Step(.2);
    manager.DestroyAllFooters();
    Step(.3);
    EXPECT_FALSE(canvas->Locks()->Locked());
}
