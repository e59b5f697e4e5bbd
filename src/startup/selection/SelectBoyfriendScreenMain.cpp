/*
 * Runs the screen on which she looks at the boyfriends and picks one. OnShow starts the opening
 * movie, and its end starts the music and his greeting; after that she can switch between them,
 * hear voices and watch their movies. The position showingBf says whose texts, voices and movie
 * are meant, and his number is that position plus one. Movie ends, errors and skips meet in
 * OnVideoFinishPlaying. The mood is worked out from the open question, the choice and the voices,
 * so whatever changes these emits moodChanged.
 */
#include "startup/selection/SelectBoyfriendScreenMain.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/style/Look.h"
#include "shell/transitions/Transitions.h"

using namespace Drov;
using namespace Qt::StringLiterals;

static SelectBoyfriendScreenMain::BoyfriendData Profile(int number, const QString &name, const QColor &color)
{
    // The two patterns take the name in different places: for Oru they give
    // 16-2-1SelectABoyfriendOruPhase-text and 4-1-1HisNameOru-text. They stay keys here; Profiles
    // looks up the texts.
    const QString key = u"16-2-1SelectABoyfriend%1%2-text"_s, hisKey = u"4-1-1His%2%1-text"_s;
    const auto line = [&](const char *what) { return key.arg(name, QLatin1StringView(what)); };
    const auto his = [&](const char *what) { return hisKey.arg(name, QLatin1StringView(what)); };
    // Number 1 gives sys_01_0001 for the greeting and sys_01_0005 for the confirmation. The zero
    // before the number is fixed, so the pattern suits numbers of one digit.
    const QString sheet = Him::Of(number).TitleVoiceSheet(), voice = u"sys_0%1_000%2"_s;
    return {.color = color,
            .sortOrder = number,
            .imagePrefab = name.toLower(),
            .introMovieFile = u"intropv_0%1"_s.arg(number),
            .displayingVoiceCueSheet = sheet,
            .displayingVoiceCueName = voice.arg(number).arg(1),
            .confirmationVoiceCheSheet = sheet,
            .confirmationVoiceCueName = voice.arg(number).arg(5),
            .bfPhaseText = line("Phase"),
            .japaneseBfName = his("Name"),
            .englishBfName = his("EnglishName"),
            .cvName = his("CvName"),
            .birthday = line("Birthday"),
            .weight = line("Weight"),
            .age = line("Age"),
            .bloodType = line("BloodType"),
            .height = line("Height"),
            .occupation = line("Occupation")};
}

SelectBoyfriendScreenMain::SelectBoyfriendScreenMain(QQuickItem *parent) : ScreenBase(parent)
{
    sortedBoyfriendData = {Profile(1, u"Oru"_s, 0xCF5943), Profile(2, u"Ibe"_s, 0x44659E)};
    // Other methods take his number to be the position plus one, so the numbers must run from 1
    // without a gap.
    std::ranges::sort(sortedBoyfriendData, {}, &BoyfriendData::sortOrder);
}

Task SelectBoyfriendScreenMain::OnConnect(DisplayOption option)
{
    // The music waits for the end of the opening movie, where OnVideoFinishPlaying starts it.
    AutoPlayBGM = false;
    co_await ScreenBase::OnConnect(option);
}

void SelectBoyfriendScreenMain::OnShow()
{
    // Both listeners are in place before Init starts the movie, so an early end or error is not
    // missed.
    qmwManaController->player->OnStatusChange.Add(this, [this](MovieStatus status) { CheckPlayEndStatus(status); });
    SoundManager::Instance()->OnStopPlaying.Add(
        this, [this](const QString &sheet, const QString &cue, Enums::SoundType type) { OnStopPlaying(sheet, cue, type); });
    ScreenBase::OnShow();
    Init();
}

void SelectBoyfriendScreenMain::Init()
{
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    ShowBoyfriend(0);
    PlayOverallIntroVideos();
}

