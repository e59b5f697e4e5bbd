#include "engine/canvas/GameCanvas.h"
#include "engine/canvas/RowModel.h"
#include "engine/canvas/ScreenCapture.h"
#include "engine/canvas/TextFilter.h"
#include "support/Harness.h"

#include <QQuickItemGrabResult>
#include <QSignalSpy>
#include <QTest>
#include <QThread>

using namespace Qt::StringLiterals;

static const bool painted = Harness::Paint();

TEST(TextFilters, TakeWhatIsAllowedUpToTheLimit)
{
    const struct {
        QString categories, also;
        int limit;
        QString typed, taken;
    } cases[] = {{u""_s, u""_s, 3, u"あいうえ"_s, u"あいう"_s},
                 {u""_s, u""_s, 2, u"👨‍👩‍👧か゚x"_s,
                  u"👨‍👩‍👧か゚"_s}, // a family, and a letter with its mark, are one each
                 {u"LN"_s, u"ー"_s, 0, u"オ ル!ー1😀"_s, u"オルー1"_s},
                 {u"N"_s, u""_s, 4, u"a12b345"_s, u"1234"_s}};
    for (const auto &c : cases) {
        TextFilter filter;
        filter.Categories = c.categories;
        filter.AlsoAllowed = c.also;
        filter.Limit = c.limit;
        EXPECT_EQ(filter.Apply(c.typed), c.taken);
    }
}

TEST_F(Harness, AFieldLeavesOutWhatItsFilterRefuses)
{
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nimport Velmina\nTextInput { focus: true; validator: TextFilter { categories: 'N'; limit: 4 } }", {});
    auto *field = qobject_cast<QQuickItem *>(component.create());
    ASSERT_TRUE(field) << component.errorString().toStdString();
    field->setParentItem(window.contentItem());
    field->forceActiveFocus();
    for (const char key : {'1', 'a', '2', 'b', '3', '4', '5'}) QTest::keyClick(&window, key);
    EXPECT_EQ(field->property("text"), u"1234"_s);
    delete field;
}

TEST(RowModels, AnnounceOnlyWhatChanged)
{
    RowModel model;
    const auto row = [](const char *key, int value = 0) { return RowModel::Row{QLatin1StringView(key), {{u"v"_s, value}}, {}}; };
    const auto keys = [&] {
        QString all;
        for (const auto &r : model.Rows()) all += r.Key;
        return all;
    };
    model.Assign({row("a"), row("b"), row("c"), row("b", 9)});
    EXPECT_EQ(keys(), u"abc"_s);
    QSignalSpy changed(&model, &RowModel::dataChanged), came(&model, &RowModel::rowsInserted), went(&model, &RowModel::rowsRemoved),
        moved(&model, &RowModel::rowsMoved), reset(&model, &RowModel::modelReset);
    model.Assign({row("c"), row("x"), row("a", 1)});
    EXPECT_EQ(keys(), u"cxa"_s);
    EXPECT_EQ((std::vector{changed.size(), came.size(), went.size(), moved.size(), reset.size()}), (std::vector<qsizetype>{1, 1, 1, 1, 0}));
}

TEST_F(Harness, CapturesFromTheLowerLeft)
{
    auto *canvas = GameCanvas::Open(window, templates);
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nRectangle { width: 750; height: 1334; color: 'white'; Rectangle { y: 1234; width: 100; height: 100; "
                      "color: 'red' } }",
                      {});
    auto *item = qobject_cast<QQuickItem *>(component.create());
    item->setParent(canvas);
    item->setParentItem(canvas->Stage());
    Frame();
    QImage picture;
    canvas->Start([&]() -> Task { co_await ScreenCapture::Take({0, 0, 100, 100}, picture); });
    Frame();
    ASSERT_EQ(picture.size(), QSize(100, 100));
    EXPECT_EQ(picture.pixelColor(2, 2), QColor(Qt::red));
    EXPECT_EQ(picture.pixelColor(97, 97), QColor(Qt::red));

    QQmlComponent above(&engine);
    above.setData("import QtQuick\nRectangle { anchors.fill: parent; color: 'blue' }", {});
    auto *button = qobject_cast<QQuickItem *>(above.create());
    button->setParent(canvas);
    button->setParentItem(canvas->Stage());
    QSharedPointer<QQuickItemGrabResult> shot;
    canvas->Start([&]() -> Task { shot = co_await ScreenCapture::TakeItem(item); });
    ASSERT_TRUE(StepUntil([&] { return bool(shot); }));
    EXPECT_EQ(shot->image().size(), canvas->PixelSize().toSize());
    EXPECT_EQ(shot->image().pixelColor(50, 1284), QColor(Qt::red)); // without what lies above
}

TEST_F(Harness, RowsAreGoneWithTheirWindow)
{
    auto own = std::make_unique<QQuickWindow>();
    auto *canvas = GameCanvas::Open(*own, templates);
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nItem { Repeater { model: 1; Image {} } }", {});
    auto *list = qobject_cast<QQuickItem *>(component.create());
    ASSERT_TRUE(list) << qPrintable(component.errorString());
    list->setParent(canvas);
    list->setParentItem(canvas->Stage());
    const QPointer<QQuickItem> row = list->childItems().value(0);
    ASSERT_TRUE(row);
    own.reset();
    EXPECT_FALSE(row) << "the engine may end now, and with it the reading of pictures";
}

TEST_F(Harness, NobodyGetsPicturesAnyMoreWhenTheirEngineEnds)
{
    auto own = std::make_unique<CanvasEngine>();
    QQmlComponent component(own.get());
    component.setData("import QtQuick\nImage { source: \"image://art/UI/ui_icon_close\" }", {});
    std::unique_ptr<QObject> picture(component.create());
    const auto *thread = own->findChild<QThread *>();
    ASSERT_TRUE(thread);
    bool ended = false;
    QObject::connect(own.get(), &QObject::destroyed, [&] { ended = thread->isFinished(); });
    picture.reset();
    own.reset();
    EXPECT_TRUE(ended) << "Qt would wake it while it goes";
}
