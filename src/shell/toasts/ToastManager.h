#pragma once
// Words of the short system toasts ("copied"), by the keys of the labels below it.
#include "engine/core/Objects.h"

#include <vector>

namespace Drov {
class ToastManager : public GameItem, public Instanced<ToastManager> {
    Q_OBJECT
    QML_ELEMENT
public:
    struct Toasts {
        QString key, value;
    };

    explicit ToastManager(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}
    QString GetToastValue(const QString &key) const;

protected:
    void OnStart() override;

private:
    std::vector<Toasts> mytoasts;
};
} // namespace Drov
