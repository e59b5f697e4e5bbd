#pragma once
// A panel that comes and goes with an animation. Its template draws it from `visibility` (even, 0..1) or `motion`
// (the same with the house's swing). It lets touches through to its content only while fully visible.
#include "engine/canvas/PictureClock.h"
#include "engine/core/Event.h"
#include "engine/core/Objects.h"

class InputShield;

class AnimatedView : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(qreal visibility READ Visibility NOTIFY visibilityChanged)
    Q_PROPERTY(qreal motion READ Motion NOTIFY visibilityChanged)
    Q_PROPERTY(bool showing READ Showing NOTIFY showingChanged) // shown, or on its way there
    Q_PROPERTY(int showTime MEMBER ShowTime)                    // milliseconds
    Q_PROPERTY(int hideTime MEMBER HideTime)
    Q_PROPERTY(bool showOnEnable MEMBER ShowOnEnable) // comes with its animation when its object becomes active
public:
    explicit AnimatedView(QQuickItem *parent = nullptr);

    // A hidden view is inactive. Asking again for what is already so or on its way changes nothing.
    Q_INVOKABLE void Show(bool animated = true);
    Q_INVOKABLE void Hide(bool animated = true);
    qreal Visibility() const { return visibility; }
    qreal Motion() const;
    bool Showing() const { return showing; }
    bool BlocksTouches() const { return visibility == 1 && showing && Active(); } // it takes input

    Event<double> OnVisibilityChanged;
    Event<> OnShown, OnHidden;
    int ShowTime = 260;
    int HideTime = 180;
    bool ShowOnEnable = true;

signals:
    void visibilityChanged();
    void showingChanged();
    void shown();
    void hidden();

protected:
    void componentComplete() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    void Move(bool toShown, bool animated);
    void SetVisibility(qreal value);
    void Follow(double seconds); // since it began to move
    void Arrive();

    qreal visibility = 0;
    bool showing = false;
    bool moving = false;
    double begunAt = 0, begunFrom = 0;
    PictureClock pictures;
    InputShield *shield;
};
