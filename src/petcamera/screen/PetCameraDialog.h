/*
 * Declares a dialog whose whole content comes from one set of options. Show replaces them and
 * emits changed, on which the QML side reads the texts and flags again; the buttons come back
 * through OnBtnPressed. The dialog decides nothing about the viewing itself, it only passes the
 * button to OnCloseAction.
 */
#pragma once
// At the door of his room: how she may look in, and for how long. It tells the button that was pressed and goes.
#include "common/Enums.h"
#include "shell/screens/UIBase.h"

namespace Quel {
class PetCameraDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString titleText READ TitleText NOTIFY changed)
    Q_PROPERTY(QString subTitleText READ SubTitleText NOTIFY changed)
    Q_PROPERTY(QString mainText READ MainText NOTIFY changed)
    Q_PROPERTY(QString limitText READ LimitText NOTIFY changed)
    Q_PROPERTY(QString dialogType READ DialogType NOTIFY changed)
    Q_PROPERTY(bool heIsOut READ HeIsOut NOTIFY changed)
    Q_PROPERTY(bool heSleeps READ HeSleeps NOTIFY changed)
    Q_PROPERTY(bool freeLoveEnough READ HasFreeLove NOTIFY changed)
    Q_PROPERTY(bool debugTools READ DebugTools CONSTANT)
public:
    struct PetCameraDialogDisplayOptions : Drov::ScreenBase::DisplayOptionBase {
        QString TitleText, SubTitleText, MainText, LimitText;
        int FreeLovePrice = 0;
        QString DialogType; // "SIMPLE", "OK", "LOVEPOINTS", "LOVEONLY"
        bool CanBeCloseByBackKey = false;
        bool HeIsOut = false, HeSleeps = false; // his pet is at the door
        // Called at most once for each Show, after the dialog has hidden itself. Without it the
        // buttons have no effect and do not hide the dialog either.
        std::function<void(Drov::Enums::CommonDialogButtonEnums)> OnCloseAction;
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(Drov::DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void OnBtnPressed(int button); // a CommonDialogButtonEnums
    Q_INVOKABLE void PressBackButtonFromTimerDialog();

    QString TitleText() const { return options.TitleText; }
    QString SubTitleText() const { return options.SubTitleText; }
    QString MainText() const { return options.MainText; }
    QString LimitText() const { return options.LimitText; }
    QString DialogType() const { return options.DialogType; }
    bool HeIsOut() const { return options.HeIsOut; }
    bool HeSleeps() const { return options.HeSleeps; }
    // Compares the present balance with FreeLovePrice, but QML learns of a new result only through
    // changed, which comes with Show.
    bool HasFreeLove() const;
    static bool DebugTools();

signals:
    void changed();

private:
    PetCameraDialogDisplayOptions options;
};
} // namespace Quel
