// Her first visit: she swipes the room, finds the menu, and hears what the shutter and the food are for.
#include "engine/services/Answer.h"
#include "petcamera/room/TimelineTimeController.h"
#include "petcamera/screen/PetCameraScreenMain.h"
#include "petcamera/screen/PetCameraTexts.h"
#include "shell/screens/ScreenManager.h"
#include "shell/tutorial/TutorialScreen.h"

namespace Drov {
using namespace PetCameraTexts;

// The first member stays empty here, because the position is taken from tutorialTarget only when
// show() displays the step.
static TutorialGuideData Guide(int ringSize, TutorialHandGuideData hand) { return {{}, ringSize, hand}; }

Task PetCameraScreenMain::ShowPetCameraTutorial()
{
    auto *screens = ScreenManager::Instance();
    // His yami mode may just have ended; she is told so first, and may leave for the store.
    co_await Until([this, screens] {
        return IsShowingScreen() && std::ranges::none_of(screens->ShowingDialogs(), [](const auto &one) { return one && one->Active(); });
    });
    TutorialScreen::Open(Enums::TutorialStep::PetCamera);
    co_await Until([] { return TutorialScreen::Instance() && TutorialScreen::Instance()->IsShowingScreen(); });
    screens->DestroyAllLoadingScreen();
    // The overlay may close before the tutorial is over. Testing this Ref keeps show() from using
    // it then, or from waiting forever for its button.
    const Ref overlay(TutorialScreen::Instance());

    // Steps 1 and 2 have no button, so show() returns once the guide is up and the caller waits
    // for the swipe or the press. Steps 3 and 4 return when the button is pressed.
    const auto show = [this, overlay](int step, int posY, const QString &text, TutorialGuideData guide) -> Task {
        tutorialStep = step;
        emit changed();
        // Shared, because the overlay keeps the callback and could call it after this task has
        // ended.
        const auto closed = std::make_shared<bool>(false);
        const bool button = step > 2;
        if (!overlay) co_return;
        overlay->ShowTutorialDialog({posY, text, button, [closed] { *closed = true; }, {}});
        co_await NextFrame();
        co_await NextFrame();
        if (!overlay) co_return;
        guide.SetShowPositionFromTarget(tutorialTarget);
        overlay->ShowGuide(guide);
        if (button) co_await Until([closed, overlay] { return *closed || !overlay; });
    };

    room->SetClosed(false);
    co_await show(1, 300, PetCameraTutorialFirstText, Guide(0, {{0, 35}, 50, {0, 0, 0}, 5, 0}));
    co_await AnswerOf<>([this](auto swiped) { room->OnSwiped.Add(this, swiped); });
    room->OnSwiped.Remove(this);

    // Cleared before the step is shown, so an earlier press does not count but one made while the
    // guide appears does.
    petButtonPressed = false;
    co_await show(2, 800, PetCameraTutorialSecondText, Guide(250, {{0, -35}, 50, {0, 0, 315}, 0, 5}));
    co_await Until([this] { return petButtonPressed; });
    co_await show(3, 800, PetCameraTutorialThirdText, Guide(275, {{0, 0}, 50, {0, 0, 270}, 0, 5}));
    co_await show(4, 800, PetCameraTutorialFourthText, Guide(275, {{0, 0}, 50, {0, 0, 270}, 0, 5}));

    if (overlay) {
        overlay->StopHandAnimation();
        overlay->UpdateTutorial(Enums::TutorialStep::PetCamera);
    }
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    // With the step back at 0, OnPaused() works again, and with isTutorial cleared a later Enter()
    // fetches the schedule.
    tutorialStep = 0;
    isTutorial = false;
    emit changed();
    if (room->moving) room->moving->camera.follows = true; // wherever she has looked meanwhile: he comes
    // Enter() left the schedule out for the tutorial. It is fetched in a task of the room, so the
    // gate below does not wait for it.
    room->Start([player = room]() -> Task { co_await player->GetBoyfriendScheduleFromAPI(); });
    CheckPetCamera();
}
} // namespace Drov
