#include "engine/canvas/AnimatedView.h"

#include "engine/canvas/InputShield.h"
#include "engine/core/FrameLoop.h"

#include <QEasingCurve>

AnimatedView::AnimatedView(QQuickItem *parent)
    : GameItem(parent), pictures([this](double seconds) { Follow(seconds); }), shield(new InputShield(this))
{
    shield->setZ(1000);
    shield->Keys = false; // its own field may have them while it still moves
}

void AnimatedView::componentComplete()
{
    shield->setSize(size());
    connect(this, &QQuickItem::widthChanged, shield, [this] { shield->setWidth(width()); });
    connect(this, &QQuickItem::heightChanged, shield, [this] { shield->setHeight(height()); });
    GameItem::componentComplete();
}

qreal AnimatedView::Motion() const
{
    static const QEasingCurve swing = [] {
        QEasingCurve curve(QEasingCurve::OutBack);
        curve.setOvershoot(1.3);
        return curve;
    }();
    return showing ? swing.valueForProgress(visibility) : visibility * visibility;
}

void AnimatedView::OnEnable()
{
    if (ShowOnEnable && !showing) Move(true, true);
}

// Whoever hides the panel's owner hides the panel: it comes anew next time. One that does not, or was on its way out
// already, has still to tell that it has gone.
void AnimatedView::OnDisable()
{
    SetUpdating(false);
    pictures.stop();
    const bool leaving = std::exchange(moving, false) && !showing;
    if (leaving || (showing && !ShowOnEnable))
        FrameLoop::Get().Post([self = Ref<AnimatedView>(this)] {
            if (self && !self->showing) self->Arrive();
        });
    if (showing) {
        showing = false;
        emit showingChanged();
    }
    SetVisibility(0);
}

void AnimatedView::Show(bool animated)
{
    if (showing && (moving || visibility == 1) && Active()) {
        if (!animated) Move(true, false);
        return;
    }
    if (!isVisible()) {
        const bool on = std::exchange(ShowOnEnable, false);
        setVisible(true);
        ShowOnEnable = on;
    }
    Move(true, animated);
}

void AnimatedView::Hide(bool animated)
{
    if (!Active() || (!showing && animated)) return;
    Move(false, animated);
}

void AnimatedView::Move(bool toShown, bool animated)
{
    if (showing != toShown) {
        showing = toShown;
        emit showingChanged();
    }
    shield->setVisible(true);
    moving = true;
    begunAt = FrameLoop::Get().RealTime();
    begunFrom = visibility;
    if (animated && (toShown ? ShowTime : HideTime) > 0) {
        emit visibilityChanged();
        SetUpdating(true);
        pictures.Restart();
        return;
    }
    SetVisibility(toShown ? 1 : 0);
    Arrive();
}

void AnimatedView::OnUpdate()
{
    const double seconds = FrameLoop::Get().RealTime() - begunAt;
    const Ref<AnimatedView> self(this);
    if (seconds * 1000 < (showing ? (1 - begunFrom) * ShowTime : begunFrom * HideTime)) return Follow(seconds);
    SetVisibility(showing ? 1 : 0);
    if (self && moving) Arrive();
}

// It arrives with a step of the game, and only then takes input.
void AnimatedView::Follow(double seconds)
{
    static constexpr double Almost = .999;
    if (!moving) return;
    const double way = seconds * 1000 / (showing ? ShowTime : HideTime);
    const double now = std::clamp(begunFrom + (showing ? way : -way), 1 - Almost, Almost);
    if (showing ? now > visibility : now < visibility) SetVisibility(now);
}

void AnimatedView::SetVisibility(qreal value)
{
    if (visibility == value) return;
    visibility = value;
    shield->setVisible(value != 1 || !showing);
    emit visibilityChanged();
    OnVisibilityChanged(value);
}

void AnimatedView::Arrive()
{
    moving = false;
    pictures.stop();
    SetUpdating(false);
    shield->setVisible(!showing);
    const Ref<AnimatedView> self(this);
    if (showing) {
        emit shown();
        if (self) OnShown();
        return;
    }
    emit hidden();
    if (self) OnHidden();
    if (self && !showing) setVisible(false);
}

#include "moc_AnimatedView.cpp"
