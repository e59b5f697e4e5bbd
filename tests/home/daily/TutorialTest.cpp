/*
 * Plays the tutorial of the first day from its first step to the last explanation, once for each
 * of two boyfriends. The story and chat screens are replaced by empty ones, and the test calls
 * UpdateTutorial() in their stead, then taps what the overlay offers and watches which screen is
 * asked for. One update is made to fail on the way, and the steps recorded at the end show that
 * this holds nothing up.
 */
#include "home/daily/TodayWordHome.h"
#include "shell/tutorial/TutorialScreen.h"
#include "tests/home/HomeTest.h"

using Enums::TutorialStep;

// The stories and the messenger tell the overlay when their part is done; here the test does.
class TutorialTest : public HomeTest {
public:
    TutorialTest() { DrawEvery = 20; }
    // Asks for the user info anew, so the steps are those in the answer and not the player's own
    // copy.
    QStringList Recorded()
    {
        const auto info = Called<Api::UserInfoRequest>();
        QStringList steps;
        for (const int step : info.Response.data->tutorial_steps) steps << QString::number(step);
        return steps;
    }
    bool Waiting(const char *name)
    {
        // The button alone isn't enough: while a screen is still loading, the overlay may not be
        // ready for a tap.
        return StepUntil([&] { return Find(QString::fromLatin1(name)) && manager.ShowingLoadingScreenList.empty(); }, 20);
    }
    void CloseMessage(const QString &words)
    {
        ASSERT_TRUE(StepUntil([&] { return FindText(words) != nullptr; }, 10)) << words.toStdString();
        Step(.5);
        // Only the first active dialog is closed. Returning at once also ends the walk through a
        // list that closing may change.
        for (const auto &dialog : manager.ShowingDialogs())
            if (dialog && dialog->Active()) return dialog->OnAndroidBackButtonPressed();
    }
    void LeadThrough(const QString &who, const QStringList &steps);
};

void TutorialTest::LeadThrough(const QString &who, const QStringList &steps)
{
    TodayWordHome::PlugIn();
    StandIn({ScreenAddress::StoryAddress, ScreenAddress::ChatScreenAddress});
    Meet(who);
    QStringList asked;
    manager.OnScreenBeginLoading.Add(player, [&](const QString &address, const QString &) { asked << address; }, 1);
    TutorialScreen::Open(TutorialScreen::Own(TutorialStep::Step1));
    ASSERT_TRUE(StepUntil([&] { return asked.contains(ScreenAddress::StoryAddress); }, 20));
    Step(.3);
    auto *overlay = TutorialScreen::Instance();
    ASSERT_TRUE(overlay);

    overlay->UpdateTutorial(TutorialStep::Step1, TutorialStep::Step2);
    ASSERT_TRUE(Waiting("goToChatButton"));
    Step(.7);
    Tap("goToChatButton");
    ASSERT_TRUE(StepUntil([&] { return asked.contains(ScreenAddress::ChatScreenAddress); }, 20));
    ASSERT_TRUE(StepUntil([&] { return manager.ShowingLoadingScreenList.empty(); }, 20));

    Fault(u"/tutorial/update code=30001 message=x once"_s); // it goes on all the same, and is asked for at the next start
    overlay->UpdateTutorial(TutorialStep::Step2, TutorialStep::Step3);
    ASSERT_TRUE(Waiting("tut_itemPanel"));
    for (int bubble = 0; bubble < 2; ++bubble) {
        Step(.5);
        Tap("tutorialDialog");
    }
    ASSERT_TRUE(Waiting("goToStoryButton"));
    EXPECT_FALSE(Find(u"tut_itemPanel"_s));
    // The story's address is still in here from the first step, and the wait below would pass at
    // once if it stayed.
    asked.clear();
    Step(.5);
    Tap("goToStoryButton");
    ASSERT_TRUE(StepUntil([&] { return asked.contains(ScreenAddress::StoryAddress); }, 20));

    ASSERT_TRUE(OpenHome());
    overlay->UpdateTutorial(TutorialStep::Step3, TutorialStep::TodayWord);
    CloseMessage(u"今日のひとこと"_s);
    ASSERT_TRUE(StepUntil([&] { return Find(u"imageBoy"_s) != nullptr; }, 10)) << "his first word";
    Step(.7);
    Click(u"button"_s);
    CloseMessage(u"病み彼氏"_s);
    EXPECT_TRUE(StepUntil([&] { return !TutorialScreen::Instance(); }, 10));
    Step(.3);
    // The step whose update failed is missing: for oru 100, 102, 8 and 9 are recorded, but not
    // 101.
    EXPECT_EQ(Recorded(), steps);
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
}

TEST_F(TutorialTest, LeadsThroughTheFirstDayWithOru) { LeadThrough(u"oru"_s, {u"100"_s, u"102"_s, u"8"_s, u"9"_s}); }
TEST_F(TutorialTest, LeadsThroughTheFirstDayWithIbe) { LeadThrough(u"ibe"_s, {u"200"_s, u"202"_s, u"8"_s, u"9"_s}); }
