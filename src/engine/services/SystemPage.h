#pragma once
// A page of the system's own, which lies over the whole game. The back key is its own too.
#include "engine/core/Objects.h"

class SystemPage : public GameItem {
    Q_OBJECT
    QML_ANONYMOUS
public:
    using GameItem::GameItem;
    Q_INVOKABLE void Cancel() { ended = true; }
    Q_INVOKABLE static QString Say(const QString &key);
    bool Ended() const { return ended; }

protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    bool eventFilter(QObject *watched, QEvent *event) override;
    virtual void GoBack() { Cancel(); } // the back key

    bool ended = false;
};