void SelectBoyfriendScreenMain::ShowBoyfriend(int position)
{
    // A position outside the list is ignored, so swiping past either end changes nothing.
    if (position < 0 || position >= int(sortedBoyfriendData.size())) return;
    showingBf = position;
    Look::Guest = position + 1;
    currentCueNumber = 1;
    // The first call comes from Init, just before the opening movie, and makes no sound; his
    // greeting follows when that movie ends.
    if (!std::exchange(firstShow, false)) {
        UIBase::PlaySystemSe(u"05_se_select"_s);
        const BoyfriendData &him = sortedBoyfriendData[showingBf];
        PlayVoice(him.displayingVoiceCueSheet, him.displayingVoiceCueName);
    }
    emit shown();
    emit moodChanged();
}

QVariantList SelectBoyfriendScreenMain::Profiles() const
{
    QVariantList profiles;
    for (const BoyfriendData &him : sortedBoyfriendData) {
        QVariantMap lines{{u"color"_s, him.color}, {u"pictures"_s, him.imagePrefab}};
        const std::pair<QString, QString> texts[] = {{u"phase"_s, him.bfPhaseText},
                                                     {u"name"_s, him.japaneseBfName},
                                                     {u"englishName"_s, him.englishBfName},
                                                     {u"cv"_s, him.cvName},
                                                     {u"birthday"_s, him.birthday},
                                                     {u"weight"_s, him.weight},
                                                     {u"age"_s, him.age},
                                                     {u"bloodType"_s, him.bloodType},
                                                     {u"height"_s, him.height},
                                                     {u"occupation"_s, him.occupation}};
        // The keys are turned into texts at each call, while color and pictures go out as they
        // are.
        for (const auto &[line, key] : texts) lines[line] = Etc::FillTextByKey(key);
        profiles << lines;
    }
    return profiles;
}

// The open question outweighs the rest. Otherwise he is happy if he is the one she said yes to or
// while a voice is playing.
QString SelectBoyfriendScreenMain::Mood() const
{
    if (beingAsked) return u"shy"_s;
    const bool chosen = tempPlayerInfo.BoyfriendNumber == showingBf + 1;
    return chosen || Speaking() ? u"happy"_s : u"normal"_s;
}

// Voices

void SelectBoyfriendScreenMain::PlayVoice(const QString &cueSheet, const QString &cueName)
{
    // Stops what is still playing, so voices do not overlap and the list holds one entry at most.
    StopVoice();
    playingAudioList << cueSheet + u':' + cueName;
    SoundManager::Instance()->Play(cueSheet, cueName, false, 1);
    emit moodChanged();
}

void SelectBoyfriendScreenMain::StopVoice()
{
    // The list is emptied before the first Stop. If that reports back through OnStopPlaying at
    // once, the loop still runs over its own copy.
    for (const QString &playing : std::exchange(playingAudioList, {}))
        SoundManager::Instance()->Stop(playing.section(u':', 0, 0), playing.section(u':', 1));
    emit moodChanged();
}

// The sheet comes without its ending.
void SelectBoyfriendScreenMain::OnStopPlaying(const QString &cueSheet, const QString &cueName, Enums::SoundType type)
{
    if (type != Enums::SoundType::Voice) return;
    // The ending is put back so that the entry matches the one PlayVoice noted. If StopVoice has
    // already cleared it, nothing is removed.
    playingAudioList.removeOne(cueSheet + u".csq.bytes:"_s + cueName);
    emit moodChanged();
}

void SelectBoyfriendScreenMain::PlayIntroVoice()
{
    // Goes round through cues 1 to 4: after the fourth the counter stands at 5 and is set back.
    // Cue 5 is the confirmation and is left out.
    if (currentCueNumber > 4) currentCueNumber = 1;
    PlayVoice(Him::Of(showingBf + 1).TitleVoiceSheet(), u"sys_0%1_000%2"_s.arg(showingBf + 1).arg(currentCueNumber));
    ++currentCueNumber;
}

// Movies

void SelectBoyfriendScreenMain::PlayOverallIntroVideos() { PlayMovie(u"intropv_00"_s, true); }

void SelectBoyfriendScreenMain::PlayIntroMovie() { PlayMovie(sortedBoyfriendData[showingBf].introMovieFile, false); }

