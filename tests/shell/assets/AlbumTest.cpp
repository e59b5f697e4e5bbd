/*
 * Exports pictures from the loaded content into the player's image folders and checks sizes,
 * thumbnails, repeated exports and failures. The fixture moves the device's data folder into a
 * temporary one, so the tests write no pictures among real data. LoadIndexes has to come before
 * Export, which reports failure until the indexes are there.
 */
#include "common/GlobalVariables.h"
#include "engine/services/Device.h"
#include "shell/assets/AASManager.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"
#include "support/Harness.h"

#include <QDir>
#include <QFileInfo>
#include <QImage>
#include <QTemporaryDir>

namespace Album = Drov::SavePngFilesFromAssetBundle;

namespace {
class FirstPictures : public Harness {
public:
    FirstPictures()
    {
        before = Device::Get().DataFolder;
        Device::Get().DataFolder = folder.path() + "/data";
        QDir().mkpath(Device::Get().DataFolder);
    }
    // The body runs before the members are destroyed, so the global path is restored before the
    // temporary folder goes.
    ~FirstPictures() override { Device::Get().DataFolder = before; }
    void LoadIndexes()
    {
        assets.LoadDB();
        ASSERT_TRUE(StepUntil([this] { return assets.HasAllDbLoaded(); }));
    }
    bool Export(const QList<int> &ids)
    {
        // -1 means still running; the task's bool turns it into 0 or 1, which ends the wait.
        int result = -1;
        assets.Start([&]() -> Task { result = co_await Album::ExportTextures(ids); });
        EXPECT_TRUE(StepUntil([&] { return result >= 0; }));
        return result == 1;
    }
    QString File(int id, const QString &name) const { return GlobalVariables::GetSavedImagesEachBoyfriendPath(id) + name; }

    QTemporaryDir folder;
    QString before;
    AtlasManagement::AASManager assets;
};
} // namespace

TEST_F(FirstPictures, AreWrittenWithThumbnailsAndOnlyWhereTheyAreMissing)
{
    LoadIndexes();
    EXPECT_TRUE(Export({1, 2, 7}));
    EXPECT_EQ(QImage(File(2, "ibe_3.png")).size(), QSize(900, 1600));
    EXPECT_EQ(QImage(GlobalVariables::GetSavedThumbnailsEachBoyfriendPath(2) + "ibe_3.png").size(), QSize(180, 320));

    QFile mark(File(1, "oru_1.png"));
    // Five bytes serve as a mark: a rewritten picture is longer, an untouched one keeps that
    // length.
    ASSERT_TRUE(mark.resize(5));
    EXPECT_TRUE(Export({1}));
    EXPECT_EQ(mark.size(), 5) << "all three are there: nothing is written";
    QFile::remove(File(1, "oru_2.png"));
    EXPECT_TRUE(Export({1}));
    EXPECT_GT(mark.size(), 5) << "one was missing: all three are written";

    // This file was not exported, yet it has to go with the rest.
    QFile own(File(1, "shot.png"));
    ASSERT_TRUE(own.open(QIODevice::WriteOnly));
    Album::DeleteAllExistingContents();
    EXPECT_TRUE(QDir(GlobalVariables::savedImagesPath()).isEmpty());
}

TEST_F(FirstPictures, CountAsFailedWhenThereIsNoPictureOrNoPlace)
{
    EXPECT_FALSE(Export({1})) << "no content yet";
    LoadIndexes();
    // A plain file that has the folder's name keeps the folder from being created; once it is
    // removed, the same export succeeds.
    QFile block(folder.path() + "/TavimoreSavedImages");
    ASSERT_TRUE(block.open(QIODevice::WriteOnly));
    EXPECT_FALSE(Export({1}));
    EXPECT_TRUE(block.remove());
    EXPECT_TRUE(Export({1}));
    EXPECT_FALSE(Album::AddThumbnail(1, "x.png", "no picture"));
    EXPECT_FALSE(Album::CheckIfFileExists(1, {"oru_1.png", "x.png"}));
    EXPECT_TRUE(Album::CheckIfFileExists(1, {}));
}
