#pragma once
// Its children always have its size: screens in the canvas, dialogs in their screen.
#include <QQuickItem>

class CanvasLayer : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit CanvasLayer(QQuickItem *parent = nullptr) : QQuickItem(parent) {}

protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override
    {
        QQuickItem::itemChange(change, data);
        if (change == ItemChildAddedChange) data.item->setSize(size());
    }
    void geometryChange(const QRectF &now, const QRectF &old) override
    {
        QQuickItem::geometryChange(now, old);
        const auto children = childItems();
        for (QQuickItem *child : children) child->setSize(now.size());
    }
};
