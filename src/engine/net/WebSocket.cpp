#include "engine/net/WebSocket.h"

#include "engine/core/FrameLoop.h"
#include "engine/net/Http.h"

#include <QNetworkRequest>
#include <QWebSocket>

class WebSocket::Link {
public:
    QWebSocket socket;
    bool opened = false;
    bool asked = false;
    bool over = false;
    bool saidGoodbye = false; // one of the two sides closed it; otherwise the connection was lost
};

WebSocket::WebSocket() = default;

WebSocket::~WebSocket()
{
    if (!link) return;
    link->socket.disconnect();
    link->socket.abort();
}

void WebSocket::Open(const QString &url, const QList<QPair<QByteArray, QByteArray>> &headers)
{
    if (link) return; // an aborted connection would report the next one's end as its own
    link = std::make_unique<Link>();
    auto &socket = link->socket;
    const auto fail = [this](const QString &why) {
        if (std::exchange(link->over, true)) return;
        Failed(why);
    };
    QObject::connect(&socket, &QWebSocket::connected, &socket, [this] {
        link->opened = true;
        Opened();
    });
    QObject::connect(&socket, &QWebSocket::textMessageReceived, &socket, [this](const QString &text) { Received(text); });
    QObject::connect(&socket, &QWebSocket::pong, &socket, [this] { Answered(); });
    QObject::connect(&socket, &QWebSocket::disconnected, &socket, [this] {
        if ((!link->opened && !link->asked) || std::exchange(link->over, true)) return;
        constexpr int lost = 1006;
        Closed(link->saidGoodbye ? int(link->socket.closeCode()) : lost, link->socket.closeReason(), link->asked);
    });
    QObject::connect(&socket, &QWebSocket::aboutToClose, &socket, [this] { link->saidGoodbye = true; });
    QObject::connect(&socket, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error), &socket, [this, fail](auto) {
        if (!link->opened && !link->asked) fail(link->socket.errorString());
    });

    QNetworkRequest request{QUrl(url)};
    bool broken = !IsAllowedAddress(url, true);
    for (const auto &[name, value] : headers) {
        for (const char bad : {'\r', '\n', '\0'}) broken |= name.contains(bad) || value.contains(bad);
        request.setRawHeader(name, value);
    }
    if (const QByteArray key = HttpRequest::KeyFor(url); !key.isEmpty()) request.setRawHeader(HttpRequest::KeyHeader, key);
    if (broken)
        QMetaObject::invokeMethod(&socket, [fail] { fail(QStringLiteral("Refused address or header")); }, Qt::QueuedConnection);
    else
        socket.open(request);
}

bool WebSocket::IsOpen() const { return link && link->opened && !link->over && !link->asked; }

void WebSocket::Send(const QString &text, std::function<void(bool)> sent)
{
    const bool ok = IsOpen() && link->socket.sendTextMessage(text) >= 0 && link->socket.flush();
    if (sent) FrameLoop::Get().Post([sent = std::move(sent), ok] { sent(ok); });
}

void WebSocket::Ping()
{
    if (IsOpen()) link->socket.ping();
}

void WebSocket::Close(int code, const QString &reason)
{
    if (!link || link->over || std::exchange(link->asked, true)) return;
    link->socket.close(QWebSocketProtocol::CloseCode(code), reason);
}
