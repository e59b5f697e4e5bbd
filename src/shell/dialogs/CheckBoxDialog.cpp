/*
 * Offers texts with a tick each and, once hidden, hands the caller the texts that PressOk
 * gathered, or no list at all when the dialog was left by cancel or the back key.
 */
#include "shell/dialogs/CheckBoxDialog.h"

#include "common/GlobalVariables.h"

namespace Drov {
void CheckBoxDialog::Show(DisplayOption given)
{
    UIBase::Show(given, true);
    const auto option = std::dynamic_pointer_cast<CheckBoxDialogIDisplayOptionBase>(given);
    if (!option) return;
    texts = option->ElementText;
    ticks = QVariantList(texts.size(), false);
    emit textsChanged();
    emit ticksChanged();
    OnFinishedHide = [this, option] {
        if (option->OnFinish) option->OnFinish(checkedTexts);
    };
}

void CheckBoxDialog::Tick(int index)
{
    ticks[index] = !ticks[index].toBool();
    emit ticksChanged();
}

void CheckBoxDialog::PressOk()
{
    if (!Interactable()) return;
    // Set even when nothing is ticked: an empty list means OK without a choice, an absent one
    // means cancelled.
    checkedTexts = QStringList();
    for (int i = 0; i < texts.size(); ++i)
        if (ticks[i].toBool()) *checkedTexts << texts[i];
    Hide();
}

void CheckBoxDialog::OnAndroidBackButtonPressed()
{
    PlaySystemSe(GlobalVariables::SeRef04SeCancel);
    Hide();
}
} // namespace Drov

#include "moc_CheckBoxDialog.cpp"
