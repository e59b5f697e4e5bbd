/*
 * Plays one cue through the shared sound manager and calls onEnd when the manager reports that
 * this same cue, from this same sheet, has stopped.
 */
#include "memories/albums/AlbumVoice.h"

#include "shell/sound/SoundManager.h"

namespace Drov {
bool AlbumVoice::Play(const QString &cueSheet, const QString &cueName)
{
    Stop();
    auto *sounds = SoundManager::Instance();
    if (!sounds || !sounds->GetCueNames(cueSheet).contains(cueName)) return false;
    bool started = false;
    // Listens only during the call to Play, to learn whether the cue really started. The lambda
    // holds a reference to a local, so it must be removed before this method returns.
    sounds->OnStartPlaying.Add(owner, [&](auto &&, const QString &name, auto) { started |= name == cueName; });
    sounds->Play(cueSheet, cueName, false, 1);
    sounds->OnStartPlaying.Remove(owner);
    if (!started) return false;
    sheet = PlainCueSheetName(FixCueSheetName(cueSheet));
    cue = cueName;
    sounds->OnStopPlaying.Add(owner, [this](const QString &from, const QString &name, auto) {
        if (cue.isEmpty() || from != sheet || name != cue) return;
        // Cleared before onEnd, so that a line started from there would keep its own cue.
        cue.clear();
        onEnd();
    });
    return true;
}

void AlbumVoice::Stop()
{
    if (cue.isEmpty()) return;
    if (auto *sounds = SoundManager::Instance()) sounds->Stop(sheet, cue);
    cue.clear();
}
} // namespace Drov
