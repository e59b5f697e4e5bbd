#pragma once
// The menu over a story: skip, log, the picture alone, pages that turn themselves, mutes, a picture of the stage, and the
// speed of the letters. Each story begins with it folded, with sound, and turned by hand.
#include "common/TextByKey.h"
#include "engine/story/ScenarioEngine.h"

#include <QQuickItem>

namespace Drov {
class ScreenBase;
}

namespace Mirel {
class AdvOvixMenuManager : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool open MEMBER open NOTIFY changed) // unfolded
    Q_PROPERTY(bool autoPlay MEMBER autoPlay NOTIFY changed)
    Q_PROPERTY(bool bgmSe MEMBER bgmSe NOTIFY changed)
    Q_PROPERTY(bool voice MEMBER voice NOTIFY changed)
    Q_PROPERTY(QQuickItem *stage MEMBER stage) // what a picture shows
public:
    struct TextHolder {
        static inline const TextByKey SkipConfirmationText{u"6-2-1SkipConfirmation-text"};
    };

    explicit AdvOvixMenuManager(QQuickItem *parent = nullptr) : GameItem(parent) {}

    void Init();
    void PlayAutoUI(bool on);
    Q_INVOKABLE void Open();
    Q_INVOKABLE void Close();
    Q_INVOKABLE void OnTapAutoOn() { PlayAutoUI(true); }
    Q_INVOKABLE void OnTapAutoOff() { PlayAutoUI(false); }
    Q_INVOKABLE void OnTapSkip();
    Q_INVOKABLE void OnTapBackLog() { ScenarioEngine::Instance()->SetStatus(ScenarioEngine::Backlog); }
    Q_INVOKABLE void OnTapFrameOff() { ScenarioEngine::Instance()->SetStatus(ScenarioEngine::HideMessageWindow); }
    Q_INVOKABLE void OnTapBgmSeOn() { SetBgmSe(false); } // the button that says "on"
    Q_INVOKABLE void OnTapBgmSeOff() { SetBgmSe(true); }
    Q_INVOKABLE void OnTapVoiceOn() { SetVoice(false); }
    Q_INVOKABLE void OnTapVoiceOff() { SetVoice(true); }
    Q_INVOKABLE void OnTapScreenshot();
    Q_INVOKABLE void OnTapSpeed();

signals:
    void changed();

protected:
    void OnStart() override { Init(); }

private:
    void SetBgmSe(bool on);
    void SetVoice(bool on);

    bool open = false, autoPlay = false, bgmSe = true, voice = true;
    QQuickItem *stage = nullptr;
};
} // namespace Mirel
