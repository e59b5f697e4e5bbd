#include "engine/canvas/AnimatedButton.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/core/FrameLoop.h"

#include <cmath>
#include <numbers>

AnimatedButton::AnimatedButton(QQuickItem *parent) : GameItem(parent), pictures([this](double seconds) { Draw(seconds); })
{
    setAcceptedMouseButtons(Qt::LeftButton);
}

static bool Covers(const QQuickItem *item, const QPointF &scenePoint)
{
    return item->boundingRect().contains(item->mapFromScene(scenePoint));
}

// Whether anything in here that a finger means to press lies at this point. What lies under the button as well is its ground.
static bool HasNeighbour(const QQuickItem *in, const QPointF &scenePoint, const QQuickItem *button, bool alsoDisabled)
{
    const auto children = in->childItems();
    return std::ranges::any_of(children, [&](const QQuickItem *item) {
        if (item == button || !item->isVisible() || (!item->isEnabled() && !alsoDisabled) || (item->clip() && !Covers(item, scenePoint)))
            return false;
        const bool takes = item->acceptedMouseButtons() & Qt::LeftButton && !item->inherits("QQuickFlickable");
        return (takes && Covers(item, scenePoint) && !Covers(item, button->mapToScene(button->boundingRect().center()))) ||
               HasNeighbour(item, scenePoint, button, alsoDisabled);
    });
}

bool AnimatedButton::contains(const QPointF &point) const
{
    const QRectF shown = boundingRect();
    if (shown.contains(point)) return true;
    const qreal x = std::max(0., Finger - width()) / 2, y = std::max(0., Finger - height()) / 2;
    if (!shown.adjusted(-x, -y, x, y).contains(point)) return false;
    const QPointF edge(std::clamp(point.x(), 0., width()), std::clamp(point.y(), 0., height()));
    const auto isFree = [this](const QPointF &place, bool alsoDisabled) {
        const QPointF scenePoint = mapToScene(place);
        const QQuickItem *around = parentItem();
        while (around && !Covers(around, scenePoint)) around = around->parentItem();
        return !around || !HasNeighbour(around, scenePoint, this, alsoDisabled);
    };
    return isFree(point, true) && isFree(2 * point - edge, false);
}

void AnimatedButton::mousePressEvent(QMouseEvent *event)
{
    event->accept();
    if (tappedAt < 0 && !Busy) SetPressed(true);
}

void AnimatedButton::mouseMoveEvent(QMouseEvent *event)
{
    if (tappedAt < 0 && !Busy) SetPressed(contains(event->position()));
}

void AnimatedButton::mouseReleaseEvent(QMouseEvent *event)
{
    const bool hit = pressed && contains(event->position());
    SetPressed(false);
    if (hit) Tap();
}

void AnimatedButton::mouseUngrabEvent() { SetPressed(false); }

void AnimatedButton::SetPressed(bool on)
{
    if (pressed == on) return;
    pressed = on;
    if (pictures.state() != QAbstractAnimation::Running) {
        drawnAt = 0;
        pictures.start();
    }
    emit pressedChanged();
}

void AnimatedButton::SetPress(qreal depth)
{
    if (press == depth) return;
    press = depth;
    emit pressChanged();
}

void AnimatedButton::Tap()
{
    if (tappedAt >= 0 || Busy || !Active() || !isEnabled()) return;
    tappedAt = FrameLoop::Get().RealTime();
    SetUpdating(true);
    drawnAt = 0;
    pictures.Restart();
    if (auto *canvas = GameCanvas::Instance(); canvas && LocksInput) lock = canvas->Locks()->Lock(objectName(), this);
    if (PlaySe && Se >= 0) PlaySe(Se);
    const Ref<AnimatedButton> self(this);
    emit tapped();
    if (self) OnTap();
}

void AnimatedButton::Draw(double seconds)
{
    static constexpr double Speed = 18;
    const double step = seconds - std::exchange(drawnAt, seconds);
    if (tappedAt < 0) { // follows the finger down and up again
        const qreal goal = pressed ? 1 : 0, next = goal + (press - goal) * std::exp(-Speed * step);
        SetPress(std::abs(goal - next) < .02 ? goal : next);
        if (press == goal) pictures.stop();
        return;
    }
    const double t = std::min(1., seconds * 1000 / std::max(1, ClickTime));
    SetPress(t < .3 ? std::max(press, t / .3) : t < 1 ? std::cos((t - .3) / .7 * std::numbers::pi * 1.5) * (1 - t) / .7 : 0);
}

void AnimatedButton::OnUpdate()
{
    if ((FrameLoop::Get().RealTime() - tappedAt) * 1000 < ClickTime) return;
    SetUpdating(false);
    pictures.stop();
    SetPress(0);
    tappedAt = -1;
    lock.Release();
    const Ref<AnimatedButton> self(this);
    emit clicked();
    if (self) OnClick();
}

void AnimatedButton::Cancel()
{
    lock.Release();
    tappedAt = -1;
    SetUpdating(false);
    SetPressed(false);
    pictures.stop();
    SetPress(0);
}

void AnimatedButton::OnDisable() { Cancel(); }

void AnimatedButton::itemChange(ItemChange change, const ItemChangeData &data)
{
    GameItem::itemChange(change, data);
    if (change == ItemEnabledHasChanged && !isEnabled()) Cancel();
}

#include "moc_AnimatedButton.cpp"
