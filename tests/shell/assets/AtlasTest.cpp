/*
 * Loads groups of sprites and checks what a lookup gives before, during and after the loading. The
 * first tests call AtlasManager directly, with real or empty content; another builds QML items
 * whose loaders fill in their sources when an atlas arrives. The last one damages a downloaded
 * atlas and expects it to be fetched again. Loading goes on over several steps, so the tests step
 * the harness until a group reports that it has finished.
 */
#include "engine/assets/Packaged.h"
#include "engine/assets/Pictures.h"
#include "engine/assets/SpoiltContent.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "support/Harness.h"

#include <QDir>
#include <QQmlComponent>
#include <QTemporaryDir>

using namespace AtlasManagement;

namespace {
class Atlases : public Harness {
public:
    AtlasManager atlases;
    void LoadUI()
    {
        atlases.Start([this]() -> Task { co_await atlases.InitUI(); });
        ASSERT_TRUE(StepUntil([this] { return atlases.HasTheGroupFinishedLoaded("UI"); }));
    }
};
} // namespace

TEST_F(Atlases, GiveSpritesOnceTheirGroupIsLoaded)
{
    const Sprite fallback("UI/ui_new");
    int loaded = 0;
    atlases.OnAtlasLoaded.Add(&atlases, [&](const QString &) { ++loaded; }, 1);
    atlases.LoadCommonAtlasGroupManually("2DStamps");
    // Asks again while the first load is still running, and once more after it has ended; the
    // callback must count one load for all three requests.
    atlases.LoadCommonAtlasGroupManually("2DStamps");
    // While the group is not loaded the result is an empty sprite, not the fallback. A caller can
    // thus tell "not yet" from "no such sprite".
    EXPECT_FALSE(atlases.GetCommonSpriteAtlas("2DStamps", "stamp_01_01_01", fallback));
    ASSERT_TRUE(StepUntil([&] { return atlases.HasTheGroupFinishedLoaded("2DStamps"); }));
    atlases.LoadCommonAtlasGroupManually("2DStamps");
    Step(.1);
    EXPECT_EQ(loaded, 1);

    // A bare name, a name with its extension and a full source path lead to the same sprite.
    for (const char *name : {"stamp_01_01_01", "stamp_01_01_01.png", "Assets/2D_Data/2DAASAssets/2DStamps/stamp_01_01_01.png"})
        EXPECT_EQ(atlases.GetCommonSpriteAtlas("2DStamps", name, fallback), Sprite("2DStamps/stamp_01_01_01")) << name;
    // Names are case-sensitive: the capital S finds nothing, and as the group is loaded now, the
    // fallback comes back.
    EXPECT_EQ(atlases.GetCommonSpriteAtlas("2DStamps", "Stamp_01_01_01", fallback), fallback);

    atlases.UnloadCommonAtlasGroup("2DStamps");
    EXPECT_FALSE(atlases.HasTheGroupFinishedLoaded("2DStamps"));
    EXPECT_FALSE(atlases.GetCommonSpriteAtlas("2DStamps", "stamp_01_01_01", fallback));
    EXPECT_FALSE(Pictures::Read("2DStamps/stamp_01_01_01").isNull()) << "a sprite outlives its group's release";
}

TEST_F(Atlases, WaitingForGroupsEndsAlsoForOnesWithoutContentOrConfiguration)
{
    bool ended = false;
    QTemporaryDir nothing;
    Content empty;
    // Opens a folder with nothing in it, so no group can find its files there.
    empty.Open(nothing.path());
    AtlasManager without(empty);
    without.Start([&]() -> Task {
        co_await without.LoadGroups({"2DStamps", "2DPetImages", "UI", "Unknown"});
        ended = true;
    });
    EXPECT_TRUE(StepUntil([&] { return ended; }));
    // The group counts as finished even without content, so the lookup gives the fallback instead
    // of an empty sprite.
    EXPECT_EQ(without.GetCommonSpriteAtlas("2DStamps", "stamp_01_01_01", Sprite("x")), Sprite("x"));
}

