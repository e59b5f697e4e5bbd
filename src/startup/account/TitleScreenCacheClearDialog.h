#pragma once
// Asks before the downloaded content goes, for players whose copy is damaged.
#include "common/Enums.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class TitleScreenCacheClearDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
public:
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void(Enums::CommonDialogButtonEnums)> OnCloseAction; // not after the back key
    };
    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Press(bool ok);

private:
    std::function<void(Enums::CommonDialogButtonEnums)> onCloseAction;
};
} // namespace Drov
