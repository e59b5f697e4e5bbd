#pragma once
// Whom she is with changes here alone, and only while nothing of hers is being paid or sent: that is always for him whom she
// sees. The whole input is held from here on until the screen that is shown next stands there: the caller shows one.
#include "engine/core/Task.h"
#ifndef Q_MOC_RUN

namespace Drov::Switching {
// For a tap. False: something is under way, and nothing happens. `changed` runs also after a failure, since the server may have
// switched all the same; the session then names whom it means.
bool To(int boyfriendId, std::function<void()> changed);
// For what must not get lost, such as a note that she has opened: waits its turn, and until he is there.
Task InTurn(int boyfriendId);
} // namespace Drov::Switching
#endif
