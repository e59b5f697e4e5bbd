#pragma once
// Her first answer to him, led by his pet; on later visits, good advice once.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "engine/core/Objects.h"

#include <QQmlEngine>

namespace Drov {
class ChatScreenMain;

class ChatTutorial : public Manager {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("belongs to the room")
    Q_PROPERTY(Phase phase MEMBER phase NOTIFY phaseChanged)
    Q_PROPERTY(QQuickItem *field MEMBER field) // what the hand points at
    Q_PROPERTY(QQuickItem *sendButton MEMBER sendButton)
public:
    enum Phase { None, Write, Send, Wait, Read }; // what she can do; the rest lies in the dusk
    Q_ENUM(Phase)

    struct TextHolder {
        static inline const TextByKey ChatTutorialFirstDialogText{u"5-1-1ChatTutorialFirstDialog-text"};
        static inline const TextByKey ChatTutorialSecondDialogText{u"5-1-1ChatTutorialSecondDialog-text"};
        static inline const TextByKey ChatTutorialThirdDialogText{u"5-1-1ChatTutorialThirdDialog-text"};
    };

    explicit ChatTutorial(ChatScreenMain *screen);

    void ShowChatTutorial();
    Task ShowTipsTutorial();
    bool IsRunning() const { return phase != None; }

    // What she does on her way through it.
    void OnInput();
    void OnWritten(const QString &text);
    void OnSent();

signals:
    void phaseChanged();

private:
    void SetPhase(Phase now);
    void Guide(QQuickItem *target, int ringSize, double handY);
    Task ReadHisAnswer(int64_t before);
    void ShowTutorialDialogAfterBoyMessage();
    Task showTutorialTipsDialog(Enums::TutorialStep step);
    Task Finish();

    ChatScreenMain *screen;
    Phase phase = None;
    QQuickItem *field = nullptr, *sendButton = nullptr;
};
} // namespace Drov
