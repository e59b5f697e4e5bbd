#pragma once
// One WebSocket connection; a new object is made for each. Its events come on the main thread, at most once each
// for opening and closing, and none after it was destroyed.
#include "engine/core/Event.h"

#include <QByteArray>
#include <QList>
#include <QPair>
#include <QString>
#ifndef Q_MOC_RUN
#include <memory>

class WebSocket {
public:
    WebSocket();
    ~WebSocket(); // drops the connection without a word
    WebSocket(const WebSocket &) = delete;
    WebSocket &operator=(const WebSocket &) = delete;

    // wss, or ws to this machine. The headers go out in this order; one with a line break in it refuses the connection.
    void Open(const QString &url, const QList<QPair<QByteArray, QByteArray>> &headers = {});
    bool IsOpen() const;
    // `sent` (may be none) gets whether the text was handed to the network.
    void Send(const QString &text, std::function<void(bool)> sent = {});
    // Asks the other side for a sign of life: Answered follows, or nothing ever does.
    void Ping();
    // Closed follows with `asked` true, also when the server does not answer.
    void Close(int code = 1000, const QString &reason = {});

    Event<> Opened;
    Event<const QString &> Received;
    Event<> Answered;
    // `asked` tells a close of ours from one by the server or a lost connection (code 1006).
    Event<int, const QString &, bool> Closed; // code, reason, asked
    Event<const QString &> Failed;            // could not be opened, or broke; Closed does not follow a failed opening

private:
    class Link;
    std::unique_ptr<Link> link;
};
#endif
