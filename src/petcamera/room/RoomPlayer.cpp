#include "petcamera/room/RoomPlayer.h"

#include "common/GlobalVariables.h"
#include "engine/canvas/ScreenCapture.h"
#include "engine/core/FrameLoop.h"
#include "engine/rooms/RoomPicture.h"
#include "engine/rooms/RoomStage.h"
#include "net/Endpoint.h"
#include "petcamera/room/PetCameraIbeTenki.h"
#include "petcamera/room/RoomScreenLoadManager.h"
#include "petcamera/room/TimelineTimeController.h"
#include "shell/assets/AASManager.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

using namespace Qt::StringLiterals;

namespace Drov {
static constexpr double LeastBetweenFetches = 3; // seconds; a schedule that is over at once must not ask in each frame
static constexpr int LeastAway = 5, AfterFailure = 15;

RoomPlayer::RoomPlayer(QQuickItem *parent) : GameItem(parent), Instanced(this)
{
    setAcceptedMouseButtons(Qt::LeftButton);
    setKeepMouseGrab(true);
}

void RoomPlayer::OnDestroy()
{
    UnloadAllMotionScenes();
    GameItem::OnDestroy();
}

void RoomPlayer::SetClosed(bool on)
{
    if (std::exchange(closed, on) != on) emit closedChanged();
}

void RoomPlayer::SetCovered(bool on)
{
    covered = on;
    if (moving) moving->covered = on;
}

bool RoomPlayer::IsReady() const { return moving && moving->SceneLoadedFlag && RoomPicture::AllAreRead(); }

// ---- scenes

// Free memory stays with the process otherwise; a room is the largest thing that the game ever shows.
static void GiveMemoryBack()
{
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

// Whatever is still missing of a room; nothing to do once everything was downloaded.
static Task Fetch(QString group)
{
    auto *assets = AtlasManagement::AASManager::Instance();
    if (!assets->AssetDbDict) co_return;
    const auto rows = assets->AssetDbDict->value(group);
    for (const auto &row : rows) {
        if (assets->Files().Find(row.Path).isEmpty()) co_await assets->Files().Ensure(row.Path);
    }
}

TaskOf<bool> RoomPlayer::ShowAmorelScene(int boyfriendId)
{
    const bool another = still || moving;
    UnloadAllMotionScenes();
    const quint64 mine = showing;
    for (int i = 0; another && i <= RoomScene::FramesToLeave; ++i) co_await NextFrame(); // never two rooms in memory
    if (mine != showing) co_return false;
    const bool second = boyfriendId == GlobalVariables::IbeBfId;
    _scene_amorel_num = boyfriendId;
    RoomStage::Get().SetSeen(true);
    co_await NextFrame();
    co_await Fetch(second ? u"3DIbeAssets"_s : u"3DOruAssets"_s);
    co_await Fetch(u"3DRoomBackgroundImages"_s);
    auto *assets = AtlasManagement::AASManager::Instance();
    const QStringList scenes{second ? u"BG/pellor_BG"_s : u"BG/kast_BG"_s, u"Motion/motion_all_debug_asset"_s};
    for (const QString &name : scenes) {
        const Ref<GameItem> scene = co_await assets->LoadScene(u"Assets/Scenes/"_s + name + u".scene"_s);
        if (mine == showing) co_await Take(scene);
        if (mine != showing) { // she has left, or looks at the other one
            assets->UnloadScene(scene);
            co_return false;
        }
        if (!scene || !still || !still->HasRoom()) co_return false;
    }
    co_return true;
}

Task RoomPlayer::Take(Ref<GameItem> scene)
{
    if (auto *room = qobject_cast<RoomScreenLoadManager *>(scene.Get())) {
        still = room;
        room->tenki->Init();
        // What a scene does ends with the scene, and nobody waits for it any longer.
        co_await Ended(room->Start([room] { return room->Init(); }));
    } else if (auto *all = qobject_cast<TimelineTimeController *>(scene.Get())) {
        moving = all;
        all->covered = covered;
        all->his.OnOver = [this] { Start([this] { return GetBoyfriendScheduleFromAPI(); }); };
        if (schedule) all->StartPlayingSceldure(*schedule);
        all->Open(_scene_amorel_num, still ? still->stillContent.get() : nullptr);
    }
    co_await NextFrame();
}

void RoomPlayer::UnloadAllMotionScenes()
{
    ++showing;
    if (!still && !moving) return;
    if (still) still->Destroy();
    if (moving) moving->Destroy();
    if (auto *assets = AtlasManagement::AASManager::Instance())
        assets->Start([]() -> Task { // once they are really gone
            for (int i = 0; i <= RoomScene::FramesToLeave; ++i) co_await NextFrame();
            GiveMemoryBack();
        });
}

Task RoomPlayer::CheckRoom(Array<QString> tags)
{
    co_await NextFrame();
    if (moving) co_await Ended(moving->Start([all = moving.Get(), tags] { return all->LoadRoomAssets(tags); }));
}

Task RoomPlayer::TakePicture(QImage &picture) { co_await ScreenCapture::Take({}, picture); }

// ---- the schedule

Task RoomPlayer::IGetBoyfriendScheduleFromAPI()
{
    if (_showFromScreen_text.isEmpty()) _showFromScreen_text = u"home"_s;
    lastFetch = FrameLoop::Get().RealTime();
    Api::Endpoint<Api::BoyfriendScheduleRequest> call;
    call.Request.before_transition_type = _showFromScreen_text;
    call.Quiet = IsReady(); // he goes on with what he did
    const int him = GlobalVariables::SelectedBoyfriendId();
    co_await call.Connect();
    co_await NextFrame();
    if (him != GlobalVariables::SelectedBoyfriendId()) co_return; // the other one's day
    next.Stop();
    int seconds = AfterFailure;
    if (call.Ok()) {
        const auto &data = *call.Response.data;
        schedule = RoomSchedule::Of(data);
        if (!data.boyfriend) co_return;
        seconds = std::max(LeastAway, data.remaining_seconds);
    }
    if (schedule && !IsHeOut()) co_return; // the end of what he does asks again
    next = Start([this, seconds]() -> Task {
        co_await RealSeconds(seconds);
        Start([this] { return GetBoyfriendScheduleFromAPI(); });
    });
}

Task RoomPlayer::GetBoyfriendScheduleFromAPI()
{
    co_await Until([this] { return moving && FrameLoop::Get().RealTime() >= lastFetch + LeastBetweenFetches; });
    co_await IGetBoyfriendScheduleFromAPI();
    if (!schedule) schedule.emplace();
    if (moving) moving->StartPlayingSceldure(*schedule);
}

void RoomPlayer::Pause()
{
    StopTasks();
    if (moving) moving->paused = true;
}

void RoomPlayer::Resume()
{
    if (moving) moving->paused = false;
    if (still) still->tenki->Init();
    Start([this] { return GetBoyfriendScheduleFromAPI(); });
}

// ---- her finger

void RoomPlayer::mousePressEvent(QMouseEvent *event)
{
    if (moving && !closed) moving->camera.Began(float(event->position().x() / width()));
}
void RoomPlayer::mouseMoveEvent(QMouseEvent *event)
{
    if (moving && !closed) moving->camera.Moved(float(event->position().x() / width()));
}
void RoomPlayer::mouseReleaseEvent(QMouseEvent *) { mouseUngrabEvent(); }
void RoomPlayer::mouseUngrabEvent()
{
    if (moving && moving->camera.Ended() && !closed) OnSwiped();
}
} // namespace Drov

#include "moc_RoomPlayer.cpp"
