#pragma once
// The length of what she types, counted as a reader counts: an emoji or an accented letter is one.
#include <QString>

namespace Drov::ChatInputFieldEmoji {
inline constexpr int LimitNum = 64;
// The first `limit` of them; `truncated` tells whether more followed. 0 means no limit.
QString Limited(const QString &text, int limit, bool &truncated);
} // namespace Drov::ChatInputFieldEmoji
