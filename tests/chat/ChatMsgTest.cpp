/*
 * Tests the chat's logic without a screen: how frames and history become rows, how rows are merged
 * and shown by the list, how typed text is cut, how sendable messages refill over time and how
 * rooms are ordered. The tests set shared state, the frame loop's time zone and the server time,
 * so that the results don't depend on the machine's clock.
 */
#include "chat/ChatInputFieldEmoji.h"
#include "chat/ChatMessageListLoad.h"
#include "chat/ChatSelectBoyScreen.h"
#include "chat/ChatStaminaModel.h"
#include "engine/core/FrameLoop.h"
#include "net/TimeManager.h"

#include <gtest/gtest.h>

using namespace Drov;
using namespace Qt::StringLiterals;

TEST(ChatMsg, FramesBecomeRowsOrNothing)
{
    // Builds a frame from a fixed beginning, the given fields and the closing brace, so `rest`
    // must not bring that brace itself.
    const auto frame = [](const char *rest) {
        return ChatMsg::FromFrame(QString::fromUtf8(R"({"messageId":"m1","createdAt":1700000000123,"current":7,)") +
                                  QString::fromUtf8(rest) + u'}');
    };
    // The text contains what looks like a delay of 9. The result must be the frame's own 3, and 0
    // in the check below where the frame has none.
    const auto text = frame(R"("messages":{"type":"text","data":"\"delay\":9"},"delay":3)");
    // Stops the test here if there is no row, as the next lines dereference it.
    ASSERT_TRUE(text);
    EXPECT_EQ(text->mMsgTime, 1700000000123);
    EXPECT_EQ(text->mMsgNo, 7);
    EXPECT_EQ(text->mDelay, 3);
    EXPECT_EQ(frame(R"("messages":{"type":"text","data":"\"delay\":9"})")->mDelay, 0);
    // A voice message gets no delay, even though the frame carries one.
    EXPECT_EQ(frame(R"("messages":{"type":"voice","data":"v"},"delay":3)")->mDelay, 0);
    const auto stamp = frame(R"("messages":{"type":"stamp","data":"stamp_01_01_01"})");
    EXPECT_EQ(stamp->mMsgType, Stamp);
    EXPECT_EQ(stamp->mPicMsgSpriteName, stamp->mSrtMsg);
    // In turn: nothing, an array, a cut-off object, an object without a message, then one each
    // without createdAt, without data and with a message that is no object. None may give a row.
    for (const char *broken :
         {"", "[]", "{", R"({"chatSendableCount":3})", R"({"messages":{"type":"text","data":"x"},"messageId":"m","current":1})",
          R"({"messages":{"type":"text"},"messageId":"m","createdAt":1,"current":1})",
          R"({"messages":"x","messageId":"m","createdAt":1,"current":1})"})
        EXPECT_FALSE(ChatMsg::FromFrame(QString::fromUtf8(broken))) << broken;
}

TEST(ChatMsg, TheSameRowIsToldByItsNames)
{
    const auto row = [](const char *mid, const char *guid) {
        ChatMsg r;
        r.mid = QString::fromLatin1(mid);
        r.guid = QString::fromLatin1(guid);
        return r;
    };
    // An equal guid is enough though the mids differ, and differing guids outweigh an equal mid.
    // The mid decides only when a guid is empty, as in the third and fourth checks.
    EXPECT_TRUE(row("1_01", "g").IsSame(row("m7", "g")));
    EXPECT_FALSE(row("1_01", "g").IsSame(row("1_01", "h"))) << "two sends within a second";
    EXPECT_TRUE(row("m7", "").IsSame(row("m7", "g")));
    EXPECT_FALSE(row("m7", "").IsSame(row("m8", "")));
    ChatRows rows{row("m1", ""), row("m2", "")};
    // m2 is known already by its mid, and m3 comes twice within the new rows, so only m3 and m4
    // are added to the two: four rows.
    ChatRowsEx::Merge(rows, {row("m2", "g2"), row("m3", ""), row("m4", ""), row("m3", "")});
    EXPECT_EQ(rows.size(), 4u);
}