TEST_F(Atlases, ComponentsSetTheirSpriteWhenTheAtlasArrives)
{
    QQmlComponent component(&engine);
    component.setData(R"(import QtQuick
import Velmina
Item {
    Image { objectName: "late"; source: "image://art/UI/ui_new"; AutoUISpriteLoader { originalFileName: "ui_lock"; imageType: Image.PreserveAspectFit } }
    Image { objectName: "unknown"; source: "image://art/UI/ui_new"; AutoUISpriteLoader { originalFileName: "nothing" } }
    Image { objectName: "pet"; CommonSpriteLoader { groupId: "2DPetImages"; fileName: "pet_00_01"; alsoLoadAtlasAutomatically: true } }
    Image { objectName: "waits"; CommonSpriteLoader { groupId: "2DTrophyThumbnails"; fileName: "trophy_thum_01" } }
    Item {
        objectName: "button"
        property string pressedSource: "old"
        property string disabledSource: "old"
        AutoUISpriteLoader { targetUI: AutoUISpriteLoader.Button; originalPressedSpriteName: "ui_check" }
    }
})",
                      {});
    std::unique_ptr<QObject> root(component.create());
    ASSERT_TRUE(root) << qPrintable(component.errorString());
    qobject_cast<QQuickItem *>(root.get())->setParentItem(window.contentItem());
    const auto value = [&](const char *item, const char *property) {
        return root->findChild<QQuickItem *>(item)->property(property).toString();
    };
    // Gives the loaders time to act before the UI group is there; the placeholder must survive
    // this.
    Step(.1);
    EXPECT_EQ(value("late", "source"), "image://art/UI/ui_new");
    LoadUI();
    Step(.1);
    EXPECT_EQ(value("late", "source"), "image://art/UI/ui_lock");
    // 1 is the value of Image.PreserveAspectFit, so the loader has passed its imageType on to the
    // image.
    EXPECT_EQ(root->findChild<QQuickItem *>("late")->property("fillMode").toInt(), 1);
    EXPECT_EQ(value("unknown", "source"), "image://art/UI/ui_new");
    EXPECT_EQ(value("pet", "source"), "image://art/2DPetImages/pet_00_01");
    // Nothing loads this group, as the item does not set alsoLoadAtlasAutomatically, so its source
    // stays empty.
    EXPECT_EQ(value("waits", "source"), "");
    EXPECT_EQ(value("button", "pressedSource"), "image://art/UI/ui_check");
    // The loader names a pressed sprite only, so the disabled one keeps what the button had.
    EXPECT_EQ(value("button", "disabledSource"), "old");
}

TEST_F(SpoiltContent, AnAtlasThatLacksWhatItsIndexNamesIsFetchedAnew)
{
    const QString atlas = AtlasManager::AutoAtlasSettings::AtlasPath + "/2DStamps/2DStamps.atlas";
    server.Files = {{AtlasManager::AutoAtlasSettings::DBPath + "/2DStampsAtlasDB.txt", "love,2DStamps.atlas,Assets/love.png\n"},
                    {atlas, "{\"love\":[0,3]}\nabc"}};
    Content content;
    Download(content);
    Spoil(content.Find(atlas), 3);
    AtlasManager atlases(content);
    atlases.LoadCommonAtlasGroupManually("2DStamps");
    ASSERT_TRUE(StepUntil([&] { return atlases.HasTheGroupFinishedLoaded("2DStamps"); }));
    EXPECT_EQ(atlases.GetCommonSpriteAtlas("2DStamps", "love"), Sprite("2DStamps/love"));
    // One request in all: the damaged atlas is fetched again, its index is not.
    EXPECT_EQ(server.Requests, QStringList("GET " + atlas));
}
