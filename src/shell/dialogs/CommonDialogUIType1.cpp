/*
 * Shows one option object as a message or confirmation dialog and reports the answer once it has
 * hidden. Show resets the answer and installs the closing callback; the getters derive icon rows,
 * heading, amounts and button count from the option. Buttons and back key meet in Press, which
 * keeps the first answer and hides. The toggle state runs alongside and is handed over together
 * with the button.
 */
#include "shell/dialogs/CommonDialogUIType1.h"

#include "common/Etc.h"
#include "shell/style/Breaths.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::CommonDialogButtonEnums;

CommonDialogUIType1::MessageDialogDisplayOption::MessageDialogDisplayOption()
{
    TitleTextStr = TextHolder::ConfirmTitleText;
    LeftButtonTextStr = TextHolder::CloseText;
    LeftButtonSeType = CommonDialogButtonEnums::CloseButton;
}

CommonDialogUIType1::ConfirmationDialogOption::ConfirmationDialogOption()
{
    TitleTextStr = TextHolder::ConfirmTitleText;
    AmountLabelText = TextHolder::AmountText;
    LeftButtonTextStr = TextHolder::CancelText;
    RightButtonTextStr = TextHolder::OkText;
}

void CommonDialogUIType1::Show(DisplayOption given)
{
    option = std::dynamic_pointer_cast<CommonDialogUIDisplayOptionBase>(given);
    // The getters read option without a null check, so an absent or foreign option is replaced by
    // a plain base one, which has no buttons.
    if (!option) option = std::make_shared<CommonDialogUIDisplayOptionBase>();
    pressed = byBackKey = false;
    pressedButtonType = CommonDialogButtonEnums::CloseButton; // hidden from outside: never taken for an OK
    toggleOn = option->IsToggleOn;
    UIBase::Show(option, option->DestroyAfterClosed);
    OnFinishedHide = [this] {
        // The local copy keeps the function alive even if it calls Show again and thereby replaces
        // option.
        if (const auto close = option->OnCloseAction) close(pressedButtonType, toggleOn);
    };
    HideOrShowDialog(option->ShowDialogOnInit);
    emit toggleOnChanged();
    emit optionChanged();
}

void CommonDialogUIType1::HideOrShowDialog(bool show)
{
    panelShown = show;
    emit panelShownChanged();
}

// Up to four icons share a row of four places; more are set in rows of five.
QVariantList CommonDialogUIType1::ItemRows() const
{
    const auto &icons = option->ItemIcons;
    // Four icons make one row of 4; six make a row of 5 and a row of 1.
    const size_t places = icons.size() < 5 ? 4 : 5;
    QVariantList rows;
    for (size_t first = 0; first < icons.size(); first += places) {
        QVariantList row;
        for (size_t i = first; i < std::min(first + places, icons.size()); ++i)
            row << QVariantMap{{u"icon"_s, icons[i].Icon}, {u"plate"_s, icons[i].Plate}};
        // Wrapped so that the row is appended as one element; a bare QVariantList would have its
        // icons spliced into rows.
        rows << QVariant(row);
    }
    return rows;
}

// Gives 0 if there is a title, a set alignment or a first sentence longer than 34 characters.
// Heading and Message both cut at this length and so never overlap: 20 puts the first 20
// characters into the heading and the rest into the message.
qsizetype CommonDialogUIType1::HeadingLength() const
{
    constexpr qsizetype twoLines = 34;
    if (!option->TitleTextStr.isEmpty() || option->MessageTextAlignment) return 0;
    const qsizetype sentence = Breaths::FirstSentence(option->MessageTextStr);
    return sentence <= twoLines ? sentence : 0;
}

QString CommonDialogUIType1::Message() const
{
    const qsizetype heading = HeadingLength();
    return heading ? option->MessageTextStr.mid(heading).trimmed() : option->MessageTextStr;
}

QString CommonDialogUIType1::Missing(int amount)
{
    static const TextByKey text{u"11-2-2Missing-text"};
    return QString(text).replace(u"{0}"_s, QString::number(amount));
}

QVariantList CommonDialogUIType1::Amounts() const
{
    const auto *confirmation = ExactOption<ConfirmationDialogOption>(option);
    // Both amounts have to be set; with only one there is no row.
    if (!confirmation || !confirmation->AmountBeforeValue || !confirmation->AmountAfterValue) return {};
    const int before = *confirmation->AmountBeforeValue, after = *confirmation->AmountAfterValue;
    QVariantMap row{{u"icon"_s, confirmation->AmountItemIcon},
                    {u"label"_s, confirmation->AmountLabelText},
                    {u"before"_s, Etc::NumberTo9999Plus(before)},
                    {u"after"_s, Etc::NumberTo9999Plus(after)},
                    {u"change"_s, int(after > before) - int(after < before)}};
    // A negative value after is the shortfall: 100 before and -20 after give change -1 and a
    // missing text for 20.
    if (after < 0) row[u"missing"_s] = Missing(-after);
    return {row};
}

int CommonDialogUIType1::Buttons() const
{
    return ExactOption<ConfirmationDialogOption>(option) ? 2 : ExactOption<MessageDialogDisplayOption>(option) ? 1 : 0;
}

void CommonDialogUIType1::PressLeft() { Press(option->LeftButtonSeType); }
void CommonDialogUIType1::PressRight() { Press(option->RightButtonSeType); }

void CommonDialogUIType1::OnAndroidBackButtonPressed()
{
    // pressed is tested here too, since a back key that follows a button press must not set
    // byBackKey.
    if (!option->AllowAndroidBackButton || pressed) return;
    byBackKey = true;
    if (ExactOption<ConfirmationDialogOption>(option))
        Press(CommonDialogButtonEnums::CancelButton);
    else if (ExactOption<MessageDialogDisplayOption>(option))
        Press(CommonDialogButtonEnums::CloseButton);
}

void CommonDialogUIType1::Press(CommonDialogButtonEnums button)
{
    // The exchange returns the old flag, so a second press during the hide animation neither
    // changes the answer nor plays a sound.
    if (std::exchange(pressed, true)) return;
    pressedButtonType = button;
    if (option->AutoPlaySe) {
        if (button == CommonDialogButtonEnums::OKButton) PlaySystemSe(option->OkButtonSe);
        if (button == CommonDialogButtonEnums::CancelButton) PlaySystemSe(option->CancelButtonSe);
        if (button == CommonDialogButtonEnums::CloseButton || button == CommonDialogButtonEnums::TopXButton)
            PlaySystemSe(option->SelectButtonSe);
    }
    Hide();
}

// The box obeys AutoPlaySe, while a tap on its text sounds in either case.
void CommonDialogUIType1::TapToggle() { FlipToggle(option->AutoPlaySe); }
void CommonDialogUIType1::TapToggleText() { FlipToggle(true); }

void CommonDialogUIType1::FlipToggle(bool sound)
{
    toggleOn = !toggleOn;
    if (sound) PlaySystemSe(option->ToggleSe);
    emit toggleOnChanged();
}
} // namespace Drov

#include "moc_CommonDialogUIType1.cpp"
