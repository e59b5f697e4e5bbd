#pragma once
#include "debug/DebugScreen.h"
#include "debug/sound/SoundTestController.h"

namespace Drov {
// The system's sounds by a tap each, and the way to all others.
class DebugAudioPlayer : public Drov::DebugScreen {
    Q_OBJECT
    QML_ELEMENT
public:
    using DebugScreen::DebugScreen;
    Q_INVOKABLE void OpenSoundTest();
    void OnAndroidBackButtonPressed() override;

private:
    Ref<SoundTestController> panel;
};
} // namespace Drov
