#pragma once
// The second camera comes on a frame after the first, so that it lies above.
#include "engine/core/FrameLoop.h"
#include "engine/core/Objects.h"

#include <QPointer>

namespace Drov {
class CamerasOrder : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QObject *first MEMBER first)
    Q_PROPERTY(QObject *second MEMBER second)
public:
    using GameItem::GameItem;

protected:
    void OnStart() override
    {
        Start([this]() -> Task {
            if (first) first->setProperty("visible", true);
            co_await NextFrame();
            if (second) second->setProperty("visible", true);
        });
    }

private:
    QPointer<QObject> first, second;
};
} // namespace Drov
