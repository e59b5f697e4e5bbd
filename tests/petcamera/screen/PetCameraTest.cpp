// The gate in front of his room: what she paid for is hers, and what is free costs nothing.
#include "engine/core/AppEvents.h"
#include "engine/services/StandIns.h"
#include "petcamera/screen/PetCameraScreenMain.h"
#include "shell/ads/SDKManager.h"
#include "shell/status/Purse.h"
#include "tests/shell/GameTest.h"

// Each test enters through the real screen and presses its buttons. What is checked comes from
// three places: the texts on the canvas, the timer in the save and the number of requests the
// server was asked.
class PetCameraTest : public GameTest {
public:
    SDKManager films;

    void SetUp() override
    {
        GameTest::SetUp();
        ScreenAddress::Register(templates);
        assets.SceneTemplates = &templates;
        assets.SceneParent = canvas->Stage();
        Meet();
        LoadIndexes();
        Do(u"did \"main_story 1 2\""_s);
        PlayerDataManager::DefinitionTutorial.push_back(Enums::TutorialStep::PetCamera);
    }
    PetCameraScreenMain *Enter()
    {
        return Open<PetCameraScreenMain>(ScreenAddress::PetCameraScreenAddress, NewOption<PetCameraDisplayOption>());
    }
    // Tells whether the text came up at all; the half second after it is not checked again.
    bool Shows(const QString &text)
    {
        const bool there = StepUntil([&] { return FindText(text) != nullptr; });
        Step(.5); // until it can be pressed
        return there;
    }
    // The last second, and the message that it is over.
    void LetTimeRunOut()
    {
        Step(1.5);
        PetCameraTimer{0, 1}.Save(GlobalVariables::PetCameraTimerSaveKey());
        ASSERT_TRUE(Shows(u"解放終了"_s)) << qPrintable(Seen());
        Tap("leftButton");
    }
    // Reads the save and not the screen, so a test sees the seconds that would be left after a
    // restart.
    static int Left() { return PetCameraTimer::Load(GlobalVariables::PetCameraTimerSaveKey()).tLeftSeconds; }
    // Counts the dialogs in front of the room: 1 while she is asked, 0 when the way is free.
    int Doors() const { return int(canvas->findChildren<Quel::PetCameraDialog *>().size()); }
    QString Seen() { return Texts().join(u" | "_s); }
};

TEST_F(PetCameraTest, SecondsLeftSurviveAndOnlyOneClockCountsThem)
{
    PetCameraTimer{0, 37}.Save(GlobalVariables::PetCameraTimerSaveKey());
    auto *screen = Enter();
    ASSERT_TRUE(screen);
    ASSERT_TRUE(Shows(u"残り37秒"_s)) << qPrintable(Seen());
    // Entering has already made one check. Two more must neither put a second dialog on the canvas
    // nor start another clock.
    screen->CheckPetCamera();
    screen->CheckPetCamera();
    Step(.5);
    ASSERT_TRUE(Shows(u"残り37秒"_s));
    EXPECT_EQ(Doors(), 1);
    EXPECT_TRUE(RoomPlayer::Instance()->IsClosed());
    Tap("okButton");
    ASSERT_TRUE(StepUntil([] { return Left() == 35; }, 5));
    EXPECT_FALSE(RoomPlayer::Instance()->IsClosed());
    // One clock goes from 35 to about 32 in three seconds. Two clocks would be near 29, outside
    // the tolerance of 1.
    Step(3);
    EXPECT_NEAR(Left(), 32, 1);

    // Three things stop the clock, one after the other: the cooldown switched off, the open food
    // list and the paused app. The same halted value is expected after each of them.
    screen->SetCooldown(false);
    const int halted = Left();
    Step(3);
    EXPECT_EQ(Left(), halted);
    screen->SetCooldown(true);
    PetCameraManager::Instance()->ShowPetfoodList();
    Step(3);
    EXPECT_EQ(Left(), halted) << "while she chooses food";
    PetCameraManager::Instance()->HideFoodPanel();

    AppEvents::Get().SetPaused(true);
    Step(3);
    EXPECT_EQ(Left(), halted);
    AppEvents::Get().SetPaused(false);
    // Coming back from the pause brings the dialog again, with the seconds that were left and not
    // a new viewing.
    EXPECT_TRUE(Shows(u"残り%1秒"_s.arg(halted)));
    // Time that is left in the save goes on without the server: neither a check nor a new start
    // was asked for.
    EXPECT_EQ(Asked("/pet/camera/freecheck") + Asked("/pet/camera/viewing/start"), 0);
}