TEST(ChatMsg, ADateStandsBeforeEachDay)
{
    // Fixes where a day begins, whatever the zone of the machine. The setting is shared, so the
    // last line of the test puts the system's zone back.
    FrameLoop::Get().Clock.zone = [] { return QTimeZone("Asia/Tokyo"); };
    ChatRows rows;
    // The first two times are 20 minutes apart but on either side of midnight, and the next shares
    // its day with the second. Four rows on three days give seven entries.
    for (const char *time : {"2023-01-31T23:50", "2023-02-01T00:10", "2023-02-01T08:00", "2023-03-07T08:00"}) {
        ChatMsg row;
        row.mid = QString::fromLatin1(time);
        row.mMsgTime =
            QDateTime(QDate::fromString(row.mid.left(10), Qt::ISODate), QTime::fromString(row.mid.mid(11)), QTimeZone("Asia/Tokyo"))
                .toMSecsSinceEpoch();
        rows.push_back(row);
    }
    ChatMessageListLoad list;
    list.ReloadData(rows);
    QStringList shown;
    // Index 0 is the newest entry, so reading from the end gives the order of time.
    for (int i = list.rowCount(); i-- > 0;) shown << list.index(i).data(ChatMessageListLoad::Time).toString();
    EXPECT_EQ(shown, (QStringList{u"01/31 (火)"_s, u"23:50"_s, u"02/01 (水)"_s, u"00:10"_s, u"08:00"_s, u"03/07 (火)"_s, u"08:00"_s}));
    FrameLoop::Get().Clock.zone = [] { return QTimeZone::systemTimeZone(); };
}

TEST(ChatMsg, HeCanTakeAMessageBack)
{
    Api::DefinitionTimeline record;
    record.type = u"text"_s;
    record.contents = u"うそ"_s;
    record.is_cancel_message = true;
    // The record does not say that she sent it, so the row counts as his and the notice with his
    // name replaces the text.
    ChatRows rows{ChatMsg::FromHistory(record)};
    ChatMessageListLoad list;
    list.BoyfriendName = u"オル"_s;
    list.ReloadData(rows);
    EXPECT_EQ(list.index(0).data(ChatMessageListLoad::Text), u"オルが送信を取り消しました"_s);
    // For a row of hers the same flag changes nothing, and the text stays. The list is loaded
    // again because only the test's own rows were altered.
    rows[0].mPersonId = ChatMsg::Player;
    list.ReloadData(rows);
    EXPECT_EQ(list.index(0).data(ChatMessageListLoad::Text), u"うそ"_s);
}

TEST(ChatInput, IsCountedAsAReaderCounts)
{
    struct Case {
        QString text;
        int limit;
        QString kept;
    };
    // A limit of 0 means none. Otherwise characters count as they are seen: each smiley is two
    // UTF-16 units, か with its combining mark is two code points, and the family is three emoji
    // held together by joiners, yet each counts as one and is never cut in half.
    for (const auto &[text, limit, kept] : std::initializer_list<Case>{{u"abc"_s, 0, u"abc"_s},
                                                                       {u"abc"_s, 3, u"abc"_s},
                                                                       {u"abcd"_s, 3, u"abc"_s},
                                                                       {u"😀😀😀"_s, 2, u"😀😀"_s},
                                                                       {u"か\u3099き\u3099く"_s, 2, u"か\u3099き\u3099"_s},
                                                                       {u"👩\u200d👩\u200d👧a"_s, 1, u"👩\u200d👩\u200d👧"_s},
                                                                       {u"👩\u200d👩\u200d👧a"_s, 2, u"👩\u200d👩\u200d👧a"_s}}) {
        EXPECT_EQ(ChatInputFieldEmoji::Limited(text, limit), kept);
    }
}

// Starts from a subscription with a limit of 10 and one more message every 600 seconds, at a
// server time the test controls.
class Stamina : public testing::Test {
public:
    ChatStaminaModel model;
    Mst_subscriptions row;
    qint64 now = 1'800'000'000;

    Stamina()
    {
        row.subscribe_status = 1;
        row.chats_limits = 10;
        row.cool_down_time = 600;
        // The time in seconds still fits an int, whose largest value is 2,147,483,647.
        TimeManager::ApplyServerTime(int(now));
    }
    // Moves the server time on and runs a frame of no length, so no time passes but the server's.
    void Pass(int seconds)
    {
        now += seconds;
        TimeManager::ApplyServerTime(int(now));
        FrameLoop::Get().Tick(0);
    }
    // The count, a space and the countdown; a state ending in the space has no countdown.
    QString State() const { return model.CountText() + u' ' + model.NextText(); }
};

