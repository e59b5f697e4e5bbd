/*
 * Answers GET and HEAD over HTTP on the local machine from a map of paths to bytes, and can spoil
 * single answers on request. A test fills Files, calls Publish to add a matching catalog, and sets
 * Faults by path. Sockets are served from the Qt event loop, so nothing is answered unless that
 * loop runs.
 */
#pragma once
// A content server of one machine that can misbehave.
#include "engine/assets/Catalog.h"

#include <QCryptographicHash>
#include <QMap>
#include <QTcpServer>
#include <QTcpSocket>

class FileServer {
public:
    // Stalls and Breaks both send half of what they announce; Stalls then keeps the connection
    // open, Breaks closes it.
    enum Fault { Missing, Stalls, Breaks, Altered, NoContent };

    FileServer()
    {
        // Without a port number the system picks a free one, which Url reads back.
        server.listen(QHostAddress::LocalHost);
        // A request is answered only once the blank line after its headers has arrived; peek looks
        // for it without consuming anything.
        QObject::connect(&server, &QTcpServer::newConnection, [this] {
            while (QTcpSocket *socket = server.nextPendingConnection())
                QObject::connect(socket, &QTcpSocket::readyRead, [this, socket] {
                    while (socket->canReadLine() && socket->peek(65536).contains("\r\n\r\n")) Answer(*socket);
                });
        });
    }
    QString Url() const { return QStringLiteral("http://127.0.0.1:%1").arg(server.serverPort()); }

    QMap<QString, QByteArray> Files;
    QMap<QString, Fault> Faults;
    // When set, a fault is dropped after its first use, so a second try succeeds.
    bool FaultsOnce = false;
    QStringList Requests; // "GET path" or "GET path from 123"

    // Writes a catalog of all files; the group of a file is the folder it lies in.
    void Publish()
    {
        QMap<QString, QStringList> groups;
        // An old catalog must go first, or a second Publish would list it as a file.
        Files.remove(QStringLiteral("catalog.json"));
        for (auto file = Files.cbegin(); file != Files.cend(); ++file)
            groups[file.key().section('/', -2, -2)]
                << QStringLiteral("[\"%1\",%2,\"%3\"]").arg(file.key()).arg(file->size()).arg(QLatin1String(Hash(*file)));
        QStringList rows;
        for (auto group = groups.cbegin(); group != groups.cend(); ++group) rows << '"' + group.key() + "\":[" + group->join(',') + ']';
        Files.insert(QStringLiteral("catalog.json"), ("{\"files\":{" + rows.join(',') + "}}").toUtf8());
    }
    static QByteArray Hash(const QByteArray &bytes) { return QCryptographicHash::hash(bytes, QCryptographicHash::Sha256).toHex(); }

private:
    void Answer(QTcpSocket &socket)
    {
        const QByteArray request = socket.readLine();
        qint64 from = 0;
        // The prefix is 13 characters long; from "123-" the dash is cut and 123 remains. Only
        // ranges that are open at the end are understood.
        for (QByteArray line; !(line = socket.readLine().trimmed()).isEmpty();)
            if (line.toLower().startsWith("range: bytes=")) from = line.mid(13).chopped(1).toLongLong();
        const QString path = QString::fromLatin1(request.split(' ').value(1)).mid(1);
        Requests << QString::fromLatin1(request.split(' ').value(0)) + ' ' + path +
                        (from ? QStringLiteral(" from %1").arg(from) : QString());
        const auto fault = Faults.constFind(path);
        const int how = fault == Faults.cend() ? -1 : *fault;
        // The fault was copied into how before this, as removing the entry invalidates the
        // iterator.
        if (how >= 0 && FaultsOnce) Faults.remove(path);
        if (how == Missing || !Files.contains(path)) {
            socket.write("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n");
            return;
        }
        if (how == NoContent) {
            socket.write("HTTP/1.1 204 No Content\r\n\r\n");
            return;
        }
        QByteArray body = Files.value(path);
        // The tag is taken before the bytes are altered, so tag and length look right and only the
        // hash gives the change away. Altered needs a file that is not empty.
        const QByteArray tag = '"' + Hash(body).left(16) + '"';
        if (how == Altered) body.back() = char(body.back() + 1);
        // For 1000 bytes from 400 on, the range reads 400-999/1000 and the length is 600.
        socket.write((from ? "HTTP/1.1 206 Partial Content\r\nContent-Range: bytes " + QByteArray::number(from) + '-' +
                                 QByteArray::number(body.size() - 1) + '/' + QByteArray::number(body.size()) + "\r\n"
                           : QByteArray("HTTP/1.1 200 OK\r\n")) +
                     "ETag: " + tag + "\r\nContent-Length: " + QByteArray::number(body.size() - from) + "\r\n\r\n");
        if (request.startsWith("HEAD")) return;
        const bool half = how == Stalls || how == Breaks;
        socket.write(half ? body.mid(from, (body.size() - from) / 2) : body.mid(from));
        // Bytes already written are still sent before the connection closes.
        if (how == Breaks) socket.disconnectFromHost();
    }
    QTcpServer server;
};
