#pragma once
// Between the game and a server on this machine. What is connected can go dead: it then swallows everything, and nobody is told.
#include <QTcpServer>
#include <QTcpSocket>
#include <memory>

class PhoneLine : public QTcpServer {
public:
    explicit PhoneLine(quint16 port)
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this, port] {
            auto *phone = nextPendingConnection(), *far = new QTcpSocket(this);
            far->connectToHost(QHostAddress::LocalHost, port);
            Carry(phone, far);
            Carry(far, phone);
        });
    }
    void Die()
    {
        *alive = false;
        alive = std::make_shared<bool>(true);
    }

private:
    void Carry(QTcpSocket *from, QTcpSocket *to)
    {
        connect(from, &QTcpSocket::readyRead, to, [from, to, alive = alive] {
            const QByteArray part = from->readAll();
            if (*alive) to->write(part);
        });
        connect(from, &QTcpSocket::disconnected, to, [to, alive = alive] {
            if (*alive) to->disconnectFromHost();
        });
    }
    std::shared_ptr<bool> alive = std::make_shared<bool>(true);
};
