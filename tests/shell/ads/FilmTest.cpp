#include "engine/core/AppEvents.h"
#include "engine/services/AdFilm.h"
#include "engine/services/StandIns.h"
#include "shell/GameTest.h"
#include "shell/ads/SDKManager.h"

#include <QTest>

using End = AdStandIn::End;

class FilmTest : public GameTest {
public:
    SDKManager films;
    AdStandIn *ads = nullptr;
    QStringList told;

    FilmTest() { DrawEvery = 6; }
    void SetUp() override
    {
        GameTest::SetUp();
        auto made = std::make_unique<AdStandIn>();
        ads = made.get();
        ads->LoadTime = .2;
        Device::Get().Ads = std::move(made);
        films.SoftStart();
        Frame();
    }
    void TearDown() override
    {
        Device::Get().Ads = std::make_unique<AdStandIn>();
        GameTest::TearDown();
    }
    bool Covered() const { return !manager.GetLoadingScreenByType(Enums::LoadingScreenType::FullScreen).empty(); }
    SDKManager::Callbacks Note(const QString &who = {})
    {
        // Copies who, as the callbacks run long after Note has returned.
        const auto note = [=, this](const QString &what) {
            told << who + what;
            EXPECT_FALSE(Covered());
            EXPECT_FALSE(AppEvents::Get().IsPaused());
            EXPECT_FALSE(SDKManager::IsShowing());
        };
        return {[=](bool completed) { note(completed ? u"completed"_s : u"closed"_s); }, [=] { note(u"not loaded"_s); },
                [=] { note(u"not shown"_s); }};
    }
};

TEST_F(FilmTest, EachEndIsToldOnceWhereverTheGameIs)
{
    const struct {
        End end;
        QString outcome;
    } cases[] = {{End::Rewarded, u"completed"_s},
                 {End::ClosedEarly, u"closed"_s},
                 {End::NotLoaded, u"not loaded"_s},
                 {End::NotShown, u"not shown"_s},
                 {End::Expired, u"not loaded"_s}};
    for (const auto &[end, outcome] : cases)
        for (const bool away : {false, true}) { // she leaves the game while the film loads, and comes back long after it
            SCOPED_TRACE(qPrintable(outcome + (away ? u", away"_s : QString())));
            told.clear();
            ads->Next = end;
            ads->Length = .5;
            films.LoadShowADS(Note());
            EXPECT_TRUE(Covered());
            EXPECT_TRUE(SDKManager::IsShowing());
            // These outcomes come without a film to watch, so they can fall into her absence; they
            // are held back until the pause ends. For the other two the round with away runs like
            // the one without.
            if (away && end != End::Rewarded && end != End::ClosedEarly) {
                AppEvents::Get().SetPaused(true);
                Step(1.5);
                EXPECT_TRUE(told.isEmpty());
                AppEvents::Get().SetPaused(false);
            }
            Step(1.5);
            EXPECT_EQ(told, QStringList{outcome});
        }
}

TEST_F(FilmTest, NobodyWaitsForever)
{
    ads->Silent = true;
    ads->Length = .5;
    films.LoadShowADS(Note());
    for (int i = 0; i < 40; ++i) Frame(1);
    EXPECT_EQ(told, QStringList{u"not loaded"_s});
    ads->Silent = false; // it comes after all
    Step(1.5);
    // A late film must not add a second outcome.
    EXPECT_EQ(told.size(), 1);
    EXPECT_FALSE(AppEvents::Get().IsPaused());

    told.clear();
    films.LoadShowADS(Note());
    Frame();
    Frame();
    films.SoftStart(); // another dialog offers one: the film of before is not wanted any more
    Step(1);
    EXPECT_EQ(told, QStringList{u"not shown"_s});

    told.clear();
    // Empty until the first film is answered, so a caller left waiting would show. The second
    // request displaces the first, which ends as FailToShow.
    std::optional<SDKManager::Outcome> first;
    manager.Start([&]() -> Task { first = co_await films.LoadShowADS(); });
    Frame();
    films.LoadShowADS(Note());
    Step(1.5);
    EXPECT_EQ(told, QStringList{u"completed"_s});
    EXPECT_EQ(first, SDKManager::Outcome::FailToShow);
}

TEST_F(FilmTest, SheIsAskedBeforeSheLeavesItAndTheFilmWaits)
{
    // Other keys come back unchanged; this one gets a text with a place for the seconds.
    Device::Get().Text = [](const QString &key) { return key == u"Device-FilmSeconds-text"_s ? u"あと{0}秒"_s : key; };
    films.LoadShowADS(Note());
    ASSERT_TRUE(StepUntil([this] { return FindText(u"あと5秒"_s); }));
    QTest::keyClick(&window, Qt::Key_Escape); // hers too, and not the game's
    Step(.2);
    EXPECT_TRUE(FindText(u"注意!"_s));
    QTest::keyClick(&window, Qt::Key_Escape);
    Step(.2);
    EXPECT_FALSE(FindText(u"注意!"_s));
    Click(u"adCloseButton"_s);
    ASSERT_TRUE(StepUntil([this] { return FindText(u"視聴途中でキャンセルすると報酬がもらえません"_s); }));
    // Gives the film more time than its five seconds while the warning is open; nothing told means
    // that it stands still.
    for (int i = 0; i < 20; ++i) Frame(1);
    EXPECT_TRUE(told.isEmpty());
    Click(u"adStayButton"_s);
    Step(1);
    EXPECT_FALSE(FindText(u"注意!"_s));
    Click(u"adCloseButton"_s);
    Step(.5);
    Click(u"adLeaveButton"_s);
    Step(.5);
    EXPECT_EQ(told, QStringList{u"closed"_s});
}

TEST_F(FilmTest, TheServiceHearsNoMoreOfHerThanItMay)
{
    EXPECT_EQ(ads->For.Birthday, QDate(1980, 2, 20));
    EXPECT_FALSE(ads->For.UnderAgeOfConsent);
    EXPECT_FALSE(ads->Consent) << "nobody asked";
    ads->InEurope = true;
    films.underAgeOfConsent = AdService::Known::False;
    // Without a hashed id no test device may be added on the next start.
    films.androidFANHashedID.clear();
    const auto devices = ads->TestDevices.size();
    films.SoftStart();
    Frame();
    Frame();
    EXPECT_EQ(ads->Consent, false) << "she has not agreed";
    EXPECT_EQ(ads->For.UnderAgeOfConsent, false);
    EXPECT_EQ(ads->TestDevices.size(), devices);

    // Of these, only Production and Master switch test and debug off; Staging and a missing branch
    // name leave them on.
    for (const auto &[branch, test] : {std::pair(u"Production"_s, false), {u"Master"_s, false}, {u"Staging"_s, true}, {QString(), true}}) {
        VersionManager::CurrentVersions.branch = branch;
        ads->Next = End::NotLoaded;
        films.LoadShowADS(Note());
        Step(1);
        EXPECT_EQ(ads->Test, test) << qPrintable(branch);
        EXPECT_EQ(ads->Debug, test) << qPrintable(branch);
    }
}
