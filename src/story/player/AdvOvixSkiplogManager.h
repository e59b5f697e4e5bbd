#pragma once
// Asks, with him in sight, whether she wants to leave the story in the middle. It shows as long as the story's status says so.
#include "engine/story/ScenarioEngine.h"
#include "story/player/AdvOvixMenuManager.h"

namespace Mirel {
class AdvOvixSkiplogManager : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit AdvOvixSkiplogManager(QQuickItem *parent = nullptr) : GameItem(parent) {}

    Q_INVOKABLE void OnTapBack() { ScenarioEngine::Instance()->SetStatus(ScenarioEngine::Default); }
    Q_INVOKABLE void OnTapSkipOK()
    {
        OnTapBack();
        ScenarioEngine::Instance()->EndScenario(false);
    }
};
} // namespace Mirel
