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

QRectF MovingPart::Of(QSizeF picture)
{
    static constexpr float Near = 5, Step = 60;
    const float width = float(picture.width()), height = float(picture.height());
    const auto &stage = RoomStage::Get();
    const float unit = height / 2 / std::tan(qDegreesToRadians(stage.fieldOfView) / 2);
    QMatrix4x4 view;
    view.rotate(stage.pitch, 1, 0, 0);
    view.rotate(stage.yaw, 0, 1, 0);
    view.translate(-stage.eye);

    float left = width, top = height, right = 0, bottom = 0;
    for (Thing &thing : things) {
        if (!thing.model) continue;
        const auto visible = [](QObject *node) { return node->property("visible").toBool(); };
        if (!std::all_of(thing.nodes.begin(), thing.nodes.end(), visible)) continue;
        if (!thing.known) { // a model has its bounds after the first picture
            const QVariant bounds = thing.model->property("bounds");
            thing.low = Corner(bounds, "minimum");
            thing.high = Corner(bounds, "maximum");
            thing.known = thing.low != thing.high;
            if (!thing.known) return part = QRectF(QPointF(), picture);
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
        left = std::min(left, l), top = std::min(top, t), right = std::max(right, r), bottom = std::max(bottom, b);
    }
    left = std::clamp(std::floor(left) - 2, 0.f, width), top = std::clamp(std::floor(top) - 2, 0.f, height);
    right = std::clamp(right, left, width), bottom = std::clamp(bottom, top, height);
    const auto size = [](float needed, float all, double now) {
        const float next = std::min(all, std::ceil((needed + 4) / Step) * Step);
        return now >= double(next) && now <= double(next + 2 * Step) ? float(now) : next;
    };
    const float w = size(right - left, width, part.width()), h = size(bottom - top, height, part.height());
    return part = QRectF(double(std::min(left, width - w)), double(std::min(top, height - h)), double(w), double(h));
}
