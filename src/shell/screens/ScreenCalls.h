#pragma once
// What the default connect step of screens asks of the server and of the player's state.
#include "engine/core/Task.h"
#ifndef Q_MOC_RUN
#include <memory>

namespace Drov {
class ScreenCalls {
public:
    virtual ~ScreenCalls() = default;
    // Fetches the toasts of missions and the like, and hands them on to be shown.
    virtual Task ShowMissionToasts();
    virtual bool IsIllBoyExpired();
    // Tells the server that his yami effect has run out, and takes over its answer; true when it agreed.
    virtual TaskOf<bool> SyncIllBoyExpiry();

    static std::unique_ptr<ScreenCalls> &Use();
};
} // namespace Drov
#endif
