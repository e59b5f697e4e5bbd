/*
 * Drives the story list against the test server and checks what is bought, what it costs, which
 * tab opens and what remains when an answer fails. The fixture puts a recorder into the static
 * StoryScreen::Play, so a story that would begin only adds a line to played. A test usually sets
 * progress and money with Read, opens the screen, taps an episode by its key and presses a button
 * of the dialog. It then compares played, the number of requests the server got and the money the
 * player holds.
 */
#include "shell/sound/SoundManager.h"

#include "net/StoryMaster.h"
#include "net/TimeManager.h"
#include "shell/GameTest.h"
#include "shell/exchange/PointExchangeDialog.h"
#include "shell/transitions/Transitions.h"
#include "story/list/StoryScreen.h"

#include <QMetaEnum>

using Enums::StoryType;

class StoryTest : public GameTest {
public:
    SoundManager sounds; // the title, to which some of this leads, plays
    Transitions transitions;
    QStringList played; // title, "read" or "unread", "auto"
    // Filled when the fixture is built, so it holds the handler from before SetUp replaces it.
    StoryScreen::Player before = StoryScreen::Play;

    void SetUp() override
    {
        GameTest::SetUp();
        DrawEvery = 10;
        // The tutorial step is dropped and the rest becomes one string: an unread 桜のみち that she
        // tapped herself is noted as "桜のみち unread", one begun by the option ends in " auto".
        StoryScreen::Play = [this](const Episode &episode, bool isRead, std::optional<Enums::TutorialStep>, bool isAutoStart) {
            played << episode.Title + (isRead ? u" read"_s : u" unread"_s) + (isAutoStart ? u" auto"_s : QString());
        };
        Meet();
    }
    void TearDown() override
    {
        // Play is static and outlives the fixture, while the recorder holds this. It must be put
        // back before the fixture goes, or a later call would write into a dead list.
        StoryScreen::Play = before;
        GameTest::TearDown();
    }
    // The default argument is evaluated at each call, so no option is shared between two visits.
    StoryScreen *Open(std::shared_ptr<StoryDisplayOption> option = NewOption<StoryDisplayOption>())
    {
        return GameTest::Open<StoryScreen>(ScreenAddress::StoryAddress, option);
    }
    // Opens the list with an episode to begin by itself. played is emptied first, so what it holds
    // afterwards comes from this visit alone.
    StoryScreen *Begin(StoryInfo wish, std::optional<Enums::TutorialStep> step = {})
    {
        played.clear();
        auto option = NewOption<StoryDisplayOption>();
        option->AutoStoryStart = wish;
        option->TutorialStep = step;
        return Open(option);
    }
    // She has read so many episodes of the main story, and has so much to spend.
    void Read(int episodes, int money)
    {
        // Four names, so episodes may be 0 to 4. Their ids run on from 33: after Read(2, 5) she
        // has read 33 and 34, and "main 35" comes next.
        static const QStringList names{u"1 1"_s, u"1 2"_s, u"1 3"_s, u"2 1"_s};
        QStringList ids;
        for (int i = 0; i < episodes; ++i) {
            Do(u"did \"main_story %1\""_s.arg(names[i]));
            ids << QString::number(33 + i);
        }
        // One arg call fills both places of %1, so Read(2, 5) sends "set ring=5 chain=5
        // boyfriends.0.read_main_stories=[33,34]".
        Do(u"set ring=%1 chain=%1 boyfriends.0.read_main_stories=[%2]"_s.arg(money).arg(ids.join(u',')));
        // The game keeps its own count beside the server's, and both must start from the same sum
        // for the later comparisons to mean anything.
        PlayerDataManager::Instance()->SetRingAmount(money);
        PlayerDataManager::Instance()->SetChainAmount(money);
    }
    int Rings() { return PlayerDataManager::CurrentInGameMoney.Ring; }
    // Time passes on both sides of the tap, so that a dialog called just before can appear and
    // what the tap sets off can get under way.
    void Press(const char *button)
    {
        Step(.4);
        Tap(button);
        Step(.4);
    }
};

