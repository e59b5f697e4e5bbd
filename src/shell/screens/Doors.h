#pragma once
// The usual way from one screen to the next.
#include "shell/screens/ScreenManager.h"

namespace Drov::Doors {
// A place whose template is not part of the game yet is closed.
bool IsOpen(const QString &address);
// Shows the screen behind the full-screen loading. At a closed door a friendly word says so instead. False: she stays where she is.
bool Go(const QString &address, DisplayOption option, ScreenManager::CallBack shown = {}, ScreenManager::OnFailed failed = {});
void ShowClosed(const QString &address);
// What is new behind a door: nothing as long as it is closed.
template<class T> T News(const QString &address, T news) { return IsOpen(address) ? news : T(); }

// Love for rings or chains, from a button that shows her balance.
void OpenExchange(const ScreenBase *from, Enums::InGameMoney money);
} // namespace Drov::Doors
