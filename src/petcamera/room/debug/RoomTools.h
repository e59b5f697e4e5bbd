#pragma once
// For those who build the game, over the room: times of day, weather, schedules and single stretches by hand.
#include "engine/core/Objects.h"

namespace Drov {
struct RoomSchedule;

class RoomTools : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    using GameItem::GameItem;

    Q_INVOKABLE void FollowTheDay();
    Q_INVOKABLE void ChangeTo(int timeOfDay); // in a minute, from the one before; the day stands still from here on
    Q_INVOKABLE void ChangeTenkiLoop();
    Q_INVOKABLE void StopTenkiLoop();
    Q_INVOKABLE bool SwitchWeather(const QString &effect); // true: it is on now
    Q_INVOKABLE void ChangeSpeed(float value);             // of the camera

    Q_INVOKABLE QStringList DemoSchedules(int boyfriend) const;
    // Plays these schedules one after another, in his room. Then both go.
    Q_INVOKABLE void StartDebugMode(int boyfriend, const QStringList &schedules, bool fromHome);
    // Pairs of first and last frames for either side, as typed. The last pair comes again and again.
    Q_INVOKABLE void StartDebug(const QStringList &hisFrames, const QStringList &petFrames);

private:
    Task Play(int boyfriend, RoomSchedule day, bool again);
};
} // namespace Drov
