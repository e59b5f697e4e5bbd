#pragma once
// The usual way from one screen to the next.
#include "shell/screens/ScreenManager.h"

namespace Drov::Doors {
// For an address that comes from outside: whether there is such a screen.
bool IsOpen(const QString &address);
// Shows the screen behind the full-screen loading. False: she stays where she is.
bool Go(const QString &address, DisplayOption option, ScreenManager::CallBack shown = {}, ScreenManager::OnFailed failed = {});
} // namespace Drov::Doors
