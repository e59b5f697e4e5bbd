/*
 * Runs the chat between a player and her boyfriends over web sockets. Receive checks, stores and
 * charges a frame from her phone and puts the answer into the saved list `promised`, from which a
 * chain of timers in Type takes one line after the other. Deliver hands the line to Say, which
 * stores it through Keep, marks it read or pushes it, and sends it to the room's sockets. CatchUp
 * handles answers that fall due later. `typing`, `waiting` and `visitors` live in memory only, so
 * Enter sets going again what a restart has interrupted.
 */
#include "sandbox/chat/Rooms.h"
#include "common/Etc.h"
#include "masterdata/rules/ChatRules.h"
#include "sandbox/Anniversaries.h"
#include "sandbox/Progress.h"
#include "sandbox/Push.h"

#include <QJsonDocument>
#include <QJsonObject>
#include <QUuid>

namespace Sandbox {
using namespace Qt::StringLiterals;
using Drov::ChatRules::Limits;

// What she sends.
struct Frame {
    QString action;
    QString data;
    QString type;
    QString guid;
    RECORD_FIELDS(action, data, type, guid)
};
static constexpr int JustNow = 60; // seconds in which she still sees him typing
// In milliseconds. A line that dies just before a ping is cut at the next pulse, 15 seconds later;
// one that dies just after its pong lasts nearly 30.
static constexpr int PulseEvery = 15'000;
// Far more than the game lets her write, even in emoji of many parts. A phone repeats what is not in the history, so whatever
// is longer is kept up to here.
static constexpr int LongestMessage = 4000;

int Sendable(Session &session, BoyfriendState &boyfriend)
{
    const auto *limits = Limits(session.Master, session.Status());
    // Without limits for her status she can send nothing.
    if (!limits) return 0;
    // Has to come before the base moves, because it counts from the old one.
    const auto now = Drov::ChatRules::SendableAt(*limits, boyfriend.chat_sendable_count, boyfriend.recovery_last_datetime, session.Now);
    // At the full count nothing recovers and the base stays where it is; Receive sets it when the
    // first message is spent. The check of the cool-down also keeps the division below from
    // dividing by zero.
    if (boyfriend.chat_sendable_count < limits->chats_limits && limits->cool_down_time > 0) {
        // A clock that was set back gives 0 here, so the base never moves backwards.
        const int elapsed = std::max(0, int(session.Now) - boyfriend.recovery_last_datetime);
        // Moves by whole cool-downs only, and the rest goes on counting. With a cool-down of 600,
        // a base of 1000 and a time of 2300, 1300 seconds have passed and the base becomes 2200,
        // so 100 seconds already count towards the next message.
        boyfriend.recovery_last_datetime += elapsed / limits->cool_down_time * limits->cool_down_time;
        boyfriend.chat_sendable_count = now.count;
    }
    return now.count;
}

Rooms::Rooms(Server &server) : server(server)
{
    // Only the pulse runs from the start. CatchUp starts this clock when an answer lies ahead, and
    // LiveOn starts the minute.
    clock.setInterval(1000);
    connect(&clock, &QTimer::timeout, this, &Rooms::CatchUpOnTime);
    connect(&pulse, &QTimer::timeout, this, &Rooms::FeelPulse);
    pulse.start(PulseEvery);
    minute.setInterval(60'000);
    connect(&minute, &QTimer::timeout, this, &Rooms::LiveAMinute);
}

void Rooms::LiveOn(bool on)
{
    on ? minute.start() : minute.stop();
    // The timer fires only after its first 60 seconds, so the first round is done by hand.
    if (on) LiveAMinute();
}

void Rooms::LiveAMinute()
{
    // The ids are collected first, so that the query is over before the players' own sessions
    // begin.
    QVector<int32_t> players;
    server.Act(0, [&](Session &session) {
        for (auto all = session.Store.Run("SELECT id FROM players"); all.next();) players << all.value(0).toInt();
    });
    for (const int32_t player : players)
        server.Act(player, [&](Session &session) {
            if (session.Player.is_deleted || session.Player.device_token.isEmpty()) return;
            // A copy of the ids, so that nothing done in the loop below can disturb it.
            QVector<int32_t> hers;
            for (const auto &boyfriend : session.Player.boyfriends) hers << boyfriend.mst_boyfriend_id;
            for (const int32_t id : hers) {
                CatchUp(session, id);
                // His timer is already running and will send what is promised. Promise would only
                // hurry him.
                if (typing.contains({player, id})) continue;
                auto &boyfriend = session.Owned(id);
                const int hour = Drov::Etc::UnixTimeStampToJpDateTimeObj(session.Now).time().hour();
                // By the hour in Japan: 23:30 gives 23 and 6:59 gives 6, both asleep, while 7:00
                // is awake. Sleep only keeps him from writing first; lines already promised still
                // go out.
                const bool sleeps = (hour < 7 || hour >= 23) && !Boyfriend::OwesFeast(session, boyfriend); // her phone lies beside her
                // With lines left in the list, the empty one adds nothing but starts their timer.
                // With none left and him asleep, nothing happens.
                Promise(session, id, boyfriend.promised.empty() && !sleeps ? Boyfriend::WriteFirst(session, boyfriend) : QVector<Line>());
            }
        });
}

bool Rooms::MayEnter(const QString &token, const QString &roomId, int32_t boyfriendId)
{
    bool may = false;
    if (Shut) return false;
    if (const int32_t player = server.PlayerOf(token))
        server.Act(player, [&](Session &session) {
            // The room id has to be the one kept with this boyfriend; a token of the right player
            // is not enough.
            const auto *boyfriend = session.Player.Boyfriend(boyfriendId);
            may = boyfriend && !session.Player.is_deleted && boyfriend->room_id == roomId;
        });
    return may;
}

void Rooms::Enter(std::unique_ptr<QWebSocket> socket)
{
    // From here on Rooms owns the socket as its parent, and the handler of `disconnected` deletes
    // it. The headers are read without a check, so MayEnter has to have agreed before.
    auto *s = socket.release();
    s->setParent(this);
    const auto header = [s](const char *name) { return QString::fromLatin1(s->request().rawHeader(name)); };
    const Visitor visitor{s, server.PlayerOf(header("Authorization")), header("BoyfriendId").toInt(), !header("Away").isEmpty()};
    // Her phone has lost the one before, and was not told.
    for (const Visitor &other : QVector(visitors))
        if (other.socket && other.player == visitor.player && other.boyfriend == visitor.boyfriend) other.socket->abort();
    // Added only after the older sockets are aborted, or the loop above would hit the new one too.
    visitors << visitor;
    connect(s, &QWebSocket::textMessageReceived, this, [this, visitor](const QString &text) { Receive(visitor, text); });
    // The entry is looked up by its socket, because entries move when others leave and the
    // captured visitor is a copy.
    connect(s, &QWebSocket::pong, this, [this, s] {
        for (Visitor &v : visitors) v.wasHeard |= v.socket == s;
    });
    connect(s, &QWebSocket::disconnected, this, [this, s] {
        visitors.removeIf([s](const Visitor &v) { return v.socket == s; });
        s->deleteLater();
    });
    server.Act(visitor.player, [&](Session &session) {
        Promise(session, visitor.boyfriend, {}); // he was in the middle of a sentence when the server ended
        CatchUp(session, visitor.boyfriend);
    });
}

// Whoever has left by a dead line would count as there, and read what he writes.
void Rooms::FeelPulse()
{
    // An abort can bring `disconnected` at once, and its handler removes the entry from
    // `visitors`. That is why this loop, like those in Enter, DropAll and Drop, runs over a copy.
    for (const Visitor &visitor : QVector(visitors))
        if (visitor.socket && !visitor.wasHeard) visitor.socket->abort();
    for (Visitor &visitor : visitors) {
        // Cleared before the ping, and the pong sets it again. A new visitor starts as heard, so
        // the first pulse doesn't cut a line that was never asked.
        visitor.wasHeard = false;
        if (visitor.socket) visitor.socket->ping();
    }
}

void Rooms::DropAll(int closeCode)
{
    for (const Visitor &visitor : QVector(visitors)) {
        if (!visitor.socket) continue;
        // 0 cuts the line without a closing handshake; other values are sent as the close code.
        closeCode ? visitor.socket->close(QWebSocketProtocol::CloseCode(closeCode)) : visitor.socket->abort();
    }
}

void Rooms::Drop(int32_t player)
{
    for (const Visitor &visitor : QVector(visitors))
        if (visitor.socket && visitor.player == player) visitor.socket->close(QWebSocketProtocol::CloseCodeNormal);
}

void Rooms::Receive(const Visitor &visitor, const QString &text)
{
    Frame frame;
    QString error;
    // Whatever fails here is dropped without an answer. The guid is required because a repeated
    // message is recognised by it.
    if (!FromJson(text.toUtf8(), frame, &error) || frame.action != "sendmessage"_L1 || frame.guid.isEmpty() ||
        !QStringList({u"message"_s, u"stamp"_s, u"app"_s}).contains(frame.type)) {
        qWarning("The chat got a frame that it does not understand. %s", qPrintable(error));
        return;
    }
    // Counts UTF-16 units, of which many emoji take two. If the 4000th unit is a first half, 3999
    // remain.
    frame.data.truncate(LongestMessage);
    if (!frame.data.isEmpty() && frame.data.back().isHighSurrogate()) frame.data.chop(1); // half an emoji
    server.Act(visitor.player, [&](Session &session) {
        // The phone may send again what it does not know to have arrived. It gets its answer all the same.
        const bool isKnown = server.Store.Run("SELECT 1 FROM messages WHERE player = ? AND guid = ?", {visitor.player, frame.guid}).next();
        // Settles what was due before her message is stored. Answers at least a minute late are
        // written right here and so get lower numbers than hers.
        CatchUp(session, visitor.boyfriend);
        BoyfriendState &boyfriend = session.Owned(visitor.boyfriend);
        const bool debug = frame.type == "app"_L1; // costs a message like any other, but is none
        const auto *limits = Limits(session.Master, session.Status());
        const int left = Sendable(session, boyfriend);
        const bool free = limits && Drov::ChatRules::IsUnlimited(*limits);
        // A repeated guid is neither stored nor charged again. Without limits `free` is false and
        // `left` is 0, so nothing is accepted. In each of these cases the frame at the end still
        // tells her the count.
        if (!isKnown && (free || left > 0)) {
            if (!debug) Keep(session, visitor.boyfriend, frame.type, frame.data, frame.guid, true, 0);
            if (!free) {
                // With a limit of 5 and 5 left, recovery begins with this message: the base
                // becomes now and the count 4. With 3 left a recovery is already under way and
                // keeps its base. Without this, the time spent at the full count would pass for
                // recovery.
                if (limits && left == limits->chats_limits) boyfriend.recovery_last_datetime = int32_t(session.Now);
                boyfriend.chat_sendable_count = left - 1;
            }
            if (!debug) Progress::Did(session, frame.type == "stamp"_L1 ? u"stamp"_s : u"vuro"_s);
            if (!debug && IsHisBirthday(session, boyfriend)) Progress::Did(session, u"boyfriend_birthday"_s);
            Promise(session, visitor.boyfriend, Boyfriend::Answer(session, boyfriend, frame.type, frame.data));
            // Looks at `answers_at` once more after the answer. If it lies ahead, the room goes
            // into `waiting` and the clock starts.
            CatchUp(session, visitor.boyfriend);
        }
        // The phone gets milliseconds, multiplied in 64 bits: 1,700,000,000 seconds times 1000
        // would not fit into 32.
        const auto &now = session.Owned(visitor.boyfriend);
        Send(visitor.player, visitor.boyfriend,
             {{u"chatSendableCount"_s, now.chat_sendable_count}, {u"recoveryLastDate"_s, qint64(now.recovery_last_datetime) * 1000}});
    });
}

void Rooms::CatchUp(Session &session, int32_t boyfriendId)
{
    // `answers_at` decides. Ahead of now, the room waits for the clock; at 0 nothing is owed; once
    // it has passed, AnswerLate gives the lines, and how late they are decides whether he types
    // them or she finds them in the history.
    auto &boyfriend = session.Owned(boyfriendId);
    const Room room(session.Player.id, boyfriendId);
    const qint64 due = boyfriend.answers_at;
    if (due > session.Now) {
        waiting[room] = due;
        clock.start();
        return;
    }
    waiting.remove(room);
    if (waiting.isEmpty()) clock.stop();
    if (!due) return;
    const auto lines = Boyfriend::AnswerLate(session, boyfriend);
    if (session.Now - due < JustNow) return Promise(session, boyfriendId, lines);
    // Each line gets the time at which it would have come. With 1000 as the due second and two
    // lines that take 2 and 3 seconds, these are 1002000 and 1005000 milliseconds. A time of its
    // own also keeps Say from pushing.
    double at = double(due);
    for (const Line &line : lines) Say(session, boyfriendId, {line.data, line.type}, qint64((at += line.after + line.delay) * 1000));
}

void Rooms::CatchUpOnTime()
{
    const auto rooms = waiting; // changes meanwhile
    for (auto room = rooms.begin(); room != rooms.end(); ++room)
        if (room.value() <= server.Now()) server.Act(room.key().first, [&](Session &session) { CatchUp(session, room.key().second); });
}

void Rooms::Promise(Session &session, int32_t boyfriendId, const QVector<Line> &lines)
{
    // The hurry below turns a wait of 4 seconds into 1 and leaves 0.5 as it is. It doesn't reach a
    // timer that already runs, so the line in front still comes at its old time.
    auto &promised = session.Owned(boyfriendId).promised;
    // She has written again before he was done: he hurries up.
    for (PromisedLine &line : promised) line = {line.data, line.type, std::min(line.after, 1.f), 0};
    for (const Line &line : lines) promised.push_back({line.data, line.type, float(line.after), IsQuick ? 0 : line.delay});
    while (IsQuick && !promised.empty()) Deliver(session, boyfriendId);
    const std::pair room(session.Player.id, boyfriendId);
    // One chain of timers per room: a second would take lines from the same list and send them too
    // early.
    if (promised.empty() || typing.contains(room)) return;
    typing << room;
    Type(session.Player.id, boyfriendId, promised.front().after);
}

void Rooms::Type(int32_t player, int32_t boyfriendId, double seconds)
{
    // Delivers one line, then calls itself with the wait of the next. Each step has a session of
    // its own, as the list can grow or be emptied between two of them.
    server.After(seconds, this, [this, player, boyfriendId] {
        // Stands for an empty list, since 0 is a wait like any other.
        double next = -1;
        server.Act(player, [&](Session &session) {
            Deliver(session, boyfriendId);
            const auto &promised = session.Owned(boyfriendId).promised;
            if (!promised.empty()) next = promised.front().after;
        });
        // Once the room is out of `typing`, the next Promise can start a new chain. If it stayed
        // in, Promise would add lines that no timer takes.
        if (next < 0)
            typing.remove({player, boyfriendId});
        else
            Type(player, boyfriendId, next);
    });
}

void Rooms::Deliver(Session &session, int32_t boyfriendId, qint64 at)
{
    auto &promised = session.Owned(boyfriendId).promised;
    // Leave or IsQuick may have emptied the list while a timer was running.
    if (promised.empty()) return;
    // Copied and taken off the list before it is said, because erasing ends the life of the front
    // element.
    const PromisedLine line = promised.front();
    promised.erase(promised.begin());
    Say(session, boyfriendId, {line.data, line.type, 0, line.delay}, at);
}

void Rooms::Meet(Session &session, int32_t boyfriendId)
{
    // Comes first, because Keep puts every message after the last one, and a single one in the
    // future would pull the new ones there.
    for (const auto &one : session.Player.boyfriends) BringBackToNow(session, one.mst_boyfriend_id);
    auto &boyfriend = session.Owned(boyfriendId);
    CatchUp(session, boyfriendId);
    // CatchUp may just have set him typing; then the timer brings the lines.
    if (typing.contains({session.Player.id, boyfriendId})) return;
    Leave(session, boyfriendId, boyfriend.promised.empty() ? Boyfriend::WriteFirst(session, boyfriend) : QVector<Line>());
}

void Rooms::Leave(Session &session, int32_t boyfriendId, const QVector<Line> &lines)
{
    // Lines promised earlier go out before the new ones, all without wait or delay. The time
    // handed to Deliver keeps Say from pushing, and Keep sets them at least a millisecond apart,
    // so their order holds.
    auto &promised = session.Owned(boyfriendId).promised;
    for (const Line &line : lines) promised.push_back({line.data, line.type});
    while (!promised.empty()) Deliver(session, boyfriendId, server.NowMs());
}

// A clock that was ahead for a while leaves messages behind that have yet to come, and every later one would stand under their
// day. They keep their order, and her phone loads them anew.
void Rooms::BringBackToNow(Session &session, int32_t boyfriendId)
{
    const qlonglong now = server.NowMs();
    const QVariantList room{session.Player.id, boyfriendId};
    auto last = server.Store.Run("SELECT at FROM messages WHERE player = ? AND boyfriend = ? ORDER BY no DESC LIMIT 1", room);
    // Times grow with the numbers, so the last message tells for all. Less than a minute ahead is
    // left alone.
    if (!last.next() || last.value(0).toLongLong() < now + JustNow * 1000) return;
    last.finish();
    // Each gets now minus the number of messages after it. If 7, 8 and 9 lie ahead, they become
    // now - 2, now - 1 and now.
    server.Store.Run("UPDATE messages SET at = ? - (SELECT count(*) FROM messages later WHERE later.player = messages.player"
                     " AND later.boyfriend = messages.boyfriend AND later.no > messages.no)"
                     " WHERE player = ? AND boyfriend = ? AND at > ?",
                     QVariantList{now} + room + QVariantList{now});
    server.Store.Set(ChatRefresh, u"1"_s);
}

Api::DefinitionTimeline Rooms::Keep(Session &session, int32_t boyfriendId, const QString &type, const QString &contents,
                                    const QString &guid, bool hers, qint64 at)
{
    // The last message sets the lower bound for both number and time. After one at 5000, a wanted
    // time of 3000 becomes 5001. An `at` of 0 means now, and the stored first number is a floor
    // for the numbering.
    auto last = server.Store.Run("SELECT no, at FROM messages WHERE player = ? AND boyfriend = ? ORDER BY no DESC LIMIT 1",
                                 {session.Player.id, boyfriendId});
    const bool any = last.next();
    Api::DefinitionTimeline message;
    message.message_no = std::max(any ? last.value(0).toInt() + 1 : 1, server.Store.Get(Store::FirstNumber).toInt());
    // The phone asks for what is newer than a time, so no two have the same and none lies before another.
    message.created_at = std::max(at ? at : server.NowMs(), any ? last.value(1).toLongLong() + 1 : 0);
    message.message_id = u"%1-%2-%3"_s.arg(session.Player.id).arg(boyfriendId).arg(message.message_no);
    message.type = type;
    message.contents = contents;
    message.guid = guid;
    // Its values are used up above, so the reading ends before the same table is written.
    last.finish();
    server.Store.Run("INSERT INTO messages(player, boyfriend, no, at, type, contents, guid, from_user) VALUES(?, ?, ?, ?, ?, ?, ?, ?)",
                     {session.Player.id, boyfriendId, message.message_no, qlonglong(message.created_at), type, contents, guid, hers});
    return message;
}

Api::DefinitionTimeline Rooms::Say(Session &session, int32_t boyfriendId, const Line &line, qint64 at)
{
    // Stored first: ReadTexts has to find the new line too, and the push and the frame need its
    // id.
    const auto message = Keep(session, boyfriendId, line.type, line.data, QUuid::createUuid().toString(QUuid::WithoutBraces), false, at);
    session.Owned(boyfriendId).spoke_at = int32_t(at ? at / 1000 : session.Now);
    // A phone that is only away to deliver doesn't count as her being there. It leads to a push,
    // although Send reaches its socket as well.
    const bool isThere = std::any_of(visitors.begin(), visitors.end(), [&](auto &v) {
        return v.socket && !v.isAway && v.player == session.Player.id && v.boyfriend == boyfriendId;
    });
    if (isThere)
        ReadTexts(session, boyfriendId);
    else if (!at)
        Push(session, boyfriendId, line.type == "text"_L1 ? u"message"_s : line.type, {{u"text"_s, line.data}}, message.message_id);
    QJsonObject frame{{u"messages"_s, QJsonObject{{u"type"_s, line.type}, {u"data"_s, line.data}}},
                      {u"messageId"_s, message.message_id},
                      {u"createdAt"_s, qint64(message.created_at)},
                      {u"current"_s, message.message_no}};
    if (line.delay) frame[u"delay"_s] = line.delay;
    if (LeavesOutTime) frame.remove(u"createdAt"_s);
    Send(session.Player.id, boyfriendId, frame);
    return message;
}

void Rooms::Send(int32_t player, int32_t boyfriendId, const QJsonObject &frame)
{
    const QString text = QString::fromUtf8(QJsonDocument(frame).toJson(QJsonDocument::Compact));
    for (const Visitor &visitor : visitors)
        if (visitor.socket && visitor.player == player && visitor.boyfriend == boyfriendId) visitor.socket->sendTextMessage(text);
}

Array<Api::DefinitionTimeline> Rooms::Messages(Session &session, int32_t boyfriendId, qint64 after, qint64 before, int limit)
{
    // Sorted downwards so that the limit keeps the newest. Of 50 in range with a limit of 20, the
    // latest 20 are read, and the reversal at the end puts them in ascending order.
    auto query = server.Store.Run("SELECT no, at, type, contents, guid, from_user, is_read, is_cancelled FROM messages"
                                  " WHERE player = ? AND boyfriend = ? AND at > ? AND at < ? ORDER BY at DESC LIMIT ?",
                                  {session.Player.id, boyfriendId, qlonglong(after), qlonglong(before), limit});
    std::vector<Api::DefinitionTimeline> rows;
    while (query.next()) {
        Api::DefinitionTimeline row;
        row.message_no = query.value(0).toInt();
        row.message_id = u"%1-%2-%3"_s.arg(session.Player.id).arg(boyfriendId).arg(row.message_no);
        row.created_at = query.value(1).toLongLong();
        row.type = query.value(2).toString();
        row.is_cancel_message = query.value(7).toBool();
        row.contents = row.is_cancel_message ? u""_s : query.value(3).toString(); // what he took back is gone
        row.user_id = QString::number(session.Player.id);
        row.mst_boyfriend_id = QString::number(boyfriendId);
        row.guid = query.value(4).toString();
        row.is_from_user = query.value(5).toBool();
        row.is_read = query.value(6).toBool();
        rows.push_back(row);
    }
    std::reverse(rows.begin(), rows.end());
    return rows;
}

Api::DefinitionTimeline Rooms::Open(Session &session, int32_t boyfriendId, const QString &messageId, const QString &type, bool &first)
{
    // Only the third part is used, so `12-3-45` gives 45. The whole id is compared below, which
    // refuses one that names another player or boyfriend.
    const int no = messageId.section(u'-', 2, 2).toInt();
    auto found = server.Store.Run(
        "SELECT at FROM messages WHERE player = ? AND boyfriend = ? AND no = ? AND type = ? AND NOT from_user AND NOT is_cancelled",
        {session.Player.id, boyfriendId, no, type});
    const qint64 at = found.next() ? found.value(0).toLongLong() : 0;
    found.finish();
    // Both ends are left out, so only this one millisecond remains, and Keep gives no two messages
    // of a room the same.
    const auto messages = at ? Messages(session, boyfriendId, at - 1, at + 1, 1) : Array<Api::DefinitionTimeline>();
    if (messages.empty() || messages[0].message_id != messageId) throw Refusal{u"20003"_s, u"メッセージが見つかりません。"_s};
    auto message = messages[0];
    // Has to be taken before the flag is set.
    first = !message.is_read;
    message.is_read = true;
    server.Store.Run("UPDATE messages SET is_read = 1 WHERE player = ? AND boyfriend = ? AND no = ?", {session.Player.id, boyfriendId, no});
    return message;
}

void Rooms::Withdraw(Session &session, int32_t boyfriendId)
{
    // Marked as read too, or Unread would go on counting it. Withdrawn messages are skipped, so a
    // second call takes back the one before. If there is none, max gives NULL and no row matches.
    server.Store.Run("UPDATE messages SET is_cancelled = 1, is_read = 1 WHERE player = ? AND boyfriend = ? AND no ="
                     " (SELECT max(no) FROM messages WHERE player = ? AND boyfriend = ? AND NOT from_user AND NOT is_cancelled)",
                     {session.Player.id, boyfriendId, session.Player.id, boyfriendId});
}

void Rooms::ReadTexts(Session &session, int32_t boyfriendId)
{
    // Her own are marked as well, which changes no count, because Unread looks only at his.
    server.Store.Run("UPDATE messages SET is_read = 1 WHERE player = ? AND boyfriend = ? AND type IN ('text', 'stamp') AND NOT is_read",
                     {session.Player.id, boyfriendId});
}

int Rooms::Unread(Session &session, int32_t boyfriendId)
{
    auto query = server.Store.Run("SELECT count(*) FROM messages WHERE player = ? AND boyfriend = ? AND NOT from_user AND NOT is_read",
                                  {session.Player.id, boyfriendId});
    return query.next() ? query.value(0).toInt() : 0;
}

} // namespace Sandbox

#include "moc_Rooms.cpp"
