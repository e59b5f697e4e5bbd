#include "engine/core/AppEvents.h"
#include "engine/services/StandIns.h"
#include "support/Harness.h"

#include <QDir>
#include <QTemporaryDir>
#include <QVideoFrame>

using namespace Qt::StringLiterals;

class DeviceTest : public Harness {
public:
    template<class S, class Service> S &StandInOf(std::unique_ptr<Service> Device::*service)
    {
        auto made = std::make_unique<S>();
        S &standIn = *made;
        Device::Get().*service = std::move(made);
        return standIn;
    }
    // Gives an empty string if the line was understood, and some other text if it was not.
    QString Choose(const QString &line) { return StandIn::Choose(line.split(u' ')); }
};

TEST_F(DeviceTest, EveryRequestGetsOneAnswerInALaterFrame)
{
    auto &device = Device::Get();
    QTemporaryDir folder;
    // Saving to the gallery is among the requests, so the data folder points into a temporary one
    // while they run.
    const QString before = std::exchange(device.DataFolder, folder.filePath(u"game"_s));
    int answers = 0;
    // Takes whatever arguments it is given, so one counter fits the callbacks of all these
    // services.
    const auto count = [&](auto...) { ++answers; };
    const struct {
        QString name;
        std::function<void()> ask;
    } requests[] = {
        {u"gallery"_s, [&] { device.Gallery->Pick(u"image/*"_s, count); }},
        {u"gallery"_s, [&] { device.Gallery->Save("bytes", u"a.png"_s, count); }},
        {u"share"_s, [&] { device.Sharing->Share(SharingService::Target::Sheet, {}, {}, count); }},
        {u"date"_s, [&] { device.Pickers->ShowDate({2001, 3, 7}, count); }},
        {u"time"_s, [&] { device.Pickers->ShowTime({7, 5}, count); }},
        {u"location"_s, [&] { device.Location->Find(7, 1, count); }},
        {u"sign-in"_s, [&] { device.SignIn->SignIn({}, {}, count); }},
        {u"review"_s, [&] { device.Review->Ask(count); }},
    };
    for (const auto &request : requests) {
        for (const QString &outcome : {u"done"_s, u"cancelled"_s, u"refused"_s, u"failed"_s, u"silent"_s}) {
            SCOPED_TRACE(qPrintable(request.name + u' ' + outcome));
            ASSERT_EQ(Choose(request.name + u' ' + outcome), QString());
            answers = 0;
            request.ask();
            // Nothing may be answered inside the call itself, as a caller could still be in the
            // middle of its own step.
            EXPECT_EQ(answers, 0);
            AppEvents::Get().SetPaused(true); // as a phone does while its own screen is up
            Step(.1);
            AppEvents::Get().SetPaused(false);
            // Long enough for the limit on a location search to run out, which turns its silence
            // into an answer; the others stay silent.
            Step(1.2);
            const bool never = outcome == u"silent"_s && request.name != u"location"_s; // looking for a place has a limit
            EXPECT_EQ(answers, never ? 0 : 1);
        }
        // Leaves "ask" as the last choice for this name, not "silent", which would keep later
        // requests waiting.
        EXPECT_EQ(Choose(request.name + u" ask"_s), QString());
    }
    device.DataFolder = before;
}

