#include "engine/canvas/InputShield.h"

InputShield::InputShield(QQuickItem *parent) : QQuickItem(parent)
{
    setAcceptedMouseButtons(Qt::AllButtons);
    setAcceptTouchEvents(true);
    setAcceptHoverEvents(true);
    all.push_back(this);
}

InputShield::~InputShield() { std::erase(all, this); }

static QList<const QQuickItem *> WayTo(const QQuickItem *item)
{
    QList<const QQuickItem *> way;
    for (; item; item = item->parentItem()) way.prepend(item);
    return way;
}

static bool LiesAbove(const QQuickItem *one, const QQuickItem *other)
{
    const auto a = WayTo(one), b = WayTo(other);
    qsizetype fork = 0;
    while (fork < a.size() && fork < b.size() && a[fork] == b[fork]) ++fork;
    if (fork == 0 || fork == a.size()) return false;
    if (fork == b.size()) return a[fork]->z() >= 0;
    if (a[fork]->z() != b[fork]->z()) return a[fork]->z() > b[fork]->z();
    const auto siblings = a[fork - 1]->childItems(); // the later one is drawn above
    return siblings.indexOf(a[fork]) > siblings.indexOf(b[fork]);
}

bool InputShield::Covers(const QQuickItem *item)
{
    const QPointF middle = item->mapToScene({item->width() / 2, item->height() / 2});
    return std::ranges::any_of(all, [&](const InputShield *shield) {
        return shield->Keys && shield->isVisible() && shield->isEnabled() && shield->contains(shield->mapFromScene(middle)) &&
               LiesAbove(shield, item);
    });
}

#include "moc_InputShield.cpp"
