/*
 * Shows the question at the door and gives back one answer. Show keeps the options only if they
 * are of this dialog's own type. OnBtnPressed takes the callback out before it hides and calls, so
 * a second press finds nothing and does nothing. The Android back key goes to the screen unless
 * the options let it close the dialog; then it counts as Cancel for "SIMPLE" and as OK for "OK",
 * and the other types ignore it.
 */
#include "petcamera/screen/PetCameraDialog.h"

#include "common/GlobalVariables.h"
#include "petcamera/screen/PetCameraScreenMain.h"
#include "shell/status/Purse.h"

namespace Quel {
using Drov::PetCameraScreenMain;
using Button = Drov::Enums::CommonDialogButtonEnums;

void PetCameraDialog::Show(Drov::DisplayOption option)
{
    if (const auto *own = Drov::ExactOption<PetCameraDialogDisplayOptions>(option)) options = *own;
    emit changed();
    UIBase::Show(option, true);
}

bool PetCameraDialog::HasFreeLove() const { return Drov::Purse::Balance(Drov::Enums::InGameMoney::FreeLove) >= options.FreeLovePrice; }
bool PetCameraDialog::DebugTools() { return GlobalVariables::ShowDebugTools; }

void PetCameraDialog::OnBtnPressed(int button)
{
    const auto close = std::exchange(options.OnCloseAction, {});
    if (!close) return; // answered already
    Hide();
    close(Button(button));
}

void PetCameraDialog::PressBackButtonFromTimerDialog()
{
    if (auto *screen = PetCameraScreenMain::Instance()) screen->PressBackButton();
}

void PetCameraDialog::OnAndroidBackButtonPressed()
{
    auto *screen = PetCameraScreenMain::Instance();
    if (!screen) return;
    if (!options.CanBeCloseByBackKey)
        screen->OnAndroidBackButtonPressed();
    else if (options.DialogType == QLatin1String("SIMPLE"))
        OnBtnPressed(int(Button::CancelButton));
    else if (options.DialogType == QLatin1String("OK"))
        OnBtnPressed(int(Button::OKButton));
}
} // namespace Quel

#include "moc_PetCameraDialog.cpp"
