/*
 * Kills a second copy of the test program while it saves pictures, eight times over in the same
 * folder, and then checks that the album can be made whole. The parent test starts the disabled
 * one as a process and hands it the folder through the environment. After the last kill
 * AlbumFiles::Mend() runs once, and each picture must then be readable and have its thumbnail.
 */
#include "shell/GameTest.h"

#include "photos/album/AlbumFiles.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"

#include <QBuffer>
#include <QProcess>

namespace {
constexpr auto Place = "VELMINA_ALBUM_OF_THE_KILLED";

// Noise hardly compresses, so the files are large and a kill has a better chance of landing in the
// middle of a write.
QByteArray Noise(QSize size, int seed)
{
    QImage picture(size, QImage::Format_RGB888);
    for (int y = 0; y < size.height(); ++y)
        for (int x = 0; x < 3 * size.width(); ++x) picture.scanLine(y)[x] = uchar((x * 7919 + y * 104729 + seed) >> 5);
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    picture.save(&file, "PNG", 100);
    return file.data();
}
} // namespace

// What the killed one does; by itself it is no test.
TEST(Killed, DISABLED_TakesPictures)
{
    Device::Get().DataFolder = qEnvironmentVariable(Place);
    const QByteArray whole = Noise({900, 1600}, 1), small = Noise({180, 320}, 1);
    // Names count up from the present millisecond, so a later process begins with a higher number
    // than the one before.
    const qint64 first = QDateTime::currentMSecsSinceEpoch();
    for (qint64 i = first; i < first + 100; ++i) // an end, in case nobody is left to kill it
        SavePngFilesFromAssetBundle::AddPair(1, u"shot%1.png"_s.arg(i), whole, u"thumb_shot%1.png"_s.arg(i), small);
}

TEST(Killed, InTheMiddleOfSavingSheLosesNoPicture)
{
    const QTemporaryDir home;
    // Device is shared by the whole program, so the old folder is kept and put back at the end.
    const QString before = std::exchange(Device::Get().DataFolder, home.filePath(u"game"_s));
    const QDir pictures(GlobalVariables::GetSavedImagesEachBoyfriendPath(1)), thumbnails(pictures.filePath(u"thumb"_s));
    const auto all = [](const QDir &folder) { return folder.entryList({u"*.png"_s}, QDir::Files); };
    for (int kill = 0; kill < 8; ++kill) {
        QProcess game;
        auto environment = QProcessEnvironment::systemEnvironment();
        environment.insert(QString::fromLatin1(Place), Device::Get().DataFolder);
        game.setProcessEnvironment(environment);
        const qsizetype had = all(pictures).size();
        game.start(QCoreApplication::applicationFilePath(), {u"--gtest_also_run_disabled_tests"_s, u"--gtest_filter=Killed.DISABLED*"_s});
        // Waits up to about a minute for three new pictures, so that the kill meets a process that
        // is busy saving.
        for (int i = 0; i < 60000 && all(pictures).size() < had + 3; ++i) QThread::msleep(1);
        // Moves the kill on by 0.7 ms each round, from 0 to 4.9 ms, to hit different moments of
        // the work.
        QThread::usleep(quint64(kill) * 700);
        game.kill();
        game.waitForFinished();
        ASSERT_GE(all(pictures).size(), had + 3);
    }
    AlbumFiles::Mend(1);
    const QStringList taken = all(pictures);
    EXPECT_EQ(all(thumbnails).size(), taken.size());
    for (const QString &name : taken) EXPECT_FALSE(QImage(pictures.filePath(name)).isNull()) << qPrintable(name);
    for (const QString &name : all(thumbnails)) EXPECT_FALSE(QImage(thumbnails.filePath(name)).isNull()) << qPrintable(name);
    Device::Get().DataFolder = before;
}
