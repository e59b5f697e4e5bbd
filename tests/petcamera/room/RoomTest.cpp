// His room without its pictures: what is loaded, what is played, and what happens when something is missing.
#include "engine/rooms/RoomStage.h"
#include "petcamera/room/PetCameraIbeTenki.h"
#include "petcamera/room/RoomPlayer.h"
#include "petcamera/room/RoomScreenLoadManager.h"
#include "petcamera/room/TimelineTimeController.h"
#include "tests/shell/GameTest.h"

// Puts a RoomPlayer on the game's stage. Enter() sets the clock and the boyfriend and starts the
// task that fetches his schedule and then shows his scene; IsHeReady() waits for that task and for
// the room.
class RoomTest : public GameTest {
public:
    Ref<RoomPlayer> room;
    // Empty until ShowAmorelScene() has returned, then its result, so that "still loading" and
    // "failed" can be told apart.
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
        // The item is made with new and not by a QML engine, so nothing else completes it.
        // QQuickItem keeps componentComplete() protected, and the interface has it public.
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
        // The value is read only if the wait succeeded, so a timeout gives false and never reads
        // an empty optional.
        return StepUntil([this] { return shown && room->IsReady(); }, 30) && *shown;
    }
    bool IsNothingLeft()
    {
        return StepUntil([this] { return canvas->Stage()->findChildren<RoomScene *>().isEmpty(); });
    }
    void TearDown() override
    {
        // The room is a child of the canvas, so it goes before the base class takes that down.
        if (room) room->Destroy();
        GameTest::TearDown();
    }
};

TEST(RoomScheduleTest, ALoopIsPlayedAsOftenAsTheScheduleSays)
{
    // Builds a schedule in which the stretch with id n begins at frame n * 10, so dividing by 10
    // gives the id back: 34 begins at 340. The result reads as the order in which the stretches
    // are played.
    const auto played = [](std::vector<int> ids, std::vector<int> loop, int count) {
        Api::BoyfriendScheduleResponseDataBoyfriend his{{}, {}, count};
        for (const int id : ids) his.timeline.push_back({id, id * 10, id * 10 + 5});
        for (const int id : loop) his.loop_timeline_id.push_back(id);
        std::vector<int> stretches;
        for (const auto &one : RoomSchedule::Of({his}).frame_numbers) stretches.push_back(one.start_frame / 10);
        return stretches;
    };
    using Ids = std::vector<int>;
    // The count says how often the loop is played in all, not how often it is repeated: 34 with 3
    // comes three times. Several ids loop as one block in the order of the timeline, whatever
    // their order in the loop list. A count of 0 still plays them once, and an id that the
    // timeline lacks changes nothing.
    EXPECT_EQ(played({7, 34, 17, 19}, {34}, 3), (Ids{7, 34, 34, 34, 17, 19}));
    EXPECT_EQ(played({1, 2, 3, 4}, {2, 3}, 2), (Ids{1, 2, 3, 2, 3, 4}));
    EXPECT_EQ(played({1, 2, 3, 4}, {3, 2}, 2), (Ids{1, 2, 3, 2, 3, 4}));
    EXPECT_EQ(played({1, 2}, {2}, 0), (Ids{1, 2}));
    EXPECT_EQ(played({1, 2}, {9}, 5), (Ids{1, 2}));
    EXPECT_EQ(played({0, 1}, {}, 1), Ids()) << "he is away";
    // The count comes from the server, so the list has to stay bounded even for two billion
    // rounds.
    EXPECT_LT(played({1}, {1}, 2000000000).size(), 20000u);
}

TEST_F(RoomTest, HeLivesByTheScheduleAndLeavesNothingBehind)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    auto &his = room->moving->his, &pets = room->moving->pets;
    ASSERT_TRUE(StepUntil([&] { return his.IsPlaying() && pets.IsPlaying(); }));
    const size_t first = his.i;
    EXPECT_TRUE(StepUntil([&] { return his.i > first + 2; }, 120)) << "one stretch after the other";

    // While he goes on, his pet does its last thing again; once he has gone, it stops.
    const int before = Asked("/boyfriend/schedule");
    // At 30 frames a second the pet's last stretch, 30 to 40, lies between 1 and 1.33 seconds. A
    // time above 1.2 and then below 1.1 means that it has jumped back to its beginning. His own 90
    // frames last 3 seconds, which leaves room for both rounds.
    room->moving->StartPlayingSceldure({{{0, 90}}, {{0, 20}, {30, 40}}});
    for (int times = 0; times < 2; ++times) {
        ASSERT_TRUE(StepUntil([&] { return pets.Time() > 36 / 30.; }));
        ASSERT_TRUE(StepUntil([&] { return pets.Time() < 33 / 30.; }));
    }
    // i stands at the number of the pet's stretches and does not grow with the repetitions.
    EXPECT_EQ(pets.i, 2u);
    EXPECT_TRUE(his.IsPlaying());
    EXPECT_TRUE(StepUntil([&] { return Asked("/boyfriend/schedule") > before; })) << "at the end of his day";

    room->moving->StartPlayingSceldure({});
    EXPECT_FALSE(his.IsPlaying() || pets.IsPlaying());
    room->Destroy();
    EXPECT_TRUE(IsNothingLeft());
}

