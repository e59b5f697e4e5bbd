/*
 * Derives the game's time from the last server time plus the running time since it was applied;
 * the other clocks here are conversions of that one value. Until ApplyServerTime is called, time
 * stands still.
 */
#include "net/TimeManager.h"

#include "engine/core/FrameLoop.h"
#include "masterdata/rules/JapanTime.h"

namespace Drov {
void TimeManager::ApplyServerTime(int unixTime)
{
    serverUnixTime = unixTime;
    applyTimeSinceStartup = FrameLoop::Get().RealTime();
}

qint64 TimeManager::DeviceNowUnixTimeMilli()
{
    static const qint64 first = FrameLoop::Get().WallClock().toMSecsSinceEpoch();
    return first;
}

qint64 TimeManager::UnixTimeMilliSeconds()
{
    // Server time 1000 applied at running time 5.0 gives 1002000 at 7.4: the fraction is cut
    // before milliseconds are made.
    if (serverUnixTime == 0) return DeviceNowUnixTimeMilli();
    // Frame times add up to a hair less than the whole second that they make.
    return (serverUnixTime + qint64(FrameLoop::Get().RealTime() - applyTimeSinceStartup + 1e-6)) * 1000;
}

QDateTime TimeManager::UtcNow() { return QDateTime::fromMSecsSinceEpoch(UnixTimeMilliSeconds(), Qt::UTC); }

QDateTime TimeManager::Now() { return UtcNow().toTimeZone(FrameLoop::Get().Zone()); }

QDateTime TimeManager::JstNow() { return ToJst(UtcNow()); }

// A fixed offset is enough, as Japan has no summer time.
QDateTime TimeManager::ToJst(const QDateTime &dateTime) { return dateTime.toOffsetFromUtc(9 * 3600); }

QDateTime TimeManager::GetNearestDayCrossing(const QDateTime &dateTime)
{
    const qint64 turn = JapanTime::NextDayCrossing(dateTime.toSecsSinceEpoch());
    return QDateTime::fromSecsSinceEpoch(turn, Qt::OffsetFromUTC, dateTime.offsetFromUtc());
}
} // namespace Drov
