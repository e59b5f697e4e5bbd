/*
 * Drives a sound manager through loading, playing, stopping and unloading cue sheets, and checks
 * what it reports and what is audible. A test starts a preload, steps frames until the callback
 * has come, and then plays; before that a play has no effect. Results are read from three sides:
 * the started and stopped lists, which the fixture fills from the manager's signals, Sounding()
 * for the workers that are busy, and Loudness() for the mixed output. The player's volume settings
 * are static and outlive the single test.
 */
#include "SoundWorld.h"

#include "common/GlobalVariables.h"
#include "shell/sound/SoundUtil.h"

using namespace Drov;

using SoundManagerTest = SoundWorld;

TEST_F(SoundManagerTest, APreloadAlwaysCompletes)
{
    // The jobs fail in different ways: no such file, content that is no sheet, a real sheet asked
    // for as Environment or None, and a missing local sheet. The callback has to come in all of
    // these cases, or whoever waits for it would wait for good.
    const PreloadJob jobs[] = {Job("missing", SoundType::Voice),
                               Job("rubbish", SoundType::Voice),
                               Job("sys_01", SoundType::Environment),
                               Job("sys_01", SoundType::None),
                               {"missing", SoundType::BGM, true, AudioHolder::ContentType::Local, "LocalBGM"}};
    for (auto &job : jobs) {
        bool done = false;
        sounds.PreloadCueSheetsGlobalAudio({job}, [&] { done = true; });
        EXPECT_TRUE(StepUntil([&] { return done; }, 5)) << qPrintable(job.CueSheet);
        EXPECT_TRUE(sounds.AudioHolderDict.isEmpty());
        // Playing from a sheet that did not load has to be harmless: nothing sounds.
        sounds.Play(job.CueSheet, "a", false, 1);
        EXPECT_TRUE(Sounding().isEmpty());
    }
    int done = 0;
    // An empty list has nothing to wait for and must call back all the same. In the second list
    // one job fails and the other loads, which still makes one callback, so done ends at 2.
    sounds.PreloadCueSheetsGlobalAudio({}, [&] { ++done; });
    sounds.PreloadCueSheetsGlobalAudio({Job("missing", SoundType::Voice), Job("sys_01.csq", SoundType::Voice)}, [&] { ++done; });
    EXPECT_TRUE(StepUntil([&] { return done == 2; }, 5));
    // The key is the whole file name, although the job said sys_01.csq. The failed sheet leaves no
    // entry.
    EXPECT_EQ(sounds.AudioHolderDict.keys(), QStringList("sys_01.csq.bytes"));
}

TEST_F(SoundManagerTest, ASheetGoesWithTheLastOfItsScreens)
{
    MirelChapterScreenBase first, second;
    int done = 0;
    for (Live *screen : {static_cast<Live *>(&first), static_cast<Live *>(&second)}) // the second while it is still loading
        sounds.PreloadCueSheetsForScreen({Job("sys_01", SoundType::Voice)}, screen, [&] { ++done; });
    sounds.Play("sys_01", "a", false, 1);
    EXPECT_TRUE(started.isEmpty()) << "still loading";
    ASSERT_TRUE(StepUntil([&] { return done == 2; }, 5));
    // Loaded for no screen, so the sheet is global and no screen's unload may take it away.
    ASSERT_TRUE(Load("sys_02", SoundType::Voice));

    sounds.Play("sys_01", "a", false, 1);
    sounds.Play("sys_02", "a", false, 1);
    MirelChapterScreenBase other;
    // This screen asked for no sheet. Its unload stops sys_01:a, yet the sheet itself stays,
    // because first and second still hold it.
    sounds.OnScreenBeginUnload(&other);
    EXPECT_EQ(Sounding(), QStringList("sys_02:a")) << "any unload silences the voices of screens, not the global ones";
    sounds.OnScreenBeginUnload(&first);
    EXPECT_TRUE(sounds.AudioHolderDict.contains("sys_01.csq.bytes"));
    // The second holder was the last one, so now the sheet leaves the dictionary and the global
    // one remains.
    sounds.OnScreenBeginUnload(&second);
    EXPECT_EQ(sounds.AudioHolderDict.keys(), QStringList("sys_02.csq.bytes"));
    Step(0.1); // what was stopped fades
    EXPECT_EQ(CueSheets::Find("sys_01"), nullptr);
    sounds.UnloadAllCueSheets();
    EXPECT_TRUE(sounds.AudioHolderDict.isEmpty());
    EXPECT_TRUE(Sounding().isEmpty());
}