TEST_F(RoomTest, SheFindsHisFaceAlsoWhenHeSleeps)
{
    Enter(u"2026-12-25T02:00:00+09:00"_s);
    ASSERT_TRUE(IsHeReady());
    const auto *him = room->moving->findChild<QObject *>(u"figure"_s);
    ASSERT_TRUE(him && him->findChild<QObject *>(u"head"_s));
    const QVector3D way = him->findChild<QObject *>(u"head"_s)->property("scenePosition").value<QVector3D>() - RoomStage::Get().eye;
    EXPECT_GT(way.x(), 100) << "the bed is at the wall";
    // At yaw 0 the view goes along -z, and a positive yaw turns it towards +x. A head 200 to the
    // right and 200 ahead would give atan2(200, 200), which is 45 degrees.
    EXPECT_NEAR(qRadiansToDegrees(std::atan2(way.x(), -way.z())), RoomStage::Get().yaw, 5);
}

TEST_F(RoomTest, LeavingWhileItLoadsLeavesNothing)
{
    Enter();
    // The wait grows from 0 to .36 seconds, so that each round unloads at another point of the
    // loading. The boyfriend is 1 until the first loading has returned and 2 after that.
    for (int i = 0; i < 10; ++i) {
        room->Start([this]() -> Task { co_await room->ShowAmorelScene(1 + int(shown.has_value())); });
        Step(.04 * i);
        room->UnloadAllMotionScenes();
    }
    // Scenes that were still loading get time to turn up; without it the stage could look empty
    // only because they were late.
    Step(2);
    EXPECT_TRUE(IsNothingLeft());
}

TEST_F(RoomTest, AShortScheduleNeitherRunsAwayNorAsksInEachFrame)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    const int before = Asked("/boyfriend/schedule");
    // Two stretches of one frame each are over after a fifteenth of a second. In the two seconds
    // that follow at most one new schedule may be asked for.
    room->moving->StartPlayingSceldure({{{1, 2}, {5, 6}}, {}});
    Step(2);
    EXPECT_LE(Asked("/boyfriend/schedule") - before, 1);
}

TEST_F(RoomTest, HeComesHomeAlsoWhenTheLineWasLost)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    for (const auto &before : {std::optional(RoomSchedule()), std::optional<RoomSchedule>()}) { // he was out; none has come yet
        room->schedule = before;
        // The empty schedule stops him first, so he can only be playing again below because of a
        // schedule that came after the lost request.
        room->moving->StartPlayingSceldure({});
        Do(u"fault /boyfriend/schedule lose once"_s);
        const int asked = Asked("/boyfriend/schedule");
        room->Start([this] { return room->GetBoyfriendScheduleFromAPI(); });
        EXPECT_TRUE(StepUntil([&] { return room->moving->his.IsPlaying(); }, 40));
        EXPECT_GE(Asked("/boyfriend/schedule"), asked + 1);
    }
}

TEST_F(RoomTest, PresentsTakeThePlaceOfThoseBefore)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    auto *still = room->still->stillContent.get();
    const auto count = [&] { return still->findChildren<QObject *>("present").size(); };
    // The second tag of the first list names no present and must add nothing, so one is found. The
    // next list replaces it with two, not three, and the empty list clears the room.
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
    const auto &his = room->moving->his;
    ASSERT_TRUE(StepUntil([&] { return his.IsPlaying(); }));
    room->SetCovered(true);
    ASSERT_TRUE(StepUntil([] { return !RoomStage::Get().seen; }));
    // Noted only after the drawing has stopped, so the next stretch must have begun behind the
    // cover.
    const size_t stretch = his.i;
    EXPECT_TRUE(StepUntil([&] { return his.i > stretch; }, 60));
    room->SetCovered(false);
    Step(.1);
    EXPECT_TRUE(RoomStage::Get().seen);
}

