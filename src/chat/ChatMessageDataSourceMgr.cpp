/*
 * Keeps the window of messages that the room shows and joins three streams in it: history replies,
 * frames from the socket, and what she sends. Load fetches history one call at a time,
 * CreateChatMessagesList merges the reply, and Join adds single rows at the end. While complete is
 * false the window may not reach the newest message, so new rows wait in held. Rows of hers stay
 * in unconfirmed until a history reply carries their guid. The time in knownUntil marks how far
 * the history is known and goes to the cache with the rows.
 */
#include "chat/ChatMessageDataSourceMgr.h"
#include "engine/core/FrameLoop.h"

#include <QUuid>
#include <algorithm>

namespace Drov {
using namespace Qt::StringLiterals;
using namespace ChatRowsEx;

// One call at a time, so that each reply meets the window that it was asked for.
class ChatMessageDataSourceMgr::Turn {
public:
    explicit Turn(bool &t) : taken(t) { taken = true; }
    // Clears the flag on whatever way Load ends, so a failed call does not block the next one.
    ~Turn() { taken = false; }
    Turn(const Turn &) = delete;

private:
    bool &taken;
};

static bool Holds(const ChatRows &rows, const ChatMsg &row)
{
    return std::any_of(rows.rbegin(), rows.rend(), [&](const ChatMsg &r) { return r.IsSame(row); });
}

// The last time that the server gave: a row of hers that it has not placed yet tells none to go on from.
static int64_t LastPlaced(const ChatRows &rows)
{
    const auto last = std::find_if(rows.rbegin(), rows.rend(), [](const ChatMsg &row) { return !row.IsUnconfirmed(); });
    return last == rows.rend() ? 0 : last->mMsgTime;
}

ChatMessageDataSourceMgr::ChatMessageDataSourceMgr(ChatMessageCache c) : Instanced(this), cache(std::move(c))
{
    window = cache.Load();
    for (const ChatMsg &row : window) {
        if (!row.IsUnconfirmed()) continue;
        unconfirmed.push_back(row);
        if (row.hasArrived) arrived.insert(row.guid);
    }
    // Cut after the loop above, so that an unconfirmed row among the older ones is not lost. Of
    // 130 cached rows the first 30 go.
    if (window.size() > ChatMessageCache::PageSize) window.erase(window.begin(), window.end() - ChatMessageCache::PageSize);
    if (!window.empty()) knownUntil = cache.LastMessageTime();
}

// What the server may not have yet is all that stays.
void ChatMessageDataSourceMgr::DeleteCache() const
{
    ChatMessageCache::DeleteAll();
    if (!unconfirmed.empty()) cache.Save(unconfirmed, 0);
}

void ChatMessageDataSourceMgr::ForgetCache()
{
    DeleteCache();
    window.clear();
    knownUntil = 0;
}

Task ChatMessageDataSourceMgr::CreateChat()
{
    co_await Load(Part::Newest);
    // Set by CreateChatMessagesList when a call succeeded; past this point the cached rows have to
    // do, with what was held added.
    if (created) co_return;
    created = true;
    JoinHeld();
    OnChanged();
}

TaskOf<bool> ChatMessageDataSourceMgr::CreateChatWithNoBuffer()
{
    DeleteCache();
    co_return co_await Load(Part::Newest, true);
}

Task ChatMessageDataSourceMgr::ReNewChat()
{
    if (renewalWaits) co_return; // the one that waits for its turn brings the same
    const ChatRows before = window;
    co_await Load(Part::Newest);
    if (!before.empty() && !window.empty() && !Holds(before, window.back())) OnNewMessage(); // it came while the line was dead
}

Task ChatMessageDataSourceMgr::WantToSeeOldMsg() { co_await Load(Part::Older); }
Task ChatMessageDataSourceMgr::WantToSeeNewMsg() { co_await Load(complete ? Part::Newest : Part::Newer); }

void ChatMessageDataSourceMgr::SocketOpened()
{
    Start([this]() -> Task {
        // Before the first call there is nothing to renew: the first load still has to come and is
        // awaited below.
        if (asked) co_await ReNewChat();
        co_await Until([this] { return asked && !calling && !renewalWaits; });
        if (GoOn) GoOn();
    });
}

void ChatMessageDataSourceMgr::HasArrived(const QString &guid)
{
    arrived.insert(guid);
    OnChanged();
}

TaskOf<bool> ChatMessageDataSourceMgr::Load(Part part, bool anew)
{
    // Marks the time between asking and getting the turn, in which ReNewChat may skip itself. Once
    // the turn is taken the mark falls, for a message that comes later may be missing from the
    // reply.
    if (part == Part::Newest) renewalWaits = true;
    while (calling) co_await Until([this] { return !calling; });
    const Turn turn(calling);
    if (part == Part::Newest) renewalWaits = false;
    asked = true;
    // From here on it gathers what is appended during the call, to be put back if the window is
    // replaced.
    arrivals.clear();
    // A message sent while the call runs may be missing from the reply without being lost, so the
    // guids are noted before it.
    std::set<QString> sentBefore;
    for (const ChatMsg &row : unconfirmed) sentBefore.insert(row.guid);

    HistoryCall call{part == Part::Older, anew ? 0 : knownUntil};
    if (part == Part::Older) call.Time = window.empty() ? 0 : window.front().mMsgTime;
    const History rows = co_await AskHistory(call);
    if (rows) {
        // The window is replaced when nothing was known or the reply is full, since a gap may then
        // lie between the old rows and the new.
        CreateChatMessagesList(*rows, part, part == Part::Newest && (call.Time == 0 || rows->size() >= LongestReply));
        if (part == Part::Newest) SendLost(sentBefore);
    } else if (part == Part::Newest) {
        complete = false; // the next message or connection asks again
        if (created) JoinHeld();
    }
    co_return rows.has_value();
}

void ChatMessageDataSourceMgr::CreateChatMessagesList(const Array<Api::DefinitionTimeline> &records, Part part, bool whole)
{
    ChatRows rows;
    rows.reserve(records.size());
    for (const auto &record : records) rows.push_back(ChatMsg::FromHistory(record));
    Sort(rows);
    std::set<QString> guids;
    for (const ChatMsg &row : rows) guids.insert(row.guid);
    std::erase_if(unconfirmed, [&](const ChatMsg &row) { return guids.contains(row.guid); });

    if (part == Part::Older) {
        if (rows.empty()) return;
        if (window.size() > ChatMessageCache::PageSize) {
            // Going back, the oldest 100 rows stay and the newer ones go: 180 rows lose the last
            // 80. The window then no longer ends at the present, so complete falls.
            window.resize(ChatMessageCache::PageSize);
            complete = false;
        }
        Merge(window, rows);
        Sort(window);
        if (window.size() > WindowSize) window.erase(window.begin(), window.end() - WindowSize);
        // Lowered to the last placed row that is left, so that a later Newer call starts where the
        // window was cut.
        if (!complete) knownUntil = std::min(knownUntil, LastPlaced(window));
    } else if (part == Part::Newer) {
        const bool more = rows.size() > LongestReply;
        if (more) rows.resize(LongestReply);
        const QString last = window.empty() ? QString() : window.back().Key();
        Merge(window, rows);
        Sort(window);
        const auto at = std::find_if(window.begin(), window.end(), [&](const ChatMsg &row) { return row.Key() == last; });
        const auto before = size_t(at == window.end() ? 0 : at - window.begin());
        // Leaves 100 rows before the one that was last: with it at index 150, the first 50 go.
        if (before > ChatMessageCache::PageSize) window.erase(window.begin(), window.begin() + long(before - ChatMessageCache::PageSize));
        complete = !more && window.size() <= WindowSize;
        if (window.size() > WindowSize) window.resize(WindowSize);
        // The smaller of the two, as the resize above may have cut rows that the reply brought.
        if (!rows.empty()) knownUntil = std::min(rows.back().mMsgTime, LastPlaced(window));
    } else {
        // A long reply may have begun later than asked for: older rows would stand before a gap.
        if (rows.size() > LongestReply) rows.erase(rows.begin(), rows.end() - LongestReply);
        if (whole) window = arrivals;
        Merge(window, rows);
        Sort(window);
        if (whole) knownUntil = 0;
        if (!rows.empty()) knownUntil = rows.back().mMsgTime;
        complete = true;
    }
    created = true;
    if (complete) JoinHeld();
    SaveMessagesOnExit();
    OnChanged();
}

void ChatMessageDataSourceMgr::JoinHeld()
{
    const ChatRows waiting = std::exchange(held, {});
    bool joined = false;
    for (const ChatRows *rows : {&std::as_const(unconfirmed), &waiting})
        for (const ChatMsg &row : *rows) {
            if (Holds(window, row)) continue;
            Append(row);
            joined = true;
        }
    // Rows that waited were not announced when they came, so they are told now even when the reply
    // already held them.
    if (joined || !waiting.empty()) {
        OnChanged();
        OnNewMessage();
    }
}

// A row of hers stamped 998 after one of 1000 gets 1001, which keeps its place at the end in a
// later Sort.
void ChatMessageDataSourceMgr::Append(ChatMsg row)
{
    // Her clock counts whole seconds: a row of hers never belongs before what she answers.
    if (row.IsUnconfirmed() && !window.empty()) row.mMsgTime = std::max(row.mMsgTime, window.back().mMsgTime + 1);
    arrivals.push_back(row);
    window.push_back(std::move(row));
}

void ChatMessageDataSourceMgr::Join(ChatMsg row)
{
    if (Holds(window, row) || Holds(held, row)) return;
    if (!created || !complete) {
        held.push_back(std::move(row));
        if (created) Start([this] { return ReNewChat(); });
        return;
    }
    Append(std::move(row));
    OnChanged();
    OnNewMessage();
}

void ChatMessageDataSourceMgr::GetAmorelMsg(const QString &frameText)
{
    if (auto row = ChatMsg::FromFrame(frameText))
        Join(std::move(*row));
    else
        qWarning("The chat got a message that lacks a part.");
}

void ChatMessageDataSourceMgr::SendTextMsg(const QString &text, std::function<void()> callback) { Send(Str, text, std::move(callback)); }

void ChatMessageDataSourceMgr::SendStampMsg(const QString &name, std::function<void()> callback)
{
    Send(Stamp, QString(name).remove(u"(Clone)"_s), std::move(callback));
}

void ChatMessageDataSourceMgr::SendAppMsg(const QString &content)
{
    WebSocketChat::MsgData frame;
    frame.type = u"app"_s;
    frame.data = content;
    frame.guid = QUuid::createUuid().toString(QUuid::WithoutBraces);
    SendMsg(std::move(frame), {}, {});
}

void ChatMessageDataSourceMgr::Send(MsgTypeEnum type, const QString &contents, std::function<void()> callback)
{
    const ChatMsg draft = ChatMsg::FromPlayer(type, contents);
    SendMsg(
        ChatMsgData::Of(draft),
        [this, type, contents, guid = draft.guid, callback = std::move(callback)] {
            ChatMsg row = ChatMsg::FromPlayer(type, contents); // of the moment in which it goes out
            // The same guid as the draft, so that the row matches the frame that goes out and can
            // be found in a later history reply.
            row.guid = guid;
            // Goes in before Join, which may just hold the row back: the save below takes
            // unconfirmed rows even when the window lacks them.
            unconfirmed.push_back(row);
            Join(row);
            SaveMessagesOnExit(); // it survives from here on, whatever happens to the app
            if (callback) callback();
        },
        [this] { OnSent(); });
}

void ChatMessageDataSourceMgr::SendLost(const std::set<QString> &sentBefore)
{
    if (!SendAgain) return;
    const ChatRows lost = unconfirmed;
    for (const ChatMsg &row : lost)
        if (sentBefore.contains(row.guid)) SendAgain(ChatMsgData::Of(row));
}

void ChatMessageDataSourceMgr::SaveMessagesOnExit()
{
    if (!created && unconfirmed.empty()) return;
    ChatRows rows = window;
    for (const ChatMsg &row : unconfirmed)
        if (!Holds(rows, row)) rows.push_back(row);
    for (ChatMsg &row : rows) row.hasArrived = arrived.contains(row.guid);
    cache.Save(rows, knownUntil);
}

void ChatMessageDataSourceMgr::Change(const QString &key, const std::function<void(ChatMsg &)> &change)
{
    // Searched from the end; a key that is not in the window changes nothing and sends no signal.
    const auto row = std::find_if(window.rbegin(), window.rend(), [&](const ChatMsg &r) { return r.Key() == key; });
    if (row == window.rend()) return;
    change(*row);
    OnChanged();
}
} // namespace Drov

#include "moc_ChatMessageDataSourceMgr.cpp"
