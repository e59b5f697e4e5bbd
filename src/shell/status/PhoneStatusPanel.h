#pragma once
// The status line of a phone: the game's clock in the player's own time, and the battery.
#include "engine/core/Objects.h"

namespace Drov {
class PhoneStatusPanel : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString clockText MEMBER clockText NOTIFY ticked)
    Q_PROPERTY(qreal batteryGauge MEMBER batteryGauge NOTIFY ticked) // 0 to 1
    Q_PROPERTY(bool batteryCharging MEMBER batteryCharging NOTIFY ticked)
public:
    using GameItem::GameItem;

signals:
    void ticked();

protected:
    void OnEnable() override;

private:
    void Tick();

    QString clockText;
    qreal batteryGauge = 0;
    bool batteryCharging = false;
};
} // namespace Drov
