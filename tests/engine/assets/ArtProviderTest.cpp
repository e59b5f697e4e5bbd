/*
 * Checks how pictures are looked up by id and scaled, first through the image provider as QML uses
 * it, then by direct reads. An id that leads nowhere must give an empty picture and no error.
 */
#include "engine/assets/Pictures.h"
#include "support/Harness.h"

#include <QQmlComponent>

TEST_F(Harness, ArtIsShownByNameAndMissingArtIsJustEmpty)
{
    QQmlComponent component(&engine);
    component.setData(R"(import QtQuick
Item {
    Image { objectName: "icon"; source: "image://art/UI/ui_icon_close" }
    Image { objectName: "small"; source: "image://art/2DMainVisualImages/oru_1.png.bytes"; sourceSize.width: 90 }
    Image { objectName: "none"; source: "image://art/UI/../../secret" }
})",
                      {});
    std::unique_ptr<QObject> root(component.create());
    ASSERT_TRUE(root) << qPrintable(component.errorString());
    // A visual parent does not own the item; root still deletes it.
    qobject_cast<QQuickItem *>(root.get())->setParentItem(window.contentItem());
    const auto size = [&](const char *name) {
        auto *image = root->findChild<QQuickItem *>(QLatin1String(name));
        // Status 1 is Image.Ready. The picture that does not exist has to reach it too, with a
        // size of 0 by 0.
        EXPECT_TRUE(StepUntil([&] { return image->property("status").toInt() == 1; })) << name;
        return QSize(int(image->implicitWidth()), int(image->implicitHeight()));
    };
    EXPECT_EQ(size("icon"), QSize(96, 96));
    EXPECT_EQ(size("small"), QSize(90, 160));
    EXPECT_EQ(size("none"), QSize(0, 0));
}

TEST(Pictures, AreFoundByNameFileNameOrAddress)
{
    for (const char *id : {"2DStamps/stamp_01_01_01", "2DStamps/stamp_01_01_01.png", "2DStillImages/still_01_01", "Title/logo_velmina",
                           "Assets/2D_Data/2DAASAssets/2DStillImages/still_01_01.png", "ScenarioFigures/stand_oru_happy"})
        EXPECT_FALSE(Pictures::Read(QLatin1String(id)).isNull()) << id;
    // A folder, or just the beginning of a file name, is not enough, and neither is a path that
    // leads outside.
    for (const char *id : {"", "/", "2DStamps", "2DStamps/", "2DStamps/stamp", "../packaged/Pictures/UI.atlas", "/etc/passwd"}) {
        EXPECT_TRUE(Pictures::Read(QLatin1String(id)).isNull()) << id;
        EXPECT_FALSE(Pictures::Exists(QLatin1String(id))) << id;
    }
}

TEST(Pictures, FitIntoASizeWithoutGrowing)
{
    const struct {
        // A side of 0 is free and follows the proportions. For 450 by 400 the tighter factor wins:
        // 400/1600 is 0.25, which gives 225 by 400. Nothing grows beyond 900 by 1600.
        QSize asked, got;
    } cases[] = {{{}, {900, 1600}}, {{450, 0}, {450, 800}}, {{0, 160}, {90, 160}}, {{450, 400}, {225, 400}}, {{5000, 5000}, {900, 1600}}};
    for (const auto &test : cases) EXPECT_EQ(Pictures::Read("2DStillImages/still_01_01", test.asked).size(), test.got);
}
