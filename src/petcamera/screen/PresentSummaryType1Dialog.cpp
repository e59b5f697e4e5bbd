/*
 * Copies the options for display and halts her viewing time from Show() until the dialog is
 * destroyed.
 */
#include "petcamera/screen/PresentSummaryType1Dialog.h"

#include "common/GlobalVariables.h"
#include "petcamera/screen/PetCameraScreenMain.h"

namespace Drov {
void PresentSummaryType1Dialog::Show(DisplayOption option)
{
    if (const auto *own = ExactOption<CommonDialogUIDisplayOptionBase>(option)) options = *own;
    emit changed();
    const Ref screen(PetCameraScreenMain::Instance());
    if (screen) screen->SetCooldown(false);
    // Tied to destruction, so CloseDialogs() also sets the time going again; the screen may be
    // gone by then.
    CallOnDestroy = [screen] {
        if (screen) screen->SetCooldown(true);
    };
    UIBase::Show(option, true);
}

void PresentSummaryType1Dialog::OnAndroidBackButtonPressed()
{
    PlaySystemSe(GlobalVariables::SeRef02SeOk);
    Hide();
}
} // namespace Drov

#include "moc_PresentSummaryType1Dialog.cpp"
