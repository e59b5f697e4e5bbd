#pragma once
#include "shell/screens/ScreenBase.h"

namespace Drov {
// An empty footer, shown nowhere in the game.
class TestFooterMain : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
public:
    using ScreenBase::ScreenBase;
    bool LiesOver() const override { return true; }
};
} // namespace Drov
