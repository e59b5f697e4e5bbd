/*
 * Passes the game's notes to the desktop over D-Bus and brings taps on them back as Tapped. Show
 * starts with Listen, which hooks up the signals once, then asks for the capabilities and sends
 * the note; the number in the reply is stored in shown beside the game's id. Signals and Remove
 * find their notes through that table. In a build without D-Bus every note is refused at once.
 */
#include "engine/services/SystemNotes.h"

#include "engine/services/Device.h"

#include <QCoreApplication>
#include <QFileInfo>

#ifdef HAS_DBUS
#include <QtDBus/QDBusConnection>
#include <QtDBus/QDBusMessage>
#include <QtDBus/QDBusPendingCallWatcher>
#include <QtDBus/QDBusPendingReply>
#endif

SystemNotes &SystemNotes::Get()
{
    static SystemNotes notes;
    return notes;
}

#ifdef HAS_DBUS
static const QString Service = QStringLiteral("org.freedesktop.Notifications");
static const QString Path = QStringLiteral("/org/freedesktop/Notifications");

// A session without a bus must not get one from us.
static bool HasBus()
{
    return qEnvironmentVariableIsSet("DBUS_SESSION_BUS_ADDRESS") ||
           QFileInfo::exists(qEnvironmentVariable("XDG_RUNTIME_DIR") + QStringLiteral("/bus"));
}

static QDBusMessage Message(const char *method, const QVariantList &arguments = {})
{
    auto message = QDBusMessage::createMethodCall(Service, Path, Service, QString::fromLatin1(method));
    message.setArguments(arguments);
    return message;
}

static QDBusPendingCall Call(const char *method, const QVariantList &arguments = {})
{
    return QDBusConnection::sessionBus().asyncCall(Message(method, arguments), 5000);
}

// The watcher belongs to owner, so done is not called once the owner is gone. It goes by
// deleteLater because it is still sending its own signal here.
template<class Reply> static void When(QObject *owner, const QDBusPendingCall &call, std::function<void(const Reply &)> done)
{
    auto *watcher = new QDBusPendingCallWatcher(call, owner);
    QObject::connect(watcher, &QDBusPendingCallWatcher::finished, owner, [watcher, done] {
        done(Reply(*watcher));
        watcher->deleteLater();
    });
}

bool SystemNotes::Listen()
{
    // A success is kept; after a failure the next call tries again.
    if (listens || !HasBus()) return listens;
    auto bus = QDBusConnection::sessionBus();
    listens = bus.isConnected() &&
              bus.connect(Service, Path, Service, QStringLiteral("ActionInvoked"), this, SLOT(OnTapped(uint, QString))) &&
              bus.connect(Service, Path, Service, QStringLiteral("NotificationClosed"), this, SLOT(OnClosed(uint, uint)));
    if (!listens) return false;
    // Its result does not count for listens, since not every desktop sends this signal.
    bus.connect(Service, Path, Service, QStringLiteral("ActivationToken"), this, SLOT(OnActivation(uint, QString)));
    connect(qApp, &QCoreApplication::aboutToQuit, this, [this] { // afterwards nobody hears a tap on them
        // These calls block so that each is out before the process ends; a desktop that does not
        // answer costs at most 500 ms a note.
        for (const uint number : shown.keys())
            QDBusConnection::sessionBus().call(Message("CloseNotification", {number}), QDBus::Block, 500);
        shown.clear();
    });
    return true;
}

bool SystemNotes::IsThere()
{
    return Listen() &&
           QDBusConnection::sessionBus().call(Message("GetCapabilities"), QDBus::Block, 1000).type() == QDBusMessage::ReplyMessage;
}

void SystemNotes::Show(int id, const QString &title, const QString &text, std::function<void(bool)> done)
{
    using Features = QDBusPendingReply<QStringList>;
    using Number = QDBusPendingReply<uint>;
    // Without a bus done runs right here, otherwise only after a reply or its timeout.
    if (!Listen()) return done(false);
    When<Features>(this, Call("GetCapabilities"), [=, this](const Features &features) {
        if (!features.isValid()) return done(false);
        // His words are words, also where the desktop would read markup in them.
        const QString body = features.value().contains(QStringLiteral("body-markup")) ? text.toHtmlEscaped() : text;
        const QVariantMap hints{{QStringLiteral("desktop-entry"), QCoreApplication::applicationName()},
                                {QStringLiteral("category"), QStringLiteral("im.received")}};
        const QStringList actions{QStringLiteral("default"), Device::Get().Text(QStringLiteral("Device-OpenNote-text"))};
        // 0u asks for a new note instead of replacing one, and must be unsigned to fit the
        // signature of Notify; -1 leaves the time on screen to the desktop.
        const QVariantList note{Device::Get().Text(QStringLiteral("Common-GameName-text")), 0u, QString(), title, body, actions, hints, -1};
        When<Number>(this, Call("Notify", note), [=, this](const Number &number) {
            if (number.isValid()) shown[number.value()] = id;
            done(number.isValid());
        });
    });
}

void SystemNotes::Remove(int id)
{
    // One id can stand under several numbers when it was shown more than once. keys(id) gives a
    // copy, so shown can shrink inside the loop.
    for (const uint number : shown.keys(id)) {
        shown.remove(number);
        Call("CloseNotification", {number});
    }
}
#else
bool SystemNotes::IsThere() { return false; }
void SystemNotes::Show(int, const QString &, const QString &, std::function<void(bool)> done) { done(false); }
void SystemNotes::Remove(int) {}
#endif

// The bus may report taps on other programs' notes as well, so numbers that are not in shown are
// passed over.
void SystemNotes::OnTapped(uint number, const QString &action)
{
    if (shown.contains(number) && action == QLatin1StringView("default")) Tapped(shown.value(number));
}

// Some desktops let a window come to the front only with this.
void SystemNotes::OnActivation(uint number, const QString &token)
{
    if (shown.contains(number)) qputenv("XDG_ACTIVATION_TOKEN", token.toUtf8());
}

void SystemNotes::OnClosed(uint number, uint) { shown.remove(number); }

#include "moc_SystemNotes.cpp"
