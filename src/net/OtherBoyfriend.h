#pragma once
// The server answers for the boyfriend who is active. To ask or tell it something of the other one, he is made the active
// one for a moment, and then he whom she is with again:
//
//     const bool there = co_await OtherBoyfriend::Become(id);
//     ...
//     co_await OtherBoyfriend::Return();
//
// Whatever ends the game in between, the next start returns before it asks who he is.
#include "engine/core/Task.h"
#ifndef Q_MOC_RUN

namespace Drov::OtherBoyfriend {
// False: the server did not agree, and what follows would reach the wrong one.
TaskOf<bool> Become(int boyfriendId);
// Costs nothing when nobody has become another one. False: she is still with the other one as far as the server knows.
TaskOf<bool> Return();
bool IsAway();
} // namespace Drov::OtherBoyfriend
#endif
