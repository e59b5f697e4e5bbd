#pragma once
// Two faces, one tap: who is beside her now. The host shows itself again for him when he has changed.
#include "engine/core/Objects.h"

#include <QVariantList>

namespace Drov {
class SwitchBoyfriendPanel : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList boyfriends READ Boyfriends NOTIFY changed) // id, name, icon, on, yami; empty while she has only one
public:
    using GameItem::GameItem;

    QVariantList Boyfriends() const;
    Q_INVOKABLE void switchBoyfriend(int boyfriendId);

signals:
    void changed();
    void switched();

protected:
    void OnEnable() override;
};
} // namespace Drov
