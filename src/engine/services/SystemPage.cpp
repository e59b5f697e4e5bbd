/*
 * Filters the events of the window that a page lies in, so that Escape and the back key reach
 * GoBack instead of the game.
 */
#include "engine/services/SystemPage.h"

#include "engine/services/Device.h"

#include <QQuickWindow>

QString SystemPage::Say(const QString &key) { return Device::Get().Text(key); }

void SystemPage::itemChange(ItemChange change, const ItemChangeData &data)
{
    GameItem::itemChange(change, data);
    if (change == ItemSceneChange && data.window) data.window->installEventFilter(this); // the last one is asked first
}

bool SystemPage::eventFilter(QObject *watched, QEvent *event)
{
    const int key = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent *>(event)->key() : 0;
    if (key != Qt::Key_Escape && key != Qt::Key_Back) return GameItem::eventFilter(watched, event);
    // A page that has ended still swallows the key, so nothing beneath reacts to it.
    if (!ended) GoBack();
    return true;
}

#include "moc_SystemPage.cpp"
