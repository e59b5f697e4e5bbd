#pragma once
// An empty dialog that keeps all input and the back key from what lies below, until it is hidden.
#include "shell/screens/UIBase.h"

namespace Drov {
class CommonDialogBlockInput : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
public:
    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override { UIBase::Show(std::move(option), true); }
    void Hide() override { UIBase::Hide(false); }
};
} // namespace Drov
