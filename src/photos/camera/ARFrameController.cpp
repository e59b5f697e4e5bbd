/*
 * Turns touches, mouse and wheel into position, rotation and scale of the item frameImage. A press
 * or a change in the number of fingers records a new start through TakeAt and Pinch::Begin; the
 * moves after it go through DragTo and PinchTo, which work from that start. The item belongs to
 * QML and may vanish, so it is checked before it is touched.
 */
#include "photos/camera/ARFrameController.h"

#include <QLineF>
#include <cmath>

namespace Drov {
void ARFrameController::Pinch::Begin(QPointF t0, QPointF t1, double scaleNow)
{
    // The scale starts from what he has now, with the factor back at 1, so that he doesn't jump
    // when a gesture begins.
    beforeVec = t0 - t1;
    backDist = std::hypot(beforeVec.x(), beforeVec.y());
    initScale = scaleNow;
    v = 1;
}

double ARFrameController::Pinch::Turn(QPointF t0, QPointF t1, double screenWidth)
{
    const QPointF now = t0 - t1, before = beforeVec;
    const double distance = std::hypot(now.x(), now.y());
    // The change of distance is measured against the screen's width. On a width of 400, fingers
    // that go from 100 to 200 apart add .25: v goes from 1 to 1.25, and a scale of .8 becomes 1.
    // The max keeps a width of 0 from dividing.
    v = std::clamp(v + (distance - backDist) / std::max(1., screenWidth), vMin, vMax);
    backDist = distance;
    beforeVec = now;
    // Cross and dot product give the signed angle between the last two directions, in degrees.
    // From (1, 0) to (0, 1) the cross is 1 and the dot 0, which makes 90. As each call gives only
    // the step since the last one, turns add up beyond 180 without a jump.
    return std::atan2(before.x() * now.y() - before.y() * now.x(), QPointF::dotProduct(before, now)) * 180 / M_PI;
}

ARFrameController::ARFrameController(QQuickItem *parent) : GameItem(parent)
{
    setAcceptTouchEvents(true);
    setAcceptedMouseButtons(Qt::LeftButton | Qt::RightButton);
}

bool ARFrameController::IsOnHim(QPointF point) const
{
    // The point is mapped into his own coordinates, so the test holds however he is turned or
    // scaled.
    return frameImage && frameImage->isVisible() && frameImage->contains(frameImage->mapFromItem(this, point));
}

void ARFrameController::TakeAt(QPointF point)
{
    clickedPoint = point;
    if (frameImage) initialPoint = frameImage->position();
}

void ARFrameController::DragTo(QPointF point)
{
    // Reckoned from the start of the drag, not from the last move, so no error adds up. Taken at
    // (100, 200) while he was at (40, 50), a finger at (130, 190) puts him at (70, 40).
    if (frameImage) frameImage->setPosition(initialPoint + point - clickedPoint);
}

void ARFrameController::PinchTo(QPointF t0, QPointF t1)
{
    if (!frameImage) return;
    frameImage->setRotation(frameImage->rotation() + pinch.Turn(t0, t1, width()));
    frameImage->setScale(pinch.Scale());
}

void ARFrameController::touchEvent(QTouchEvent *event)
{
    QList<QPointF> down;
    for (const QEventPoint &point : event->points())
        if (point.state() != QEventPoint::Released) down << point.position();
    // More than two fingers count as two, the first two in the list.
    const int count = int(std::min<qsizetype>(2, down.size()));
    const QPointF middle = count == 2 ? (down[0] + down[1]) / 2 : count ? down[0] : QPointF();
    // When a finger comes or goes, the middle leaps from one finger to the point between two or
    // back. Taking him anew there keeps him still. The last finger lifted also comes this way and
    // sets the count to 0.
    if (count != fingers) { // what they hold now begins anew
        // Only a first single finger must lie on him. One that is left over from two goes on
        // dragging wherever it is.
        if (count == 1 && !fingers && !IsOnHim(middle)) return event->ignore();
        fingers = count;
        TakeAt(middle);
        if (count == 2) pinch.Begin(down[0], down[1], frameImage ? frameImage->scale() : 1);
    } else if (count) {
        DragTo(middle);
        if (count == 2) PinchTo(down[0], down[1]);
    }
    event->accept();
}

void ARFrameController::mousePressEvent(QMouseEvent *event)
{
    if (!IsOnHim(event->position())) return event->ignore();
    TakeAt(event->position());
    // His centre plays the second finger. The pinch is begun for either button, and the moves use
    // it only while the right one is held.
    const QPointF middle = mapFromItem(frameImage, frameImage->boundingRect().center());
    pinch.Begin(event->position(), middle, frameImage->scale());
}

void ARFrameController::mouseMoveEvent(QMouseEvent *event)
{
    if (!frameImage) return;
    if (event->buttons() & Qt::RightButton)
        PinchTo(event->position(), mapFromItem(frameImage, frameImage->boundingRect().center()));
    else
        DragTo(event->position());
}

void ARFrameController::wheelEvent(QWheelEvent *event)
{
    static constexpr double Least = .1, Most = 8;
    if (!frameImage) return event->ignore();
    const QPoint way = event->angleDelta(); // some systems turn it sideways with a modifier
    // A usual notch of the wheel is 120. One notch turns him by 5 degrees with a modifier, or
    // makes him 8 percent larger or smaller without one.
    const double notches = (way.y() ? way.y() : way.x()) / 120.;
    if (event->modifiers() & (Qt::ShiftModifier | Qt::ControlModifier | Qt::AltModifier))
        frameImage->setRotation(frameImage->rotation() + notches * 5);
    else
        frameImage->setScale(std::clamp(frameImage->scale() * std::pow(1.08, notches), Least, Most));
    event->accept();
}
} // namespace Drov

#include "moc_ARFrameController.cpp"
