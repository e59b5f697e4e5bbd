#pragma once
// What lies over the room: the menu with shutter, album and food, and her store of food for his pet.
#include "engine/core/Objects.h"

#include <QVariantMap>

namespace Drov {
class PetCameraManager : public GameItem, public Instanced<PetCameraManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool menuOn MEMBER menuOn NOTIFY changed)
    Q_PROPERTY(bool foodMenu2 MEMBER foodMenu2 NOTIFY changed)
    Q_PROPERTY(bool shooting MEMBER shooting NOTIFY changed) // only the room is to be seen
    Q_PROPERTY(bool saving MEMBER saving NOTIFY changed)
    Q_PROPERTY(QVariantList foods MEMBER foods NOTIFY changed) // id, name, image, mode, quantity
    Q_PROPERTY(QVariantMap preview MEMBER preview NOTIFY changed)
public:
    explicit PetCameraManager(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    Q_INVOKABLE void ToggleMenu();
    void CloseBottomPanel();
    bool GoBack(); // closes what lies on top; false: nothing does

    Q_INVOKABLE void ShowPetfoodList();
    Q_INVOKABLE void showPetFoodPreview(int index);
    Q_INVOKABLE void ClosePetFoodPreview();
    Q_INVOKABLE void HideFoodPanel();
    Q_INVOKABLE void SendPetFood();
    bool IsFeeding() const { return foodMenu2 || listing.Running(); } // or finds that she has nothing
    bool MayFeed() const { return (foodMenu2 && !foods.isEmpty()) || listing.Running(); }

    Q_INVOKABLE void takeScreenshot();
    Q_INVOKABLE void GoToAlbum();

signals:
    void changed();
    void taken(); // the shutter has closed

private:
    Task IShowPetfoodList();

    bool menuOn = false, foodMenu2 = false, shooting = false, saving = false;
    QVariantList foods;
    QVariantMap preview;
    TaskHandle listing;
};
} // namespace Drov
