/*
 * Gives the reading tests a player with a story engine and the steps they share: open the first
 * episode, leaf to its end, wait until a screen answers, count the reports. The starter and the
 * loader are held by pointer, so that a test can end and rebuild them halfway, as if the game had
 * been closed. Story and Page go through the engine's one instance, which must exist when they are
 * called.
 */
#pragma once
// A player who reads stories.
#include "engine/story/ScenarioEngine.h"
#include "shell/GameTest.h"
#include "shell/location/LocationManager.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/sound/SoundManager.h"
#include "shell/transitions/Transitions.h"
#include "story/player/InStoryScreen.h"
#include "story/player/MirelForAddressableChapterLoad.h"

class ReadingTest : public GameTest {
public:
    SoundManager sounds;
    ScreenBGMPlayer music;
    Transitions transitions;
    LocationManager location;
    std::unique_ptr<Mirel::MirelForAddressableAdvEngineStarter> starter;
    std::unique_ptr<Mirel::MirelForAddressableChapterLoad> loader;

    void SetUp() override
    {
        GameTest::SetUp();
        DrawEvery = 40;
        Meet();
        LoadIndexes();
        StartStories();
    }
    void TearDown() override
    {
        // The stories end while the base class still has everything they were built on.
        EndStories();
        GameTest::TearDown();
    }
    void StartStories()
    {
        starter = std::make_unique<Mirel::MirelForAddressableAdvEngineStarter>();
        loader = std::make_unique<Mirel::MirelForAddressableChapterLoad>();
    }
    void EndStories()
    {
        // In the reverse order of StartStories: the loader goes before the starter.
        loader.reset();
        starter.reset();
    }

    static ScenarioEngine &Story() { return *ScenarioEngine::Instance(); }
    static QString Page() { return Story().property("text").toString(); }
    // The first episode, up to its first page.
    bool Open(bool read = false)
    {
        loader->LoadMainChpaterByName(1, 1, 1, 33, read, {}, false);
        return StepUntil([] { return !Page().isEmpty(); }, 20);
    }
    // Leafs to the end, always with the last answer: she keeps to herself where she lives.
    bool ReadOn()
    {
        // At most 3000 frames of .1 each, so a story that hangs makes the result false and not the
        // test endless.
        for (int frames = 0; frames < 3000 && Story().IsRunning(); ++frames) {
            Story().SetSkip(true);
            // The last of three choices is 2. Where there are none, this passes -1.
            Story().Choose(int(Story().property("choices").toList().size()) - 1);
            Frame(.1);
        }
        return Story().IsEndScenario();
    }
    // Whether she stands on a screen that answers, with nothing over it.
    bool Stands()
    {
        return StepUntil(
            [this] {
                const auto *screen = manager.ShowingLastScreen();
                // The loader must be done as well, for a screen may already show while the story
                // is still being put away.
                return !loader->IsPlaying() && screen && screen->IsShowingScreen() && ScreenType::Of(screen) != ScreenTypes::InStory &&
                       manager.ShowingLoadingScreenList.empty();
            },
            30);
    }
    // Counts what was sent, refused reports included.
    int Reports() { return int(server.Requests(u"/story/main/read"_s).size()); }
};
