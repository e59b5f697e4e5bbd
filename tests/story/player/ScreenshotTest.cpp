// A picture out of a story is hers as soon as she has tapped.
#include "story/player/ScreenshotController.h"
#include "tests/story/player/ReadingTest.h"

TEST_F(ReadingTest, APictureOfTheStageIsKeptAlthoughSheLeavesAtOnce)
{
    const auto shots = [] {
        return QDir(GlobalVariables::savedThumbnailsEachBoyfriendPath()).entryList({u"thumb_screenshoot-*"_s}, QDir::Files).size();
    };
    DrawEvery = 1;
    ASSERT_TRUE(Open());
    auto *stage = Find(u"stage"_s);
    ASSERT_TRUE(stage);
    ScreenshotController::Instance()->OnTapScreenshot(stage);
    ScreenshotController::Instance()->OnTapScreenshot(stage); // the first is not done yet
    ASSERT_TRUE(StepUntil([&] { return shots() == 1; }));
    ASSERT_TRUE(StepUntil([&] { return Find(u"CapturedImage"_s) != nullptr; }));
    ScreenshotController::Instance()->OnTapScreenshot(stage); // it still shrinks away
    ASSERT_TRUE(StepUntil([&] { return !Find(u"CapturedImage"_s); }));
    EXPECT_EQ(shots(), 1);
    ScreenshotController::Instance()->OnTapScreenshot(stage);
    for (int i = 0; i < 3; ++i) Frame(); // the shutter has closed
    manager.UnloadScreensByType(ScreenTypes::InStory);
    EXPECT_TRUE(StepUntil([&] { return shots() == 2; }));
}
