#pragma once
// The home as the player has it: screens on the canvas, the whole client, and the local server behind it.
#include "home/EtcScreenMain.h"
#include "home/HomeScreen.h"
#include "net/Game.h"
#include "records/endpoints/Account.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/footer/FooterScreen.h"
#include "shell/screens/ScreenManager.h"

class HomeTest : public Game {
public:
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    ScreenManager manager{*canvas, templates};
    AtlasManagement::AASManager assets;
    AtlasManagement::AtlasManager atlases;

    void SetUp() override
    {
        Game::SetUp();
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
    void Meet(const QString &who = u"oru"_s)
    {
        ASSERT_TRUE(Play());
        Api::Endpoint<Api::UserSetupRequest> setup;
        setup.Request.first_name = u"山田"_s;
        setup.Request.last_name = u"花"_s;
        setup.Request.birthday = u"03-07"_s;
        setup.Request.cap_name = who;
        ASSERT_TRUE(Call(setup));
        ASSERT_TRUE(setup.Ok());
        bool known = false, loaded = false;
        player->Start([&]() -> Task {
            co_await player->UMLoadAndCacheCoroutine({}, &known);
            loaded = true;
        });
        ASSERT_TRUE(StepUntil([&] { return loaded; }, 60));
        ASSERT_TRUE(known);
    }
    void Do(const QString &command)
    {
        QString answer;
        ASSERT_TRUE(server.Command(command, &answer)) << qPrintable(command + u": "_s + answer);
    }
    // None when the way there ended before.
    template<class T> T *Open(const QString &address, DisplayOption option)
    {
        Ref<ScreenBase> screen;
        const int titles = popups.Titles();
        Step(.05);
        manager.AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
        manager.ShowScreen(address, option, [&](ScreenBase *shown) { screen = shown; });
        StepUntil([&] { return screen || popups.Titles() > titles; }, 60);
        return dynamic_cast<T *>(screen.Get());
    }
    HomeScreen *OpenHome() { return Open<HomeScreen>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()); }
    // A tap to its end, on whatever lies there.
    void Tap(const char *button)
    {
        Click(QString::fromLatin1(button));
        Step(.3);
    }
};
