/*
 * Tests desktop notes over D-Bus, where the Qt module for it can be found. It starts a private bus
 * daemon and puts a Board on it that answers as the desktop's notification service and writes down
 * what it was asked. SystemNotes then shows, taps and removes a note through that bus, and the
 * test checks that the game's own ids and the desktop's numbers are matched both ways.
 */
#include "engine/services/SystemNotes.h"

#include "support/Harness.h"

#if __has_include(<QtDBus/QDBusConnection>)
#include <QProcess>
#include <QtDBus/QDBusConnection>
#include <QtDBus/QDBusMessage>
#include <QtDBus/QDBusVirtualObject>

static const QString Name = QStringLiteral("org.freedesktop.Notifications"), Path = QStringLiteral("/org/freedesktop/Notifications");

// The board of a desktop, on a bus of its own.
class Board : public QDBusVirtualObject {
public:
    QStringList shown;

    QString introspect(const QString &) const override { return {}; }
    bool handleMessage(const QDBusMessage &call, const QDBusConnection &bus) override
    {
        const QVariantList given = call.arguments();
        QVariantList answer;
        // Claiming body-markup is what makes escaping necessary: a desktop that reads markup would
        // take <b> in a message as bold type.
        if (call.member() == u"GetCapabilities") answer << QStringList{QStringLiteral("body"), QStringLiteral("body-markup")};
        if (call.member() == u"CloseNotification") shown << QStringLiteral("closed %1").arg(given.value(0).toUInt());
        if (call.member() == u"Notify") {
            // Arguments 3 and 4 of Notify are the summary and the body.
            shown << given.value(3).toString() + u'|' + given.value(4).toString();
            // The size is taken after the note was added, so the first one gets 41. That differs
            // from the game's id 7, so mixing up the two would show.
            answer << 40 + uint(shown.size());
        }
        return bus.send(call.createReply(answer));
    }
};

TEST_F(Harness, TheDesktopShowsANoteAndTellsOfTheTap)
{
    QProcess bus;
    bus.start(QStringLiteral("dbus-daemon"), {QStringLiteral("--session"), QStringLiteral("--nofork"), QStringLiteral("--print-address")});
    if (!bus.waitForStarted(2000) || !bus.waitForReadyRead(5000)) GTEST_SKIP() << "there is no D-Bus here";
    const QByteArray address = bus.readLine().trimmed(), before = qgetenv("DBUS_SESSION_BUS_ADDRESS");
    // Set before SystemNotes is first used here, so that a session connection opened from now on
    // goes to the private bus and not to the user's own desktop.
    qputenv("DBUS_SESSION_BUS_ADDRESS", address);

    Board board;
    // The board has a named connection of its own, so calls and signals really cross the bus as
    // they would between two programs.
    auto desktop = QDBusConnection::connectToBus(QString::fromLatin1(address), QStringLiteral("board"));
    ASSERT_TRUE(desktop.registerVirtualObject(Path, &board));
    ASSERT_TRUE(desktop.registerService(Name));

    auto &notes = SystemNotes::Get();
    std::optional<bool> taken;
    int tapped = 0;
    notes.Tapped.Clear();
    notes.Tapped.Add(nullptr, [&](int id) { tapped = id; });
    notes.Show(7, QStringLiteral("オル"), QStringLiteral("<b>だいすき</b>"), [&](bool yes) { taken = yes; });
    ASSERT_TRUE(StepUntil([&] { return taken.has_value(); }));
    EXPECT_TRUE(*taken);
    EXPECT_EQ(board.shown, QStringList{QStringLiteral("オル|&lt;b&gt;だいすき&lt;/b&gt;")}) << "his words are no markup";

    const auto tap = [&](uint number) {
        auto signal = QDBusMessage::createSignal(Path, Name, QStringLiteral("ActionInvoked"));
        signal << number << QStringLiteral("default");
        desktop.send(signal);
    };
    tap(3); // another program's
    Step(.2);
    EXPECT_EQ(tapped, 0);
    tap(41);
    EXPECT_TRUE(StepUntil([&] { return tapped == 7; }));
    // The game's id goes in, and the desktop's number, 41, has to come out on the bus.
    notes.Remove(7);
    EXPECT_TRUE(StepUntil([&] { return board.shown.last() == QStringLiteral("closed 41"); }));

    desktop.unregisterService(Name);
    // Emptied first, or the wait below would end at once on the answer to the first note.
    taken.reset();
    notes.Show(8, {}, {}, [&](bool yes) { taken = yes; });
    ASSERT_TRUE(StepUntil([&] { return taken.has_value(); }));
    EXPECT_FALSE(*taken) << "nobody shows it any more";

    // The listener refers to a local variable of this test, while SystemNotes lives on after it.
    notes.Tapped.Clear();
    QDBusConnection::disconnectFromBus(QStringLiteral("board"));
    // A variable that was not set before is removed again, not left behind as an empty one.
    before.isEmpty() ? qunsetenv("DBUS_SESSION_BUS_ADDRESS") : qputenv("DBUS_SESSION_BUS_ADDRESS", before);
    bus.kill();
    bus.waitForFinished();
}
#endif