TEST_F(RoomTest, AFingerTurnsTheCameraWithinHalfACircle)
{
    Enter();
    ASSERT_TRUE(IsHeReady());
    room->setWidth(100);
    const auto finger = [this](QEvent::Type what, float x) {
        QMouseEvent event(what, QPointF(100 * x, 0), QPointF(), Qt::LeftButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(room.Get(), &event);
    };
    // The whole width is worth 180 degrees, a finger to the left turns to the right, and each case
    // goes on from the yaw before. So .5 to .25 gives 45; .9 to .1 would give 189 and stops at 90;
    // .2 to .3 takes 18 off; 0 to 1 would give -108 and stops at -90. A closed room does not turn,
    // and it does not count as a swipe, hence 4 of 5.
    struct {
        float from, to, yaw;
        bool closed;
    } const cases[] = {{.5f, .25f, 45, false}, {.9f, .1f, 90, false}, {.2f, .3f, 72, false}, {0, 1, -90, false}, {.5f, 0, -90, true}};
    RoomStage::Get().yaw = 0;
    int swipes = 0;
    room->OnSwiped.Add(room.Get(), [&] { ++swipes; });
    for (const auto &c : cases) {
        room->SetClosed(c.closed);
        finger(QEvent::MouseButtonPress, c.from);
        finger(QEvent::MouseMove, c.to);
        finger(QEvent::MouseButtonRelease, c.to);
        EXPECT_NEAR(RoomStage::Get().yaw, c.yaw, .01);
    }
    EXPECT_EQ(swipes, 4);
}

TEST_F(RoomTest, TheDayFollowsTheClockAlsoPastMidnight)
{
    FrameLoop::Get().Clock.zone = [] { return QTimeZone(-5 * 3600); }; // hers; he has his own day
    // left is the number of seconds until the next phase: 3000 after 05:50 is 06:40. Both night
    // rows end at 05:50, 6 hours after 23:50 and 4 hours after 01:50, so the span has to reach
    // over midnight.
    struct {
        const char *clock;
        RoomRules::TimeOfDay phase;
        float left;
    } const cases[] = {{"2026-12-25T05:50:00+09:00", RoomRules::TimeOfDay::EarlyMorning, 3000},
                       {"2026-12-25T09:29:00+09:00", RoomRules::TimeOfDay::Morning, 60},
                       {"2026-12-25T12:00:00+09:00", RoomRules::TimeOfDay::Day, 4 * 3600},
                       {"2026-12-25T23:50:00+09:00", RoomRules::TimeOfDay::Night, 6 * 3600},
                       {"2026-12-26T01:50:00+09:00", RoomRules::TimeOfDay::Night, 4 * 3600}};
    Enter(u"2026-12-25T12:00:00+09:00"_s, u"ibe"_s);
    ASSERT_TRUE(IsHeReady());
    auto *tenki = room->still->tenki;
    for (const auto &c : cases) {
        TimeManager::ApplyServerTime(int(QDateTime::fromString(QLatin1StringView(c.clock), Qt::ISODate).toSecsSinceEpoch()));
        tenki->Init();
        EXPECT_EQ(tenki->time, c.phase) << c.clock;
        EXPECT_NEAR(tenki->differenceInSec, c.left, 2) << c.clock;
        EXPECT_EQ(tenki->isNight, c.phase == RoomRules::TimeOfDay::Night);
    }
    // Hours in the background.
    TimeManager::ApplyServerTime(int(QDateTime::fromString(u"2026-12-26T12:00:00+09:00"_s, Qt::ISODate).toSecsSinceEpoch()));
    // The time has jumped without a frame in between, so coming back has to find the phase anew.
    // The phase is right at once, while isNight is checked after the next frames.
    room->Pause();
    room->Resume();
    EXPECT_EQ(tenki->time, RoomRules::TimeOfDay::Day);
    Step(.1);
    EXPECT_FALSE(tenki->isNight);
    // One picture goes over into the next, also in the last seconds.
    Do(u"clock 2026-12-26T15:59:57+09:00"_s);
    TimeManager::ApplyServerTime(int(QDateTime::fromString(u"2026-12-26T15:59:57+09:00"_s, Qt::ISODate).toSecsSinceEpoch()));
    tenki->Init();
    Step(.1);
    // Evening begins at 16:00, three seconds from here. Its picture already has over nine tenths
    // of the weight, although the phase itself changes only later.
    EXPECT_GT(RoomStage::Get().weights.z(), .9f);
    ASSERT_TRUE(StepUntil([&] { return tenki->time == RoomRules::TimeOfDay::Evening; }));
    // A month without times: it is day, and it stays.
    ASSERT_TRUE(MasterDataDeserializer::DeserializeAll(R"({"data":{"version":"1","master":{}}})"));
    // The tables are global and empty from here on, so this part has to stay the last; the phases
    // above could not be worked out any more.
    tenki->Init();
    EXPECT_EQ(tenki->time, RoomRules::TimeOfDay::Day);
    Step(.1);
    EXPECT_EQ(RoomStage::Get().weights, QVector4D(0, 1, 0, 0));
}
