#pragma once
// The room's time of day and weather. Each of five times of day has a picture, and fades into the next one in the last ten
// minutes before it ends; at night the street lamps go on and off.
#include "engine/core/Objects.h"
#include "masterdata/rules/RoomRules.h"

#include <QColor>

#include <array>

namespace Drov {
class PetCameraIbeTenki : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<QColor> colors MEMBER colors) // of the light on everything that moves, one for each time of day
    Q_PROPERTY(bool rain MEMBER rain NOTIFY changed)
    Q_PROPERTY(bool cloud MEMBER cloud NOTIFY changed)
    Q_PROPERTY(bool snow01 MEMBER snow01 NOTIFY changed)
    Q_PROPERTY(bool snow02 MEMBER snow02 NOTIFY changed)
    Q_PROPERTY(bool isNight MEMBER isNight NOTIFY changed)
    Q_PROPERTY(QVector3D lamps MEMBER lamps NOTIFY lampsChanged)
    Q_PROPERTY(int minute MEMBER minute NOTIFY minuteChanged) // of his day
public:
    using TimeOfDay = RoomRules::TimeOfDay;

    explicit PetCameraIbeTenki(QQuickItem *parent = nullptr) : GameItem(parent) { SetUpdating(true); }

    // From now on it follows the clock and the server's weather; also to catch up after a while in the background.
    void Init();
    void Stop();

    void SetTime(TimeOfDay now);
    // `left` of the `whole` change, in seconds.
    Task ChangeTenki(TimeOfDay next, float left, float whole);

    bool rain = false, cloud = false, snow01 = false, snow02 = false;
    bool isNight = false;
    TimeOfDay time = TimeOfDay::Day;
    float differenceInSec = 0; // until it ends; 0: this month has no times, and it stays

signals:
    void changed();
    void lampsChanged();
    void minuteChanged();

protected:
    void OnLateUpdate() override;

private:
    void CompareTime();
    Task FollowTheClock();
    Task FollowTheWeather();
    void SetNight(bool on);
    void SetLamps(QVector3D exact);
    Task StreetLamps();

    QList<QColor> colors;
    std::array<float, 4> weights{}; // of all pictures but the first, each over those before
    QVector3D lamps;
    int minute = 0;
    TaskHandle street;
};
} // namespace Drov
