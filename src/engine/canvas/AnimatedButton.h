#pragma once
// A button tells the tap at once and the click when its animation has ended. Between the two the whole input is
// locked under the button's name, so nothing else can be pressed meanwhile.
#include "engine/canvas/InputLocks.h"
#include "engine/canvas/PictureClock.h"
#include "engine/core/Event.h"

class AnimatedButton : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool pressed READ Pressed NOTIFY pressedChanged)
    Q_PROPERTY(qreal press READ Press NOTIFY pressChanged) // how deep it is: 0 up, 1 down; springs a little above
    Q_PROPERTY(int clickTime MEMBER ClickTime)             // milliseconds from the tap to the click
    Q_PROPERTY(bool locksInput MEMBER LocksInput)
    Q_PROPERTY(int se MEMBER Se)                         // its sound at the tap; below 0: none
    Q_PROPERTY(bool busy MEMBER Busy NOTIFY busyChanged) // what it began still runs: it takes no tap
public:
    explicit AnimatedButton(QQuickItem *parent = nullptr);

    bool Pressed() const { return pressed; }
    qreal Press() const { return press; }
    void Tap(); // as if the player had tapped it
    // Reaches as far around a small button as a finger needs, or half way to its neighbour.
    bool contains(const QPointF &point) const override;

    Event<> OnTap, OnClick;
    int ClickTime = 140;
    bool LocksInput = true;
    bool Busy = false;
    int Se = -1;
    static inline std::function<void(int)> PlaySe; // plugged in by the game's sound
    static constexpr qreal Finger = 88;            // canvas units: 44 points on a phone

signals:
    void pressedChanged();
    void pressChanged();
    void busyChanged();
    void tapped();
    void clicked();

protected:
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    void SetPressed(bool on);
    void SetPress(qreal depth);
    void Cancel();
    void Draw(double seconds);

    bool pressed = false;
    qreal press = 0;
    double tappedAt = -1; // real time; below 0: no click is on its way
    double drawnAt = 0;   // by the clock of the pictures, which begins anew with the tap
    PictureClock pictures;
    InputLock lock;
};
