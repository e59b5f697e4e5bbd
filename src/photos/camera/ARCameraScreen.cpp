/*
 * Runs the AR camera screen from opening to leaving. OnConnect starts the feed, loads the list of
 * materials and brings him in, or sets up the panel for a first visit, which OnShow then starts.
 * The ways out all go through Leave, which refuses while a tutorial step is on or another exit has
 * begun. The camera itself is let go in OnBeforeUnload.
 */
#include "photos/camera/ARCameraScreen.h"

#include "common/DebugMenu.h"
#include "common/GlobalVariables.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Photos.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"
#include "shell/tutorial/TutorialScreen.h"

#include <QInputDevice>

using namespace Qt::StringLiterals;

namespace Drov {
bool ARCameraScreen::CheckIfTutorial()
{
    const auto &done = PlayerDataManager::DefinitionTutorial;
    // The debug choice counts only where the debug tools are shown.
    const bool skips = GlobalVariables::ShowDebugTools && DebugMenu::Chosen<bool>("skipTutorial");
    return !skips && std::ranges::find(done, Enums::TutorialStep::ARCamera) == done.end();
}

Task ARCameraScreen::OnConnect(DisplayOption option)
{
    auto *canvas = GameCanvas::Instance();
    canvas->MultiTouch = true;
    // Setting the member alone tells nobody, so the signal is sent by hand.
    emit canvas->multiTouchChanged();
    if (option) openedFromScreen = option->CalledFromScreenType;
    // Has to be known before ConnectToARCamera, which chooses between him and the tutorial's panel
    // by it.
    tutorial = CheckIfTutorial();
    co_await ConnectToARCamera();
    co_await ScreenBase::OnConnect(option);
}

Task ARCameraScreen::ConnectToARCamera()
{
    feed->Begin();
    co_await LoadMaterials(false);
    if (tutorial)
        materials->TutorialCreateImagePanel(true);
    else
        materials->BringHim();
}

// Without an answer she has what she had, at first nothing, and the camera works all the same.
Task ARCameraScreen::LoadMaterials(bool quiet)
{
    Api::Endpoint<Api::PictureCombineListRequest> call;
    call.Quiet = quiet;
    co_await call.Connect();
    if (call.Ok()) materialIdList.assign(call.Response.data->ar_material.begin(), call.Response.data->ar_material.end());
    // One good answer is enough for the whole visit; a later failure does not undo it.
    answered |= call.Ok();
    materials->CreateCombineImagePanel(materialIdList);
}

void ARCameraScreen::OnShow()
{
    ScreenBase::OnShow();
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    // Started and not awaited, as the tutorial waits for her and OnShow has to return.
    if (tutorial) Start([this] { return startArCameraTutorial(); });
}

void ARCameraScreen::OnShotReported()
{
    Start([this] { return LoadMaterials(true); });
}

void ARCameraScreen::OnBeforeUnload() { feed->ReleaseCamera(); }

void ARCameraScreen::OnConnectionTimedOut(DoneTask doneTask)
{
    // The camera is let go before doneTask takes over.
    OnBeforeUnload();
    doneTask();
}

// ---- the controls

void ARCameraScreen::ShowCombineMenu()
{
    // Shows what is known at once. If no answer has come so far, the list is asked for again while
    // the menu is already open.
    materials->CreateCombineImagePanel(materialIdList);
    if (!answered) // what is hers must not stay locked
        Start([this]() -> Task {
            co_await LoadMaterials(true);
            materials->BringHim();
        });
    combineMenu = true;
    emit changed();
}

void ARCameraScreen::HideCombineMenu()
{
    combineMenu = false;
    emit changed();
}

void ARCameraScreen::ChangeCamera()
{
    // A second press during the change is ignored; changing is already true then.
    if (std::exchange(changing, true)) return;
    emit changed();
    Start([this]() -> Task {
        co_await feed->ChangeCamera();
        changing = false;
        emit changed();
    });
}

// ---- the ways out

void ARCameraScreen::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    // An open menu takes the first press, and only the next one leaves.
    if (combineMenu) return HideCombineMenu();
    BackToPreviousScreen();
}

