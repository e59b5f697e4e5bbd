#pragma once
// His dark mood, as far as the room has to do with it: on and off, until when, and the way to get it.
#include "common/TextByKey.h"
#include "engine/core/Objects.h"

#include <QQmlEngine>

namespace Drov {
class ChatScreenMain;
class UIBase;

class ChatIllBoy : public Manager {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool held READ Held NOTIFY changed)     // an effect is under way
    Q_PROPERTY(bool active READ Active NOTIFY changed) // and switched on
    Q_PROPERTY(QString label READ Label NOTIFY changed)
public:
    struct TextHolder {
        static inline const TextByKey OnText{u"5-1-1ButtonIllBoyOn-text"};
        static inline const TextByKey OffText{u"5-1-1ButtonIllBoyOff-text"};
        static inline const TextByKey ModeOnText{u"5-1-1IllBoyModeOnDialog-text"};
        static inline const TextByKey ModeOffText{u"5-1-1IllBoyModeOffDialog-text"};
        static inline const TextByKey AfterOnText{u"5-1-1IllBoyAfterModeOnDialog-text"};
        static inline const TextByKey AfterOffText{u"5-1-1IllBoyAfterModeOffDialog-text"};
        static inline const TextByKey EndTimeText{u"5-1-1IllBoyEndTimeDialog-text"};
        static inline const TextByKey StoreText{u"5-1-1TransitionIllBoyStoreDialog-text"};
    };

    explicit ChatIllBoy(ChatScreenMain *screen);

    Q_INVOKABLE void TapOnOff();
    Q_INVOKABLE void showIllBoyEndTimeDialog(); // a tap on his face
    void OnUpdate() override;                   // notices its end

    static bool Held();
    static bool Active();
    static QString Label();

signals:
    void changed();

private:
    Task Switch(bool on);

    ChatScreenMain *screen;
    Ref<UIBase> illBoyOnOffDialog;
    bool isConnectingIllBoyEnd = false;
};
} // namespace Drov
