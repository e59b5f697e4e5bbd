#include "debug/sound/DebugAudioPlayer.h"

#include "engine/core/Templates.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {
void DebugAudioPlayer::OpenSoundTest() { ScreenManager::Instance()->AllTemplates().Create(QStringLiteral("SoundTestController"), this); }
} // namespace Drov

#include "moc_DebugAudioPlayer.cpp"
