// What the robot's plays begin with: `newcomer FOLDER` walks a new player home without a window, in a few seconds, and
// leaves in the folder what her phone and the server have kept by then.
#include "engine/assets/Packaged.h"
#include "startup/WholeGame.h"

#include <QDir>
#include <QGuiApplication>
#include <QProcess>

using namespace Qt::StringLiterals;

static QString Player;

TEST_F(WholeGame, MeetsHim)
{
    const QString content = folder.filePath(u"content"_s);
    server.Stop();
    QDir(content).removeRecursively();
    ASSERT_TRUE(QFile::link(QDir(Packaged::Path(u".."_s)).canonicalPath(), content)); // the real one
    StartServer();
    Do(u"clock now"_s);
    StartGame();
    phone->window.resize(450, 974); // the app's: films are there in several shapes
    TapTitle();
    ASSERT_EQ(Arrive(true, 600), Choice) << qPrintable(Sight());
    ChooseHim();
    ASSERT_EQ(Arrive(true, 600), Home) << qPrintable(Sight());
    QuitGame();
    server.Stop();
    QFile::remove(content);
    ASSERT_EQ(QProcess::execute(u"cp"_s, {u"-r"_s, folder.path() + u"/."_s, Player}), 0);
}

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "rhi");
    qputenv("QSG_RHI_BACKEND", "null");
    qputenv("QSG_RENDER_LOOP", "basic");
    const QGuiApplication app(argc, argv);
    TestAnimationDriver driver;
    Harness::Driver = &driver;
    testing::InitGoogleTest(&argc, argv);
    if (argc != 2) return 2;
    Player = QString::fromLocal8Bit(argv[1]);
    return RUN_ALL_TESTS();
}
