#pragma once
// The game lives by the clock in Japan, wherever the phone is. Its day begins at 06:00.
#include <QDateTime>
#include <cstdint>
#include <optional>

namespace Drov::JapanTime {

// Changes at 06:00; what may happen once a day happens once for each number.
int64_t GameDay(int64_t unixTime);
// The next 06:00 after the time; at 06:00 itself that of the next day.
int64_t NextDayCrossing(int64_t unixTime);
// Unix seconds of a "yyyy-MM-dd HH:mm:ss" of the tables.
std::optional<int64_t> Parse(const QString &text);
// Whether a row with this period is on offer; an empty end is open.
bool IsWithin(const QString &startAt, const QString &endAt, int64_t now);
// The date that a calendar in Japan shows.
QDate Date(int64_t unixTime);

} // namespace Drov::JapanTime
