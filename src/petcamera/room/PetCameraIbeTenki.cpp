#include "petcamera/room/PetCameraIbeTenki.h"

#include "engine/core/FrameLoop.h"
#include "engine/rooms/RoomStage.h"
#include "masterdata/MasterDataDeserializer.h"
#include "net/Endpoint.h"
#include "net/TimeManager.h"
#include "records/endpoints/Boyfriend.h"

using namespace Qt::StringLiterals;

namespace Drov {
using RoomRules::TimeOfDay;

void PetCameraIbeTenki::Init()
{
    Stop();
    RoomStage::Get().SetColors(colors);
    Start([this] { return FollowTheClock(); });
    Start([this] { return FollowTheWeather(); });
}

void PetCameraIbeTenki::Stop()
{
    StopTasks();
    SetNight(false);
}

// ---- time of day

void PetCameraIbeTenki::CompareTime()
{
    const QDateTime now = TimeManager::JstNow();
    const auto season = RoomRules::SeasonOf(MasterDataDeserializer::Instance(), now.date().month());
    time = season ? season->At(now.time()) : TimeOfDay::Day;
    differenceInSec = 0;
    if (!season) return;
    const QTime ends[] = {season->morning, season->day, season->evening, season->night, season->earlyMorning};
    const int left = now.time().secsTo(ends[size_t(time)]);
    differenceInSec = float(left > 0 ? left : left + 24 * 3600);
}

Task PetCameraIbeTenki::FollowTheClock()
{
    static constexpr float Change = 600, Often = 60; // seconds
    while (true) {
        CompareTime();
        SetTime(time);
        if (differenceInSec <= 0) co_return;
        if (differenceInSec < Change) {
            co_await ChangeTenki(TimeOfDay((int(time) + 1) % 5), differenceInSec, Change);
            co_await Seconds(1); // the clock may be that much behind
        } else {
            co_await Seconds(std::min(Often, differenceInSec - Change + 1));
        }
    }
}

void PetCameraIbeTenki::SetTime(TimeOfDay now)
{
    weights = {};
    if (now != TimeOfDay::EarlyMorning) weights[size_t(now) - 1] = 1;
    SetNight(now == TimeOfDay::Night);
}

Task PetCameraIbeTenki::ChangeTenki(TimeOfDay next, float left, float whole)
{
    // The night's picture goes and leaves the first one; all others come over the one before.
    const bool falls = next == TimeOfDay::EarlyMorning;
    const float gone = (whole - left) / whole;
    for (float rest = left; rest > 0; rest -= float(FrameLoop::Get().DeltaTime())) {
        const float part = gone + (1 - gone) * (whole - rest) / whole;
        weights[falls ? 3 : size_t(next) - 1] = falls ? 1 - part : part;
        co_await NextFrame();
    }
    SetTime(next);
}

void PetCameraIbeTenki::OnLateUpdate()
{
    RoomStage::Get().SetWeights({weights[0], weights[1], weights[2], weights[3]});
    SetNight(weights[3] > .8f);
    const int now = TimeManager::JstNow().time().msecsSinceStartOfDay() / 60000;
    if (std::exchange(minute, now) != now) emit minuteChanged();
}

// ---- street lamps

void PetCameraIbeTenki::SetNight(bool on)
{
    if (std::exchange(isNight, on) == on) return;
    street.Stop();
    SetLamps({});
    if (on) street = Start([this] { return StreetLamps(); });
    emit changed();
}

// Few steps: each one draws the view from the window again.
void PetCameraIbeTenki::SetLamps(QVector3D exact)
{
    const auto step = [](float light) { return std::round(std::clamp(light, 0.f, 1.f) * 16) / 16; };
    const QVector3D now(step(exact.x()), step(exact.y()), step(exact.z()));
    if (std::exchange(lamps, now) != now) emit lampsChanged();
}

Task PetCameraIbeTenki::StreetLamps()
{
    static constexpr float Span = 3; // seconds
    for (int step = 0;; step = (step + 1) % 4)
        for (float t = 0; t < Span; t += float(FrameLoop::Get().DeltaTime())) {
            const float part = t / Span;
            const QVector3D steps[] = {{part, 0, 0}, {1, part, 0}, {0, 1, part}, {0, 0, 1 - part}};
            SetLamps(steps[step]);
            co_await NextFrame();
        }
}

// ---- weather

Task PetCameraIbeTenki::FollowTheWeather()
{
    static constexpr double Often = 300; // seconds
    static const QStringList names{u"fine"_s, u"cloudy"_s, u"rain"_s, u"snow"_s};
    while (true) {
        Api::Endpoint<Api::BoyfriendWeatherRequest> call;
        call.Quiet = true;
        co_await call.Connect();
        if (call.Ok() && names.contains(call.Response.data->weather)) {
            const QString &weather = call.Response.data->weather;
            cloud = weather == names[1];
            rain = weather == names[2];
            snow02 = weather == names[3];
            emit changed();
        }
        co_await Seconds(Often);
    }
}
} // namespace Drov

#include "moc_PetCameraIbeTenki.cpp"
