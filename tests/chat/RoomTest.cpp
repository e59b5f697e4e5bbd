// The room without its screen: what happens in it whatever happens around it.
#include "chat/ChatOutbox.h"
#include "chat/ChatTest.h"
#include "engine/core/AppEvents.h"
#include "records/endpoints/Chat.h"
#include "support/PhoneLine.h"

// Twelve rounds, four moments times three orders of ending. After each, deleting the owner alone
// has to have ended the entry coroutine and cleared the room, its socket and its message source.
TEST_F(ChatTest, TheRoomEndsWithItsOwnerWhateverTheOrder)
{
    // Each entry brings a fresh room to one state and leaves it there, so the ending falls into
    // the middle of something: nothing yet, a pending list request, a running refresh or a text
    // without a connection.
    const std::pair<const char *, std::function<void(ChatRoom &)>> moments[] = {
        {"at once", [](ChatRoom &) {}},
        {"while the history comes", [&](ChatRoom &) { StepUntil([&] { return Asked("/chat/list") > 0; }); }},
        {"while it is made anew",
         [&](ChatRoom &room) {
             StepUntil([&] { return IsConnected(); });
             room.Start([&room]() -> Task { co_await room.Refresh(); });
         }},
        {"while her text waits",
         [&](ChatRoom &room) {
             StepUntil([&] { return IsConnected(); });
             Do(u"socket 1001"_s);
             StepUntil([&] { return !IsConnected(); });
             room.SendText(u"まって"_s);
         }},
    };
    // Deleted skips Destroy, Ended lets one frame pass between Destroy and the delete,
    // EndedAndDeleted does both within one frame. Orders is the count of the three and bounds the
    // loop.
    enum { Deleted, Ended, EndedAndDeleted, Orders };
    for (const auto &[name, wait] : moments)
        for (int order = 0; order < Orders; ++order) {
            SCOPED_TRACE(testing::Message() << name << ", order " << order);
            auto *owner = new QObject;
            auto *room = new ChatRoom(owner);
            // The handle is kept past the room's life, as it is the one thing left to tell whether
            // the entry still runs.
            const TaskHandle entered = room->Enter();
            wait(*room);
            if (order != Deleted) room->Destroy();
            if (order == Ended) Frame();
            delete owner;
            EXPECT_FALSE(entered.Running());
            EXPECT_FALSE(ChatRoom::Instance());
            EXPECT_FALSE(WebSocketChat::SocketInstance());
            EXPECT_FALSE(ChatMessageDataSourceMgr::Get());
            Api::Endpoint<Api::ChatInfoRequest> later; // what was on its way arrives before this
            ASSERT_TRUE(Call(later));
            // The count is taken after the round trip above, so a list request that was already
            // under way is not mistaken for a new one.
            const int asked = Asked("/chat/list");
            // Losing and regaining the focus wakes whatever still listens to the app events; a
            // leftover of the room would show as one more list request within the 1.5 seconds.
            AppEvents::Get().SetFocused(false);
            AppEvents::Get().SetFocused(true);
            Step(1.5);
            EXPECT_EQ(Asked("/chat/list"), asked);
        }
    EXPECT_TRUE(popups.Log.isEmpty());
}

TEST_F(ChatTest, TheMissionReportIsNobodysTrouble)
{
    Fault(u"/mission/progressVuro drop"_s);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    screen->Room()->SendText(u"おーい"_s);
    ASSERT_TRUE(StepUntil([&] { return Asked("/mission/progressVuro") > 0; }));
    // The dropped report gets a second to surface as a popup before the log is read.
    Step(1);
    EXPECT_TRUE(popups.Log.isEmpty()) << popups.Log.join(u' ').toStdString();

    // Nor does she wait for it at the door.
    Fault(u"/mission/progressVuro delay=60000"_s);
    // The screen has to be gone within 5 seconds although the answer to the report is held back
    // far longer.
    Click(u"backButton"_s);
    EXPECT_TRUE(StepUntil([] { return !ChatScreenMain::Instance(); }, 5));
}

TEST_F(ChatTest, AStampCountsLikeAText)
{
    auto *screen = Open();
    ASSERT_TRUE(screen);
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    // The name comes with the suffix of an instantiated object; the row has to carry it without
    // "(Clone)".
    screen->Room()->SendStamp(u"stamp_01_01_02(Clone)"_s);
    EXPECT_EQ(Shown(), QStringList{u"stamp_01_01_02"_s});
    // One stamp takes one from the 30 she starts with.
    EXPECT_EQ(screen->Room()->Limit()->CurrentValue(), 29);
}

