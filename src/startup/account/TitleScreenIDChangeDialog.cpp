#include "startup/account/TitleScreenIDChangeDialog.h"

#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::CommonDialogButtonEnums;

QVariantMap TitleScreenIDChangeDialog::Texts()
{
    using T = TextHolder;
    return {{u"title"_s, QString(T::TitleText)},
            {u"descriptionText"_s, QString(T::DescriptionText)},
            {u"idText"_s, QString(T::IdText)},
            {u"passwordText"_s, QString(T::PasswordText)},
            {u"confirmationText"_s, QString(T::ConfirmationText)},
            {u"okButton"_s, QString(T::ButtonText)}};
}

void TitleScreenIDChangeDialog::Show(DisplayOption given)
{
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
    Press(false, {}, {});
}
} // namespace Drov

#include "moc_TitleScreenIDChangeDialog.cpp"
