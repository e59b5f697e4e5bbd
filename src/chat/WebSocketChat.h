#pragma once
// The connection of an open chat room. It comes back by itself until it is closed here or taken over elsewhere. A phone is not
// told when its line is dead, so whoever says nothing for too long counts as gone.
#include "chat/ChatMsg.h"
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "engine/net/WebSocket.h"
#include "records/Record.h"
#ifndef Q_MOC_RUN
#include <deque>
#endif

class QJsonObject;

namespace Drov {
struct ChatMsgData {
    QString action = QStringLiteral("sendmessage");
    QString data;
    QString type; // "message", "stamp" or, of the debug panel, "app"
    QString guid;
    RECORD_FIELDS(action, data, type, guid)

    static ChatMsgData Of(const ChatMsg &row);
};

class WebSocketChat : public Manager, public Instanced<WebSocketChat> {
    Q_OBJECT
public:
    enum class WsCode { open = 0, close = 1, error = 2 };
    using MsgData = ChatMsgData;
    struct SocketHeaders {
        QString RoomId, BoyfriendId; // of the room, as long as it is open
        QString Authorization;       // bare token of the session, read anew for each connection
        bool IsAway = false;         // she does not see the room: what he writes is news to her
    };

    WebSocketChat(QString roomId, int boyfriendId);
    static WebSocketChat *SocketInstance() { return Instance(); }
    // Whether his room is open, and with it a connection that brings him what she writes.
    static bool Serves(int boyfriendId);
    static void Open(WebSocket &socket, SocketHeaders &headers);
    static bool IsAnswer(const QJsonObject &frame); // to a frame of hers; all others are messages of his

    void Connect(); // in the background, again each second until it succeeds
    void OpenWS() { Connect(); }
    // Texts that still wait count as handed over: what she has sent is delivered without the room (ChatOutbox). Other frames are
    // given up.
    void CloseWS();
    WsCode State() const { return wsConnectCode; }

    // Hands the frame over as soon as the socket is open. `callback` runs at that moment, `onCompleted` once it has left the
    // device; a frame that did not waits again, with the same guid.
    void SendMsg(MsgData frame, std::function<void()> callback = {}, std::function<void()> onCompleted = {});
    // Once more, for a frame that the server does not know after all, before all that is new. The sending limit has already
    // counted it.
    void SendAgain(MsgData frame);
    // After each opening nothing goes out until it is known what the last connection has lost: her words keep their order.
    void GoOn();

    Event<> OnOpened;
    Event<const QString &> OnSendMessage;     // first hand-over of a frame
    Event<const QString &> OnMessageReceived; // a message of his
    Event<const QString &> OnArrived;         // the guid of a frame that the server has answered
    Event<int, int64_t> OnChatCooldown;       // what she may still send, and the time of the last recovery in Unix seconds
    Event<> OnTakenOver;                      // the server ended it for good

private:
    struct Waiting {
        MsgData frame;
        std::function<void()> callback, onCompleted;
        bool again = false;
    };
    void OpenSocket();
    Task WatchLine();
    void Receive(const QString &text);
    void HandOver();

    SocketHeaders headers;
    std::unique_ptr<WebSocket> ws;
    WsCode wsConnectCode = WsCode::close;
    bool connecting = false, holds = false, hasWritten = false;
    double lastAttempt = -1, lastHeard = 0, pinged = -1; // real time; -1: not waiting for an answer
    TaskHandle reconnect, watch;
    std::deque<Waiting> waiting;
    std::deque<QString> unanswered; // guids
};
} // namespace Drov
