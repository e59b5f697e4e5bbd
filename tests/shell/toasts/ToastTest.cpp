/*
 * Checks the banners that report missions, trophies and the like: their order, how long they stay,
 * what holds them back or sends them away, and which replies become banners at all. The fixture
 * starts the screen manager with the toast manager's initialisation and runs four frames, after
 * which Instance() is there. Tests hand a batch to Show and then call Next(), which steps frames
 * until a banner is up, checks its stay and returns its text. A call of Next() therefore uses up
 * one banner.
 */
#include "masterdata/MasterDataDeserializer.h"
#include "records/endpoints/Mission.h"
#include "shell/screens/ShellTest.h"
#include "shell/toasts/AppToastManager.h"
#include "shell/toasts/ToastManager.h"

#include <QTest>

using namespace Drov;
using Kind = MissionRules::ToastKind;

struct ToastTest : ShellTest {
    ToastTest()
    {
        manager.Start([]() -> Task { co_await AppToastManager::InitializeAsync(); });
        Frames(4);
    }
    // A view that is missing and one that is not fully visible both count as not shown.
    bool Shown()
    {
        auto *view = static_cast<AnimatedView *>(Find("toast"));
        return view && view->Visibility() == 1;
    }
    // The text of the next banner, once it has been there for its time.
    QString Next()
    {
        // Gives up after 100 frames of .05, which is 5 seconds of game time. Tests that expect no
        // banner rely on this answer.
        for (int frame = 0; !Shown(); ++frame) {
            if (frame == 100) return "none";
            Frame(.05);
        }
        const QString text = Find("toastText")->property("text").toString();
        const double from = FrameLoop::Get().GameTime();
        while (Shown()) Frame(.05);
        // Three seconds, give or take about three frames, because the loops notice a change only
        // at the next frame.
        EXPECT_NEAR(FrameLoop::Get().GameTime() - from, 3, .16);
        return text;
    }
};

TEST_F(ToastTest, ShowsOneAtATimeByCategoryAndPriority)
{
    auto *toasts = AppToastManager::Instance();
    ASSERT_TRUE(toasts);
    toasts->Show({ToastContext({Kind::Mission, 5, "mission 5", 1}), ToastContext({Kind::Mission, 2, "mission 2", 1}),
                  ToastContext({Kind::Trophy, 9, "a\ntrophy"})});
    // The trophy comes before the missions, although it was given last and has the highest number.
    // Its line break is dropped, so that the text fits on one line.
    EXPECT_EQ(Next(), "atrophy");
    toasts->Show({ToastContext({Kind::Anniversary, 1, "later"})}); // waits behind the first batch
    // Within a category the lower number goes first: 2 before 5, against the order in which they
    // were given.
    EXPECT_EQ(Next(), "mission 2");
    EXPECT_EQ(Next(), "mission 5");
    EXPECT_EQ(Next(), "later");
    EXPECT_EQ(Next(), "none");
}

TEST_F(ToastTest, KeepsAwayWhileItIsHeld)
{
    auto *toasts = AppToastManager::Instance();
    toasts->Show({ToastContext({Kind::Trophy, 1, "first"}), ToastContext({Kind::Trophy, 2, "second"})});
    EXPECT_EQ(Next(), "first");
    toasts->Hold(true);
    // What is held back stays in the queue: nothing for the whole wait, then the second one after
    // the release.
    EXPECT_EQ(Next(), "none");
    toasts->Hold(false);
    EXPECT_EQ(Next(), "second");
    EXPECT_EQ(Next(), "none");

    toasts->Show({ToastContext({Kind::Trophy, 3, "third"})});
    // Two short frames and not Next(), so that the hold falls between the request and the banner's
    // appearing.
    Frame(.05);
    Frame(.05);
    toasts->Hold(true); // it was about to come
    EXPECT_EQ(Next(), "none");
    toasts->Hold(false);
    EXPECT_EQ(Next(), "third");
}

TEST_F(ToastTest, ManyComeFasterAndATouchSendsOneAway)
{
    std::vector<ToastContext> many;
    // Six of one category with the numbers 0 to 5. With so many waiting, a banner stays 1.5
    // seconds and not 3.
    for (int i = 0; i < 6; ++i) many.push_back(ToastContext({Kind::Trophy, i, QString::number(i)}));
    auto *toasts = AppToastManager::Instance();
    toasts->Show(many);
    // Waits for a banner, clicks at a point given in the canvas's own coordinates, and returns how
    // long the banner stayed after that.
    const auto stays = [this](QPointF touch) {
        while (!Shown()) Frame(.05);
        const double from = FrameLoop::Get().GameTime();
        QTest::mouseClick(&window, Qt::LeftButton, {}, canvas->mapToScene(touch).toPoint());
        while (Shown()) Frame(.05);
        return FrameLoop::Get().GameTime() - from;
    };
    struct : QQuickItem {
        void mousePressEvent(QMouseEvent *) override { ++presses; }
        int presses = 0;
    } below;
    below.setAcceptedMouseButtons(Qt::LeftButton);
    // Fills the whole stage below the banner, so a press that the banner does not take is counted
    // here.
    below.setParentItem(canvas->Stage());
    below.setSize(canvas->size());
    EXPECT_NEAR(stays({300, 700}), 1.5, .16); // elsewhere
    EXPECT_EQ(below.presses, 1);
    // The first touch at y 700 missed the banner and went through to the stage. This one at y 100
    // hits it: the banner leaves almost at once, and the count below stays at 1.
    EXPECT_LT(stays({300, 100}), .2);
    EXPECT_EQ(below.presses, 1) << "what sent it away pressed something below, too";
}

TEST_F(ToastTest, LeavesOutWhatNobodyKnows)
{
    QString error;
    ASSERT_TRUE(MasterDataDeserializer::DeserializeAll(
        R"({"data":{"version":"1","master":{"mst_trophies":[{"id":3,"title":"t","content":"first gift"}]}}})", &error))
        << error.toStdString();
    Api::MissionToastResponseData reply;
    // Just the first can be shown: the master data above has no trophy 4, and parade is no kind
    // that is known.
    reply.toast = {{1, "trophy", 3}, {1, "trophy", 4}, {1, "parade", 3}};
    const auto all = ToastContext::All(reply);
    ASSERT_EQ(all.size(), 1u);
    EXPECT_EQ(all[0].MainText, "first gift");
    EXPECT_EQ(all[0].IconSprite.Id(), "UI/toast_icon_trophy");
}

TEST_F(ToastTest, ANewStartReplacesTheBannerAndItsQueue)
{
    AppToastManager::Instance()->Show({ToastContext({Kind::Trophy, 1, "old"})});
    // A Ref turns false once its object is gone, which a plain pointer could not tell.
    const Ref<AppToastManager> old(AppToastManager::Instance());
    manager.Start([]() -> Task { co_await AppToastManager::InitializeAsync(); });
    Frames(4);
    EXPECT_FALSE(old);
    ASSERT_TRUE(AppToastManager::Instance());
    // The old banner was still waiting when the new start came, and it must not pass over into the
    // new queue.
    EXPECT_EQ(Next(), "none");
}

TEST_F(ToastTest, LegacyWordsByKey)
{
    ASSERT_TRUE(ToastManager::Instance());
    EXPECT_EQ(ToastManager::Instance()->GetToastValue("nothing"), "");
    // Made by hand and not the running instance, and still it has its word for copy. A key that
    // nobody knows gives an empty text.
    ToastManager empty;
    EXPECT_EQ(empty.GetToastValue("copy"), "message");
}
