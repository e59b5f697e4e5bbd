#pragma once
// Asks, with him in sight, whether she wants to leave the story in the middle. It shows as long as the story's status says so.
#include "engine/story/ScenarioEngine.h"
#include "story/player/AdvOvixMenuManager.h"

namespace Mirel {
class AdvOvixSkiplogManager : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString messageText READ MessageText CONSTANT)
    Q_PROPERTY(QString okText READ OkText CONSTANT)
    Q_PROPERTY(QString cancelText READ CancelText CONSTANT)
public:
    struct TextHolder {
        static inline const TextByKey OkText{u"Common-OK-text", u"OK"};
        static inline const TextByKey CancelText{u"Common-CANCEL-text", u"CANCEL"};
    };

    explicit AdvOvixSkiplogManager(QQuickItem *parent = nullptr) : GameItem(parent) {}

    Q_INVOKABLE void OnTapBack() { ScenarioEngine::Instance()->SetStatus(ScenarioEngine::Default); }
    Q_INVOKABLE void OnTapSkipOK()
    {
        OnTapBack();
        ScenarioEngine::Instance()->EndScenario(false);
    }
    QString MessageText() const { return AdvOvixMenuManager::TextHolder::SkipConfirmationText; }
    QString OkText() const { return TextHolder::OkText; }
    QString CancelText() const { return TextHolder::CancelText; }
};
} // namespace Mirel
