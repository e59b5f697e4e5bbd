/*
 * Plays whole episodes and checks where she stands afterwards, what the server was told and
 * whether her place was kept. Most tests open the home screen first, begin a story through the
 * loader, leaf to its end with ReadOn and wait with Stands for a screen that answers. Others break
 * in halfway, by the back key, a call home or the end of the engine. A place kept in Hers under
 * StoryPlace lets a later start offer to go on.
 */
#include "story/player/ReadingTest.h"
#include "common/Hers.h"
#include "engine/core/AppEvents.h"
#include "shell/toasts/AppToastManager.h"
#include "shell/tutorial/TutorialScreen.h"

TEST_F(ReadingTest, AnEpisodeIsReportedOnceAndLeadsBack)
{
    ASSERT_TRUE(GameTest::Open<ScreenBase>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()));
    ASSERT_TRUE(Open());
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty()) << "nothing covers the first line";
    EXPECT_EQ(manager.ShowingScreenList.size(), 1u);
    EXPECT_TRUE(Story().Parameters()[u"player_name"_s].Text == u"山田"_s) << "her name, not that of the chapter";
    // Another episode is asked for while the first still runs. The call must be ignored, or the
    // names would be filled anew from that chapter.
    loader->LoadMainChpaterByName(1, 1, 2, 34, false, {}, false);
    Step(.5);
    EXPECT_EQ(Story().Parameters()[u"player_name"_s].Text, u"山田"_s) << "no second story over it";

    ASSERT_TRUE(ReadOn());
    EXPECT_TRUE(Stands());
    EXPECT_EQ(Reports(), 1);
    ASSERT_TRUE(Open(true));
    ASSERT_TRUE(ReadOn());
    EXPECT_TRUE(Stands());
    EXPECT_EQ(Reports(), 1) << "it was read already";
}

TEST_F(ReadingTest, WhatSheAchievedIsToldAfterTheStory)
{
    ASSERT_TRUE(GameTest::Open<ScreenBase>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()));
    manager.Start([]() -> Task { co_await AppToastManager::InitializeAsync(); });
    ASSERT_TRUE(Open());
    AppToastManager::Instance()->Show({ToastContext({MissionRules::ToastKind::Trophy, 1, u"first"_s})});
    // The toast has to wait: two seconds pass without it while the story is open, and it comes
    // once the story has ended.
    EXPECT_FALSE(StepUntil([this] { return Find(u"toast"_s); }, 2));
    ASSERT_TRUE(ReadOn());
    EXPECT_TRUE(StepUntil([this] { return Find(u"toast"_s); }));
}

TEST_F(ReadingTest, WhateverFailsSheStandsSomewhere)
{
    ASSERT_TRUE(GameTest::Open<ScreenBase>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()));
    // There is no such episode. A dialog says so, and the home screen below must not have been
    // left for it.
    loader->LoadMainChpaterByName(1, 9, 9, 999, false, {}, false);
    ASSERT_TRUE(StepUntil([this] { return FindText(u"ひらきません"_s) != nullptr; }));
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
    Step(.5);
    Tap("leftButton");
    EXPECT_TRUE(Stands());
    EXPECT_TRUE(ScreenType::Of(manager.ShowingLastScreen()) == ScreenTypes::Home) << "she never left";

    ASSERT_TRUE(Open());
    // Refused once, so the report of the second reading gets through.
    Do(u"fault /story/main/read code=20003 once"_s);
    ASSERT_TRUE(ReadOn());
    // Taken before Stands lets time go on, to be compared with the page on which the second
    // reading resumes.
    const QString last = Page();
    EXPECT_TRUE(Stands()) << "the report was refused";
    EXPECT_EQ(popups.Titles(), 0);

    loader->LoadMainChpaterByName(1, 1, 1, 33, false, {}, false);
    ASSERT_TRUE(StepUntil([this] { return FindText(u"続きから"_s) != nullptr; })) << "she need not read it all again";
    Step(.5);
    Tap("rightButton");
    ASSERT_TRUE(StepUntil([] { return Story().IsRunning() && !Page().isEmpty(); }, 20));
    EXPECT_EQ(Page(), last);
    ASSERT_TRUE(ReadOn());
    EXPECT_TRUE(Stands());
    // Both reports are counted, the refused one and the one that was accepted. Only then is the
    // kept place dropped.
    EXPECT_EQ(Reports(), 2);
    EXPECT_FALSE(Hers::Has(u"StoryPlace:main_story_1_1_1"_s));
}

