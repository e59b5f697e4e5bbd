#pragma once
// Which pieces of the picture the moving things cover: what is drawn for every picture needs no more than that. Two, where
// he and his pet are well apart.
#include <QPointer>
#include <QRectF>
#include <QVector3D>

#include <array>
#include <vector>

class MovingPart {
public:
    // Everything below `top`, except what a node named "again" holds: that is there only to hide what is behind it.
    void Look(QObject *top);
    // In points of a picture of this size, in steps: each new size costs a new texture. They never overlap.
    using Parts = std::array<QRectF, 2>;
    Parts Of(QSizeF picture);

private:
    struct Thing {
        QPointer<QObject> model;
        std::vector<QObject *> nodes;
        QVector3D low, high;
        bool known = false;
    };
    std::vector<Thing> things;
    Parts parts;
};
