// The ways into his room and out of it; PetCameraGate.cpp decides whether she may look.
#include "petcamera/screen/PetCameraScreenMain.h"

#include "common/DebugMenu.h"
#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "engine/core/Templates.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Mission.h"
#include "records/endpoints/PetCamera.h"
#include "shell/ads/SDKManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
// The order matters: the unlock check supplies isUnlocked, which isTutorial depends on, and
// isTutorial decides in Enter() whether the schedule is fetched.
Task PetCameraScreenMain::OnConnect(DisplayOption option)
{
    if (const auto *own = ExactOption<CustomDisplayOption>(option)) from = *own;
    room->_showFromScreen_text = from.goFromScreen;
    AppEvents::Get().Paused.Add(this, [this] { OnPaused(); });
    AppEvents::Get().Resumed.Add(this, [this] { OnResumed(); });
    // The pictures load alongside the server calls and are awaited only after Enter(), so the two
    // waits overlap.
    const TaskHandle pictures = Start([]() -> Task {
        co_await AtlasManagement::AtlasManager::Instance()->LoadGroups(
            {u"2DBoyfriendIcons"_s, u"2DStoreMerchandiseIcons"_s, u"2DPetImages"_s});
    });
    if (GlobalVariables::ShowDebugTools) ScreenManager::Instance()->AllTemplates().Create(u"RoomTools"_s, panels);
    co_await connectMissionProgress();
    const auto &done = PlayerDataManager::DefinitionTutorial;
    const bool skips = GlobalVariables::ShowDebugTools && DebugMenu::Chosen<bool>("skipTutorial");
    // The tutorial runs only if the camera is unlocked, its step is not among those done, and the
    // debug tools do not skip it. A failed unlock check therefore leads straight to the gate.
    isTutorial = isUnlocked && !skips && std::ranges::find(done, Enums::TutorialStep::PetCamera) == done.end();
    co_await Enter();
    co_await Ended(pictures);
    co_await ScreenBase::OnConnect(option);
}

// During the tutorial the room is empty: his day begins when it is over.
Task PetCameraScreenMain::Enter()
{
    if (!isTutorial) co_await room->IGetBoyfriendScheduleFromAPI();
    // Without a room OnShow() starts neither the tutorial nor the food list, but the gate still
    // runs.
    hasRoom = co_await room->ShowAmorelScene(GlobalVariables::SelectedBoyfriendId());
}

Task PetCameraScreenMain::connectMissionProgress()
{
    Api::Endpoint<Api::PetCameracheckRequest> check;
    check.Quiet = true;
    co_await check.Connect();
    // A failed call counts as locked, and the && keeps its data from being read.
    isUnlocked = check.Ok() && check.Response.data->is_unlock;
    if (!isUnlocked) co_return;
    Api::Endpoint<Api::MissionProgressInfoRequest> progress;
    progress.Request.mission_type = u"petcamera"_s;
    progress.Quiet = true;
    co_await progress.Connect();
}

// The loading screens stay until the gate has decided.
void PetCameraScreenMain::OnShow()
{
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    entered = true;
    emit changed();
    if (isTutorial && hasRoom) {
        // The tutorial calls CheckPetCamera() itself when it ends, so the gate must not be started
        // here as well.
        entering = Start([this] { return ShowPetCameraTutorial(); });
        return;
    }
    if (from.SampleSTR == "From Store"_L1 && hasRoom) panels->ShowPetfoodList();
    CheckPetCamera();
}

void PetCameraScreenMain::OnUpdate()
{
    const bool out = !room->IsClosed() && room->IsHeOut();
    // A closed room never counts as him being out. The exchange stores the new value and returns
    // the old one, so changed() is sent only on the update where the two differ.
    if (std::exchange(away, out) != out) emit changed();
}

void PetCameraScreenMain::OnBeforeUnload()
{
    gate.Stop();
    room->UnloadAllMotionScenes();
}

void PetCameraScreenMain::OnConnectionTimedOut(DoneTask doneTask)
{
    OnBeforeUnload();
    doneTask();
}

void PetCameraScreenMain::ShowOtherBoyfriend()
{
    // Both tasks belong to the boyfriend shown before. A gate left running could go on counting
    // his time, and an Enter() still loading could go on to start the gate a second time.
    gate.Stop();
    entering.Stop();
    room->SetClosed(true);
    panels->CloseBottomPanel();
    ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    entering = Start([this]() -> Task {
        co_await Enter();
        CheckPetCamera();
    });
}

// ---- ways out

void PetCameraScreenMain::OnAndroidBackButtonPressed()
{
    if (panels->GoBack()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    goToPreviousScreen();
}

void PetCameraScreenMain::goToPreviousScreen()
{
    // A visit that began in the store also ends on the main screen; any other visit not marked
    // showFromMain goes back to the chat.
    if (from.showFromMain || from.SampleSTR == "From Store"_L1)
        Leave(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
    else
        Leave(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>(this));
}

void PetCameraScreenMain::GoToShopScreen()
{
    auto option = NewOption<StoreDisplayOptions>(this);
    option->ForceMenuSelection = StoreMenuSelection::PetRelated;
    Leave(ScreenAddress::StoreBoxScreenAddress, option);
}

void PetCameraScreenMain::GoToAlbumScreen()
{
    auto option = NewOption<AlbumDisplayOption>(this);
    option->ShowFromOtherScreen = false;
    option->SampleSTR = u"petcamera"_s;
    Leave(ScreenAddress::AlbumScreenAddress, option);
}

void PetCameraScreenMain::Leave(const QString &address, DisplayOption option)
{
    // A second departure is ignored while one is under way. The flag is cleared only by stay,
    // which is handed to Doors::Go() and also called directly when that returns false.
    if (leaving) return;
    leaving = true;
    const auto stay = [self = Ref(this)] {
        if (!self) return;
        self->leaving = false;
        // If the app was paused during the departure, OnPaused() stopped the gate and closed the
        // room, and OnResumed() did not start it again because leaving was set. That is made up
        // for here.
        if (!self->gate.Running() && self->room->IsClosed()) self->CheckPetCamera();
    };
    if (!Doors::Go(address, std::move(option), {}, stay)) stay();
}

// ---- the phone takes her away, and brings her back

void PetCameraScreenMain::OnPaused()
{
    // The tutorial is not interrupted, nor is anything SDKManager is showing. The suspended flag
    // records that a pause was really carried out.
    if (SDKManager::IsShowing() || tutorialStep || suspended) return;
    suspended = true;
    gate.Stop();
    room->SetClosed(true); // nobody counts her time until the gate has begun again
    room->Pause();
}

void PetCameraScreenMain::OnResumed()
{
    // Reads and clears the flag in one step, so a resume without a matching pause does nothing.
    if (!std::exchange(suspended, false)) return;
    room->Resume();
    // In these cases the gate is started from elsewhere: by OnShow(), by stay after a failed
    // departure, or at the end of the entering task.
    if (!entered || leaving || entering.Running()) return;
    ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    CheckPetCamera();
}

void PetCameraScreenMain::CloseDialogs()
{
    if (!CommonDialogParent) return;
    // The list is a copy, so it stays valid if Destroy() takes children away during the loop.
    const auto shown = CommonDialogParent->childItems();
    for (QQuickItem *item : shown)
        if (auto *dialog = qobject_cast<UIBase *>(item)) dialog->Destroy();
}
} // namespace Drov

#include "moc_PetCameraScreenMain.cpp"
