/*
 * Opens the pet camera screen with the developer tools switched on and steers the room's player
 * through them. A range of frames typed in by hand is played first, then a demo schedule of
 * another number. Both go through the one RoomPlayer instance, so the test waits for IsReady()
 * before it uses the tools and again after the change of schedule.
 */
#include "petcamera/room/debug/RoomTools.h"

#include "petcamera/room/TimelineTimeController.h"
#include "petcamera/screen/PetCameraScreenMain.h"
#include "tests/shell/GameTest.h"

class RoomToolsTest : public GameTest {
public:
    // The flag is static and outlives the fixture. Reset here, it is also put back when an ASSERT
    // leaves the test early.
    ~RoomToolsTest() override { GlobalVariables::ShowDebugTools = false; }
};

TEST_F(RoomToolsTest, DevelopersPlayHisDayByHand)
{
    GlobalVariables::ShowDebugTools = true;
    ScreenAddress::Register(templates);
    assets.SceneTemplates = &templates;
    assets.SceneParent = canvas->Stage();
    Meet();
    LoadIndexes();
    PlayerDataManager::DefinitionTutorial.push_back(Enums::TutorialStep::PetCamera);
    ASSERT_TRUE(Open<PetCameraScreenMain>(ScreenAddress::PetCameraScreenAddress, NewOption<PetCameraDisplayOption>()));
    ASSERT_TRUE(FindText(u"フレーム"_s));
    auto *tools = canvas->findChild<RoomTools *>();
    auto *player = RoomPlayer::Instance();
    ASSERT_TRUE(tools && StepUntil([&] { return player->IsReady(); }, 30));

    tools->StartDebug({u"100"_s, u"130"_s, u"10"_s, u"40"_s, {}, {}}, {{}, {}});
    auto &his = player->moving->his;
    // Frames are counted at 30 a second. For 100 to 130 the time must first fall between 3.37 and
    // 3.67, which shows the jump, and then pass 4.0.
    const auto plays = [&](int from, int to) {
        return StepUntil([&] { return his.Time() > (from + 1) / 30. && his.Time() < (from + 10) / 30.; }) &&
               StepUntil([&] { return his.Time() > (to - 10) / 30.; });
    };
    // The repeated 10 to 40 needs the time to fall back below 20/30 after it has passed 30/30, so
    // it shows that the range starts over.
    EXPECT_TRUE(plays(100, 130) && plays(10, 40) && plays(10, 40));
    EXPECT_FALSE(player->moving->pets.IsPlaying());

    const QStringList days = tools->DemoSchedules(2);
    ASSERT_FALSE(days.isEmpty());
    tools->StartDebugMode(2, days.first(2), true);
    ASSERT_TRUE(StepUntil([&] { return player->_scene_amorel_num == 2 && player->IsReady(); }, 30));
    EXPECT_TRUE(player->moving->his.IsPlaying());
}