TEST_F(StoryTest, AnEpisodeIsPaidOnceAndBeginsWhateverSheDoesMeanwhile)
{
    Read(2, 5);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    screen->TapEpisode(u"main 35"_s);
    Step(.5);
    EXPECT_TRUE(FindText(u"リングを1個"_s));
    api->Timeout = 1000; // its clock is slower than the frames
    Fault(u"/story/main/buy delay=2"_s);
    Press("rightButton");
    // The purchase is still unanswered here. A second tap, a tap on another episode, a new order,
    // another tab and the back key must neither buy again nor change which story begins.
    screen->TapEpisode(u"main 35"_s);
    screen->TapEpisode(u"main 33"_s);
    screen->changeSortType(false);
    screen->OpenTab(int(StoryType::Sub));
    screen->OnBackButtonPressed();
    EXPECT_TRUE(played.isEmpty());
    ASSERT_TRUE(StepUntil([&] { return !played.isEmpty(); }, 60));
    Step(.5);
    EXPECT_EQ(played, QStringList{u"桜のみち unread"_s});
    EXPECT_EQ(Asked("/story/main/buy"), 1);
    // She had 5 and the episode costs 1.
    EXPECT_EQ(Rings(), 4);
    Fault(u"off"_s);

    played.clear();
    screen->OpenTab(int(StoryType::Main));
    // No button is pressed and no time passes before the check: a bought episode begins within the
    // tap itself, without a second request.
    screen->TapEpisode(u"main 35"_s);
    EXPECT_EQ(played, QStringList{u"桜のみち unread"_s}) << "hers now";
    EXPECT_EQ(Asked("/story/main/buy"), 1);
}

TEST_F(StoryTest, HeIsThereInFullAboveEachList)
{
    Read(2, 10);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    for (const StoryType tab : {StoryType::Sub, StoryType::Main, StoryType::Cross}) {
        Step(.5);
        screen->OpenTab(int(tab));
        Step(.5);
        // Read half a second after the change of tab, when it must be back at 0.
        EXPECT_EQ(screen->property("gone").toReal(), 0) << int(tab);
    }
}

TEST_F(StoryTest, WhatIsMissingIsOfferedAndNothingIsSold)
{
    Read(3, 1);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    // Tries to buy and returns the exchange dialog that lies on top. The result is null if no
    // dialog is open or if the last one is of another kind, so one ASSERT covers both.
    const auto buy = [&](const QString &key) {
        screen->TapEpisode(key);
        Press("rightButton");
        return dynamic_cast<PointExchangeDialog *>(manager.ShowingDialogs().empty() ? nullptr : manager.ShowingDialogs().back().Get());
    };
    const auto *rings = buy(u"main 36"_s);
    ASSERT_TRUE(rings);
    EXPECT_TRUE(rings->IsRing());
    EXPECT_EQ(rings->Required(), 2);
    Press("cancelButton");
    Do(u"clock 2027-05-01T12:00+09:00"_s); // dearer after its days
    screen = Open();
    ASSERT_TRUE(screen);
    screen->OpenTab(int(StoryType::Sub));
    const auto *chains = buy(u"sub 101"_s);
    ASSERT_TRUE(chains);
    EXPECT_FALSE(chains->IsRing());
    // Required is the full price and not the gap: she holds 1 chain, the story costs 3, and the
    // dialog says 3.
    EXPECT_EQ(chains->Required(), 3);
    EXPECT_EQ(Asked("/story/main/buy") + Asked("/story/sub/buy"), 0);
    EXPECT_TRUE(played.isEmpty());
}

