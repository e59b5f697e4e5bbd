// She taps on a notification, wherever the game stands at that moment.
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "common/Him.h"
#include "engine/services/StandIns.h"
#include "engine/storage/SaveStore.h"
#include "net/OtherBoyfriend.h"
#include "net/PlayerDataManager.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/transitions/Transitions.h"
#include "startup/InitScreen.h"
#include "startup/WholeGame.h"

using namespace Drov;
using namespace Qt::StringLiterals;

// Adds to the whole game a way to open a notification and ways to tell where it has led, read from
// the lists of ScreenManager.
class NotificationTest : public WholeGame {
public:
    enum Leads { ToChat, ToNotices };

    // Only the middle number of the id names the writer: boyfriend 2 gives 1-2-1. Without a
    // message_id the message leads to the notices, and the boyfriend is ignored.
    void OpenNote(Leads where, int boyfriend = 1)
    {
        PushService::Message message{.Opened = true};
        if (where == ToChat) message.Data[u"message_id"_s] = u"1-%1-1"_s.arg(boyfriend);
        static_cast<PushStandIn &>(*Device::Get().Push).Receive(message);
    }
    // The right screen on top is not enough: while something is still loading, or the back button
    // is not allowed, she has not arrived. With no screen at all this is false.
    bool Shows(ScreenType type)
    {
        const auto *screens = ScreenManager::Instance();
        const auto *last = screens->ShowingLastScreen();
        return last && last->AllowBackButton && ScreenType::Of(last) == type && screens->ShowingLoadingScreenList.empty();
    }
    bool ShowsNotices()
    {
        const auto &dialogs = ScreenManager::Instance()->ShowingDialogs();
        return Shows(ScreenTypes::Home) && std::ranges::any_of(dialogs, [](const auto &dialog) {
                   // Compared by its name as text, so renaming the class or its namespace breaks
                   // this without an error from the compiler.
                   return dialog && ScreenType::Of(dialog.Get()).Name() == "Drov::CommonWebViewDialogUI";
               });
    }
    // Waits a fixed moment and not for the arrival. A caller that needs the screen has to wait for
    // it with Until, and the places called still loading live from not doing so.
    void GoTo(const QString &address, DisplayOption option)
    {
        Doors::Go(address, option);
        Wait(.3);
    }
};

TEST_F(NotificationTest, LeadsToTheChatOrToTheNoticesFromEverywhere)
{
    StartAsPlayer();
    // Each entry brings the game to the point where the notification is opened. The later ones
    // count on the home screen that the end of each pass restores.
    const struct {
        const char *stands;
        std::function<void()> go;
    } places[] = {
        {"closed",
         [this] {
             // TouchIcon starts the game here and StartGame in the next entry. Only on the way
             // from here is the title forbidden.
             QuitGame();
             TouchIcon();
         }},
        {"title",
         [this] {
             QuitGame();
             StartGame();
         }},
        {"starting",
         [this] {
             QuitGame();
             StartGame();
             TapTitle();
             // Short enough for the notification to come in the middle of the start.
             Wait(.2);
         }},
        {"home", [this] { ASSERT_TRUE(Until([this] { return Shows(ScreenTypes::Home); })); }},
        {"home, still loading", [this] { GoTo(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()); }},
        {"chat",
         [this] {
             GoTo(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>());
             ASSERT_TRUE(Until([this] { return Shows(ScreenTypes::Chat); }));
             Wait(.2);
         }},
        {"stories",
         [this] {
             GoTo(ScreenAddress::StoryAddress, NewOption<StoryDisplayOption>());
             ASSERT_TRUE(Until([this] { return Shows(ScreenTypes::Story); }));
             Wait(.2);
         }},
        {"stories, still loading", [this] { GoTo(ScreenAddress::StoryAddress, NewOption<StoryDisplayOption>()); }},
        {"a question is up",
         [this] {
             ShowMessage(nullptr, u"?"_s);
             Wait(.6);
         }},
    };
    for (const Leads where : {ToChat, ToNotices})
        for (const auto &place : places) {
            SCOPED_TRACE(qPrintable(u"%1 to the %2"_s.arg(QLatin1StringView(place.stands), where == ToChat ? u"chat"_s : u"notices"_s)));
            // The count runs on through all passes, so each one compares with its own beginning.
            const int told = Asked(u"/push/unsealed"_s);
            place.go();
            OpenNote(where);
            bool title = false;
            const bool closed = qstrcmp(place.stands, "closed") == 0;
            ASSERT_TRUE(Until(
                [&] {
                    // Gathered each time the condition is tried, since the title may come and go
                    // before the goal is reached.
                    title |= phone->Find(u"splashBackgroundButton"_s) != nullptr;
                    // From the chat itself the screen would be right at once, so the call to the
                    // server has to show that the notification was really acted on.
                    return (where == ToChat ? Shows(ScreenTypes::Chat) && Asked(u"/push/unsealed"_s) > told : ShowsNotices());
                },
                60))
                << qPrintable(Sight());
            EXPECT_FALSE(closed && title) << "she needs no title on her way to him";
            Wait(1.2);
            // The comparison adds 1 for the chat and 0 for the notices: after 3 earlier calls 4
            // are expected for the chat, 3 for the notices. The wait before it gives a second call
            // the time to appear.
            EXPECT_EQ(Asked(u"/push/unsealed"_s), told + (where == ToChat)) << "acted on once";
            EXPECT_TRUE(where == ToChat ? Shows(ScreenTypes::Chat) : ShowsNotices()) << qPrintable(Sight());
            // Dialogs go first, or the notices and the question would still be up when the next
            // pass begins.
            ScreenManager::Instance()->CleanAllGlobalDialogs();
            GoTo(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>());
            ASSERT_TRUE(Until([this] { return Shows(ScreenTypes::Home); })) << qPrintable(Sight());
            Wait(.3);
        }
}

