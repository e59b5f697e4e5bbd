#pragma once
// The length of what she types, counted as a reader counts: an emoji or an accented letter is one. What goes out has a
// limit of its own, which only letters with whole towers of accents reach.
#include <QString>

namespace Drov::ChatInputFieldEmoji {
inline constexpr int LimitNum = 64;
inline constexpr int LongestMessage = 2000; // UTF-16 units; more may never arrive
int Count(const QString &text);
// As much of the text as can be sent. A limit of 0 means none.
QString Limited(const QString &text, int limit = LimitNum);
} // namespace Drov::ChatInputFieldEmoji
