/*
 * Holds the switches of the story menu and passes them on to ScenarioEngine. A setter stores its
 * flag, tells the engine and then emits changed, so menu and engine stay in step.
 */
#include "story/player/AdvOvixMenuManager.h"

#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"
#include "story/player/ChangeSpeedDialog.h"
#include "story/player/InStoryScreen.h"
#include "story/player/ScreenshotController.h"

using namespace Drov;

namespace Mirel {
void AdvOvixMenuManager::Init()
{
    // Going through the setters resets the engine as well, which may still have the last story's
    // settings. The folded menu is announced by the signal that PlayAutoUI emits.
    open = false;
    PlayAutoUI(false);
    SetBgmSe(true);
    SetVoice(true);
}

void AdvOvixMenuManager::PlayAutoUI(bool on)
{
    autoPlay = on;
    ScenarioEngine::Instance()->SetAutoPage(on);
    emit changed();
}

void AdvOvixMenuManager::Open()
{
    open = true;
    emit changed();
}

void AdvOvixMenuManager::Close()
{
    open = false;
    emit changed();
}

void AdvOvixMenuManager::SetBgmSe(bool on)
{
    bgmSe = on;
    // The engine is told what to mute, so the flag is turned round: on means not muted.
    ScenarioEngine::Instance()->MuteMusicAndEffects(!on);
    emit changed();
}

void AdvOvixMenuManager::SetVoice(bool on)
{
    voice = on;
    ScenarioEngine::Instance()->MuteVoice(!on);
    emit changed();
}

// The story may end by itself meanwhile; ending it then is nothing.
void AdvOvixMenuManager::OnTapSkip()
{
    auto *screen = InStoryScreen::Instance(); // the menu itself makes room for the question
    screen->Start([screen]() -> Task {
        const Words question{.Text = TextHolder::SkipConfirmationText, .Low = true};
        if (co_await Ask(screen, question)) ScenarioEngine::Instance()->EndScenario(false);
    });
}

void AdvOvixMenuManager::OnTapScreenshot()
{
    // Without a controller the tap does nothing.
    if (auto *camera = ScreenshotController::Instance()) camera->OnTapScreenshot(stage);
}

void AdvOvixMenuManager::OnTapSpeed() { ScreenManager::Instance()->CreateDialogFromPrefabObj(ChangeSpeedDialog::Template, NewOption()); }
} // namespace Mirel

#include "moc_AdvOvixMenuManager.cpp"
