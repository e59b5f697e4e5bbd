/*
 * Starts the timelines of the pet and of him at chosen places. Every action goes through Room,
 * which gives null until the room's assets are loaded, and then does nothing to the timelines.
 * PlayByTime moves him alone, Play starts both, and PlayFromTimelines gives the pet another
 * timeline.
 */
#include "debug/petcamera/TimelineController.h"

#include "debug/prototype/SettingData.h"
#include "petcamera/room/RoomPlayer.h"
#include "petcamera/room/TimelineTimeController.h"

using namespace Qt::StringLiterals;

namespace Drov {
static constexpr double Beginning = 15.5; // seconds

QVariantList TimelineController::Seconds()
{
    return {15.5, 33.1, 47.5, 65., 72.5, 83.1, 110., 122., 129., 141., 148., 163.5, 178.5, 191.5, 209., 218.6, 230., 0.};
}

static TimelineTimeController *Room()
{
    const auto *player = RoomPlayer::Instance();
    return player && player->moving && player->moving->assetsloaded ? player->moving.Get() : nullptr;
}

std::vector<PlayableDirector *> TimelineController::Directors()
{
    auto *room = Room();
    // The order is relied on elsewhere: front is the pet, back is he.
    return room ? std::vector<PlayableDirector *>{&room->pets, &room->his} : std::vector<PlayableDirector *>();
}

void TimelineController::OnStart()
{
    const auto directors = Directors();
    // With no TimeToGoHome in the settings he is stopped at the start.
    if (!directors.empty() && SettingData::Text(u"TimeToGoHome"_s).isEmpty()) directors.back()->Stop();
    ShowPanel();
}

void TimelineController::ShowPanel()
{
    buttonPanel = true;
    emit changed();
}

// He is shown as well, from there to the end.
void TimelineController::PlayByTime(double seconds)
{
    auto *room = Room();
    if (!room) return;
    // Seconds become a frame: 15.5 at 30 frames a second is frame 465, and he plays from there to
    // his last one.
    const auto &his = *room->his.playableAsset;
    room->his.Begin({{int(std::lround(seconds * double(his.frameRate))), his.frames}});
    buttonPanel = false;
    emit changed();
}

void TimelineController::Play()
{
    for (auto *director : Directors()) {
        director->Play();
        director->SetTime(Beginning);
    }
}

void TimelineController::PlayFromTimelines(int index)
{
    const auto directors = Directors();
    if (directors.empty() || timelines.empty() || index < 0) return;
    // Too high an index takes the last timeline: 5 of three gives number 2. The check for an empty
    // list above keeps size() - 1 from wrapping round.
    directors.front()->playableAsset = timelines[std::min(size_t(index), timelines.size() - 1)];
    directors.front()->Play();
}
} // namespace Drov

#include "moc_TimelineController.cpp"
