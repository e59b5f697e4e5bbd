#include "shell/GameTest.h"

#include "engine/services/StandIns.h"
#include "settings/linking/ApiSettingScreen.h"
#include "settings/linking/GoogleOAuthManager.h"
#include "shell/location/LocationManager.h"
#include "shell/switching/Switching.h"
#include "shell/transitions/Transitions.h"

class LinkingTest : public GameTest {
public:
    Transitions transitions;
    LocationManager location;
    GoogleOAuthManager account;
    SignInStandIn *signIn = nullptr;
    Ref<ApiSettingScreen> screen;

    void SetUp() override
    {
        GameTest::SetUp();
        DrawEvery = 5;
        auto made = std::make_unique<SignInStandIn>();
        signIn = made.get();
        signIn->Next = Outcome::Done;
        Device::Get().SignIn = std::move(made);
    }
    void OpenLinks(bool both)
    {
        Meet();
        // With this step marked as done the page opens without its introductory dialog; a later
        // test clears the list to get that dialog.
        PlayerDataManager::DefinitionTutorial.push_back(Enums::TutorialStep::ApiLink);
        player->Boyfriends.assign(1, {});
        player->Boyfriends[0].mst_boyfriend_id = 1;
        if (both) {
            Do(u"meet ibe"_s);
            player->Boyfriends.push_back({});
            player->Boyfriends[1].mst_boyfriend_id = 2;
        }
        Reopen();
    }
    void Reopen()
    {
        screen = Open<ApiSettingScreen>(ScreenAddress::ApiSettingScreenAddress, NewOption());
        ASSERT_TRUE(screen);
    }
    void Show(LinkedServices::ApiType type)
    {
        screen->ShowToDetail(type);
        Step(.1);
    }
    // One letter for each of them, as the switches on the screen have it.
    QString Switches()
    {
        // A switch that is not found adds no letter: 10 means the first on and the second off,
        // while an empty text means that neither switch is there.
        QString text;
        for (const char *name : {"toggleOnOff1", "toggleOnOff2"})
            if (auto *toggle = Find(QString::fromLatin1(name))) text += toggle->property("checked").toBool() ? u'1' : u'0';
        return text;
    }
    int Active()
    {
        // Asks the server instead of the client, so a difference between the two would show. A
        // failed call gives 0, which is none of the ids used here.
        auto call = Called<Api::UserInfoRequest>();
        return call.Ok() ? call.Response.data->boyfriend->mst_boyfriend_id : 0;
    }
    void Finish()
    {
        // The condition also does the clicking, on every pass. Where a dialog has two buttons the
        // right one, the yes, is pressed; googleButton and leftButton are taken only when there is
        // no rightButton.
        ASSERT_TRUE(StepUntil(
            [&] {
                for (const char *button : {"googleButton", "leftButton"})
                    if (auto *found = Find(QString::fromLatin1(button)); found && !Find(u"rightButton"_s)) Click(found);
                if (auto *yes = Find(u"rightButton"_s)) Click(yes);
                return !Deal::Instance()->IsBusy();
            },
            30));
        Step(.5);
    }
};

TEST_F(LinkingTest, AfterEveryOutcomeSheIsWithTheSameOneAndTheSwitchesSayWhatIs)
{
    OpenLinks(true);
    // In the second case the first one's link is refused and the other's is made, giving 01. In
    // the third the switch to the other one fails, so only the first is linked, giving 10. In the
    // last she leaves during the request, and both links must still be made.
    const struct {
        const char *fault, *links;
        bool leaves = false;
    } cases[] = {
        {"", "11"},
        {"/apilinkag/calendar code=30001 once", "01"},
        {"/user/changeactive code=30001 once", "10"},
        {"/apilinkag/calendar delay=0.3", "11", true},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.fault);
        // Undoes the links of the round before, so that each starts from 00.
        Do(u"set boyfriends.0.cal_last_fetched_date=0 boyfriends.1.cal_last_fetched_date=0"_s);
        Reopen();
        Show(LinkedServices::CALENDAR);
        ASSERT_EQ(Switches(), u"00"_s);
        if (*c.fault) Do(u"fault "_s + QLatin1StringView(c.fault));
        Click(u"detailOnOff"_s);
        Step(.1);
        EXPECT_EQ(Switches(), u"00"_s) << "nothing has been agreed to yet";
        ASSERT_TRUE(StepUntil([&] { return Find(u"googleButton"_s) != nullptr; }));
        Step(.5);
        const int before = Asked("/apilinkag/calendar");
        Click(u"googleButton"_s);
        if (c.leaves) {
            ASSERT_TRUE(StepUntil([&] { return Asked("/apilinkag/calendar") > before; }));
            manager.UnloadScreensByType(ScreenTypes::ApiSetting);
        }
        Finish();
        // The delay is not limited to one request and would reach into what follows.
        Do(u"fault off"_s);
        EXPECT_EQ(Active(), 1);
        if (!c.leaves) EXPECT_EQ(Switches(), QLatin1StringView(c.links));
        Reopen();
        Show(LinkedServices::CALENDAR);
        EXPECT_EQ(Switches(), QLatin1StringView(c.links)) << "as the server has it";
    }
}

