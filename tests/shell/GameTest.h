#pragma once
// A feature as the player has it: its screens on the canvas, the whole client, and the local server behind it.
//
//     using MissionTest = GameTest;
//     TEST_F(MissionTest, ...) { Meet(); auto *screen = Open<MissionScreen>(ScreenAddress::MissionScreenAddress); Tap("getButton"); }
#include "net/Game.h"
#include "shell/Destinations.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/dialogs/SharedDialogs.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"

class GameTest : public Game {
public:
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    ScreenManager manager{*canvas, templates};
    AtlasManagement::AASManager assets;
    AtlasManagement::AtlasManager atlases;
    Deal deals;
    NotificationManager notifications;

    void SetUp() override
    {
        Game::SetUp();
        PlugInDialogs();
        popups.AtTitle = Deal::End;
        api->CallBeforeConnect = [this] { manager.BeforeConnect(); };
        api->CallAfterConnect = [this] { manager.AfterConnect(); };
        manager.SystemErrorPopupBeingShown = [this] { return errors->SystemErrorPopupBeingShown; };
    }
    // What still moves on a screen must not outlast the test.
    void TearDown() override
    {
        manager.KillCurrentFinalizeCoroutines();
        manager.CleanAllGlobalDialogs();
        manager.DestroyAllLoadingScreen();
        manager.DestroyAllScreenAndFooterObjectsFromParents();
        Frame();
        Frame();
        Game::TearDown();
    }
    void LoadIndexes()
    {
        assets.LoadDB();
        ASSERT_TRUE(StepUntil([this] { return assets.HasAllDbLoaded(); }));
    }
    // A new player who has chosen him.
    void Meet(const QString &who = u"oru"_s);
    // A command of the local server.
    void Do(const QString &command)
    {
        QString answer;
        ASSERT_TRUE(server.Command(command, &answer)) << qPrintable(command + u": "_s + answer);
    }
    // None when the way there ended before.
    template<class T> T *Open(const QString &address, DisplayOption option = NewOption())
    {
        Ref<ScreenBase> screen;
        const int titles = popups.Titles();
        Step(.05);
        manager.AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
        manager.ShowScreen(address, option, [&](ScreenBase *shown) { screen = shown; });
        StepUntil([&] { return screen || popups.Titles() > titles; }, 60);
        return dynamic_cast<T *>(screen.Get());
    }
    // The uppermost one.
    UIBase *Dialog() const { return manager.ShowingDialogs().empty() ? nullptr : manager.ShowingDialogs().back().Get(); }
    // A tap to its end, on whatever lies there once no loading screen covers it.
    void Tap(const char *button)
    {
        StepUntil([this] { return Dialog() || manager.GetLoadingScreenByType(Enums::LoadingScreenType::FullScreen).empty(); });
        Click(QString::fromLatin1(button));
        Step(.3);
    }
};
