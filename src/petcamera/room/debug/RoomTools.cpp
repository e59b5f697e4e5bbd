/*
 * Lets the room's light, weather, camera and schedules be driven by hand, always through the one
 * RoomPlayer and what it holds at the moment. The sky's tools stop what the sky is doing before
 * they set a time and start a change of their own. The schedule tools both turn their input into a
 * RoomSchedule and hand it to Play, which stops the player's tasks, changes the room if it has to
 * and decides what happens after the last stretch.
 */
#include "petcamera/room/debug/RoomTools.h"

#include "masterdata/MasterDataDeserializer.h"
#include "petcamera/room/RoomPlayer.h"
#include "petcamera/room/RoomScreenLoadManager.h"
#include "petcamera/room/TimelineTimeController.h"

using namespace Qt::StringLiterals;

namespace Drov {
using RoomRules::TimeOfDay;
// Null while there is no player or its still part is missing, so each caller checks it.
static PetCameraIbeTenki *Sky()
{
    const auto *player = RoomPlayer::Instance();
    return player && player->still ? player->still->tenki : nullptr;
}

// In a minute.
static Task Change(PetCameraIbeTenki *sky, int timeOfDay) { return sky->ChangeTenki(TimeOfDay(timeOfDay), 59, 60); }

void RoomTools::FollowTheDay()
{
    if (auto *sky = Sky()) sky->Init();
}

void RoomTools::ChangeTo(int timeOfDay)
{
    auto *sky = Sky();
    if (!sky) return;
    sky->Stop();
    // Adding 4 is one step back in a circle of five without going below zero: 3 gives 7 % 5 = 2,
    // and 0 gives 4.
    sky->SetTime(TimeOfDay((timeOfDay + 4) % 5));
    sky->Start([sky, timeOfDay] { return Change(sky, timeOfDay); });
}

void RoomTools::ChangeTenkiLoop()
{
    auto *sky = Sky();
    if (!sky) return;
    // Ends a loop that is still running, so that two do not change the sky in turn, and sets the
    // time from which the first change starts.
    StopTenkiLoop();
    sky->Start([sky]() -> Task {
        // Goes through 1, 2, 3, 4, 0 twice and then ends by itself.
        for (int i = 1; i <= 10; ++i) co_await Change(sky, i % 5);
    });
}

void RoomTools::StopTenkiLoop()
{
    auto *sky = Sky();
    if (!sky) return;
    sky->Stop();
    sky->SetTime(TimeOfDay::EarlyMorning);
}

bool RoomTools::SwitchWeather(const QString &effect)
{
    auto *sky = Sky();
    if (!sky) return false;
    const QByteArray name = effect.toLatin1();
    const bool on = !sky->property(name).toBool();
    // The two kinds of snow exclude each other: both go off before the chosen one goes on. These
    // fields are written directly, so changed is emitted by hand below.
    if (on && name.startsWith("snow")) sky->snow01 = sky->snow02 = false;
    sky->setProperty(name, on);
    emit sky->changed();
    return on;
}

void RoomTools::ChangeSpeed(float value)
{
    if (auto *player = RoomPlayer::Instance(); player && player->moving) player->moving->camera.swipeSpeed = value;
}

// ---- his day

QStringList RoomTools::DemoSchedules(int boyfriend) const
{
    QStringList names;
    for (const auto *slot : RoomRules::SlotsWithDemo(MasterDataDeserializer::Instance(), boyfriend))
        names << u"行動 "_s + QString::number(slot->id);
    return names;
}

void RoomTools::StartDebugMode(int boyfriend, const QStringList &schedules, bool fromHome)
{
    const auto &master = MasterDataDeserializer::Instance();
    RoomSchedule day;
    for (const QString &name : schedules) {
        const auto *slot = master.mst_boyfriend_schedules.Find(name.section(u' ', -1).toInt());
        if (!slot) continue;
        for (const auto actor : {RoomRules::Actor::Boyfriend, RoomRules::Actor::Pet})
            if (const auto demo = RoomRules::DemoOf(*slot, actor, fromHome))
                for (const auto &part : RoomRules::Segments(master, boyfriend, actor, *demo))
                    if (part.end)
                        (actor == RoomRules::Actor::Pet ? day.pet_frame_numbers : day.frame_numbers).push_back({part.start, part.end - 2});
    }
    Start([=, this] { return Play(boyfriend, day, false); });
}

void RoomTools::StartDebug(const QStringList &hisFrames, const QStringList &petFrames)
{
    const auto pairs = [](const QStringList &typed) {
        FrameList list;
        // Stops at the first pair whose first field is empty and drops an entry without a partner:
        // "10", "50", "60" gives just 10 to 50. Text that is no number counts as 0.
        for (qsizetype i = 0; i + 1 < typed.size() && !typed[i].isEmpty(); i += 2) list.push_back({typed[i].toInt(), typed[i + 1].toInt()});
        return list;
    };
    const RoomSchedule day{pairs(hisFrames), pairs(petFrames)};
    Start([=, this] { return Play(0, day, true); });
}

// Runs as a task of this item, so stopping the player's tasks does not stop it. A boyfriend of 0
// means the room that is open now. Showing another room takes time, in which the player may go, so
// the Ref is checked again afterwards.
Task RoomTools::Play(int boyfriend, RoomSchedule day, bool again)
{
    const Ref player(RoomPlayer::Instance());
    if (!player) co_return;
    player->StopTasks(); // the day that the server tells waits until she comes back
    player->schedule = day;
    if (boyfriend && boyfriend != player->_scene_amorel_num && !co_await player->ShowAmorelScene(boyfriend)) co_return;
    if (!player || !player->moving) co_return;
    auto *room = player->moving.Get();
    room->StopAnimations(true, true);
    room->StartPlayingSceldure(day);
    // These take the place of the handlers that were there, also of the one by which the pet
    // repeats its last stretch while he plays. Without `again` each side is cleared away when its
    // own stretches are over, and the other plays on.
    room->his.OnOver = [room, again] { again ? room->his.Again() : room->StopAnimations(true, false); };
    room->pets.OnOver = [room, again] { again ? room->pets.Again() : room->StopAnimations(false, true); };
}
} // namespace Drov

#include "moc_RoomTools.cpp"
