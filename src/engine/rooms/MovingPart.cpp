#include "engine/rooms/MovingPart.h"

#include "engine/rooms/RoomStage.h"

#include <QMatrix4x4>
#include <QMetaProperty>
#include <QtMath>

#include <algorithm>
#include <limits>

void MovingPart::Look(QObject *top)
{
    things.clear();
    const auto below = top->findChildren<QObject *>();
    for (QObject *model : below) {
        if (!model->inherits("QQuick3DModel")) continue;
        Thing thing{model};
        bool again = false;
        for (QObject *node = model; node && node != top; node = node->parent()) {
            again |= node->objectName() == QLatin1StringView("again");
            if (node->metaObject()->indexOfProperty("visible") >= 0) thing.nodes.push_back(node);
        }
        if (!again) things.push_back(std::move(thing));
    }
}

static QVector3D Corner(const QVariant &bounds, const char *name)
{
    const QMetaObject *type = bounds.metaType().metaObject();
    const int index = type ? type->indexOfProperty(name) : -1;
    return index < 0 ? QVector3D() : type->property(index).readOnGadget(bounds.constData()).value<QVector3D>();
}

// A little more than needed, and the size of before where that does.
static QRectF InSteps(const QRectF &needed, const QRectF &before, QSizeF picture)
{
    static constexpr double Step = 40;
    if (needed.isEmpty()) return {};
    const auto size = [](double exact, double all, double now) {
        const double next = std::min(all, std::ceil((exact + 4) / Step) * Step);
        return now >= next && now <= next + 2 * Step ? now : next;
    };
    const double left = std::max(0., std::floor(needed.left()) - 2), top = std::max(0., std::floor(needed.top()) - 2);
    const double width = size(std::min(needed.right(), picture.width()) - left, picture.width(), before.width());
    const double height = size(std::min(needed.bottom(), picture.height()) - top, picture.height(), before.height());
    return {std::min(left, picture.width() - width), std::min(top, picture.height() - height), width, height};
}

MovingPart::Parts MovingPart::Of(QSizeF picture)
{
    static constexpr float Near = 5;
    const float width = float(picture.width()), height = float(picture.height());
    const auto &stage = RoomStage::Get();
    const float unit = height / 2 / std::tan(qDegreesToRadians(stage.fieldOfView) / 2);
    QMatrix4x4 view;
    view.rotate(stage.pitch, 1, 0, 0);
    view.rotate(stage.yaw, 0, 1, 0);
    view.translate(-stage.eye);

    std::vector<QRectF> covered;
    for (Thing &thing : things) {
        if (!thing.model) continue;
        const auto visible = [](QObject *node) { return node->property("visible").toBool(); };
        if (!std::all_of(thing.nodes.begin(), thing.nodes.end(), visible)) continue;
        if (!thing.known) { // a model has its bounds after the first picture
            const QVariant bounds = thing.model->property("bounds");
            thing.low = Corner(bounds, "minimum");
            thing.high = Corner(bounds, "maximum");
            thing.known = thing.low != thing.high;
            if (!thing.known) return parts = {QRectF(QPointF(), picture)};
        }
        const QMatrix4x4 place = view * thing.model->property("sceneTransform").value<QMatrix4x4>();
        constexpr float Far = std::numeric_limits<float>::max();
        float l = Far, t = Far, r = -Far, b = -Far;
        int behind = 0;
        for (int i = 0; i < 8; ++i) {
            const QVector3D corner = place.map(QVector3D(i & 1 ? thing.high.x() : thing.low.x(), i & 2 ? thing.high.y() : thing.low.y(),
                                                         i & 4 ? thing.high.z() : thing.low.z()));
            behind += -corner.z() < Near;
            const float scale = unit / std::max(Near, -corner.z()), x = width / 2 + corner.x() * scale, y = height / 2 - corner.y() * scale;
            l = std::min(l, x), r = std::max(r, x), t = std::min(t, y), b = std::max(b, y);
        }
        if (behind == 8 || r < 0 || l > width || b < 0 || t > height) continue;
        covered.emplace_back(QPointF(double(l), double(t)), QPointF(double(r), double(b)));
    }
    // A gap from top to bottom parts them.
    std::sort(covered.begin(), covered.end(), [](const QRectF &a, const QRectF &b) { return a.left() < b.left(); });
    QRectF all, first, second;
    for (const QRectF &one : covered) {
        if (!all.isEmpty() && one.left() > all.right() && second.isEmpty()) first = all;
        if (!first.isEmpty()) second |= one;
        all |= one;
    }
    if (!second.isEmpty()) {
        for (const Parts &before : {parts, Parts()}) {
            const Parts two{InSteps(first, before[0], picture), InSteps(second, before[1], picture)};
            if (!two[0].intersects(two[1])) return parts = two;
        }
    }
    return parts = {InSteps(all, parts[0], picture)};
}
