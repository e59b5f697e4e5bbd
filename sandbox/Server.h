#pragma once
// The game server's side of the world. A call is a few lines:
//
//     server.On<Api::UserUmUpdateRequest>([](Session &session, const Api::UserUmUpdateRequest &request) {
//         Api::UserUmUpdateResponseData data;
//         ...
//         return data;
//     });
//
// What the handler changes in `session.Player` is kept when it returns, all of it or, when it refuses, nothing.
#include "records/Codec.h"
#include "records/endpoints/Endpoint.h"
#include "sandbox/Fault.h"
#include "sandbox/Store.h"
#include "sandbox/Tables.h"

#include <QHash>
#include <QJsonArray>
#include <QObject>
#include <QTimer>
#include <functional>

namespace Sandbox {

class Server;
class Rooms;

// Thrown by a handler: the call fails with this code and message.
struct Refusal {
    QString code; // several with commas between them
    QString message;
    bool keepChanges = false;
};

// Her account has gone on to another phone. The second code is one that the game tells her of.
inline Refusal MovedAway()
{
    return {QStringLiteral("10015,20006"),
            QStringLiteral("このアカウントは、別の端末に引き継がれました。\n\nこの端末では、新しくはじめることができます。")};
}

// One call of one player.
class Session {
public:
    Session(Server &server, qint64 now);

    Server &Host;
    Sandbox::Store &Store;
    const std::shared_ptr<const Sandbox::Tables> Tables;
    const Drov::MasterData &Master;
    const qint64 Now; // Unix seconds
    PlayerState Player;

    // Without a version there is nothing to compare.
    void CompareTables(const Maybe<Api::DefinitionCommon> &common);
    // From here on the call is this player's.
    void Enter(int32_t player);
    // The boyfriend she is with; refuses when there is none yet.
    BoyfriendState &Active();
    BoyfriendState &Owned(int32_t boyfriendId);
    int32_t Today() const;  // changes at 06:00 in Japan
    int32_t Status() const; // selects her limits
    bool IsNewDate = false;
    bool HasOldTables = false; // she sees other prices than ours
    QByteArray Document;       // for replies that are files: {"data":…}
};

// What the server saw, without secrets.
struct Seen {
    QString path;
    QString request;
    int player = 0;
    int status = 0;
    QString code; // of a refusal
};

struct Reply {
    int status = 200;
    QByteArray body;
    QByteArray type = "application/json";
    QByteArray headers; // further lines, each with its end
};

class Server : public QObject {
    Q_OBJECT
public:
    enum Access { ForPlayers, ForEveryone };

    Server(const QString &folder, const QString &content);
    ~Server() override;
    bool IsOpen() const { return open; }

    template<class Request, class Handler> void On(Handler handler, Access access = ForPlayers)
    {
        calls[QString::fromLatin1(Request::Path)] = {access, [handler](Session &session, const QByteArray &body, QString &seen) {
                                                         Request request;
                                                         QString error;
                                                         if (!FromJson(body, request, &error))
                                                             throw Refusal{QStringLiteral("10400"), error};
                                                         seen = FullText(request);
                                                         if constexpr (requires { request.common->master_version; })
                                                             session.CompareTables(request.common);
                                                         Api::ResponseOf<Request> response;
                                                         if constexpr (requires { response.data; })
                                                             response.data = handler(session, request);
                                                         else
                                                             handler(session, request);
                                                         response.common = session.Host.Common(session);
                                                         return session.Document.isEmpty() ? ToJson(response)
                                                                                           : Joined(session.Document, *response.common);
                                                     }};
    }

    Reply Post(const QString &path, const QByteArray &authorization, const QByteArray &body, const Fault &fault);
    // A step of a player's life outside of her calls. All of its changes are kept, or, when it throws, none.
    // Player 0 is nobody.
    void Act(int32_t player, const std::function<void(Session &)> &step);
    // The player of a live token; 0 = nobody.
    int32_t PlayerOf(const QString &token);
    Api::DefinitionCommonResponse Common(const Session &session) const;

    // A command of the robot, a test or a developer. False when it could not be followed; the answer says why.
    bool Command(const QString &line, QString &answer);

    qint64 NowMs() const;
    qint64 Now() const { return NowMs() / 1000; }
    void SetClock(qint64 offsetMs);
    // Unless `context` has gone by then.
    void After(double seconds, QObject *context, const std::function<void()> &work);

    std::function<double()> Passed; // seconds, by which delays are measured; none: real ones
    QString Url;                    // of this server, without a slash at the end
    QByteArray Key;                 // that everybody must bring; none: whoever reaches the port may ask, and command
    QString Content;
    TableFiles Tables;
    Sandbox::Store Store;
    Sandbox::Faults Faults;
    Sandbox::Rooms *Rooms;
    QVector<Seen> Log;
    QHash<QString, QJsonArray> Pushes; // by device token
    bool DemandsAppUpdate = false;
    bool DemandsChatRefresh = false;
    bool GuidesNewcomers = true;

private:
    struct Call {
        Access access = ForPlayers;
        std::function<QByteArray(Session &, const QByteArray &, QString &)> answer;
    };
    static QByteArray Joined(const QByteArray &document, const Api::DefinitionCommonResponse &common);
    void Together(Session &session, const std::function<void()> &step);

    QHash<QString, Call> calls;
    bool open = false;
    int32_t lastPlayer = 0; // whom commands mean
    qint64 clockOffset = 0;
    QTimer copying;
};

} // namespace Sandbox
