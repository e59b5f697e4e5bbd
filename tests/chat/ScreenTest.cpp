/*
 * Plays the chat as she sees it: Do tells the test server what happens, clicks and typing go to
 * the window, and Step, Frame and StepUntil let time pass until the result is there. Shown gives
 * the texts of the message source, while FindText and TextOf look at what is drawn, and the two
 * can differ, as for a row still showing typing dots. Tests that send through the socket first
 * wait for IsConnected. To enter a room again, the screens are destroyed and opened anew, so what
 * reappears comes from the cache or the server.
 */
#include "chat/ChatTest.h"
#include "engine/core/AppEvents.h"
#include "engine/services/StandIns.h"
#include "shell/status/HisDay.h"

#include <QTest>
#include <QThread>

// The plain course of a visit: his greeting is there, her text goes out and costs one, his answer
// follows and the mission is reported.
TEST_F(ChatTest, SheReadsWritesAndHeAnswers)
{
    Do(u"say おはよう"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    EXPECT_EQ(Shown(), QStringList{u"おはよう"_s});
    EXPECT_TRUE(FindText(u"おはよう"_s));
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    EXPECT_EQ(screen->Room()->Limit()->CountText(), u"30/30"_s);

    // Markup, an emoji joined from three people, a link and a long run without a space: the text
    // has to come back unchanged and be drawn literally.
    const QString text =
        u"<b>ただいま</b> 👩‍👩‍👧 https://example.com/とてもながいことばとてもながいことば"_s;
    Type(text);
    Click(u"chatSendButton"_s);
    ASSERT_TRUE(StepUntil([&] { return Shown().contains(text); }));
    EXPECT_EQ(TextOf(u"chatField"_s), QString());
    EXPECT_TRUE(FindText(u"<b>ただいま</b>"_s)) << "drawn as it is";
    EXPECT_EQ(screen->Room()->Limit()->CurrentValue(), 29);
    // The three rows are his greeting, her text and his answer, which may take up to 90 seconds.
    EXPECT_TRUE(StepUntil([&] { return Shown().size() >= 3; }, 90)) << "his answer";
    EXPECT_TRUE(StepUntil([&] { return Asked("/mission/progressVuro") >= 1; }));
}

// A text without a connection stays in the field and in the stored draft, costs nothing and makes
// no row until it has been delivered; then just the delivered part leaves the field.
TEST_F(ChatTest, TheTextStaysUntilItIsHandedOver)
{
    auto *screen = Open();
    ASSERT_TRUE(screen);
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    Do(u"socket 1001"_s);
    ASSERT_TRUE(StepUntil([&] { return !IsConnected(); }));
    Type(u"まってて"_s);
    Click(u"chatSendButton"_s);
    // The second tap falls while the first is still sending and must not queue the text again; the
    // single row further down proves it.
    Click(u"chatSendButton"_s);
    Frame();
    EXPECT_TRUE(screen->Room()->Sending());
    EXPECT_EQ(TextOf(u"chatField"_s), u"まってて"_s);
    // A second cache object for the same room and user reads what is stored, not what the screen
    // holds in memory.
    EXPECT_EQ(ChatMessageCache(1, PlayerDataManager::CurrentSessionInfo.userCode).Draft(), u"まってて"_s) << "if the game ends now";
    EXPECT_TRUE(Shown().isEmpty());
    EXPECT_EQ(screen->Room()->Limit()->CurrentValue(), 30);
    // Type replaces what the field holds, so the field now begins with the waiting text and goes
    // on with one more letter.
    Type(u"まっててね"_s);
    ASSERT_TRUE(StepUntil([&] { return !screen->Room()->Sending(); })) << "the connection comes back by itself";
    EXPECT_EQ(Shown(), QStringList{u"まってて"_s});
    // The delivered まってて is taken from the front of まっててね, which leaves ね; clearing the whole
    // field would lose it.
    EXPECT_EQ(TextOf(u"chatField"_s), u"ね"_s) << "what she has written since";
    EXPECT_EQ(screen->Room()->Limit()->CurrentValue(), 29);

    // What she has sent is on its way, also when she leaves before the connection is back.
    Do(u"socket 1001"_s);
    ASSERT_TRUE(StepUntil([&] { return !IsConnected(); }));
    Type(u"あとで"_s);
    Click(u"chatSendButton"_s);
    Frame();
    screen->Destroy();
    // Two seconds without the screen, in which the connection has to return and the text has to go
    // out.
    Step(2);
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    ASSERT_TRUE(screen = Open());
    EXPECT_EQ(TextOf(u"chatField"_s), QString());
    // Exactly one: neither lost with the screen nor sent once more when the room opens. The empty
    // field shows that the draft went with it.
    EXPECT_EQ(Shown().count(u"あとで"_s), 1);
}

TEST_F(ChatTest, HisAnswerGrowsOutOfItsDots)
{
    ASSERT_TRUE(Connected());
    // Long enough to wrap over several lines, so its row ends up clearly higher than the one with
    // the dots.
    const QString words = u"きょうはね、パンがとってもよくふくらんだから、きみの分もとってあるよ"_s;
    Do(u"say %1 delay=1"_s.arg(words));
    ASSERT_TRUE(StepUntil([&] { return Shown().contains(words); }));
    auto *list = Find(u"chatMessageList"_s);
    // Index 0 is the newest row, as the list is laid out from below. A row without an item yet
    // counts as height 0, which the wait below relies on.
    const auto height = [&] {
        QQuickItem *row = nullptr;
        QMetaObject::invokeMethod(list, "itemAtIndex", Q_RETURN_ARG(QQuickItem *, row), Q_ARG(int, 0));
        return row ? row->height() : 0;
    };
    ASSERT_TRUE(StepUntil([&] { return height() > 0; }));
    const double dots = height();
    EXPECT_TRUE(StepUntil([&] { return height() > dots; }, 3));
    // Collects the distinct heights over 40 frames, beginning with the first one above the dots.
    // More than five of them means it grew instead of jumping, and sorted means it did not shrink
    // in between.
    QList<double> steps{height()};
    for (int i = 0; i < 40; ++i) {
        Frame();
        if (height() != steps.last()) steps << height();
    }
    EXPECT_GT(steps.size(), 5);
    EXPECT_TRUE(std::ranges::is_sorted(steps));
    EXPECT_GT(steps.last(), dots + 60);
}

TEST_F(ChatTest, SheIsToldWhenHerTextHasToWait)
{
    auto *screen = Open();
    ASSERT_TRUE(screen);
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    // Unlike a single close, a shut socket stays unreachable until it is opened again, so the text
    // really has to wait.
    Do(u"socket shut"_s);
    ASSERT_TRUE(StepUntil([&] { return !IsConnected(); }));
    screen->Room()->SendText(u"きこえる？"_s);
    // The notice may not show at 2 seconds and has to show at most 4 seconds later, so short
    // interruptions stay silent.
    Step(2);
    EXPECT_FALSE(FindText(u"電波"_s)) << "not at the first hitch";
    EXPECT_TRUE(StepUntil([&] { return FindText(u"電波"_s); }, 4));
    Do(u"socket open"_s);
    // Delivery and the end of the notice are awaited together: one without the other is not
    // enough.
    EXPECT_TRUE(StepUntil([&] { return Shown().size() == 1 && !FindText(u"電波"_s); }, 4));
}

// With one text left, the first goes through and brings the limit to 0. The second opens the
// dialog with the remaining minutes and stays in the field unsent.
TEST_F(ChatTest, AtNothingLeftTheReasonShowsAndTheTextStays)
{
    Do(u"set boyfriends.0.chat_sendable_count=1"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    screen->TapSend(u"1"_s);
    EXPECT_EQ(screen->Room()->Limit()->CurrentValue(), 0);
    Type(u"2"_s);
    Click(u"chatSendButton"_s);
    ASSERT_TRUE(StepUntil([&] { return Find(u"minutesText"_s); }));
    EXPECT_EQ(TextOf(u"chatField"_s), u"2"_s);
    EXPECT_EQ(Shown().count(u"2"_s), 0);
    Step(.5);
    Tap("closeButton");
    ASSERT_TRUE(StepUntil([&] { return !Find(u"minutesText"_s); }));
    // With text in the field the time of the next chance stands in the note; once the field is
    // empty it stands in the hint.
    EXPECT_TRUE(TextOf(u"chatNote"_s).contains(screen->Room()->Limit()->NextText()));
    Type({});
    EXPECT_TRUE(TextOf(u"chatHint"_s).contains(screen->Room()->Limit()->NextText())) << "it says when it opens";
}

// Bar and mark exclude each other. The room is opened again after the change of subscription so
// that it is built with the new status.
TEST_F(ChatTest, WithoutALimitOnlyItsMarkShows)
{
    ASSERT_TRUE(Open());
    EXPECT_TRUE(Find(u"staminaBar"_s));
    EXPECT_FALSE(Find(u"unlimitedMark"_s));
    Do(u"set subscribe_status=3"_s);
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    ASSERT_TRUE(Open());
    EXPECT_FALSE(Find(u"staminaBar"_s));
    EXPECT_TRUE(Find(u"unlimitedMark"_s));
}

TEST_F(ChatTest, HeCountsAsThereWhileHisDayLetsHimAnswer)
{
    struct Case {
        const char *time;
        bool there;
    };
    // The clock goes from 01:30 to 19:00 and back to 10:00, each with a new screen, so an answer
    // remembered from the case before would show.
    for (const auto &[time, there] :
         {Case{"2026-12-24T01:30+09:00", false}, {"2026-12-24T19:00+09:00", true}, {"2026-12-24T10:00+09:00", false}}) {
        Do(u"clock "_s + QLatin1StringView(time));
        ASSERT_TRUE(Open()) << time;
        Frame();
        EXPECT_EQ(Find(u"reachableDot"_s) != nullptr, there) << time;
        manager.DestroyAllScreenAndFooterObjectsFromParents();
        Step(.1);
    }
}

// A message from him overrules what his day plan says for half past one at night, in the room, at
// home, and also when it arrives as a push for the other one.
TEST_F(ChatTest, WhoeverWritesDoesNotSleep)
{
    Do(u"clock 2026-12-24T01:30+09:00"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    EXPECT_FALSE(Find(u"reachableDot"_s));
    const QString asleep = screen->property("doing").toString();
    Do(u"say まだ起きてるよ"_s);
    // The open screen has to notice by itself; it is not built anew between the two readings of
    // "doing".
    ASSERT_TRUE(StepUntil([&] { return Find(u"reachableDot"_s); }));
    const QString awake = screen->property("doing").toString();
    EXPECT_NE(awake, asleep);
    // With the screen gone, HisDay has to know it on its own and give the very words the room
    // showed.
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    EXPECT_EQ(HisDay::Of(1, false).now, awake) << "her home says the same";

    EXPECT_FALSE(HisDay::IsReachable(2, false)); // the other one writes while she is elsewhere
    // Notifications are set up before the push comes in, and no room is open, so the push is what
    // makes the second one reachable.
    notifications.PreInitNotification({});
    static_cast<PushStandIn &>(*Device::Get().Push).Receive({.Shown = true, .Title = u"イベ"_s, .Data = {{u"message_id"_s, u"1-2-1"_s}}});
    ASSERT_TRUE(StepUntil([] { return HisDay::IsReachable(2, false); }));
}

TEST_F(ChatTest, WhatRisesFromBelowLiftsTheRows)
{
    Do(u"say おはよう"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    Step(.5);
    // Needs the row to be drawn, which the one message and the first half second provide. Scene
    // coordinates grow downwards, so a lifted row has a smaller y.
    const auto place = [&] { return FindText(u"おはよう"_s)->mapToScene({}).y(); };
    const double before = place();
    screen->setProperty("drawer", 600);
    Step(.5);
    EXPECT_LT(place(), before - 300);
    screen->setProperty("drawer", 0);
    Step(.5);
    // Compared exactly: after the drawer has closed nothing of the shift may remain.
    EXPECT_EQ(place(), before);
}

// Over 64 letters the first tap cuts the text and tells her, and the second sends it. She gets to
// see what is left before it goes out, by button and by Return alike.
TEST_F(ChatTest, ATextTooLongIsCutAndNotSentByTheSameTap)
{
    // The row counts below hold only while nobody else writes.
    Do(u"quiet on"_s);
    ASSERT_TRUE(Open());
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    const auto enter = [&] { QTest::keyClick(&window, Qt::Key_Return); };
    const std::function<void()> ways[] = {[&] { Click(u"chatSendButton"_s); }, enter};
    for (const auto &send : ways) {
        Click(u"chatInputButton"_s);
        Frame();
        ASSERT_TRUE(Find(u"chatField"_s)->hasActiveFocus());
        // Exactly 64 is still allowed; the counter appears beyond that, as 70/64 further down.
        Type(QString(64, u'あ'));
        EXPECT_FALSE(Find(u"chatExcess"_s));
        Type(QString(70, u'あ'));
        EXPECT_EQ(TextOf(u"chatExcess"_s), u"70/64"_s);
        // Taken before sending, since the second round starts with the row of the first.
        const qsizetype shown = Shown().size();
        send();
        ASSERT_TRUE(StepUntil([&] { return FindText(u"64文字"_s); }));
        EXPECT_EQ(TextOf(u"chatField"_s), QString(64, u'あ'));
        CloseMessage();
        EXPECT_EQ(Shown().size(), shown);
        Click(u"chatSendButton"_s);
        EXPECT_TRUE(StepUntil([&] { return Shown().size() > shown; })) << "the next one sends it";
    }
}

// Cutting belongs to sending. Leaving with the back button while the field has the focus must
// neither shorten the draft nor show the notice about 64 letters.
TEST_F(ChatTest, WhoeverLeavesInTheMiddleOfALongTextFindsAllOfItAgain)
{
    const QString text(70, u'あ');
    auto *screen = Open();
    ASSERT_TRUE(screen);
    Click(u"chatInputButton"_s);
    Frame();
    ASSERT_TRUE(Find(u"chatField"_s)->hasActiveFocus());
    Type(text);
    screen->OnAndroidBackButtonPressed();
    ASSERT_TRUE(StepUntil([] { return !ChatScreenMain::Instance(); }));
    EXPECT_FALSE(FindText(u"64文字"_s));
    ASSERT_TRUE(Open());
    EXPECT_EQ(TextOf(u"chatField"_s), text);
}

TEST_F(ChatTest, WhatHeWroteWhileTheAppSleptIsBeforeHerEyes)
{
    // A dozen rows, so that the position in the list means something when the newest one comes in.
    for (int i = 0; i < 12; ++i) Do(u"say %1"_s.arg(i));
    ASSERT_TRUE(Open());
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    AppEvents::Get().SetPaused(true);
    // Checked without a step in between: pausing has to drop the connection at once.
    EXPECT_FALSE(IsConnected());
    Do(u"say おやすみ"_s);
    AppEvents::Get().SetPaused(false);
    // The message was written while no socket was open, so it can arrive only by catching up after
    // the pause.
    ASSERT_TRUE(StepUntil([&] { return Shown().endsWith(u"おやすみ"_s); }));
    Step(1);
    EXPECT_TRUE(Find(u"chatMessageList"_s)->property("atYEnd").toBool());
}

// Close code 1000 is final, unlike the 1001 of other tests, after which the room reconnects by
// itself. If it reconnected here, two devices could keep throwing each other out.
TEST_F(ChatTest, AnotherDeviceEndsTheRoomForGood)
{
    ASSERT_TRUE(Open());
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    Do(u"socket 1000"_s);
    ASSERT_TRUE(StepUntil([&] { return FindText(u"接続が切断されました"_s); }));
    AppEvents::Get().SetFocused(false); // she looks at the other one, and comes back
    AppEvents::Get().SetFocused(true);
    Step(3);
    EXPECT_FALSE(IsConnected());
}

// ForgetCache is called in room 1 but reaches the other rooms' histories as well. What can be
// fetched again goes; her undelivered text and her draft exist on this device alone and stay.
TEST_F(ChatTest, ForgettingTheHistoryKeepsWhatSheWroteInTheOtherRoom)
{
    const ChatMessageCache other(2, PlayerDataManager::CurrentSessionInfo.userCode);
    ChatMsg his;
    // Having a mid marks this row as known to the server, in contrast to her row, which is made on
    // the spot.
    his.mid = u"m1"_s;
    other.Save({his, ChatMsg::FromPlayer(Str, u"まだ届いていない"_s)}, 5000);
    other.SaveDraft(u"書きかけ"_s);
    ASSERT_TRUE(Open());
    ChatMessageDataSourceMgr::Get()->ForgetCache();
    const ChatRows kept = other.Load();
    // An assertion, because the first row is read right after it.
    ASSERT_EQ(kept.size(), 1u);
    EXPECT_EQ(kept[0].mSrtMsg, u"まだ届いていない"_s);
    EXPECT_EQ(other.LastMessageTime(), 0) << "his part of the history has to be fetched again";
    EXPECT_EQ(other.Draft(), u"書きかけ"_s);
}

TEST_F(ChatTest, HistoriesStayApartWhateverIsSelectedMeanwhile)
{
    Do(u"say オルから"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    // The selection changes under the open room. Its history still has to be saved under boyfriend
    // 1, whose room it is, and nothing may land in the cache of 2.
    PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId = 2; // a message of the other one was opened
    screen->Destroy();
    Frame();
    EXPECT_TRUE(ChatMessageCache(2, PlayerDataManager::CurrentSessionInfo.userCode).Load().empty());
    EXPECT_EQ(ChatMessageCache(1, PlayerDataManager::CurrentSessionInfo.userCode).Load().size(), 1u);
    manager.DestroyAllScreenAndFooterObjectsFromParents();
}

// The first visit fills the cache and the second gets an error for its list request. She sees the
// cached row instead of an empty room.
TEST_F(ChatTest, AFailedHistoryShowsWhatTheDeviceKeeps)
{
    Do(u"say きのう"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    screen->Destroy();
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    Step(.2);
    Fault(u"/chat/list code=30001 once"_s);
    Do(u"say きょう"_s);
    ASSERT_TRUE(Open());
    EXPECT_EQ(Shown().first(), u"きのう"_s);
    // The next message brings what is missing, too.
    Do(u"say いま"_s);
    // きょう was missed with the failed request; the arrival of いま has to fetch it too and put it
    // between the others.
    EXPECT_TRUE(StepUntil([&] { return Shown() == QStringList({u"きのう"_s, u"きょう"_s, u"いま"_s}); }));
}

// The message is in the source at once, but its text is drawn only after the delay of 2 seconds.
// Afterwards the stored delay is 0, so the dots do not play again for the same row.
TEST_F(ChatTest, HeIsSeenTypingOnce)
{
    ASSERT_TRUE(Connected());
    Do(u"say ひみつ delay=2"_s);
    ASSERT_TRUE(StepUntil([&] { return Shown().contains(u"ひみつ"_s); }));
    Step(1);
    EXPECT_FALSE(FindText(u"ひみつ"_s));
    EXPECT_TRUE(StepUntil([&] { return FindText(u"ひみつ"_s) != nullptr; }, 4));
    EXPECT_EQ(ChatMessageDataSourceMgr::Get()->Messages().back().mDelay, 0);
}

TEST_F(ChatTest, TheRoomListTellsWhatIsNew)
{
    Do(u"say いち"_s);
    // The quotes keep the text together as one argument; the tags have to be drawn as written in
    // the list too.
    Do(u"say \"<i>に</i>\""_s);
    ScreenBase *rooms = nullptr;
    manager.ShowScreen(ScreenAddress::ChatSelectBoyScreenAddress, NewOption(), [&](ScreenBase *shown) { rooms = shown; });
    ASSERT_TRUE(StepUntil([&] { return rooms; }, 60));
    Frame();
    EXPECT_TRUE(FindText(u"<i>に</i>"_s));
    ASSERT_TRUE(Find(u"unread"_s));
    EXPECT_EQ(TextOf(u"unread"_s), u"2"_s);
    EXPECT_EQ(PlayerDataManager::CurrentHomeSaveData.new_chat, 2);
    Click(u"room_1"_s);
    ASSERT_TRUE(StepUntil([&] { return ChatScreenMain::Instance() && ChatScreenMain::Instance()->IsShowingScreen(); }, 60));
    EXPECT_EQ(Shown().size(), 2);
    // Room 1 belongs to the one already selected, so entering it needs no change on the server.
    EXPECT_EQ(Asked("/user/changeactive"), 0);
}

TEST_F(ChatTest, PullingPastAnEndBringsMoreAndKeepsThePlace)
{
    for (int i = 0; i < 620; ++i) Do(u"say \"line %1.\""_s.arg(i));
    ASSERT_TRUE(Open());
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    // Each frame is followed by 3 ms of real time, about 180 ms in all, for whatever follows the
    // real clock instead of the frames.
    for (int i = 0; i < 60; ++i) {
        Frame();
        QThread::msleep(3);
    }
    ASSERT_EQ(Shown().size(), 500);
    auto *list = Find(u"chatMessageList"_s);
    // A finger pulling down starts at 400, one pulling up at 1000. The twelve moves are whole
    // numbers, 500 / 12 = 41, so it travels 492, with a frame before each move so the list follows
    // a drag and not a leap.
    const auto drag = [&](int distance) {
        QPoint at(375, distance > 0 ? 400 : 1000);
        QTest::mousePress(&window, Qt::LeftButton, {}, at);
        for (int i = 0; i < 12; ++i) {
            at.ry() += distance / 12;
            Frame();
            QTest::mouseMove(&window, at);
        }
        Frame();
        QTest::mouseRelease(&window, Qt::LeftButton, {}, at);
    };
    // A row without a drawn item gives -1, so the comparisons with 0 and 200 also fail when the
    // row is not there at all.
    const auto place = [&](const QString &text) {
        auto *row = FindText(text);
        return row ? row->mapToScene({}).y() : -1;
    };
    // The end of this list is its top on the screen, with the oldest row, because row 0 is the
    // newest and lies at the bottom.
    QMetaObject::invokeMethod(list, "positionViewAtEnd");
    Step(.3);
    ASSERT_GT(place(u"line 120."_s), 0);
    drag(500);
    ASSERT_TRUE(StepUntil([&] { return Shown().first() == u"line 20."_s; }));
    Step(1);
    EXPECT_GT(place(u"line 120."_s), 200) << "the rows above came in without moving it";
    EXPECT_EQ(Shown().last(), u"line 219."_s);

    // Down again, a page at a time, to the newest.
    for (int pulls = 0; pulls < 12 && Shown().last() != u"line 619."_s; ++pulls) {
        const QString last = Shown().last();
        QMetaObject::invokeMethod(list, "positionViewAtBeginning");
        Step(.2);
        ASSERT_GT(place(last), 200);
        drag(-500);
        ASSERT_TRUE(StepUntil([&] { return Shown().last() != last; })) << last.toStdString();
        Step(1);
        // The former last row is still in view after the page below it has come in, so she can
        // read on from there.
        EXPECT_GT(place(last), 200);
    }
    EXPECT_EQ(Shown().last(), u"line 619."_s);
    // Flings towards the newest row until its item exists and lies in view, 60 at most.
    for (int flings = 0; flings < 60 && place(u"line 619."_s) < 0; ++flings) {
        QMetaObject::invokeMethod(list, "flick", Q_ARG(qreal, 0), Q_ARG(qreal, -9000));
        Step(.4);
    }
    Step(1);
    EXPECT_GT(place(u"line 619."_s), 900) << "a fling leads to the newest row";
}
