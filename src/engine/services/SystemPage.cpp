#include "engine/services/SystemPage.h"

#include <QQuickWindow>

void SystemPage::itemChange(ItemChange change, const ItemChangeData &data)
{
    GameItem::itemChange(change, data);
    if (change == ItemSceneChange && data.window) data.window->installEventFilter(this); // the last one is asked first
}

bool SystemPage::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() == QEvent::KeyPress && !ended) {
        const int key = static_cast<QKeyEvent *>(event)->key();
        if (key == Qt::Key_Escape || key == Qt::Key_Back) {
            Cancel();
            return true;
        }
    }
    return GameItem::eventFilter(watched, event);
}

#include "moc_SystemPage.cpp"
