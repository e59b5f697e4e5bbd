#include "startup/account/TitleScreenCacheClearDialog.h"

#include "shell/sound/SoundUtil.h"

namespace Drov {
using Enums::CommonDialogButtonEnums;

QStringList TitleScreenCacheClearDialog::Texts()
{
    const QString &words = TextHolder::QuestionText;
    return {words.section(u'\n', 0, 0), words.section(u'\n', 1), TextHolder::ButtonText};
}

void TitleScreenCacheClearDialog::Show(DisplayOption option)
{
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
    Hide();
}
} // namespace Drov

#include "moc_TitleScreenCacheClearDialog.cpp"
