#include "engine/canvas/AnimatedButton.h"
#include "engine/canvas/AnimatedView.h"
#include "engine/canvas/GameCanvas.h"
#include "engine/services/Device.h"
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

    InputLock unowned = locks->Lock(u"a"_s, nullptr);
    Step(.1);
    EXPECT_TRUE(locks->Locked());
    unowned.Release();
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

TEST_F(CanvasTest, ASmallButtonReachesAsFarAsAFingerNeedsOrHalfWayToItsNeighbour)
{
    auto *box = Make<QQuickItem>(R"(Item { id: box; property string log; width: 700; height: 400
        AnimatedButton { width: 700; height: 400; onTapped: parent.log += 'card ' }
        Row { x: 100; y: 100; spacing: 20
            AnimatedButton { width: 40; height: 40; locksInput: false; clickTime: 0; onTapped: box.log += 'one ' }
            AnimatedButton { width: 40; height: 40; locksInput: false; clickTime: 0; onTapped: box.log += 'two ' } }
        TextInput { x: 100; y: 150; width: 40; height: 40 }
        AnimatedButton { x: 160; y: 150; width: 40; height: 40; enabled: false } })");
    const std::pair<QPoint, const char *> taps[] = {
        {{80, 120}, "one"},   {{74, 120}, "card"}, {{120, 80}, "one"},   {{148, 120}, "one"}, {{152, 120}, "two"}, {{222, 120}, "two"},
        {{226, 120}, "card"}, {{180, 148}, "two"}, {{180, 155}, "card"}, {{120, 143}, "one"}, {{110, 155}, ""},
    };
    for (const auto &[place, expected] : taps) {
        box->setProperty("log", QString());
        QTest::mouseClick(&window, Qt::LeftButton, {}, box->mapToScene(place).toPoint());
        Step(.3);
        EXPECT_EQ(box->property("log").toString().trimmed(), expected) << place.x() << ' ' << place.y();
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

TEST_F(CanvasTest, APanelThatWentWithItsScreenLeavesNothingBehind)
{
    auto *screen = Make<QQuickItem>("Item { width: 300; height: 300; AnimatedButton { objectName: 'below'; anchors.fill: parent }"
                                    "AnimatedView { objectName: 'panel'; anchors.fill: parent; visible: false; showOnEnable: false } }");
    auto *panel = screen->findChild<AnimatedView *>(u"panel"_s);
    int hidden = 0, taps = 0;
    panel->OnHidden.Add(nullptr, [&] { ++hidden; });
    static_cast<AnimatedButton *>(Find(u"below"_s))->OnTap.Add(nullptr, [&] { ++taps; });
    for (const double after : {.1, .5}) { // on its way, and there
        panel->Show();
        Step(after);
        screen->setVisible(false);
        Frame();
        screen->setVisible(true);
        Step(.5);
        EXPECT_EQ(panel->Visibility(), 0);
        Click(u"below"_s);
        Step(.3);
    }
    EXPECT_EQ(hidden, 2);
    EXPECT_EQ(taps, 2);
    panel->Show();
    Step(.5);
    EXPECT_TRUE(panel->BlocksTouches());
}

TEST_F(CanvasTest, KeysGoNoFurtherThanTouches)
{
    auto *screen =
        Make<QQuickItem>("Item { anchors.fill: parent; property alias dialog: dialog; property int sent: 0\n"
                         "TextInput { objectName: 'field'; width: 300; height: 60; onAccepted: ++parent.sent }\n"
                         "TextInput { objectName: 'other'; y: 100; width: 300; height: 60 }\n"
                         "AnimatedView { id: dialog; anchors.fill: parent; visible: false; InputShield { anchors.fill: parent }\n"
                         "TextInput { objectName: 'inside'; y: 300; width: 300; height: 60 } } }");
    auto *dialog = screen->property("dialog").value<AnimatedView *>();
    const auto text = [&](const char *field) {
        return screen->findChild<QQuickItem *>(QLatin1StringView(field))->property("text").toString();
    };
    const auto focus = [&] { return window.activeFocusItem() ? window.activeFocusItem()->objectName() : QString(); };
    Click(u"field"_s);
    QTest::keyClick(&window, 'a');

    dialog->Show();
    QTest::keyClick(&window, 'b'); // before the next frame already
    QTest::keyClick(&window, Qt::Key_Return);
    screen->findChild<QQuickItem *>(u"field"_s)->forceActiveFocus(); // a reply that comes late wants to go on there
    Step(.5);
    QTest::keyClick(&window, Qt::Key_Return);
    Click(u"inside"_s);
    QTest::keyClick(&window, 'c');
    EXPECT_EQ(text("field") + text("inside"), u"ac"_s);
    EXPECT_EQ(screen->property("sent"), 0);

    dialog->Hide();
    Step(.5);
    EXPECT_EQ(focus(), u"field"_s) << "she goes on where she was";
    dialog->Show();
    Step(.5);
    dialog->Hide(false);
    Click(u"other"_s);
    Step(.1);
    EXPECT_EQ(focus(), u"other"_s) << "unless she has gone elsewhere";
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
    Device::Get().System->Insets.Set({0, 50, 0, 30}); // the device tells it, also after the window has changed
    EXPECT_EQ(rect(), QRectF(0, 100, 750, 1440));
    window.resize(375, 700); // too short for all beside the bars: everything gets smaller, no screen loses its last row
    Frame();
    EXPECT_NEAR(area->width(), 750, 1e-6);
    EXPECT_NEAR(area->height(), 1334, 1e-6);
    EXPECT_NEAR(area->y(), 50 / canvas->scale(), 1e-6);
    Device::Get().System->Insets.Set({});
    EXPECT_EQ(rect(), QRectF(0, 0, 750, 1400));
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

TEST_F(CanvasTest, TheButtonThatSendsTheFieldDoesNotEndTheEdit)
{
    Make<QQuickItem>("Item { width: 700; height: 200; property int taps; TextInput { objectName: 'field'; width: 300; height: 200; "
                     "property Item sendButton: send } "
                     "AnimatedButton { id: send; x: 300; objectName: 'send'; width: 300; height: 200; onTapped: ++parent.taps } }");
    Click(u"field"_s);
    Click(u"send"_s);
    EXPECT_EQ(Find(u"field"_s)->parentItem()->property("taps"), 1);
    EXPECT_TRUE(Find(u"field"_s)->hasActiveFocus());
}
