/*
 * Reads small chapters from text and plays them in ScenarioEngine, with taps and steps of time in
 * place of a player. Chapter::Read turns the text into lines and faults, StartGame sets them
 * going, and the tests look at the properties the engine shows. Sounds go to a log instead of a
 * mixer, and the log also decides whether somebody is still speaking.
 */
#include "engine/story/ScenarioEngine.h"
#include "story/player/Cast.h"
#include "support/Harness.h"

using namespace Qt::StringLiterals;

namespace {
// Writes down each start as group, sheet and cue, and each stop as the group with "off". Nothing
// is played, so no test has to wait for a real voice.
struct Heard : ScenarioSoundSystem {
    QStringList Log;
    bool Speaking = false;
    void Play(const QString &group, const QString &, const SoundRequest &request, double, double) override
    {
        Log << group + u' ' + request.CueSheet + u' ' + request.CueName;
    }
    void Stop(const QString &group, const QString &, double) override { Log << group + u" off"_s; }
    void StopAll(double) override {}
    // One answer for all groups, set by the test.
    bool IsPlaying(const QString &, const QString &) const override { return Speaking; }
    float GetSamplesVolume(const QString &, const QString &) const override { return 0; }
    void SetMasterVolume(const QString &, float) override {}
    void SetMultiPlay(const QString &, bool) override {}
    void WriteSaveData(QDataStream &) const override {}
    void ReadSaveDataBuffer(QDataStream &) override {}
};

class ScenarioTest : public Harness {
public:
    // Declared before the engine, which holds a pointer to it, so it is destroyed after it.
    Heard sound;
    ScenarioEngine engine;
    int ended = 0;

    // Meant to be called once in a test: each call adds a listener, and ended would then count
    // double. Sound and listener are in place before StartGame, as the first lines of a chapter
    // may already need them.
    void Play(const QByteArray &text)
    {
        Chapter chapter = Chapter::Read(text, Drov::StoryCast);
        EXPECT_EQ(chapter.Faults.join(u'\n').toStdString(), "");
        engine.Sound = &sound;
        engine.OnEnded.Add(nullptr, [this] { ++ended; });
        engine.StartGame(chapter, chapter.Parameters);
        Step(.1);
    }
    QString Text() const { return engine.property("text").toString(); }
    void Turn() // the rest of this page, and the next one
    {
        engine.Tap();
        engine.Tap();
        Step(.05);
    }
};
} // namespace

TEST(Chapter, TellsWhatIsWrongWithALine)
{
    // Only the first fault is compared. A chapter without any gives an empty string and fails too.
    for (const auto &[text, fault] : {std::pair("jump nowhere", "line 1: no label is called nowhere"),
                                      {"oru: {nickname}", "line 1: no parameter is called nickname"},
                                      {"who: hello", "line 1: nobody is called who"},
                                      {"end\noru: too late", "line 2: nothing leads here"},
                                      {"wait soon", "line 1: wait needs seconds"},
                                      {"*a\nend\n*a", "line 3: a label without a name, or a second time"},
                                      {"if maybe -> a\n*a\nend", "line 1: no flag is called maybe"}})
        EXPECT_EQ(Chapter::Read(text, Drov::StoryCast).Faults.value(0).toStdString(), fault) << text;
}

TEST_F(ScenarioTest, PlaysPagesChoicesAndWays)
{
    Play(R"(param player_name = "ハナ"
param flag = true
enter oru normal center
oru [happy] (main_1_1_1_01): やあ、{player_name}！
choice "はい" -> yes
choice "いいえ" -> no
*no
oru: そっか。
end
*yes
if flag -> last
oru: ここには来ない。
*last
narrator: おしまい。)");
    // The page on show was filled in when it began, so a new value does not change it any more.
    engine.SetParameter(u"player_name"_s, u"{flag}<b>"_s);
    EXPECT_EQ(Text(), u"やあ、ハナ！"_s);
    EXPECT_EQ(engine.property("figures").toList().value(0).toMap().value(u"pose"_s), u"happy"_s);
    // The sheet is the name of the line without its last part.
    EXPECT_TRUE(sound.Log.contains(u"Voice SDVoices/main_1_1_1 main_1_1_1_01"_s));
    engine.Tap();
    // Typed is a fraction, and 1 means that the whole page stands there. The first tap only
    // completes the page, the second goes on to the question.
    EXPECT_EQ(engine.Typed(), 1);
    engine.Tap();
    Step(.05);
    ASSERT_EQ(engine.property("choices").toStringList(), (QStringList{u"はい"_s, u"いいえ"_s}));
    Turn();
    EXPECT_EQ(Text(), u"やあ、ハナ！"_s) << "a tap beside the answers is none";
    // Leads to "yes", where the flag is true and jumps to "last". The line between the two must
    // not be shown.
    engine.Choose(0);
    Step(.1);
    EXPECT_EQ(Text(), u"おしまい。"_s);
    Turn();
    EXPECT_TRUE(engine.IsEndScenario());
    EXPECT_FALSE(engine.IsForcedEnd());
    engine.EndScenario(true);
    EXPECT_EQ(ended, 1) << "ending what has ended is nothing";
    EXPECT_FALSE(engine.IsForcedEnd());
}

