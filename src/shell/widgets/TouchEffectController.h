#pragma once
// One ripple: a picture for each frame drawn, then it is gone.
#include "engine/core/Objects.h"

namespace Drov {
class TouchEffectController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int frame MEMBER frame NOTIFY frameChanged)
    Q_PROPERTY(int frames MEMBER frames CONSTANT)
public:
    using GameItem::GameItem;

signals:
    void frameChanged();

protected:
    void OnStart() override { SetUpdating(true); }
    void OnUpdate() override
    {
        if (++frame >= frames) return Destroy();
        emit frameChanged();
    }

private:
    int frame = 0, frames = 26;
};
} // namespace Drov
