/*
 * Runs a WebSocket client against a real server on this machine and checks what it reports. The
 * fixture turns each signal of socket into one entry of events, in the order they come, and
 * Connect gives a test an open pair with an empty list. A test then acts on one end, steps until
 * something arrives and compares the whole list, so an extra report fails as well as a missing
 * one.
 */
#include "engine/net/WebSocket.h"
#include "Peer.h"
#include "support/Harness.h"

#include <QWebSocket>
#include <QWebSocketServer>

using namespace Qt::StringLiterals;

class WebSocketTest : public Harness {
public:
    QWebSocketServer server{u"chat"_s, QWebSocketServer::NonSecureMode};
    QWebSocket *peer = nullptr;
    WebSocket socket;
    QStringList events;

    void SetUp() override
    {
        server.listen(QHostAddress::LocalHost);
        QObject::connect(&server, &QWebSocketServer::newConnection, &server, [this] {
            peer = server.nextPendingConnection();
            peer->setParent(&server); // which ends it with the test
        });
        socket.Opened.Add(nullptr, [this] { events << u"opened"_s; });
        socket.Received.Add(nullptr, [this](const QString &text) { events << text; });
        // Makes text such as "closed 1001 0"; the bool prints as 1 if this side asked for the
        // close and as 0 if not.
        socket.Closed.Add(nullptr, [this](int code, const QString &, bool asked) { events << u"closed %1 %2"_s.arg(code).arg(asked); });
        socket.Failed.Add(nullptr, [this](const QString &) { events << u"failed"_s; });
    }
    void Connect()
    {
        socket.Open(server.serverUrl().toString());
        // Both ends are waited for, since the client can be open before the server has handed over
        // its peer, which would still be null then.
        ASSERT_TRUE(StepUntil([&] { return socket.IsOpen() && peer; }));
        events.clear();
    }
};

TEST_F(WebSocketTest, CarriesTextsBothWaysInOrder)
{
    Connect();
    QStringList got;
    QObject::connect(peer, &QWebSocket::textMessageReceived, peer, [&](const QString &text) { got << text; });
    int sent = 0;
    socket.Send(u"こんばんは"_s, [&](bool ok) { sent += ok; });
    socket.Send(u"2"_s);
    peer->sendTextMessage(u"a"_s);
    peer->sendTextMessage(u"b"_s);
    ASSERT_TRUE(StepUntil([&] { return got.size() == 2 && events.size() == 2 && sent == 1; }));
    EXPECT_EQ(got, (QStringList{u"こんばんは"_s, u"2"_s}));
    EXPECT_EQ(events, (QStringList{u"a"_s, u"b"_s}));
}

TEST_F(WebSocketTest, TellsWhoClosed)
{
    Connect();
    peer->close(QWebSocketProtocol::CloseCodeGoingAway);
    ASSERT_TRUE(StepUntil([&] { return !events.isEmpty(); }));
    // Steps on after the first event, so that a second report of the same close would show up in
    // the list.
    Step(.1);
    EXPECT_EQ(events, QStringList{u"closed 1001 0"_s});
    bool sent = true;
    socket.Send(u"late"_s, [&](bool ok) { sent = ok; });
    Step(.1);
    EXPECT_FALSE(sent);
}

TEST_F(WebSocketTest, ClosesWhenAsked)
{
    Connect();
    socket.Close();
    EXPECT_FALSE(socket.IsOpen());
    ASSERT_TRUE(StepUntil([&] { return !events.isEmpty(); }));
    Step(.1);
    EXPECT_EQ(events, QStringList{u"closed 1000 1"_s});
}

TEST_F(WebSocketTest, ReportsALostConnection)
{
    Connect();
    peer->abort();
    ASSERT_TRUE(StepUntil([&] { return !events.isEmpty(); }));
    Step(.1);
    // 1006 is the protocol's reserved code for a connection that ended without a close frame.
    EXPECT_EQ(events, QStringList{u"closed 1006 0"_s});
}

TEST_F(WebSocketTest, FailsOnceForWhatCannotBeOpened)
{
    socket.Open(u"ws://example.com/"_s);
    Step(.1);
    EXPECT_EQ(events, QStringList{u"failed"_s});

    WebSocket injected, nobody;
    QStringList failures;
    injected.Failed.Add(nullptr, [&](const QString &) { failures << u"header"_s; });
    // The line break in the value would put a second header, B, into the handshake; peer staying
    // null below shows that no connection came of it.
    injected.Open(server.serverUrl().toString(), {{"A", "1\r\nB: 2"}});
    Step(.1);
    EXPECT_EQ(failures, QStringList{u"header"_s});
    EXPECT_FALSE(peer);

    // Read before close(), as a server that no longer listens has no valid address to give.
    const QString gone = server.serverUrl().toString();
    server.close();
    nobody.Failed.Add(nullptr, [&](const QString &) { failures << u"nobody"_s; });
    nobody.Open(gone);
    ASSERT_TRUE(StepUntil([&] { return failures.size() == 2; }));
}

TEST_F(WebSocketTest, SendsItsHeadersInOrder)
{
    // Answer is left unset, so the handshake gets no reply and the request can be read just as it
    // was sent.
    Peer raw;
    socket.Open(raw.Url(u"/"_s, u"ws"_s), {{"RoomId", "r"}, {"BoyfriendId", "2"}, {"Authorization", "t"}});
    ASSERT_TRUE(StepUntil([&] { return !raw.Requests.isEmpty(); }));
    EXPECT_TRUE(raw.Requests.first().contains("RoomId: r\r\nBoyfriendId: 2\r\nAuthorization: t\r\n")) << raw.Requests.first().toStdString();
}
