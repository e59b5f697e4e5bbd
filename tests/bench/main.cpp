// Prints each figure beside its yardstick, measured in the same run. `bench NAME ...` runs only those.
#include "tests/support/Harness.h"

#include <QGuiApplication>

#include <cstdio>

void EngineBench();
void StartBench();
void CodecBench();
void MasterBench();
void NetBench();
void AssetsBench();
void SoundBench();
void ChatBench();
int EmptyWindow(int argc, char **argv);

int main(int argc, char **argv)
{
    if (argc > 1 && !qstrcmp(argv[1], "--empty-window")) return EmptyWindow(argc, argv);
    const QGuiApplication app(argc, argv);
    TestAnimationDriver driver;
    driver.install();
    Harness::Driver = &driver;
    const std::pair<const char *, void (*)()> all[] = {{"engine", EngineBench}, {"start", StartBench}, {"codec", CodecBench},
                                                       {"master", MasterBench}, {"net", NetBench},     {"assets", AssetsBench},
                                                       {"sound", SoundBench},   {"chat", ChatBench}};
    const QStringList wanted = QCoreApplication::arguments().mid(1);
    for (const auto &[name, run] : all) {
        if (!wanted.isEmpty() && !wanted.contains(QLatin1String(name))) continue;
        std::printf("\n== %s\n", name);
        std::fflush(stdout);
        run();
    }
}
