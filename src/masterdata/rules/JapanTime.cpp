#include "masterdata/rules/JapanTime.h"
#include "common/Etc.h"
#include "common/GlobalVariables.h"

namespace Drov::JapanTime {

namespace {
constexpr int64_t Day = 24 * 3600;
constexpr int64_t Offset = (9 - GlobalVariables::DayCrossingHour) * 3600; // from UTC to a clock that shows 00:00 at the crossing
} // namespace

int64_t GameDay(int64_t unixTime)
{
    const int64_t shifted = unixTime + Offset;
    return shifted / Day - (shifted % Day < 0);
}

int64_t NextDayCrossing(int64_t unixTime) { return (GameDay(unixTime) + 1) * Day - Offset; }

std::optional<int64_t> Parse(const QString &text)
{
    // Read piece by piece: as a whole it would be a time of the phone's own zone, where an hour of the year is missing.
    const QDate date = QDate::fromString(text.left(10), QStringLiteral("yyyy-MM-dd"));
    const QTime time = QTime::fromString(text.mid(10), QStringLiteral(" HH:mm:ss"));
    if (!date.isValid() || !time.isValid()) return {};
    return QDateTime(date, time, Qt::OffsetFromUTC, 9 * 3600).toSecsSinceEpoch();
}

bool IsWithin(const QString &startAt, const QString &endAt, int64_t now)
{
    const auto start = Parse(startAt), end = Parse(endAt);
    return (!start || *start <= now) && (!end || now <= *end);
}

QDate Date(int64_t unixTime) { return Etc::UnixTimeStampToJpDateTimeObj(unixTime).date(); }

} // namespace Drov::JapanTime
