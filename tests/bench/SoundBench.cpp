#include "engine/core/FrameLoop.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/sound/CueSheet.h"
#include "engine/sound/SoundSource.h"
#include "tests/engine/sound/Samples.h"

#include <QCoreApplication>
#include <QDir>
#include <QElapsedTimer>
#include <QThread>
#include <QVideoFrame>
#include <array>
#include <cstdio>
#include <ctime>

namespace {
double CpuTime(clockid_t clock)
{
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

void ThirtySources()
{
    const auto sheet = CueSheets::Register(QStringLiteral("bench"), Samples::Sheet({{"tone", Samples::Tone(20)}}), 0);
    std::array<SoundSource, 30> sources;
    for (SoundSource &source : sources) {
        source.CueSheet = QStringLiteral("bench");
        source.CueName = QStringLiteral("tone");
        source.SetVolume(0.03f);
        source.Start();
    }
    constexpr int Seconds = 10;
    std::array<float, size_t(2 * Mixer::Block)> block;
    const double before = CpuTime(CLOCK_THREAD_CPUTIME_ID);
    for (int i = 0; i < Seconds * Mixer::Rate / Mixer::Block; ++i) Mixer::Get().Render(block.data());
    const double share = (CpuTime(CLOCK_THREAD_CPUTIME_ID) - before) / Seconds;
    std::printf("30 sounds at once: %.1f%% of one core (at most 10%%)\n", 100 * share);
    for (SoundSource &source : sources) source.Stop();
    for (int i = 0; i < 2; ++i) Mixer::Get().Render(block.data());
}

// A call of 720 by 1280 at 60 frames a second of real time.
void MovieInTime()
{
    QDir folder(QCoreApplication::applicationDirPath()); // somewhere below the project
    while (!folder.exists("content/movies") && folder.cdUp()) {
    }
    QFile movie(folder.filePath("content/movies/MVPhoneCalls/call_01_01_h.mvq.bytes"));
    if (!movie.open(QFile::ReadOnly)) return void(std::puts("no movie to play"));
    QVideoSink sink;
    MoviePlayer player;
    int shown = 0;
    QObject::connect(&sink, &QVideoSink::videoFrameChanged, [&] { ++shown; });
    player.SetSink(&sink);
    player.SetData(movie.readAll());
    player.Start();
    double slowest = 0;
    const double before = CpuTime(CLOCK_PROCESS_CPUTIME_ID);
    QElapsedTimer clock;
    clock.start();
    double last = 0;
    while (player.Status() == MovieStatus::Prep || (player.Status() == MovieStatus::Playing && player.Time() < 8000)) {
        QThread::usleep(ulong(std::max(0., last + 1 / 60. - double(clock.nsecsElapsed()) * 1e-9) * 1e6));
        const double now = double(clock.nsecsElapsed()) * 1e-9;
        const double work = CpuTime(CLOCK_THREAD_CPUTIME_ID);
        FrameLoop::Get().Tick(now - std::exchange(last, now));
        slowest = std::max(slowest, CpuTime(CLOCK_THREAD_CPUTIME_ID) - work);
    }
    const double share = (CpuTime(CLOCK_PROCESS_CPUTIME_ID) - before) / last;
    std::printf("movie of 720 x 1280: %d pictures in %.1f s, %d too late; %.1f%% of one core, slowest frame %.1f ms (a frame has 16.7)\n",
                shown, last, player.SkippedPictures(), 100 * share, 1000 * slowest);
    player.Stop();
}
} // namespace

void SoundBench()
{
    ThirtySources();
    MovieInTime();
}
