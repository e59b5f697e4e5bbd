/*
 * Hands the button and the two words to the caller's callback once it has finished hiding.
 */
#include "startup/account/TitleScreenIDChangeDialog.h"

#include "shell/sound/SoundUtil.h"

namespace Drov {
using Enums::CommonDialogButtonEnums;

void TitleScreenIDChangeDialog::Show(DisplayOption given)
{
    // An option of another type leaves the default one in place, so option is not null when it is
    // read below.
    if (auto own = std::dynamic_pointer_cast<CommonDialogUIDisplayOptionBase>(given)) option = own;
    SoundUtil::PlaySe(SoundUtil::SeType::Popup);
    UIBase::Show(std::move(given), option->DestroyAfterClosed);
}

void TitleScreenIDChangeDialog::Press(bool ok, const QString &id, const QString &password)
{
    if (!Interactable()) return;
    OnFinishedHide = [this, ok, id, password] {
        if (option->OnCloseAction)
            option->OnCloseAction(ok ? CommonDialogButtonEnums::OKButton : CommonDialogButtonEnums::CancelButton, id, password);
    };
    Hide();
}

void TitleScreenIDChangeDialog::OnAndroidBackButtonPressed()
{
    if (!Interactable()) return;
    // Counts as a cancel: the callback does run, with empty words that OnSwitchUserDialogClosed
    // never looks at.
    Press(false, {}, {});
}
} // namespace Drov

#include "moc_TitleScreenIDChangeDialog.cpp"
