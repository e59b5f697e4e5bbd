#pragma once
// The large picture behind the home screen: the one that she chose for him in the album, or his own.
#include "engine/core/Objects.h"

#include <QUrl>

namespace Drov {
class MainScreenController : public GameItem, public Instanced<MainScreenController> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QUrl mainScreenImage MEMBER mainScreenImage NOTIFY pictureChanged)
    Q_PROPERTY(bool isDefault MEMBER isDefault NOTIFY pictureChanged) // he stands where he always does, and breathes
    Q_PROPERTY(bool isNight MEMBER isNight NOTIFY pictureChanged)     // in the picture
    Q_PROPERTY(qreal breath MEMBER breath NOTIFY breathed)            // 0 to 1, once a frame of the game
public:
    explicit MainScreenController(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) { SetUpdating(true); }
    // Starts loading and returns at once.
    void ImageLoader();

    Q_INVOKABLE void Drawn(); // he stands there, and may be seen

    void OnUpdate() override;

signals:
    void pictureChanged();
    void breathed();

private:
    Task Load();
    void Show(const QUrl &picture, bool ofTheGame);
    void FollowTheHour();

    QUrl mainScreenImage;
    bool isDefault = true, isNight = false;
    QString hour; // day, evening or night, as the picture shows it; empty where it shows always the same
    double lastLook = 0;
    qreal breath = 0;
    TaskHandle load;
};
} // namespace Drov
