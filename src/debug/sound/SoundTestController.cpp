/*
 * Lists cue sheets, loads the one that is chosen and plays its cues one at a time. OnEnable stops
 * the screen's music and builds the list; ShowCueSheet loads a sheet and fills cues when the
 * answer comes; PlayCue then plays from shownSheet. While ready is off, no other sheet can be
 * asked for. OnDisable starts the music again.
 */
#include "debug/sound/SoundTestController.h"

#include "common/GlobalVariables.h"
#include "shell/assets/AASManager.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"

namespace Drov {
using Enums::SoundType;

void SoundTestController::OnEnable()
{
    if (auto *music = ScreenBGMPlayer::Instance()) music->Stop();
    assets = {{SoundType::BGM, true, GlobalVariables::TitleBGMOnStorage},
              {SoundType::SoundFX, true, GlobalVariables::MainGameSEFileOnStorage},
              {SoundType::Voice, true, GlobalVariables::TitleVoice1OnStorage},
              {SoundType::Voice, true, GlobalVariables::TitleVoice2OnStorage}};
    cueSheets.clear();
    const auto *index = AtlasManagement::AASManager::Instance();
    const auto &groups = SoundManager::SoundTypeToGroupDict;
    for (auto group = groups.begin(); group != groups.end(); ++group) {
        // Groups whose asset database is not loaded are passed over, and without an index so are
        // all of them.
        if (!index || !index->HasDBLoaded(*group)) continue;
        for (const auto &file : index->AssetDbDict->value(*group)) {
            assets.push_back({group.key(), false, file.FileName});
            cueSheets << file.FileName;
        }
    }
    emit changed();
}

void SoundTestController::ShowCueSheet(const QString &name)
{
    const auto info = std::ranges::find(assets, name, &SoundInfo::AssetName);
    // Refuses while a sheet is loading, so two answers cannot cross, and refuses names that are
    // not in assets.
    if (!ready || info == assets.end()) return;
    static const QHash<SoundType, QString> folders{{SoundType::Voice, GlobalVariables::PathToLocalVoices},
                                                   {SoundType::SoundFX, GlobalVariables::PathToLocalSE},
                                                   {SoundType::BGM, GlobalVariables::PathToLocalBGM}};
    const auto place = info->IsLocalAsset ? AudioHolder::ContentType::Local : AudioHolder::ContentType::Addressable;
    // Only a local sheet needs a folder; for the others it stays empty.
    const QString folder = info->IsLocalAsset ? folders.value(info->SoundType) : QString();
    // Cleared before the request, so that an answer given at once is not overwritten afterwards.
    ready = false;
    emit changed();
    auto *sounds = SoundManager::Instance();
    sounds->PreloadCueSheetsForScreen({{name, info->SoundType, true, place, folder}}, ScreenManager::Instance()->ShowingLastScreen(),
                                      [sounds, name, self = Ref(this)] {
                                          // The panel may have been closed while the sheet was
                                          // loading.
                                          if (!self) return;
                                          // Set again even when loading failed, or no further
                                          // sheet could be chosen.
                                          self->ready = true;
                                          self->shownSheet = name;
                                          self->cues = sounds->GetCueNames(name); // none: it could not be loaded
                                          emit self->changed();
                                      });
}

void SoundTestController::PlayCue(const QString &cue)
{
    StopCue();
    SoundManager::Instance()->Play(shownSheet, cue, false, 1);
    // The sheet is kept with the cue because shownSheet may be another one by the time StopCue
    // runs.
    playingSound = {shownSheet, cue};
    emit changed();
}

void SoundTestController::StopCue()
{
    if (playingSound) SoundManager::Instance()->Stop(playingSound->first, playingSound->second);
    playingSound.reset();
}

void SoundTestController::Close()
{
    // The sound belongs to SoundManager, so it has to be stopped before the panel goes.
    StopCue();
    Destroy();
}

void SoundTestController::OnDisable()
{
    if (auto *music = ScreenBGMPlayer::Instance()) music->Play(false);
}
} // namespace Drov

#include "moc_SoundTestController.cpp"
