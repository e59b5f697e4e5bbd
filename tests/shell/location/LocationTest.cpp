#include "shell/GameTest.h"
#include "shell/location/LocationManager.h"

// Without her leave there is nothing to wait for: the answer is there before the question has ended.
TEST_F(GameTest, APlaceMayBeKnownAtOnce)
{
    LocationManager location;
    ASSERT_FALSE(Device::Get().Permissions->Has(Permission::Location));
    int answers = 0;
    for (int i = 0; i < 2; ++i)
        location.Start([&]() -> Task {
            const auto place = co_await location.GetLocation(false);
            EXPECT_FALSE(place.GetPosOK);
            ++answers;
        });
    EXPECT_EQ(answers, 2);
}