TEST_F(ScenarioTest, ASceneComesInItsLightAndAPauseWaitsForNobody)
{
    Play(R"(scene bg_room
narrator: 朝。
scene bg_park fade
mood night
narrator: 夜。
wait 2
narrator: ……。)");
    EXPECT_EQ(engine.property("mood"), u"normal"_s);
    Turn();
    EXPECT_EQ(engine.property("scene"), u"bg_park"_s);
    // The mood is written after the scene in the chapter, yet it has to hold while the new scene
    // is still fading in.
    EXPECT_EQ(engine.property("mood"), u"night"_s) << "not only when it stands there";
    ASSERT_TRUE(StepUntil([this] { return Text() == u"夜。"_s; }));
    EXPECT_FALSE(engine.property("pausing").toBool());
    Turn();
    EXPECT_TRUE(engine.property("pausing").toBool());
    // With the 0.05 s in Turn that is 1.55 of the two seconds, so the old page still stands. The
    // wait below allows one second more.
    Step(1.5);
    EXPECT_EQ(Text(), u"夜。"_s);
    ASSERT_TRUE(StepUntil([this] { return Text() == u"……。"_s; }, 1));
    EXPECT_FALSE(engine.property("pausing").toBool());
}

TEST_F(ScenarioTest, ANameIsDrawnAsTyped)
{
    // Play is not used here because the parameter has to change between reading and starting. Its
    // value holds its own name in braces, which must be put in once and not filled in again.
    Chapter chapter = Chapter::Read("param player_name = \"ハナ\"\noru: {player_name}さん", Drov::StoryCast);
    chapter.Parameters[u"player_name"_s].Text = u"{player_name}<b>"_s;
    engine.StartGame(chapter, chapter.Parameters);
    Step(.1);
    EXPECT_EQ(Text(), u"{player_name}<b>さん"_s);
}

TEST_F(ScenarioTest, TurnsItsPagesWhenHeHasFinishedSpeaking)
{
    Play("oru (main_1_1_1_01): 一\noru: 二\nchoice \"はい\" -> a\n*a\noru: 三");
    engine.SetAutoPage(true);
    sound.Speaking = true;
    // Much longer than the short page needs. Only the voice keeps it from turning.
    Step(5);
    EXPECT_EQ(Text(), u"一"_s);
    engine.SetStatus(ScenarioEngine::Backlog);
    sound.Speaking = false;
    Step(5);
    EXPECT_EQ(Text(), u"一"_s) << "she reads the log";
    engine.SetStatus(ScenarioEngine::Default);
    Step(.1);
    EXPECT_EQ(Text(), u"二"_s);
    engine.SetSkip(true);
    Step(.2);
    EXPECT_EQ(engine.property("choices").toStringList().size(), 1) << "skipping stops at a question";
    engine.Choose(0);
    Step(.1);
    EXPECT_EQ(Text(), u"三"_s);
}

// Fifteen of twenty-six letters are not quite fifteen, as a fraction.
TEST_F(ScenarioTest, WritesEveryPageToItsEnd)
{
    // The question mark is character 15 of 26. Worked out as 15 / 26 * 26 it may come to slightly
    // less than 15, and cutting that down gives 14.
    Play("narrator: 教授。文面はこれでいいと思う？ 下書きは四百字ある。");
    Step(5);
    EXPECT_EQ(engine.Typed(), 1);
}

TEST_F(ScenarioTest, ACommandHoldsTheStory)
{
    bool free = false;
    // Set before Play, since the command is the first line and is reached in Play's own step. The
    // story stays where it is until this task ends.
    engine.OnDoCommand = [&](QString) -> Task { co_await Until([&] { return free; }); };
    Play("command SetHomeArea\noru: あと");
    Step(1);
    EXPECT_EQ(Text(), QString());
    free = true;
    Step(.1);
    EXPECT_EQ(Text(), u"あと"_s);
    // Ended from outside while a page is still open, so it counts as forced, and the listener
    // hears of it once.
    engine.EndScenario(true);
    EXPECT_TRUE(engine.IsForcedEnd());
    EXPECT_EQ(ended, 1);
}
