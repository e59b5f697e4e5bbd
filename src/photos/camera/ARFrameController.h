#pragma once
// Moves, scales and turns him with her fingers: one on him drags, two anywhere pinch and twist. A mouse drags as well, scales
// with its wheel and turns with the wheel and a modifier key; its right button takes him by the hand and does both.
#include "engine/core/Objects.h"

namespace Drov {
class ARFrameController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *frameImage MEMBER frameImage)
public:
    // One gesture: it scales between a third and three times of what it began with.
    class Pinch {
    public:
        static constexpr double vMin = .3, vMax = 3;
        void Begin(QPointF t0, QPointF t1, double scaleNow);
        double Turn(QPointF t0, QPointF t1, double screenWidth); // the fingers are here now; gives the degrees since the last time
        double Scale() const { return v * initScale; }

    private:
        double v = 1, backDist = 0, initScale = 1;
        QPointF beforeVec;
    };

    explicit ARFrameController(QQuickItem *parent = nullptr);

protected:
    void touchEvent(QTouchEvent *event) override;
    void touchUngrabEvent() override { fingers = 0; }
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void wheelEvent(QWheelEvent *event) override;

private:
    bool IsOnHim(QPointF point) const;
    void TakeAt(QPointF point);
    void DragTo(QPointF point);
    void PinchTo(QPointF t0, QPointF t1);

    QPointer<QQuickItem> frameImage;
    QPointF clickedPoint, initialPoint;
    Pinch pinch;
    int fingers = 0;
};
} // namespace Drov
