#pragma once
// A page for developers. There is none of them in a build that players get.
#include "shell/screens/ScreenBase.h"

namespace Drov {
class DebugScreen : public Drov::ScreenBase {
    Q_OBJECT
public:
    using ScreenBase::ScreenBase;
    Task OnConnect(DisplayOption) override { co_return; } // it also opens before the login
    void OnAndroidBackButtonPressed() override { Leave(); }

    // Home, or to the title as long as nobody is logged in.
    Q_INVOKABLE void Leave();
};
} // namespace Drov
