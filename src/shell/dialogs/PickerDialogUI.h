#pragma once
// Wheels side by side: year and month, month and day, or any lists.
#include "engine/core/Event.h"
#include "shell/dialogs/PickerContentRowController.h"
#include "shell/screens/UIBase.h"

#include <QHash>

namespace Drov {
class PickerDialogUI : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *pickerRowParent MEMBER pickerRowParent)
    Q_PROPERTY(QString title READ Title NOTIFY optionChanged)
    Q_PROPERTY(QString okText READ OkText NOTIFY optionChanged)
    Q_PROPERTY(QString cancelText READ CancelText NOTIFY optionChanged)
public:
    using PickerData = Drov::PickerData;
    using Selection = QHash<QString, QString>; // wheel -> text
    struct PickerDialogUIOptionBase : ScreenBase::DisplayOptionBase {
        QString TitleText, OkButtonText, CancelButtonText;
        std::vector<std::pair<QString, std::optional<PickerEntries>>> PickerDataDict; // none: a day wheel, after "Month"
        std::vector<int> SelectingIndex;
        std::function<void(const std::optional<Selection> &)> ReturnDataDictAction; // none: cancelled
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override { PressCancel(); }
    Q_INVOKABLE void PressOk();
    Q_INVOKABLE void PressCancel();
    // Makes the pickers of the common functions use this dialog.
    static void PlugIn();

    QString Title() const { return option->TitleText; }
    QString OkText() const { return option->OkButtonText; }
    QString CancelText() const { return option->CancelButtonText; }

    Event<const QString &, const QString &> OnValueChanged; // wheel, selected text
    Selection PickerContentRowControllerDict;

signals:
    void optionChanged();

private:
    void Finish(const std::optional<Selection> &selection, const QString &sound);

    std::shared_ptr<PickerDialogUIOptionBase> option = std::make_shared<PickerDialogUIOptionBase>();
    QQuickItem *pickerRowParent = nullptr;
    bool answered = false;
};
} // namespace Drov
