#pragma once
// Gives the label around it its wording from the text tables; what it says itself is the wording without them.
#include "common/Etc.h"

#include <QQuickItem>

namespace Drov {
class LoadTextAtRuntime : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QQuickItem *text MEMBER text) // another label than that
    Q_PROPERTY(bool addSpaceBetweenChar MEMBER addSpaceBetweenChar)
public:
    explicit LoadTextAtRuntime(QQuickItem *parent = nullptr) : QQuickItem(parent) {}

protected:
    void componentComplete() override
    {
        QQuickItem::componentComplete();
        QQuickItem *label = text ? text : parentItem();
        const QVariant words = label ? label->property("text") : QVariant();
        if (words.typeId() != QMetaType::QString) return; // no label
        const QString itself = words.toString();
        label->setProperty("text", Etc::FillTextByKey(key, itself, true, addSpaceBetweenChar));
    }

private:
    QString key;
    QQuickItem *text = nullptr;
    bool addSpaceBetweenChar = false;
};
} // namespace Drov
