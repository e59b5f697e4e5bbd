#pragma once
// Stands for a test scene that has no content.
#include "engine/core/Objects.h"

namespace Drov {
class DebugScene : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
public:
    using GameItem::GameItem;

signals:
    void changed();

private:
    QString title;
};
} // namespace Drov
