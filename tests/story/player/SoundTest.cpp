/*
 * Checks the sound of the stories with the cue sheets of the game: music that gives way to a
 * voice, cues that follow or join each other, and a state that is saved and read back. Music and
 * Say each start a cue in the group of that kind and run one frame, so that the system can act on
 * it before the test looks. Levels are read per group, and what plays is asked by group and label.
 */
#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"
#include "engine/sound/CueSheet.h"
#include "story/player/AurxLeSoundManagerSystem.h"
#include "support/Harness.h"

using namespace Qt::StringLiterals;
using Mode = SoundRequest::PlayMode;

namespace {
const QString Bgm = u"Bgm"_s, Voice = u"Voice"_s, Se = u"Se"_s, Oru = u"oru"_s, Ibe = u"ibe"_s;

class StorySoundTest : public Harness {
public:
    Mirel::AurxLeSoundManagerSystem sound;
    // Holds the sheets for as long as the test runs.
    std::vector<std::shared_ptr<const CueSheet>> sheets;

    void SetUp() override
    {
        for (const char *sheet : {"SDBGM/BGM", "SDVoices/main_1_1_1", "SDSoundFX/story_se"})
            sheets.push_back(CueSheets::RegisterFile(
                QLatin1StringView(sheet),
                Packaged::Path(u"../server/Assets/App/ExternalAssets/AutoAAS/ToByteFiles/%1.csq.bytes"_s.arg(QLatin1StringView(sheet))),
                GlobalVariables::QmwAtomDecryptionKey));
        // A sheet that failed to load stops the test here, where otherwise it would look like
        // silence later.
        for (const auto &sheet : sheets) ASSERT_TRUE(sheet);
    }
    void Music(const QString &cue, double fade = 0)
    {
        // The one fade serves both for the old music going out and the new coming in.
        sound.Play(Bgm, Bgm, {u"SDBGM/BGM"_s, cue, Mode::NotPlaySame, true}, fade, fade);
        Frame();
    }
    void Say(const QString &who, const QString &cue = u"main_1_1_1_01"_s)
    {
        sound.Play(Voice, who, {u"SDVoices/main_1_1_1"_s, cue, Mode::Replay}, 0, 0);
        Frame();
    }
    float Level(const QString &group = Bgm) { return sound.GetGroupOrCreateIfMissing(group).GetVolume({}); }
};
} // namespace

TEST_F(StorySoundTest, TheMusicStepsBackWhileHeSpeaks)
{
    Music(u"story_fun"_s);
    EXPECT_TRUE(sound.IsPlaying(Bgm, Bgm));
    EXPECT_EQ(Level(), 1);
    Say(Oru);
    float loudest = 0;
    // A voice has quiet moments, so the peak of sixty frames is taken and not a single sample.
    for (int i = 0; i < 60; ++i) {
        Frame();
        loudest = std::max(loudest, sound.GetSamplesVolume(Voice, Oru));
    }
    EXPECT_NEAR(Level(), sound.DuckVolume, .02);
    EXPECT_GT(loudest, .01) << "his lips move";
    EXPECT_TRUE(StepUntil([this] { return !sound.IsPlaying(Voice, Oru); }, 20));
    Step(1);
    EXPECT_NEAR(Level(), 1, .02);
    sound.SetMasterVolume(Bgm, 0);
    // No frame runs in between, so the mute cannot have been a fade.
    EXPECT_EQ(Level(), 0) << "a mute acts at once";
}

TEST_F(StorySoundTest, OneAfterTheOtherOrTogether)
{
    Music(u"story_fun"_s);
    Music(u"story_fun"_s, 1);
    Step(.1);
    EXPECT_TRUE(sound.IsPlaying(Bgm, Bgm)) << "the same again changes nothing";
    Music(u"story_warm"_s, .5);
    Step(.2);
    // .2 into a fade of .5 the new cue has not begun; another .5 later it has.
    EXPECT_FALSE(sound.IsPlaying(Bgm, Bgm)) << "it waits until the old one has faded";
    Step(.5);
    EXPECT_TRUE(sound.IsPlaying(Bgm, Bgm));

    Say(Oru);
    Say(Ibe);
    // Within the voice group one speaker replaces the other until SetMultiPlay allows both.
    EXPECT_FALSE(sound.IsPlaying(Voice, Oru));
    sound.SetMultiPlay(Voice, true);
    Say(Oru);
    EXPECT_TRUE(sound.IsPlaying(Voice, Oru) && sound.IsPlaying(Voice, Ibe));
    sound.Stop(Voice, Ibe, 0);
    EXPECT_FALSE(sound.IsPlaying(Voice, Ibe));
    // A cue that does not exist still ends the line he was speaking, and nothing takes its place.
    Say(Oru, u"no_such_cue"_s);
    Step(.1);
    EXPECT_FALSE(sound.IsPlaying(Voice, Oru));
    sound.StopAll(0);
    Step(.1);
    EXPECT_FALSE(sound.IsPlaying(Bgm, Bgm));
}

TEST_F(StorySoundTest, GoesOnWhereItWasSaved)
{
    Music(u"story_tender"_s);
    sound.SetGroupVolume(Bgm, .5, 0);
    QByteArray saved;
    QDataStream to(&saved, QIODevice::WriteOnly);
    sound.WriteSaveData(to);
    // A marker after the saved state. It can be read back only if ReadSaveDataBuffer takes exactly
    // as many bytes as were written.
    to << u"behind it"_s;

    Mirel::AurxLeSoundManagerSystem other;
    QDataStream from(saved);
    QString behind;
    other.ReadSaveDataBuffer(from);
    from >> behind;
    EXPECT_EQ(behind, u"behind it"_s);
    EXPECT_TRUE(other.IsPlaying(Bgm, Bgm));
    EXPECT_EQ(other.GetGroupVolume(Bgm), .5f);
    Mirel::AurxLeSoundManagerSystem silenced; // she has switched the music off since
    // With the music switched off, the restored state must save to the same bytes as music that
    // was started with 0 as the last value of its request.
    silenced.PlayVolume = [](const QString &group) { return group == Bgm ? 0.f : 1.f; };
    QDataStream again(saved);
    silenced.ReadSaveDataBuffer(again);
    Mirel::AurxLeSoundManagerSystem quiet;
    quiet.Play(Bgm, Bgm, {u"SDBGM/BGM"_s, u"story_tender"_s, Mode::NotPlaySame, true, 0}, 0, 0);
    quiet.SetGroupVolume(Bgm, .5, 0);
    const auto written = [](const auto &system) {
        QByteArray bytes;
        QDataStream stream(&bytes, QIODevice::WriteOnly);
        system.WriteSaveData(stream);
        return bytes;
    };
    EXPECT_EQ(written(silenced), written(quiet));
    // Cuts the save at 0, 7, 14 bytes and so on. Nothing is compared: it is enough that reading
    // each piece comes to an end.
    for (qsizetype size = 0; size < saved.size(); size += 7) { // what a disk has spoilt is silent
        Mirel::AurxLeSoundManagerSystem spoilt;
        QDataStream part(saved.left(size));
        spoilt.ReadSaveDataBuffer(part);
    }
}
