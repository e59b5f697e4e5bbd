/*
 * Turns a piece of QML text into an item on the canvas of a game test, so that a widget can be
 * tried by itself.
 */
#pragma once
// Parts of screens, by themselves on the canvas.
#include "shell/GameTest.h"

#include <QQmlComponent>

class WidgetsTest : public GameTest {
public:
    // Text that does not compile fails the test with QML's own message and gives null. The item
    // gets two parents: the first places it in the scene, the second has the canvas delete it.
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
