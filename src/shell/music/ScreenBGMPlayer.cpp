/*
 * Chooses and plays the background music for the screen being shown. A table of rows is parsed
 * from the packaged file and may later be replaced by a downloaded one; each screen change looks
 * up its row by template name and keeps a copy. Play, Pause, Resume and Stop all work on that
 * copy, so they do nothing on a screen without a row. Voice events from the sound manager pause
 * and resume the music while autoPause is set.
 */
#include "shell/music/ScreenBGMPlayer.h"

#include "common/DebugMenu.h"
#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"
#include "shell/assets/AASManager.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"

namespace Drov {

// Ids count from 1 and the list from 0: id 2 takes the second cue. An id outside the list, such as
// 0, which gives index -1, falls back to the first cue.
QString ScreenBGMPlayer::CSVLine::CueName() const { return CueNames.value(GlobalVariables::SelectedBoyfriendId() - 1, CueNames.value(0)); }

QString ScreenBGMPlayer::CSVLine::ToString() const
{
    const auto line = [](const char *name, const QString &value) {
        return QStringLiteral("%1 => %2\n").arg(QLatin1String(name), value.isNull() ? QStringLiteral("null") : value);
    };
    return line("ScreenName", ScreenName) + line("ScreenPrefabName", ScreenPrefabName) + line("CueSheet", CueSheet) +
           line("CueNames", CueNames.join(QStringLiteral(", ")));
}

ScreenBGMPlayer::ScreenBGMPlayer(QObject *parent)
    : Manager(parent), Instanced(this), beforeAasInitBGMCsv(Packaged::Read(QStringLiteral("BGMList.csv")))
{
}

void ScreenBGMPlayer::OnStart()
{
    auto *sounds = SoundManager::Instance();
    if (!sounds) return;
    sounds->OnStartPlaying.Add(this, [this](auto sheet, auto cue, auto type) { OnStartPlaying(sheet, cue, type); });
    sounds->OnStopPlaying.Add(this, [this](auto sheet, auto cue, auto type) { OnStopPlaying(sheet, cue, type); });
}

void ScreenBGMPlayer::Init()
{
    if (auto *screens = ScreenManager::Instance())
        screens->OnBeforeScreenShown.Add(this, [this](ScreenBase *screen, const QString &note) { OnScreenShown(screen, note); });
    // Fills the table from the packaged copy, so screens have music before LoadRemoteAsset has
    // run, and still have it if that load brings nothing.
    LoadLocalAsset();
}

Task ScreenBGMPlayer::LoadRemoteAsset()
{
    auto *assets = AtlasManagement::AASManager::Instance();
    if (const TextAsset table = co_await assets->LoadAssetCoroutine<TextAsset>(QStringLiteral("BGMList"), QStringLiteral("BGMList.csv")))
        LoadAsset(table.Bytes());
}

// Replaces the whole table. Only rows that begin with LOAD count, and they need at least 4 + 2 = 6
// fields: "LOAD,a,b,c,x,y" gives screen a, template b, sheet c and the cues x and y. Rows must end
// in CR LF, or the text is not split. The current screen keeps its copied row until the next
// change.
void ScreenBGMPlayer::LoadAsset(const QByteArray &text)
{
    csvLineList.clear();
    for (const QString &row : QString::fromUtf8(text).split(QStringLiteral("\r\n"))) {
        if (!row.startsWith(QStringLiteral("LOAD"), Qt::CaseInsensitive)) continue;
        QStringList fields = row.split(QLatin1Char(','));
        if (fields.size() < CSVLine::offsetCsvIndex + CSVLine::existBoyNum) continue;
        for (QString &field : fields) field = field.trimmed();
        csvLineList.push_back({fields[1], fields[2], fields[3], fields.mid(CSVLine::offsetCsvIndex, CSVLine::existBoyNum)});
    }
}

void ScreenBGMPlayer::OnScreenShown(ScreenBase *screen, const QString &note)
{
    if (note == QStringLiteral("Screen")) ChangeScreen(screen);
}

void ScreenBGMPlayer::ChangeScreen(ScreenBase *screen)
{
    // Instances may carry the "(Clone)" suffix, which the table does not expect. The first
    // matching row wins.
    const QString name = QString(screen->PrefabName).remove(QStringLiteral("(Clone)"));
    csvLineForCurrentScreen.reset();
    for (const CSVLine &line : csvLineList) {
        if (line.ScreenPrefabName != name) continue;
        csvLineForCurrentScreen = line;
        break;
    }
    autoPause = screen->AutoPauseBGM;
    currentPlayingVoiceList.clear();
    if (screen->AutoPlayBGM) Play(true);
}

void ScreenBGMPlayer::Play(bool fromAutoPlay)
{
    // Asked once and then kept, so a later change in the debug menu has no effect on a choice
    // already read.
    if (!debugMuteBGM) debugMuteBGM = DebugMenu::Chosen<bool>("muteScreenBGM");
    auto *sounds = SoundManager::Instance();
    if (!csvLineForCurrentScreen) return;
    const QString sheet = csvLineForCurrentScreen->CueSheet, cue = csvLineForCurrentScreen->CueName();
    // A screen without a tune of its own leaves the music as it is.
    if (cue.isEmpty()) return;
    // Keeps a shared tune running across screens. After Pause or Stop the flag is false, so the
    // same tune is started again.
    if (fromAutoPlay && isBGMPlaying && playingCueName == sheet + cue) return;
    // The row already belongs to the new screen, so the old tune can only be stopped by the names
    // remembered from the last Play.
    if (!previousCueSheet.isEmpty() && !previousCueName.isEmpty()) sounds->Stop(previousCueSheet, previousCueName);
    previousCueSheet = sheet;
    previousCueName = cue;
    playingCueName = sheet + cue;
    sounds->Play(sheet, cue, true, *debugMuteBGM ? 0 : 1);
    isBGMPlaying = true;
}

void ScreenBGMPlayer::Pause()
{
    if (!csvLineForCurrentScreen) return;
    SoundManager::Instance()->Pause(csvLineForCurrentScreen->CueSheet, csvLineForCurrentScreen->CueName());
    isBGMPlaying = false;
}

void ScreenBGMPlayer::Resume()
{
    if (!csvLineForCurrentScreen) return;
    SoundManager::Instance()->Resume(csvLineForCurrentScreen->CueSheet, csvLineForCurrentScreen->CueName());
    isBGMPlaying = true;
}

void ScreenBGMPlayer::Stop()
{
    if (!csvLineForCurrentScreen) return;
    // Stops the cues of both boyfriends, since the selection may have changed after the music
    // began.
    for (const QString &cue : csvLineForCurrentScreen->CueNames) SoundManager::Instance()->Stop(csvLineForCurrentScreen->CueSheet, cue);
    isBGMPlaying = false;
}

// Voices are listed so that the music waits for the last one: with A and B playing, the end of A
// leaves B in the list, and only the end of B resumes the music.
void ScreenBGMPlayer::OnStartPlaying(const QString &cueSheet, const QString &cueName, Enums::SoundType type)
{
    if (type != Enums::SoundType::Voice || !autoPause) return;
    const QString voice = cueSheet + QLatin1Char(':') + cueName;
    if (!currentPlayingVoiceList.contains(voice)) currentPlayingVoiceList << voice;
    Pause();
}

void ScreenBGMPlayer::OnStopPlaying(const QString &cueSheet, const QString &cueName, Enums::SoundType type)
{
    if (type != Enums::SoundType::Voice || !autoPause) return;
    // The late end of a voice from the screen before is no reason to start paused music.
    if (currentPlayingVoiceList.removeAll(cueSheet + QLatin1Char(':') + cueName) && currentPlayingVoiceList.isEmpty()) Resume();
}

} // namespace Drov

#include "moc_ScreenBGMPlayer.cpp"
