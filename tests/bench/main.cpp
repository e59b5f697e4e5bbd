// Prints each figure beside its yardstick, measured in the same run. `bench NAME ...` runs only those.
#include <QGuiApplication>
#include <QHash>

#include <cstdio>

void EngineBench();
void StartBench();
void CodecBench();
void MasterBench();
void NetBench();
void AssetsBench();
void SoundBench();
__attribute__((weak)) void ChatBench();
int EmptyWindow(int argc, char **argv);

int main(int argc, char **argv)
{
    if (argc > 1 && !qstrcmp(argv[1], "--empty-window")) return EmptyWindow(argc, argv);
    const QGuiApplication app(argc, argv);
    const std::pair<const char *, void (*)()> all[] = {{"engine", EngineBench}, {"start", StartBench}, {"codec", CodecBench},
                                                       {"master", MasterBench}, {"net", NetBench},     {"assets", AssetsBench},
                                                       {"sound", SoundBench},   {"chat", ChatBench}};
    const QStringList wanted = QCoreApplication::arguments().mid(1);
    for (const auto &[name, run] : all) {
        if (!wanted.isEmpty() && !wanted.contains(QLatin1String(name))) continue;
        std::printf("\n== %s\n", name);
        std::fflush(stdout);
        if (run) run();
    }
}
