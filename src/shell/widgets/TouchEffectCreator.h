#pragma once
// A ripple wherever a finger comes down, also where the touch itself does nothing.
#include "engine/canvas/GameCanvas.h"

namespace Drov {
class TouchEffectCreator : public GameItem, public Instanced<TouchEffectCreator> {
    Q_OBJECT
    QML_ELEMENT
public:
    static constexpr double touchEffectLifeTime = 1.5; // seconds

    explicit TouchEffectCreator(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    void DestroyEffects(); // before the screen is captured
    std::vector<Ref<GameItem>> touchEffectObjects;

protected:
    void OnStart() override;

private:
    void Touch(const QPointF &place);
};
} // namespace Drov
