#include "engine/canvas/AnimatedButton.h"
#include "engine/canvas/AnimatedView.h"
#include "engine/canvas/GameCanvas.h"
#include "support/Harness.h"

#include <QTest>

using namespace Qt::StringLiterals;

class CanvasTest : public Harness {
public:
    template<class T> T *Make(const QByteArray &qml)
    {
        QQmlComponent component(&engine);
        component.setData("import QtQuick\nimport Velmina\n" + qml, {});
        auto *item = qobject_cast<T *>(component.create());
        EXPECT_TRUE(item) << component.errorString().toStdString();
        item->setParent(canvas);
        item->setParentItem(canvas->Stage());
        Frame();
        return item;
    }
    GameCanvas *canvas = GameCanvas::Open(window, templates);
};

TEST_F(CanvasTest, LocksAreCountedByKeyAndEndWithTheirOwner)
{
    auto *locks = canvas->Locks();
    Manager owner;
    InputLock first = locks->Lock(u"a"_s, &owner);
    locks->Lock(u"a"_s, &owner);
    locks->Unlock(u"b"_s);
    first.Release();
    first.Release();
    EXPECT_TRUE(locks->Locked()) << "two locks need two releases, and a handle gives back only its own";
    locks->Unlock(u"a"_s);
    EXPECT_FALSE(locks->Locked());

    auto *shortLived = new Manager;
    locks->Lock(u"a"_s, shortLived);
    shortLived->Destroy();
    Frame();
    EXPECT_FALSE(locks->Locked());
}

TEST_F(CanvasTest, AButtonTapsAtOnceAndClicksAfterItsAnimation)
{
    auto *box = Make<QQuickItem>("Item { width: 400; height: 200; AnimatedButton { objectName: 'one'; width: 200; height: 200 }"
                                 "AnimatedButton { objectName: 'two'; x: 200; width: 200; height: 200 } }");
    auto *one = static_cast<AnimatedButton *>(Find(u"one"_s)), *two = static_cast<AnimatedButton *>(Find(u"two"_s));
    ASSERT_TRUE(box && one && two);
    QStringList log;
    one->OnTap.Add(nullptr, [&] { log << u"tap"_s; });
    one->OnClick.Add(nullptr, [&] { log << (canvas->Locks()->Locked() ? u"click under lock"_s : u"click"_s); });
    two->OnTap.Add(nullptr, [&] { log << u"other"_s; });
    Click(one);
    Frame();
    Click(two);
    EXPECT_EQ(log, (QStringList{u"tap"_s}));
    Step(.3);
    Click(two);
    EXPECT_EQ(log, (QStringList{u"tap"_s, u"click"_s, u"other"_s}));
    Step(.3);

    // However it ends in the middle of its animation, it gives the input back and never clicks.
    using Ending = std::function<void()>;
    for (const Ending &ending :
         {Ending([&] { one->setEnabled(false); }), Ending([&] { box->setVisible(false); }), Ending([&] { one->Destroy(); })}) {
        box->setVisible(true);
        one->setEnabled(true);
        log.clear();
        Frame();
        Click(one);
        EXPECT_TRUE(canvas->Locks()->Locked());
        ending();
        Frame();
        EXPECT_FALSE(canvas->Locks()->Locked());
        Step(.3);
        EXPECT_EQ(log, (QStringList{u"tap"_s}));
    }
}

TEST_F(CanvasTest, AViewComesAndGoesAndTakesInputOnlyWhenFullyThere)
{
    auto *view =
        Make<AnimatedView>("AnimatedView { width: 300; height: 300; AnimatedButton { objectName: 'inside'; anchors.fill: parent } }");
    QStringList log;
    view->OnShown.Add(nullptr, [&] { log << u"shown"_s; });
    view->OnHidden.Add(nullptr, [&] { log << u"hidden"_s; });
    static_cast<AnimatedButton *>(Find(u"inside"_s))->OnTap.Add(nullptr, [&] { log << u"tap"_s; });
    Click(u"inside"_s);
    EXPECT_GT(view->Visibility(), 0);
    EXPECT_LT(view->Visibility(), 1);
    Step(.4);
    EXPECT_TRUE(view->BlocksTouches());
    Click(u"inside"_s);
    Step(.3);
    view->Hide();
    Frame();
    EXPECT_FALSE(view->BlocksTouches());
    view->Show(); // turned round on its way
    Step(.4);
    view->Hide(false);
    EXPECT_FALSE(view->isVisible());
    view->Show(false);
    EXPECT_TRUE(view->BlocksTouches());
    EXPECT_EQ(log, (QStringList{u"shown"_s, u"tap"_s, u"shown"_s, u"hidden"_s, u"shown"_s}));
}

TEST_F(CanvasTest, KeepsContentInTheMiddleOfTheSafeArea)
{
    auto *area = Make<QQuickItem>("CanvasSafeArea {}");
    const auto rect = [&] { return QRectF(area->position(), area->size()); };
    EXPECT_EQ(rect(), QRectF(0, 0, 750, 1334));
    canvas->SetSafeArea({0, 100, 750, 1184}); // 100 free below, 50 above
    EXPECT_EQ(rect(), QRectF(0, 50, 750, 1184));
    canvas->SetSafeArea({});
    window.resize(1000, 1334);
    Frame();
    EXPECT_EQ(rect(), QRectF(125, 0, 750, 1334));
    EXPECT_EQ(canvas->Stage()->width(), 1000);
    window.resize(375, 800);
    Frame();
    EXPECT_EQ(canvas->size(), QSizeF(750, 1600));
    EXPECT_EQ((EdgeInsets{1, 2, 3, 4.5}.ToString()), u"Top:1, Left:2 Bottom:3 Right:4.5"_s);
}

TEST_F(CanvasTest, AnEditEndsBeforeTheTapThatEndedIt)
{
    Make<QQuickItem>("Item { width: 700; height: 200; property string log; TextInput { objectName: 'field'; width: 300; height: 200; "
                     "onActiveFocusChanged: if (!activeFocus) parent.log += 'end ' }"
                     "AnimatedButton { x: 300; objectName: 'send'; width: 300; height: 200; onTapped: parent.log += 'tap' } }");
    Click(u"field"_s);
    EXPECT_TRUE(Find(u"field"_s)->hasActiveFocus());
    Click(u"send"_s);
    EXPECT_EQ(Find(u"field"_s)->parentItem()->property("log"), u"end tap"_s);
}
