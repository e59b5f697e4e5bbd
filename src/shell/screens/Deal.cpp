#include "shell/screens/Deal.h"

#include "shell/screens/ScreenManager.h"

namespace Drov {
Deal *Deal::create(QQmlEngine *, QJSEngine *)
{
    if (!Instance()) new Deal; // a page that is looked at without the game
    QQmlEngine::setObjectOwnership(Instance(), QQmlEngine::CppOwnership);
    return Instance();
}

bool Deal::Begin(std::function<Task()> begun)
{
    Deal *deal = Instance();
    if (deal->busy) return false;
    deal->dialogsBefore = ScreenManager::Instance()->ShowingDialogs();
    deal->SetBusy(true);
    deal->task = deal->Start(std::move(begun));
    deal->SetBusy(deal->task.Running());
    return true;
}

Task Deal::InTurn(std::function<Task()> begun)
{
    while (!Begin(begun)) co_await NextFrame();
    co_await Ended(Instance()->task);
}

void Deal::End()
{
    if (auto *deal = Instance()) deal->task.Stop();
}

bool Deal::Holds(const UIBase *topDialog) const
{
    if (!busy) return false;
    return !topDialog || std::ranges::any_of(dialogsBefore, [&](const auto &before) { return before.Get() == topDialog; });
}

void Deal::SetBusy(bool on)
{
    if (std::exchange(busy, on) == on) return;
    SetUpdating(on);
    emit busyChanged();
}

void Deal::OnUpdate() { SetBusy(task.Running()); }
} // namespace Drov

#include "moc_Deal.cpp"
