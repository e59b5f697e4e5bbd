// The pages of a story: what is said, letter by letter, and what she answers.
#include "engine/core/FrameLoop.h"
#include "engine/story/ScenarioEngine.h"

using namespace Qt::StringLiterals;

static constexpr double LettersPerSecond = 36; // at full speed
static constexpr double SkipTime = .07;        // a page while she skips
static constexpr int LogLength = 200;
static const QString Voice = u"Voice"_s;

Task ScenarioEngine::ShowPage(const Chapter::Line &line, bool asks)
{
    if (!line.Name.isEmpty()) Pose(line.Who, line.Name);
    who = line.Who;
    name = Chapter::Filled(chapter.Names.value(line.Who), parameters);
    text = Chapter::Filled(line.Text, parameters);
    log << QVariantMap{{u"who"_s, who}, {u"name"_s, name}, {u"text"_s, text}, {u"voice"_s, line.Voice}};
    if (log.size() > LogLength) log.removeFirst();
    typed = readFor = breath = 0;
    turned = false;
    emit typedChanged();
    emit pageChanged();
    const QString speaker = line.Who;
    if (Sound && !line.Voice.isEmpty() && !skip) Hear(Voice, speaker, line);
    OnPage();
    const double shown = FrameLoop::Get().GameTime();
    co_await Until([this, speaker, asks, shown] {
        if (held) return false;
        if (skip) return FrameLoop::Get().GameTime() >= shown + SkipTime;
        if (typed < 1 || status != Default) return false;
        // By itself it waits for the voice, and for a reader's eyes.
        const double read = 1.2 + double(text.size()) * .05;
        return turned || asks || (autoPage && readFor > read && !(Sound && Sound->IsPlaying(Voice, speaker)));
    });
    if (Sound && !line.Voice.isEmpty() && !asks) Sound->Stop(Voice, speaker, .1);
}

// The page before it stays, and he may finish what he says.
TaskOf<QString> ScenarioEngine::AskChoice()
{
    const QString speaker = who;
    std::vector<QString> targets;
    SetSkip(false);
    chosen = -1;
    choices.clear();
    for (size_t i = at; i < chapter.Lines.size() && chapter.Lines[i].What == Chapter::Kind::Choice; ++i) {
        choices << Chapter::Filled(chapter.Lines[i].Text, parameters);
        targets.push_back(chapter.Lines[i].Target);
    }
    emit choicesChanged();
    co_await Until([this] { return chosen >= 0; });
    if (Sound) Sound->Stop(Voice, speaker, .1);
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
    if (!running || loading) return;
    const double step = FrameLoop::Get().DeltaTime();
    FollowVoice(step);
    if (held || status == Backlog || status == HideMessageWindow) return;
    if (typed < 1)
        Type(step);
    else
        readFor += step;
}

// Letter by letter, with a breath after each part of a sentence.
void ScenarioEngine::Type(double step)
{
    breath -= step;
    if (breath > 0 && !skip) return;
    const double all = double(std::max<qsizetype>(1, text.size())), before = typed * all;
    double letters = skip ? all : before + step * LettersPerSecond * messageSpeed;
    // What stands there counts as whole letters: a hair less, and it would pause at the same stop for ever.
    for (auto i = qsizetype(before + 1e-6); i < std::min(qsizetype(letters), text.size() - 1) && !skip; ++i) {
        const bool comma = text[i] == u'、', stop = u"。！？…"_s.contains(text[i]) && !u"。！？…」"_s.contains(text[i + 1]);
        if (!comma && !stop) continue;
        letters = double(i + 1);
        breath = (comma ? .09 : .2) / messageSpeed;
        break;
    }
    typed = std::min(1., letters / all);
    emit typedChanged();
}

void ScenarioEngine::FollowVoice(double step)
{
    const double now = Sound ? std::min(1., double(Sound->GetSamplesVolume(Voice, who)) * 4) : 0;
    const double level = voiceLevel + (now - voiceLevel) * std::min(1., step * 14);
    if (std::abs(level - voiceLevel) < .004 && (now > 0 || voiceLevel == 0)) return;
    voiceLevel = level < .01 && now == 0 ? 0 : level;
    emit voiceLevelChanged();
}
