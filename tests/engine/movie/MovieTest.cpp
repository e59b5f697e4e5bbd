#include "../sound/Samples.h"
#include "engine/core/AppEvents.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/sound/Mixer.h"
#include "support/Harness.h"

#include <QThread>
#include <QVideoFrame>

using namespace Samples;

struct MovieTest : Harness {
    MoviePlayer player;
    QVideoSink sink;
    QList<MovieStatus> told;
    QList<int> seen; // brightness of each picture shown
    double loudest = 0;
    MovieTest()
    {
        player.SetSink(&sink);
        player.OnStatusChange.Add(&player, [this](MovieStatus status) { told << status; });
        connect = QObject::connect(&sink, &QVideoSink::videoFrameChanged, [this](QVideoFrame frame) {
            if (!frame.map(QVideoFrame::ReadOnly)) return;
            seen << frame.bits(0)[frame.bytesPerLine(0) * (frame.height() / 2) + frame.width() / 2];
            frame.unmap();
        });
        Mixer::Get().Listener = [this](const float *out, int frames) { loudest = std::max(loudest, Power(out, frames)); };
    }
    ~MovieTest() override { Mixer::Get().Listener = {}; }
    void Play(const QByteArray &movie)
    {
        told.clear();
        seen.clear();
        player.SetData(movie);
        player.Start();
        player.SetData({}); // whoever gave the bytes may drop them
    }
    // The game's clock waits for the decoder, which has a thread of its own: a busy machine would leave pictures out.
    bool StepUntil(const std::function<bool()> &condition, double seconds = 10)
    {
        for (int frames = int(seconds * 60 + .5); frames > 0 && !condition(); --frames) {
            for (int tries = 0; !player.IsReadyFor(.1) && tries < 20000; ++tries) QThread::msleep(1);
            Frame();
        }
        return condition();
    }
    void Step(double seconds)
    {
        StepUntil([] { return false; }, seconds);
    }
    bool Ended() const { return player.Status() == MovieStatus::PlayEnd || player.Status() == MovieStatus::Error; }
    QMetaObject::Connection connect;
};

TEST_F(MovieTest, ShowsEveryPictureInTimeAndEndsOnce)
{
    QList<int> pictures;
    for (int i = 0; i < 30; ++i) pictures << 40 + i * 6;
    Play(Movie(pictures, 0.5f));
    ASSERT_TRUE(StepUntil([this] { return player.Status() == MovieStatus::Playing; }));
    const double begun = FrameLoop::Get().RealTime();
    ASSERT_TRUE(StepUntil([this] { return Ended(); }));
    EXPECT_NEAR(FrameLoop::Get().RealTime() - begun, 1, 0.1);
    Step(0.5);
    EXPECT_EQ(told, QList({MovieStatus::Prep, MovieStatus::Playing, MovieStatus::PlayEnd}));
    ASSERT_EQ(seen.size(), pictures.size());
    for (int i = 0; i < seen.size(); ++i) EXPECT_NEAR(seen[i], pictures[i], 4) << i;
    EXPECT_NEAR(loudest, 0.5 / std::numbers::sqrt2, 0.03);
    EXPECT_EQ(player.SkippedPictures(), 0);
}

TEST_F(MovieTest, APauseHoldsPictureSoundAndTime)
{
    player.SetVolume(0);
    Play(Movie(QList<int>(30, 100), 0.5f));
    ASSERT_TRUE(StepUntil([this] { return player.Time() > 300; }));
    EXPECT_EQ(loudest, 0) << "volume 0";
    player.SetVolume(1);
    player.Pause(true);
    Step(0.1);
    const qint64 time = player.Time();
    const auto shown = seen.size();
    loudest = 0;
    Step(2);
    EXPECT_EQ(player.Time(), time);
    EXPECT_EQ(seen.size(), shown);
    EXPECT_EQ(loudest, 0);
    EXPECT_EQ(player.Status(), MovieStatus::Playing);
    player.Pause(false);
    EXPECT_TRUE(StepUntil([this] { return player.Status() == MovieStatus::PlayEnd; }, 1));
    EXPECT_GT(loudest, 0.3);
}

// With sound and without: the one keeps to its sound, the other to the clock.
TEST_F(MovieTest, KeepsItsPlaceWhileTheAppIsPutAway)
{
    for (const float tone : {0.5f, 0.f}) {
        Play(Movie(QList<int>(30, 100), tone));
        ASSERT_TRUE(StepUntil([this] { return player.Time() > 300; }));
        AppEvents::Get().SetPaused(true);
        Step(0.1);
        const qint64 time = player.Time();
        const auto shown = seen.size();
        loudest = 0;
        Step(2);
        EXPECT_NEAR(player.Time(), time, 20);
        EXPECT_EQ(seen.size(), shown);
        EXPECT_EQ(loudest, 0);
        FrameLoop::Get().Tick(3600); // the first frame after a long sleep
        AppEvents::Get().SetPaused(false);
        Step(0.2);
        EXPECT_EQ(player.Status(), MovieStatus::Playing);
        EXPECT_EQ(loudest > 0.3, tone > 0);
        EXPECT_TRUE(StepUntil([this] { return player.Status() == MovieStatus::PlayEnd; }, 1));
        EXPECT_EQ(seen.size(), 30);
    }
}

TEST_F(MovieTest, WhatCannotBePlayedToItsEndIsAnErrorOnce)
{
    const QByteArray whole = Movie(QList<int>(60, 100), 0.5f);
    const std::pair<const char *, QByteArray> cases[] = {{"no bytes", {}},
                                                         {"rubbish", QByteArray(100000, 'x')},
                                                         {"only its beginning", whole.left(300)},
                                                         {"cut off", whole.left(whole.size() / 2)},
                                                         {"no movie but a sound", Tone(0.5)}};
    for (auto &[name, movie] : cases) {
        SCOPED_TRACE(name);
        Play(movie);
        EXPECT_TRUE(StepUntil([this] { return Ended(); }, 3));
        Step(0.2);
        EXPECT_EQ(told.count(MovieStatus::Error), 1);
        EXPECT_EQ(told.count(MovieStatus::PlayEnd), 0);
    }
}

TEST_F(MovieTest, StoppingInMidMovieEndsItsSound)
{
    for (double after : {0.0, 0.3}) {
        Play(Movie(QList<int>(60, 100), 0.5f));
        Step(after);
        player.Stop();
        Step(0.1);
        loudest = 0;
        Step(1);
        EXPECT_EQ(loudest, 0);
        EXPECT_EQ(told.last(), MovieStatus::Stop);
        EXPECT_TRUE(Mixer::Get().Idle());
    }
}
