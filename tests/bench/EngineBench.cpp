// What waiting tasks cost, and how long the first picture takes beside that of an empty window.
#include "engine/core/FrameLoop.h"
#include "engine/core/Objects.h"

#include <QElapsedTimer>
#include <QFileInfo>
#include <QGuiApplication>
#include <QProcess>
#include <QQuickWindow>

#include <algorithm>
#include <cstdio>

void EngineBench()
{
    class Host : public Manager {
    } host;
    bool never = false;
    // Each task looks at `never` through a reference and stays waiting, so a tick finds all
    // thousand of them still there.
    for (int i = 0; i < 1000; ++i) host.Start([&never]() -> Task { co_await Until([&never] { return never; }); });
    QElapsedTimer clock;
    clock.start();
    for (int i = 0; i < 1000; ++i) FrameLoop::Get().Tick(1 / 60.);
    // Nanoseconds of 1,000 ticks divided by 1e9 give milliseconds a tick: 50,000,000 ns print as
    // 0.0500.
    std::printf("1,000 waiting tasks: %.4f ms a frame (at most 0.1)\n", double(clock.nsecsElapsed()) / 1e9);
    // Ends the tasks while `never` still exists; the host was declared before it and would be
    // destroyed after it.
    host.StopTasks();
}

int EmptyWindow(int argc, char **argv)
{
    QGuiApplication app(argc, argv);
    QQuickWindow window;
    window.resize(450, 974);
    // Queued, so that quit is called from the running event loop; a quit before exec would have no
    // effect.
    QObject::connect(&window, &QQuickWindow::frameSwapped, &app, &QCoreApplication::quit, Qt::QueuedConnection);
    window.show();
    return app.exec();
}

// Gives the fourth of seven sorted times, so a few slow starts don't shift it, or -1 if a run
// can't start or lasts over 20 seconds.
static double Median(const QString &program, const QStringList &arguments)
{
    std::vector<double> times;
    for (int i = 0; i < 7; ++i) {
        QElapsedTimer clock;
        clock.start();
        QProcess process;
        process.start(program, arguments);
        if (!process.waitForFinished(20000)) return -1;
        times.push_back(double(clock.nsecsElapsed()) / 1e6);
    }
    std::sort(times.begin(), times.end());
    return times[times.size() / 2];
}

void StartBench()
{
    const QString self = QCoreApplication::applicationFilePath();
    const QString game = QFileInfo(self).absolutePath() + QStringLiteral("/../../app/velmina");
    const double empty = Median(self, {QStringLiteral("--empty-window")});
    // The program has to end by itself after its first picture, since its whole run is what gets
    // timed.
    const double ours = Median(game, {QStringLiteral("--first-picture")});
    std::printf("process start to first picture: game %.0f ms, empty Qt Quick window %.0f ms, ratio %.2f (at most 1.5)\n", ours, empty,
                ours / empty);
}
