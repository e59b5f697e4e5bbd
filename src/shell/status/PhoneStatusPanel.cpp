#include "shell/status/PhoneStatusPanel.h"

#include "engine/core/FrameLoop.h"
#include "engine/services/Device.h"
#include "net/TimeManager.h"

namespace Drov {
void PhoneStatusPanel::OnEnable()
{
    GameItem::OnEnable();
    Start([this]() -> Task {
        while (true) {
            Tick();
            co_await Seconds(1);
        }
    });
}

void PhoneStatusPanel::Tick()
{
    const auto &system = *Device::Get().System;
    const QString now = TimeManager::Now().toString(QStringLiteral("HH:mm"));
    const qreal gauge = std::clamp<qreal>(system.BatteryLevel(), 0, 1);
    const bool charging = system.IsCharging();
    if (now == clockText && gauge == batteryGauge && charging == batteryCharging) return;
    clockText = now;
    batteryGauge = gauge;
    batteryCharging = charging;
    emit ticked();
}
} // namespace Drov

#include "moc_PhoneStatusPanel.cpp"