TEST_F(PetCameraTest, AViewingGrantedWhileSheWasAwayIsHers)
{
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"2/2回"_s)) << qPrintable(Seen());
    const int love = Purse::Balance(Enums::InGameMoney::PaidLove), freeLove = Purse::Balance(Enums::InGameMoney::FreeLove);
    // The delay keeps the request on its way long enough for the app to be paused between the
    // question and the answer.
    Do(u"fault /pet/camera/viewing/start delay=0.3 once"_s);
    Click(u"okButton"_s);
    ASSERT_TRUE(StepUntil([] { return Deal::Instance()->IsBusy(); }));
    AppEvents::Get().SetPaused(true);
    // The request has to finish while the app is still paused; only then does the return show what
    // became of it.
    ASSERT_TRUE(StepUntil([] { return !Deal::Instance()->IsBusy(); }, 100));
    AppEvents::Get().SetPaused(false);
    EXPECT_TRUE(Shows(u"残り60秒"_s)) << qPrintable(Seen());
    // One request only: the viewing granted in the meantime is picked up and not asked for again.
    EXPECT_EQ(Asked("/pet/camera/viewing/start"), 1);
    EXPECT_EQ(Purse::Balance(Enums::InGameMoney::PaidLove), love);
    EXPECT_EQ(Purse::Balance(Enums::InGameMoney::FreeLove), freeLove);
}

TEST_F(PetCameraTest, AViewingWhoseAnswerWasLostIsHersAndPaidOnce)
{
    Do(u"fault /pet/camera/viewing/start broken once"_s);
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"2/2回"_s)) << qPrintable(Seen());
    Tap("okButton");
    EXPECT_TRUE(Shows(u"残り60秒"_s)) << qPrintable(Seen());
    // The first answer was broken, so the game asks once more. That the server counted both as one
    // viewing shows at the end, where 1 of 2 free ones is left and not 0.
    EXPECT_EQ(Asked("/pet/camera/viewing/start"), 2);
    Tap("okButton");
    // The clock must be running before its time is cut short in the save.
    ASSERT_TRUE(StepUntil([] { return Left() == 59; }));
    LetTimeRunOut();
    EXPECT_TRUE(Shows(u"1/2回"_s)) << qPrintable(Seen());
}

TEST_F(PetCameraTest, TheMenuThatSheOpensWhileTheServerAnswersStays)
{
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"2/2回"_s)) << qPrintable(Seen());
    Do(u"fault /pet/camera/viewing/start delay=0.5 once"_s);
    Click(u"okButton"_s);
    // The dialog is gone but the answer is still half a second away; the menu is opened in this
    // gap.
    ASSERT_TRUE(StepUntil([this] { return Doors() == 0; }));
    Click(u"menuToggle"_s);
    // At 59 the answer has arrived and the clock has started, so whatever the start does to the
    // menu has happened by now.
    ASSERT_TRUE(StepUntil([] { return Left() == 59; }));
    EXPECT_TRUE(PetCameraManager::Instance()->property("menuOn").toBool());
}