TEST_F(ReadingTest, NoAnswerIsGivenBeforeItIsSeen)
{
    ASSERT_TRUE(Open());
    Step(.5);
    Tap("menuOpenButton");
    // Skip is set again at each look and leafs on until the story has a choice to offer.
    StepUntil([] {
        Story().SetSkip(true);
        return !Story().property("choices").toList().isEmpty();
    });
    ASSERT_TRUE(StepUntil([this] { return Find(u"choice_0"_s); })) << "the menu makes room";
    const auto answers = [this] { return Find(u"selection"_s); };
    EXPECT_FALSE(answers()->isEnabled());
    // The answers are still locked after .6 and open after a further 1, so a tap meant for the
    // text before cannot choose by accident.
    Step(.6);
    EXPECT_FALSE(answers()->isEnabled()) << "the last one has only just come";
    Step(1);
    Tap("choice_0");
    EXPECT_TRUE(StepUntil([] { return Story().property("choices").toList().isEmpty(); }));
}

TEST_F(ReadingTest, ACallHomeEndsItAtAnyMoment)
{
    ASSERT_TRUE(GameTest::Open<ScreenBase>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()));
    // From 0 frames, before anything has loaded, to 120, so the call home meets the start of a
    // story at many different stages.
    for (const int frames : {0, 1, 2, 3, 4, 6, 10, 30, 120}) {
        loader->LoadMainChpaterByName(1, 1, 1, 33, false, {}, false);
        for (int i = 0; i < frames; ++i) Frame();
        bool home = false;
        transitions.FinalizeAllBeforeGoHome({}, [&] { home = true; });
        ASSERT_TRUE(StepUntil([&] { return home; }, 30)) << frames;
        Step(1);
        EXPECT_TRUE(Story().IsEndScenario()) << frames;
        EXPECT_FALSE(InStoryScreen::Instance()) << frames;
        EXPECT_TRUE(ScreenType::Of(manager.ShowingLastScreen()) == ScreenTypes::Home) << frames;
        EXPECT_TRUE(manager.ShowingLoadingScreenList.empty()) << frames;
        // A round that got far enough may have left a place, and the next start would then ask
        // whether to go on instead of loading.
        SaveStore::Get().DeletePrefix(u"StoryPlace:"_s, Hers::File);
    }
    EXPECT_EQ(Reports(), 0);
}

TEST_F(ReadingTest, SheFindsHerPlaceAgain)
{
    ASSERT_TRUE(Open());
    StepUntil([] {
        Story().SetSkip(true);
        // More than 8 lines must be in the log, so that the place lies well behind the first page.
        return Story().property("log").toList().size() > 8;
    });
    Story().SetSkip(false);
    Step(.1);
    const QString page = Page();
    const auto figures = Story().property("figures");
    const auto said = Story().property("log").toList().size();
    EndStories(); // as if the phone had ended the game
    Step(.1);
    StartStories();

    loader->LoadMainChpaterByName(1, 1, 1, 33, false, {}, false);
    ASSERT_TRUE(StepUntil([this] { return FindText(u"続きから"_s) != nullptr; }));
    Step(.5);
    Tap("rightButton");
    ASSERT_TRUE(StepUntil([] { return !Page().isEmpty(); }, 20));
    EXPECT_EQ(Page(), page);
    // The page alone would not do: the figures on the stage and the log have to return as they
    // were.
    EXPECT_EQ(Story().property("figures"), figures);
    EXPECT_EQ(Story().property("log").toList().size(), said);
    ASSERT_TRUE(ReadOn());
    EXPECT_TRUE(Stands());
    EXPECT_FALSE(Hers::Has(u"StoryPlace:main_story_1_1_1"_s)) << "the next time it begins anew";

    // Her place in the second episode must outlast a full reading of the first, which clears only
    // its own.
    Hers::Save(u"StoryPlace:main_story_1_1_2"_s, QByteArray("there"));
    ASSERT_TRUE(Open(true));
    ASSERT_TRUE(ReadOn());
    EXPECT_TRUE(Stands());
    EXPECT_TRUE(Hers::Has(u"StoryPlace:main_story_1_1_2"_s)) << "that was another story";
}

