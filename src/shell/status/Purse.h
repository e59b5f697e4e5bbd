#pragma once
// Her balances as every screen shows them; `Wallet` draws them. One that is not known yet is a dash.
#include "common/Enums.h"
#include "engine/core/Objects.h"

#include <QQmlEngine>

namespace Drov {
class Purse : public Manager {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString ring READ Ring NOTIFY changed)
    Q_PROPERTY(QString chain READ Chain NOTIFY changed)
    Q_PROPERTY(QString freeLove READ FreeLove NOTIFY changed)
    Q_PROPERTY(QString paidLove READ PaidLove NOTIFY changed)
public:
    static Purse *create(QQmlEngine *, QJSEngine *) { return new Purse; }

    static int Balance(Enums::InGameMoney money); // -1: not known yet
    static QString Text(int amount);
    static QString Art(Enums::InGameMoney money); // "<group>/<name>"

    QString Ring() const { return Text(Balance(Enums::InGameMoney::Ring)); }
    QString Chain() const { return Text(Balance(Enums::InGameMoney::Chain)); }
    QString FreeLove() const { return Text(Balance(Enums::InGameMoney::FreeLove)); }
    QString PaidLove() const { return Text(Balance(Enums::InGameMoney::PaidLove)); }

signals:
    void changed();

private:
    Purse();
};
} // namespace Drov
