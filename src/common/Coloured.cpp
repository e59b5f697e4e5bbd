/*
 * Replaces colour tags by single marks and later turns the marks into font tags. Marked has to run
 * before foreign text is filled in; Styled then escapes everything else. Both share `Colours`, so
 * a mark has meaning only within the running process.
 */
#include "common/Coloured.h"

#include <QColor>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

// Halves of a character, which decoding never leaves alone: the first one ends a colour, the others begin those in the list.
static constexpr char16_t FirstMark = 0xDC00;
// Only ever appended to, because marks in existing texts hold positions in it.
static QStringList Colours;

// A low half right after a high one belongs to a real character, such as an emoji, and is no mark.
static bool IsMark(QStringView text, qsizetype at) { return text[at].isLowSurrogate() && (at == 0 || !text[at - 1].isHighSurrogate()); }

QString Coloured::Marked(QString text)
{
    if (!text.contains("<color="_L1)) return text;
    static const QRegularExpression tag(u"<color=([^<>]*)>"_s);
    for (auto found = tag.match(text); found.hasMatch(); found = tag.match(text, found.capturedStart() + 1)) {
        const QColor colour(found.captured(1));
        if (!colour.isValid()) continue;
        if (!Colours.contains(colour.name())) Colours << colour.name();
        // The first colour gets 0xDC01, the second 0xDC02; Styled subtracts the same offset.
        const auto mark = char16_t(FirstMark + 1 + Colours.indexOf(colour.name()));
        text.replace(found.capturedStart(), found.capturedLength(), QChar(mark));
    }
    return text.replace("</color>"_L1, QString(QChar(FirstMark)));
}

bool Coloured::Has(QStringView text)
{
    for (qsizetype i = 0; i < text.size(); ++i)
        if (IsMark(text, i)) return true;
    return false;
}

QString Coloured::Styled(const QString &text)
{
    QString styled;
    bool open = false;
    for (qsizetype i = 0; i < text.size(); ++i) {
        const QChar c = text[i];
        if (IsMark(text, i)) {
            // Colours do not nest: a new one ends the one before.
            if (open) styled += "</font>"_L1;
            open = c != FirstMark;
            if (open) styled += u"<font color=\"%1\">"_s.arg(Colours.value(c.unicode() - FirstMark - 1));
        } else if (c == u'\n') {
            styled += "<br>"_L1;
        } else if (c == u' ' && (i == 0 || text[i - 1].isSpace())) {
            styled += "&nbsp;"_L1; // a second one would be swallowed
        } else {
            styled += QString(c).toHtmlEscaped();
        }
    }
    return open ? styled + "</font>"_L1 : styled;
}

#include "moc_Coloured.cpp"
