#include "engine/robot/Robot.h"

#include "engine/core/AppEvents.h"
#include "engine/core/FrameLoop.h"
#include "engine/services/StandIns.h"

#include <QCoreApplication>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QJsonArray>
#include <QJsonDocument>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QSocketNotifier>
#include <functional>
#include <iostream>
#include <unistd.h>

using namespace Qt::StringLiterals;

namespace {
// From the one drawn last, which is on top, to the first.
QList<QQuickItem *> FromTheTop(const QQuickItem *item)
{
    QList<QQuickItem *> children = item->childItems();
    std::reverse(children.begin(), children.end());
    std::stable_sort(children.begin(), children.end(), [](QQuickItem *a, QQuickItem *b) { return a->z() > b->z(); });
    return children;
}

bool Shown(const QQuickItem *item) { return item->isVisible() && item->opacity() > .05; }

// The part of the item that can be seen, in the window's coordinates.
QRectF Seen(const QQuickItem *item)
{
    QRectF rect = item->mapRectToScene({0, 0, item->width(), item->height()}) & QRectF(QPointF(), QSizeF(item->window()->size()));
    for (const QQuickItem *above = item->parentItem(); above; above = above->parentItem())
        if (above->clip()) rect &= above->mapRectToScene({0, 0, above->width(), above->height()});
    return rect;
}

QString TextOf(const QQuickItem *item)
{
    for (const char *kind : {"QQuickText", "QQuickTextInput", "QQuickTextEdit"})
        if (item->inherits(kind)) return item->property("text").toString();
    return {};
}

QQuickItem *Search(QQuickItem *in, const std::function<bool(QQuickItem *)> &fits)
{
    if (!Shown(in)) return nullptr;
    for (QQuickItem *child : FromTheTop(in))
        if (auto *found = Search(child, fits)) return found;
    return fits(in) && !Seen(in).isEmpty() ? in : nullptr;
}

bool TakesTouches(const QQuickItem *item)
{
    if (!item->isEnabled()) return false;
    if (item->acceptedMouseButtons() & Qt::LeftButton) return true;
    const auto parts = item->children();
    return std::any_of(parts.begin(), parts.end(), [](QObject *part) { return part->inherits("QQuickPointerHandler"); });
}

// What a finger at this point would reach first.
QQuickItem *Under(QQuickItem *item, const QPointF &point)
{
    if (!item->isVisible() || !item->isEnabled()) return nullptr;
    const bool inside = item->contains(item->mapFromScene(point));
    if (item->clip() && !inside) return nullptr;
    for (QQuickItem *child : FromTheTop(item))
        if (auto *found = Under(child, point)) return found;
    return inside && TakesTouches(item) ? item : nullptr;
}

QString NameOf(const QQuickItem *item) { return QString::fromLatin1(item->metaObject()->className()) + u' ' + item->objectName(); }

// Empty when a touch at this point is one on the item: on itself, on the button that it belongs to, or on an area laid over it.
QString Obstacle(QQuickItem *item, const QPointF &point)
{
    QQuickItem *under = Under(item->window()->contentItem(), point);
    if (!under) return u"nothing there takes a tap"_s;
    if (under->inherits("InputShield")) return u"the input is locked or something lies above"_s;
    if (under == item || under->isAncestorOf(item) || item->isAncestorOf(under) || under->parentItem()->isAncestorOf(item)) return {};
    return u"covered by "_s + NameOf(under);
}
} // namespace

void Robot::Listen(QQuickWindow &window)
{
    if (QCoreApplication::arguments().contains(u"--robot"_s)) new Robot(window);
}

Robot::Robot(QQuickWindow &w) : QObject(&w), window(w)
{
    auto *notifier = new QSocketNotifier(STDIN_FILENO, QSocketNotifier::Read, this);
    connect(notifier, &QSocketNotifier::activated, this, &Robot::Read);
    connect(
        &window, &QQuickWindow::frameSwapped, this,
        [this] {
            if (pictures++) longest = std::max(longest, sincePicture.elapsed());
            sincePicture.start();
        },
        Qt::QueuedConnection);
}

void Robot::Read()
{
    char bytes[4096];
    const ssize_t count = read(STDIN_FILENO, bytes, sizeof bytes);
    if (count <= 0) return QCoreApplication::quit(); // nobody plays any more
    input.append(bytes, count);
    for (qsizetype end; (end = input.indexOf('\n')) >= 0; input.remove(0, end + 1)) {
        const QJsonObject answer = Do(QJsonDocument::fromJson(input.left(end)).object());
        std::cout << "robot " << QJsonDocument(answer).toJson(QJsonDocument::Compact).constData() << std::endl;
    }
}

