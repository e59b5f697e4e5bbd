#pragma once
// A room without him: its walls, its light, and what is outside the window.
#include "engine/rooms/RoomScene.h"
#include "petcamera/room/PetCameraIbeTenki.h"

#include <QPointer>

namespace Drov {
class RoomScreenLoadManager : public RoomScene {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString room MEMBER room NOTIFY roomChanged) // the name of its model
    Q_PROPERTY(Drov::PetCameraIbeTenki *tenki MEMBER tenki) // the sky
    Q_PROPERTY(QObject *stillContent MEMBER stillContent)   // the node of things that stand still, drawn with the room
    Q_PROPERTY(int parts MEMBER parts NOTIFY partsChanged)  // drawn so far: what is outside, the inside, lamps and the clock
public:
    using RoomScene::RoomScene;
    ~RoomScreenLoadManager() override;

    bool HasRoom() const;
    // Ends once it has been drawn, so that nobody sees it half there. The first picture of a part takes long, and whatever
    // moves on the screen stands still meanwhile: one part after the other.
    Task Init();
    PetCameraIbeTenki *tenki = nullptr;
    QPointer<QObject> stillContent;

signals:
    void roomChanged();
    void partsChanged();

private:
    QString room;
    int parts = 0;
};
} // namespace Drov
