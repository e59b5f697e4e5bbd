#pragma once
// Looking in on him, live. The room fills the screen; this class leads there and back, and is the gate in front of it:
// one task asks whether she may watch, counts her time down, and asks again.
#include "petcamera/room/RoomPlayer.h"
#include "petcamera/screen/PetCameraDialog.h"
#include "petcamera/screen/PetCameraManager.h"
#include "records/endpoints/PetCamera.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"

namespace Drov {
struct Mst_subscriptions;

// What is left of a viewing. Kept for each boyfriend, so that nothing that was paid for is lost.
struct PetCameraTimer {
    int32_t tType = 0;
    int32_t tLeftSeconds = 0;
    RECORD_FIELDS(tType, tLeftSeconds)

    static PetCameraTimer Load(const QString &key);
    void Save(const QString &key) const;
};

class PetCameraScreenMain : public Drov::ScreenBase, public Instanced<PetCameraScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::RoomPlayer *room MEMBER room)
    Q_PROPERTY(Drov::PetCameraManager *panels MEMBER panels)
    Q_PROPERTY(QQuickItem *tutorialTarget MEMBER tutorialTarget) // what the tutorial points at now
    Q_PROPERTY(bool entered MEMBER entered NOTIFY changed)
    Q_PROPERTY(int tutorialStep MEMBER tutorialStep NOTIFY changed) // 0: none
    Q_PROPERTY(bool away MEMBER away NOTIFY changed)                // she looks, and he has gone out
    Q_PROPERTY(int debugSeconds MEMBER debugSeconds NOTIFY changed)
public:
    using CustomDisplayOption = PetCameraDisplayOption;
    enum ViewingType { LastViewing = -1, FreeViewing, AdViewing, PaidLoveViewing, FreeLoveViewing };

    explicit PetCameraScreenMain(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnUpdate() override;
    void OnBeforeUnload() override;
    void OnAndroidBackButtonPressed() override;
    void OnConnectionTimedOut(DoneTask doneTask) override;

    Q_INVOKABLE void PressBackButton() { goToPreviousScreen(); }
    Q_INVOKABLE void GoToShopScreen();
    Q_INVOKABLE void ShowOtherBoyfriend(); // the selected one has changed
    void GoToAlbumScreen();
    void goToPreviousScreen();

    // The gate from its beginning; the one before ends, with its dialogs.
    void CheckPetCamera();
    // Her time stands still as long as something lies over the room; so it does while she chooses food.
    void SetCooldown(bool resume) { halted = !resume; }

    Q_INVOKABLE void OnPetTutorialPressed() { petButtonPressed = true; }

signals:
    void changed();

private:
    Task Enter();
    Task connectMissionProgress();
    void Leave(const QString &address, DisplayOption option);
    void OnPaused();
    void OnResumed();
    void CloseDialogs();

    Task CheckPetCameraAPI();
    // Both tell whether the gate is to begin again.
    TaskOf<bool> PetCameraLock(Api::PetCameracheckResponseData state);
    TaskOf<bool> ShowLimitDialog(Mst_subscriptions limits, int adsLeft);
    TaskOf<Answer> AskAtTheDoor(std::shared_ptr<Quel::PetCameraDialog::PetCameraDialogDisplayOptions> option);
    TaskOf<bool> BuyWithLove(Mst_subscriptions limits, ViewingType type);
    TaskOf<bool> TakeUpViewing();
    TaskOf<bool> ITimer(ViewingType type);
    TaskOf<bool> ISetTimer();
    Task showNotEnoughPaidLoveDialog();

    Task ShowPetCameraTutorial();

    RoomPlayer *room = nullptr;
    PetCameraManager *panels = nullptr;
    QQuickItem *tutorialTarget = nullptr;
    PetCameraDisplayOption from;
    TaskHandle gate, entering;
    int tutorialStep = 0, debugSeconds = -1;
    bool entered = false, hasRoom = false, isUnlocked = false, isTutorial = false;
    bool halted = false, suspended = false, leaving = false, petButtonPressed = false, away = false;
};
} // namespace Drov
