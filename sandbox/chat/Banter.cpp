#include "sandbox/chat/Banter.h"
#include "sandbox/chat/Replies.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Sandbox {
using namespace Qt::StringLiterals;

static constexpr float Near = 0.5f;
static constexpr size_t MostNear = 5;
static constexpr int Many = 24; // answers below his words
static constexpr float Unproven = 0.5f;
static constexpr float Unit = 127; // of a part of a place

static constexpr QByteArrayView Subject = "* "; // before a group of replies, in place of his words

// "	her words / the same in other words => his answer"; a * before it: holds anywhere
static Banter::Answer Read(const QByteArray &row)
{
    const QStringList sides = QString::fromUtf8(row).split(" => "_L1);
    return {sides[0].split(" / "_L1), sides.value(1).split(" / "_L1), {}};
}

// His words without the pauses.
QByteArray Banter::KeyOf(const QStringList &his)
{
    static const QRegularExpression words(u"^(?!wait )"_s);
    return his.filter(words).join(" / "_L1).toUtf8();
}

// A damaged file may end within a line.
Banter::Banter(const QByteArray &read, const QByteArray &places, const QByteArray &judged)
    : text(read.first(read.lastIndexOf('\n') + 1)), places(places)
{
    for (qsizetype at = 0, end; at < text.size(); at = end) {
        const qsizetype begin = text.indexOf('\n', at) + 1;
        int answers = 0;
        for (end = begin; end < text.size() && text[end] == '\t'; ++answers) {
            const qsizetype next = text.indexOf('\n', end) + 1;
            if (text[end + 1] == '*') {
                Answer &answer = anywhere.emplace_back(Read(text.sliced(end + 2, next - end - 3)));
                const QByteArray heading = text.sliced(at, begin - at - 1);
                if (heading.startsWith(Subject)) answer.subject = QString::fromUtf8(heading.sliced(Subject.size()));
                const int number = int(anywhere.size()) - 1;
                numbers.insert(numbers.end(), size_t(answer.hers.size()), number);
                marks.insert(Mark(answer.his), number);
            }
            end = next;
        }
        parts.insert(text.sliced(at, begin - at - 1), {begin, end, answers});
    }
    for (const QByteArray &row : judged.split('\n')) // "mark	his words"
        if (const qsizetype tab = row.indexOf('\t'); tab > 0) proven.insert(row.sliced(tab + 1), row.first(tab).toFloat());
}

std::vector<Banter::Answer> Banter::To(const QStringList &his) const { return Below(KeyOf(his)); }

float Banter::Leads(const QStringList &his) const { return std::min(1.f, float(parts.value(KeyOf(his)).answers) / Many); }

float Banter::Proven(const QStringList &his) const { return proven.value(KeyOf(his), Unproven); }

std::vector<Banter::Answer> Banter::About(const QString &group) const { return Below(Subject.toByteArray() + group.toUtf8()); }

std::vector<Banter::Answer> Banter::Below(const QByteArray &heading) const
{
    const auto [begin, end, number] = parts.value(heading);
    const bool isSubject = heading.startsWith(Subject); // then what holds anywhere is found by itself
    std::vector<Answer> answers;
    for (qsizetype at = begin, next; at < end; at = next) {
        next = text.indexOf('\n', at) + 1;
        const bool holdsAnywhere = text[at + 1] == '*';
        if (!isSubject || !holdsAnywhere) answers.push_back(Read(text.sliced(at + 1 + holdsAnywhere, next - at - 2 - holdsAnywhere)));
    }
    return answers;
}

std::vector<int> Banter::Nearest(const std::vector<float> &place) const
{
    std::vector<signed char> here(place.size());
    std::ranges::transform(place, here.begin(), [](float part) { return static_cast<signed char>(std::lround(part * Unit)); });
    if (size_t(places.size()) != numbers.size() * here.size()) return {};
    const auto *there = reinterpret_cast<const signed char *>(places.data());
    std::vector<std::pair<int, int>> near;
    for (size_t i = 0; i < numbers.size(); ++i)
        if (const int nearness = std::inner_product(here.begin(), here.end(), there + i * here.size(), 0); nearness > Near * Unit * Unit)
            near.emplace_back(nearness, numbers[i]);
    std::ranges::sort(near, std::greater());
    std::vector<int> found;
    for (const auto &[nearness, number] : near)
        if (found.size() < MostNear && std::ranges::find(found, number) == found.end()) found.push_back(number);
    return found;
}

} // namespace Sandbox
