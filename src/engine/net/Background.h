#pragma once
// For work that would take too much of a frame.
#include "engine/core/FrameLoop.h"

#include <QThreadPool>
#ifndef Q_MOC_RUN
#include <atomic>

// Runs `work` on another thread and resumes when it is done. The work goes on when the task is stopped, so it must
// own everything it touches.
inline Task InBackground(std::function<void()> work)
{
    const auto done = std::make_shared<std::atomic<bool>>(false);
    QThreadPool::globalInstance()->start([work = std::move(work), done]() mutable {
        work();
        work = nullptr; // large results that nobody waits for any more are freed here
        done->store(true, std::memory_order_release);
    });
    co_await Until([done] { return done->load(std::memory_order_acquire); });
}
#endif