TEST_F(PetCameraTest, AFilmOrLoveOpensTheRoomAndARefusalCostsNothing)
{
    using End = AdStandIn::End;
    auto made = std::make_unique<AdStandIn>();
    auto &ads = *made;
    Device::Get().Ads = std::move(made);
    ads.LoadTime = ads.Length = .2;
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"2/2回"_s)) << qPrintable(Seen());
    // The loop value is the number of free views left after the round: 1 shows 1/2, and 0 brings
    // up the offer of films with 3/3.
    for (const int left : {1, 0}) { // both free views, over at once
        Tap("okButton");
        ASSERT_TRUE(StepUntil([] { return Left() > 50; }));
        LetTimeRunOut();
        ASSERT_TRUE(Shows(left ? u"1/2回"_s : u"残り3/3回"_s)) << qPrintable(Seen());
    }
    // None of these endings earns the reward, so the count stays at 3/3, no second is granted and
    // the room stays closed. Only a film that did not load brings a message to be closed.
    for (const End end : {End::ClosedEarly, End::NotLoaded, End::NotShown}) {
        ads.Next = end;
        Tap("adsButton");
        if (end == End::NotLoaded) {
            ASSERT_TRUE(Shows(u"広告がありません"_s)) << qPrintable(Seen());
            Tap("leftButton");
        } else {
            Step(1);
        }
        ASSERT_TRUE(Shows(u"残り3/3回"_s)) << int(end) << qPrintable(Seen());
        EXPECT_EQ(Left(), 0);
        EXPECT_TRUE(RoomPlayer::Instance()->IsClosed());
    }
    ads.Next = End::Rewarded;
    Tap("adsButton");
    ASSERT_TRUE(StepUntil([] { return Left() > 50 && !RoomPlayer::Instance()->IsClosed(); }, 20));
    LetTimeRunOut();
    ASSERT_TRUE(Shows(u"残り2/3回"_s)) << qPrintable(Seen());

    const int love = Purse::Balance(Enums::InGameMoney::PaidLove);
    Tap("lovePointsButton");
    ASSERT_TRUE(Shows(u"300秒"_s)) << qPrintable(Seen());
    Tap("rightButton");
    ASSERT_TRUE(StepUntil([] { return Left() > 290; }));
    EXPECT_EQ(Purse::Balance(Enums::InGameMoney::PaidLove), love - 10);
    // Two free views, one film and one paid with love make four. The three films without reward
    // never got as far as this request.
    EXPECT_EQ(Asked("/pet/camera/viewing/start"), 4);
}

TEST_F(PetCameraTest, RefusedFoodIsNotEaten)
{
    Do(u"item 16 2"_s);
    auto option = NewOption<PetCameraDisplayOption>();
    // With this text the screen begins with the food list, and the question at the door waits
    // until the food is done with.
    option->SampleSTR = u"From Store"_s;
    ASSERT_TRUE(Open<PetCameraScreenMain>(ScreenAddress::PetCameraScreenAddress, option));
    ASSERT_TRUE(StepUntil([this] { return Find(u"petFoodItem_0"_s) != nullptr; })) << qPrintable(Seen());
    Step(1);
    EXPECT_EQ(Doors(), 0) << "one thing at a time";
    Tap("petFoodItem_0");
    // Only the first request is refused. The send button must survive it, and the second tap
    // succeeds, which makes two requests in all.
    Do(u"fault /pet/food/use code=20003 once"_s);
    Tap("sendPetFood");
    Step(1);
    EXPECT_FALSE(Find(u"moodText"_s));
    ASSERT_TRUE(Find(u"sendPetFood"_s)) << "she can try again";
    Tap("sendPetFood");
    ASSERT_TRUE(StepUntil([this] { return Find(u"moodText"_s) != nullptr; }));
    EXPECT_EQ(Asked("/pet/food/use"), 2);
    Step(2);
    EXPECT_EQ(Doors(), 0) << "she sees first how it liked that";
    Tap("okButton");
    EXPECT_TRUE(Shows(u"2/2回"_s)) << qPrintable(Seen());
}

TEST_F(PetCameraTest, WhoHasBoughtNoFoodIsAskedAtOnce)
{
    auto option = NewOption<PetCameraDisplayOption>();
    // The same way in as from the store, but without the item given in the test before: with
    // nothing to feed, the dialog comes without a tap.
    option->SampleSTR = u"From Store"_s;
    ASSERT_TRUE(Open<PetCameraScreenMain>(ScreenAddress::PetCameraScreenAddress, option));
    EXPECT_TRUE(Shows(u"2/2回"_s)) << qPrintable(Seen());
}
