#include "chat/ChatInputFieldEmoji.h"

#include <QTextBoundaryFinder>

namespace Drov::ChatInputFieldEmoji {
// Where the next letter ends, or below 0. Parts joined to one picture, such as a family, stay together.
static qsizetype NextEnd(QTextBoundaryFinder &finder, const QString &text)
{
    constexpr QChar joiner(0x200D);
    qsizetype end = finder.toNextBoundary();
    while (end > 0 && end < text.size() && (text[end - 1] == joiner || text[end] == joiner)) end = finder.toNextBoundary();
    return end;
}

int Count(const QString &text)
{
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, text);
    int count = 0;
    while (NextEnd(finder, text) > 0) ++count;
    return count;
}

QString Limited(const QString &text, int limit)
{
    if (limit <= 0) return text;
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, text);
    qsizetype end = 0;
    for (int count = 0; count < limit; ++count) {
        const qsizetype next = NextEnd(finder, text);
        if (next < 0 || next > LongestMessage) break;
        end = next;
    }
    return text.left(end);
}
} // namespace Drov::ChatInputFieldEmoji
