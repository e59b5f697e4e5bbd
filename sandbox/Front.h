#pragma once
// The one port of the local server: calls of the game, its content and web pages, pictures of players, the chat's
// sockets, and commands.
#include "sandbox/Server.h"

#include <QtWebSockets/QWebSocket>
// after the line above, or the server has no sockets
#include <QtHttpServer/QAbstractHttpServer>
#include <QtHttpServer/QHttpServerRequest>

#include <QTcpServer>

namespace Sandbox {

class Front : public QAbstractHttpServer {
    Q_OBJECT
public:
    explicit Front(Server &server) : server(server) {}
    // The port; 0 when it could not be had.
    quint16 Listen(quint16 port);

protected:
    bool handleRequest(const QHttpServerRequest &request, QTcpSocket *socket) override;
    void missingHandler(const QHttpServerRequest &request, QTcpSocket *socket) override;

private:
    // Whoever has not named the key says little: all of a request is in memory before anybody looks at it.
    class Entrance : public QTcpServer {
    public:
        Entrance(Front &front) : QTcpServer(&front), front(front) {}
        void incomingConnection(qintptr handle) override;
        Front &front;
    };

    Reply Answer(const QHttpServerRequest &request, const QString &path, const Fault &fault);
    Reply File(const QHttpServerRequest &request, const QString &path);
    Reply Picture(const QHttpServerRequest &request, const QString &secret);
    Reply Control(const QHttpServerRequest &request);

    Server &server;
};

} // namespace Sandbox
