#include "sandbox/chat/Replies.h"

#include <algorithm>
#include <cmath>

namespace Sandbox {
using namespace Qt::StringLiterals;

static constexpr size_t Remembered = 100;
static constexpr int LongestTyping = 5; // seconds; nobody likes to wait longer

static QString Spelt(QString pattern, const ReplyBook &book)
{
    for (const ReplyWords &words : book.words) pattern.replace(u'<' + words.id + u'>', u"(?:"_s + words.match + u')');
    return pattern;
}

Replies::Replies(ReplyBook read, Ears hears) : book(std::move(read)), ears(std::move(hears))
{
    for (const auto *groups : {&book.always, &book.gentle, &book.asleep, &book.normal, &book.yami})
        for (const ReplyGroup &group : *groups)
            for (const QString &words : {group.match, group.serious, group.after})
                if (!words.isEmpty()) patterns[words] = QRegularExpression(Spelt(words, book), QRegularExpression::CaseInsensitiveOption);
}

// `weight` tells what his ears make of her words; Light when only what she writes counts.
bool Replies::Fits(const ReplyGroup &group, const Moment &moment, Weight weight, bool onlyIfMeant, QString &found) const
{
    if (group.on != moment.on || (group.asked && !moment.asked) || (group.again && !moment.again)) return false;
    if (!group.weather.isEmpty() && group.weather != moment.weather) return false;
    if (!group.day.isEmpty() && group.day != moment.day) return false;
    if (onlyIfMeant && group.vague) return false;
    if (group.from != group.to) {
        const bool after = moment.number >= group.from, before = moment.number < group.to;
        if (!(group.from < group.to ? after && before : after || before)) return false;
    }
    const bool byEar = weight != Weight::Light;
    if (byEar && group.grave) return weight == Weight::Grave;
    const QString &words = byEar ? group.serious : group.match;
    if (words.isEmpty()) return !byEar && !group.grave && group.serious.isEmpty() && (!onlyIfMeant || group.again);
    const auto match = patterns[words].match(moment.text);
    found = match.captured(1).trimmed();
    return match.hasMatch();
}

static int32_t Mark(const Array<QString> &line)
{
    QByteArray text;
    for (const QString &part : line) text += part.toUtf8() + '\n';
    return qChecksum(text);
}

// Of the lines that he has not said lately, any; when he has said them all, one of those that are longest ago.
static const Array<QString> *Fresh(const ReplyGroup &group, const Array<int32_t> &said, std::mt19937 &random)
{
    std::vector<std::pair<ptrdiff_t, const Array<QString> *>> lines; // when he said it, -1 = not that he knew
    for (const auto &line : group.lines) {
        const auto last = std::find(said.Rows().rbegin(), said.Rows().rend(), Mark(line));
        const ptrdiff_t when = said.Rows().rend() - last - 1;
        if (said.empty() || when + 1 != ptrdiff_t(said.size())) lines.push_back({when, &line});
    }
    if (lines.empty()) return nullptr;
    std::sort(lines.begin(), lines.end());
    size_t choice = size_t(std::count_if(lines.begin(), lines.end(), [](auto &line) { return line.first < 0; }));
    if (!choice) choice = (lines.size() + 1) / 2;
    return lines[random() % choice].second;
}

QString Replies::LastWords(const Array<int32_t> &said) const
{
    for (const auto *groups : {&book.normal, &book.yami, &book.gentle, &book.always, &book.asleep})
        for (const ReplyGroup &group : *groups)
            for (const auto &line : group.lines)
                if (!said.empty() && Mark(line) == said.back()) return QStringList(line.begin(), line.end()).join(u' ');
    return {};
}

struct Source {
    const Array<ReplyGroup> *groups;
    bool onlyIfMeant = false; // leaves out what fits any text
    bool isBorrowed = false;  // a dark word follows
    bool wakesHim = false;    // the first group that fits decides: only if it is tender
    bool onlyTender = false;  // leaves out what jokes
    bool byEar = false;       // what she means counts, not only what she writes
};

static std::vector<Source> SourcesOf(const ReplyBook &book, const Moment &moment, Weight weight, bool isDeaf)
{
    std::vector<Source> sources{{&book.always}};
    if (isDeaf) sources.push_back({.groups = &book.always, .byEar = true}); // he rather listens once too often
    if (weight != Weight::Light) {
        sources.push_back({.groups = &book.always, .byEar = true});
        const bool isDark = moment.mood == Mood::Dark;
        if (isDark || moment.mood == Mood::Usual || moment.mood == Mood::Asleep) {
            if (isDark) sources.push_back({.groups = &book.yami, .onlyIfMeant = true, .onlyTender = true});
            sources.push_back({.groups = &book.normal, .onlyIfMeant = true, .onlyTender = true});
            sources.push_back({.groups = isDark ? &book.yami : &book.normal, .byEar = true});
            return sources;
        }
    }
    const auto then = [&](std::initializer_list<Source> more) { sources.insert(sources.end(), more); };
    switch (moment.mood) {
    case Mood::Usual:
        then({{&book.normal}});
        return sources;
    // He has words of his own for much. For the rest he borrows those of better days and adds a dark one, so that he still
    // hears what she says.
    case Mood::Dark:
        then({{&book.yami, true}, {&book.normal, true, true}, {&book.yami}, {&book.normal}});
        return sources;
    case Mood::Gentle:
        then({{&book.gentle}});
        break;
    case Mood::Asleep:
        then({{&book.normal, true, false, true}, {&book.asleep}});
        break;
    case Mood::Away:
        return sources;
    }
    if (!moment.onlyIfMeant) sources.push_back({&book.normal}); // what is on a stamp must not find a joke there
    return sources;
}

Words Replies::Choose(const Moment &moment, Array<int32_t> &said, std::mt19937 &random) const
{
    const Weight weight = moment.on == "message"_L1 ? ears.Hear(moment.text) : Weight::Light;
    for (const Source &source : SourcesOf(book, moment, weight, !ears.Works())) {
        for (const ReplyGroup &group : *source.groups) {
            QString found;
            const bool onlyIfMeant = moment.onlyIfMeant || source.onlyIfMeant;
            if (!Fits(group, moment, source.byEar ? std::max(weight, Weight::Sad) : Weight::Light, onlyIfMeant, found)) continue;
            if (!group.after.isEmpty() && !patterns[group.after].match(LastWords(said)).hasMatch()) continue;
            if (source.onlyTender && !group.tender) continue;
            if (source.wakesHim && !group.tender) break;
            const auto *line = Fresh(group, said, random);
            if (!line) continue;
            Words reply{{}, &group, found, source.groups == &book.asleep};
            for (QString part : *line) reply.parts << part.replace("{1}"_L1, found);
            const auto messages =
                std::count_if(reply.parts.begin(), reply.parts.end(), [](auto &part) { return !part.startsWith("wait "_L1); });
            if (source.isBorrowed && !group.tender && messages < 3)
                reply.parts += Choose({.on = u"aside"_s, .mood = Mood::Dark}, said, random).parts;
            said.push_back(Mark(*line));
            if (said.size() > Remembered) said.erase(said.begin());
            return reply;
        }
    }
    return {};
}

int Replies::TypingTime(const QString &text) const
{
    return std::clamp(int(std::lround(float(text.size()) / std::max(book.typing, 1.f))), 1, LongestTyping);
}

} // namespace Sandbox
