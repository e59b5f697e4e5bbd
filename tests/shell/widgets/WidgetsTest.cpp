/*
 * Tries three widgets without a screen around them: the ripples under a touch, the fitting of a
 * picture into a frame, and a slider inside a page that scrolls. Input enters at the canvas
 * through TouchBegan or at the window as mouse events, and frames are stepped in between so that
 * the items can react. Results are read back from the items themselves.
 */
#include "shell/widgets/WidgetsTest.h"
#include "shell/widgets/RectTransformEx.h"
#include "shell/widgets/TouchEffectCreator.h"

#include <QTest>

TEST_F(WidgetsTest, EveryFingerMakesOneRippleThatEndsByItself)
{
    auto *ripples = templates.Create<TouchEffectCreator>(u"TouchEffectCreator"_s, canvas->Ripples());
    ASSERT_TRUE(ripples);
    Frame();
    // Counts the entries that still hold a ripple, since the length of the list alone would not
    // tell.
    const auto live = [&] { return std::ranges::count_if(ripples->touchEffectObjects, [](auto &one) { return bool(one); }); };
    canvas->TouchBegan({100, 200});
    canvas->TouchBegan({500, 900});
    Frame();
    ASSERT_EQ(live(), 2);
    EXPECT_EQ(ripples->touchEffectObjects[1]->position(), QPointF(500, 900));
    Step(1);
    EXPECT_EQ(live(), 0);
    canvas->TouchBegan({100, 200});
    // Called without a frame in between: the ripple has to go at once, not at the end of its time.
    ripples->DestroyEffects();
    EXPECT_EQ(live(), 0);
}

TEST_F(WidgetsTest, APictureKeepsItsShapeInAFrame)
{
    QQuickItem image;
    image.setSize({30, 1});
    DrovRawImageEx::AdjustAspect(&image, {300, 400}, true);
    EXPECT_EQ(image.size(), QSizeF(30, 1)) << "without a picture nothing changes";
    image.setImplicitWidth(100);
    image.setImplicitHeight(50);
    DrovRawImageEx::AdjustAspect(&image, {300, 400}, true);
    // The picture is 100 x 50. With true it covers the frame: the larger of 300/100 = 3 and 400/50
    // = 8 is taken, which gives 800 x 400. With false the smaller one, 3, makes it fit inside with
    // 300 x 150.
    EXPECT_EQ(image.size(), QSizeF(800, 400));
    DrovRawImageEx::AdjustAspect(&image, {300, 400}, false);
    EXPECT_EQ(image.size(), QSizeF(300, 150));
}

TEST_F(WidgetsTest, OnlyASidewaysDragMovesASlider)
{
    auto *page = Make(R"(Flickable { id: page; width: 750; height: 600; contentHeight: 2000; property int moves; property int ends
        Slider { objectName: "slider"; y: 300; width: 452; to: 10; stepSize: 1; value: 5; onMoved: ++page.moves; onReleased: ++page.ends }
    })");
    ASSERT_TRUE(page);
    const auto drag = [&](QPoint by) {
        // The middle of the slider's width of 452, where the handle stands at 5 out of 10.
        const QPoint from = Find(u"slider"_s)->mapToScene({226, 32}).toPoint();
        QTest::mousePress(&window, Qt::LeftButton, {}, from);
        // Ten small moves with a frame after each, not one jump, so that page and slider can
        // settle whose drag it is.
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
    // The page has scrolled the slider along with it, so it goes back to the top first.
    page->setProperty("contentY", 0);
    drag({120, 30});
    EXPECT_EQ(value(), 8);
    // From 5 to 8 in steps of 1: three moves and one release, although the finger also went 30
    // down.
    EXPECT_EQ(page->property("moves"), 3);
    EXPECT_EQ(page->property("ends"), 1);
    EXPECT_EQ(page->property("contentY").toReal(), 0);
}
