/*
 * Runs a chapter as one coroutine. StartGame resets the state and starts Play, which walks the
 * chapter's lines with the index `at` and sleeps inside pages, choices, pauses and commands.
 * Touches do not move `at` themselves: Tap and Choose leave their mark in `typed`, `turned`,
 * `skip` and `chosen`, and the waiting conditions read these. Changes of the stage are told by
 * signals, and both ways out of a run, Play's own and EndScenario, lead through Finish.
 */
#include "engine/story/ScenarioEngine.h"

#include "engine/core/FrameLoop.h"

using namespace Qt::StringLiterals;

static const QString Bgm = u"Bgm"_s, Ambience = u"Ambience"_s, Voice = u"Voice"_s, Se = u"Se"_s;

void ScenarioEngine::StartGame(Chapter given, QHash<QString, Chapter::Parameter> values, const QByteArray &savedPlace)
{
    // Comes before the new values go in, so that listeners of OnEnded still find the old story's
    // parameters.
    EndScenario(true);
    chapter = std::move(given);
    parameters = std::move(values);
    running = true;
    forcedEnd = begun = playedToItsEnd = false;
    at = 0;
    // Set before runChanged, because OpeningPictures then counts all the pictures: a saved place
    // may lie anywhere in the chapter.
    resumes = !savedPlace.isEmpty();
    ClearStage();
    log.clear();
    SetStatus(Default);
    SetAutoPage(false);
    SetSkip(false);
    SetHeld(false);
    emit runChanged();
    emit runningChanged();
    task = Start([this, savedPlace] { return Play(savedPlace); });
}

void ScenarioEngine::ClearStage()
{
    scene = transition = still = who = name = text = QString();
    mood = u"normal"_s;
    figures.clear();
    choices.clear();
    typed = 1;
    emit stageChanged();
    emit pageChanged();
    emit choicesChanged();
}

void ScenarioEngine::EndScenario(bool forced)
{
    if (!running) return;
    // Stopped first, or Play could run on and reach Finish a second time.
    task.Stop();
    Finish(forced);
}

void ScenarioEngine::Finish(bool forced)
{
    running = loading = false;
    forcedEnd = forced;
    SetSkip(false);
    // A task stopped inside Pause does not get to clear this itself.
    SetPausing(false);
    if (Sound) Sound->StopAll(.8);
    choices.clear();
    emit choicesChanged();
    emit runningChanged();
    OnEnded();
}

void ScenarioEngine::SetParameter(const QString &key, const QString &value)
{
    // Only parameters that exist are changed. A page that already stands keeps the old text, since
    // ShowPage fills it in once.
    if (const auto found = parameters.find(key); found != parameters.end()) found->Text = value;
}

void ScenarioEngine::SetParameter(const QString &key, bool value)
{
    if (const auto found = parameters.find(key); found != parameters.end()) found->Flag = value;
}