TEST_F(NotificationTest, IsDroppedWhereNothingMayInterrupt)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    auto &session = PlayerDataManager::CurrentSessionInfo;
    auto *screens = ScreenManager::Instance();
    // Kept so that the third case can put back the steps it wipes out.
    const auto steps = Hers::Load<std::set<int>>(GlobalVariables::CompletedTutorialStepsSaveKey);
    const auto errorShows = screens->SystemErrorPopupBeingShown;
    // begin sets up the hindrance and end takes it away again, so that the cases do not disturb
    // each other.
    const struct {
        const char *when;
        std::function<void()> begin, end;
    } cases[] = {
        {"a system error is told", [&] { screens->SystemErrorPopupBeingShown = [] { return true; }; },
         [&] { screens->SystemErrorPopupBeingShown = errorShows; }},
        {"there is no boyfriend yet", [&] { session.selectedBoyfriendId = -1; }, [&] { session.selectedBoyfriendId = 1; }},
        {"her first day is not over", [&] { Hers::Save(GlobalVariables::CompletedTutorialStepsSaveKey, std::set<int>()); },
         [&] { Hers::Save(GlobalVariables::CompletedTutorialStepsSaveKey, steps); }},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.when);
        c.begin();
        OpenNote(ToChat);
        Wait(1.2);
        c.end();
        // The hindrance is over by now. A message that was merely held back would open the chat in
        // this time, so staying at home shows that it was dropped.
        Wait(3);
        EXPECT_TRUE(Shows(ScreenTypes::Home)) << qPrintable(Sight());
    }
    // Two at once: the first one wins, and the way is free again afterwards.
    OpenNote(ToChat);
    OpenNote(ToNotices);
    EXPECT_TRUE(Until([this] { return Shows(ScreenTypes::Chat); })) << qPrintable(Sight());
    // Time for the second message to push the chat aside, if it had been kept.
    Wait(1);
    EXPECT_TRUE(Shows(ScreenTypes::Chat)) << qPrintable(Sight());
    // Opened on its own, the same kind of message must work, so the one dropped before has left
    // nothing locked.
    OpenNote(ToNotices);
    EXPECT_TRUE(Until([this] { return ShowsNotices(); })) << qPrintable(Sight());
}

// Else he who wrote would become the active one, and get what she is giving to this one.
TEST_F(NotificationTest, WaitsUntilSheHasPaid)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    // Shared by the case and the task, so the flag lives as long as either of them holds it.
    const auto paid = std::make_shared<bool>(false);
    // The deal lasts until the flag is set. The leading colons are needed because the fixture has
    // an Until of its own, which would hide the one that can be awaited.
    Deal::Begin([paid]() -> Task { co_await ::Until([paid] { return *paid; }); });
    OpenNote(ToChat);
    // Long enough for the chat to have opened if nothing held it back.
    Wait(2);
    EXPECT_TRUE(Shows(ScreenTypes::Home)) << qPrintable(Sight());
    *paid = true;
    // No second tap is made: unlike the cases that drop a message, this one keeps it and lets it
    // lead on once the deal is over.
    EXPECT_TRUE(Until([this] { return Shows(ScreenTypes::Chat); })) << qPrintable(Sight());
}

