#include "shell/exchange/ExchangeDialogSharedUIComponent.h"

#include "common/Etc.h"
#include "net/PlayerDataManager.h"
#include "shell/screens/Deal.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/Purse.h"

#include <limits>

using namespace Qt::StringLiterals;

namespace Drov {
bool ExchangeDialogSharedUIComponent::Posting()
{
    const auto *deal = Deal::Instance();
    return deal && deal->IsBusy();
}

void ExchangeDialogSharedUIComponent::FollowPurse()
{
    if (std::exchange(followsPurse, true)) return;
    PlayerDataManager::CurrentInGameMoney.OnCurrencyUpdated.Add(this, [this](Enums::InGameMoney) {
        if (!Posting()) emit amountChanged(); // what she has just paid is not to be taken off again
    });
}

void ExchangeDialogSharedUIComponent::Add(int number)
{
    if (Posting()) return;
    exchangeAmount = int(std::clamp<int64_t>(int64_t(exchangeAmount) + number, 0, std::numeric_limits<int>::max()));
    UpdateAmount();
    emit amountChanged();
}

void ExchangeDialogSharedUIComponent::Cancel()
{
    if (!Posting()) Hide();
}

void ExchangeDialogSharedUIComponent::OnAndroidBackButtonPressed()
{
    if (Posting()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    Cancel();
}

QVariantMap ExchangeDialogSharedUIComponent::Balance(const QString &icon, const QString &name, int before, int after, bool isPoint)
{
    const auto text = [isPoint](int amount) { return isPoint ? Etc::NumberTo200Plus(amount) : Etc::NumberTo9999Plus(amount); };
    return {{u"icon"_s, icon},
            {u"label"_s, name},
            {u"before"_s, text(before)},
            {u"after"_s, text(after)},
            {u"change"_s, int(after > before) - int(after < before)}};
}

QVariantMap ExchangeDialogSharedUIComponent::LoveBalance(Enums::InGameMoney love, int after)
{
    return Balance(Purse::Art(love), love == Enums::InGameMoney::FreeLove ? TextHolder::FreeLoveText : TextHolder::PaidLoveText,
                   Purse::Balance(love), after);
}
} // namespace Drov

#include "moc_ExchangeDialogSharedUIComponent.cpp"
