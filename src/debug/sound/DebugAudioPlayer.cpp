/*
 * Opens the sound test panel over this screen and keeps a Ref to it for the back button.
 */
#include "debug/sound/DebugAudioPlayer.h"

#include "engine/core/Templates.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {
void DebugAudioPlayer::OpenSoundTest()
{
    panel = ScreenManager::Instance()->AllTemplates().Create<SoundTestController>(QStringLiteral("SoundTestController"), this);
}

// Back closes an open panel first; without one it leaves the screen.
void DebugAudioPlayer::OnAndroidBackButtonPressed() { panel ? panel->Close() : Leave(); }
} // namespace Drov

#include "moc_DebugAudioPlayer.cpp"
