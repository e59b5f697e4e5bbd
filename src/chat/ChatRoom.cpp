/*
 * Runs one conversation. Frames come from the socket into the store and its rows go on to the list
 * model, while what she writes goes through the store and out over the socket. Enter builds cache,
 * store and socket in that order and then loads the refresh check, the sending limit and the
 * history as one task. Leave and Return close and reopen the connection around the `left` flag,
 * and End destroys store and socket as well. Sending and looking up rows test `store` first, so
 * they do nothing before Enter.
 */
#include "chat/ChatRoom.h"
#include "chat/ChatOutbox.h"
#include "common/Him.h"
#include "engine/core/AppEvents.h"
#include "engine/core/FrameLoop.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Mission.h"
#include "shell/ads/SDKManager.h"

#include <QGuiApplication>
#include <QInputMethod>

namespace Drov {
using namespace Qt::StringLiterals;

static constexpr double LongWait = 3; // seconds of real time until she is told that her text waits

// Asked anew at each use and not kept, so a call works with the subscription that the manager
// holds at that moment.
static const Mst_subscriptions *Limits() { return PlayerDataManager::Instance()->GetCurrentSubscription(); }

ChatRoom::ChatRoom(QObject *screen) : Manager(screen), Instanced(this), limit(new ChatStaminaModel(this))
{
    // The rows on the screen outlive the store by a moment.
    const auto page = [this](bool older) {
        if (store) Start([this, older] { return Page(older); });
    };
    connect(&messages, &ChatMessageListLoad::wantToSeeOldMsg, this, [page] { page(true); });
    connect(&messages, &ChatMessageListLoad::wantToSeeNewMsg, this, [page] { page(false); });
    // The change goes through the store and not just the list, so the next reload does not bring
    // the delay back.
    connect(&messages, &ChatMessageListLoad::delayShown, this,
            [this](const QString &key) { Change(key, [](ChatMsg &row) { row.mDelay = 0; }); });
}

ChatRoom::~ChatRoom() { End(); }

void ChatRoom::End()
{
    // Tasks stop before the store and the socket go: a suspended Load or Page would otherwise
    // resume and use them.
    StopTasks();
    if (!store) return;
    // This saves through the store and closes the socket, so it comes before both are destroyed. A
    // room that was left earlier has done it already and skips it.
    Leave();
    socket->Destroy();
    store->Destroy();
}

TaskHandle ChatRoom::Enter()
{
    const auto &session = PlayerDataManager::CurrentSessionInfo;
    boyfriendId = session.selectedBoyfriendId;
    cache = ChatMessageCache(boyfriendId, session.userCode);
    cache.SaveRoomId(session.chatRoomId);
    typed = cache.Draft();
    emit draftChanged();
    messages.BoyfriendName = Him::Of(boyfriendId).FullName();
    // The store comes before the socket, because the socket's events call straight into it and
    // OpenSocket ends by connecting.
    OpenStore();
    OpenSocket();
    FollowAppEvents();
    return Start([this] { return Load(); });
}

// ---- the connection

static TaskOf<ChatMessageDataSourceMgr::History> AskHistory(int boyfriendId, ChatMessageDataSourceMgr::HistoryCall call)
{
    // The same time means two things: the past is asked from it backwards, the list for what is
    // more recent. A failed call gives nullopt, which differs from an empty history. The arguments
    // are taken by value, so they stay valid while the call waits.
    if (call.Past) {
        Api::Endpoint<Api::ChatPastRequest> past;
        past.Request.mst_boyfriend_id = boyfriendId;
        past.Request.created_at = call.Time;
        co_await past.Connect();
        if (past.Ok()) co_return std::move(past.Response.data->timeline_components);
    } else {
        Api::Endpoint<Api::ChatListRequest> list;
        list.Request.mst_boyfriend_id = boyfriendId;
        list.Request.recent_created_at = call.Time;
        co_await list.Connect();
        if (list.Ok()) co_return std::move(list.Response.data->timeline_components);
    }
    co_return std::nullopt;
}

void ChatRoom::OpenStore()
{
    store = new ChatMessageDataSourceMgr(cache);
    store->setParent(this);
    store->AskHistory = [this](ChatMessageDataSourceMgr::HistoryCall call) { return AskHistory(boyfriendId, call); };
    // The store does not hold the socket; these functions look it up when they are called, which
    // is why they can be set before OpenSocket has made it.
    store->SendMsg = [this](WebSocketChat::MsgData frame, std::function<void()> callback, std::function<void()> onCompleted) {
        socket->SendMsg(std::move(frame), std::move(callback), std::move(onCompleted));
    };
    store->SendAgain = [this](WebSocketChat::MsgData frame) { socket->SendAgain(std::move(frame)); };
    store->GoOn = [this] { socket->GoOn(); };
    store->OnChanged.Add(this,
                         [this] { messages.ReloadData(store->Messages(), [this](const ChatMsg &row) { return store->IsOnTheWay(row); }); });
    store->OnNewMessage.Add(this, [this] { emit messages.newestWanted(true); });
    store->OnSent.Add(this, [] { ConnectMissionProgressVuro(); });
}

void ChatRoom::OpenSocket()
{
    socket = new WebSocketChat(PlayerDataManager::CurrentSessionInfo.chatRoomId, boyfriendId);
    socket->setParent(this);
    socket->OnOpened.Add(this, [this] { store->SocketOpened(); });
    socket->OnMessageReceived.Add(this, [this](const QString &frame) { store->GetAmorelMsg(frame); });
    socket->OnArrived.Add(this, [this](const QString &guid) { store->HasArrived(guid); });
    socket->OnTakenOver.Add(this, [this] {
        Leave(); // coming back to this window must not take the room away again
        OnTakenOver();
    });
    // The sending limit follows what goes out, until the server tells its own count.
    socket->OnSendMessage.Add(this, [this](const QString &) { limit->Consume(Limits()); });
    // The event gives the count first, while Set takes the time of the last recovery first.
    socket->OnChatCooldown.Add(this, [this](int count, int64_t lastRecovery) { limit->Set(Limits(), lastRecovery, count); });
    // Connecting comes last, when every handler above is attached, so no event finds nobody
    // listening.
    socket->Connect();
}

void ChatRoom::FollowAppEvents()
{
    auto &app = AppEvents::Get();
    const auto keyboardUp = [] { return QGuiApplication::inputMethod()->isVisible(); };
    app.Paused.Add(this, [this, keyboardUp] {
        // Or-ed and not set, because pausing and losing the focus can both happen, and the
        // keyboard may be down by the second one.
        keyboardFocus |= keyboardUp();
        Save();
        if (!SDKManager::IsShowing()) CloseSocket(); // otherwise it is a film that she watches for more messages
    });
    app.FocusLost.Add(this, [this, keyboardUp] { keyboardFocus |= keyboardUp(); });
    app.FocusGained.Add(this, [this] {
        if (left) return;
        socket->OpenWS();
        // If the keyboard was up when the focus went, this one return skips the renewal and clears
        // the flag. The next return renews again.
        if (!std::exchange(keyboardFocus, false)) store->Start([s = store.Get()] { return s->ReNewChat(); });
    });
    // Pausing closes the socket without setting `left`, which is how a pause is told from a room
    // that she has left.
    app.Resumed.Add(this, [this] {
        if (!left) socket->OpenWS();
    });
    app.Quitting.Add(this, [this] { Save(); });
}

void ChatRoom::Save()
{
    store->SaveMessagesOnExit();
    cache.SaveDraft(typed);
}

void ChatRoom::Leave()
{
    // Without a store `left` stays as it is. With one, the first call saves and closes, and
    // further calls do nothing until Return resets the flag.
    if (!store || std::exchange(left, true)) return;
    Save();
    CloseSocket();
}

void ChatRoom::CloseSocket()
{
    socket->CloseWS();
    // This also stops the patience timer, so a closed connection is not reported as a long wait.
    SetSending(false);
    if (auto *outbox = ChatOutbox::Instance()) outbox->Deliver();
}

void ChatRoom::Return()
{
    if (store && std::exchange(left, false)) socket->OpenWS();
}

// ---- what the server knows

Task ChatRoom::Load()
{
    // These only read and need nothing of each other, so they go out together.
    Api::Endpoint<Api::ChatRefreshCheckRequest> check;
    LimitCall info;
    CountersCall rooms;
    check.Request.requested_at = TimeManager::Unixtime();
    // The three calls are sent before the first is awaited; each Connect below then waits for a
    // call that is already under way.
    check.Send();
    info.Send();
    rooms.Send();
    co_await check.Connect();
    // Comes before CreateChat, so that the chat is not built from a cache that the server wants
    // replaced. If the check fails, the cache stays.
    if (check.Ok() && check.Response.data && check.Response.data->is_refresh) store->ForgetCache();
    co_await LoadSendingLimit(info, rooms);
    co_await store->CreateChat();
}

Task ChatRoom::LoadSendingLimit(LimitCall &info, CountersCall &rooms)
{
    // The endpoints are references into the caller's coroutine, which awaits this to the end and
    // so keeps them alive.
    co_await info.Connect();
    if (info.Ok()) {
        const auto &data = *info.Response.data;
        if (data.boyfriend) limit->Set(Limits(), data.boyfriend->recovery_last_datetime, data.boyfriend->chat_sendable_count);
    }
    co_await rooms.Connect();
    if (!rooms.Ok()) co_return;
    // His own room is left out: with 2 and 3 new messages from others and 4 from him, the count
    // becomes 5.
    int unread = 0; // what he wrote stands before her
    for (const auto &other : rooms.Response.data->timeline_infos)
        if (other.boyfriend_id != boyfriendId) unread += other.new_messages_count;
    PlayerDataManager::Instance()->SetCountNewChat(unread);
    constexpr int byAds = 1;
    // If no entry has this id, the values of a fresh record are passed on below.
    Api::DefinitionChatCountRecovery used;
    for (const auto &entry : rooms.Response.data->chat_count_recovery_list)
        if (entry.mst_chat_count_recovery_id == byAds) {
            used = entry;
            break;
        }
    limit->SetRecoveryCount(used.recovery_count, used.last_reset_datetime);
}

TaskOf<bool> ChatRoom::AskCanSend()
{
    // A count that could not be loaded is no count of 0.
    if (!limit->IsKnown()) {
        LimitCall info;
        CountersCall rooms;
        // Nothing was sent ahead here, so the two calls go one after the other.
        co_await LoadSendingLimit(info, rooms);
    }
    co_return limit->CanSend();
}

Task ChatRoom::Page(bool older)
{
    // The flag is set just for older rows. While they load, both directions are refused; a newer
    // page leaves it false and holds nothing off.
    if (messages.LoadingOlder()) co_return;
    messages.SetLoadingOlder(older);
    if (older)
        co_await store->WantToSeeOldMsg();
    else
        co_await store->WantToSeeNewMsg();
    messages.SetLoadingOlder(false);
}

TaskOf<bool> ChatRoom::Refresh()
{
    refreshing = true;
    emit refreshingChanged();
    const bool ok = co_await store->CreateChatWithNoBuffer();
    if (ok) emit messages.newestWanted(false);
    // The result goes back at once, while `refreshing` stays true for two more seconds in a task
    // of its own, after a failure too.
    Start([this]() -> Task {
        co_await Seconds(2); // not again at once
        refreshing = false;
        emit refreshingChanged();
    });
    co_return ok;
}

// It goes on when the room is left.
void ChatRoom::ConnectMissionProgressVuro()
{
    Api::ApiManager::Instance()->Start([]() -> Task {
        Api::Endpoint<Api::MissionProgressVuroRequest> report;
        report.Quiet = true;
        co_await report.Connect();
    });
}

// ---- what she sends

bool ChatRoom::SendText(const QString &text)
{
    // One message at a time: `sending` is cleared when the text is handed over or when the socket
    // is closed.
    if (sending || !store) return false;
    SetSending(true);
    cache.SaveDraft(text); // until it is handed over
    store->SendTextMsg(text, [this, text] {
        // If "Hi" was sent and the field now holds "Hi you", " you" stays. If she has changed the
        // beginning, nothing is removed.
        if (typed.startsWith(text)) typed.remove(0, text.size()); // what she has written since stays
        cache.SaveDraft(typed);
        // Cleared before the signal, so whoever hears it finds the room ready to send again.
        SetSending(false);
        emit handedOver();
    });
    return true;
}

void ChatRoom::SendStamp(const QString &name, std::function<void()> sent)
{
    if (sending || !store) return;
    SetSending(true);
    store->SendStampMsg(name, [this, sent = std::move(sent)] {
        SetSending(false);
        if (sent) sent();
    });
}

void ChatRoom::SendApp(const QString &content)
{
    // Unlike text and stamps, this neither tests nor sets `sending`.
    if (store) store->SendAppMsg(content);
}

std::optional<ChatMsg> ChatRoom::Find(const QString &key) const
{
    if (!store) return {};
    const auto &rows = store->Messages();
    const auto row = std::ranges::find_if(rows, [&](const ChatMsg &one) { return one.Key() == key; });
    // The caller gets a copy, which stays valid when the rows change. Changing it does not touch
    // the store; that is what Change is for.
    return row == rows.end() ? std::nullopt : std::optional(*row);
}

int64_t ChatRoom::LastWrittenByHim() const
{
    int64_t last = 0;
    if (store)
        for (const ChatMsg &one : store->Messages())
            if (one.mPersonId == ChatMsg::Boyfriend) last = std::max(last, one.mMsgTime);
    return last;
}

void ChatRoom::Change(const QString &key, const std::function<void(ChatMsg &)> &change)
{
    if (store) store->Change(key, change);
}

TaskOf<bool> ChatRoom::AskIsRead(ChatMsg message) const
{
    // One millisecond is added so that the message itself can be in the answer: for one written at
    // 1000, the past is asked from 1001. A failed call counts as not read.
    const auto rows = co_await AskHistory(boyfriendId, {true, message.mMsgTime + 1});
    if (!rows) co_return false;
    co_return std::ranges::any_of(*rows, [&](const auto &row) { return row.message_id == message.mid && row.is_read; });
}

void ChatRoom::SetSending(bool on)
{
    // Setting the same value again leaves a running timer alone, so the wait is counted from the
    // first call.
    if (std::exchange(sending, on) == on) return;
    const auto setLong = [this](bool isLong) {
        if (std::exchange(waitsLong, isLong) != isLong) emit waitsLongChanged();
    };
    patience.Stop();
    setLong(false);
    if (on)
        patience = Start([setLong]() -> Task {
            co_await RealSeconds(LongWait);
            setLong(true);
        });
    emit sendingChanged();
}
} // namespace Drov

#include "moc_ChatRoom.cpp"
