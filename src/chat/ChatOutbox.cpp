/*
 * Sends what was left undelivered, room by room, after each login or on request. Deliver() runs a
 * single loop that asks Owed() for rooms with waiting messages and tries each over its own socket.
 * What was answered is recorded in the cache, so the next round finds only the rest.
 */
#include "chat/ChatOutbox.h"
#include "chat/ChatMessageCache.h"
#include "chat/WebSocketChat.h"
#include "engine/core/FrameLoop.h"
#include "net/PlayerDataManager.h"
#include "records/Codec.h"

#include <QJsonDocument>
#include <QJsonObject>

namespace Drov {
static constexpr double RetryEvery = 5, GiveUpAfter = 10; // seconds of real time

ChatOutbox::ChatOutbox() : Instanced(this)
{
    PlayerDataManager::Instance()->OnLoginFinished.Add(this, [this](bool) { Deliver(); });
}

static std::vector<int> Owed()
{
    std::vector<int> all = ChatMessageCache::Boyfriends();
    std::erase_if(all, [](int id) { return WebSocketChat::Serves(id) || ChatMessageCache(id, {}).Undelivered().empty(); });
    return all;
}

void ChatOutbox::Deliver()
{
    if (delivery.Running()) return;
    delivery = Start([this]() -> Task {
        // Owed() is read anew each round, so messages added meanwhile are picked up and a room
        // that has been opened drops out.
        for (std::vector<int> owed = Owed(); !owed.empty(); owed = Owed()) {
            bool done = true;
            for (const int id : owed) {
                // Awaited before `done` is looked at, so one failure does not keep the other rooms
                // from their try.
                const bool arrived = co_await Deliver(id);
                done = done && arrived;
            }
            if (!done) co_await RealSeconds(RetryEvery);
        }
    });
}

// One try, over a connection of its own. The server knows what it has already, and answers each frame in turn.
TaskOf<bool> ChatOutbox::Deliver(int boyfriendId)
{
    const ChatMessageCache cache(boyfriendId, PlayerDataManager::CurrentSessionInfo.userCode);
    ChatRows rows = cache.Undelivered();
    size_t answered = 0;
    bool over = false;
    WebSocket socket;
    socket.Opened.Add(this, [&] {
        for (const ChatMsg &row : rows) socket.Send(QString::fromUtf8(ToJson(ChatMsgData::Of(row))));
    });
    socket.Received.Add(this, [&](const QString &text) {
        if (WebSocketChat::IsAnswer(QJsonDocument::fromJson(text.toUtf8()).object())) ++answered;
    });
    socket.Failed.Add(this, [&](const QString &) { over = true; });
    socket.Closed.Add(this, [&](int, const QString &, bool) { over = true; });
    WebSocketChat::SocketHeaders headers{cache.RoomId(), QString::number(boyfriendId), {}, true};
    // The handlers are in place before the socket opens, since the frames are sent from Opened.
    WebSocketChat::Open(socket, headers);
    const double end = FrameLoop::Get().RealTime() + GiveUpAfter;
    co_await Until(
        [&] { return over || answered >= rows.size() || WebSocketChat::Serves(boyfriendId) || FrameLoop::Get().RealTime() > end; });
    const bool all = answered >= rows.size();
    // Answers come in the order of the frames, so 3 answers to 5 frames mean that the first 3
    // arrived.
    if (!all) rows.resize(answered);
    // SetArrived stands first so that a partial success is recorded too, though the try still
    // counts as failed.
    co_return cache.SetArrived(rows) && all;
}
} // namespace Drov

#include "moc_ChatOutbox.cpp"
