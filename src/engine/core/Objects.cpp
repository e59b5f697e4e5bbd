#include "engine/core/Objects.h"

#include "engine/core/FrameLoop.h"

#include <QPointer>
#include <QtQml/private/qqmldata_p.h>

void Manager::Free()
{
    FrameLoop::Get().AtEndOfFrame([self = QPointer<Manager>(this)] { delete self.data(); });
}

GameItem::~GameItem()
{
    dying = true; // the item's own destruction changes its visibility once more
}

void GameItem::Follow()
{
    if (dying || !complete) return;
    if (isVisible())
        Enable();
    else
        Disable();
}

void GameItem::componentComplete()
{
    QQuickItem::componentComplete();
    complete = true;
    Follow();
}

void GameItem::itemChange(ItemChange change, const ItemChangeData &data)
{
    QQuickItem::itemChange(change, data);
    if (change == ItemVisibleHasChanged) Follow();
}

void GameItem::DestroyBelow(QQuickItem *item)
{
    const auto children = item->childItems();
    for (QQuickItem *child : children) {
        // Not dynamic_cast: the browser's items come without type information, and it would crash on them.
        if (auto *live = qobject_cast<GameItem *>(child)) {
            live->goesWithParent = true;
            live->Destroy();
        } else {
            DestroyBelow(child);
        }
    }
}

void GameItem::OnDestroy() { DestroyBelow(this); }

void GameItem::Free()
{
    dying = true;
    setVisible(false);
    setEnabled(false);
    if (goesWithParent) return;
    FrameLoop::Get().AtEndOfFrame([self = QPointer<GameItem>(this)] {
        if (self) QQmlData::markAsDeleted(self); // or every binding below would see its parent vanish and complain
        delete self.data();
    });
}

#include "moc_Objects.cpp"
