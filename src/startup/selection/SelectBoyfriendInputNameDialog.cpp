/*
 * Shows a form for two names, or for one field that opens a picker, and gives the texts back
 * through the close action of its option. Show takes over the option and sets the filters before
 * the form appears; a press on a button reads the fields, reports them and hides the form. The
 * closed flag spans these steps, so one showing gives one answer.
 */
#include "startup/selection/SelectBoyfriendInputNameDialog.h"

#include <QGuiApplication>

using namespace Qt::StringLiterals;

void SelectBoyfriendInputNameDialog::Show(Drov::DisplayOption displayOption)
{
    // An option of another type is passed over and the earlier one stays, so option is never null.
    if (auto given = std::dynamic_pointer_cast<CommonDialogUIDisplayOptionBase>(displayOption)) option = given;
    closed = false;
    lastNameFilter.Limit = option->LastNameCharLimit;
    firstNameFilter.Limit = option->FirstNameCharLimit;
    // Both fields get the same rule. A character above 0xFFFF does not fit into one QChar and is
    // refused first, so the rare kanji 𠮷 (U+20BB7) cannot be typed.
    if (option->EnableInputChecks)
        lastNameFilter.Allows =
            firstNameFilter.Allows = [](char32_t c) { return c <= 0xFFFF && !OnValidateInput({}, 0, QChar(c)).isNull(); };
    emit shownChanged();
    UIBase::Show(displayOption, option->DestroyAfterClosed);
}

void SelectBoyfriendInputNameDialog::Hide()
{
    // Taken away so that a later Show without input checks does not inherit them.
    lastNameFilter.Allows = firstNameFilter.Allows = {};
    UIBase::Hide();
}

void SelectBoyfriendInputNameDialog::OnBtnPressed(int button)
{
    if (std::exchange(closed, true)) return;
    QGuiApplication::inputMethod()->commit(); // what she has typed but not yet confirmed counts
    const auto text = [](const QQuickItem *field) { return field ? field->property("text").toString() : QString(); };
    // Reported before Hide, while the fields can still be read.
    if (option->OnCloseAction)
        option->OnCloseAction(Drov::Enums::CommonDialogButtonEnums(button), text(lastNameInputField), text(firstNameInputField));
    Hide();
}

void SelectBoyfriendInputNameDialog::OnLastNameInputFieldClicked()
{
    if (closed) return;
    PlaySystemSe(u"05_se_select"_s);
    if (option->OnLastnameInputFieldPressedAction) option->OnLastnameInputFieldPressedAction(lastNameInputField);
}

QChar SelectBoyfriendInputNameDialog::OnValidateInput(const QString &, int, QChar added)
{
    static constexpr std::pair<char16_t, char16_t> scripts[] = {
        {0x3040, 0x309F}, // hiragana
        {0x30A0, 0x30FF}, // katakana
        {0xFF00, 0xFFEF}, // full and half width forms
        {0x4E00, 0x9FAF}, // kanji
    };
    // The category decides first, the script second: é passes as a lowercase letter and ー as a
    // modifier within katakana, while the Hangul 가 is a letter outside the ranges and is refused.
    // The full stop is refused in ASCII but passes in full width.
    switch (added.category()) {
    case QChar::Letter_Uppercase:
    case QChar::Letter_Lowercase:
    case QChar::Number_DecimalDigit:
    case QChar::Punctuation_Dash:
    case QChar::Punctuation_Open:
    case QChar::Punctuation_Close:
        return added;
    case QChar::Letter_Modifier:
    case QChar::Letter_Other:
    case QChar::Punctuation_Connector:
    case QChar::Punctuation_Other: {
        const char16_t code = added.unicode();
        const bool japanese =
            std::any_of(std::begin(scripts), std::end(scripts), [=](auto range) { return code >= range.first && code <= range.second; });
        return japanese || code == 0x3005 ? added : QChar(); // 々 lies outside the kanji
    }
    // Blanks, symbols and combining marks end here.
    default:
        return {};
    }
}

void SelectBoyfriendInputNameDialog::SetAlpha(double opacity)
{
    alpha = opacity;
    emit alphaChanged();
}

// Given settings replace the whole set; without them the defaults of 60 and 30 hold. The order
// must stay that of the layout, from the top.
QList<qreal> SelectBoyfriendInputNameDialog::Spacers() const
{
    const SpacerHeights heights = option->SpacerHeightSettings.value_or(SpacerHeights());
    return {heights.TopSpaecerHeight,
            heights.AfterMainTextSpacerHeight,
            heights.AfterLastNameInputFieldSpacerHeight,
            heights.AfterFirstNameInputFieldSpacerHeight,
            heights.AfterWarningTextSpacerHeight,
            heights.AfterOkButtonSpacerHeight};
}

#include "moc_SelectBoyfriendInputNameDialog.cpp"
