/*
 * Plays short made-up cues through the one Mixer and measures the samples that come out, mostly
 * with no device at all. A SoundSource looks its sheet up by name and the mixer carries the sound
 * along only as far as something renders it: Hear in most tests, the frame loop or a SoundOutput
 * in the last two. The mixer outlives each test, so the fixture has to leave it idle for the next.
 */
#include "Samples.h"
#include "engine/core/AppEvents.h"
#include "engine/sound/CueSheet.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundOutput.h"
#include "engine/sound/SoundSource.h"
#include "support/Harness.h"

#include <QElapsedTimer>
#include <QThread>

using namespace Samples;

// Renders by hand what an output would take away.
struct SoundTest : testing::Test {
    // Interleaved stereo, two floats to a frame, and only what the latest Hear rendered.
    std::vector<float> heard;
    void Hear(double seconds)
    {
        // Render is told no length, so the seconds have to come to whole blocks. The .5 rounds to
        // the nearest sample where 2 * seconds * Rate falls a hair short of a whole number.
        heard.assign(size_t(2 * seconds * Mixer::Rate + .5), 0);
        for (size_t at = 0; at < heard.size(); at += size_t(2 * Mixer::Block)) Mixer::Get().Render(heard.data() + at);
    }
    double Loud() const { return Power(heard.data(), int(heard.size() / 2)); }
    // This pointer keeps the sheet findable while nothing plays, since the register itself does
    // not hold on to it. It stands before source, so it is destroyed after it.
    std::shared_ptr<const CueSheet> sheet = CueSheets::Register(
        "SDSoundFX/test.csq.bytes", Sheet({{"tone", Tone(1)}, {"short", Tone(0.1)}, {"rubbish", QByteArray(5000, 'x')}}), 0);
    SoundSource source;
    SoundTest()
    {
        source.CueSheet = "test";
        source.CueName = "tone";
    }
    ~SoundTest() override
    {
        // A stopped sound still needs a little rendering before the mixer lets go of it, so Idle
        // is asked only after some blocks.
        source.Stop();
        Hear(0.05);
        EXPECT_TRUE(Mixer::Get().Idle());
    }
};

TEST_F(SoundTest, VolumePauseAndStopAreHeardAtOnce)
{
    source.Start();
    Hear(0.2);
    const double full = Loud();
    // About 0.354, the root mean square of a sine that peaks at 0.5. At half volume some 0.177 is
    // expected below.
    EXPECT_NEAR(full, 0.5 / std::numbers::sqrt2, 0.02);
    source.SetVolume(0.5f);
    Hear(0.01); // the step from one volume to the next takes one block
    Hear(0.1);
    EXPECT_NEAR(Loud(), full / 2, 0.01);
    EXPECT_NEAR(source.Loudness(), full, 0.02) << "lips do not follow the volume";

    source.Pause(true);
    // Hear replaces what was heard before, so this block takes the fade with it and the next call
    // measures silence alone.
    Hear(0.01);
    // Longer than the whole one-second tone. It could not still be Playing afterwards if its
    // position had moved on during the pause.
    Hear(1.5);
    EXPECT_EQ(Loud(), 0);
    EXPECT_EQ(source.Status(), SoundStatus::Playing) << "a pause lasts as long as one likes";
    source.Pause(false);
    Hear(0.1);
    EXPECT_GT(Loud(), 0.1);
    source.Stop();
    EXPECT_EQ(source.Status(), SoundStatus::Stop);
    Hear(0.01);
    Hear(0.05);
    EXPECT_EQ(Loud(), 0);
}

