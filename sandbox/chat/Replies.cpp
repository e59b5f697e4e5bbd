#include "sandbox/chat/Replies.h"

#include <algorithm>
#include <cmath>

namespace Sandbox {
using namespace Qt::StringLiterals;

static constexpr size_t Remembered = 100;
static constexpr int LongestTyping = 5; // seconds; nobody likes to wait longer

Replies::Replies(ReplyBook read) : book(std::move(read))
{
    for (const auto *groups : {&book.always, &book.normal, &book.yami})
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

QStringList Replies::Choose(const Moment &moment, Array<int32_t> &said, std::mt19937 &random) const
{
    struct Source {
        const Array<ReplyGroup> *groups;
        bool onlyIfMeant = false;
        bool isBorrowed = false;
    };
    std::vector<Source> sources{{&book.always}};
    // In his dark mood he has words of his own for much. For the rest he borrows those of better days and adds a dark one,
    // so that he still hears what she says.
    if (moment.isYami && moment.on == "message"_L1) {
        sources.push_back({&book.yami, true});
        sources.push_back({&book.normal, true, true});
    }
    if (moment.isYami) sources.push_back({&book.yami});
    sources.push_back({&book.normal});

    for (const Source &source : sources) {
        for (const ReplyGroup &group : *source.groups) {
            QString found;
            const bool fits = Fits(group, moment, moment.onlyIfMeant || source.onlyIfMeant, found);
            const auto *line = fits ? Fresh(group, said, random) : nullptr;
            if (!line) continue;
            QStringList parts;
            for (QString part : *line) parts << part.replace("{1}"_L1, found);
            const auto messages = std::count_if(parts.begin(), parts.end(), [](auto &part) { return !part.startsWith("wait "_L1); });
            if (source.isBorrowed && !group.tender && messages < 3) parts += Choose({.on = u"aside"_s, .isYami = true}, said, random);
            said.push_back(Mark(*line));
            if (said.size() > Remembered) said.erase(said.begin());
            return parts;
        }
    }
    return {};
}

int Replies::TypingTime(const QString &text) const
{
    return std::clamp(int(std::lround(float(text.size()) / std::max(book.typing, 1.f))), 1, LongestTyping);
}

} // namespace Sandbox
