#pragma once
// How many messages she can still send. The server tells a count and its time; the clock runs on from there.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "masterdata/MasterData.h"

namespace Drov {
class ChatStaminaModel : public Manager {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool unlimited READ IsUnlimited NOTIFY valueChanged)
    Q_PROPERTY(bool closed READ IsClosed NOTIFY valueChanged) // nothing left to send
    Q_PROPERTY(bool full READ IsMax NOTIFY valueChanged)
    Q_PROPERTY(QString count READ CountText NOTIFY valueChanged) // 3/10
    Q_PROPERTY(QString next READ NextText NOTIFY valueChanged)   // 04:49
    Q_PROPERTY(double fill READ Fill NOTIFY valueChanged)        // 0..1
public:
    using Manager::Manager;

    bool IsKnown() const { return isKnown; } // the server has told
    bool IsClosed() const { return isKnown && !CanSend(); }
    bool IsUnlimited() const { return isUnlimited; }
    int CurrentValue() const { return currentValue; }
    int MaxValue() const { return limits.chats_limits; }
    int64_t LastRecoveryTime() const { return lastRecoveryTime; } // Unix seconds
    int RecoverySeconds() const { return limits.cool_down_time; }
    int NextRecoverySeconds() const { return nextRecoverySeconds; }
    int FreeRecoveryCount() const { return freeRecoveryCount; }
    int MaxFreeRecoveryCount() const { return maxFreeRecoveryCount; }
    bool CanSend() const { return isUnlimited || currentValue > 0; }
    bool CanFreeRecovery() const { return freeRecoveryCount < maxFreeRecoveryCount; }

    // Without a row of limits nothing is known, and nothing can be sent.
    void Set(const Mst_subscriptions *row, int64_t lastRecoveryTime, int lastRecoveryValue);
    void Consume(const Mst_subscriptions *row); // one message went out
    void SetRecoveryCount(int count, int64_t lastResetDateTime);

    bool IsMax() const { return currentValue >= MaxValue(); }
    QString CountText() const;
    QString NextText() const;
    double Fill() const;

    Event<> OnValueChanged, OnFreeRecoveryCountValueChanged;

signals:
    void valueChanged();

protected:
    void OnUpdate() override { UpdateValue(false); }

private:
    void UpdateValue(bool forceNotifyValueChanged);

    Mst_subscriptions limits{};
    bool isKnown = false, isUnlimited = false;
    int64_t lastRecoveryTime = 0;
    int lastRecoveryValue = 0;
    int currentValue = 0, nextRecoverySeconds = 0;
    int freeRecoveryCount = 0, maxFreeRecoveryCount = 0;
};
} // namespace Drov