QJsonObject Robot::Do(const QJsonObject &command)
{
    const QString what = command["do"].toString();
    if (what == "find"_L1) return Find(command["what"].toString());
    if (what == "press"_L1)
        Touch(QEvent::MouseButtonPress, command);
    else if (what == "move"_L1)
        Touch(QEvent::MouseMove, command);
    else if (what == "release"_L1)
        Touch(QEvent::MouseButtonRelease, command);
    else if (what == "type"_L1) {
        QObject *focus = QGuiApplication::focusObject();
        if (!focus || !window.activeFocusItem() || !(window.activeFocusItem()->flags() & QQuickItem::ItemAcceptsInputMethod))
            return {{"ok", false}, {"why", "no text field has the focus"}};
        QInputMethodEvent typed;
        typed.setCommitString(command["text"].toString());
        QCoreApplication::sendEvent(window.activeFocusItem(), &typed);
    } else if (what == "key"_L1) {
        const int key = command["key"] == "enter"_L1 ? Qt::Key_Return : Qt::Key_Escape;
        for (const auto type : {QEvent::KeyPress, QEvent::KeyRelease}) {
            QKeyEvent event(type, key, Qt::NoModifier);
            QCoreApplication::sendEvent(&window, &event);
        }
    } else if (what == "grab"_L1) {
        return {{"ok", window.grabWindow().save(command["file"].toString())}};
    } else if (what == "open"_L1) {
        if (!OpenPage || !OpenPage(command["page"].toString())) return {{"ok", false}, {"why", "this build has no such page"}};
    } else if (what == "size"_L1) {
        window.resize(command["width"].toInt(), command["height"].toInt());
    } else if (what == "texts"_L1) {
        QJsonArray texts;
        Search(window.contentItem(), [&](QQuickItem *item) {
            if (const QString text = TextOf(item); !text.isEmpty() && !Seen(item).isEmpty()) texts.prepend(text);
            return false;
        });
        return {{"ok", true}, {"texts", texts}};
    } else if (what == "touches"_L1) {
        QJsonArray touches;
        Search(window.contentItem(), [&](QQuickItem *item) {
            const QPointF middle = Seen(item).center();
            if (Seen(item).isEmpty() || item->inherits("InputShield") || Under(window.contentItem(), middle) != item) return false;
            const QQuickItem *label = Search(item, [](QQuickItem *i) { return !TextOf(i).isEmpty(); });
            touches.prepend(
                QJsonObject{{"name", NameOf(item)}, {"text", label ? TextOf(label) : QString()}, {"x", middle.x()}, {"y", middle.y()}});
            return false;
        });
        return {{"ok", true}, {"touches", touches}};
    } else if (what == "value"_L1) { // what a template would read: its text, with a property `value`
        QQmlEngine *engine = qmlEngine(window.contentItem()->childItems().value(0));
        if (!engine) return {{"ok", false}, {"why", "no template yet"}};
        QQmlComponent component(engine);
        component.setData(command["of"].toString().toUtf8(), {});
        const std::unique_ptr<QObject> holder(component.create());
        if (!holder) return {{"ok", false}, {"why", component.errorString()}};
        return {{"ok", true}, {"value", QJsonValue::fromVariant(holder->property("value"))}};
    } else if (what == "pictures"_L1) {
        return {{"ok", true}, {"count", std::exchange(pictures, 0)}, {"longest", std::exchange(longest, 0)}};
    } else if (what == "pause"_L1 || what == "resume"_L1) {
        AppEvents::Get().SetPaused(what == "pause"_L1);
    } else if (what == "device"_L1) {
        const QString wrong = StandIn::Choose(command["words"].toVariant().toStringList());
        if (!wrong.isEmpty()) return {{"ok", false}, {"why", wrong}};
    } else if (what == "quit"_L1) {
        AppEvents::Get().Quit();
    } else {
        return {{"ok", false}, {"why", "no such command"}};
    }
    return {{"ok", true}};
}

QJsonObject Robot::Find(const QString &what) const
{
    QQuickItem *item = nullptr;
    if (what.startsWith(u'#')) {
        item = Search(window.contentItem(),
                      [name = what.mid(1)](QQuickItem *i) { return i->objectName() == name || i->objectName() == name + "(Clone)"_L1; });
    } else {
        item = Search(window.contentItem(), [&](QQuickItem *i) { return TextOf(i) == what; });
        // A line that the look broke is still the same text.
        if (!item)
            item =
                Search(window.contentItem(), [&](QQuickItem *i) { return TextOf(i).remove(u'\n').contains(QString(what).remove(u'\n')); });
    }
    if (!item) return {{"ok", false}, {"why", "not on the screen"}};
    const QPointF middle = Seen(item).center();
    return {{"ok", true}, {"x", middle.x()}, {"y", middle.y()}, {"blocked", Obstacle(item, middle)}};
}

void Robot::Touch(QEvent::Type type, const QJsonObject &command)
{
    if (!window.isActive()) window.requestActivate(); // without a window manager nobody else does
    const QPointF at(command["x"].toDouble(), command["y"].toDouble());
    const bool moving = type == QEvent::MouseMove, up = type == QEvent::MouseButtonRelease;
    QMouseEvent event(type, at, at, window.mapToGlobal(at), moving ? Qt::NoButton : Qt::LeftButton, up ? Qt::NoButton : Qt::LeftButton,
                      Qt::NoModifier);
    event.setTimestamp(quint64(FrameLoop::Get().RealTime() * 1000)); // lists measure the speed of a swipe with it
    QCoreApplication::sendEvent(&window, &event);
}

#include "moc_Robot.cpp"