void ARCameraScreen::BackToPreviousScreen()
{
    if (openedFromScreen == ScreenTypes::Chat)
        Leave(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>(this));
    else
        Leave(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
}

void ARCameraScreen::ShowAlbumScreen()
{
    auto option = NewOption<AlbumDisplayOption>(this);
    option->ShowFromOtherScreen = false;
    option->SampleSTR = u"ARCamera"_s;
    // The album hands this back when she returns, so the camera still knows whether she came from
    // the chat.
    option->CalledFromScreenPreviousScreen = openedFromScreen;
    Leave(ScreenAddress::AlbumScreenAddress, option);
}

void ARCameraScreen::Leave(const QString &address, DisplayOption option)
{
    if (leaving || tutorialStep) return;
    // Set before Go, so a second press finds it. If the way does not open, stay takes it back,
    // through the callback or right here when Go says no.
    leaving = true;
    const auto stay = [self = Ref(this)] {
        if (self) self->leaving = false;
    };
    if (!Doors::Go(address, std::move(option), {}, stay)) stay();
}

// ---- her first visit

Task ARCameraScreen::startArCameraTutorial()
{
    using Texts = TextHolder;
    auto *screens = ScreenManager::Instance();
    // Whether she lets the game use the camera, and that his yami mode may just have ended, comes first. If that takes her
    // elsewhere, the next visit is her first.
    co_await Until([this, screens] {
        const auto &dialogs = screens->ShowingDialogs();
        // IsAllowed is empty until she has answered, so this waits for an answer of either kind.
        // What it was is read below.
        return IsShowingScreen() && feed->IsAllowed() &&
               std::ranges::none_of(dialogs, [](const auto &one) { return one && one->Active(); });
    });
    // tutorialStep is still 0, so she can leave freely, and tutorial stays true for the next time
    // the screen is shown.
    if (!*feed->IsAllowed()) co_return;
    tutorialStep = 1; // from here on she cannot leave it alone on another screen
    emit changed();
    TutorialScreen::Open(Enums::TutorialStep::ARCamera);
    co_await Until([] { return TutorialScreen::Instance() && TutorialScreen::Instance()->IsShowingScreen(); });
    const Ref overlay(TutorialScreen::Instance());

    // The text is only a reference, and the captures live in show itself. Both hold because each
    // call is awaited before the next statement.
    const auto show = [this, overlay](int step, int posY, const QString &text, bool guided) -> Task {
        tutorialStep = step;
        emit changed();
        const auto closed = std::make_shared<bool>(false);
        if (!overlay) co_return;
        overlay->StopHandAnimation();
        overlay->ShowTutorialDialog({posY, text, true, [closed] { *closed = true; }, {}});
        co_await NextFrame();
        co_await NextFrame();
        // She may have lost the overlay during the two frames, so it is asked again after the
        // wait. The target's place is read only now, when the new step has had time to show.
        if (!overlay) co_return;
        if (guided) {
            TutorialGuideData guide{{}, 275, TutorialHandGuideData{{0, 0}, 50, {0, 0, 270}, 0, 5}};
            guide.SetShowPositionFromTarget(tutorialTarget);
            overlay->ShowGuide(guide);
        }
        // Without the overlay nobody could close the dialog, so its end counts as well.
        co_await Until([closed, overlay] { return *closed || !overlay; });
    };
    co_await show(1, 350, Texts::TutorialFirstText, true);
    // Without a touch screen she cannot pinch, so a line about the mouse is added to the second
    // text.
    const bool pinches =
        std::ranges::any_of(QInputDevice::devices(), [](auto *one) { return one->type() == QInputDevice::DeviceType::TouchScreen; });
    co_await show(2, -150, pinches ? QString(Texts::TutorialSecondText) : Texts::TutorialSecondText + u'\n' + Texts::TutorialMouseText,
                  false);
    co_await show(3, 350, Texts::TutorialThirdText, true);

    if (overlay) {
        overlay->StopHandAnimation();
        overlay->UpdateTutorial(Enums::TutorialStep::ARCamera);
    }
    // Reached even when the overlay has gone, since each show then returns early. If this stayed
    // above 0, Leave would keep her here.
    tutorialStep = 0;
    tutorial = false;
    emit changed();
    // Now comes what ConnectToARCamera left out for the tutorial: the panel leaves its tutorial
    // state and he is brought in.
    materials->TutorialCreateImagePanel(false);
    materials->BringHim();
}
} // namespace Drov

#include "moc_ARCameraScreen.cpp"
