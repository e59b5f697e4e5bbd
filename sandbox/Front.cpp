/*
 * Takes connections on the local port and turns each HTTP request into a reply, spoilt on purpose
 * where a fault says so. Entrance watches how much a connection says before it names the key.
 * handleRequest then admits chat sockets, turns strangers away, takes the path's fault, lets
 * Answer do the work and sends the result, perhaps later. Answer chooses by path and method
 * between commands, pictures, calls of the game, pushes and files.
 */
#include "sandbox/Front.h"
#include "engine/net/Http.h"
#include "sandbox/chat/Rooms.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QJsonDocument>
#include <QTcpSocket>

namespace Sandbox {
using namespace Qt::StringLiterals;
using Method = QHttpServerRequest::Method;

static constexpr qsizetype LargestPicture = 4 << 20;
static constexpr qsizetype MostOfStrangers = 16 << 10; // a browser brings the cookies of other programs on this computer
static const char *const Said = "said";                // by a stranger, since the last request

quint16 Front::Listen(quint16 port)
{
    auto *entrance = new Entrance(*this);
    if (!entrance->listen(QHostAddress::LocalHost, port)) return 0;
    bind(entrance);
    return entrance->serverPort();
}

// Watches what arrives by peeking, which leaves the bytes in the socket for the HTTP parser. With
// an empty key there is no watch.
void Front::Entrance::incomingConnection(qintptr handle)
{
    auto *socket = new QTcpSocket(this);
    socket->setSocketDescriptor(handle);
    const QByteArray key = front.server.Key;
    if (!key.isEmpty())
        connect(socket, &QTcpSocket::readyRead, socket, [socket, key] {
            const QByteArray said = socket->property(Said).toByteArray();
            // Once the key has been seen, the connection may say as much as it likes. A chat
            // socket keeps the key in this property, as handleRequest returns before clearing it
            // for an upgrade.
            if (said.contains(key) || !socket->isOpen()) return;
            socket->setProperty(Said, said + socket->peek(MostOfStrangers));
            // The size tested is that from before this signal: 16384 bytes noted the first time
            // end the connection at the second, unless the key was among them.
            if (said.size() >= MostOfStrangers) socket->abort();
        });
    addPendingConnection(socket);
}

// A broken answer is cut before its length is written, a stalled one after. Of a body of 100
// bytes, broken announces 50 and sends 50, so the client gets a finished answer with half the
// content; stall announces 100 and sends 50, so the client goes on waiting.
static void Send(QTcpSocket *socket, bool head, const Reply &reply, const Fault &fault)
{
    const QByteArray body = fault.broken ? reply.body.left(reply.body.size() / 2) : reply.body;
    QByteArray answer = "HTTP/1.1 " + QByteArray::number(reply.status) + " -\r\nContent-Type: " + reply.type + "\r\n" + reply.headers;
    if (reply.status != 204) answer += "Content-Length: " + QByteArray::number(body.size()) + "\r\n";
    socket->write(answer + "\r\n");
    // A HEAD request gets the length of the body but not the body itself.
    if (head) return;
    socket->write(fault.stall ? body.left(body.size() / 2) : body);
}

bool Front::handleRequest(const QHttpServerRequest &request, QTcpSocket *socket)
{
    const QString path = request.url().path();
    // The web pages are for a browser, which has no key, and hold nothing of hers.
    const bool isOurs = server.Key.isEmpty() || request.value(HttpRequest::KeyHeader) == server.Key;
    if (!request.value("Upgrade").isEmpty()) { // true lets the socket in
        const auto header = [&](const char *name) { return QString::fromLatin1(request.value(name)); };
        return isOurs && path == "/chat"_L1 &&
               server.Rooms->MayEnter(header("Authorization"), header("RoomId"), header("BoyfriendId").toInt());
    }
    // The count of a stranger's bytes starts again with each request on a connection that stays
    // open.
    socket->setProperty(Said, {});
    // Strangers are refused before the fault is taken, so they use up none of its times.
    if (!isOurs && !path.startsWith("/s/mivu/"_L1)) {
        Send(socket, request.method() == Method::Head, {403, {}, "text/plain"}, {});
        return true;
    }
    const Fault fault = server.Faults.Take(path);
    // Comes before Answer, so a lost call has changed nothing. A dropped one is cut in finish,
    // after its work was done.
    if (fault.lose) {
        socket->abort();
        return true;
    }
    // Everything is done now and in order, only the answer is late. The socket as the timer's context: a client that
    // has gone gets none.
    Reply reply;
    try {
        reply = Answer(request, path, fault);
    } catch (const std::exception &error) { // the disk is full or gone; the game must not go down with it
        qWarning("%s: %s", qPrintable(path), error.what());
        reply = {500, {}, "text/plain"};
    }
    // Everything is captured by value, because a delayed answer is sent after this method has
    // returned and its locals are gone.
    const auto finish = [socket, head = request.method() == Method::Head, reply, fault] {
        fault.drop ? socket->abort() : Send(socket, head, reply, fault);
    };
    if (fault.delay > 0)
        server.After(fault.delay, socket, finish);
    else
        finish();
    return true;
}

// handleRequest declines nothing but upgrades: those without the key, for another path than the
// chat's, or not let in by Rooms.
void Front::missingHandler(const QHttpServerRequest &request, QTcpSocket *socket)
{
    Send(socket, request.method() == Method::Head, {404, {}, "text/plain"}, {});
}

Reply Front::Answer(const QHttpServerRequest &request, const QString &path, const Fault &fault)
{
    const bool reads = request.method() == Method::Get || request.method() == Method::Head;
    // Commands and pictures come before the method is looked at, since they check it themselves,
    // and before Refuses, so a fault's status does not touch them.
    if (path == "/control"_L1) return Control(request);
    if (path.startsWith("/profile/"_L1)) return Picture(request, path.mid(9));
    if (request.method() == Method::Post) return server.Post(path, request.value("Authorization"), request.body(), fault);
    if (!reads) return {405, {}, "text/plain"};
    // For files and pushes a refusal can only be a status; one that has just codes or html becomes
    // 502. Calls by POST get the whole fault instead.
    if (fault.Refuses()) return {fault.status ? fault.status : 502, {}, "text/plain"};
    // Taking removes what was waiting under this name, so the next request finds only what came
    // since.
    if (path.startsWith("/push/"_L1)) return {200, QJsonDocument(server.Pushes.take(path.mid(6))).toJson(QJsonDocument::Compact)};
    if (path.startsWith("/s/mivu/"_L1)) return File(request, u"web/"_s + path.mid(8));
    if (path.startsWith("/content/"_L1)) return File(request, path.mid(9));
    return {404, {}, "text/plain"};
}

Reply Front::File(const QHttpServerRequest &request, const QString &path)
{
    const QString root = QDir(server.Content + u"/server"_s).canonicalPath();
    QFileInfo info(root + u'/' + path);
    // A page may be asked for without its ending: "help" finds help.html if there is no file
    // called "help".
    if (!info.isFile()) info.setFile(root + u'/' + path + u".html"_s);
    QFile file(info.canonicalFilePath());
    // The path is compared after ".." and links have been resolved. The slash after the root keeps
    // a neighbour such as "server2" from matching.
    if (!info.isFile() || !info.canonicalFilePath().startsWith(root + u'/') || !file.open(QFile::ReadOnly)) return {404, {}, "text/plain"};

    static const QHash<QString, QByteArray> types{{u"html"_s, "text/html; charset=utf-8"},
                                                  {u"css"_s, "text/css"},
                                                  {u"json"_s, "application/json"},
                                                  {u"png"_s, "image/png"},
                                                  {u"jpg"_s, "image/jpeg"},
                                                  {u"webp"_s, "image/webp"}};
    Reply reply{200, {}, types.value(info.suffix(), "application/octet-stream")};
    // Size and time of change in hex, so a changed file gets another tag: 255 bytes changed at
    // 4096 ms give "ff-1000". A download resumed with the old tag then starts over with the whole
    // file.
    const QByteArray tag =
        '"' + QByteArray::number(info.size(), 16) + '-' + QByteArray::number(info.lastModified().toMSecsSinceEpoch(), 16) + '"';
    reply.headers = "Accept-Ranges: bytes\r\nETag: " + tag + "\r\n";

    // "bytes=100-" or "bytes=100-199"; a condition that does not hold asks for the whole file.
    const QByteArray range = request.value("Range"), condition = request.value("If-Range");
    if (range.startsWith("bytes=") && !range.contains(',') && (condition.isEmpty() || condition == tag)) {
        const QList<QByteArray> ends = range.mid(6).split('-');
        bool ok = false;
        // "100-" has an empty end and runs to the last byte. "-500" has an empty start, which is
        // no number, so the whole file is sent.
        const qint64 from = ends.value(0).toLongLong(&ok), last = ends.value(1).isEmpty() ? file.size() - 1 : ends.value(1).toLongLong();
        if (ok && (from >= file.size() || last < from)) {
            reply.status = 416;
            reply.headers += "Content-Range: bytes */" + QByteArray::number(file.size()) + "\r\n";
            return reply;
        }
        if (ok) {
            // An end beyond the file is cut back: "bytes=900-2000" of 1000 bytes reads 100 bytes
            // and reports 900-999/1000.
            const qint64 to = qMin(last, file.size() - 1);
            file.seek(from);
            reply.status = 206;
            reply.body = file.read(to - from + 1);
            reply.headers += "Content-Range: bytes " + QByteArray::number(from) + '-' + QByteArray::number(to) + '/' +
                             QByteArray::number(file.size()) + "\r\n";
            return reply;
        }
    }
    reply.body = file.readAll();
    return reply;
}

// Whoever knows the address may read and replace the picture, as with signed addresses of a storage service.
Reply Front::Picture(const QHttpServerRequest &request, const QString &secret)
{
    auto known = server.Store.Run("SELECT bytes FROM pictures WHERE secret = ?", {secret});
    // The row has to exist already; a PUT fills it but never creates one.
    if (!known.next()) return {404, {}, "text/plain"};
    if (request.method() == Method::Put) {
        const QByteArray bytes = request.body();
        if (bytes.size() > LargestPicture) return {413, {}, "text/plain"};
        // The first bytes decide, not the type the client names. The same test picks the type when
        // the picture is read.
        if (!bytes.startsWith("\x89PNG") && !bytes.startsWith("\xff\xd8")) return {415, {}, "text/plain"};
        // Ends the query that is still open on this row before the row is written.
        known.finish();
        server.Store.Run("UPDATE pictures SET bytes = ? WHERE secret = ?", {bytes, secret});
        return {200, {}, "text/plain"};
    }
    const QByteArray bytes = known.value(0).toByteArray();
    if (bytes.isEmpty()) return {404, {}, "text/plain"};
    return {200, bytes, bytes.startsWith("\x89PNG") ? "image/png" : "image/jpeg"};
}

// The header keeps web pages out: a browser does not send it to another site without asking, and gets no answer to that.
Reply Front::Control(const QHttpServerRequest &request)
{
    // A server with a key takes no commands over HTTP at all; those come through
    // LocalServer::Command.
    if (!server.Key.isEmpty() || request.method() != Method::Post || request.value("X-Sandbox").isEmpty()) return {403, {}, "text/plain"};
    QString answer;
    const bool ok = server.Command(QString::fromUtf8(request.body()), answer);
    return {ok ? 200 : 400, answer.toUtf8(), "text/plain; charset=utf-8"};
}

} // namespace Sandbox

#include "moc_Front.cpp"
