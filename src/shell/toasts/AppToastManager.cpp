/*
 * Queues toasts and plays them one after another on a single banner. Achievements come in through
 * OnAchieved, are rid of known ones, sorted and appended. Updates run only while something waits
 * and nothing holds it; OnUpdate then starts Play, and isPlayingAnim keeps a second one from
 * starting beside it.
 */
#include "shell/toasts/AppToastManager.h"

#include "engine/core/Templates.h"
#include "engine/services/Answer.h"
#include "net/ShownToday.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {
static constexpr size_t MostWaiting = 2; // behind one that takes its time

Task AppToastManager::InitializeAsync()
{
    if (auto *old = Instance()) old->Destroy();
    auto *screens = ScreenManager::Instance();
    if (!screens) co_return;
    co_await AnswerOf<GameItem *>([screens](auto done) { // the template may come after this task has been stopped
        screens->AllTemplates().CreateLater(screens, ScreenAddress::TemplateName(ScreenAddress::ToastAddress), screens->CanvasToast(),
                                            done);
    });
}

void AppToastManager::Show(std::vector<ToastContext> toasts)
{
    // The category outweighs the priority, and equal pairs keep the order they came in.
    std::stable_sort(toasts.begin(), toasts.end(), [](const ToastContext &a, const ToastContext &b) {
        return std::pair(a.Category, a.SortPriority) < std::pair(b.Category, b.SortPriority);
    });
    contextQueues.insert(contextQueues.end(), toasts.begin(), toasts.end());
    SetUpdating(!held && !contextQueues.empty());
}

void AppToastManager::Hold(bool on)
{
    held = on;
    SetUpdating(!held && !contextQueues.empty());
}

void AppToastManager::OnStart()
{
    GameCanvas::Instance()->TouchBegan.Add(this, [this](const QPointF &place) { Touch(place); });
    ScreenManager::Instance()->OnAchieved.Add(this, [this](const auto &achieved) {
        auto toasts = ToastContext::All(achieved);
        // The mark decides: a toast goes if it was shown today or already waits in the queue.
        std::erase_if(toasts, [this](const ToastContext &toast) {
            return ShownToday::Has(toast.Mark()) || std::ranges::count(contextQueues, toast.Mark(), &ToastContext::Mark);
        });
        Show(std::move(toasts));
    });
}

void AppToastManager::Touch(const QPointF &place)
{
    // Game time is past 0, so the wait in Play ends and the banner leaves by its usual Hide.
    if (uiView && uiView->contains(uiView->mapFromItem(GameCanvas::Instance(), place))) end = 0;
}

void AppToastManager::OnEnable() { SetUpdating(!held && !contextQueues.empty()); }

bool AppToastManager::Waits() const
{
    const auto *screens = ScreenManager::Instance();
    const auto *screen = screens ? screens->ShowingLastScreen() : nullptr;
    return held || (screen && ScreenType::Of(screen) == ScreenTypes::InStory);
}

void AppToastManager::OnUpdate()
{
    if (isPlayingAnim || !uiView || Waits()) return;
    // With nothing left the updates switch themselves off; Show turns them on again.
    if (contextQueues.empty())
        SetUpdating(false);
    else
        Start([this] { return Play(); });
}

Task AppToastManager::Play()
{
    isPlayingAnim = true;
    co_await Seconds(startDelayTime);
    // The toast is taken from the queue only after this check, so one stopped during the delay is
    // not lost.
    if (Waits()) { // since then; it waits with the others
        isPlayingAnim = false;
        co_return;
    }
    // It stays set after the banner has gone, so the words still stand while it fades out.
    now = contextQueues.front();
    contextQueues.pop_front();
    ShownToday::Add(now->Mark());
    emit changed();
    uiView->Show();
    co_await Until([this] { return uiView->Visibility() == 1; });
    // Counted without the toast just taken: with three or more still waiting, 3 seconds become
    // 1.5.
    const bool crowd = contextQueues.size() > MostWaiting;
    end = FrameLoop::Get().GameTime() + (crowd ? displayTime / 2 : displayTime);
    co_await Until([this] { return Waits() || FrameLoop::Get().GameTime() >= end; });
    uiView->Hide();
    co_await Until([this] { return uiView->Visibility() == 0; });
    isPlayingAnim = false;
}
} // namespace Drov

#include "moc_AppToastManager.cpp"
