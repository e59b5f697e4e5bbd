/*
 * Compares the names that the game asks for with the content that was really built, and fails with
 * the name that is missing. It first loads all indexes and matches them with the server's catalog,
 * then goes through assets, sprites, intro movies and packaged files. The lists are written by
 * hand, so a name that code newly asks for has to be added here to be covered.
 */
#include "engine/assets/Packaged.h"
#include "engine/assets/Pictures.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "support/Harness.h"

#include <QFile>

using namespace AtlasManagement;

// Names that code asks for, wherever they are written; a renamed source must not go unnoticed.
TEST_F(Harness, TheBuiltContentHasWhatTheGameAsksFor)
{
    AASManager assets;
    assets.LoadDB();
    ASSERT_TRUE(StepUntil([&] { return assets.HasAllDbLoaded(); })) << "an index is missing";
    QFile built(Packaged::Path("../server/catalog.json"));
    ASSERT_TRUE(built.open(QFile::ReadOnly));
    const auto catalog = Catalog::Parse(built.readAll());
    // A copy to strike names from: an index without a group fails inside the loop, a group without
    // an index is left over after it.
    QStringList groups = AASManager::AutoAASSettings::AASDirectories;
    for (const CatalogFile &index : catalog->Files("Indexes"))
        if (index.Address.startsWith(AASManager::AutoAASSettings::DbFilePath))
            EXPECT_TRUE(groups.removeOne(index.Name().chopped(6))) << "the game does not know " << qPrintable(index.Name());
    EXPECT_EQ(groups, QStringList());

    const QMap<QString, QStringList> files = {
        {"SDBGM", {"BGM.csq.bytes"}},
        {"SDVoices", {"sys_01.csq.bytes", "sys_02.csq.bytes", "word01.csq.bytes"}},
        {"BGMList", {"BGMList.csv"}},
        {"TextAssets", {"localized.json"}},
        {"VersionFiles", {"ResourceVersion.txt"}},
        {"BannerData", {"Home.json", "Etc.json"}},
        {"2DMainVisualImages",
         {"oru_1.png.bytes", "oru_2.png.bytes", "oru_3.png.bytes", "ibe_1.png.bytes", "ibe_2.png.bytes", "ibe_3.png.bytes"}},
        {"MRChapters",
         {"main_story_1_1_1.chapter.asset", "main_story_1_1_2.chapter.asset", "main_story_2_1_1.chapter.asset",
          "main_story_2_1_2.chapter.asset"}},
        {"2DTutorialTipsImages", {"tutorial_tips_000.png"}},
        {"2DTrophyImages", {"Trophy_format-crunch.png"}},
        {"MVPhoneCalls", {"call_01_01_h.mvq.bytes", "call_02_01_h.mvq.bytes"}},
        {"3DOruAssets", {"kast_BG_day.jpg", "kast_motion_all.json"}},
        {"3DIbeAssets", {"pellor_BG_03.jpg", "pellor_motion_all.json"}},
        {"3DPresentRoomAssets", {"places.json"}},
        {"3DRoomBackgroundImages", {"roombg_01.png", "roombg_05.png", "roombg_light_03.png"}},
    };
    // Pictures and motions are loaded as TextAsset too, since this asks only whether the file can
    // be found and read.
    for (auto group = files.begin(); group != files.end(); ++group)
        for (const QString &name : *group)
            EXPECT_TRUE(assets.LoadAsset<TextAsset>(group.key(), name)) << qPrintable(group.key() + '/' + name);

    for (const char *sprite :
         {"UI/toast_icon_birthday", "UI/toast_icon_memory", "UI/toast_icon_trophy", "UI/common_item_plate", "UI/gift_item_plate_005",
          "2DBoyfriendIcons/01", "2DDefaultUserIcons/icon", "2DStoreMerchandiseIcons/gift_voice_still", "2DPetImages/pet_00_01",
          "Title/logo_velmina", "LoadingTips/tips_01_01_01"})
        EXPECT_TRUE(Pictures::Exists(sprite)) << sprite;

    // One screen for each of the shapes 9:16, 9:19.5 and 9:21, so that each set of movies is
    // looked up. The base is a local folder here instead of a server address, which makes each Url
    // a file path that QFile can test.
    for (const auto &[width, height] : {std::pair(9., 16.), {9., 19.5}, {9., 21.}})
        for (const auto &movie : Drov::HttpAssetDownloadManager::DownloadReference::JobsFor(width, height, Packaged::Path("../server")))
            EXPECT_TRUE(QFile::exists(movie->Url)) << qPrintable(movie->Url);

    // These are read straight from the package, without any index or group.
    for (const char *file : {"terms.csv", "BGMList.csv", "AppVersion.txt", "BuildInfo.txt", "LocalSE/system_se.csq.bytes",
                             "LocalBGM/BGM01.csq.bytes", "LocalVoices/sys_01_title.csq.bytes", "LocalVoices/sys_02_title.csq.bytes"})
        EXPECT_FALSE(Packaged::Read(file).isEmpty()) << file;
}
