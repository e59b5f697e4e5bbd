#include "shell/style/Breaths.h"

#include <algorithm>
#include <limits>
#include <vector>

using namespace Qt::StringLiterals;

namespace {
// What a break costs beside the empty part of its line: one that is half empty costs 42.
enum Cost { Free = 0, Phrase = 14, Kana = 28, Loose = 45, Tail = 130, Word = 260, Never = 1 << 20 };

bool IsKana(QChar c) { return c >= u'ぁ' && c <= u'ゖ'; }
bool IsKanji(QChar c) { return (c >= u'一' && c <= u'龯') || c == u'々'; }
bool IsLatin(QChar c) { return c > u' ' && c.unicode() < 0x250; }
bool IsPause(QChar c) { return u"…‥～〜"_s.contains(c); }
bool EndsSentence(QChar c) { return u"。！？!?♪"_s.contains(c); }
bool Opens(QChar c) { return u"「『（(〈《“"_s.contains(c); }
bool Closes(QChar c) { return u"」』）)〉》”"_s.contains(c); }
bool NeverBegins(QChar c)
{
    return EndsSentence(c) || Closes(c) || c.isSpace() || c.isMark() || u"、，,.・ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ"_s.contains(c);
}

double WidthOf(QChar c)
{
    if (c.isLowSurrogate() || c.isMark() || c == u'\u200d') return 0;
    return c.unicode() >= 0x250 ? 1 : c.isUpper() ? .7 : .52;
}

// Words that are mostly written in kana, and begin where nothing else shows it.
bool BeginsWord(QStringView text)
{
    static constexpr QStringView words[] = {
        u"ある",     u"あった",   u"ありが", u"あなた", u"いい",   u"いる",   u"いた",   u"いっしょ", u"いちばん", u"いま",     u"うれし",
        u"おいで",   u"おく",     u"おめで", u"かも",   u"きみ",   u"くださ", u"くれ",   u"ここ",     u"こと",     u"この",     u"これ",
        u"ごめん",   u"しあわせ", u"すき",   u"すごい", u"ずっと", u"そう",   u"そこ",   u"その",     u"それ",     u"だれ",     u"ちゃんと",
        u"ちょっと", u"でき",     u"とき",   u"ところ", u"どう",   u"どこ",   u"なく",   u"なに",     u"なる",     u"なった",   u"ほしい",
        u"ほんと",   u"ぼく",     u"また",   u"まだ",   u"みて",   u"もう",   u"もっと", u"もの",     u"ゆっくり", u"よかった", u"わか"};
    return std::ranges::any_of(words, [text](QStringView word) { return text.startsWith(word); });
}

// やる|つもり
bool BeginsNounOfVerb(QChar last, QStringView text)
{
    static constexpr QStringView nouns[] = {u"つもり", u"こと", u"とき", u"ところ", u"もの"};
    return u"るたういくすむぶぬつぐな"_s.contains(last) &&
           std::ranges::any_of(nouns, [text](QStringView noun) { return text.startsWith(noun); });
}

// What stands before `at`, apart from the marks of colours.
qsizetype Before(QStringView text, qsizetype at)
{
    do --at;
    while (at > 0 && text[at].isLowSurrogate());
    return at;
}

// A sentence is over before `at`.
bool SentenceOver(QStringView text, qsizetype at)
{
    if (NeverBegins(text[at])) return false; // おかえり！ って
    qsizetype last = Before(text, at);
    while (last > 0 && text[last].isSpace()) --last;
    if (EndsSentence(text[last]) || (IsPause(text[last]) && text[at - 1].isSpace())) return true; // よかった……　あれ
    return Closes(text[last]) && last > 0 && EndsSentence(text[last - 1]) && !IsKana(text[at]);   // but not 「またね。」と言う
}

Cost CostOf(QStringView text, qsizetype at)
{
    const QChar last = text[Before(text, at)], next = text[at];
    if (next.isLowSurrogate() || last == u'\u200d' || next == u'\u200d' || NeverBegins(next) || Opens(last)) return Never;
    if (SentenceOver(text, at) || last.isSpace()) return Free;
    if (IsPause(next) || (IsLatin(last) && IsLatin(next))) return Never;
    if (u"、，"_s.contains(last)) return Free;
    if (IsPause(last)) return Phrase;
    if (Closes(last)) return IsKana(next) ? Word : Phrase; // 「また」って
    if (Opens(next)) return Phrase;
    if (next == u'お' && at + 1 < text.size() && IsKanji(text[at + 1])) return Phrase; // してから|お試しください
    // Words are told apart by their letters: kana after kanji belong to it, what follows them is a new word.
    if (!IsKana(last)) return Word;
    if (BeginsNounOfVerb(last, text.sliced(at))) return Kana;
    const bool particle = u"をはがにでともへのてだねよかや"_s.contains(last);
    const bool polite = next == u'お' && at + 1 < text.size() && IsKanji(text[at + 1]); // してから お試し
    if (IsKana(next)) return last == u'を' || polite ? Phrase : !particle ? Word : BeginsWord(text.sliced(at)) ? Kana : Tail;
    if (last == u'お' || (last == u'ご' && (at < 2 || !IsKana(text[at - 2])))) return Word; // お名前
    if (particle) return Phrase;
    const bool inside = at > 1 && IsKanji(text[at - 2]) && u"いきしちにひみりぎじびえけせてねべめれげぜ"_s.contains(last); // 落ち着く
    return inside ? Word : Loose;
}

// The cheapest way through all places where a line may end.
QString Paragraph(QStringView text, double room)
{
    const size_t length = size_t(text.size());
    std::vector<double> widths(length + 1);
    for (size_t i = 0; i < length; ++i) widths[i + 1] = widths[i] + WidthOf(text[qsizetype(i)]);
    if (widths[length] <= room) return text.toString();

    constexpr double unknown = std::numeric_limits<double>::infinity();
    struct Place {
        double cost = unknown;
        size_t from = 0; // where the line that ends here begins
    };
    std::vector<Place> places(length + 1);
    places[0].cost = 0;
    size_t sentence = 0; // where the one that goes on began
    int quotes = 0;      // open ones; what stands in them stays together if it can
    for (size_t end = 1; end <= length; ++end) {
        const bool over = end == length || SentenceOver(text, qsizetype(end));
        const QChar last = text[qsizetype(end) - 1];
        quotes = std::max(0, quotes + Opens(last) - Closes(last));
        const int price = end == length ? Free : CostOf(text, qsizetype(end)) + (quotes > 0 ? Loose : Free);
        size_t seen = end;
        while (seen > 1 && text[qsizetype(seen) - 1].isSpace()) --seen;
        // A line that goes on in the next one holds nothing of the sentence before.
        for (size_t begin = end; price < Never && begin-- > (over ? 0 : sentence);) {
            if (places[begin].cost == unknown) continue;
            const double left = 1 - (widths[seen] - widths[begin]) / room;
            if (left < 0) {
                if (places[end].cost == unknown) return text.toString();
                break;
            }
            const double cost = places[begin].cost + price + 169 * left * left;
            if (cost < places[end].cost) places[end] = {cost, begin};
        }
        if (over && places[end].cost < unknown) sentence = end;
    }
    QStringList lines;
    for (size_t end = length; end > 0; end = places[end].from)
        lines.prepend(text.sliced(qsizetype(places[end].from), qsizetype(end - places[end].from)).trimmed().toString());
    return lines.join(u'\n');
}
} // namespace

QString Breaths::Lay(const QString &text, double room, bool own)
{
    if (room < 1) return text;
    const QStringList given = text.split(u'\n');
    QStringList lines;
    for (qsizetype i = 0; i < given.size(); ++i) {
        QString line = given[i], laid = Paragraph(line, room);
        while (own && laid != line && i + 1 < given.size() && !given[i + 1].isEmpty() && !EndsSentence(line.back()) &&
               !Closes(line.back())) {
            line += given[++i].trimmed();
            laid = Paragraph(line, room);
        }
        lines << laid;
    }
    return lines.join(u'\n');
}

qsizetype Breaths::FirstSentence(QStringView text)
{
    for (qsizetype at = 1; at < text.size(); ++at)
        if ((!text[at].isSpace() && SentenceOver(text, at)) || text.sliced(at).startsWith("\n\n"_L1)) return at;
    return text.size();
}

#include "moc_Breaths.cpp"