TEST_F(LinkingTest, OneChangeAtATimeAndTheWayBackIsTriedAgain)
{
    OpenLinks(true);
    Do(u"set city_code=A1 boyfriends.0.weather_cap_flag=1 boyfriends.1.weather_cap_flag=1"_s);
    Reopen();
    Show(LinkedServices::WEATHER);
    ASSERT_EQ(Switches(), u"11"_s);
    // Keeps the first change open long enough for the second finger and the back key to fall into
    // it.
    Do(u"fault /apilinkag/weather delay=0.8"_s);
    const int before = Asked("/user/changeactive"), changes = Asked("/apilinkag/weather");
    screen->ChangeToggle(false, 2);
    screen->ChangeToggle(false, 1); // a second finger
    screen->OnAndroidBackButtonPressed();
    EXPECT_TRUE(screen->IsDetail());
    ASSERT_TRUE(StepUntil([&] { return Asked("/apilinkag/weather") > changes; }));
    Do(u"fault /user/changeactive code=30001 once"_s); // the one that leads back
    Finish();
    EXPECT_EQ(Switches(), u"10"_s);
    EXPECT_EQ(Asked("/apilinkag/weather"), changes + 1);
    // One call to go to the second one, one refused on the way back, and one that repeats it.
    EXPECT_EQ(Asked("/user/changeactive"), before + 3);
    EXPECT_EQ(Active(), 1);
}

TEST_F(LinkingTest, ANoteThatSheOpensWhileThePageAsksForBothLeadsToHim)
{
    OpenLinks(true);
    const int before = Asked("/user/changeactive");
    // Not through Open, which would wait until the page is there; the note has to come in while
    // the page is still switching.
    manager.ShowScreen(ScreenAddress::ApiSettingScreenAddress, NewOption(), {});
    ASSERT_TRUE(StepUntil([&] { return Asked("/user/changeactive") > before; }));
    const TaskHandle note = player->Start([] { return Switching::InTurn(2); });
    ASSERT_TRUE(StepUntil([&] { return !note.Running(); }, 30));
    Step(1);
    EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, 2);
    EXPECT_EQ(Active(), 2);
}

TEST_F(LinkingTest, AWordThatSheHasReadDoesNotComeAgainWhenSheLeavesAtOnce)
{
    OpenLinks(false);
    PlayerDataManager::DefinitionTutorial.clear();
    Reopen();
    ASSERT_TRUE(StepUntil([&] { return Dialog() && Dialog()->Interactable(); }));
    Fault(u"/tutorial/update delay=0.5 once"_s);
    Click(u"leftButton"_s);
    ASSERT_TRUE(StepUntil([&] { return Asked("/tutorial/update") == 1; }));
    manager.UnloadScreensByType(ScreenTypes::ApiSetting);
    Reopen();
    // Runs the full two seconds when all is well, as only the absence of a dialog passes.
    EXPECT_FALSE(StepUntil([&] { return Dialog(); }, 2));
    EXPECT_TRUE(std::ranges::count(PlayerDataManager::DefinitionTutorial, Enums::TutorialStep::ApiLink));
}

TEST_F(LinkingTest, HisSkyIsThatOverHerHome)
{
    OpenLinks(false);
    Show(LinkedServices::WEATHER);
    // Looks the button up anew each time, since Reopen brings a new page.
    const auto isOn = [&] { return Find(u"detailOnOff"_s)->property("checked").toBool(); };
    EXPECT_EQ(Switches(), QString()) << "the only one needs no switch of his own";
    Click(u"detailOnOff"_s);
    ASSERT_TRUE(StepUntil([&] { return FindText(u"自宅エリア"_s) != nullptr; }));
    Finish();
    EXPECT_FALSE(isOn());
    EXPECT_EQ(Asked("/apilinkag/weather"), 0);

    Do(u"set boyfriends.0.weather_cap_flag=1"_s); // her town was forgotten since: he can still be kept from looking
    Reopen();
    Show(LinkedServices::WEATHER);
    EXPECT_TRUE(isOn());
    Click(u"detailOnOff"_s);
    Finish();
    EXPECT_FALSE(isOn());
}

// Signing in is hers: whoever gives up has changed nothing, and is not scolded for it.
TEST_F(LinkingTest, NothingIsSentWithoutHerSignIn)
{
    OpenLinks(false);
    Show(LinkedServices::CALENDAR);
    for (const Outcome outcome : {Outcome::Cancelled, Outcome::Refused, Outcome::Silent}) {
        signIn->Next = outcome;
        Click(u"detailOnOff"_s);
        ASSERT_TRUE(StepUntil([&] { return Find(u"googleButton"_s) != nullptr; }));
        Step(.5);
        Click(u"googleButton"_s);
        ASSERT_TRUE(StepUntil([&] { return Find(u"leftButton"_s) != nullptr; })); // a failure, or the wait that she can end
        Finish();
        // Stays 0 over all three outcomes, since the link is requested only after a completed
        // sign-in.
        EXPECT_EQ(Asked("/apilinkag/calendar"), 0);
        EXPECT_FALSE(Find(u"detailOnOff"_s)->property("checked").toBool());
    }
}
