// The default connect step with everything behind it: the client, the local server, the banner.
#include "home/HomeTest.h"
#include "shell/toasts/AppToastManager.h"

TEST_F(HomeTest, AConnectingScreenBringsToastsAndTheEndOfTheYamiMode)
{
    // Brings the user into the mode in the order the server needs: money and affection come from
    // the commands, then the purchase, then its data goes to the local player. The clock moves on
    // last, so the mode has run out on the server while the player still counts as being in it.
    Meet();
    Do(u"did vuro 50"_s);
    Do(u"set love=9000"_s);
    Api::Endpoint<Api::YamimodeBuyRequest> buy;
    buy.Request.mst_yami_mode_effect_id = 1;
    ASSERT_TRUE(Call(buy) && buy.Ok());
    player->SetIllBoyData(*buy.Response.data->boyfriend);
    ASSERT_TRUE(player->IsOnIllBoy.Get());
    Do(u"clock +60d"_s);

    ScreenBase screen;
    bool connected = false;
    manager.Start([&]() -> Task {
        // The toasts are prepared before the connect step, which asks for them.
        co_await AppToastManager::InitializeAsync();
        co_await screen.OnConnect({});
        connected = true;
    });
    ASSERT_TRUE(StepUntil([&] { return connected; }));
    // Nobody touched the local player since the purchase, so the connect step itself must have
    // ended the mode.
    EXPECT_FALSE(player->IsOnIllBoy.Get());
    EXPECT_TRUE(FindText(u"有効期間が終了しました"_s));
    EXPECT_FALSE(FindText(u"解放アイテム名"_s));
    EXPECT_TRUE(StepUntil([&] { return Find(u"toastText"_s); }));
    EXPECT_FALSE(Find(u"toastText"_s)->property("text").toString().isEmpty());

    Step(.5);
    Tap("rightButton"); // to the store
    EXPECT_TRUE(StepUntil([&] { return !manager.SearchForScreenInList(ScreenTypes::Store).empty(); }));
}