TEST_F(ReadingTest, ThePrologueLeadsIntoTheChat)
{
    ASSERT_TRUE(GameTest::Open<ScreenBase>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()));
    loader->LoadSubChpaterByName(1, Enums::StoryType::Yami, 1, 1, true, Enums::TutorialStep::OruYamiPrologue, true);
    ASSERT_TRUE(StepUntil([] { return !Page().isEmpty(); }, 20));
    InStoryScreen::Instance()->OnAndroidBackButtonPressed();
    EXPECT_EQ(Story().Status(), ScenarioEngine::Skiplog) << "there is no guide who would answer instead";
    // Put back by hand, since the question about leaving would otherwise stay open over the
    // reading that follows.
    Story().SetStatus(ScenarioEngine::Default);
    ASSERT_TRUE(ReadOn());
    EXPECT_TRUE(Stands());
    EXPECT_TRUE(ScreenType::Of(manager.ShowingLastScreen()) == ScreenTypes::Chat);
}

TEST_F(ReadingTest, TheFirstDayGoesOnAfterItsStory)
{
    TutorialScreen::Open(Enums::TutorialStep::None);
    ASSERT_TRUE(StepUntil([] { return TutorialScreen::Instance() != nullptr; }));
    Step(.5);
    loader->LoadMainChpaterByName(1, 1, 2, 34, true, Enums::TutorialStep::Step3, true);
    ASSERT_TRUE(StepUntil([] { return !Page().isEmpty(); }, 20));
    EXPECT_TRUE(TutorialScreen::Instance()) << "the guide stays over the story";
    Story().SetStatus(ScenarioEngine::Backlog);
    InStoryScreen::Instance()->OnAndroidBackButtonPressed();
    EXPECT_EQ(Story().Status(), ScenarioEngine::Default) << "the log closes first";
    ASSERT_TRUE(ReadOn());
    ASSERT_TRUE(StepUntil([this] { return FindText(u"プレゼントBOXに"_s) != nullptr; }, 20));
    // The gift box dialog lies over the home screen, so home is looked up in the list and not
    // taken as the last screen.
    EXPECT_TRUE(ScreenType::Of(manager.SearchForScreenInList(ScreenTypes::Home).at(0)) == ScreenTypes::Home);
    Step(.5);
    Tap("leftButton");
    EXPECT_TRUE(StepUntil([this] { return !server.Requests(u"/tutorial/update"_s).isEmpty(); }));
}

TEST_F(ReadingTest, AQuestionOfTheStoryGoesWithIt)
{
    ASSERT_TRUE(Open());
    StepUntil([] {
        Story().SetSkip(true);
        const auto choices = Story().property("choices").toStringList();
        // Takes the last answer until 教える is on offer, then the first. With two other choices it
        // picks 1; with none it passes -1, as ReadOn does.
        Story().Choose(choices.contains(u"教える"_s) ? 0 : int(choices.size()) - 1);
        return choices.contains(u"教える"_s);
    });
    ASSERT_TRUE(StepUntil([this] { return FindText(u"自宅エリアに"_s) != nullptr; }));
    const QString page = Page();
    Step(1);
    EXPECT_EQ(Page(), page) << "the story waits";
    bool home = false;
    transitions.FinalizeAllBeforeGoHome({}, [&] { home = true; });
    ASSERT_TRUE(StepUntil([&] { return home; }, 30));
    Step(.5);
    // The question belongs to the story: it goes when the story goes, and no address is sent.
    EXPECT_FALSE(FindText(u"自宅エリアに"_s));
    EXPECT_EQ(server.Requests(u"/user/address"_s).size(), 0);
}

// The back key closes what lies over the story before it asks her whether she wants to leave.
TEST_F(ReadingTest, TheBackKeyNeverLosesHerPlace)
{
    ASSERT_TRUE(Open());
    auto *screen = InStoryScreen::Instance();
    // Each of these states takes one press to close and leads back to Default, with the story
    // untouched.
    for (const auto status : {ScenarioEngine::Backlog, ScenarioEngine::HideMessageWindow, ScenarioEngine::Skiplog}) {
        Story().SetStatus(status);
        screen->OnAndroidBackButtonPressed();
        EXPECT_EQ(Story().Status(), ScenarioEngine::Default);
    }
    // Nothing lies over the story any more, so this press only asks. The story still runs until
    // okButton is tapped.
    screen->OnAndroidBackButtonPressed();
    Step(.5);
    EXPECT_TRUE(Story().IsRunning());
    Tap("okButton");
    EXPECT_TRUE(Stands());
    EXPECT_EQ(Reports(), 1) << "what she leaves by herself counts as read";
}