TEST_F(DeviceTest, WhatTheRobotChoosesIsWhatTheDeviceSays)
{
    for (const QString &line :
         {u"date 2001-03-07"_s, u"time 07:05"_s, u"location 43.1 141.3"_s, u"battery 0.2 charging"_s, u"free 50"_s, u"insets 90 60"_s,
          u"apps none"_s, u"camera 1"_s, u"permission camera refused"_s, u"permission photos given"_s, u"ad closed"_s})
        EXPECT_EQ(Choose(line), QString()) << qPrintable(line);
    // Each line has its own flaw, such as a day that February lacks, a picture that is not there,
    // a permission without an outcome, or a device nobody knows.
    for (const QString &line :
         {u"date 2001-02-30"_s, u"gallery /nowhere.png"_s, u"permission camera"_s, u"location here"_s, u"fax done"_s, u""_s})
        EXPECT_NE(Choose(line), QString()) << qPrintable(line);

    auto &device = Device::Get();
    QDate date;
    QTime time;
    std::optional<Outcome> allowed;
    LocationService::Place place;
    // The choices made by the first loop are still in force here, so the answer is the date from
    // that line and not the one passed in.
    device.Pickers->ShowDate({}, [&](Outcome, QDate d) { date = d; });
    device.Pickers->ShowTime({}, [&](Outcome, QTime t) { time = t; });
    device.Location->Find(7, 7, [&](Outcome, LocationService::Place p) { place = p; });
    device.Permissions->Ask(Permission::Camera, [&](Outcome outcome) { allowed = outcome; });
    Step(.5);
    EXPECT_EQ(date, QDate(2001, 3, 7));
    EXPECT_EQ(time, QTime(7, 5));
    EXPECT_FLOAT_EQ(place.Latitude, 43.1f);
    EXPECT_EQ(allowed, Outcome::Refused);
    EXPECT_FALSE(device.Permissions->Has(Permission::Camera));
    EXPECT_TRUE(device.Permissions->Has(Permission::Photos));
    EXPECT_FLOAT_EQ(device.System->BatteryLevel(), .2f);
    EXPECT_TRUE(device.System->IsCharging());
    EXPECT_EQ(device.System->FreeMegabytes(), 50);
    // The two numbers are top and bottom: QMarginsF takes left, top, right, bottom.
    EXPECT_EQ(device.System->Insets.Get(), QMarginsF(0, 90, 0, 60));
    EXPECT_EQ(device.Camera->Names().size(), 1);
    EXPECT_FALSE(device.Sharing->Available(SharingService::Target::Mail));

    // New objects drop what was chosen above, so the next test in this process starts from the
    // defaults.
    StandInOf<DesktopSystem>(&Device::System);
    StandInOf<PickerStandIn>(&Device::Pickers);
    StandInOf<LocationStandIn>(&Device::Location);
    StandInOf<PermissionStandIn>(&Device::Permissions);
    StandInOf<CameraStandIn>(&Device::Camera);
    StandInOf<SharingStandIn>(&Device::Sharing);
    StandInOf<AdStandIn>(&Device::Ads);
}

TEST_F(DeviceTest, AnAnswerThatComesTooLateFindsNobody)
{
    auto &location = StandInOf<LocationStandIn>(&Device::Location);
    using Place = LocationService::Place;
    Manager host;
    std::vector<float> found;
    // A coroutine made from a lambda reaches its captures through the lambda object, so look must
    // stay alive as long as its tasks run; a temporary would not do.
    const auto look = [&]() -> Task {
        const auto [outcome, place] = co_await AnswerOf<Outcome, Place>([&](auto done) { location.Find(7, 7, done); });
        found.push_back(outcome == Outcome::Done ? place.Latitude : 0);
    };
    host.Start(look);
    TaskHandle stopped = host.Start(look);
    Frame();
    // Both searches are under way by now. The answer to the stopped one has nobody left to resume,
    // so found ends with one entry instead of two.
    stopped.Stop();
    Step(1);
    EXPECT_EQ(found, std::vector{location.Here.Latitude});
}

TEST_F(DeviceTest, AFilmPausesTheGameAndTellsEachOfItsStepsOnce)
{
    using End = AdStandIn::End;
    using What = AdService::Step;
    struct Case {
        End end;
        std::vector<What> steps;
        bool isSeen;
    };
    // The first entry names its type so that the type of the list can be deduced; the others
    // follow it.
    for (const Case &one : {Case{End::Rewarded, {What::Received, What::Opened, What::Completed, What::Closed}, true},
                            {End::ClosedEarly, {What::Received, What::Opened, What::Closed}, true},
                            {End::NotLoaded, {What::FailedToLoad}, false},
                            {End::NotShown, {What::Received, What::FailedToShow}, false},
                            {End::Expired, {What::Expired}, false}}) {
        SCOPED_TRACE(int(one.end));
        auto &ads = StandInOf<AdStandIn>(&Device::Ads);
        ads.Next = one.end;
        // Every load begins with these two reports, whatever its end; only what follows them
        // differs by case.
        std::vector<What> steps{What::LoadStarted, What::LoadResult}, heard;
        steps.insert(steps.end(), one.steps.begin(), one.steps.end());
        bool isPausedAtTheEnd = false;
        ads.Create({}, [&](const AdService::Report &report) {
            heard.push_back(report.What);
            if (report.What == What::Received) ads.Show();
            if (report.What == What::Closed) isPausedAtTheEnd = AppEvents::Get().IsPaused();
        });
        ads.Load({});
        Step(1);
        // After one second a film that could be shown is still running, even one that is closed
        // early, and holds the game paused. The six seconds after it are enough for it to end.
        EXPECT_EQ(AppEvents::Get().IsPaused(), one.isSeen);
        Step(6);
        EXPECT_EQ(heard, steps);
        EXPECT_FALSE(isPausedAtTheEnd) << "the answer comes once the game is back";
        EXPECT_FALSE(AppEvents::Get().IsPaused());
    }
}