// Two limits meet here: 64 letters as a reader counts them, and 2000 UTF-16 units. The text breaks
// only the second, and what is cut off must end between letters, not inside one.
TEST_F(ChatTest, WhateverFitsIntoTheFieldArrives)
{
    // One kana and 60 combining accents make 61 units, so 40 of them are 2440 units but just 40
    // letters.
    const QString tower = u"あ"_s + QString(60, QChar(0x0301)); // one letter to a reader
    ASSERT_TRUE(Open());
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    Type(tower.repeated(40));
    // A count would read 40/64 and look fine, so the field says in words that it is too long.
    EXPECT_EQ(TextOf(u"chatExcess"_s), u"長すぎます"_s);
    Click(u"chatSendButton"_s);
    ASSERT_TRUE(StepUntil([&] { return FindText(u"64文字"_s); }));
    EXPECT_TRUE(Shown().isEmpty()) << "what is left of it was not sent by the same tap";
    CloseMessage();
    const QString kept = TextOf(u"chatField"_s);
    // 2000 / 61 is 32 in whole numbers, so 32 complete letters stay, 1952 units; a cut at exactly
    // 2000 would split the 33rd.
    EXPECT_EQ(kept, tower.repeated(2000 / tower.size()));
    Click(u"chatSendButton"_s);
    ASSERT_TRUE(StepUntil([&] { return Shown().contains(kept); }));

    // The row on the screen does not prove delivery, so the server's own history is asked for the
    // same text.
    Api::Endpoint<Api::ChatListRequest> history;
    history.Request.mst_boyfriend_id = 1;
    const auto arrived = [&] {
        return Call(history) &&
               std::ranges::any_of(history.Response.data->timeline_components, [&](auto &row) { return row.contents == kept; });
    };
    EXPECT_TRUE(StepUntil(arrived, 3));
}

// Texts outlive the room they were written in: the outbox delivers them after she has left, while
// the other one is selected, and after a restart, each once and in the order written.
TEST_F(ChatTest, WhatSheHasSentArrivesWhereverSheGoes)
{
    Do(u"quiet on"_s);
    PhoneLine line(quint16(QUrl(server.Url()).port()));
    // The address of the line has to be set before the room connects, so that its socket runs
    // through the line and can be cut there.
    const auto enter = [&] {
        switcher->WebSocketUrl = u"ws://127.0.0.1:%1/chat"_s.arg(line.serverPort());
        return Connected();
    };
    const auto leave = [&] {
        Click(u"backButton"_s);
        return StepUntil([] { return !ChatScreenMain::Instance(); });
    };
    // Reads from the server what arrived for boyfriend 1 from her side, whoever is selected. A
    // failed call gives an empty list, so a waiting StepUntil just asks again.
    const auto hers = [&] {
        Api::Endpoint<Api::ChatPastRequest> history;
        history.Request.mst_boyfriend_id = 1;
        QStringList texts;
        if (Call(history) && history.Ok())
            for (const auto &row : history.Response.data->timeline_components)
                if (row.is_from_user) texts << row.contents;
        return texts;
    };
    // Held in an optional so it can be destroyed and built anew further down, as happens when the
    // game ends and starts.
    std::optional<ChatOutbox> outbox(std::in_place);

    // The line is dead, which nobody tells the game, and she leaves at once; then she is with the other one.
    auto *screen = enter();
    ASSERT_TRUE(screen);
    line.Die();
    QStringList sent{u"たすけて"_s, u"いまどこ"_s, u"ねえ"_s};
    // The socket still counts as connected, yet SendText has to accept each text and keep it until
    // the server really has it.
    for (const QString &text : sent) ASSERT_TRUE(screen->Room()->SendText(text));
    ASSERT_TRUE(leave());
    // Delivery must go by the room a text was written in; going by the selection would send these
    // three to boyfriend 2.
    PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId = 2;
    EXPECT_TRUE(StepUntil([&] { return hers().size() >= 3; }, 30));
    // Equality of the whole lists also rules out a text that was delivered twice by a repeated
    // attempt.
    EXPECT_EQ(hers(), sent);
    // The outbox delivers for room 1 without entering it, so a message of his still has to count
    // as new.
    Do(u"say ここにいるよ"_s);
    EXPECT_EQ(Called<Api::ChatInfoRequest>().Response.data->timeline_infos[0].new_messages_count, 1) << "she has left the room";
    PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId = 1;

    // There is no connection at all, and the game ends before there is one.
    ASSERT_TRUE(screen = enter());
    Do(u"socket shut"_s);
    ASSERT_TRUE(StepUntil([&] { return !IsConnected(); }));
    screen->Room()->SendText(u"またあした"_s);
    ASSERT_TRUE(leave());
    // The outbox goes before the restart and a new one comes after it, so the text can survive
    // only in what was stored. The socket opens again after that.
    outbox.reset();
    Restart();
    outbox.emplace();
    Do(u"socket open"_s);
    ASSERT_TRUE(Play());
    sent << u"またあした"_s;
    EXPECT_TRUE(StepUntil([&] { return hers().size() >= 4; }, 30));
    ASSERT_TRUE(enter());
    EXPECT_EQ(hers(), sent);
    // Once delivered, the rows must have lost their mark of being on the way, also those sent by
    // the earlier outbox.
    for (const ChatMsg &row : ChatMessageDataSourceMgr::Get()->Messages())
        EXPECT_FALSE(ChatMessageDataSourceMgr::Get()->IsOnTheWay(row)) << row.mSrtMsg.toStdString();
}