TEST_F(SoundManagerTest, AScreenThatLeavesWhileLoadingLeavesNothing)
{
    MirelChapterScreenBase screen;
    bool done = false;
    sounds.PreloadCueSheetsForScreen({Job("sys_01", SoundType::Voice)}, &screen, [&] { done = true; });
    // No frame is stepped between the request and the unload, so the load is still under way. Its
    // callback must come even so, but the sheet must not be kept, as its one holder is gone.
    sounds.OnScreenBeginUnload(&screen);
    ASSERT_TRUE(StepUntil([&] { return done; }, 5));
    EXPECT_TRUE(sounds.AudioHolderDict.isEmpty());
}

TEST_F(SoundManagerTest, EveryPlayEndsOnce)
{
    ASSERT_TRUE(Load("sys_01", SoundType::Voice));
    // plays is how often the cue is started, stopAfter the time until Stop. 9 means that it is not
    // stopped, since the branch below takes smaller values; such a cue has to end by itself within
    // Step(3).
    const struct {
        const char *cue;
        int plays;
        double stopAfter;
    } cases[] = {{"a", 1, 9}, {"brief", 1, 9}, {"missing", 1, 9}, {"a", 1, 0.7}, {"a", 1, 0}, {"a", 3, 9}};
    for (auto &c : cases) {
        SCOPED_TRACE(std::string(c.cue) + " " + std::to_string(c.plays) + " " + std::to_string(c.stopAfter));
        started.clear();
        stopped.clear();
        // Played by the full file name and stopped by the plain one: both have to reach the same
        // sheet.
        for (int i = 0; i < c.plays; ++i) sounds.Play("sys_01.csq.bytes", c.cue, false, 1);
        if (c.stopAfter < 9) {
            Step(c.stopAfter);
            sounds.Stop("sys_01", c.cue);
        }
        Step(3);
        // Three plays of one cue give three starts but a single stop, so the end is told per cue
        // and not per play. Even the missing cue reports one start and one stop.
        EXPECT_EQ(started.size(), c.plays);
        EXPECT_EQ(stopped, QStringList(QString("sys_01:") + c.cue));
        for (auto &worker : sounds.Workers()) EXPECT_TRUE(worker->IsReady());
    }
}

TEST_F(SoundManagerTest, The31stSoundIsSilentAndThePoolShrinksAgain)
{
    ASSERT_TRUE(Load("many", SoundType::SoundFX));
    // The cues are 0 to 30. Thirty can sound at once, so cue 30, the last to ask, is left out.
    for (int i = 0; i < 31; ++i) sounds.Play("many", QString::number(i), true, 0.01f);
    EXPECT_EQ(Sounding().size(), 30);
    EXPECT_FALSE(Sounding().contains("many:30"));
    for (int i = 0; i < 30; ++i) sounds.Stop("many", QString::number(i));
    Step(1);
    // The silent one reports no stop either: 30, not 31.
    EXPECT_EQ(stopped.size(), 30);
    const int first = sounds.Workers().front()->WorkerNumber;
    for (int i = 0; i < 75 * 4; ++i) FrameLoop::Get().Tick(0.25);
    ASSERT_EQ(sounds.Workers().size(), 10u);
    // The surplus workers come off the back: the front one keeps its number and the next nine
    // follow without a gap, up to first + 9.
    for (size_t i = 0; i < 10; ++i) EXPECT_EQ(sounds.Workers()[i]->WorkerNumber, first + int(i));
}

