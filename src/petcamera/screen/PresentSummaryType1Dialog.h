/*
 * Declares the dialog shown after feeding. The caller fills in an option, Show() copies it, and
 * the properties read that copy, all announced by one signal.
 */
#pragma once
// The pet has eaten, and shows how pleased it is. Her time at the camera stands still meanwhile.
#include "shell/screens/UIBase.h"

namespace Drov {
class PresentSummaryType1Dialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString targetImage READ TargetImage NOTIFY changed)
    Q_PROPERTY(QString itemText READ ItemText NOTIFY changed)
    Q_PROPERTY(QString moodText READ MoodText NOTIFY changed)
    Q_PROPERTY(bool veryHappy READ IsVeryHappy NOTIFY changed)
public:
    // Show() accepts only this exact type; with any other option the fields keep their earlier
    // values, at first empty texts and false.
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        QString TargetSprite; // "<group>/<name>"
        QString ItemText, MoodText;
        bool VeryHappy = false;
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    // Without the using line for Show, this declaration would hide the base's other overloads.
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void PressOk() { Hide(); }

    QString TargetImage() const { return options.TargetSprite; }
    QString ItemText() const { return options.ItemText; }
    QString MoodText() const { return options.MoodText; }
    bool IsVeryHappy() const { return options.VeryHappy; }

signals:
    void changed();

private:
    CommonDialogUIDisplayOptionBase options;
};
} // namespace Drov
