#pragma once
// The two kinds of live objects: managers, which show nothing, and items of the canvas.
#include "engine/core/Live.h"

#include <QQuickItem>

// Lives from its creation to its destruction and is always active.
class Manager : public QObject, public Live {
    Q_OBJECT
public:
    explicit Manager(QObject *parent = nullptr) : QObject(parent) { Enable(); }

protected:
    void Free() override;
};

// An item of the canvas. It is active while it and everything above it is visible; hiding it ends its tasks.
class GameItem : public QQuickItem, public Live {
    Q_OBJECT
public:
    explicit GameItem(QQuickItem *parent = nullptr) : QQuickItem(parent) {}
    ~GameItem() override;
    void SetActive(bool on) { setVisible(on); }

protected:
    void componentComplete() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void OnDestroy() override;
    void Free() override;

private:
    void Follow();
    static void DestroyBelow(QQuickItem *item);
    bool complete = false;
    bool dying = false;
    bool goesWithParent = false; // its memory too
};