TEST_F(NotificationTest, TheOthersMessageBringsHerToHim)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    // Ibe is number 2 below, as the names looked for at the end of the loop show.
    Do(u"meet ibe"_s);
    for (const int boyfriend : {2, 1, 2}) { // from home, then twice from the chat of the other one
        OpenNote(ToChat, boyfriend);
        ASSERT_TRUE(Until([&] {
            // When she comes from the other one's chat, a chat already shows, so the number has to
            // change as well.
            return PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId == boyfriend && Shows(ScreenTypes::Chat);
        })) << boyfriend
            << qPrintable(Sight());
        Wait(2);
        EXPECT_TRUE(Shows(ScreenTypes::Chat)) << qPrintable(Sight());
        // The chat of the other one must be replaced and not lie beneath the new one.
        EXPECT_EQ(ScreenManager::Instance()->SearchForScreenInList(ScreenTypes::Chat).size(), 1u);
        EXPECT_TRUE(phone->Texts().join(u' ').contains(boyfriend == 1 ? u"オル"_s : u"イベ"_s)) << qPrintable(Sight());
    }
}

// A message that comes while she plays hangs on the board first, and leads the same way from there.
TEST_F(NotificationTest, WhatComesWhileShePlaysIsShownAndOpensOnce)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    auto &board = static_cast<NotificationStandIn &>(*Device::Get().Notifications);
    auto &push = static_cast<PushStandIn &>(*Device::Get().Push);
    int ahead = 0;
    // The clock reads ahead by reference, so adding to it moves the game's time at once, without a
    // real wait.
    FrameLoop::Get().Clock.wall = [&] { return QDateTime::currentDateTimeUtc().addSecs(ahead); };
    using Data = QHash<QString, QString>;
    // A message with a title and text of its own keeps them. Without them it gets a fixed title
    // and a text chosen by its data: message_id tells of a message from him, default puts its
    // value behind a fixed sentence, and no data leaves the sentence alone. Only a message_id is
    // carried on in the note, the rest become home:none.
    const struct {
        PushService::Message message;
        const char *title, *text, *data;
    } cases[] = {
        {{true, u"オル"_s, u"おはよう"_s, {}, Data{{u"message_id"_s, u"1-1-1"_s}}}, "オル", "おはよう", "message_id:1-1-1"},
        {{false, {}, {}, {}, Data{{u"message_id"_s, u"1-1-1"_s}}}, "ヴェルミナ", "彼からメッセージが届いています", "message_id:1-1-1"},
        {{true, u"お知らせ"_s, u"夏祭り"_s}, "お知らせ", "夏祭り", "home:none"},
        {{false, {}, {}, {}, Data{{u"default"_s, u"x"_s}}}, "ヴェルミナ", "push通知になっていない！ x", "home:none"},
        {{false}, "ヴェルミナ", "push通知になっていない！", "home:none"},
    };
    for (const auto &c : cases) {
        push.Receive(c.message);
        Wait(.2);
        // Moved after the message is in and before the board is read, so that a note set for up to
        // 2 seconds later can be due.
        ahead += 2;
        // Has to end the case, since last() may not be called on an empty list.
        ASSERT_FALSE(board.Shown().isEmpty());
        const auto note = board.Shown().last();
        EXPECT_EQ(note.Title, QString::fromUtf8(c.title));
        EXPECT_EQ(note.Text, QString::fromUtf8(c.text));
        EXPECT_EQ(note.Data, QString::fromUtf8(c.data));
    }
    // The oldest note, with a message_id, is opened while newer ones hang there too, so it must be
    // found by its Id.
    const int first = board.Shown().first().Id;
    ASSERT_TRUE(board.Open(first));
    ASSERT_TRUE(Until([this] { return Shows(ScreenTypes::Chat) && Asked(u"/push/unsealed"_s) == 1; })) << qPrintable(Sight());
    EXPECT_TRUE(std::ranges::none_of(board.Shown(), [&](const auto &note) { return note.Id == first; }));
    // A second opening would have told the server again by now.
    Wait(3);
    EXPECT_EQ(Asked(u"/push/unsealed"_s), 1);
    // The clock still refers to a local variable of this case, so it must be given back before
    // that is gone.
    FrameLoop::Get().Clock = {};
}

