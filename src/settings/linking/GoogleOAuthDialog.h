#pragma once
// What the sign-in is good for, and whether she wants to go there.
#include "shell/screens/UIBase.h"

namespace Drov {
class GoogleOAuthDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QDateTime today READ Today CONSTANT)
public:
    enum class ButtonType { GoogleButton, CancelButton };
    struct GoogleOAuthDialogIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void(bool)> CallBack; // after it has closed
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void PressGoogle() { Press(ButtonType::GoogleButton); }
    Q_INVOKABLE void PressCancel() { Press(ButtonType::CancelButton); }

    static QDateTime Today();

private:
    void Press(ButtonType button);

    ButtonType pressedButtonType = ButtonType::GoogleButton;
};
} // namespace Drov