Task ScenarioEngine::Play(QByteArray savedPlace)
{
    using Kind = Chapter::Kind;
    loading = true;
    if (LoadFiles) co_await LoadFiles(chapter);
    if (OpenUi && !co_await OpenUi()) {
        Finish(true);
        co_return;
    }
    co_await NextFrame();
    loading = false;
    OnRunStarted();
    // The result can be ignored: a place that does not fit leaves `at` at 0, and the story plays
    // from its start.
    if (!savedPlace.isEmpty()) ReadSaveData(savedPlace);

    for (begun = true; at < chapter.Lines.size(); ++at) {
        // The reference holds across the waits, as `chapter` is replaced only in StartGame, which
        // stops this task first.
        const Chapter::Line &line = chapter.Lines[at];
        QString next;
        switch (line.What) {
        case Kind::Page:
            // With a choice right behind it, the page ends without a tap once it is typed out, and
            // its voice is not cut off.
            co_await ShowPage(line, at + 1 < chapter.Lines.size() && chapter.Lines[at + 1].What == Kind::Choice);
            break;
        case Kind::Choice:
            next = co_await AskChoice();
            break;
        case Kind::Jump:
            next = line.Target;
            break;
        case Kind::If:
            if (parameters.value(line.Name).Flag) next = line.Target;
            break;
        case Kind::Scene:
        case Kind::Still:
            ShowPicture(line);
            if (transition != "cut"_L1) co_await Pause(.5);
            break;
        case Kind::Mood:
            mood = line.Name;
            emit stageChanged();
            break;
        case Kind::Enter:
            Enter(line);
            break;
        case Kind::Leave:
            figures.removeIf([&](const QVariant &figure) { return figure.toMap().value(u"who"_s) == line.Who; });
            emit stageChanged();
            break;
        case Kind::Music:
        case Kind::Ambience:
        case Kind::Sound:
            PlaySound(line);
            break;
        case Kind::Wait:
            co_await Pause(line.Seconds);
            break;
        case Kind::Command:
            if (OnDoCommand) co_await OnDoCommand(line.Name);
            break;
        case Kind::End:
            break;
        }
        if (line.What == Kind::End) break;
        // One less, because the loop adds one: a label at 12 sets 11. Index 0 wraps to the largest
        // size_t and back to 0. An unknown label counts as the end of the lines, so the story ends
        // there as played.
        if (!next.isEmpty()) at = size_t(chapter.Labels.value(next, int(chapter.Lines.size()))) - 1;
    }
    // Set before Finish, whose runningChanged also announces this property.
    playedToItsEnd = true;
    Finish(false);
}

// A tap ends it.
Task ScenarioEngine::Pause(double seconds)
{
    // A tap left over from the page before must not cut the pause short.
    turned = false;
    const double end = FrameLoop::Get().GameTime() + seconds;
    SetPausing(true);
    co_await Until([this, end] { return turned || skip || FrameLoop::Get().GameTime() >= end; });
    SetPausing(false);
}

void ScenarioEngine::SetPausing(bool on)
{
    if (std::exchange(pausing, on) != on) emit pausingChanged();
}

void ScenarioEngine::ShowPicture(const Chapter::Line &line)
{
    const bool opens = scene.isEmpty() && still.isEmpty(); // nothing to fade from, and she has waited enough
    transition = opens ? u"cut"_s : line.Place;
    if (line.What == Chapter::Kind::Still) {
        still = line.Name == "off"_L1 ? QString() : line.Name;
    } else {
        // Its light is there with it.
        const auto *next = at + 1 < chapter.Lines.size() ? &chapter.Lines[at + 1] : nullptr;
        scene = line.Name;
        still.clear();
        // Looks one line ahead so that a mood given right after the scene comes with the same
        // signal, not after Play's half second of pause. Without one the light returns to normal.
        mood = next && next->What == Chapter::Kind::Mood ? next->Name : u"normal"_s;
        figures.clear();
        if (Sound) Sound->Stop(Ambience, Ambience, .5);
    }
    who = name = text = QString();
    emit stageChanged();
    emit pageChanged();
}

void ScenarioEngine::Enter(const Chapter::Line &line)
{
    const QVariantMap figure{{u"who"_s, line.Who},
                             {u"pose"_s, line.Name},
                             {u"place"_s, line.Place},
                             {u"picture"_s, Chapter::PictureOf(line.What, line.Name, line.Who)}};
    // One figure for each person: entering again swaps it in place, so the order of the figures
    // holds.
    for (QVariant &there : figures)
        if (there.toMap().value(u"who"_s) == line.Who) {
            there = figure;
            emit stageChanged();
            return;
        }
    figures << figure;
    emit stageChanged();
}

