#include "engine/services/StandIns.h"
#include "shell/GameTest.h"
#include "shell/location/LocationManager.h"

// Without her leave there is nothing to wait for: the answer is there before the question has ended.
TEST_F(GameTest, APlaceMayBeKnownAtOnce)
{
    LocationManager location;
    ASSERT_FALSE(Device::Get().Permissions->Has(Permission::Location));
    int answers = 0;
    // No frame runs between Start and the check, so both answers must come inside Start itself.
    // The second round shows that the first left nothing behind to wait for.
    for (int i = 0; i < 2; ++i)
        location.Start([&]() -> Task {
            const auto place = co_await location.GetLocation(false);
            EXPECT_FALSE(place.GetPosOK);
            ++answers;
        });
    EXPECT_EQ(answers, 2);
}

class LocationTest : public GameTest {
public:
    LocationManager location;
    LocationStandIn *phone = nullptr;

    void SetUp() override
    {
        GameTest::SetUp();
        auto standIn = std::make_unique<LocationStandIn>();
        phone = standIn.get();
        Device::Get().Location = std::move(standIn);
        auto permissions = std::make_unique<PermissionStandIn>();
        permissions->Given << Permission::Location;
        Device::Get().Permissions = std::move(permissions);
        Meet();
    }
    LocationManager::Answer Register(Enums::PlaceKey place)
    {
        std::optional<LocationManager::Answer> answer;
        location.Start([&]() -> Task { answer = co_await location.SetAddress(place); });
        // The coroutine writes into a local of this method, so the wait has to come before the
        // return. On a timeout the expectation fails and an empty Answer is returned.
        EXPECT_TRUE(StepUntil([&] { return answer.has_value(); }, 20));
        return answer.value_or(LocationManager::Answer());
    }
};

TEST_F(LocationTest, ThePlaceIsReportedOnceAnHour)
{
    const auto later = [&] {
        EXPECT_TRUE(Called<Api::UserInfoRequest>().Ok()); // brings the server's time
        // One frame of .31 at scale 1000 counts as 310, which lets the task's wait run out at
        // once. The scale goes back before the next steps, and the condition that is never true
        // then just gives the request a second to arrive.
        FrameLoop::Get().TimeScale = 1000;
        Frame(.31);
        FrameLoop::Get().TimeScale = 1;
        StepUntil([] { return false; }, 1);
        return Asked("/user/location");
    };
    location.StartLocationPingTask();
    EXPECT_EQ(later(), 0) << "nobody knows where she lives";
    ASSERT_TRUE(Register(Enums::PlaceKey::homeArea).Ok);
    phone->On = false;
    EXPECT_EQ(later(), 0);
    phone->On = true;
    EXPECT_EQ(later(), 1);
    // Still 1, as the server's clock has not moved on an hour. After +1h the total is 2, and after
    // the stop not even two more hours add to it.
    EXPECT_EQ(later(), 1);
    Do(u"clock +1h"_s);
    EXPECT_EQ(later(), 2);
    location.StopLocationUpdate();
    Do(u"clock +2h"_s);
    EXPECT_EQ(later(), 2);
}

TEST_F(LocationTest, HerWorkIsNotHerHome)
{
    phone->Here = {43.06f, 141.35f};
    EXPECT_EQ(Register(Enums::PlaceKey::homeArea).Text, u"01100"_s);
    phone->Here = {26.21f, 127.68f};
    EXPECT_EQ(Register(Enums::PlaceKey::companyArea).Text, u"47201"_s);
    // The work place got its own code, 47201, but the user's city code must still be the 01100 of
    // her home.
    EXPECT_EQ(Called<Api::UserInfoRequest>().Response.data->user->city_code, u"01100"_s);
}

TEST_F(LocationTest, AFailureIsToldAndEnds)
{
    // The order matters: the saved count must be 0 after the first system and 1 after the second.
    // Only the second string contains "11 ", and in reverse order its 1 would still be stored when
    // the other is checked.
    for (const char *os : {"Android OS 13 / API-33", "Android OS 11 / API-30"}) {
        dynamic_cast<DesktopSystem &>(*Device::Get().System).Os = QString::fromLatin1(os);
        phone->Next = Outcome::Silent; // no place within the seconds
        std::optional<bool> ok;
        location.Start([&]() -> Task { ok = (co_await location.GetAdressName()).Ok; });
        EXPECT_EQ(manager.ShowingLoadingScreenList.size(), 1) << "she sees that the phone is looking";
        ASSERT_TRUE(StepUntil([&] { return FindText(u"位置情報を取得"_s); }, 20));
        EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
        Step(.5);
        Tap("leftButton");
        ASSERT_TRUE(StepUntil([&] { return ok.has_value(); }));
        EXPECT_FALSE(*ok);
        EXPECT_EQ(SaveStore::Get().Load<int>(u"ShowGPSFailureDialogCount"_s), QString::fromLatin1(os).contains(u"11 "_s));
        Step(.3); // the dialog leaves
    }
    EXPECT_EQ(Asked("/user/address/name"), 0);
}
