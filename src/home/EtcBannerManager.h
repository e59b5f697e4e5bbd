#pragma once
// The banners below the Other menu: the campaigns of the last visit at home, then a table of its own.
#include "engine/core/Objects.h"
#include "home/BannerData.h"

#include <QStringList>

namespace Drov {
class EtcBannerManager : public GameItem, public Instanced<EtcBannerManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList pictures MEMBER pictures NOTIFY changed)
public:
    explicit EtcBannerManager(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}
    void Init();
    Q_INVOKABLE void press(int banner);

signals:
    void changed();

private:
    QStringList pictures, pages, addresses; // pages open in the game, addresses in the browser
};
} // namespace Drov
