/*
 * Measures an album of 2,000 pictures: the time until its first frame, and the CPU time of each
 * frame while the list is flung about. The thumbnails are written to a temporary folder first,
 * outside the measured time; then the gallery is filled and the QML list built over it. The limits
 * are only printed beside the results, not enforced.
 */
#include "photos/album/AppGalleryManager.h"
#include "tests/support/Harness.h"

#include <QElapsedTimer>
#include <QQmlComponent>
#include <QTemporaryDir>
#include <cstdio>
#include <ctime>

using namespace Drov;
using namespace Qt::StringLiterals;

namespace {
double Cpu()
{
    timespec time;
    // The time of this thread alone, in milliseconds: waiting and the work of other threads do not
    // count.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// A busy year: seven pictures on most days, each thumbnail a file of its own.
QList<AlbumList::File> Taken(const QString &folder, int count)
{
    QImage picture(216, 480, QImage::Format_RGB888);
    for (int y = 0; y < picture.height(); ++y)
        for (int x = 0; x < picture.width(); ++x) picture.setPixelColor(x, y, QColor::fromHsv((x * y / 90) % 360, 120, 230 - y / 8));
    picture.save(folder + u"first.png"_s);
    QList<AlbumList::File> files;
    for (int i = 0; i < count; ++i) {
        const QString name = u"thumb_%1.png"_s.arg(i);
        QFile::copy(folder + u"first.png"_s, folder + name);
        // i / 7 is a whole division: pictures 0 to 6 lie a second apart, and picture 7 is 86,407
        // seconds before the first. The list runs from new to old.
        files << AlbumList::File{name, QDateTime::fromSecsSinceEpoch(1'800'000'000 - i / 7 * 86400 - i)};
    }
    return files;
}

class Bench : public Harness {
public:
    void TestBody() override {}
};
} // namespace

void AlbumBench()
{
    Bench bench;
    // Declared before the gallery, so that the folder is deleted after it.
    const QTemporaryDir place;
    const QString folder = place.path() + u'/';
    const auto files = Taken(folder, 2000);
    AppGalleryManager gallery;
    QElapsedTimer clock;
    clock.start();
    gallery.List()->Init(files, folder);
    QQmlComponent component(&bench.engine);
    component.setData("import QtQuick\nimport Velmina\nAlbumPages { width: 750; height: 1500; maximumFlickVelocity: 12000 }", {});
    const std::unique_ptr<QObject> made(component.createWithInitialProperties({{u"gallery"_s, QVariant::fromValue(&gallery)}}));
    auto *list = qobject_cast<QQuickItem *>(made.get());
    if (!list) qFatal("%s", qPrintable(component.errorString()));
    list->setParentItem(bench.window.contentItem());
    bench.Frame();
    std::printf("album: 2,000 pictures open after %.1f ms (at most 200)\n", double(clock.nsecsElapsed()) * 1e-6);

    double slowest = 0, all = 0;
    int frames = 0, missed = 0;
    for (int fling = 0; fling < 20; ++fling) {
        // Three flings down the list, then one back up, so that it also meets pictures it has
        // passed.
        QMetaObject::invokeMethod(list, "flick", Q_ARG(qreal, 0), Q_ARG(qreal, fling % 4 == 3 ? 12000 : -12000));
        // 90 frames of a sixtieth are 1.5 seconds a fling, and 1,800 frames in all.
        for (int i = 0; i < 90; ++i) {
            const double before = Cpu();
            bench.Frame(1 / 60.);
            const double took = Cpu() - before;
            slowest = std::max(slowest, took);
            all += took;
            missed += took > 16.6;
            ++frames;
        }
    }
    std::printf("album: flinging through them takes %.1f ms of CPU a frame, %.1f at worst (at most 16): %d of %d frames missed\n",
                all / frames, slowest, missed, frames);
}