TEST_F(SoundManagerTest, VolumesFollowThePlayersSettings)
{
    ASSERT_TRUE(Load("BGM", SoundType::BGM));
    ASSERT_TRUE(Load("many", SoundType::SoundFX));
    PlayerDataManager::SetBgmVol(100);
    PlayerDataManager::SetIsBgmOn(true);
    PlayerDataManager::SetSeVol(100);
    sounds.Play("BGM", "oru", true, 1);
    // The measure for all that follows, taken with both volumes at 100 and a play factor of 1.
    const double full = Loudness();
    EXPECT_NEAR(full, 0.35, 0.03);
    PlayerDataManager::SetBgmVol(50);
    Step(0.05);
    // A setting of 50 out of 100 halves it, from about 0.35 to about 0.175, and does so for music
    // that is already playing.
    EXPECT_NEAR(Loudness(), full / 2, 0.01);
    PlayerDataManager::SetIsBgmOn(false);
    Step(0.05);
    EXPECT_EQ(Loudness(), 0);
    // The music is off, so the effect is heard alone. It is made from the same tone, so its factor
    // of 0.5 gives half of full again.
    sounds.Play("many", "1", false, 0.5f);
    EXPECT_NEAR(Loudness(), full / 2, 0.01) << "the play's own factor";
    // The settings are static and would otherwise stay this way for the tests that run after it.
    PlayerDataManager::SetIsBgmOn(true);
    PlayerDataManager::SetBgmVol(100);
}

// The sheets that ship with the app, as the packer wrote them.
TEST_F(SoundManagerTest, EverySystemSoundIsThere)
{
    SoundUtil::PlaySe(SoundUtil::SeType::Select); // before the sheet is loaded: nothing
    bool done = false;
    // Read as Local from the app's own path, not from the sheets the fixture writes. The true
    // marks it as enciphered, where Job() passes false.
    sounds.PreloadCueSheetsGlobalAudio({{GlobalVariables::MainGameSEFileOnStorage, SoundType::SoundFX, true,
                                         AudioHolder::ContentType::Local, GlobalVariables::PathToLocalSE}},
                                       [&] { done = true; });
    ASSERT_TRUE(StepUntil([&] { return done; }, 5));
    // The early Select was dropped and not kept for later, so the finished load does not bring it.
    EXPECT_TRUE(started.isEmpty());
    const QStringList cues = sounds.GetCueNames("system_se");
    EXPECT_EQ(cues.size(), 18);
    for (int i = 0; i < 18; ++i) {
        SoundUtil::PlaySe(SoundUtil::SeType(i));
        EXPECT_TRUE(cues.contains(SoundUtil::CueNameOf(SoundUtil::SeType(i)))) << i;
    }
    EXPECT_EQ(Sounding().size(), 18);
    EXPECT_GT(Loudness(), 0.05);
    // The types run from 0 to 17, so 18 is one past the end. It must start nothing, and started
    // stays at 18.
    SoundUtil::PlaySe(SoundUtil::SeType(18));
    EXPECT_EQ(started.size(), 18);
}

TEST_F(SoundManagerTest, ARingingEndsWithItsCondition)
{
    ASSERT_TRUE(Load("sys_01", SoundType::Voice));
    sounds.PreloadCueSheetsGlobalAudio({{GlobalVariables::MainGameSEFileOnStorage, SoundType::SoundFX, true,
                                         AudioHolder::ContentType::Local, GlobalVariables::PathToLocalSE}});
    Step(0.1);
    bool answered = false;
    // The condition reads answered by reference, so the ringing has to be over before the variable
    // goes out of scope.
    SoundUtil::PlayLoopSe(SoundUtil::SeType::Call, [&] { return answered; });
    Step(8); // longer than the recording
    EXPECT_EQ(Sounding(), QStringList("system_se:17_se_call"));
    answered = true;
    // One frame is enough for the condition to be noticed.
    Frame();
    EXPECT_TRUE(Sounding().isEmpty());
}
