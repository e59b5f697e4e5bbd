#include "engine/services/BrowserSignIn.h"

#include "engine/services/DesktopWindows.h"
#include "engine/services/Device.h"

#include <QRandomGenerator>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTimer>
#include <QUrlQuery>

using namespace Qt::StringLiterals;

static constexpr int Patience = 10 * 60 * 1000; // ms
static constexpr int LongestLine = 4096;

BrowserSignIn::BrowserSignIn(const QUrl &page, const QString &clientId, const QStringList &scopes, Done d)
    : door(new QTcpServer(this)), done(std::move(d))
{
    quint32 random[4];
    QRandomGenerator::system()->fillRange(random);
    secret = QString::fromLatin1(QByteArray(reinterpret_cast<const char *>(random), sizeof random).toHex());
    connect(door, &QTcpServer::newConnection, this, [this] {
        while (QTcpSocket *socket = door->nextPendingConnection()) {
            connect(socket, &QTcpSocket::readyRead, this, [this, socket] { Read(socket); });
            connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
        }
    });
    QTimer::singleShot(Patience, this, [this] { End(Outcome::Failed); });

    QUrl address = page;
    bool open = door->listen(QHostAddress::LocalHost);
    if (open) {
        QUrlQuery query;
        query.addQueryItem(u"response_type"_s, u"code"_s);
        query.addQueryItem(u"client_id"_s, QString::fromLatin1(QUrl::toPercentEncoding(clientId)));
        query.addQueryItem(u"scope"_s, QString::fromLatin1(QUrl::toPercentEncoding(scopes.join(u' '))));
        query.addQueryItem(u"state"_s, secret);
        query.addQueryItem(u"redirect_uri"_s,
                           QString::fromLatin1(QUrl::toPercentEncoding(u"http://127.0.0.1:%1/"_s.arg(door->serverPort()))));
        address.setQuery(query);
        open = Device::Get().System->OpenAddress(address);
    }
    if (!open) QTimer::singleShot(0, this, [this] { End(Outcome::Failed); });
}

void BrowserSignIn::Read(QTcpSocket *socket)
{
    if (!socket->canReadLine()) {
        if (socket->bytesAvailable() > LongestLine) socket->abort();
        return;
    }
    const QList<QByteArray> words = socket->readLine(LongestLine).split(' ');
    const QUrlQuery query(QUrl(QString::fromLatin1(words.value(1))));
    const bool ours = words.value(0) == "GET" && query.queryItemValue(u"state"_s) == secret;
    const QString code = query.queryItemValue(u"code"_s, QUrl::FullyDecoded);
    const QByteArray page = "<!doctype html><meta charset=\"utf-8\"><meta name=\"viewport\" content=\"width=device-width\">"
                            "<body style=\"font:20px sans-serif;text-align:center;padding:20vh 1em;background:#FFF6EC\">" +
                            Device::Get().Text(u"Device-SignedIn-text"_s).toHtmlEscaped().toUtf8();
    socket->write((ours ? "HTTP/1.1 200 OK" : "HTTP/1.1 404 Not Found") +
                  QByteArray("\r\nContent-Type: text/html; charset=utf-8\r\nConnection: close\r\nContent-Length: ") +
                  QByteArray::number(ours ? page.size() : 0) + "\r\n\r\n" + (ours ? page : QByteArray()));
    socket->disconnectFromHost();
    if (!ours) return; // a browser also asks for an icon; whoever else knocks does not know the secret
    // The page is still on its way to her.
    connect(socket, &QObject::destroyed, this, [=, this] { End(code.isEmpty() ? Outcome::Refused : Outcome::Done, code); });
}

void BrowserSignIn::End(Outcome outcome, const QString &code)
{
    door->close();
    const Done last = std::exchange(done, {});
    if (!last) return;
    if (outcome == Outcome::Done || outcome == Outcome::Refused) DesktopWindows::Raise(); // she has finished over there
    FrameLoop::Get().Post([=] { last(outcome, code); });
}

#include "moc_BrowserSignIn.cpp"
