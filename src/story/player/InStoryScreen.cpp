#include "story/player/InStoryScreen.h"

#include "shell/screens/ScreenManager.h"
#include "shell/tutorial/TutorialScreen.h"

namespace Drov {
Task InStoryScreen::OnConnect(DisplayOption option)
{
    if (LiesOver()) {
        ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::InStory);
        co_return;
    }
    const auto *own = ExactOption<CustomDisplayOption>(option);
    isTutorial = own && own->from_tutorial;
    AutoPlayBGM = false;
}

// The story waits while a dialog asks something else.
void InStoryScreen::OnUpdate()
{
    const auto &dialogs = ScreenManager::Instance()->ShowingDialogs();
    if (Engine()) Engine()->SetHeld(std::ranges::any_of(dialogs, [](const auto &dialog) { return bool(dialog); }));
}

// First it closes what lies over the story; then it asks before she loses her place.
void InStoryScreen::OnAndroidBackButtonPressed()
{
    using Engine = ScenarioEngine;
    auto *engine = Engine::Instance();
    if (isTutorial && TutorialScreen::Instance() && engine->Status() == Engine::Default) // what lies open closes first
        return TutorialScreen::Instance()->OnAndroidBackButtonPressed();
    engine->SetStatus(engine->Status() == Engine::Default ? Engine::Skiplog : Engine::Default);
}

void InStoryScreen::FinishTask(const DoneTask &doneTask)
{
    if (Engine()) Engine()->EndScenario(true);
    doneTask();
}
} // namespace Drov

#include "moc_InStoryScreen.cpp"
