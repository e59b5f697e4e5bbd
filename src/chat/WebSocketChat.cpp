/*
 * Keeps one room's socket alive and sends frames through it in order. SendMsg and SendAgain put
 * frames into `waiting`; HandOver moves them to the socket and notes their guids in `unanswered`,
 * from which Receive takes the oldest at each answer. A single task started by Connect makes the
 * attempts, and each opening starts WatchLine, which pings a silent line and replaces a dead one.
 * An opening also sets `holds`, so nothing leaves until GoOn is called.
 */
#include "chat/WebSocketChat.h"
#include "engine/core/FrameLoop.h"
#include "net/APIConnectionSwitcher.h"
#include "net/PlayerDataManager.h"
#include "records/Codec.h"

#include <QJsonDocument>
#include <QJsonObject>

namespace Drov {
using namespace Qt::StringLiterals;

// Seconds of real time. A dead line is one from which nothing comes for so long although it was asked.
static constexpr double RetryEvery = 1, GiveUpAfter = 10, DeadAfter = 6, AskWhenSilentFor = 15;
// The protocol's code for a normal closure. Any other close that was not asked for leads to a new
// Connect.
static constexpr int TakenOver = 1000;
// Where the connection info names no socket.
static const QString DefaultSocketUrl = u"ws://127.0.0.1:18300/chat"_s;

ChatMsgData ChatMsgData::Of(const ChatMsg &row)
{
    return {u"sendmessage"_s, row.mSrtMsg, row.mMsgType == Stamp ? u"stamp"_s : u"message"_s, row.guid};
}

WebSocketChat::WebSocketChat(QString roomId, int boyfriendId)
    : Instanced(this), headers{std::move(roomId), QString::number(boyfriendId), {}}
{
}

bool WebSocketChat::Serves(int boyfriendId)
{
    // A running reconnect counts as open, so a short loss of the line does not make the room look
    // closed.
    const auto *open = Instance();
    return open && open->headers.BoyfriendId.toInt() == boyfriendId && (open->wsConnectCode == WsCode::open || open->reconnect.Running());
}

void WebSocketChat::Connect()
{
    if (wsConnectCode == WsCode::open || reconnect.Running()) return;
    reconnect = Start([this]() -> Task {
        while (wsConnectCode != WsCode::open) {
            // A `lastAttempt` of -1 lets the first attempt start at once. Later ones are spaced
            // from start to start: tried at 20.0 and failed at 20.3, the next begins at 21.0.
            if (lastAttempt >= 0) co_await Until([this] { return FrameLoop::Get().RealTime() >= lastAttempt + RetryEvery; });
            lastAttempt = FrameLoop::Get().RealTime();
            OpenSocket();
            // An attempt without any outcome ends here after 10 seconds, and the next round
            // replaces its socket.
            co_await Until([this] { return !connecting || FrameLoop::Get().RealTime() >= lastAttempt + GiveUpAfter; });
        }
    });
}

void WebSocketChat::Open(WebSocket &socket, SocketHeaders &headers)
{
    const auto *addresses = APIConnectionSwitcher::Instance();
    const QString url = addresses && !addresses->WebSocketUrl.isEmpty() ? addresses->WebSocketUrl : DefaultSocketUrl;
    headers.Authorization = PlayerDataManager::CurrentSessionInfo.token;
    QList<QPair<QByteArray, QByteArray>> all{{"RoomId", headers.RoomId.toUtf8()},
                                             {"BoyfriendId", headers.BoyfriendId.toUtf8()},
                                             {"Authorization", headers.Authorization.toUtf8()}};
    // The header is left out altogether when she is not away.
    if (headers.IsAway) all.push_back({"Away", "1"});
    socket.Open(url, all);
}

void WebSocketChat::OpenSocket()
{
    ws = std::make_unique<WebSocket>(); // the old one is silent from here on
    ws->Opened.Add(this, [this] {
        connecting = false;
        wsConnectCode = WsCode::open;
        holds = true;
        // Answers carry no guid and are matched by order alone, so guids left from the old
        // connection would be paired with the wrong answers.
        unanswered.clear();
        watch.Stop();
        watch = Start([this] { return WatchLine(); });
        OnOpened();
    });
    ws->Received.Add(this, [this](const QString &text) {
        lastHeard = FrameLoop::Get().RealTime();
        Receive(text);
    });
    ws->Answered.Add(this, [this] { lastHeard = FrameLoop::Get().RealTime(); });
    // During an attempt no Connect is needed here: its loop waits for `connecting` to fall and
    // tries again by itself.
    ws->Failed.Add(this, [this](const QString &) {
        connecting = false;
        wsConnectCode = WsCode::error;
    });
    ws->Closed.Add(this, [this](int code, const QString &, bool asked) {
        connecting = false;
        wsConnectCode = WsCode::close;
        if (asked) return;
        // Another device has the room now: taking it back would only start a quarrel.
        if (code == TakenOver)
            OnTakenOver();
        else
            Connect();
    });
    // Set before Open, so that a handler which runs during that call is not overwritten
    // afterwards.
    connecting = true;
    Open(*ws, headers);
}

// Asks for a sign of life and waits for it, in turns. If the line was last heard at 100 and
// nothing is written, the ping goes out just after 115 and the line counts as dead just after 121.
Task WebSocketChat::WatchLine()
{
    const auto now = [] { return FrameLoop::Get().RealTime(); };
    lastHeard = now();
    pinged = -1;
    while (wsConnectCode == WsCode::open) {
        co_await Until([this, now] { return wsConnectCode != WsCode::open || lastHeard > pinged || now() > pinged + DeadAfter; });
        if (wsConnectCode != WsCode::open) co_return;
        if (pinged >= 0 && lastHeard <= pinged) { // it swallows whatever she writes
            // The state has to change first, since Connect returns at once while it is still open.
            wsConnectCode = WsCode::close;
            Connect();
            co_return;
        }
        // A written frame brings the ping forward, so a line that died unnoticed is found about 6
        // seconds after writing instead of after the long silence.
        co_await Until([this, now] { return wsConnectCode != WsCode::open || now() > lastHeard + AskWhenSilentFor || hasWritten; });
        hasWritten = false;
        pinged = now();
        ws->Ping();
    }
}

void WebSocketChat::CloseWS()
{
    // Stopped first, so that the loop does not open another socket after the close.
    reconnect.Stop();
    connecting = false;
    wsConnectCode = WsCode::close;
    lastAttempt = -1;
    if (ws) ws->Close();
    // The queue is emptied before the callbacks run, so one that sends again does not disturb this
    // loop. Callbacks that HandOver has already run are empty and do not run twice.
    for (const Waiting &one : std::exchange(waiting, {}))
        if (one.callback && one.frame.type == "message"_L1) one.callback();
}

bool WebSocketChat::IsAnswer(const QJsonObject &frame)
{
    return frame["chatSendableCount"_L1].isDouble() && frame["recoveryLastDate"_L1].isDouble();
}

void WebSocketChat::Receive(const QString &text)
{
    const QJsonObject frame = QJsonDocument::fromJson(text.toUtf8()).object();
    if (!IsAnswer(frame)) return OnMessageReceived(text);
    // The time arrives in milliseconds: 1700000000000 becomes 1700000000. The limit is reported
    // even if no guid is waiting for an answer.
    OnChatCooldown(frame["chatSendableCount"_L1].toInt(), frame["recoveryLastDate"_L1].toInteger() / 1000);
    if (unanswered.empty()) return;
    const QString guid = unanswered.front();
    unanswered.pop_front();
    OnArrived(guid);
}

void WebSocketChat::SendMsg(MsgData frame, std::function<void()> callback, std::function<void()> onCompleted)
{
    waiting.push_back({std::move(frame), std::move(callback), std::move(onCompleted)});
    HandOver();
    Connect();
}

void WebSocketChat::SendAgain(MsgData frame)
{
    for (const Waiting &other : waiting)
        if (other.frame.guid == frame.guid) return;
    // Repeated frames stand in front of new ones but keep their own order: C put into A (again), B
    // (new) gives A, C, B.
    const auto firstNew = std::ranges::find(waiting, false, &Waiting::again);
    waiting.insert(firstNew, {std::move(frame), {}, {}, true});
    HandOver();
}

void WebSocketChat::GoOn()
{
    holds = false;
    HandOver();
}

void WebSocketChat::HandOver()
{
    while (wsConnectCode == WsCode::open && !holds && !waiting.empty()) {
        Waiting next = std::move(waiting.front());
        waiting.pop_front();
        const QString json = QString::fromUtf8(ToJson(next.frame));
        // Taken out before `next` is copied into the lambda, so a frame that fails and waits again
        // does not run it a second time. `again` likewise limits OnSendMessage to the first
        // hand-over.
        const auto callback = std::exchange(next.callback, {});
        const bool first = !std::exchange(next.again, true);
        // Noted before sending, so that the guid is there when the answer comes.
        unanswered.push_back(next.frame.guid);
        hasWritten = true;
        ws->Send(json, [self = Ref(this), next](bool sent) {
            if (!self) return;
            if (!sent)
                self->waiting.push_front(next); // goes out with the next connection
            else if (next.onCompleted)
                next.onCompleted();
        });
        if (callback) callback();
        if (first) OnSendMessage(json);
    }
}
} // namespace Drov

#include "moc_WebSocketChat.cpp"
