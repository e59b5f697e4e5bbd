#pragma once
// Does something whose end is announced by an event, and waits for that. One step waits at a time per owner.
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"

template<class... Args> Task AwaitEvent(Live *owner, Event<Args...> &event, std::function<void()> begin)
{
    static constexpr int Key = 1;
    const auto raised = std::make_shared<bool>(false);
    event.Add(owner, [raised](Args...) { *raised = true; }, Key);
    begin();
    if (!*raised) co_await Until([raised] { return *raised; });
    event.Remove(owner, Key);
}
