#pragma once
// A room without him: its walls, its light, and what is outside the window.
#include "engine/core/Objects.h"

#include <QPointer>

namespace Drov {
class RoomScreenLoadManager : public GameItem, public Instanced<RoomScreenLoadManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString room MEMBER room NOTIFY roomChanged) // the name of its model
    Q_PROPERTY(QObject *stillContent MEMBER stillContent)   // the node of things that stand still, drawn with the room
public:
    explicit RoomScreenLoadManager(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}
    ~RoomScreenLoadManager() override;

    bool HasRoom() const;
    // Ends once it has been drawn, so that nobody sees it half there.
    Task Init();
    QPointer<QObject> stillContent;

signals:
    void roomChanged();

private:
    QString room;
};
} // namespace Drov
