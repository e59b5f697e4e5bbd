#pragma once
// Which piece of the picture the moving things cover: the layer that is drawn for every picture needs no more than that.
#include <QPointer>
#include <QRectF>
#include <QVector3D>

#include <vector>

class MovingPart {
public:
    // Everything below `top`, except what a node named "again" holds: that is there only to hide what is behind it.
    void Look(QObject *top);
    // In points of a picture of this size, in steps: each new size costs a new texture.
    QRectF Of(QSizeF picture);

private:
    struct Thing {
        QPointer<QObject> model;
        std::vector<QObject *> nodes;
        QVector3D low, high;
        bool known = false;
    };
    std::vector<Thing> things;
    QRectF part;
};
