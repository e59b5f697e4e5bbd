/*
 * Loads and plays voice lines for the panels derived from it, one row at a time, and pauses the
 * screen's music for those that set hushesMusic. Stops by hand and natural ends both reach
 * OnVoiceEnd, which puts playingVoice back to 0. A derived OnDisable must call this one, or the
 * voice would play on and the music stay paused.
 */
#include "memories/albums/AlbumPanel.h"

#include "common/GlobalVariables.h"
#include "memories/TwoMemoryScreenMain.h"
#include "shell/assets/AASManager.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/sound/SoundManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
// A sheet that no group lists came with the app. Its name is a name, never a way to another folder.
static std::optional<PreloadJob> JobFor(const QString &cueSheet)
{
    const auto *assets = AtlasManagement::AASManager::Instance();
    if (assets && assets->IsContainsAssetDb(SoundManager::SoundTypeToGroupDict[Enums::SoundType::Voice], cueSheet))
        return PreloadJob(cueSheet, Enums::SoundType::Voice);
    if (cueSheet.contains(u'/') || cueSheet.contains(u'\\')) return {};
    return PreloadJob(cueSheet, Enums::SoundType::Voice, true, AudioHolder::ContentType::Local, GlobalVariables::PathToLocalVoices);
}

Task AlbumPanel::LoadVoices(QStringList cueSheets)
{
    auto *sounds = SoundManager::Instance();
    if (!sounds) co_return;
    cueSheets.removeDuplicates();
    SoundManager::Jobs jobs;
    for (const QString &sheet : cueSheets)
        if (const auto job = sheet.isEmpty() ? std::nullopt : JobFor(sheet)) jobs.push_back(*job);
    co_await sounds->PreloadCueSheetsForScreenCoroutine(std::move(jobs), Screen());
}

bool AlbumPanel::PlayVoice(int row, const QString &cueSheet, const QString &cueName)
{
    // Read before the stop, which resets playingVoice to 0. If row 7 speaks and 7 is asked for
    // again, the line stops and the answer is false; asking for 8 stops 7 and tries 8.
    const int before = playingVoice;
    StopPlayingVoice();
    if (before == row || !voice.Play(cueSheet, cueName)) return false;
    playingVoice = row;
    emit changed();
    return true;
}

void AlbumPanel::StopPlayingVoice()
{
    voice.Stop();
    OnVoiceEnd();
}

void AlbumPanel::OnVoiceEnd()
{
    if (std::exchange(playingVoice, 0)) emit changed();
}

void AlbumPanel::SetMusic(bool on)
{
    // Lets through only a real change: with silenced false, SetMusic(true) returns here, so a
    // panel that never paused the music does not resume it either.
    if (silenced != on) return;
    silenced = !on;
    if (auto *music = ScreenBGMPlayer::Instance()) on ? music->Resume() : music->Pause();
}

// The panel may open with its screen, whose music begins only then.
void AlbumPanel::OnEnable()
{
    if (!hushesMusic) return;
    Start([this]() -> Task {
        co_await Until([this] { return Screen()->IsShowingScreen(); });
        SetMusic(false);
    });
}

void AlbumPanel::OnDisable()
{
    StopPlayingVoice();
    SetMusic(true);
}
} // namespace Drov

#include "moc_AlbumPanel.cpp"