TEST_F(NotificationTest, HisNoteGoesWhenSheReadsHimAndTheOthersStays)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    const QString his = Him::Selected().Name();
    // The note is matched by its title, which says nothing if his name is empty.
    ASSERT_FALSE(his.isEmpty());
    auto &push = static_cast<PushStandIn &>(*Device::Get().Push);
    // Both carry the same id and text and differ only in the writer, so the note to be taken down
    // can only be told by its title.
    for (const QString &writer : {his, u"だれか"_s}) push.Receive({true, writer, u"おはよう"_s, {}, {{u"message_id"_s, u"1-1-1"_s}}});
    Wait(.2);
    FrameLoop::Get().Clock.wall = [] { return QDateTime::currentDateTimeUtc().addSecs(5); };
    const auto hangs = [](const QString &writer) {
        const auto shown = static_cast<NotificationStandIn &>(*Device::Get().Notifications).Shown();
        return std::ranges::any_of(shown, [&](const auto &note) { return note.Title == writer && note.Text == u"おはよう"_s; });
    };
    ASSERT_TRUE(hangs(his) && hangs(u"だれか"_s));
    GoTo(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>());
    ASSERT_TRUE(Until([this] { return Shows(ScreenTypes::Chat); })) << qPrintable(Sight());
    EXPECT_TRUE(Until([&] { return !hangs(his); }));
    EXPECT_TRUE(hangs(u"だれか"_s));
    // The chat is open this time, and the new id keeps this from being taken for the first
    // message.
    push.Receive({true, his, u"おはよう"_s, {}, {{u"message_id"_s, u"1-1-2"_s}}});
    Wait(.2);
    // Moved on again, or the note might be absent only because its time had not come.
    FrameLoop::Get().Clock.wall = [] { return QDateTime::currentDateTimeUtc().addSecs(10); };
    EXPECT_FALSE(hangs(his)) << "it stands in the chat before her";
    FrameLoop::Get().Clock = {};
}

TEST_F(NotificationTest, TheServerGetsTheTokenOnceForEachAccount)
{
    StartAsPlayer();
    // The numbers are the calls expected in total after each start. The first call fails, so the
    // second start makes another; that one is kept, so the third adds none and the total stays 2;
    // clearing the token before the fourth makes it 3.
    for (const int told : {1, 2, 2, 3}) {
        if (told == 1) Do(u"fault /user/devicetoken no once"_s); // not kept: the next start tries again
        if (told != 2) NotificationManager::Instance()->ClearSavedToken();
        // In the first round StartAsPlayer has already left her at the title.
        if (told > 1) BackToTitle();
        TapTitle();
        ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
        EXPECT_EQ(Asked(u"/user/devicetoken"_s), told);
    }
}

// The game was ended while it asked the server for the other one: she comes back to him whom she was with.
TEST_F(NotificationTest, TheNextStartReturnsToHimWhomSheWasWith)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    Do(u"meet ibe"_s);
    // Empty until Become has returned, which tells a task still running from one that answered
    // false.
    std::optional<bool> away;
    NotificationManager::Instance()->Start([&]() -> Task { away = co_await OtherBoyfriend::Become(2); });
    ASSERT_TRUE(Until([&] { return away.has_value(); }));
    EXPECT_TRUE(*away);
    // Ended while the other one is still only borrowed, so the way back must be found by the next
    // start alone.
    QuitGame();
    StartGame();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, 1);
    // The mark has to go too, or a later start would try to return once more.
    EXPECT_FALSE(OtherBoyfriend::IsAway());
}

TEST_F(NotificationTest, TheDevelopersKeyLeadsToTheChatAndTellsNobody)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    // Installed on the application, the filter sees the events of all its objects, so the key may
    // go straight to the window.
    qApp->installEventFilter(NotificationManager::Instance()); // as with the developers' tools
    QKeyEvent key(QEvent::KeyPress, Qt::Key_C, Qt::NoModifier);
    QCoreApplication::sendEvent(&phone->window, &key);
    EXPECT_TRUE(Until([this] { return Shows(ScreenTypes::Chat); })) << qPrintable(Sight());
    // No message was received, so there is none to report as opened.
    EXPECT_EQ(Asked(u"/push/unsealed"_s), 0);
}