void ScenarioEngine::Pose(const QString &someone, const QString &pose)
{
    for (QVariant &there : figures) {
        QVariantMap figure = there.toMap();
        if (figure.value(u"who"_s) != someone || figure.value(u"pose"_s) == pose) continue;
        figure[u"pose"_s] = pose;
        figure[u"picture"_s] = Chapter::PictureOf(Chapter::Kind::Page, pose, someone);
        there = figure;
        emit stageChanged();
    }
}

// Voices and effects sound once and without a fade; music and ambience loop and fade over half a
// second. Sound must be set, which the callers check.
void ScenarioEngine::Hear(const QString &group, const QString &label, const Chapter::Line &line)
{
    const bool once = group == Voice || group == Se;
    const QString cue = group == Voice ? line.Voice : line.Name;
    const SoundRequest request{.CueSheet = Chapter::SheetOf(line.What, cue),
                               .CueName = cue,
                               .Mode = once ? group == Voice ? SoundRequest::PlayMode::Replay : SoundRequest::PlayMode::Add
                                            : SoundRequest::PlayMode::NotPlaySame,
                               .Loop = !once,
                               .Volume = Sound->PlayVolume ? Sound->PlayVolume(group) : 1,
                               .Tag = group == Voice ? label : QString()};
    Sound->Play(group, label, request, once ? 0 : .5, once ? 0 : .5);
}

void ScenarioEngine::PlaySound(const Chapter::Line &line)
{
    // Skipping drops only effects; music and ambience still change, so the right ones sound when
    // it stops.
    if (!Sound || (skip && line.What == Chapter::Kind::Sound)) return;
    const QString group = line.What == Chapter::Kind::Music ? Bgm : line.What == Chapter::Kind::Ambience ? Ambience : Se;
    if (line.Name == "off"_L1)
        Sound->Stop(group, group, .5);
    else
        Hear(group, group == Se ? line.Name : group, line);
}

void ScenarioEngine::Tap()
{
    if (!running || loading) return;
    SetSkip(false);
    if (status == HideMessageWindow) return SetStatus(Default);
    if (status != Default || !choices.isEmpty()) return;
    if (typed < 1) {
        typed = 1;
        emit typedChanged();
    } else {
        turned = true;
    }
}

void ScenarioEngine::Choose(int index)
{
    // AskChoice uses the index unchecked for its texts and labels. The first answer counts: a
    // second one before it wakes finds `chosen` set.
    if (index < 0 || index >= choices.size() || chosen >= 0 || status != Default) return;
    chosen = index;
}

void ScenarioEngine::SayAgain(const QString &speaker, const QString &voice)
{
    if (Sound && !voice.isEmpty()) Hear(Voice, speaker, {.What = Chapter::Kind::Page, .Voice = voice});
}

void ScenarioEngine::SetStatus(UiStatus now)
{
    // Skipping turns pages whatever the status is, so the story would run on behind the log.
    if (now == Backlog || now == HideMessageWindow) SetSkip(false);
    if (std::exchange(status, now) != now) emit uiStatusChanged();
}

void ScenarioEngine::SetAutoPage(bool on)
{
    if (std::exchange(autoPage, on) != on) emit configChanged();
}

void ScenarioEngine::SetSkip(bool on)
{
    if (std::exchange(skip, on) != on) emit configChanged();
}

// While held, letters stand still and no page ends, even when skipping. Pause and AskChoice do not
// look at it.
void ScenarioEngine::SetHeld(bool on)
{
    if (std::exchange(held, on) != on) emit configChanged();
}

void ScenarioEngine::MuteMusicAndEffects(bool on)
{
    if (!Sound) return;
    for (const QString &group : {Bgm, Ambience, Se}) Sound->SetMasterVolume(group, on ? 0 : 1);
}

void ScenarioEngine::MuteVoice(bool on)
{
    if (Sound) Sound->SetMasterVolume(Voice, on ? 0 : 1);
}

void ScenarioEngine::SetMultiVoice(bool on)
{
    if (Sound) Sound->SetMultiPlay(Voice, on);
}

#include "moc_ScenarioEngine.cpp"
