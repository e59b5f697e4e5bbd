/*
 * One counter goes up every .25 s and moves both the dots and the arrow.
 */
#include "shell/loading/LoadingScreenMiniIconAnimation.h"

#include "engine/core/FrameLoop.h"

namespace Quel {
void LoadingScreenMiniIconAnimation::OnStart()
{
    Start([this]() -> Task {
        for (;; ++step) {
            emit stepped();
            co_await RealSeconds(.25);
        }
    });
}

// Runs through 0 to 3 dots: step 5 gives one.
QString LoadingScreenMiniIconAnimation::ConnectingText() const { return TextHolder::ConnectingText + QString(step % 4, u'.'); }
} // namespace Quel

#include "moc_LoadingScreenMiniIconAnimation.cpp"
