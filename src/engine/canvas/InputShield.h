#pragma once
// Takes every touch that reaches it, so that nothing below gets any. The keys go the same way: the canvas takes them from
// a text field that lies below one, and gives them back when the way is free again.
#include <QQuickItem>
#ifndef Q_MOC_RUN
#include <vector>
#endif

class InputShield : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool keys MEMBER Keys)
public:
    explicit InputShield(QQuickItem *parent = nullptr);
    ~InputShield() override;

    // Whether a touch on the middle of the item would end at one that takes keys too.
    static bool Covers(const QQuickItem *item);

    bool Keys = true;

protected:
    void mousePressEvent(QMouseEvent *e) override { e->accept(); }
    void mouseMoveEvent(QMouseEvent *e) override { e->accept(); }
    void mouseReleaseEvent(QMouseEvent *e) override { e->accept(); }
    void mouseDoubleClickEvent(QMouseEvent *e) override { e->accept(); }
    void touchEvent(QTouchEvent *e) override { e->accept(); }
    void wheelEvent(QWheelEvent *e) override { e->accept(); }

private:
    static inline std::vector<const InputShield *> all;
};
