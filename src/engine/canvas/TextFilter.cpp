#include "engine/canvas/TextFilter.h"

#include <QTextBoundaryFinder>

// The first letters of the Unicode categories, in the order of QChar::Category.
static constexpr char CategoryLetters[] = "MMMNNNZZZCCCCCLLLLLPPPPPPPSSSS";

bool TextFilter::Takes(char32_t character) const
{
    if (Allows && !Allows(character)) return false;
    return Categories.isEmpty() || AlsoAllowed.contains(QString::fromUcs4(&character, 1)) ||
           Categories.contains(QLatin1Char(CategoryLetters[QChar::category(character)]));
}

QString TextFilter::Apply(const QString &text) const
{
    QString taken;
    const auto characters = text.toStdU32String();
    for (const char32_t character : characters)
        if (Takes(character)) taken += QString::fromUcs4(&character, 1);
    if (Limit <= 0) return taken;
    QTextBoundaryFinder ends(QTextBoundaryFinder::Grapheme, taken);
    for (int i = 0; i < Limit; ++i)
        if (ends.toNextBoundary() < 0) return taken;
    return taken.left(ends.position());
}

QValidator::State TextFilter::validate(QString &text, int &cursor) const
{
    const int before = Apply(text.left(cursor)).size();
    text = Apply(text);
    cursor = std::min<int>(before, text.size());
    return Acceptable;
}

#include "moc_TextFilter.cpp"
