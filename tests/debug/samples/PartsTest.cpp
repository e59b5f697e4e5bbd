/*
 * Builds small pieces of QML from text and checks the geometry, stacking, visibility and wording
 * that the sample parts give them. Items are found again by objectName, since a QML id is not
 * visible from C++.
 */
#include "shell/widgets/WidgetsTest.h"

using SamplePartsTest = WidgetsTest;

TEST_F(SamplePartsTest, AnOutlineLiesBelowItsGraphic)
{
    auto *outline = Make("MultiOutline { _amount: 4; _offset: 2; _color: '#ff0000'; graphic: Rectangle { width: 9; height: 9 } }");
    ASSERT_TRUE(outline);
    // Four copies stand 90 degrees apart on a circle of radius 2, starting at the right and going
    // up, where y is negative. Copy 1 is thus at (0, -2).
    const QPointF places[] = {{2, 0}, {0, -2}, {-2, 0}, {0, 2}};
    const auto parts = outline->childItems();
    for (int i = 0; i < 4; ++i) {
        auto *copy = Find(u"copy_%1"_s.arg(i), outline);
        ASSERT_TRUE(copy);
        // Sines and cosines of right angles are not exact in floating point, hence the tolerance.
        EXPECT_NEAR(copy->x(), places[i].x(), 1e-6);
        EXPECT_NEAR(copy->y(), places[i].y(), 1e-6);
        EXPECT_EQ(copy->childItems().value(0)->property("color").value<QColor>(), QColor(255, 0, 0));
        // Siblings of equal z are painted in list order, so an earlier one lies below.
        EXPECT_LT(parts.indexOf(copy), parts.indexOf(Find(u"face"_s, outline)));
    }
}

TEST_F(SamplePartsTest, SizesAndTogglesFollow)
{
    const auto *page = Make(R"(Item {
        Switch { id: toggle; objectName: "toggle" }
        ToggleObject { toggle: toggle; onObject: on; offObject: off }
        ToggleChangeImage { toggle: toggle }
        Item { id: on; objectName: "on" }
        Item { id: off; objectName: "off" }
        Item { id: large; width: 30; height: 40 }
        Item { id: copy; objectName: "copy"; width: 1; height: 1 }
        Item { id: still; objectName: "still"; width: 1; height: 1 }
        SizeExpander { isEnabled: true; referenceRectTransform: large; targetRectTransforms: [{ target: copy, copyWidth: true, copyHeight: false }] }
        SizeExpander { referenceRectTransform: large; targetRectTransforms: [{ target: still, copyWidth: true, copyHeight: true }] }
        Label { objectName: "text"; text: "元の言葉"; LoadTextAtRuntime { key: "no such key" } }
    })");
    ASSERT_TRUE(page);
    const auto item = [&](const char *name) { return page->findChild<QQuickItem *>(QString::fromLatin1(name)); };
    // Only the width is copied, so 1 by 1 becomes 30 by 1. The second expander lacks isEnabled and
    // changes nothing.
    EXPECT_EQ(item("copy")->size(), QSizeF(30, 1));
    EXPECT_EQ(item("still")->size(), QSizeF(1, 1));
    EXPECT_EQ(item("text")->property("text"), u"元の言葉"_s);
    for (const bool on : {false, true}) {
        item("toggle")->setProperty("checked", on);
        EXPECT_EQ(item("on")->isVisible(), on);
        EXPECT_EQ(item("off")->isVisible(), !on);
    }
}
