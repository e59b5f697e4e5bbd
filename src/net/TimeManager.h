#pragma once
// The game's clock: the server's time, which changing the device's clock does not move.
#include <QDateTime>

namespace Drov {
class TimeManager {
public:
    static void ApplyServerTime(int unixTime);
    static qint64 UnixTimeMilliSeconds(); // whole seconds; the device's time of the first question until the server answered
    static int Unixtime() { return int(UnixTimeMilliSeconds() / 1000); }
    static QDateTime UtcNow();
    static QDateTime Now(); // in the device's zone
    static QDateTime JstNow();
    // The next turn of the game's day, 06:00 in Japan, in the zone of `dateTime`.
    static QDateTime GetNearestDayCrossing(const QDateTime &dateTime);
    static QDateTime ToJst(const QDateTime &dateTime);

private:
    static qint64 DeviceNowUnixTimeMilli();
    static inline int serverUnixTime = 0;
    static inline double applyTimeSinceStartup = 0;
};
} // namespace Drov
