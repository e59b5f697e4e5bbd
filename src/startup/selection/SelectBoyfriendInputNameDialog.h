#pragma once
// Asks for her family name and given name, or shows one field that opens a picker. It knows which characters a name
// may have; how long it may be is for the caller to judge.
#include "common/Enums.h"
#include "engine/canvas/TextFilter.h"
#include "shell/screens/UIBase.h"

#include <QList>
#include <optional>

class SelectBoyfriendInputNameDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString mainText READ MainText NOTIFY shownChanged)
    Q_PROPERTY(QString warning READ Warning NOTIFY shownChanged)
    Q_PROPERTY(QString refusal READ Refusal NOTIFY shownChanged)
    Q_PROPERTY(QString lastNameLabel READ LastNameLabel NOTIFY shownChanged)
    Q_PROPERTY(QString lastNamePlaceholder READ LastNamePlaceholder NOTIFY shownChanged)
    Q_PROPERTY(QString lastName READ LastName NOTIFY shownChanged)
    Q_PROPERTY(QString firstNameLabel READ FirstNameLabel NOTIFY shownChanged)
    Q_PROPERTY(QString firstNamePlaceholder READ FirstNamePlaceholder NOTIFY shownChanged)
    Q_PROPERTY(QString firstName READ FirstName NOTIFY shownChanged)
    Q_PROPERTY(QList<qreal> spacers READ Spacers NOTIFY shownChanged) // heights, from the top
    Q_PROPERTY(bool pickerMode READ PickerMode NOTIFY shownChanged)
    Q_PROPERTY(QQuickItem *lastNameInputField MEMBER lastNameInputField)
    Q_PROPERTY(QQuickItem *firstNameInputField MEMBER firstNameInputField)
    Q_PROPERTY(TextFilter *lastNameFilter READ LastNameFilter CONSTANT)
    Q_PROPERTY(TextFilter *firstNameFilter READ FirstNameFilter CONSTANT)
    Q_PROPERTY(double alpha READ Alpha NOTIFY alphaChanged)
public:
    struct SpacerHeights {
        float TopSpaecerHeight = 60, AfterMainTextSpacerHeight = 30, AfterLastNameInputFieldSpacerHeight = 30;
        float AfterFirstNameInputFieldSpacerHeight = 30, AfterWarningTextSpacerHeight = 30, AfterOkButtonSpacerHeight = 60;
    };
    struct CommonDialogUIDisplayOptionBase : Drov::ScreenBase::DisplayOptionBase {
        QString InputPlayerNameTextStr;
        int LastNameCharLimit = 10;
        QString LastNameLabelStr, LastNamePlaceHolderStr, LastName; // a field without placeholder is hidden
        int FirstNameCharLimit = 10;
        QString FirstNameLabelStr, FirstNamePlaceHolderStr, FirstName;
        QString WarningStr;
        QString RefusalStr; // why what stands in the fields was not taken; shown in place of the remark
        bool DestroyAfterClosed = true;
        std::function<void(QQuickItem *inputField)> OnLastnameInputFieldPressedAction; // the field is for picking, not for typing
        std::function<void(Drov::Enums::CommonDialogButtonEnums, const QString &lastName, const QString &firstName)> OnCloseAction;
        std::optional<SpacerHeights> SpacerHeightSettings;
        bool EnableInputChecks = false;
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(Drov::DisplayOption option) override;
    void Hide() override;

    Q_INVOKABLE void OnBtnPressed(int button);
    Q_INVOKABLE void OnLastNameInputFieldClicked();
    Q_INVOKABLE void OnFieldPressed() { PlaySystemSe(QStringLiteral("05_se_select")); }
    // The added character, or the null character to refuse it.
    static QChar OnValidateInput(const QString &text, int position, QChar added);
    void SetAlpha(double opacity);

    QString MainText() const { return option->InputPlayerNameTextStr; }
    QString Warning() const { return option->WarningStr; }
    QString Refusal() const { return option->RefusalStr; }
    QString LastNameLabel() const { return option->LastNameLabelStr; }
    QString LastNamePlaceholder() const { return option->LastNamePlaceHolderStr; }
    QString LastName() const { return option->LastName; }
    QString FirstNameLabel() const { return option->FirstNameLabelStr; }
    QString FirstNamePlaceholder() const { return option->FirstNamePlaceHolderStr; }
    QString FirstName() const { return option->FirstName; }
    QList<qreal> Spacers() const;
    bool PickerMode() const { return option->OnLastnameInputFieldPressedAction != nullptr; }
    TextFilter *LastNameFilter() { return &lastNameFilter; }
    TextFilter *FirstNameFilter() { return &firstNameFilter; }
    double Alpha() const { return alpha; }

signals:
    void shownChanged();
    void alphaChanged();

private:
    std::shared_ptr<CommonDialogUIDisplayOptionBase> option = std::make_shared<CommonDialogUIDisplayOptionBase>();
    QQuickItem *lastNameInputField = nullptr, *firstNameInputField = nullptr;
    TextFilter lastNameFilter, firstNameFilter;
    double alpha = 1;
    bool closed = false; // the first press counts
};
