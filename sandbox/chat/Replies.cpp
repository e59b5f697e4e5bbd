#include "sandbox/chat/Replies.h"

#include <algorithm>
#include <cmath>

namespace Sandbox {
using namespace Qt::StringLiterals;

static constexpr size_t Remembered = 100;
static constexpr int LongestTyping = 5; // seconds; nobody likes to wait longer

Replies::Replies(ReplyBook read) : book(std::move(read))
{
    for (const auto *groups : {&book.always, &book.gentle, &book.asleep, &book.normal, &book.yami})
        for (const ReplyGroup &group : *groups)
            if (!group.match.isEmpty()) patterns[group.match] = QRegularExpression(group.match, QRegularExpression::CaseInsensitiveOption);
}

bool Replies::Fits(const ReplyGroup &group, const Moment &moment, bool onlyIfMeant, QString &found) const
{
    if (group.on != moment.on || (group.asked && !moment.asked) || (group.again && !moment.again)) return false;
    if (!group.weather.isEmpty() && group.weather != moment.weather) return false;
    if (!group.day.isEmpty() && group.day != moment.day) return false;
    if (group.from != group.to) {
        const bool after = moment.number >= group.from, before = moment.number < group.to;
        if (!(group.from < group.to ? after && before : after || before)) return false;
    }
    if (group.match.isEmpty()) return !onlyIfMeant || group.again;
    const auto match = patterns[group.match].match(moment.text);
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

struct Source {
    const Array<ReplyGroup> *groups;
    bool onlyIfMeant = false; // leaves out what fits any text
    bool isBorrowed = false;  // a dark word follows
    bool onlyTender = false;  // the first group that fits decides whether this wakes him
};

static std::vector<Source> SourcesOf(const ReplyBook &book, const Moment &moment)
{
    std::vector<Source> sources;
    switch (moment.mood) {
    case Mood::Usual:
        return {{&book.always}, {&book.normal}};
    // He has words of his own for much. For the rest he borrows those of better days and adds a dark one, so that he still
    // hears what she says.
    case Mood::Dark:
        return {{&book.always}, {&book.yami, true}, {&book.normal, true, true}, {&book.yami}, {&book.normal}};
    case Mood::Gentle:
        sources = {{&book.always}, {&book.gentle}};
        break;
    case Mood::Asleep:
        sources = {{&book.always}, {&book.normal, true, false, true}, {&book.asleep}};
        break;
    case Mood::Away:
        return {{&book.always}};
    }
    if (!moment.onlyIfMeant) sources.push_back({&book.normal}); // what is on a stamp must not find a joke there
    return sources;
}

Words Replies::Choose(const Moment &moment, Array<int32_t> &said, std::mt19937 &random) const
{
    for (const Source &source : SourcesOf(book, moment)) {
        for (const ReplyGroup &group : *source.groups) {
            QString found;
            if (!Fits(group, moment, moment.onlyIfMeant || source.onlyIfMeant, found)) continue;
            if (source.onlyTender && !group.tender) break;
            const auto *line = Fresh(group, said, random);
            if (!line) continue;
            Words words{{}, &group, found, source.groups == &book.asleep};
            for (QString part : *line) words.parts << part.replace("{1}"_L1, found);
            const auto messages =
                std::count_if(words.parts.begin(), words.parts.end(), [](auto &part) { return !part.startsWith("wait "_L1); });
            if (source.isBorrowed && !group.tender && messages < 3)
                words.parts += Choose({.on = u"aside"_s, .mood = Mood::Dark}, said, random).parts;
            said.push_back(Mark(*line));
            if (said.size() > Remembered) said.erase(said.begin());
            return words;
        }
    }
    return {};
}

int Replies::TypingTime(const QString &text) const
{
    return std::clamp(int(std::lround(float(text.size()) / std::max(book.typing, 1.f))), 1, LongestTyping);
}

} // namespace Sandbox
