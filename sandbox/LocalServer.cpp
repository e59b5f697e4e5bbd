/*
 * Runs the server in its own thread and passes work to it from outside. Start creates a root
 * object there and has Begin build the server and its front below it; Stop deletes that root in
 * the same thread and then ends the thread. Commands and requests for the log go through Run,
 * which waits for the result.
 */
#include "sandbox/LocalServer.h"
#include "sandbox/Front.h"
#include "sandbox/chat/Rooms.h"

#include <QCoreApplication>
#include <QDir>

namespace Sandbox {

// Beside the program, or, for a program that lies in a build folder, the content built next to it.
static QString FindContent()
{
    QDir folder(QCoreApplication::applicationDirPath());
    do {
        const QString built = folder.filePath(QStringLiteral("content"));
        if (QFile::exists(built + QStringLiteral("/game"))) return built;
    } while (folder.cdUp());
    return {};
}

LocalServer::LocalServer() { thread.setObjectName(QStringLiteral("sandbox")); }

// The caller is blocked until the work is done, so the work may capture the caller's locals by
// reference. Calling it from the server's own thread would wait forever. Without a root the work
// is skipped.
void LocalServer::Run(const std::function<void()> &work)
{
    if (root) QMetaObject::invokeMethod(root, work, Qt::BlockingQueuedConnection);
}

bool LocalServer::Start(const Options &options)
{
    Stop();
    spoilt = false;
    root = new QObject;
    root->moveToThread(&thread);
    thread.start();
    Run([&] {
        try {
            Begin(options);
        } catch (const std::exception &error) { // a part of its memory that was whole a moment ago
            qWarning("The local server cannot begin: %s", error.what());
        }
    });
    // The address is set only once the port is open, so an empty one means that Begin gave up on
    // the way.
    if (url.isEmpty()) Stop();
    return !url.isEmpty();
}

void LocalServer::Begin(const Options &options)
{
    server = new Server(options.Folder, options.Content.isEmpty() ? FindContent() : options.Content);
    server->setParent(root);
    // Noted here because Stop deletes the server after a failed start; Stop leaves this flag
    // alone.
    spoilt = server->Store.IsSpoilt();
    if (!server->IsOpen()) return;
    server->Passed = options.Passed;
    if (options.IsPrivate) server->Key = key = Secret().toLatin1();
    auto *front = new Front(*server);
    front->setParent(server);
    const quint16 port = front->Listen(options.Port);
    if (!port) return;
    server->Url = url = QStringLiteral("http://127.0.0.1:%1").arg(port);
    QObject::connect(front, &Front::newWebSocketConnection, server, [this, front] {
        while (front->hasPendingWebSocketConnections()) server->Rooms->Enter(front->nextPendingWebSocketConnection());
    });
}

void LocalServer::Stop()
{
    if (!root) return;
    // Sockets and timers have to end in the thread they live in, and that needs its event loop, so
    // the thread quits afterwards.
    Run([this] { delete root; });
    root = nullptr;
    server = nullptr;
    url.clear();
    key.clear();
    thread.quit();
    thread.wait();
}

bool LocalServer::Command(const QString &line, QString *answer)
{
    bool ok = false;
    // Stays as the answer if Run skips the work.
    QString text = QStringLiteral("The server is not running.");
    Run([&] {
        text.clear();
        ok = server->Command(line, text);
    });
    if (answer) *answer = text;
    return ok;
}

QVector<Seen> LocalServer::Requests(const QString &path)
{
    QVector<Seen> found;
    Run([&] {
        for (const Seen &seen : server->Log)
            if (path.isEmpty() || seen.path == path) found << seen;
    });
    return found;
}

} // namespace Sandbox
