#include "shell/GameTest.h"

#include "engine/services/StandIns.h"
#include "photos/share/SnsShareSubScreen.h"

namespace {
class ShareTest : public GameTest {
public:
    SharingStandIn *sharing = nullptr;
    DesktopSystem *system = nullptr;

    void SetUp() override
    {
        GameTest::SetUp();
        auto made = std::make_unique<SharingStandIn>();
        sharing = made.get();
        Device::Get().Sharing = std::move(made);
        system = dynamic_cast<DesktopSystem *>(Device::Get().System.get());
        // Links left by an earlier test would shift the index, and Opened.value(0) would then read
        // the wrong one.
        system->Opened.clear();
        system->Launching = false;
    }
    void TearDown() override
    {
        system->Launching = true;
        Device::Get().Sharing = std::make_unique<SharingStandIn>();
        GameTest::TearDown();
    }
    SnsShareSubScreen *OpenShare(std::function<void()> completed = {}, int pictures = 1)
    {
        QImage picture(90, 160, QImage::Format_RGB888);
        picture.fill(Qt::green);
        auto option = NewOption<SnsShareDisplayOption>();
        // With pictures at 0 the list ends up empty, which is how the last test gets a screen
        // without a picture.
        option->Pictures.fill(picture, pictures);
        option->OnShareCompleted = std::move(completed);
        return Open<SnsShareSubScreen>(ScreenAddress::SnsShareScreen, option);
    }
};
} // namespace

TEST_F(ShareTest, EarnsSomethingOnceADayAndNothingWhenCancelled)
{
    Meet();
    Do(u"clock 2027-05-01T12:00+09:00"_s);
    int completed = 0;
    ASSERT_TRUE(OpenShare([&] { ++completed; }));
    const struct {
        Outcome outcome;
        const char *clock;
        int asked, done;
        // The counts asked and done run on over the whole table. The cancelled share leaves both
        // at 0, the one at 12:01 brings them to 1 and shows a dialog, and the one at 23:59 brings
        // them to 2 without a dialog, as it is still the same day.
        bool told;
    } shares[] = {{Outcome::Cancelled, "12:00", 0, 0, false}, {Outcome::Done, "12:01", 1, 1, true}, {Outcome::Done, "23:59", 2, 2, false}};
    for (const auto &share : shares) {
        Do(u"clock 2027-05-01T%1+09:00"_s.arg(QLatin1StringView(share.clock)));
        sharing->Next = share.outcome;
        Tap("shareButton");
        StepUntil([&] { return completed == share.done && !deals.IsBusy(); });
        // After a cancelled share the wait above can end at once, as completed is 0 already. This
        // extra half second gives a wrong request or dialog time to appear.
        Step(.5);
        EXPECT_EQ(Asked("/picture/share"), share.asked);
        EXPECT_EQ(completed, share.done);
        EXPECT_EQ(Dialog() != nullptr, share.told) << share.clock;
        if (Dialog()) Tap("leftButton");
        Step(.5);
    }
    EXPECT_GT(PlayerDataManager::DefinitionUser.share_date, 0);
}

TEST_F(ShareTest, ADesktopHandsOverWhatItCanAndSaysWhatItCannot)
{
    Meet();
    ASSERT_TRUE(OpenShare());
    const auto share = [&](SharingService::Target target, const QString &text) {
        // The result is shared with the callback because the answer may come after this lambda has
        // returned. It stays empty until then.
        const auto result = std::make_shared<std::optional<Outcome>>();
        sharing->Share(target, text, {}, [result](Outcome outcome) { *result = outcome; });
        Step(.5);
        return result;
    };
    auto result = share(SharingService::Target::Twitter, u"a&b #ヴェルミナ"_s);
    EXPECT_FALSE(Find(u"share_mail"_s));
    const QQuickItem *last = Find(u"shareCancel"_s);
    ASSERT_TRUE(last);
    EXPECT_NEAR(last->mapToScene({0, last->height()}).y(), window.height(), 60) << "it stands at the foot of the screen";
    Tap("share_twitter");
    EXPECT_EQ(*result, Outcome::Done);
    // The ampersand, the space and the hash must be escaped, or they would split or cut the text
    // within the link.
    EXPECT_TRUE(system->Opened.value(0).toEncoded().endsWith("text=a%26b%20%23%E3%83%B4%E3%82%A7%E3%83%AB%E3%83%9F%E3%83%8A"));

    sharing->Missing = {SharingService::Target::Mail};
    result = share(SharingService::Target::Sheet, u"text"_s);
    EXPECT_FALSE(Find(u"share_mail"_s));
    Tap("shareCancel");
    EXPECT_EQ(*result, Outcome::Cancelled);
}

TEST_F(ShareTest, WithoutPicturesThereIsNothingToShare)
{
    Meet();
    auto *screen = OpenShare({}, 0);
    ASSERT_TRUE(screen);
    // Share is called directly, so the refusal is tested in the method itself and not in the state
    // of a button.
    screen->Share();
    Step(.3);
    EXPECT_TRUE(sharing->Pictures.isEmpty());
    EXPECT_FALSE(screen->property("sharing").toBool());
    screen->Close();
    Step(.1);
    EXPECT_TRUE(manager.SearchForScreenInList(ScreenTypes::SnsShare).empty());
}
