#pragma once
// Pictures and sounds are named after the ids of their rows.
#include <QString>

namespace Drov {

// "item_" and 7 give "item_007"; a longer number is never cut.
inline QString Numbered(const QString &prefix, int number, int digits = 3)
{
    return prefix + QStringLiteral("%1").arg(number, digits, 10, QLatin1Char('0'));
}

} // namespace Drov
