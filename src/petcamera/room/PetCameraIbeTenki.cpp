#include "petcamera/room/PetCameraIbeTenki.h"

#include "engine/core/FrameLoop.h"
#include "engine/rooms/RoomStage.h"
#include "net/TimeManager.h"
#include "petcamera/room/RoomPlayer.h"

using namespace Qt::StringLiterals;

namespace Drov {
static constexpr double WeatherEvery = 300; // seconds

PetCameraIbeTenki::PetCameraIbeTenki(QQuickItem *parent) : GameItem(parent), Instanced(this) { SetUpdating(true); }

Task PetCameraIbeTenki::Init()
{
    RoomStage::Get().SetColors(colors);
    auto *player = RoomPlayer::Instance();
    if (player && player->season.early_morning.isEmpty()) co_await player->GetWeatherSceldure();
    ReadTimes();
    CompareTime();
    SetTime(time);
    // The weather comes when it comes: nobody waits for it in front of the room.
    Start([this]() -> Task {
        while (true) {
            co_await CheckWeather();
            co_await Seconds(WeatherEvery);
        }
    });
    co_await NextFrame();
}

// The countdown of a phase stood still meanwhile, the day did not.
void PetCameraIbeTenki::CatchUp()
{
    if (debug_bool) return;
    StopTasks();
    isCoroutineFinished = true;
    _need_to_reduce_difference = false;
    SetLamps(0, 0, 0);
    Start([this]() -> Task { co_await Init(); });
}

void PetCameraIbeTenki::ReadTimes()
{
    const auto *player = RoomPlayer::Instance();
    if (!player) return;
    const Seasons &s = player->season;
    const QString *texts[] = {&s.early_morning, &s.morning, &s.day, &s.evening, &s.night};
    known = true;
    for (size_t i = 0; i < starts.size(); ++i) {
        starts[i] = QTime::fromString(*texts[i], u"HH:mm:ss"_s);
        known &= starts[i].isValid() && (i == 0 || starts[i - 1] < starts[i]);
    }
}

// By the clock alone, so that it also holds after midnight.
void PetCameraIbeTenki::CompareTime()
{
    if (!known) {
        time = Day;
        differenceInSec = 0; // nothing changes
        return;
    }
    const QTime now = TimeManager::Now().time();
    size_t phase = Night;
    for (size_t i = 0; i < starts.size(); ++i)
        if (starts[i] <= now) phase = i;
    if (now < starts[0]) phase = Night;
    const int left = now.secsTo(starts[(phase + 1) % starts.size()]);
    time = Phase(phase);
    differenceInSec = float(left > 0 ? left : left + 24 * 3600);
}

void PetCameraIbeTenki::SetTime(Phase phase)
{
    weights = {};
    if (phase != EarlyMorning) weights[size_t(phase - 1)] = 1;
    if (phase == Night) {
        isNight = true;
        StartLamps();
    }
    emit changed();
}

void PetCameraIbeTenki::OnLateUpdate()
{
    RoomStage::Get().SetWeights({weights[0], weights[1], weights[2], weights[3]});
    if (const bool night = weights[3] > .8f; std::exchange(isNight, night) != night) emit changed();
    if (debug_bool) return;
    if (differenceInSec >= TIME && !_need_to_reduce_difference) {
        _need_to_reduce_difference = true;
        Start([this]() -> Task { co_await ReduceDifferenceInTime(); });
    } else if (differenceInSec > 0 && differenceInSec < TIME && isCoroutineFinished) {
        isCoroutineFinished = false;
        Start([this, next = Phase((time + 1) % 5), left = differenceInSec]() -> Task { co_await ChangeTenki(next, left); });
    }
}

Task PetCameraIbeTenki::ReduceDifferenceInTime()
{
    while (differenceInSec > 590) {
        --differenceInSec;
        co_await Seconds(1);
    }
    CompareTime();
    _need_to_reduce_difference = false;
}

Task PetCameraIbeTenki::ChangeTenki(Phase next, float left)
{
    // The night's picture goes and leaves the first one; all others come over the one before.
    const bool falls = next == EarlyMorning;
    float &weight = weights[falls ? 3 : size_t(next - 1)];
    const bool ready =
        next == Morning ? weights[1] == 0 || weights[0] + weights[2] + weights[3] != 0 : weights[falls ? 3 : size_t(next - 2)] >= .9f;
    if (ready) {
        const float gone = (TIME - left) / TIME;
        bool lampsChanged = false;
        for (float rest = left; rest > 0; rest -= float(FrameLoop::Get().DeltaTime())) {
            const float part = gone + (1 - gone) * (TIME - rest) / TIME;
            weight = falls ? 1 - part : part;
            if (!lampsChanged && next == Night && weight > .8f && isNight) {
                lampsChanged = true;
                StartLamps();
            }
            if (!lampsChanged && falls && weight < .8f) {
                lampsChanged = true;
                SetLamps(0, 0, 0);
            }
            co_await NextFrame();
        }
        SetTime(next);
        CompareTime();
        co_await NextFrame();
    } else {
        SetTime(time); // else the next frame would try the same again
        CompareTime();
    }
    isCoroutineFinished = true;
}

// ---- street lamps

// Few steps: each one draws the view from the window again.
void PetCameraIbeTenki::SetLamps(float one, float two, float three)
{
    const auto step = [](float light) { return std::round(std::clamp(light, 0.f, 1.f) * 16) / 16; };
    const QVector3D now(step(one), step(two), step(three));
    if (std::exchange(lamps, now) != now) emit lampsChanged();
}

void PetCameraIbeTenki::StartLamps()
{
    if (street.Running()) return;
    street = Start([this]() -> Task { co_await StreetLamps(); });
}

Task PetCameraIbeTenki::StreetLamps()
{
    static constexpr float Span = 3; // seconds
    const auto fade = [](std::function<void(float)> set) -> Task {
        for (float t = 0; t < Span; t += float(FrameLoop::Get().DeltaTime())) {
            set(t / Span);
            co_await NextFrame();
        }
    };
    while (isNight) {
        co_await fade([this](float part) { SetLamps(part, 0, 0); });
        co_await fade([this](float part) { SetLamps(1, part, 0); });
        co_await fade([this](float part) { SetLamps(0, 1, part); });
        co_await fade([this](float part) { SetLamps(0, 0, 1 - part); });
        SetLamps(0, 0, 0);
    }
}

// ---- weather

Task PetCameraIbeTenki::CheckWeather()
{
    if (auto *player = RoomPlayer::Instance()) {
        co_await player->GetWeatherCondition();
        const QString weather = player->season.weather;
        static const QStringList names{u"fine"_s, u"cloudy"_s, u"rain"_s, u"snow"_s};
        if (!names.contains(weather)) co_return;
        rain = weather == names[2];
        cloud = weather == names[1];
        snow02 = weather == names[3];
        emit changed();
    }
}

// ---- for developers

void PetCameraIbeTenki::ShowTenkiPanel()
{
    tenkiPanel = !tenkiPanel;
    debug_bool = true;
    StopTasks();
    TIME = 60;
    emit changed();
}

void PetCameraIbeTenki::ChangeTo(int phase)
{
    StopTasks();
    SetTime(Phase((phase + 4) % 5));
    Start([this, phase]() -> Task { co_await ChangeTenki(Phase(phase), DebugLeft); });
}

void PetCameraIbeTenki::ChangeTenkiLoop()
{
    StopTasks();
    SetTime(EarlyMorning);
    Start([this]() -> Task {
        for (int i = 1; i <= 10; ++i) co_await ChangeTenki(Phase(i % 5), DebugLeft);
    });
}

void PetCameraIbeTenki::StopTenkiLoop()
{
    StopTasks();
    weights = {};
    SetLamps(0, 0, 0);
}

void PetCameraIbeTenki::SetWeather(const QString &effect, bool on)
{
    if (effect == "rain"_L1) rain = on;
    if (effect == "cloud"_L1) cloud = on;
    if (effect == "snow01"_L1) snow01 = on, snow02 = snow02 && !on;
    if (effect == "snow02"_L1) snow02 = on, snow01 = snow01 && !on;
    emit changed();
}
} // namespace Drov

#include "moc_PetCameraIbeTenki.cpp"
