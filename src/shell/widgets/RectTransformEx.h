#pragma once
#include <QQuickItem>

namespace RectTransformEx {
// The middle of an item, however it is turned and scaled; on the screen, or as another item sees it.
inline QPointF CenterPosition(const QQuickItem *item, const QQuickItem *in = nullptr)
{
    return item->mapToItem(in, QPointF(item->width() / 2, item->height() / 2));
}
} // namespace RectTransformEx

namespace DrovRawImageEx {
// As high, or as wide, as `originalSize`, in the shape of its picture. Nothing happens without a picture.
inline void AdjustAspect(QQuickItem *image, const QSizeF &originalSize, bool fitY)
{
    const QSizeF picture(image->implicitWidth(), image->implicitHeight());
    if (!picture.isEmpty())
        image->setSize(picture * (fitY ? originalSize.height() / picture.height() : originalSize.width() / picture.width()));
}
} // namespace DrovRawImageEx
