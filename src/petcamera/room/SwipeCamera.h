#pragma once
// Turns the room's camera with the finger, to either side as far as there is something to see.
#include "engine/core/Objects.h"

namespace Drov {
class SwipeCamera : public GameItem, public Instanced<SwipeCamera> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString camSpeedText MEMBER camSpeedText NOTIFY speedChanged)
public:
    explicit SwipeCamera(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    // `x` runs from 0 at the screen's left edge to 1 at its right one.
    void Began(float x);
    void Moved(float x);
    void Ended();

    Q_INVOKABLE void ChangeSpeed(float value);
    float rotX = 0, rotY = 180; // degrees; 180 looks straight into the room

signals:
    void speedChanged();

protected:
    void OnStart() override;

private:
    float initTouch = 0, xAngTemp = 0, swipeSpeed = 1;
    bool touching = false;
    QString camSpeedText;
};
} // namespace Drov
