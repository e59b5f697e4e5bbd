// All stories of the game, played to each of their ends.
#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"
#include "engine/assets/Pictures.h"
#include "engine/sound/CueSheet.h"
#include "engine/story/ScenarioEngine.h"
#include "story/player/Cast.h"
#include "support/Harness.h"

#include <QDirIterator>
#include <QRandomGenerator>

using namespace Qt::StringLiterals;

namespace {
// Plays a chapter over and over with the same engine. tried keeps the answers between those runs,
// so a later run can take another way, while pages adds up over the whole test.
class StoriesTest : public Harness {
public:
    ScenarioEngine player;
    // Each entry is the text on the page joined to the words of the answer, so the same answer
    // under another text counts as new.
    QSet<QString> tried; // answers
    int pages = 0;

    // Takes what she has not answered yet. True: there was something new.
    bool PlayOnce(const Chapter &chapter)
    {
        bool fresh = false;
        player.StartGame(chapter, chapter.Parameters);
        player.SetSkip(true);
        for (int frame = 0; !player.IsEndScenario(); ++frame) {
            Frame(.1);
            // Past 3000 rounds the chapter counts as hanging. Returning false also stops the
            // caller's loop, which would otherwise start it again.
            if (frame > 3000) {
                ADD_FAILURE() << qPrintable(chapter.Title) << " does not end";
                return false;
            }
            const QString text = player.property("text").toString();
            EXPECT_FALSE(text.contains(u'{')) << qPrintable(text);
            const QStringList choices = player.property("choices").toStringList();
            if (choices.isEmpty()) continue;
            EXPECT_LE(choices.size(), 3);
            // The random pick stands only when all answers here are tried; else the last untried
            // one wins. With three answers and 0 and 2 untried, next is 2.
            int next = QRandomGenerator::global()->bounded(int(choices.size()));
            for (int i = 0; i < choices.size(); ++i)
                if (!tried.contains(text + choices[i])) next = i;
            // Has to come before the insertion below, or nothing would ever look new.
            fresh |= !tried.contains(text + choices[next]);
            tried << text + choices[next];
            player.Choose(next);
            Frame(.1);
            player.SetSkip(true);
        }
        EXPECT_TRUE(player.IsPlayedToItsEnd());
        pages += int(player.property("log").toList().size());
        return fresh;
    }
};
} // namespace

TEST_F(StoriesTest, ComeToEachOfTheirEnds)
{
    DrawEvery = 1000;
    const QString content = Packaged::Path("../server/Assets");
    // The cache lives in the closure, hence mutable: a sheet is read and opened on its first use
    // and then shared by the chapters.
    auto sheet = [&, known = QHash<QString, std::shared_ptr<const CueSheet>>()](const QString &name) mutable {
        if (known.contains(name)) return known[name];
        QFile file(content + u"/App/ExternalAssets/AutoAAS/ToByteFiles/%1.csq.bytes"_s.arg(name));
        EXPECT_TRUE(file.open(QFile::ReadOnly)) << qPrintable(file.fileName());
        return known[name] = CueSheet::Open(file.readAll(), GlobalVariables::QmwAtomDecryptionKey);
    };
    int count = 0;
    for (QDirIterator files(content + u"/Story_Data/AASMRChapters/MRChapters"_s, {u"*.chapter.asset"_s}); files.hasNext(); ++count) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        const Chapter chapter = Chapter::Read(file.readAll(), Drov::StoryCast);
        const std::string name = files.fileName().toStdString();
        EXPECT_EQ(chapter.Faults, QStringList()) << name;
        for (const QString &picture : chapter.Pictures()) EXPECT_TRUE(Pictures::Exists(picture)) << name << ' ' << qPrintable(picture);
        for (const auto &cue : chapter.Cues()) {
            const auto cues = sheet(cue.Sheet);
            EXPECT_TRUE(cues && cues->Find(cue.Name).size > 0) << name << ' ' << qPrintable(cue.Name);
        }
        tried.clear();
        // Plays until a run brings no new answer. A chapter without questions is played once.
        while (PlayOnce(chapter)) {
        }
    }
    EXPECT_GT(count, 0);
    // Replays count too: with 4 chapters, their logs must hold more than 120 entries together.
    EXPECT_GT(pages, count * 30);
}