TEST_F(DeviceTest, SavedPicturesNeverReplaceOneAnother)
{
    QTemporaryDir folder;
    const QString before = std::exchange(Device::Get().DataFolder, folder.filePath(u"player/game"_s));
    auto &gallery = StandInOf<GalleryStandIn>(&Device::Gallery);
    QList<Outcome> outcomes;
    // Only the last part of a name counts: "../../a.png" lands in the same folder as the third
    // a.png and becomes "a (3).png", while ".." leaves no file name and fails.
    for (const char *name : {"a.png", "a.png", "../../a.png", ".."})
        gallery.Save(name, QString::fromLatin1(name), [&](Outcome outcome) { outcomes << outcome; });
    Frame();
    Frame();
    EXPECT_EQ(outcomes, (QList{Outcome::Done, Outcome::Done, Outcome::Done, Outcome::Failed}));
    EXPECT_EQ(QDir(gallery.Folder()).entryList(QDir::Files), (QStringList{u"a (2).png"_s, u"a (3).png"_s, u"a.png"_s}));
    Device::Get().DataFolder = before;
}

TEST_F(DeviceTest, ACameraFilmsUntilItIsPausedOrClosed)
{
    auto &camera = StandInOf<CameraStandIn>(&Device::Camera);
    Manager owner;
    QList<QImage> pictures;
    camera.OnPicture.Add(&owner, [&](const QVideoFrame &picture) { pictures << picture.toImage(); });
    // Forgets the earlier pictures first, so the result tells whether any came during this one
    // second.
    const auto film = [&] {
        pictures.clear();
        Step(1);
        return !pictures.isEmpty();
    };
    camera.Open(camera.Names().last(), {640, 360}, 10);
    ASSERT_TRUE(film());
    EXPECT_EQ(pictures.first().size(), QSize(640, 360));
    // First and last differ, so the film moves and is not one picture sent over and over.
    EXPECT_NE(pictures.first(), pictures.last());
    camera.SetPlaying(false);
    EXPECT_FALSE(film());
    camera.SetPlaying(true);
    EXPECT_TRUE(film());
    camera.Close();
    EXPECT_FALSE(film());
    camera.Next = Outcome::Failed; // it opens and stays dark
    camera.Open(camera.Names().first(), {640, 360}, 10);
    EXPECT_FALSE(film());
}

TEST_F(DeviceTest, NotesWaitForTheirTimeAndComeBackWithTheirData)
{
    auto &shade = StandInOf<NotificationStandIn>(&Device::Notifications);
    auto &clock = FrameLoop::Get().Clock;
    const Clocks before = clock;
    QDateTime now = QDateTime::fromSecsSinceEpoch(1000, Qt::UTC);
    // The shared clock now reads a local variable through a reference, so it has to be put back
    // before this test returns; before holds a copy of all its clocks.
    clock.wall = [&] { return now; };
    const int id = shade.Send({.Title = u"オル"_s, .Data = u"message_id:5"_s, .At = now.addSecs(1)});
    // The note is due at second 1001 and the clock stands at 1000, so it is not there to be opened
    // yet. One second later it is due exactly, which is enough.
    EXPECT_FALSE(shade.Open(id));
    now = now.addSecs(1);
    EXPECT_EQ(Choose(u"note open"_s), QString());
    // Takes the note off the shade only; which note was opened is remembered apart from it, data
    // included.
    shade.Remove(id);
    EXPECT_TRUE(shade.Shown().isEmpty());
    ASSERT_TRUE(shade.Opened());
    EXPECT_EQ(shade.Opened()->Data, u"message_id:5"_s);
    clock = before;

    auto &push = StandInOf<PushStandIn>(&Device::Push);
    Manager owner;
    PushService::Message got;
    push.OnMessage.Add(&owner, [&](const PushService::Message &message) { got = message; });
    push.Start();
    // Goes in as separate words and not as a line to be split. The word with "=" ends up as an
    // entry of Data, and "opened" sets the flag.
    EXPECT_EQ(StandIn::Choose({u"push"_s, u"オル"_s, u"おはよう"_s, u"message_id=12"_s, u"opened"_s}), QString());
    Frame();
    Frame();
    EXPECT_FALSE(push.Token.Get().isEmpty());
    EXPECT_EQ(got.Data.value(u"message_id"_s), u"12"_s);
    EXPECT_TRUE(got.Opened);
}
