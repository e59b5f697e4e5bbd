// Prints each figure beside its yardstick, measured in the same run. `bench NAME ...` runs only those.
#include "tests/support/Harness.h"

#include <QGuiApplication>
#include <QProcess>

#include <cstdio>

// Declared here by hand, so a changed signature in a bench has to be changed here as well.
void EngineBench();
void StartBench();
void CodecBench();
void MasterBench();
void NetBench();
void AssetsBench();
void SoundBench();
void ChatBench();
void AlbumBench();
int EmptyWindow(int argc, char **argv);

// Frame-stepped screens want a display that waits for them, so they are measured in a process of their own.
static void Apart(const QString &what, const char *painter)
{
    QProcess process;
    auto environment = QProcessEnvironment::systemEnvironment();
    // Qt reads these while it starts up, so they are set for a new process and leave this one as
    // it is.
    for (const auto &[name, value] : {std::pair("QT_QPA_PLATFORM", "offscreen"),
                                      {"QT_QUICK_BACKEND", painter},
                                      {"QSG_RHI_BACKEND", "null"},
                                      {"QSG_RENDER_LOOP", "basic"}})
        environment.insert(QLatin1String(name), QLatin1String(value));
    process.setProcessEnvironment(environment);
    // Lets the child's figures appear in this program's own output.
    process.setProcessChannelMode(QProcess::ForwardedChannels);
    // Runs this same program again; main sees the flag and goes to FrameStepped.
    process.start(QCoreApplication::applicationFilePath(), {QStringLiteral("--frame-stepped"), what});
    process.waitForFinished(-1);
}
static void ChatApart() { Apart(QStringLiteral("chat"), "software"); }
static void AlbumApart() { Apart(QStringLiteral("album"), "rhi"); } // its prints lie askew, which only a graphics card turns quickly

static int FrameStepped(int argc, char **argv)
{
    const QGuiApplication app(argc, argv);
    TestAnimationDriver driver;
    // Has to be set before a bench builds its harness. The driver lives on this stack, which lasts
    // as long as the bench runs.
    Harness::Driver = &driver;
    // qstrcmp gives 0 for equal strings, so "album" picks the album and anything else the chat.
    qstrcmp(argv[2], "album") ? ChatBench() : AlbumBench();
    return 0;
}

int main(int argc, char **argv)
{
    // Both special modes come first because each makes its own application object, and a process
    // may have only one.
    if (argc > 2 && !qstrcmp(argv[1], "--frame-stepped")) return FrameStepped(argc, argv);
    if (argc > 1 && !qstrcmp(argv[1], "--empty-window")) return EmptyWindow(argc, argv);
    const QGuiApplication app(argc, argv);
    // The order here is the order of the run: `bench net codec` still starts with codec.
    const std::pair<const char *, void (*)()> all[] = {{"engine", EngineBench}, {"start", StartBench}, {"codec", CodecBench},
                                                       {"master", MasterBench}, {"net", NetBench},     {"assets", AssetsBench},
                                                       {"sound", SoundBench},   {"chat", ChatApart},   {"album", AlbumApart}};
    const QStringList wanted = QCoreApplication::arguments().mid(1);
    for (const auto &[name, run] : all) {
        // Without names everything runs. A name that is not in the table matches nothing and is
        // passed over.
        if (!wanted.isEmpty() && !wanted.contains(QLatin1String(name))) continue;
        std::printf("\n== %s\n", name);
        // Writes the heading out now, or the output of a child process could come before it when
        // stdout is buffered.
        std::fflush(stdout);
        run();
    }
}