// A movie that is missing ends as one that is broken does.
void SelectBoyfriendScreenMain::PlayMovie(const QString &prefix, bool first)
{
    StopVoice();
    // Both flags are set before Play, since OnVideoFinishPlaying ignores an end that comes while
    // moviePlaying is false.
    moviePlaying = true;
    firstIntroBeingPlayed = first;
    emit movieChanged();
    QByteArray movie;
    const auto &films = HttpAssetDownloadManager::Instance()->CachedFileList;
    // Takes the first cached file whose name begins with the prefix; without one the movie stays
    // empty.
    const auto file = std::ranges::find_if(films, [&](const auto &cached) { return cached.FileName.startsWith(prefix); });
    if (file != films.end()) movie = file->DownloadedDataBytes();
    qmwManaController->SetAndPinData(movie);
    qmwManaController->Play();
}

void SelectBoyfriendScreenMain::CheckPlayEndStatus(MovieStatus status)
{
    if (status == MovieStatus::Playing) ScreenBGMPlayer::Instance()->Pause();
    if (status == MovieStatus::PlayEnd || status == MovieStatus::Error) OnVideoFinishPlaying();
}

void SelectBoyfriendScreenMain::OnVideoFinishPlaying()
{
    // A skip calls this directly, and the player may report an end as well. The first call clears
    // the flag, so music and voice are not started twice.
    if (!std::exchange(moviePlaying, false)) return;
    qmwManaController->UnpinData();
    // After the opening movie the music has yet to begin; after one of his it was merely paused
    // and goes on.
    if (std::exchange(firstIntroBeingPlayed, false)) {
        ScreenBGMPlayer::Instance()->Play(false);
        const BoyfriendData &him = sortedBoyfriendData[showingBf];
        PlayVoice(him.displayingVoiceCueSheet, him.displayingVoiceCueName);
    } else {
        ScreenBGMPlayer::Instance()->Resume();
    }
    emit movieChanged();
}

void SelectBoyfriendScreenMain::OnMovieTapped()
{
    // The opening movie cannot be skipped unless the debug tools are on. This branch is also taken
    // when no movie runs, and the status test in RequestBfIntroVideoSkip then ends it.
    if (!firstIntroBeingPlayed) {
        RequestBfIntroVideoSkip();
    } else if (GlobalVariables::ShowDebugTools) {
        ShowMessage(this, u"デバックモードのみスキップできます。"_s);
        qmwManaController->Stop();
        OnVideoFinishPlaying();
    }
}

void SelectBoyfriendScreenMain::RequestBfIntroVideoSkip()
{
    // A paused movie means that the question is already open, so a second tap or the back button
    // does not ask again.
    if (qmwManaController->player->Status() != MovieStatus::Playing || qmwManaController->player->Paused()) return;
    qmwManaController->Pause(true);
    Start([this]() -> Task {
        if (!co_await Ask(this, TextHolder::DoYouWantToSkipMovieText)) {
            qmwManaController->Pause(false);
            co_return;
        }
        // Stop alone is not relied on to report the end; the direct call brings back the music and
        // tells the view.
        qmwManaController->Stop();
        OnVideoFinishPlaying();
    });
}

void SelectBoyfriendScreenMain::ReleaseMovie()
{
    // Unpinned first, because the pinned bytes come from the cached files that are deleted next.
    qmwManaController->UnpinData();
    HttpAssetDownloadManager::Instance()->DeleteAllCacheFiles(false);
}

// Ways out

void SelectBoyfriendScreenMain::OnDestroy()
{
    // ShowBoyfriend set this to his number; it must not outlive the screen.
    Look::Guest = -1;
    ScreenBase::OnDestroy();
}

void SelectBoyfriendScreenMain::OnAndroidBackButtonPressed()
{
    // During one of his movies, back asks about skipping as a tap does. During the opening movie
    // or without a movie it leads to the title.
    if (moviePlaying && !firstIntroBeingPlayed) {
        RequestBfIntroVideoSkip();
        return;
    }
    if (moviePlaying) {
        qmwManaController->Stop();
        // Done directly, since OnVideoFinishPlaying would start music and his greeting on the way
        // out.
        qmwManaController->UnpinData();
    }
    Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
}

void SelectBoyfriendScreenMain::OnConnectionTimedOut(DoneTask doneTask)
{
    // The movie and the cache are let go before the task runs; the task may be empty.
    ReleaseMovie();
    if (doneTask) doneTask();
}

#include "moc_SelectBoyfriendScreenMain.cpp"
