/*
 * Accepts local connections and cuts what arrives on each into whole HTTP requests, which go into
 * Requests and then to Answer if one is set. A test points its client at Url and may write the
 * bytes from Text as a reply. It all runs in the event loop of the thread that made the Peer.
 */
#pragma once
// A server that answers with exactly the bytes it is told to, or not at all.
#include <QTcpServer>
#include <QTcpSocket>
#include <functional>

class Peer : public QTcpServer {
public:
    Peer()
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            while (QTcpSocket *socket = nextPendingConnection()) Serve(socket);
        });
    }
    QString Url(const QString &path = QStringLiteral("/"), const QString &scheme = QStringLiteral("http")) const
    {
        return QStringLiteral("%1://127.0.0.1:%2%3").arg(scheme).arg(serverPort()).arg(path);
    }
    // Gets each whole request; what it writes is the answer. Nothing in reply leaves the client waiting.
    std::function<void(QTcpSocket *, const QByteArray &request)> Answer;
    QList<QByteArray> Requests;

    static QByteArray Text(const QByteArray &body, const QByteArray &status = "200 OK", const QByteArray &headers = {})
    {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n" + headers + "\r\n" + body;
    }

private:
    void Serve(QTcpSocket *socket)
    {
        connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
        // got belongs to this one connection and lasts between reads, so a request that arrives in
        // pieces is put together.
        connect(socket, &QTcpSocket::readyRead, this, [this, socket, got = QByteArray()]() mutable {
            got += socket->readAll();
            for (int head; (head = int(got.indexOf("\r\n\r\n"))) >= 0;) {
                const int length = int(got.toLower().indexOf("content-length: "));
                // Takes 5 from "Content-Length: 5" by skipping the 16 characters of the lowered
                // name; a match after head lies in the body and does not count.
                const int body = length >= 0 && length < head ? got.mid(length + 16, got.indexOf('\r', length) - length - 16).toInt() : 0;
                if (got.size() < head + 4 + body) return;
                Requests << got.left(head + 4 + body);
                got.remove(0, head + 4 + body);
                if (Answer) Answer(socket, Requests.last());
            }
        });
    }
};
