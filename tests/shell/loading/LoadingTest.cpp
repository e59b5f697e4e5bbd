#include "common/GlobalVariables.h"
#include "masterdata/MasterDataDeserializer.h"
#include "shell/loading/LoadingScreenMain.h"
#include "shell/loading/LoadingScreenTips.h"
#include "shell/screens/ScreenManager.h"
#include "support/Harness.h"

using Drov::Enums::LoadingScreenType;

struct LoadingTest : Harness {
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    Drov::ScreenManager manager{*canvas, templates};

    void Frames(int count)
    {
        while (count-- > 0) Frame();
    }
    ~LoadingTest() override
    {
        GlobalVariables::SelectedBoyfriendId = [] { return -1; };
    }
    LoadingScreenMain *Add(LoadingScreenType type) { return dynamic_cast<LoadingScreenMain *>(manager.AddLoadingIndicator(type)); }
    static void Publish(const QByteArray &tips)
    {
        QString error;
        ASSERT_TRUE(
            Drov::MasterDataDeserializer::DeserializeAll(R"({"data":{"version":"1","master":{"mst_tips":[)" + tips + "]}}}", &error))
            << error.toStdString();
    }
};

TEST_F(LoadingTest, ProgressIsShownOnceThereIsAny)
{
    auto *loading = Add(LoadingScreenType::FullScreen);
    ASSERT_TRUE(loading);
    Frames(3);
    EXPECT_FALSE(Find("loadingPercent"));
    struct {
        float done, total;
        const char *text;
    } cases[] = {{512, 2048, "25.0%"}, {3000, 2048, "100.0%"}, {0, 2048, "0.0%"}, {5, 0, "0.0%"}};
    for (const auto &[done, total, text] : cases) {
        loading->ShowLoadingProgress(done, total);
        ASSERT_TRUE(Find("loadingPercent"));
        EXPECT_EQ(Find("loadingPercent")->property("text").toString(), text);
    }
}

TEST_F(LoadingTest, AQuickChangeNeverFlashesTheFullScreen)
{
    struct Below : Drov::ScreenBase {
        using ScreenBase::ScreenBase;
        int Taps = 0;
        void mousePressEvent(QMouseEvent *) override { ++Taps; }
    } below(canvas->Stage());
    below.setAcceptedMouseButtons(Qt::LeftButton);
    Click(&below);
    EXPECT_EQ(below.Taps, 1);
    const auto add = [&] {
        auto *loading = Add(LoadingScreenType::FullScreen);
        Step(.9);
        return loading;
    };
    EXPECT_EQ(add()->opacity(), 1) << "below nothing it has to cover";
    manager.ShowingScreenList = {&below};
    EXPECT_EQ(add()->opacity(), 1) << "over a cover as well";
    manager.DestroyAllLoadingScreen();

    auto *loading = add();
    EXPECT_EQ(loading->opacity(), 0);
    Click(&below);
    EXPECT_EQ(below.Taps, 1) << "the input is covered at once";
    Step(.5);
    EXPECT_EQ(loading->opacity(), 1) << "the next screen takes its time";
    manager.DestroyAllLoadingScreen();

    loading = add();
    loading->ShowLoadingProgress(1, 2);
    EXPECT_EQ(loading->opacity(), 1);
    manager.DestroyAllLoadingScreen();

    Add(LoadingScreenType::Icon);
    EXPECT_EQ(add()->opacity(), 0) << "the small sign covers nothing";
    manager.DestroyAllLoadingScreen();
    Add(LoadingScreenType::Tips);
    EXPECT_EQ(add()->opacity(), 1) << "tips are there to be read";
    manager.DestroyAllLoadingScreen();
    below.IsLocalScreen = true;
    EXPECT_EQ(add()->opacity(), 1) << "the title leads to a long load";
    manager.ShowingScreenList.clear();
}

TEST_F(LoadingTest, ThePetIsHis)
{
    for (const auto &[boyfriend, frame] : {std::pair(1, "tips_01_01_"), std::pair(2, "tips_02_01_")}) {
        GlobalVariables::SelectedBoyfriendId = [id = boyfriend] { return id; };
        Add(LoadingScreenType::FullScreen);
        Frames(3);
        const auto *pet = window.findChild<LoadingScreenRunningAnimalAnimtion *>();
        ASSERT_TRUE(pet);
        EXPECT_TRUE(pet->Frames().value(0).contains(frame));
        manager.DestroyAllLoadingScreen();
        Step(.3); // it fades
    }
}

TEST_F(LoadingTest, ThePetWaitsOutOfSightUntilHeIsKnown)
{
    bool wait = true;
    LoadingScreenRunningAnimalAnimtion::WaitForBoyfriend = [&] { return wait; };
    Add(LoadingScreenType::FullScreen);
    Frames(5);
    auto *pet = window.findChild<LoadingScreenRunningAnimalAnimtion *>();
    EXPECT_TRUE(pet->Frames().isEmpty());
    GlobalVariables::SelectedBoyfriendId = [] { return 2; };
    wait = false;
    Frames(2);
    EXPECT_TRUE(pet->Frames().value(0).contains("tips_02"));
    LoadingScreenRunningAnimalAnimtion::WaitForBoyfriend = [] { return false; };
}

TEST_F(LoadingTest, TheFullScreenTakesItsTipsWithIt)
{
    Add(LoadingScreenType::FullScreen);
    Add(LoadingScreenType::Tips);
    manager.DestroyLoadingScreensByType(LoadingScreenType::FullScreen);
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
}

TEST_F(LoadingTest, TipsTurnAndATapBringsTheNext)
{
    Publish(R"({"id":1,"title":"one","description":"1"},{"id":2,"title":"two","description":"2"})");
    Add(LoadingScreenType::Tips);
    Frames(3);
    auto *tips = window.findChild<LoadingScreenTips *>();
    ASSERT_TRUE(tips);
    EXPECT_EQ(tips->TipHeading(), "two"); // never the first row to begin with
    Step(4);
    Click(Find("tipCard"));
    Frames(2);
    EXPECT_EQ(tips->TipHeading(), "one");
    Step(4); // the tap has set the clock back
    EXPECT_EQ(tips->TipHeading(), "one");
    Step(2.2);
    EXPECT_EQ(tips->TipHeading(), "two");
}

TEST_F(LoadingTest, FewTipsStillEnd)
{
    for (const auto &[rows, heading] : {std::pair(R"({"id":1,"title":"only","description":"1"})", "only"), std::pair("", "")}) {
        Publish(rows);
        Add(LoadingScreenType::Tips);
        Frames(3);
        auto *tips = window.findChild<LoadingScreenTips *>();
        tips->RandomTips();
        EXPECT_EQ(tips->TipHeading(), heading);
        manager.DestroyAllLoadingScreen();
        Step(.3); // it fades
    }
}

TEST_F(LoadingTest, TheSmallSignCountsItsDots)
{
    Add(LoadingScreenType::Icon);
    Frames(2);
    QStringList seen;
    for (int i = 0; i < 5; ++i, Step(.25)) seen << Find("connectingText", window.contentItem())->property("text").toString();
    EXPECT_EQ(seen, QStringList({"通信中", "通信中.", "通信中..", "通信中...", "通信中"}));
}
