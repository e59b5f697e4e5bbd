#pragma once
// What opens once she has come through her first day. Each notice is recorded when she has closed it.
#include "shell/dialogs/Ask.h"

namespace Drov::UnlockNotices {
Task ShowTodayWord(const ScreenBase *screen);
Task ShowIllBoy(const ScreenBase *screen);
} // namespace Drov::UnlockNotices
