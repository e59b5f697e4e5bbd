#pragma once
// Asks for the two words that bring her account over from her other phone.
#include "common/Enums.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class TitleScreenIDChangeDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
public:
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        bool DestroyAfterClosed = true;
        std::function<void(Enums::CommonDialogButtonEnums, const QString &id, const QString &password)> OnCloseAction;
    };
    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Press(bool ok, const QString &id, const QString &password);

private:
    std::shared_ptr<CommonDialogUIDisplayOptionBase> option = std::make_shared<CommonDialogUIDisplayOptionBase>();
};
} // namespace Drov
