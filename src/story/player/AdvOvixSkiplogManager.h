#pragma once
// Asks, with him in sight, whether she wants to leave the story in the middle. It shows as long as the story's status says so.
#include "engine/story/ScenarioEngine.h"
#include "story/player/AdvOvixMenuManager.h"

namespace Mirel {
class AdvOvixSkiplogManager : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    struct TextHolder {
        static inline const TextByKey OkText{u"Common-OK-text", u"OK"};
        static inline const TextByKey CancelText{u"Common-CANCEL-text", u"キャンセル"};
    };

    explicit AdvOvixSkiplogManager(QQuickItem *parent = nullptr) : GameItem(parent) {}

    Q_INVOKABLE void OnTapBack() { ScenarioEngine::Instance()->SetStatus(ScenarioEngine::Default); }
    Q_INVOKABLE void OnTapSkipOK()
    {
        OnTapBack();
        ScenarioEngine::Instance()->EndScenario(false);
    }
};
} // namespace Mirel
