#include "engine/core/Live.h"

#include "engine/core/FrameLoop.h"

Live::Live() : life(new LifeToken{this}) {}

Live::~Live()
{
    life->object = nullptr;
    StopTasks();
    auto &loop = FrameLoop::Get();
    for (auto *list : {&loop.starting, &loop.updating})
        for (Live *&entry : *list)
            if (entry == this) entry = nullptr;
}

void Live::Enable()
{
    if (active || Destroyed()) return;
    active = true;
    if (!started) FrameLoop::Get().starting.push_back(this);
    OnEnable();
}

void Live::Disable()
{
    if (!active) return;
    active = false;
    StopTasks();
    OnDisable();
}

void Live::RunStart()
{
    if (started || Destroyed() || !active) return;
    started = true;
    OnStart();
}

void Live::SetUpdating(bool on)
{
    if (updates == on) return;
    updates = on;
    auto &list = FrameLoop::Get().updating;
    if (on) {
        list.push_back(this);
        return;
    }
    for (Live *&entry : list)
        if (entry == this) entry = nullptr;
}

void Live::Destroy()
{
    if (Destroyed()) return;
    Disable();
    OnDestroy();
    life->object = nullptr;
    StopTasks();
    SetUpdating(false);
    Free();
}
