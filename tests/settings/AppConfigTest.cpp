/*
 * Runs the settings page against the local server and compares what the page holds as unsaved,
 * what the player data says and how many requests have gone out. Volumes and passwords are set by
 * calls on the screen, buttons by taps, and Answer deals with the dialogs that follow. Enter comes
 * first in each test, because screen is null until then.
 */
#include "settings/AppConfigScreen.h"

#include "engine/services/Device.h"
#include "net/PlayerDataManager.h"
#include "shell/GameTest.h"

class AppConfigTest : public GameTest {
public:
    using Player = PlayerDataManager;
    AppConfigScreen *screen = nullptr;

    void Enter()
    {
        Meet();
        screen = Open<AppConfigScreen>(ScreenAddress::AppConfigScreenAddress);
        ASSERT_TRUE(screen);
    }
    void Answer(const char *button)
    {
        ASSERT_TRUE(StepUntil([&] { return Find(QString::fromLatin1(button)) != nullptr; }));
        Step(.5);
        Tap(button);
        Step(.5);
    }
};

TEST_F(AppConfigTest, WhatIsNotSavedGoesBack)
{
    Enter();
    Tap("saveSettings"); // nothing has changed by looking at it
    EXPECT_EQ(Asked("/settings/update"), 0);
    EXPECT_FALSE(screen->CheckChanges());

    int heard = 0;
    Player::OnVolumesChanged.Add(screen, [&] { ++heard; });
    // The volume reaches the player data and its listeners at once, with the fraction dropped:
    // 30.9 becomes 30, not 31. The switch below only marks the page as changed until a save
    // succeeds.
    screen->SoundValueChanged(30.9, AppConfigScreen::BGM_VOL);
    EXPECT_EQ(Player::BgmVol(), 30);
    EXPECT_EQ(heard, 1);
    Tap("isPushNotificationOn");
    EXPECT_TRUE(Player::IsPushNotificationOn());
    EXPECT_TRUE(screen->CheckChanges());

    // A refused upload does not look saved, and can be tried again.
    Do(u"fault /settings/update no once"_s);
    Tap("saveSettings");
    StepUntil([&] { return Asked("/settings/update") == 1; });
    Step(.3);
    EXPECT_FALSE(Find(u"leftButton"_s));
    EXPECT_TRUE(screen->CheckChanges());
    // The fault was for one request only, so this second upload goes through and makes 30 and the
    // switched-off notification the saved state.
    Tap("saveSettings");
    Answer("leftButton");
    EXPECT_FALSE(screen->CheckChanges());
    EXPECT_FALSE(Player::IsPushNotificationOn());

    Do(u"fault /settings/update no once"_s);
    Tap("isPushNotificationOn");
    Tap("saveSettings");
    StepUntil([&] { return Asked("/settings/update") == 3; });
    Step(.3);
    EXPECT_TRUE(screen->CheckChanges()); // the switch alone counts, too

    // Neither value is uploaded, so unloading the page has to put back 30 and the music. The
    // switch was tapped on again above, yet stays off in the player data since that upload was
    // refused.
    screen->SoundValueChanged(80, AppConfigScreen::BGM_VOL);
    screen->SoundValueChanged(0, AppConfigScreen::IS_BGM_ON);
    manager.UnloadScreensByType(ScreenTypes::AppConfig);
    Step(.1);
    EXPECT_EQ(Player::BgmVol(), 30);
    EXPECT_TRUE(Player::IsBgmOn());
    EXPECT_FALSE(Player::IsPushNotificationOn());
}

TEST_F(AppConfigTest, AResetIsHeardAtOnce)
{
    Enter();
    screen->SoundValueChanged(0, AppConfigScreen::IS_BGM_ON);
    std::vector<bool> heard;
    Player::OnVolumesChanged.Add(screen, [&] { heard.push_back(Player::IsBgmOn()); });
    screen->ResetSettings();
    Answer("rightButton");
    ASSERT_TRUE(StepUntil([&] { return Player::IsBgmOn(); }));
    // One entry means one call, and true means that the data was already reset when the listener
    // ran.
    EXPECT_EQ(heard, std::vector{true});
    EXPECT_FALSE(screen->CheckChanges());
}

TEST_F(AppConfigTest, ThePasswordHasEightCharacters)
{
    Enter();
    // Lengths of 0, 7 and 9 lie around the required 8; they are turned down before any request.
    for (const char *wrong : {"", "himitsu", "himitsu99"}) {
        SCOPED_TRACE(wrong);
        screen->PasswordSetting(QString::fromLatin1(wrong));
        Answer("leftButton");
    }
    EXPECT_EQ(Asked("/user/takeover/setpassword"), 0);
    screen->PasswordSetting(u"himitsu9"_s);
    screen->PasswordSetting(u"himitsu9"_s); // a double tap
    ASSERT_TRUE(StepUntil([&] { return Player::PasswordForDeviceChanges() == u"himitsu9"; }));
    Step(.5);
    screen->PasswordSetting(u"himitsu9"_s); // the same again
    Step(.3);
    EXPECT_EQ(Asked("/user/takeover/setpassword"), 1);
}

TEST_F(AppConfigTest, AnAccountEndsOnlyWhenTheServerSaysSo)
{
    Enter();
    for (const char *fault : {"no", "code=99999 message=no"}) {
        Do(u"fault /user/delete %1 once"_s.arg(QLatin1StringView(fault)));
        // The count runs on through both rounds, so each compares with its own start.
        const int sent = Asked("/user/delete");
        screen->DeleteAccount();
        Answer("rightButton");
        ASSERT_TRUE(StepUntil([&] { return Asked("/user/delete") == sent + 1; }));
        if (!qstrcmp(fault, "no")) Answer("leftButton"); // the server gives no words of its own for it
        ASSERT_TRUE(StepUntil([&] { return !deals.IsBusy(); }));
        EXPECT_EQ(Called<Api::UserInfoRequest>().Ok(), true) << fault;
        EXPECT_FALSE(Find(u"dialogPanel"_s)) << fault;
    }
}
