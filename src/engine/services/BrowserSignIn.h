#pragma once
// Signing in with the system's browser, as desktop programs do: the page sends her back to an address of this machine,
// with a code or with the word that she refused.
#include "engine/services/Answer.h"

#include <QObject>
#include <QUrl>

class QTcpServer;
class QTcpSocket;

class BrowserSignIn : public QObject {
    Q_OBJECT
public:
    using Done = std::function<void(Outcome, QString)>;

    // One answer in any case: also when the browser does not open or she never comes back.
    BrowserSignIn(const QUrl &page, const QString &clientId, const QStringList &scopes, Done done);
    ~BrowserSignIn() override { End(Outcome::Cancelled); }

private:
    void Read(QTcpSocket *socket);
    void End(Outcome outcome, const QString &code = {});

    QTcpServer *door;
    QString secret; // proves that the answer is one to this question
    Done done;
};
