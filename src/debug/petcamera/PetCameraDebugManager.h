/*
 * Offers a developer page the panels, buttons and scene names it shows, and the calls behind its
 * buttons. The flags belong to this object, while the scenes come from a list shared by all users
 * of DebugScenes. One changed signal announces both.
 */
#pragma once
// Puts the rooms and their motions together by hand, outside the camera.
#include "debug/DebugScreen.h"

namespace Drov {
class PetCameraDebugManager : public Drov::DebugScreen {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool debugPanel MEMBER debugPanel NOTIFY changed)
    Q_PROPERTY(bool petCameraPanel MEMBER petCameraPanel NOTIFY changed)
    Q_PROPERTY(bool oruSceneBTN MEMBER oruSceneBTN NOTIFY changed)
    Q_PROPERTY(bool pellorSceneBTN MEMBER pellorSceneBTN NOTIFY changed)
    Q_PROPERTY(bool closeDebugBTN MEMBER closeDebugBTN NOTIFY changed)
    Q_PROPERTY(QStringList scenes READ Scenes NOTIFY changed)
public:
    using DebugScreen::DebugScreen;
    void OnBeforeUnload() override;

    Q_INVOKABLE void ShowDebugPanel();
    Q_INVOKABLE void CloseDebugPanel();
    Q_INVOKABLE void ShowOruScenes();
    Q_INVOKABLE void ShowPellorScenes();
    Q_INVOKABLE void ShowCatScenes();
    Q_INVOKABLE void ShowAmorelScene(int boyfriend);
    Q_INVOKABLE void ChangeSpeed(float value); // of the camera
    static QStringList Scenes();

signals:
    void changed();

private:
    void Show(bool oru, bool pellor, bool close);
    static void Load(const QString &room, const QString &motion);

    // The page starts with the camera panel and its three buttons. ShowDebugPanel and
    // CloseDebugPanel swap the two panels, so that one of them is up at a time.
    bool debugPanel = false, petCameraPanel = true, oruSceneBTN = true, pellorSceneBTN = true, closeDebugBTN = true;
};
} // namespace Drov
