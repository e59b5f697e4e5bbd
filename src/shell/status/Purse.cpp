/*
 * Turns the balances in PlayerDataManager::CurrentInGameMoney into short strings for QML. The
 * properties go through Balance and Text at each read and keep no copy, so one changed signal
 * after a currency update refreshes all four.
 */
#include "shell/status/Purse.h"

#include "common/Etc.h"
#include "net/PlayerDataManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::InGameMoney;

Purse::Purse()
{
    PlayerDataManager::CurrentInGameMoney.OnCurrencyUpdated.Add(this, [this](InGameMoney) { emit changed(); });
}

int Purse::Balance(InGameMoney money)
{
    const auto &balances = PlayerDataManager::CurrentInGameMoney;
    switch (money) {
    case InGameMoney::Ring:
        return balances.Ring;
    case InGameMoney::Chain:
        return balances.Chain;
    case InGameMoney::FreeLove:
        return balances.FreeLove;
    case InGameMoney::PaidLove:
        return balances.PaidLove;
    case InGameMoney::None:
        break;
    }
    // None ends here, as would a value outside the enum. Text makes a dash of anything negative,
    // while 0 goes to the number formatter.
    return -1;
}

QString Purse::Text(int amount) { return amount < 0 ? u"–"_s : Etc::NumberTo9999Plus(amount); }

QString Purse::Art(InGameMoney money)
{
    static const QHash<InGameMoney, QString> names{{InGameMoney::Ring, u"UI/currency_ring"_s},
                                                   {InGameMoney::Chain, u"UI/currency_chain"_s},
                                                   {InGameMoney::FreeLove, u"UI/currency_free_love"_s},
                                                   {InGameMoney::PaidLove, u"UI/currency_paid_love"_s}};
    // Money without a picture, such as None, gives an empty string.
    return names.value(money);
}
} // namespace Drov

#include "moc_Purse.cpp"
