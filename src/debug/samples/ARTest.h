#pragma once
// Two buttons over the camera that is open, for as long as it is.
#include "engine/core/Objects.h"

namespace Drov {
class ARTest : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    using GameItem::GameItem;
    static bool IsCamera(const QObject *screen); // known by its name only
    Q_INVOKABLE void ChangeCamera();
    Q_INVOKABLE void Shoot();

protected:
    void OnStart() override { SetUpdating(true); }
    void OnUpdate() override;
};
} // namespace Drov
