/*
 * Asks whether she wants to go on to the sign-in and reports yes or no through the option's
 * callback. A press stores the button and starts hiding; the callback reads that button once
 * hiding has finished.
 */
#include "settings/linking/GoogleOAuthDialog.h"

#include "common/GlobalVariables.h"
#include "masterdata/rules/JapanTime.h"
#include "net/TimeManager.h"

namespace Drov {
void GoogleOAuthDialog::Show(DisplayOption given)
{
    UIBase::Show(given, true);
    const auto option = std::dynamic_pointer_cast<GoogleOAuthDialogIDisplayOptionBase>(given);
    if (!option) return;
    OnFinishedHide = [this, option] {
        if (option->CallBack) option->CallBack(pressedButtonType == ButtonType::GoogleButton);
    };
}

QDateTime GoogleOAuthDialog::Today() { return JapanTime::Date(TimeManager::Unixtime()).startOfDay(); }

void GoogleOAuthDialog::Press(ButtonType button)
{
    if (!Interactable()) return;
    // Must be stored before Hide, because OnFinishedHide derives the answer from it.
    pressedButtonType = button;
    Hide();
}

void GoogleOAuthDialog::OnAndroidBackButtonPressed()
{
    if (!Interactable()) return;
    PlaySystemSe(GlobalVariables::SeRef04SeCancel);
    PressCancel();
}
} // namespace Drov

#include "moc_GoogleOAuthDialog.cpp"
