/*
 * Runs a wave through a row of letters by two endless coroutines that share the heights: Wave
 * lifts one letter after another and drags the others along, while Settle draws all but the rising
 * one back to the base. Init gathers the letters and starts both; Place centres the row anew when
 * the size or the bar changes.
 */
#include "shell/loading/LoadingScreenNowLoadingAnimation.h"

#include "engine/core/FrameLoop.h"

LoadingScreenNowLoadingAnimation::LoadingScreenNowLoadingAnimation(QQuickItem *parent) : GameItem(parent)
{
    connect(this, &QQuickItem::widthChanged, this, &LoadingScreenNowLoadingAnimation::Place);
    connect(this, &QQuickItem::heightChanged, this, &LoadingScreenNowLoadingAnimation::Place);
}

void LoadingScreenNowLoadingAnimation::Init(bool shown)
{
    if (!nowLoadingParent) return;
    const auto letters = nowLoadingParent->childItems();
    nowLoadingRectChildren.clear();
    std::copy_if(letters.begin(), letters.end(), std::back_inserter(nowLoadingRectChildren),
                 [](auto *letter) { return letter->width() > 0; });
    heights.assign(nowLoadingRectChildren.size(), baseY);
    loadingBarShown = shown;
    Place();
    // Without letters there is nothing to move, and heights.size() - 1 in Wave would wrap round.
    if (nowLoadingRectChildren.empty()) return;
    Start([this] { return Wave(); });
    Start([this] { return Settle(); });
}

void LoadingScreenNowLoadingAnimation::SetLoadingBarShownStatus(bool shown)
{
    if (loadingBarShown == shown) return;
    loadingBarShown = shown;
    Place();
}

void LoadingScreenNowLoadingAnimation::Place()
{
    if (!nowLoadingParent) return;
    nowLoadingParent->setPosition(
        {(width() - nowLoadingParent->width()) / 2,
         (height() - nowLoadingParent->height()) / 2 - (loadingBarShown ? yPosWithLoadingBar : yPosWithNoLoadingBar)});
}

void LoadingScreenNowLoadingAnimation::Lift(size_t letter, double fraction, double goal)
{
    // Goes a part of the way: from 12 towards 17 with a fraction of .5 it reaches 14.5. The clamp
    // keeps a long frame from overshooting the goal.
    heights[letter] += (goal - heights[letter]) * std::clamp(fraction, 0., 1.);
    nowLoadingRectChildren[letter]->setY(-heights[letter]);
}

// The nearer a letter is to the rising one, the stronger it is taken along.
void LoadingScreenNowLoadingAnimation::PullNeighbours(size_t rising)
{
    const double time = FrameLoop::Get().DeltaTime();
    double power = wavePower;
    // The power halves with each step away: 5, 2.5, 1.25 from a wavePower of 10.
    for (size_t i = rising; i-- > 0;) Lift(i, (power /= 2) * time, baseY + waveIntensity);
    power = wavePower;
    for (size_t i = rising + 1; i < heights.size(); ++i) Lift(i, (power /= 2) * time, baseY + waveIntensity);
}

Task LoadingScreenNowLoadingAnimation::Wave()
{
    for (;;) {
        const double top = baseY + waveIntensity;
        for (size_t i = 0; i + 1 < heights.size(); ++i) {
            upWardForwardWaving = i;
            // Each step covers only a part of what is left, so the top is approached but hardly
            // met; within 1 counts as there.
            while (std::abs(top - heights[i]) > 1) {
                PullNeighbours(i);
                Lift(i, wavePower * FrameLoop::Get().DeltaTime(), top);
                co_await EndOfFrame();
            }
        }
        upWardForwardWaving = heights.size() - 1;
        // With a single letter the loop above never waits, so even a cooldown of 0 must give way
        // here.
        co_await RealSeconds(std::max(cooldown, .001));
    }
}

Task LoadingScreenNowLoadingAnimation::Settle()
{
    for (;;) {
        for (size_t i = 0; i < heights.size(); ++i)
            if (i != upWardForwardWaving) Lift(i, FrameLoop::Get().DeltaTime() * 4, baseY);
        co_await EndOfFrame();
    }
}

#include "moc_LoadingScreenNowLoadingAnimation.cpp"
