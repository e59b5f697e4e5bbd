#include "chat/ChatStaminaModel.h"
#include "common/Etc.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ChatRules.h"
#include "net/TimeManager.h"

#include <algorithm>

namespace Drov {
using namespace Qt::StringLiterals;

void ChatStaminaModel::Set(const Mst_subscriptions *row, int64_t time, int value)
{
    isKnown = true;
    limits = row ? *row : Mst_subscriptions{};
    isUnlimited = row && ChatRules::IsUnlimited(*row);
    lastRecoveryTime = time;
    lastRecoveryValue = row ? value : 0;
    SetUpdating(row && !isUnlimited);
    UpdateValue(true);
}

void ChatStaminaModel::Consume(const Mst_subscriptions *row)
{
    if (currentValue == MaxValue())
        Set(row, TimeManager::Unixtime(), MaxValue() - 1);
    else
        Set(row, lastRecoveryTime, lastRecoveryValue - 1);
}

void ChatStaminaModel::UpdateValue(bool forceNotifyValueChanged)
{
    const auto [count, next] = ChatRules::SendableAt(limits, lastRecoveryValue, lastRecoveryTime, TimeManager::Unixtime());
    if (!forceNotifyValueChanged && count == currentValue && next == nextRecoverySeconds) return;
    currentValue = count;
    nextRecoverySeconds = next;
    OnValueChanged();
    emit valueChanged();
}

void ChatStaminaModel::SetRecoveryCount(int count, int64_t lastResetDateTime)
{
    const auto today = ChatRules::AdRecoveriesToday(MasterDataDeserializer::Instance(), count, lastResetDateTime, TimeManager::Unixtime());
    freeRecoveryCount = today.used;
    maxFreeRecoveryCount = today.allowed;
    OnFreeRecoveryCountValueChanged();
}

QString ChatStaminaModel::CountText() const { return Etc::NumberTo99Plus(currentValue) + u'/' + Etc::NumberTo99Plus(MaxValue()); }

QString ChatStaminaModel::NextText() const
{
    if (IsMax()) return {};
    return u"%1:%2"_s.arg(std::min(nextRecoverySeconds / 60, 99), 2, 10, QChar(u'0')).arg(nextRecoverySeconds % 60, 2, 10, QChar(u'0'));
}

double ChatStaminaModel::Fill() const { return MaxValue() > 0 ? std::clamp(double(currentValue) / MaxValue(), 0., 1.) : 0; }
} // namespace Drov

#include "moc_ChatStaminaModel.cpp"
