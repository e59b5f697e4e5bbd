/*
 * Leads from whatever screens are showing to the title, to home or to the chat. Each way lets the
 * screens finish through a hook of their own, clears footers and dialogs, and shows the
 * destination under a loading indicator. The title goes first: it stops a move to home or chat,
 * and none can start while it runs. A move whose destination does not come up ends at the title
 * too.
 */
#include "shell/transitions/Transitions.h"

#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "shell/Destinations.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {
static void RunAll(std::vector<Transitions::Action> &actions)
{
    // The list is emptied before the first action runs, so an action may add another without
    // disturbing the loop; that one waits for the next run.
    for (auto &action : std::exchange(actions, {}))
        if (action) action();
}

static std::vector<Ref<ScreenBase>> Snapshot()
{
    // A copy, because the list may change while the screens are being cleaned. A Ref to a screen
    // that has gone tests false.
    const auto &showing = ScreenManager::Instance()->ShowingScreenList;
    return {showing.begin(), showing.end()};
}

Task Transitions::Clean(Ref<ScreenBase> screen, Hook hook)
{
    if (!screen) co_return;
    // Shared with the callback, which may outlive this task. A screen that vanishes without
    // calling back ends the wait as well.
    const auto done = std::make_shared<bool>(false);
    ((*screen).*hook)([done] { *done = true; });
    while (!*done && screen) co_await EndOfFrame();
}

void Transitions::FinalizeAllBeforeReturnToTitle(Action OnCurrentScreenCleaned, float wait, Action OnTitleScreenShownCallback)
{
    // A call during a running return only adds its actions to that one; its own wait is not used.
    cleaned.push_back(std::move(OnCurrentScreenCleaned));
    shown.push_back(std::move(OnTitleScreenShownCallback));
    if (title.Running()) return;
    other.Stop();
    title = Start([this, wait] { return ReturnToTitle(wait); });
}

Task Transitions::ReturnToTitle(float wait)
{
    // Even without a wait the teardown begins a frame later, not inside the caller's own call.
    if (wait > 0)
        co_await Seconds(wait);
    else
        co_await NextFrame();

    auto *screens = ScreenManager::Instance();
    OnLeavingScreens();
    Deal::End();
    OnReturnToTitle();
    screens->KillCurrentFinalizeCoroutines();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Tips);
    PlayerDataManager::Instance()->LoginStatus = Enums::LoginStatus::None;
    screens->DestroyAllFooters();
    for (const auto &screen : Snapshot()) {
        if (!screen) continue;
        // Read before the cleaning, since the screen may be gone after it.
        const ScreenType type = ScreenType::Of(screen.Get());
        co_await Clean(screen, &ScreenBase::OnConnectionTimedOut);
        screens->UnloadScreensByType(type);
    }
    RunAll(cleaned);
    ErrorManager::Instance()->SystemErrorPopupBeingShown = false; // else the title itself would be refused
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    screens->CleanAllGlobalDialogs();
    PlayerDataManager::Instance()->ResetMainIllBoyProperty();

    const auto ready = std::make_shared<bool>(false);
    const bool accepted = screens->ShowLocalScreen(
        ScreenAddress::TitleScreenName, NewOption<TitleDisplayOption>(), [ready](ScreenBase *) { *ready = true; },
        [ready] { *ready = true; });
    // Either callback ends the wait. A refused request is not waited for, so the steps below run
    // in any case.
    if (accepted) co_await Until([ready] { return *ready; });
    screens->DestroyAllLoadingScreen();
    OnTitleScreenShown();
    RunAll(cleaned); // of those who joined late
    RunAll(shown);
}

Task Transitions::GoTo(QString address, ScreenBase::DisplayOption option, Hook hook, Action done, Action arrived)
{
    auto *screens = ScreenManager::Instance();
    OnLeavingScreens();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Tips);
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    screens->DestroyAllFooters();
    for (const auto &screen : Snapshot()) co_await Clean(screen, hook);
    // Runs once the old screens are finished but before the destination is asked for.
    if (done) done();
    screens->CleanAllGlobalDialogs();

    const Ref<ScreenBase> destination = co_await screens->ShowScreenAndWait(std::move(address), std::move(option));
    if (!destination) { // the screens below have already said goodbye: only the title still answers her
        // Called without actions: RunAll skips empty ones. The arrived action of this move is not
        // run.
        FinalizeAllBeforeReturnToTitle();
        co_return;
    }
    if (arrived) arrived();
}

void Transitions::FinalizeAllBeforeGoHome(Action OnCurrentScreenCleaned, Action OnHomeScreenShownCallback)
{
    // While the title is on its way the request is dropped, and neither of its actions runs.
    if (title.Running()) return;
    // The newest move replaces one still under way, whose remaining actions do not run.
    other.Stop();
    other = Start([=, this] {
        return GoTo(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(), &ScreenBase::OnScreenWillChangeToHome,
                    OnCurrentScreenCleaned, OnHomeScreenShownCallback);
    });
}

void Transitions::FinalizeAllBeforeGoToChat(Action OnCurrentScreenCleaned, Action OnChatScreenShownCallback)
{
    // The same rules as for going home; only address, option and hook differ.
    if (title.Running()) return;
    other.Stop();
    other = Start([=, this] {
        return GoTo(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>(), &ScreenBase::OnScreenWillChangeToChat,
                    OnCurrentScreenCleaned, OnChatScreenShownCallback);
    });
}
} // namespace Drov

#include "moc_Transitions.cpp"
