#pragma once
// The rooms of the chat: what was written, who is connected, and how many messages she may still send.
#include "records/endpoints/Chat.h"
#include "sandbox/chat/Boyfriend.h"

#include <QPointer>
#include <QtWebSockets/QWebSocket>

namespace Sandbox {

class Rooms : public QObject {
    Q_OBJECT
public:
    explicit Rooms(Server &server) : server(server) {}

    // Whether the owner of this token owns the room.
    bool MayEnter(const QString &token, const QString &roomId, int32_t boyfriendId);
    void Enter(std::unique_ptr<QWebSocket> socket);
    void DropAll(int closeCode); // 0 = without a word

    // He writes: kept now, and shown at once if she is in the room.
    Api::DefinitionTimeline Say(Session &session, int32_t boyfriendId, const Line &line);

    // Ascending by time; both ends are left out.
    Array<Api::DefinitionTimeline> Messages(Session &session, int32_t boyfriendId, qint64 after, qint64 before, int limit);
    // She opens one of his messages; `first` tells whether for the first time. Refuses when it is not his or of another type.
    Api::DefinitionTimeline Open(Session &session, int32_t boyfriendId, const QString &messageId, const QString &type, bool &first);
    int Unread(Session &session, int32_t boyfriendId);

    bool LeavesOutTime = false; // of the frames that he sends, for tests of the app

private:
    struct Visitor {
        QPointer<QWebSocket> socket;
        int32_t player = 0;
        int32_t boyfriend = 0;
    };
    void Receive(const Visitor &visitor, const QString &text);
    void Later(int32_t player, int32_t boyfriendId, QVector<Line> lines);
    void Send(int32_t player, int32_t boyfriendId, const QJsonObject &frame);
    Api::DefinitionTimeline Keep(Session &session, int32_t boyfriendId, const QString &type, const QString &contents, const QString &guid,
                                 bool hers);

    Server &server;
    QVector<Visitor> visitors;
};

// How many messages she can send now. Brings his base up to now, so that spending one is a subtraction.
int Sendable(Session &session, BoyfriendState &boyfriend);

} // namespace Sandbox