TEST_F(SoundTest, EverythingKeepsItsPlaceWhileTheAppIsPutAway)
{
    SoundSource late;
    late.CueSheet = "test";
    late.CueName = "short";
    source.Start();
    // The tone's second is spent as 0.6 here and 0.05 + 0.1 + 0.22 after the return, 0.97 in all,
    // so it still plays. The last 0.06 make it 1.03 and it has ended. The five seconds between
    // must not count.
    Hear(0.6);
    AppEvents::Get().SetPaused(true);
    late.Start(); // a timer may go off meanwhile
    Hear(0.01);
    Hear(5);
    EXPECT_EQ(Loud(), 0);
    EXPECT_TRUE(Mixer::Get().Idle()) << "the device may rest";
    EXPECT_EQ(source.Status(), SoundStatus::Playing);
    AppEvents::Get().SetPaused(false);
    EXPECT_FALSE(Mixer::Get().Idle());
    Hear(0.05);
    EXPECT_GT(Loud(), 0.3);
    Hear(0.1);
    // It was started while the app was away and lasts 0.1 s. After 0.15 s of rendering it is over,
    // so it began at the return and was not dropped.
    EXPECT_EQ(late.Status(), SoundStatus::PlayEnd);
    Hear(0.22);
    EXPECT_EQ(source.Status(), SoundStatus::Playing) << "it goes on where it was";
    Hear(0.06);
    EXPECT_EQ(source.Status(), SoundStatus::PlayEnd);
}

TEST_F(SoundTest, EveryCueEnds)
{
    struct {
        const char *sheet, *cue;
        SoundStatus end;
        double seconds;
    } cases[] = {{"test", "tone", SoundStatus::PlayEnd, 1},
                 {"test", "short", SoundStatus::PlayEnd, 0.1},
                 {"test", "rubbish", SoundStatus::Error, 0},
                 {"test", "missing", SoundStatus::Error, 0},
                 {"no sheet", "tone", SoundStatus::Error, 0}};
    for (auto &c : cases) {
        SCOPED_TRACE(c.cue);
        source.CueSheet = c.sheet;
        source.CueName = c.cue;
        source.Start();
        double seconds = 0;
        // The limit of five seconds turns a sound that never ends into a failed test instead of a
        // hanging one. Time is counted in steps of 0.01, hence the tolerance of just over one
        // step.
        for (; source.Busy() && seconds < 5; seconds += 0.01) Hear(0.01);
        EXPECT_EQ(source.Status(), c.end);
        EXPECT_NEAR(seconds, c.seconds, 0.011);
    }
}

TEST_F(SoundTest, ALoopHasNoGap)
{
    source.CueName = "short"; // 50 whole waves
    source.Loop = true;
    source.Start();
    // Ten rounds of the 0.1 s cue, with nine joins among them. As the cue holds whole waves, its
    // end meets its beginning in phase and a correct join cannot be told from the rest.
    Hear(1);
    EXPECT_EQ(source.Status(), SoundStatus::Playing);
    // Each block is measured by itself, because a short gap would vanish in the average of a
    // second. With a third of a block silent, 0.354 falls to about 0.289, which is outside the
    // tolerance.
    for (int block = 1; block < 100; ++block)
        EXPECT_NEAR(Power(heard.data() + block * 2 * Mixer::Block, Mixer::Block), 0.5 / std::numbers::sqrt2, 0.06) << block;
}

TEST_F(SoundTest, TheMixStaysWithinItsLimits)
{
    std::vector<std::unique_ptr<SoundSource>> many;
    // Five equal tones that peak at 0.5 would add up to 2.5.
    for (int i = 0; i < 5; ++i) {
        many.push_back(std::make_unique<SoundSource>());
        many.back()->CueSheet = "test";
        many.back()->CueName = "tone";
        many.back()->Start();
    }
    Hear(0.1);
    EXPECT_LE(*std::max_element(heard.begin(), heard.end()), 1.f);
    // A sine that just reaches 1 has about 0.707, so the mix must be held at the limit and not
    // simply turned far down.
    EXPECT_GT(Loud(), 0.7);
}

TEST_F(SoundTest, SheetsAreSharedByAllTheirNames)
{
    // Neither the folder nor the endings count: the fixture registered it under SDSoundFX with
    // both endings.
    for (const char *name : {"test", "test.csq", "test.csq.bytes", "SDVoices/test"}) EXPECT_EQ(CueSheets::Find(name), sheet) << name;
    EXPECT_EQ(CueSheets::Register("test", Sheet({}), 0), sheet) << "the second user gets the first one's";
    // In alphabetical order, not in the order in which the fixture gave them.
    EXPECT_EQ(sheet->CueNames(), QStringList({"rubbish", "short", "tone"}));
    source.Start();
    // From here on the playing source is the only one to hold the sheet. Once it has stopped and
    // faded out, the name finds nothing.
    sheet.reset();
    EXPECT_FALSE(CueSheets::Find("test") == nullptr) << "a sound that plays keeps its sheet";
    source.Stop();
    Hear(0.05);
    EXPECT_EQ(CueSheets::Find("test"), nullptr);
}

