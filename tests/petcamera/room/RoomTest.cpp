// His room without its pictures: what is loaded, what is played, and what happens when something is missing.
#include "engine/rooms/RoomStage.h"
#include "petcamera/room/PetCameraIbeTenki.h"
#include "petcamera/room/RoomPlayer.h"
#include "petcamera/room/RoomScreenLoadManager.h"
#include "petcamera/room/SwipeCamera.h"
#include "petcamera/room/TimelineTimeController.h"
#include "tests/shell/GameTest.h"

using Drov::FrameList;

class RoomTest : public GameTest {
public:
    Ref<RoomPlayer> room;
    std::optional<bool> shown;

    void SetUp() override
    {
        GameTest::SetUp();
        ScreenAddress::Register(templates);
        assets.SceneTemplates = &templates;
        assets.SceneParent = canvas->Stage();
    }
    void Enter(const QString &clock = u"2026-12-25T20:10:00+09:00"_s, const QString &who = u"oru"_s)
    {
        Do(u"clock "_s + clock);
        Meet(who);
        LoadIndexes();
        auto *player = new RoomPlayer(canvas->Stage());
        static_cast<QQmlParserStatus *>(player)->componentComplete();
        room = player;
        const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
        room->Start([this, him]() -> Task {
            co_await room->IGetBoyfriendScheduleFromAPI();
            shown = co_await room->ShowAmorelScene(him);
        });
    }
    bool IsHeReady()
    {
        return StepUntil([this] { return shown && room->IsReady(); }, 30) && *shown;
    }
    bool Sees(const char *thing)
    {
        auto *engine = TimelineTimeController::Instance();
        auto *object = engine ? engine->findChild<QObject *>(QString::fromLatin1(thing)) : nullptr;
        return object && object->property("visible").toBool();
    }
    void TearDown() override
    {
        if (room) room->Destroy();
        GameTest::TearDown();
    }
};

TEST_F(RoomTest, ALoopIsPlayedAsOftenAsTheScheduleSays)
{
    Enter();
    const auto lists = [this](std::vector<int> ids, std::vector<int> loop, int count) {
        Api::BoyfriendScheduleResponseDataBoyfriend his{{}, {}, count};
        for (const int id : ids) his.timeline.push_back({id, id * 10, id * 10 + 5});
        for (const int id : loop) his.loop_timeline_id.push_back(id);
        Api::BoyfriendScheduleResponseData data{his, Api::BoyfriendScheduleResponseDataPet{}, 600};
        room->Start([this, data]() -> Task { co_await room->PlayTimeline(data); });
        std::vector<int> played;
        for (const auto &segment : room->frame_numbers)
            played.push_back(segment.end_frame ? segment.start_frame / 10 : segment.loop ? -1 : 0);
        return played;
    };
    using Ids = std::vector<int>;
    EXPECT_EQ(lists({7, 34, 17, 19}, {34}, 3), (Ids{7, 34, 34, 34, 17, 19, -1}));
    EXPECT_EQ(lists({1, 2, 3, 4}, {2, 3}, 2), (Ids{1, 2, 3, 2, 3, 4, -1}));
    EXPECT_EQ(lists({1, 2, 3, 4}, {3, 2}, 2), (Ids{1, 2, 3, 2, 3, 4, -1}));
    EXPECT_EQ(lists({1, 2}, {2}, 0), (Ids{1, 2, -1}));
    EXPECT_EQ(lists({1, 2}, {9}, 5), (Ids{1, 2, -1}));
    EXPECT_EQ(lists({}, {}, 1), Ids{0}) << "he is away";
    EXPECT_EQ(lists({0}, {}, 1), Ids{0});
    EXPECT_LT(lists({1}, {1}, 2000000000).size(), 20000u);
    ASSERT_EQ(room->pet_frame_numbers.size(), 1u);
    EXPECT_TRUE(room->pet_frame_numbers[0].loop);
}

TEST_F(RoomTest, HeLivesByTheScheduleAndLeavesNothingBehind)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    auto *engine = TimelineTimeController::Instance();
    ASSERT_TRUE(StepUntil([&] { return engine->playableDirectors[1]->IsPlaying() && engine->playableDirectors[0]->IsPlaying(); }));
    const int first = engine->markers.i;
    EXPECT_TRUE(StepUntil([&] { return engine->markers.i > first + 2; }, 120)) << "one stretch after the other";

    // A list that was filled anew and shorter in the middle of a stretch.
    room->frame_numbers = {{}};
    StepUntil([&] { return !engine->playableDirectors[1]->IsPlaying(); }, 60);
    EXPECT_FALSE(engine->playableDirectors[1]->IsPlaying());

    room->Destroy();
    Step(.1);
    EXPECT_FALSE(TimelineTimeController::Instance());
    EXPECT_FALSE(RoomScreenLoadManager::Instance());
}

TEST_F(RoomTest, SheFindsHisFaceAlsoWhenHeSleeps)
{
    Enter(u"2026-12-25T02:00:00+09:00"_s);
    ASSERT_TRUE(IsHeReady());
    const auto *him = TimelineTimeController::Instance()->findChild<QObject *>(u"figure"_s);
    ASSERT_TRUE(him && him->findChild<QObject *>(u"head"_s));
    const QVector3D way = him->findChild<QObject *>(u"head"_s)->property("scenePosition").value<QVector3D>() - RoomStage::Get().eye;
    EXPECT_GT(way.x(), 100) << "the bed is at the wall";
    EXPECT_NEAR(qRadiansToDegrees(std::atan2(way.x(), -way.z())), RoomStage::Get().yaw, 5);
}

