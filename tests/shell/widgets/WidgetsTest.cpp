#include "shell/GameTest.h"
#include "shell/widgets/RectTransformEx.h"
#include "shell/widgets/TouchEffectCreator.h"

#include <QQmlComponent>
#include <QTest>

class WidgetsTest : public GameTest {
public:
    QQuickItem *Make(const char *text)
    {
        QQmlComponent component(&engine);
        component.setData(QByteArray("import QtQuick\nimport Velmina\n") + text, {});
        auto *item = qobject_cast<QQuickItem *>(component.create());
        if (!item) ADD_FAILURE() << qPrintable(component.errorString());
        if (item) item->setParentItem(canvas);
        if (item) item->setParent(canvas);
        return item;
    }
};

TEST_F(WidgetsTest, EveryFingerMakesOneRippleThatEndsByItself)
{
    auto *ripples = templates.Create<TouchEffectCreator>(u"TouchEffectCreator"_s, canvas->Ripples());
    ASSERT_TRUE(ripples);
    Frame();
    const auto live = [&] { return std::ranges::count_if(ripples->touchEffectObjects, [](auto &one) { return bool(one); }); };
    canvas->TouchBegan({100, 200});
    canvas->TouchBegan({500, 900});
    Frame();
    ASSERT_EQ(live(), 2);
    EXPECT_EQ(ripples->touchEffectObjects[1]->position(), QPointF(500, 900));
    Step(1);
    EXPECT_EQ(live(), 0);
    canvas->TouchBegan({100, 200});
    ripples->DestroyEffects();
    EXPECT_EQ(live(), 0);
}

TEST_F(WidgetsTest, AnOutlineLiesBelowItsGraphic)
{
    auto *outline = Make("MultiOutline { _amount: 4; _offset: 2; _color: '#ff0000'; graphic: Rectangle { width: 9; height: 9 } }");
    ASSERT_TRUE(outline);
    const QPointF places[] = {{2, 0}, {0, -2}, {-2, 0}, {0, 2}};
    const auto parts = outline->childItems();
    for (int i = 0; i < 4; ++i) {
        auto *copy = Find(u"copy_%1"_s.arg(i), outline);
        ASSERT_TRUE(copy);
        EXPECT_NEAR(copy->x(), places[i].x(), 1e-6);
        EXPECT_NEAR(copy->y(), places[i].y(), 1e-6);
        EXPECT_EQ(copy->childItems().value(0)->property("color").value<QColor>(), QColor(255, 0, 0));
        EXPECT_LT(parts.indexOf(copy), parts.indexOf(Find(u"face"_s, outline)));
    }
}

TEST_F(WidgetsTest, SizesAndTogglesFollow)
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
    EXPECT_EQ(item("copy")->size(), QSizeF(30, 1));
    EXPECT_EQ(item("still")->size(), QSizeF(1, 1));
    EXPECT_EQ(item("text")->property("text"), u"元の言葉"_s);
    for (const bool on : {false, true}) {
        item("toggle")->setProperty("checked", on);
        EXPECT_EQ(item("on")->isVisible(), on);
        EXPECT_EQ(item("off")->isVisible(), !on);
    }
    auto *image = item("copy");
    DrovRawImageEx::AdjustAspect(image, {300, 400}, true);
    EXPECT_EQ(image->size(), QSizeF(30, 1)) << "without a picture nothing changes";
    image->setImplicitWidth(100);
    image->setImplicitHeight(50);
    DrovRawImageEx::AdjustAspect(image, {300, 400}, true);
    EXPECT_EQ(image->size(), QSizeF(800, 400));
    DrovRawImageEx::AdjustAspect(image, {300, 400}, false);
    EXPECT_EQ(image->size(), QSizeF(300, 150));
}

TEST_F(WidgetsTest, OnlyASidewaysDragMovesASlider)
{
    auto *page = Make(R"(Flickable { id: page; width: 750; height: 600; contentHeight: 2000; property int moves; property int ends
        Slider { objectName: "slider"; y: 300; width: 452; to: 10; stepSize: 1; value: 5; onMoved: ++page.moves; onReleased: ++page.ends }
    })");
    ASSERT_TRUE(page);
    const auto drag = [&](QPoint by) {
        const QPoint from = Find(u"slider"_s)->mapToScene({226, 32}).toPoint();
        QTest::mousePress(&window, Qt::LeftButton, {}, from);
        for (int i = 1; i <= 10; ++i) {
            QTest::mouseMove(&window, from + by * i / 10);
            Frame();
        }
        QTest::mouseRelease(&window, Qt::LeftButton, {}, from + by);
        Step(1);
    };
    const auto value = [&] { return Find(u"slider"_s)->property("value").toReal(); };
    drag({20, -200}); // she wants to read on
    EXPECT_EQ(value(), 5);
    EXPECT_EQ(page->property("moves"), 0);
    EXPECT_GT(page->property("contentY").toReal(), 100);
    page->setProperty("contentY", 0);
    drag({120, 30});
    EXPECT_EQ(value(), 8);
    EXPECT_EQ(page->property("moves"), 3);
    EXPECT_EQ(page->property("ends"), 1);
    EXPECT_EQ(page->property("contentY").toReal(), 0);
}
