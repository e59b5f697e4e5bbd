/*
 * Gives its answer only after it has finished hiding, so the caller's callback can put up its next
 * message once this dialog has left.
 */
#include "startup/account/TitleScreenCacheClearDialog.h"

#include "shell/sound/SoundUtil.h"

namespace Drov {
using Enums::CommonDialogButtonEnums;

void TitleScreenCacheClearDialog::Show(DisplayOption option)
{
    // With another type of option there is no callback, and Press then simply closes.
    if (const auto *own = ExactOption<CommonDialogUIDisplayOptionBase>(option)) onCloseAction = own->OnCloseAction;
    UIBase::Show(std::move(option), true);
}

void TitleScreenCacheClearDialog::Press(bool ok)
{
    if (!Interactable()) return;
    OnFinishedHide = [this, ok] {
        if (onCloseAction) onCloseAction(ok ? CommonDialogButtonEnums::OKButton : CommonDialogButtonEnums::CancelButton);
    };
    Hide();
}

void TitleScreenCacheClearDialog::OnAndroidBackButtonPressed()
{
    if (!Interactable()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    // Hides without setting OnFinishedHide, so no answer is given.
    Hide();
}
} // namespace Drov

#include "moc_TitleScreenCacheClearDialog.cpp"
