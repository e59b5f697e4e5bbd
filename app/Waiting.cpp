#include "app/Waiting.h"

#include "common/GlobalVariables.h"
#include "engine/core/FrameDriver.h"
#include "engine/core/Objects.h"
#include "engine/net/Http.h"
#include "engine/services/DesktopWindows.h"
#include "engine/services/StandIns.h"
#include "engine/services/SystemNotes.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/ProtectedStore.h"
#include "sandbox/LocalServer.h"
#include "shell/notifications/NotificationManager.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDeadlineTimer>
#include <QFileInfo>
#include <QLocalServer>
#include <QLocalSocket>
#include <QPointer>
#include <QProcess>
#include <QStandardPaths>
#include <QThread>
#include <QTimer>

using namespace Qt::StringLiterals;

namespace Waiting {
static const char *const Word = "--waiting";
static const char *const Plays = "plays"; // the answer of an open game
static constexpr int Patience = 5000;     // ms

// A socket beside her data, where nobody else can take its name.
static QString Door(const QString &folder)
{
    constexpr qsizetype longest = 98; // of 107 bytes: while it is made, it has a longer name
    const QString own = folder + u"/door"_s;
    if (QFile::encodeName(own).size() <= longest) return own;
    return QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation) + u"/velmina-"_s +
           QString::fromLatin1(QCryptographicHash::hash(folder.toUtf8(), QCryptographicHash::Sha256).toHex().left(24));
}

// Whoever has it uses the folder: a game, or the one who waits in its place.
static FolderLock hold;
static QPointer<QLocalServer> answers;

bool IsMeant(int argc, char **argv) { return argc > 2 && qstrcmp(argv[1], Word) == 0; }

void Begin(const QString &folder, const QString &server)
{
    delete answers;
    hold.Release();
    if (SystemNotes::Get().IsThere())
        QProcess::startDetached(QCoreApplication::applicationFilePath(), {QString::fromLatin1(Word), folder, server});
}

static bool Listen(QLocalServer &door, const QString &folder)
{
    QLocalServer::removeServer(Door(folder)); // of one that was killed
    door.setSocketOptions(QLocalServer::UserAccessOption);
    return door.listen(Door(folder));
}

// A second start shows her the game that is open: two would write over each other's data.
static QLocalServer *Answer(const QString &folder)
{
    auto *door = new QLocalServer(qApp);
    QObject::connect(door, &QLocalServer::newConnection, door, [door] {
        QLocalSocket *socket = door->nextPendingConnection();
        QObject::connect(socket, &QLocalSocket::disconnected, socket, &QObject::deleteLater);
        QObject::connect(socket, &QLocalSocket::readyRead, socket, [socket] {
            socket->readAll();
            socket->write(Plays);
            socket->disconnectFromServer();
            DesktopWindows::Raise();
        });
    });
    Listen(*door, folder);
    return door;
}

Folder End(const QString &folder)
{
    for (QDeadlineTimer patience(Patience);;) {
        const auto state = hold.Take(folder);
        if (state == FolderLock::Closed) return Folder::Closed;
        if (state == FolderLock::Ours) break;
        if (patience.hasExpired()) return Folder::Held;
        QLocalSocket socket;
        socket.connectToServer(Door(folder));
        if (!socket.waitForConnected(500)) { // one who has only just begun may not hear it yet
            QThread::msleep(100);
            continue;
        }
        socket.write("end");
        socket.waitForDisconnected(int(patience.remainingTime()));
        if (socket.readAll() == Plays) return Folder::Shown;
    }
    if (!answers) answers = Answer(folder);
    return Folder::Free;
}

int Run(int argc, char **argv)
{
    QCoreApplication app(argc, argv);
    QCoreApplication::setApplicationName(u"velmina"_s);
    const QString folder = app.arguments().value(2), server = app.arguments().value(3);
    auto &device = Device::Get();
    static_cast<NotificationStandIn &>(*device.Notifications).OnDesktop = true;
    device.DataFolder = folder + u"/game"_s;

    if (hold.Take(folder) != FolderLock::Ours) return 0;          // somebody plays, or waits already
    if (!ProtectedStore::Get().Open(device.DataFolder)) return 1; // this phone's address lies there
    QLocalServer door;
    if (!Listen(door, folder)) return 1;
    Sandbox::LocalServer own;
    if (server.isEmpty() && !own.Start({.Folder = folder + u"/server"_s, .IsPrivate = true})) return 1;
    HttpRequest::SetKey(own.Url(), own.Key());
    own.Command(u"away on"_s);
    StandIn::UseServer(server.isEmpty() ? own.Url() : server);

    QString opened;
    QObject::connect(&door, &QLocalServer::newConnection, &app,
                     [&] { QObject::connect(door.nextPendingConnection(), &QLocalSocket::readyRead, &app, &QCoreApplication::quit); });
    Manager owner;
    device.Push->OnMessage.Add(&owner, [&](const PushService::Message &message) {
        device.Notifications->Send({.Title = message.Title, .Text = message.Text, .Data = Drov::NotificationManager::LeadsTo(message)});
    });
    device.Push->Start();
    owner.Start([&]() -> Task {
        co_await Until([&] { return device.Notifications->Opened().has_value(); });
        opened = device.Notifications->Opened()->Data;
        app.quit();
    });
    QTimer look;
    QObject::connect(&look, &QTimer::timeout, &app, [folder] {
        if (!QFileInfo::exists(folder) || !SystemNotes::Get().IsThere()) QCoreApplication::quit();
    });
    look.start(60'000);
    FrameDriver frames;
    frames.SetTargetFrameRate(4);
    app.exec();

    own.Stop();
    door.close();
    hold.Release(); // who asked for the folder is waiting for this
    if (opened.isEmpty()) return 0;
    QStringList arguments{u"--data"_s, folder, u"--"_s + Opened, opened};
    if (!server.isEmpty()) arguments << u"--server"_s << server;
    QProcess::startDetached(QCoreApplication::applicationFilePath(), arguments);
    return 0;
}
} // namespace Waiting
