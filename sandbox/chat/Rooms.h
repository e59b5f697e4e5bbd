#pragma once
// The rooms of the chat: what was written, who is connected, and how many messages she may still send.
#include "records/endpoints/Chat.h"
#include "sandbox/chat/Boyfriend.h"
#include "sandbox/chat/Replies.h"

#include <QPointer>
#include <QSet>
#include <QTimer>
#include <QtWebSockets/QWebSocket>
#include <map>

namespace Sandbox {

class Rooms : public QObject {
    Q_OBJECT
public:
    explicit Rooms(Server &server);

    // Whether the owner of this token owns the room.
    bool MayEnter(const QString &token, const QString &roomId, int32_t boyfriendId);
    void Enter(std::unique_ptr<QWebSocket> socket);
    void DropAll(int closeCode); // 0 = without a word
    void Drop(int32_t player);   // her account has left this phone, which doesn't come back for it
    bool Shut = false;           // lets nobody in

    // The setting that tells that her phone has to load its history anew.
    static inline const QString ChatRefresh = QStringLiteral("chat_refresh");

    // He writes: shown at once if she is in the room, else her phone tells of it. With a time of its own, in milliseconds, it
    // is something that she finds when she comes back.
    Api::DefinitionTimeline Say(Session &session, int32_t boyfriendId, const Line &line, qint64 at = 0);

    // He types them one after the other. What he has not sent when the server ends, he sends when she comes back.
    void Promise(Session &session, int32_t boyfriendId, const QVector<Line> &lines);
    // She opens the game: what he still owes her is there, and sometimes he wrote first.
    void Meet(Session &session, int32_t boyfriendId);
    // All of it is there when she looks.
    void Leave(Session &session, int32_t boyfriendId, const QVector<Line> &lines);

    // Nobody plays, and he goes on with his day: what he writes meanwhile reaches her phone.
    void LiveOn(bool on);

    // Ascending by time; both ends are left out.
    Array<Api::DefinitionTimeline> Messages(Session &session, int32_t boyfriendId, qint64 after, qint64 before, int limit);
    // She opens one of his messages; `first` tells whether for the first time. Refuses when it is not his or of another type.
    Api::DefinitionTimeline Open(Session &session, int32_t boyfriendId, const QString &messageId, const QString &type, bool &first);
    // He takes back his newest message.
    void Withdraw(Session &session, int32_t boyfriendId);
    // Texts are read by being there; voices, calls and gifts are opened one by one.
    void ReadTexts(Session &session, int32_t boyfriendId);
    int Unread(Session &session, int32_t boyfriendId);

    std::mt19937 Random{std::random_device()()}; // all that he leaves to chance
    std::map<QString, Replies> Books;            // by file

    // For tests of the app:
    bool LeavesOutTime = false; // of the frames that he sends
    bool IsSilent = false;      // he says nothing by himself
    bool IsQuick = false;       // his answers are there at once

private:
    struct Visitor {
        QPointer<QWebSocket> socket;
        int32_t player = 0;
        int32_t boyfriend = 0;
        bool isAway = false;  // her phone only delivers what she wrote
        bool wasHeard = true; // since it was last asked
    };
    using Room = std::pair<int32_t, int32_t>; // player and boyfriend

    void Receive(const Visitor &visitor, const QString &text);
    void FeelPulse();
    // He can look at his phone again, and answers.
    void CatchUp(Session &session, int32_t boyfriendId);
    void CatchUpOnTime();
    void BringBackToNow(Session &session, int32_t boyfriendId);
    void LiveAMinute();
    void Type(int32_t player, int32_t boyfriendId, double seconds);
    void Deliver(Session &session, int32_t boyfriendId, qint64 at = 0);
    void Send(int32_t player, int32_t boyfriendId, const QJsonObject &frame);
    Api::DefinitionTimeline Keep(Session &session, int32_t boyfriendId, const QString &type, const QString &contents, const QString &guid,
                                 bool hers, qint64 at);

    Server &server;
    QVector<Visitor> visitors;
    QSet<Room> typing;
    QHash<Room, qint64> waiting; // when he answers in the rooms that were open since the server began
    QTimer pulse;                // of the connections
    QTimer minute;               // of his day while she is away
    QTimer clock;                // the server's time can jump, so it is looked at again and again
};

// How many messages she can send now. Brings his base up to now, so that spending one is a subtraction.
int Sendable(Session &session, BoyfriendState &boyfriend);

} // namespace Sandbox