// The lower price of a story may end while she looks at it.
TEST_F(StoryTest, NothingIsPaidThatSheWasNotAsked)
{
    Read(3, 10);
    // Half an hour before the lower price ends, so the first question names 2 chains.
    Do(u"clock 2027-03-31T23:30:00+09:00"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    screen->OpenTab(int(StoryType::Sub));
    screen->TapEpisode(u"sub 101"_s);
    ASSERT_TRUE(StepUntil([this] { return FindText(u"チェーンを2個"_s); }));
    Do(u"clock 2027-04-01T00:00:10+09:00"_s);
    // The server's clock and the game's are set apart from each other. Both must stand ten seconds
    // past midnight for the new price to hold on both sides.
    TimeManager::ApplyServerTime(int(QDateTime::fromString(u"2027-04-01T00:00:10+09:00"_s, Qt::ISODate).toSecsSinceEpoch()));
    Press("rightButton");
    // Her yes was given to 2 chains. It must not be spent on 3, so nothing is sent and the dialog
    // asks anew.
    EXPECT_EQ(Asked("/story/sub/buy"), 0);
    ASSERT_TRUE(StepUntil([this] { return FindText(u"チェーンを3個"_s); }));
    Press("rightButton");
    ASSERT_TRUE(StepUntil([] { return !Deal::Instance()->IsBusy(); }));
    // 10 less the 3 she agreed to in the second question.
    EXPECT_EQ(PlayerDataManager::CurrentInGameMoney.Chain, 7);
    EXPECT_EQ(played.size(), 1);
}

TEST_F(StoryTest, ARefusedPurchaseChangesNothing)
{
    Read(2, 5);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    Fault(u"/story/main/buy status=500"_s);
    screen->TapEpisode(u"main 35"_s);
    Press("rightButton");
    ASSERT_TRUE(StepUntil([&] { return !Deal::Instance()->IsBusy(); }));
    EXPECT_TRUE(played.isEmpty());
    EXPECT_EQ(Rings(), 5);
    // The money alone would not show it: the list's own record must also stay unbought, or the
    // next tap would open an episode she never paid for.
    const Episode *episode = screen->ListView().Find(u"main 35"_s);
    ASSERT_TRUE(episode);
    EXPECT_FALSE(episode->IsPurchase);
}

TEST_F(StoryTest, NoStoryOpensOverTheScreenThatSheWentTo)
{
    Read(2, 5);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    api->Timeout = 1000; // its clock is slower than the frames
    Fault(u"/story/main/buy delay=2"_s);
    screen->TapEpisode(u"main 35"_s);
    Press("rightButton");
    // Makes sure that the purchase is under way when she leaves. Without this the rest could pass
    // with nothing bought at all.
    ASSERT_TRUE(Deal::Instance()->IsBusy());
    transitions.FinalizeAllBeforeGoHome();
    ASSERT_TRUE(StepUntil([&] { return Rings() == 4; }, 60)) << "paid, and told";
    ASSERT_TRUE(StepUntil([&] { return !Deal::Instance()->IsBusy(); }, 60));
    // Leaves time for a story that begins late, after the purchase is done.
    Step(1);
    EXPECT_TRUE(played.isEmpty());
}

TEST_F(StoryTest, WithoutItsTablesTheListComesFromTheLastVisit)
{
    ASSERT_TRUE(Open());
    // A screen that did not open gives -1, which keeps it apart from a list that opened with 0
    // rows.
    const auto rows = [](StoryScreen *screen) { return screen ? screen->Rows()->Count() : -1; };
    const QByteArray kept = SaveStore::Get().LoadFile(StoryMaster::StoryMasterSave);
    ASSERT_FALSE(kept.isEmpty());
    Fault(u"/master/story status=500"_s);
    popups.Log.clear();
    EXPECT_EQ(rows(Open()), 3);
    EXPECT_EQ(popups.Log, QStringList()) << "she has all that she needs";
    Fault(u"off"_s);
    // An answer without rows is not an error by its status, yet it must neither empty the list nor
    // replace the kept tables.
    Fault(u"/master/story empty"_s);
    EXPECT_EQ(rows(Open()), 3);
    EXPECT_EQ(SaveStore::Get().LoadFile(StoryMaster::StoryMasterSave), kept);
    Fault(u"off"_s);
    Fault(u"/master/story status=500"_s);
    // Now neither the server nor the save has usable tables. The screen still opens, with 0 rows,
    // and fills again as soon as the server answers.
    SaveStore::Get().SaveFile(StoryMaster::StoryMasterSave, "damaged");
    EXPECT_EQ(rows(Open()), 0);
    Fault(u"off"_s);
    EXPECT_EQ(rows(Open()), 3);
    // Here the tables are fine but the list itself is refused, which also leaves 0 rows and no
    // loading screen behind.
    Fault(u"/story/list code=20003"_s);
    EXPECT_EQ(rows(Open()), 0);
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
}

TEST_F(StoryTest, TheOpenerSaysWhichTab)
{
    struct Case {
        ScreenType from;
        StoryType wish;
        QString token;
        StoryType tab;
    };
    // From the store the token decides and the wish is ignored: "Gift" beats Main, and an unknown
    // or empty token gives Main. From elsewhere the wish decides and the token is ignored. Yami
    // has its place under Sub either way, and a type that does not exist, such as 9, falls back to
    // Main.
    const Case cases[] = {
        {ScreenTypes::Footer, StoryType::Main, u"Gift"_s, StoryType::Main},
        {{}, StoryType::Yami, {}, StoryType::Sub},
        {{}, StoryType::Cross, u"-1"_s, StoryType::Cross},
        {{}, StoryType(9), {}, StoryType::Main},
        {ScreenTypes::Store, StoryType::Main, u"Gift"_s, StoryType::Gift},
        {ScreenTypes::Store, StoryType::Sub, u"x"_s, StoryType::Main},
        {ScreenTypes::Store, StoryType::Main, u"Yami"_s, StoryType::Sub},
        {ScreenTypes::Store, StoryType::Sub, {}, StoryType::Main},
    };
    for (const auto &[from, wish, token, tab] : cases) {
        auto option = NewOption<StoryDisplayOption>();
        option->CalledFromScreenType = from;
        option->StartTab = wish;
        option->Token = token;
        auto *screen = Open(option);
        ASSERT_TRUE(screen);
        EXPECT_EQ(StoryType(screen->Tab()), tab) << qPrintable(token) << int(wish);
    }
}

TEST_F(StoryTest, AnEpisodeThatIsAskedForBeginsAtOnce)
{
    ASSERT_TRUE(Begin({1, 1}, Enums::TutorialStep::Step1));
    EXPECT_EQ(played, QStringList{u"はじめまして unread auto"_s});
    EXPECT_EQ(Asked("/story/main/buy"), 1);
    Begin({1, 1});
    EXPECT_EQ(Asked("/story/main/buy"), 1) << "hers already";
    Fault(u"/story/main/buy code=20003"_s);
    // Takes the episode away from her on the server, so that Begin has to buy again and meets the
    // refusal. The story begins all the same.
    Do(u"set boyfriends.0.bought_main_stories=[]"_s);
    Begin({1, 1});
    EXPECT_EQ(played.size(), 1) << "whatever the answer";

    // What does not exist leaves her with the list.
    const TaskHandle closing = manager.Start([&]() -> Task {
        co_await Until([&] { return Find(u"leftButton"_s) != nullptr; });
        co_await Seconds(.5);
        Click(u"leftButton"_s);
    });
    auto *screen = Begin({StoryType::Gift, 9});
    EXPECT_FALSE(closing.Running());
    ASSERT_TRUE(screen);
    EXPECT_EQ(StoryType(screen->Tab()), StoryType::Gift);
    EXPECT_TRUE(played.isEmpty());
    EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());

    // Before there were any stories: the clock of this computer is wrong.
    Do(u"clock 2026-03-01T12:00+09:00"_s);
    // Kept outside the task, since the dialog and its text are gone once Begin returns.
    QString told;
    const TaskHandle reading = manager.Start([&]() -> Task {
        co_await Until([&] { return Find(u"leftButton"_s) != nullptr; });
        co_await Seconds(.5);
        if (const auto *text = FindText(u"2026年3月1日"_s)) told = text->property("text").toString();
        Click(u"leftButton"_s);
    });
    Begin({1, 1}, Enums::TutorialStep::Step1);
    EXPECT_FALSE(told.isEmpty());
    EXPECT_TRUE(transitions.IsReturningToTitle()) << "from there she goes on once it is right";
}

TEST_F(StoryTest, TheGuideLeadsBackToTheTitleWithoutAnAnswer)
{
    // In the guide's hands, without an answer: the title leads back to this step.
    Fault(u"/story/list code=20003"_s);
    Begin({1, 1}, Enums::TutorialStep::Step1);
    EXPECT_TRUE(transitions.IsReturningToTitle());
    // The return has been seen to begin. It is stopped here so that it does not run on into the
    // end of the test.
    transitions.StopTasks();
    EXPECT_TRUE(played.isEmpty());
}
