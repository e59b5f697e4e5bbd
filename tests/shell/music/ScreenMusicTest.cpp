/*
 * Checks which tune ScreenBGMPlayer plays for a screen and how it gives way to voices. The fixture
 * feeds it a small table, loads one sheet for music and one for voices, and reports screens to it
 * through Show. The table row is found by the screen's name, and the chosen boyfriend decides
 * between its two cues. Sounding tells what can be heard now, while started lists what has begun
 * since it was last cleared.
 */
#include "shell/sound/SoundWorld.h"

#include "common/GlobalVariables.h"
#include "shell/music/ScreenBGMPlayer.h"

using namespace Drov;

struct ScreenMusicTest : SoundWorld {
    ScreenBGMPlayer music;
    ScreenBase screen;
    int boyfriend = 1;

    ScreenMusicTest()
    {
        // The hook is global and captures this fixture, so the destructor has to replace it before
        // the fixture is gone.
        GlobalVariables::SelectedBoyfriendId = [this] { return boyfriend; };
        // The rows try the reader: a comment, blanks around fields, a lower-case "load", a field
        // too many, empty cues, missing cues, and a second row with Home that must not displace
        // the first.
        music.beforeAasInitBGMCsv =
            "# notes\r\nLOAD, Home ,Home,BGM, oru ,ibe\r\nload,Chat,Chat,BGM,oru,ibe,more\r\nLOAD,Store,Store,BGM,store,store\r\n"
            "LOAD,Quiet,Quiet,BGM,,\r\nLOAD,Short,Short,BGM\r\nLOAD,Home again,Home,BGM,store,store\r\n";
        music.Init();
        Frame();
        EXPECT_TRUE(Load("BGM", SoundType::BGM));
        EXPECT_TRUE(Load("sys_01", SoundType::Voice));
        // Drops whatever began during the setup, so that a test counts only its own starts.
        started.clear();
    }
    ~ScreenMusicTest() override
    {
        GlobalVariables::SelectedBoyfriendId = [] { return -1; };
    }
    void Show(const QString &name, bool pausesForVoices = false)
    {
        // Shown screens carry this suffix in their name, while the table has the bare one, so the
        // player must match "Home(Clone)" to "Home".
        screen.PrefabName = name + "(Clone)";
        screen.AutoPauseBGM = pausesForVoices;
        music.OnScreenShown(&screen, "Screen");
    }
};

TEST_F(ScreenMusicTest, EachScreenHasItsTune)
{
    const struct {
        const char *screen;
        int boyfriend;
        // Boyfriends 0 and 1 get the first cue, 2 the second: Home gives oru for 1 and ibe for 2.
        // Screens without a usable row, such as Quiet, Short or the lower-case home, leave the
        // former tune running.
        const char *tune;
        bool begins;
    } steps[] = {{"Home", 1, "BGM:oru", true},     {"Chat", 1, "BGM:oru", false},    {"Store", 1, "BGM:store", true},
                 {"Quiet", 1, "BGM:store", false}, {"Short", 1, "BGM:store", false}, {"home", 1, "BGM:store", false},
                 {"Home", 2, "BGM:ibe", true},     {"Chat", 0, "BGM:oru", true}};
    for (auto &s : steps) {
        SCOPED_TRACE(s.screen);
        started.clear();
        boyfriend = s.boyfriend;
        Show(s.screen);
        EXPECT_EQ(Sounding(), QStringList(s.tune));
        // The flag counts as 1 or 0: going from Home to Chat keeps the same tune, so nothing may
        // begin again.
        EXPECT_EQ(started.size(), s.begins);
    }
    started.clear();
    music.OnScreenShown(&screen, "Footer");
    music.Play(false);
    EXPECT_EQ(started, QStringList("BGM:oru")) << "asked for by hand, the tune starts again";
    music.Stop();
    EXPECT_TRUE(Sounding().isEmpty());
}

TEST_F(ScreenMusicTest, MusicMakesRoomForVoicesAndReturnsAfterTheLast)
{
    Show("Home", true);
    struct Voice {
        const char *cue;
        int plays;
    };
    for (const auto &voices : std::initializer_list<std::vector<Voice>>{
             {{"a", 1}}, {{"a", 1}, {"b", 1}}, {{"a", 2}}, {{"brief", 1}}, {{"missing", 1}}, {{"brief", 1}, {"a", 3}}}) {
        SCOPED_TRACE(voices.front().cue);
        for (auto &voice : voices)
            for (int i = 0; i < voice.plays; ++i) sounds.Play("sys_01", voice.cue, false, 1);
        // Holds for the missing cue as well: asking for a voice is enough to silence the music,
        // and it must still come back below.
        EXPECT_FALSE(Sounding().contains("BGM:oru"));
        if (voices.size() > 1) {
            // Stops the first cue only; the music has to wait for the last voice, not for any end.
            sounds.Stop("sys_01", voices[0].cue);
            Step(0.6);
            EXPECT_FALSE(Sounding().contains("BGM:oru")) << "the other one still speaks";
        }
        Step(3);
        EXPECT_EQ(Sounding(), QStringList("BGM:oru"));
        EXPECT_TRUE(music.IsBGMPlaying());
    }
}

TEST_F(ScreenMusicTest, ALateVoiceDoesNotWakePausedMusic)
{
    Show("Home", true);
    sounds.Play("sys_01", "a", false, 1);
    Show("Store", true);
    music.Pause(); // a movie, an ad
    // This voice began under Home and had paused the music. Its end comes after Pause and must not
    // undo it; only Resume may, and then with the tune of Store.
    sounds.Stop("sys_01", "a");
    Step(1);
    EXPECT_TRUE(Sounding().isEmpty());
    music.Resume();
    EXPECT_EQ(Sounding(), QStringList("BGM:store"));
}

TEST_F(ScreenMusicTest, ATableWithBareLineFeedsIsOneLine)
{
    music.beforeAasInitBGMCsv = "LOAD,Store,Store,BGM,store,store\nLOAD,Home,Home,BGM,oru,ibe";
    // Replaces the table of the constructor, or Home would still find its oru. Rows end with
    // "\r\n", so both records here make one row: Store has its cue, and the Home behind the bare
    // line feed is lost.
    music.Init();
    Show("Home");
    EXPECT_TRUE(Sounding().isEmpty());
    Show("Store");
    EXPECT_EQ(Sounding(), QStringList("BGM:store"));
}