TEST_F(SoundTest, BrokenSheetsAreRefused)
{
    const QByteArray good = Sheet({{"tone", Tone(0.1)}});
    ASSERT_TRUE(CueSheet::Open(good, 0));
    EXPECT_FALSE(CueSheet::Open(good, 1)) << "another key";
    // Every length up to 60 is tried, where the head and index lie close together, then every
    // hundredth. No cut may open, not even one that loses only sound data.
    for (int size = 0; size < good.size(); size += size < 60 ? 1 : 100) EXPECT_FALSE(CueSheet::Open(good.left(size), 0)) << size;
    for (int at = 20; at < 48; ++at) { // each number of the index, far too large
        QByteArray altered = good;
        altered[at] = char(0xff);
        // An altered number may still give a sheet that opens. Then no cue may reach beyond the
        // end of the bytes.
        if (auto opened = CueSheet::Open(altered, 0))
            for (auto &cue : opened->Cues()) {
                const auto part = opened->Find(cue.Name);
                EXPECT_LE(part.offset + part.size, altered.size()) << at;
            }
    }
}

// Without an output, sounds keep to the time of the frame loop.
TEST_F(SoundTest, SoundsEndWithoutADevice)
{
    double loudest = 0;
    // The listener holds a reference to a local variable, so it has to be taken off again before
    // the test returns.
    Mixer::Get().Listener = [&](const float *out, int frames) { loudest = std::max(loudest, Power(out, frames)); };
    source.Start();
    // 45 ticks of 0.02 make 0.9 s of the one-second tone, and ten more make 1.1 s.
    for (int i = 0; i < 45; ++i) FrameLoop::Get().Tick(0.02);
    EXPECT_EQ(source.Status(), SoundStatus::Playing);
    for (int i = 0; i < 10; ++i) FrameLoop::Get().Tick(0.02);
    EXPECT_EQ(source.Status(), SoundStatus::PlayEnd);
    EXPECT_GT(loudest, 0.3);
    Mixer::Get().Listener = {};
}

// Qt takes a plain function pointer as message handler. It cannot capture anything, so the
// messages are gathered here.
static QStringList complaints;

// With a sound device or without one, in real time and without a word.
TEST_F(SoundTest, AnOutputPlaysInRealTime)
{
    complaints.clear();
    const auto usual = qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &text) { complaints << text; });
    {
        SoundOutput output;
        EXPECT_FALSE(output.isRunning()) << "nothing to play, nothing to do";
        qint64 quickest = 60000;                  // a busy machine may hold one of them up
        for (int round = 0; round < 2; ++round) { // the second time it has gone to rest
            QElapsedTimer clock;
            clock.start();
            // Nothing ticks the frame loop during these rounds, so only the output can bring the
            // sound to its end.
            source.Start();
            while (source.Busy() && clock.elapsed() < 60000) QThread::msleep(5);
            EXPECT_EQ(source.Status(), SoundStatus::PlayEnd);
            // The tone lasts 1000 ms. If it ended much sooner, it would have been rendered faster
            // than it can be played.
            EXPECT_GT(clock.elapsed(), 850);
            quickest = std::min(quickest, clock.elapsed());
            if (!round) QThread::msleep(1200);
        }
        EXPECT_LT(quickest, 3000);
        // Still playing when the output is destroyed at the closing brace. The 60 ticks below are
        // 1.2 s, enough for the whole tone wherever the output left it.
        source.Start();
    }
    EXPECT_TRUE(source.Busy()) << "the frame loop goes on with it";
    for (int i = 0; i < 60; ++i) FrameLoop::Get().Tick(0.02);
    EXPECT_EQ(source.Status(), SoundStatus::PlayEnd);
    qInstallMessageHandler(usual);
    EXPECT_EQ(complaints, QStringList());
}
