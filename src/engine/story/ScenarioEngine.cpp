#include "engine/story/ScenarioEngine.h"

#include "engine/core/FrameLoop.h"

using namespace Qt::StringLiterals;

static constexpr double LettersPerSecond = 36; // at full speed
static constexpr int LogLength = 200;
static const QString Bgm = u"Bgm"_s, Ambience = u"Ambience"_s, Voice = u"Voice"_s, Se = u"Se"_s;

void ScenarioEngine::StartGame(Chapter given, QHash<QString, Chapter::Parameter> values)
{
    EndScenario(true);
    chapter = std::move(given);
    parameters = std::move(values);
    running = true;
    forcedEnd = false;
    ClearStage();
    log.clear();
    SetStatus(Default);
    SetAutoPage(false);
    skip = false;
    task = Start([this] { return Play(); });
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
    task.Stop();
    Finish(forced);
}

void ScenarioEngine::Finish(bool forced)
{
    running = loading = false;
    forcedEnd = forced;
    if (Sound) Sound->StopAll(.5);
    choices.clear();
    emit choicesChanged();
    OnEnded();
}

void ScenarioEngine::SetParameter(const QString &key, const QString &value)
{
    if (const auto found = parameters.find(key); found != parameters.end()) found->Text = value;
}

void ScenarioEngine::SetParameter(const QString &key, bool value)
{
    if (const auto found = parameters.find(key); found != parameters.end()) found->Flag = value;
}

Task ScenarioEngine::Play()
{
    using Kind = Chapter::Kind;
    loading = true;
    if (LoadFiles) co_await LoadFiles(chapter);
    OnOpenUi();
    co_await NextFrame();
    loading = false;
    OnRunStarted();

    for (size_t at = 0; at < chapter.Lines.size(); ++at) {
        const Chapter::Line &line = chapter.Lines[at];
        QString next;
        switch (line.What) {
        case Kind::Page:
            co_await ShowPage(line);
            break;
        case Kind::Choice:
            next = co_await AskChoice(at);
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
            if (line.Place != "cut"_L1) co_await Pause(.5);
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
            at = chapter.Lines.size();
            break;
        }
        if (line.What == Kind::End) break;
        if (!next.isEmpty()) at = size_t(chapter.Labels.value(next, int(chapter.Lines.size()))) - 1;
    }
    Finish(false);
}

// A tap ends it.
Task ScenarioEngine::Pause(double seconds)
{
    turned = false;
    const double end = FrameLoop::Get().GameTime() + seconds;
    co_await Until([this, end] { return turned || skip || FrameLoop::Get().GameTime() >= end; });
}

void ScenarioEngine::ShowPicture(const Chapter::Line &line)
{
    transition = line.Place;
    if (line.What == Chapter::Kind::Still) {
        still = line.Name == "off"_L1 ? QString() : line.Name;
    } else {
        scene = line.Name;
        still.clear();
        mood = u"normal"_s;
        figures.clear();
        if (Sound) Sound->Stop(Ambience, Ambience, .5);
    }
    who = name = text = QString();
    emit stageChanged();
    emit pageChanged();
}

void ScenarioEngine::Enter(const Chapter::Line &line)
{
    const QVariantMap figure{{u"who"_s, line.Who}, {u"pose"_s, line.Name}, {u"place"_s, line.Place}};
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
        there = figure;
        emit stageChanged();
    }
}

void ScenarioEngine::Hear(const QString &group, const QString &label, const Chapter::Line &line)
{
    const bool once = group == Voice || group == Se;
    const QString cue = group == Voice ? line.Voice : line.Name;
    const SoundRequest request{.CueSheet = Chapter::SheetOf(line.What, cue),
                               .CueName = cue,
                               .Mode = once ? group == Voice ? SoundRequest::PlayMode::Replay : SoundRequest::PlayMode::Add
                                            : SoundRequest::PlayMode::NotPlaySame,
                               .Loop = !once,
                               .Tag = group == Voice ? label : QString()};
    Sound->Play(group, label, request, once ? 0 : .5, once ? 0 : .5);
}

void ScenarioEngine::PlaySound(const Chapter::Line &line)
{
    if (!Sound || (skip && line.What == Chapter::Kind::Sound)) return;
    const QString group = line.What == Chapter::Kind::Music ? Bgm : line.What == Chapter::Kind::Ambience ? Ambience : Se;
    if (line.Name == "off"_L1)
        Sound->Stop(group, group, .5);
    else
        Hear(group, group == Se ? line.Name : group, line);
}

Task ScenarioEngine::ShowPage(const Chapter::Line &line)
{
    if (!line.Name.isEmpty()) Pose(line.Who, line.Name);
    who = line.Who;
    name = Chapter::Filled(chapter.Names.value(line.Who), parameters);
    text = Chapter::Filled(line.Text, parameters);
    log << QVariantMap{{u"who"_s, who}, {u"name"_s, name}, {u"text"_s, text}, {u"voice"_s, line.Voice}};
    if (log.size() > LogLength) log.removeFirst();
    typed = readFor = 0;
    turned = false;
    emit pageChanged();
    emit typedChanged();
    const QString speaker = line.Who;
    if (Sound && !line.Voice.isEmpty() && !skip) Hear(Voice, speaker, line);
    co_await Until([this, speaker] {
        if (skip) return true;
        if (typed < 1 || status != Default) return false;
        // By itself it waits for the voice, and for a reader's eyes.
        const double read = 1.2 + double(text.size()) * .05;
        return turned || (autoPage && readFor > read && !(Sound && Sound->IsPlaying(Voice, speaker)));
    });
    if (Sound && !line.Voice.isEmpty()) Sound->Stop(Voice, speaker, .1);
}

TaskOf<QString> ScenarioEngine::AskChoice(size_t &at)
{
    std::vector<QString> targets;
    skip = false;
    chosen = -1;
    choices.clear();
    for (; at < chapter.Lines.size() && chapter.Lines[at].What == Chapter::Kind::Choice; ++at) {
        choices << Chapter::Filled(chapter.Lines[at].Text, parameters);
        targets.push_back(chapter.Lines[at].Target);
    }
    --at;
    emit choicesChanged();
    co_await Until([this] { return chosen >= 0; });
    log << QVariantMap{{u"who"_s, u"you"_s},
                       {u"name"_s, Chapter::Filled(chapter.Names.value(u"you"_s), parameters)},
                       {u"text"_s, choices[chosen]},
                       {u"voice"_s, QString()}};
    choices.clear();
    emit choicesChanged();
    co_return targets[size_t(chosen)];
}

void ScenarioEngine::OnUpdate()
{
    if (!running || status == Backlog || status == HideMessageWindow) return;
    const double step = FrameLoop::Get().DeltaTime();
    if (typed < 1) {
        typed = std::min(1., typed + step * LettersPerSecond * messageSpeed / double(std::max<qsizetype>(1, text.size())));
        emit typedChanged();
    } else {
        readFor += step;
    }
}

void ScenarioEngine::Tap()
{
    if (!running || loading) return;
    skip = false;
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
    if (index < 0 || index >= choices.size() || chosen >= 0 || status != Default) return;
    chosen = index;
    OnSound(u"choice"_s);
}

void ScenarioEngine::SetStatus(UiStatus now)
{
    if (now == Backlog || now == HideMessageWindow) skip = false;
    if (std::exchange(status, now) != now) emit uiStatusChanged();
}

void ScenarioEngine::SetAutoPage(bool on)
{
    if (std::exchange(autoPage, on) != on) emit configChanged();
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
