#include "app/Waiting.h"

#include "common/GlobalVariables.h"
#include "engine/core/FrameDriver.h"
#include "engine/core/Objects.h"
#include "engine/services/StandIns.h"
#include "engine/services/SystemNotes.h"
#include "sandbox/LocalServer.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QLocalServer>
#include <QLocalSocket>
#include <QProcess>
#include <QTimer>

using namespace Qt::StringLiterals;

namespace Waiting {
static const char *const Word = "--waiting";
static constexpr int Patience = 5000; // ms

static QString Door(const QString &folder)
{
    return u"velmina-"_s + QString::fromLatin1(QCryptographicHash::hash(folder.toUtf8(), QCryptographicHash::Sha256).toHex().left(24));
}

bool IsMeant(int argc, char **argv) { return argc > 2 && qstrcmp(argv[1], Word) == 0; }

void Begin(const QString &folder, const QString &server)
{
    if (SystemNotes::Get().IsThere())
        QProcess::startDetached(QCoreApplication::applicationFilePath(), {QString::fromLatin1(Word), folder, server});
}

// Whether somebody waits in this folder; a word from the game ends him.
static bool Knock(const QString &folder, bool end)
{
    QLocalSocket socket;
    socket.connectToServer(Door(folder));
    if (!socket.waitForConnected(500)) return false;
    if (end) {
        socket.write("end");
        socket.waitForDisconnected(Patience);
    }
    return true;
}

void End(const QString &folder) { Knock(folder, true); }

// What she taps on is found by the game as an opened message.
static QString LeadsTo(const PushService::Message &message)
{
    const QString id = message.Data.value(u"message_id"_s);
    return id.isEmpty() ? u"home:none"_s : u"message_id:"_s + id;
}

int Run(int argc, char **argv)
{
    QCoreApplication app(argc, argv);
    QCoreApplication::setApplicationName(u"velmina"_s);
    const QString folder = app.arguments().value(2), server = app.arguments().value(3);
    auto &device = Device::Get();
    static_cast<NotificationStandIn &>(*device.Notifications).OnDesktop = true;
    device.DataFolder = folder + u"/game"_s; // the token comes from it

    if (Knock(folder, false)) return 0;
    QLocalServer::removeServer(Door(folder)); // of one that was killed
    QLocalServer door;
    door.setSocketOptions(QLocalServer::UserAccessOption);
    if (!door.listen(Door(folder))) return 1;
    Sandbox::LocalServer own;
    if (server.isEmpty() && !own.Start({.Folder = folder + u"/server"_s})) return 1;
    own.Command(u"away on"_s);
    StandIn::UseServer(server.isEmpty() ? own.Url() : server);

    QString opened;
    QObject::connect(&door, &QLocalServer::newConnection, &app,
                     [&] { QObject::connect(door.nextPendingConnection(), &QLocalSocket::readyRead, &app, &QCoreApplication::quit); });
    Manager owner;
    device.Push->OnMessage.Add(&owner, [&](const PushService::Message &message) {
        device.Notifications->Send({.Title = message.Title, .Text = message.Text, .Data = LeadsTo(message)});
    });
    device.Push->Start();
    owner.Start([&]() -> Task {
        co_await Until([&] { return device.Notifications->Opened().has_value(); });
        opened = device.Notifications->Opened()->Data;
        app.quit();
    });
    QTimer look;
    QObject::connect(&look, &QTimer::timeout, &app, [] {
        if (!SystemNotes::Get().IsThere()) QCoreApplication::quit();
    });
    look.start(60'000);
    FrameDriver frames;
    frames.SetTargetFrameRate(4);
    app.exec();

    own.Stop();
    door.close(); // who asked for the folder is waiting for this
    if (opened.isEmpty()) return 0;
    QStringList arguments{u"--data"_s, folder, u"--"_s + Opened, opened};
    if (!server.isEmpty()) arguments << u"--server"_s << server;
    QProcess::startDetached(QCoreApplication::applicationFilePath(), arguments);
    return 0;
}
} // namespace Waiting
