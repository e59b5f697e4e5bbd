/*
 * Measures the cost of sound and movies in CPU time. The first part mixes thirty sources and
 * decodes the same data bare in turn, so that the ratio holds on a slow machine as well as on a
 * fast one. The second plays a movie in real time by ticking the frame loop, and reports dropped
 * pictures and the slowest frame. It needs built content and prints a note instead if there is
 * none.
 */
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
#include <opusfile.h>

namespace {
double CpuTime(clockid_t clock)
{
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// Nearly all of it is decoding, which costs twice as much on one machine as on another: that is measured beside it,
// second by second.
void ThirtySources()
{
    const QByteArray tone = Samples::Tone(20);
    const auto sheet = CueSheets::Register(QStringLiteral("bench"), Samples::Sheet({{"tone", tone}}), 0);
    std::array<SoundSource, 30> sources;
    for (SoundSource &source : sources) {
        source.CueSheet = QStringLiteral("bench");
        source.CueName = QStringLiteral("tone");
        // Thirty of them at 0.03 add up to 0.9 of one at full volume.
        source.SetVolume(0.03f);
        source.Start();
    }
    std::array<OggOpusFile *, 30> bare;
    for (OggOpusFile *&file : bare)
        file = op_open_memory(reinterpret_cast<const unsigned char *>(tone.constData()), size_t(tone.size()), nullptr);
    // The number of blocks that make up one second of sound, rounded down.
    constexpr int Seconds = 10, Blocks = Mixer::Rate / Mixer::Block;
    std::array<float, size_t(2 * Mixer::Block)> block;
    double mixing = 0, decoding = 0;
    for (int second = 0; second < Seconds; ++second) {
        const double begun = CpuTime(CLOCK_THREAD_CPUTIME_ID);
        for (int i = 0; i < Blocks; ++i) Mixer::Get().Render(block.data());
        const double mixed = CpuTime(CLOCK_THREAD_CPUTIME_ID);
        // Each bare file decodes as many samples as one block holds. A read may give fewer than
        // asked for, hence the inner loop; the buffer size is given in floats, two for each sample
        // still missing. Counting at least 1 keeps the loop moving when a read gives nothing or an
        // error.
        for (int i = 0; i < Blocks; ++i)
            for (OggOpusFile *file : bare)
                for (int got = 0; got < Mixer::Block;)
                    got += std::max(1, op_read_float_stereo(file, block.data(), 2 * (Mixer::Block - got)));
        mixing += mixed - begun;
        decoding += CpuTime(CLOCK_THREAD_CPUTIME_ID) - mixed;
    }
    // CPU seconds over the ten seconds of sound: 0.5 s of mixing is 5%.
    std::printf("30 sounds at once: %.1f%% of one core (at most 10%% on a free one), %.2f times their bare decoding (at most 1.25)\n",
                100 * mixing / Seconds, mixing / decoding);
    for (OggOpusFile *file : bare) op_free(file);
    for (SoundSource &source : sources) source.Stop();
    for (int i = 0; i < 2; ++i) Mixer::Get().Render(block.data());
}

// A call of 720 by 1280 at 60 frames a second of real time.
void MovieInTime()
{
    QDir folder(QCoreApplication::applicationDirPath()); // somewhere below the project
    // Climbs until a folder holds content/movies or the root is reached, where cdUp fails and the
    // loop ends.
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
    // The process clock includes decoding on other threads, whereas `slowest` below takes this
    // thread's clock, to show only what a frame costs the main thread.
    const double before = CpuTime(CLOCK_PROCESS_CPUTIME_ID);
    QElapsedTimer clock;
    clock.start();
    double last = 0;
    while (player.Status() == MovieStatus::Prep || (player.Status() == MovieStatus::Playing && player.Time() < 8000)) {
        // Waits until a sixtieth of a second after the last tick, or not at all if that has
        // passed.
        QThread::usleep(ulong(std::max(0., last + 1 / 60. - double(clock.nsecsElapsed()) * 1e-9) * 1e6));
        const double now = double(clock.nsecsElapsed()) * 1e-9;
        const double work = CpuTime(CLOCK_THREAD_CPUTIME_ID);
        // Hands over the real time since the last tick and moves `last` on in one step: from 0.033
        // to 0.050 gives 0.017. A late frame thus makes the next step longer, and the movie keeps
        // to real time.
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
