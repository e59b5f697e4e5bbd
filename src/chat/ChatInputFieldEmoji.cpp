#include "chat/ChatInputFieldEmoji.h"

#include <QTextBoundaryFinder>

namespace Drov::ChatInputFieldEmoji {
QString Limited(const QString &text, int limit, bool &truncated)
{
    truncated = false;
    if (limit <= 0) return text;
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, text);
    qsizetype end = 0;
    for (int count = 0; count < limit; ++count) {
        const qsizetype next = finder.toNextBoundary();
        if (next < 0) return text;
        // Parts joined to one picture, such as a family, stay together.
        constexpr QChar joiner(0x200D);
        if (text[next - 1] == joiner || (next < text.size() && text[next] == joiner)) --count;
        end = next;
    }
    truncated = end < text.size();
    return text.left(end);
}
} // namespace Drov::ChatInputFieldEmoji
