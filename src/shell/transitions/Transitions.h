#pragma once
// The three ways to a known place from anywhere: back to the title, home, and to the chat. Every showing screen may
// finish its work first. One runs at a time: a return to the title ends the other two, a second return joins the first.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "shell/screens/ScreenBase.h"

namespace Drov {
class Transitions : public Manager, public Instanced<Transitions> {
    Q_OBJECT
public:
    using Action = std::function<void()>;

    Transitions() : Instanced(this) {}

    // `OnCurrentScreenCleaned` runs when all screens have been cleaned up, before the next one is asked for.
    void FinalizeAllBeforeReturnToTitle(Action OnCurrentScreenCleaned = {}, float wait = 0, Action OnTitleScreenShownCallback = {});
    void FinalizeAllBeforeGoHome(Action OnCurrentScreenCleaned = {}, Action OnHomeScreenShownCallback = {});
    void FinalizeAllBeforeGoToChat(Action OnCurrentScreenCleaned = {}, Action OnChatScreenShownCallback = {});

    bool IsReturningToTitle() const { return title.Running(); }

    // What runs across screens ends here: the start-up chain, a story that loads, the location report, push redirects.
    Event<> OnReturnToTitle;
    // Before any of the three: pending loads that would show a screen of their own give up.
    Event<> OnLeavingScreens;
    Event<> OnTitleScreenShown;

private:
    using Hook = void (ScreenBase::*)(ScreenBase::DoneTask);

    Task ReturnToTitle(float wait);
    Task GoTo(QString address, ScreenBase::DisplayOption option, Hook hook, Action cleaned, Action shown);
    // Runs the hook and waits until the screen has said that it is done, or is gone.
    static Task Clean(Ref<ScreenBase> screen, Hook hook);

    TaskHandle title, other;
    std::vector<Action> cleaned, shown; // of everybody who asked for the title
};
} // namespace Drov
