#pragma once
// The room's time of day and weather. Each of five phases has a picture, and fades into the next one in the last ten
// minutes before it ends; at night the street lamps go on and off. Belongs to the scene of the room.
#include "engine/core/Objects.h"

#include <QColor>
#include <QDateTime>
#include <QVector3D>

#include <array>

namespace Drov {
class PetCameraIbeTenki : public GameItem, public Instanced<PetCameraIbeTenki> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<QColor> colors MEMBER colors) // of the light on everything that moves, one for each phase
    Q_PROPERTY(bool rain MEMBER rain NOTIFY changed)
    Q_PROPERTY(bool cloud MEMBER cloud NOTIFY changed)
    Q_PROPERTY(bool snow01 MEMBER snow01 NOTIFY changed)
    Q_PROPERTY(bool snow02 MEMBER snow02 NOTIFY changed)
    Q_PROPERTY(bool isNight MEMBER isNight NOTIFY changed)
    Q_PROPERTY(QVector3D lamps MEMBER lamps NOTIFY lampsChanged)
    Q_PROPERTY(bool tenkiPanel MEMBER tenkiPanel NOTIFY changed) // of the developers
public:
    enum Phase { EarlyMorning, Morning, Day, Evening, Night };
    Q_ENUM(Phase)

    explicit PetCameraIbeTenki(QQuickItem *parent = nullptr);

    Task Init(); // always ends: without times of this month it is day
    Task CheckWeather();
    void CatchUp(); // after a while in the background

    // ---- for developers: the automatic day stands still from the first of them on
    Q_INVOKABLE void ShowTenkiPanel();
    Q_INVOKABLE void ChangeTo(int phase); // in a minute, from the phase before
    Q_INVOKABLE void ChangeTenkiLoop();
    Q_INVOKABLE void StopTenkiLoop();
    Q_INVOKABLE void SetWeather(const QString &effect, bool on);

    std::array<float, 4> weights{}; // of the pictures of all phases but the first, each over those before
    bool rain = false, cloud = false, snow01 = false, snow02 = false;
    bool isNight = false;
    float differenceInSec = 0; // until the phase ends
    Phase time = Day;

signals:
    void changed();
    void lampsChanged();

protected:
    void OnLateUpdate() override;

private:
    void ReadTimes();
    void CompareTime();
    void SetTime(Phase phase);
    void SetLamps(float one, float two, float three);
    void StartLamps();
    Task ReduceDifferenceInTime();
    Task ChangeTenki(Phase next, float left);
    Task StreetLamps();

    static constexpr float DebugLeft = 59; // seconds

    QList<QColor> colors;
    QVector3D lamps;
    std::array<QTime, 5> starts; // of the phases
    bool known = false, isCoroutineFinished = true, _need_to_reduce_difference = false, debug_bool = false, tenkiPanel = false;
    float TIME = 600; // seconds that a change takes
    TaskHandle street;
};
} // namespace Drov