TEST_F(Stamina, CountsOnFromWhatTheServerSaid)
{
    EXPECT_FALSE(model.CanSend());
    struct Case {
        int base, ago;
        QString state;
    };
    // With 3 messages 1510 seconds ago, two full waits of 600 have passed, giving 5, and 310
    // seconds of the third. The 290 left show as 04:49, as the countdown runs from 09:59 down to
    // 00:00. A time 30 seconds ahead shows 10:29. At or above the limit nothing counts down, and a
    // count of 120 shows as 99+.
    for (const auto &[base, ago, state] : std::initializer_list<Case>{{3, 1510, u"5/10 04:49"_s},
                                                                      {0, 0, u"0/10 09:59"_s},
                                                                      {0, 599, u"0/10 00:00"_s},
                                                                      {0, 600, u"1/10 09:59"_s},
                                                                      {2, -30, u"2/10 10:29"_s},
                                                                      {10, 5, u"10/10 "_s},
                                                                      {12, 9999, u"12/10 "_s},
                                                                      {120, 0, u"99+/10 "_s}}) {
        model.Set(&row, now - ago, base);
        EXPECT_EQ(State(), state) << base << " " << ago;
    }
    row.cool_down_time = 7000;
    // 7000 - 984 leaves 6016 seconds, shown as one less: 100 minutes and 15 seconds. The minutes
    // stop at 99 while the seconds are kept.
    model.Set(&row, now - 984, 1);
    EXPECT_EQ(model.NextText(), u"99:15"_s);
    // Without a waiting time the count stays as given, however long ago that was.
    row.cool_down_time = 0;
    model.Set(&row, now - 100, 1);
    EXPECT_EQ(model.CurrentValue(), 1);
    // Without a subscription row nothing can be sent and the fill is 0, even with a count of 5.
    model.Set(nullptr, now, 5);
    EXPECT_FALSE(model.CanSend());
    EXPECT_EQ(model.Fill(), 0);
    row.subscribe_status = 3;
    // With status 3 she can send although the count is 0.
    model.Set(&row, now, 0);
    EXPECT_TRUE(model.CanSend());
}

TEST_F(Stamina, SendingTakesOneAndTheServersCountReplacesIt)
{
    // 700 seconds are one full wait and 100 seconds more, so 3 becomes 4 and 500 seconds are left,
    // shown as 08:19.
    model.Set(&row, now - 700, 3);
    EXPECT_EQ(State(), u"4/10 08:19"_s);
    model.Consume(&row);
    EXPECT_EQ(State(), u"3/10 08:19"_s) << "the countdown runs on";
    model.Set(&row, now, 10);
    model.Consume(&row);
    EXPECT_EQ(State(), u"9/10 09:59"_s) << "it starts when she sends from the full count";
    Pass(600);
    EXPECT_EQ(model.CurrentValue(), 10);
    // A count above the limit is kept and goes down by one, not to the limit.
    model.Set(&row, now, 12);
    model.Consume(&row);
    EXPECT_EQ(model.CurrentValue(), 11);
    model.Set(&row, now, 2);
    EXPECT_EQ(model.CurrentValue(), 2);
}

TEST(ChatRooms, AreOrderedAndSayWhatCameLast)
{
    const auto room = [](int id) {
        Api::DefinitionTimelineInfo r;
        r.boyfriend_id = id;
        return r;
    };
    Array<Api::DefinitionTimelineInfo> rooms{room(3), room(2), room(1)};
    // Each pair holds an id and its place. The room with place 1 comes first, and one without a
    // pair goes to the end.
    ChatSelectBoyScreen::Order(rooms, {{2, 2}, {1, 1}});
    EXPECT_EQ(rooms[0].boyfriend_id, 1);
    EXPECT_EQ(rooms[2].boyfriend_id, 3) << "not in the list";
    EXPECT_EQ(ChatSelectBoyScreen::LastMessageLine(rooms[0], {}), QString());
    // The contents hold a backslash and an n as two characters, which become a line break; the
    // tags stay as plain text.
    rooms[0].last_message.emplace().contents = u"a\\nb <i>c</i>"_s;
    EXPECT_EQ(ChatSelectBoyScreen::LastMessageLine(rooms[0], {}), u"a\nb <i>c</i>"_s);
    // A stamp's contents are not shown, and for one of hers the line needs no name.
    rooms[0].last_message->type = u"stamp"_s;
    EXPECT_FALSE(ChatSelectBoyScreen::LastMessageLine(rooms[0], {}).contains(u'a'));
    rooms[0].last_message->is_from_user = true;
    EXPECT_EQ(ChatSelectBoyScreen::LastMessageLine(rooms[0], {}), u"スタンプを送りました"_s);
    *rooms[0].last_message = {.type = u"message"_s, .contents = u"わすれて"_s, .is_cancel_message = true};
    // A message taken back shows the notice with the given name instead of its contents.
    EXPECT_EQ(ChatSelectBoyScreen::LastMessageLine(rooms[0], u"オル"_s), u"オルが送信を取り消しました"_s);
}