TEST_F(RoomTest, LeavingWhileItLoadsLeavesNothing)
{
    Enter();
    for (int i = 0; i < 10; ++i) {
        room->Start([this]() -> Task { co_await room->ShowAmorelScene(1 + int(shown.has_value())); });
        Step(.04 * i);
        room->UnloadAllMotionScenes();
    }
    Step(2);
    EXPECT_FALSE(TimelineTimeController::Instance());
    EXPECT_FALSE(RoomScreenLoadManager::Instance());
}

TEST_F(RoomTest, AShortScheduleNeitherRunsAwayNorAsksInEachFrame)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    auto *engine = TimelineTimeController::Instance();
    const FrameList nothing{{0, 1, 2}, {0, 5, 6}, {.loop = true}};
    room->frame_numbers = nothing;
    const int before = Asked("/boyfriend/schedule");
    engine->Start([&]() -> Task { co_await engine->PlayFromTheBeginning(); });
    Step(2);
    EXPECT_LE(Asked("/boyfriend/schedule") - before, 1);
}

TEST_F(RoomTest, PresentsTakeThePlaceOfThoseBefore)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    auto *still = RoomScreenLoadManager::Instance()->stillContent.get();
    const auto count = [&] { return still->findChildren<QObject *>("present").size(); };
    for (const auto &[tags, there] : std::vector<std::pair<Array<QString>, int>>{
             {{u"room_teddy_bear"_s, u"../../etc/passwd"_s}, 1}, {{u"room_teddy_bear"_s, u"room_moon_lamp"_s}, 2}, {{}, 0}}) {
        bool done = false;
        room->Start([&, tags = tags]() -> Task {
            co_await room->CheckRoom(tags);
            done = true;
        });
        ASSERT_TRUE(StepUntil([&] { return done; }));
        Step(.1);
        EXPECT_EQ(count(), there);
    }
}

TEST_F(RoomTest, NothingIsDrawnBehindTheCoverWhileHisDayGoesOn)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    auto *his = TimelineTimeController::Instance()->playableDirectors[1];
    ASSERT_TRUE(StepUntil([&] { return his->IsPlaying(); }));
    room->covered = true;
    ASSERT_TRUE(StepUntil([] { return !RoomStage::Get().seen; }));
    const int stretch = TimelineTimeController::Instance()->markers.i;
    EXPECT_TRUE(StepUntil([&] { return TimelineTimeController::Instance()->markers.i > stretch; }, 60));
    room->covered = false;
    Step(.1);
    EXPECT_TRUE(RoomStage::Get().seen);
}

TEST_F(RoomTest, AFingerTurnsTheCameraWithinHalfACircle)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    auto *camera = SwipeCamera::Instance();
    struct {
        float from, to, yaw;
        bool closed;
    } const cases[] = {{.5f, .25f, 225, false}, {.9f, .1f, 270, false}, {.2f, .3f, 252, false}, {0, 1, 90, false}, {.5f, 0, 90, true}};
    RoomStage::Get().yaw = 0;
    int swipes = 0;
    room->OnSwiped.Add(room.Get(), [&] { ++swipes; });
    for (const auto &c : cases) {
        room->SetClosed(c.closed);
        camera->Began(c.from);
        camera->Moved(c.to);
        camera->Ended();
        EXPECT_NEAR(camera->rotY, c.yaw, .01);
        EXPECT_NEAR(RoomStage::Get().yaw, c.yaw - 180, .01);
    }
    EXPECT_EQ(swipes, 4);
}

TEST_F(RoomTest, TheDayFollowsTheClockAlsoPastMidnight)
{
    FrameLoop::Get().Clock.zone = [] { return QTimeZone(9 * 3600); };
    struct {
        const char *clock;
        PetCameraIbeTenki::Phase phase;
        float left;
    } const cases[] = {{"2026-12-25T05:50:00+09:00", PetCameraIbeTenki::EarlyMorning, 3000},
                       {"2026-12-25T09:29:00+09:00", PetCameraIbeTenki::Morning, 60},
                       {"2026-12-25T12:00:00+09:00", PetCameraIbeTenki::Day, 4 * 3600},
                       {"2026-12-25T23:50:00+09:00", PetCameraIbeTenki::Night, 6 * 3600},
                       {"2026-12-26T01:50:00+09:00", PetCameraIbeTenki::Night, 4 * 3600}};
    Enter(u"2026-12-25T12:00:00+09:00"_s, u"ibe"_s);
    ASSERT_TRUE(IsHeReady());
    auto *tenki = PetCameraIbeTenki::Instance();
    ASSERT_TRUE(tenki);
    for (const auto &c : cases) {
        TimeManager::ApplyServerTime(int(QDateTime::fromString(QLatin1StringView(c.clock), Qt::ISODate).toSecsSinceEpoch()));
        tenki->StopTasks();
        tenki->Start([&]() -> Task { co_await tenki->Init(); });
        EXPECT_EQ(tenki->time, c.phase) << c.clock;
        EXPECT_NEAR(tenki->differenceInSec, c.left, 2) << c.clock;
        EXPECT_EQ(tenki->isNight, c.phase == PetCameraIbeTenki::Night);
    }
    // Hours in the background.
    TimeManager::ApplyServerTime(int(QDateTime::fromString(u"2026-12-26T12:00:00+09:00"_s, Qt::ISODate).toSecsSinceEpoch()));
    room->Pause();
    room->Resume();
    EXPECT_EQ(tenki->time, PetCameraIbeTenki::Day);
    Step(.1);
    EXPECT_FALSE(tenki->isNight);
    // A month without times: it is day, and the room opens.
    room->season = {};
    room->season.early_morning = u"oops"_s;
    tenki->StopTasks();
    tenki->Start([&]() -> Task { co_await tenki->Init(); });
    EXPECT_EQ(tenki->time, PetCameraIbeTenki::Day);
}
