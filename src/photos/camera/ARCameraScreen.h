/*
 * Declares the screen that joins the live camera, the pictures of him laid over it and the
 * shutter. QML can set the feed, the materials and the tutorial's target, and reads the step, the
 * menu and the camera change, which share the one signal changed. The parts on it find the screen
 * through Instance(): they hang their messages on it, take their texts from TextHolder and report
 * a shot the server has accepted to OnShotReported.
 */
#pragma once
// The world through her camera, with him in it.
#include "common/TextByKey.h"
#include "photos/camera/ARScreenshotController.h"
#include "photos/camera/CombineImageManager.h"
#include "photos/camera/PermissionAuthorization.h"
#include "shell/Destinations.h"

namespace Drov {
class ARCameraScreen : public Drov::ScreenBase, public Instanced<ARCameraScreen> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::PermissionAuthorization *feed MEMBER feed)
    Q_PROPERTY(Drov::CombineImageManager *materials MEMBER materials)
    Q_PROPERTY(QQuickItem *tutorialTarget MEMBER tutorialTarget)    // what the tutorial points at now
    Q_PROPERTY(int tutorialStep MEMBER tutorialStep NOTIFY changed) // 0: none
    Q_PROPERTY(bool combineMenu MEMBER combineMenu NOTIFY changed)
    Q_PROPERTY(bool changing MEMBER changing NOTIFY changed) // to the other camera: nothing takes a tap
public:
    // Shared with the parts of the screen: PermissionAuthorization, CombineImageManager and
    // ARScreenshotController take their messages from here.
    struct TextHolder {
        static inline const TextByKey PermissionCameraText{u"9-1-1PremissionCamera-text"};
        static inline const TextByKey PermissionCamera2Text{u"9-1-1PremissionCamera2-text"};
        static inline const TextByKey TutorialFirstText{u"9-1-1TutorialFirstText-text"};
        static inline const TextByKey TutorialSecondText{u"9-1-1TutorialSecondText-text"};
        static inline const TextByKey TutorialMouseText{u"9-1-1TutorialMouseText-text"};
        static inline const TextByKey TutorialThirdText{u"9-1-1TutorialThirdText-text"};
        static inline const TextByKey NoCameraText{u"9-1-1NoCamera-text"};
        static inline const TextByKey DarkCameraText{u"9-1-1DarkCamera-text"};
        static inline const TextByKey LockedText{u"9-1-1Locked-text"};
        static inline const TextByKey NoPictureText{u"9-1-1NoPicture-text"};
        static inline const TextByKey NotTakenText{u"9-1-1NotTaken-text"};
    };

    explicit ARCameraScreen(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnBeforeUnload() override;
    void OnAndroidBackButtonPressed() override;
    void OnConnectionTimedOut(DoneTask doneTask) override;

    // Called by ARScreenshotController::CallShootAPI after a successful answer, and only if a
    // screen exists by then. That can be well after the shutter was pressed.
    void OnShotReported(); // it may have opened another picture of him

    Q_INVOKABLE void BackToPreviousScreen();
    Q_INVOKABLE void ShowCombineMenu();
    Q_INVOKABLE void HideCombineMenu();
    Q_INVOKABLE void ChangeCamera();
    Q_INVOKABLE void ShowAlbumScreen();

signals:
    void changed();

private:
    static bool CheckIfTutorial();
    Task ConnectToARCamera();
    Task LoadMaterials(bool quiet);
    Task startArCameraTutorial();
    void Leave(const QString &address, DisplayOption option);

    // Plain pointers that QML sets through the properties; they stay null until it does.
    PermissionAuthorization *feed = nullptr;
    CombineImageManager *materials = nullptr;
    QQuickItem *tutorialTarget = nullptr;
    ScreenType openedFromScreen;
    // Plain ids, the form in which CombineImageManager::CreateCombineImagePanel takes the unlocked
    // ones.
    std::vector<int> materialIdList;
    int tutorialStep = 0;
    bool tutorial = false, combineMenu = false, changing = false, leaving = false;
    // An empty list of ids alone could not tell "none is hers" from "not asked yet".
    bool answered = false; // the server has said which pictures are hers
};
} // namespace Drov
