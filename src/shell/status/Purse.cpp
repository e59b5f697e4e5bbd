#include "shell/status/Purse.h"

#include "common/Etc.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"
#include "shell/screens/Deal.h"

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
    return -1;
}

QString Purse::Text(int amount) { return amount < 0 ? u"–"_s : Etc::NumberTo9999Plus(amount); }

QString Purse::Art(InGameMoney money)
{
    static const QHash<InGameMoney, QString> names{{InGameMoney::Ring, u"UI/currency_ring"_s},
                                                   {InGameMoney::Chain, u"UI/currency_chain"_s},
                                                   {InGameMoney::FreeLove, u"UI/currency_free_love"_s},
                                                   {InGameMoney::PaidLove, u"UI/currency_paid_love"_s}};
    return names.value(money);
}

void Purse::Recount()
{
    static TaskHandle counting;
    counting.Stop();
    counting = PlayerDataManager::Instance()->Start([]() -> Task {
        const auto paying = [] { return Deal::Instance() && Deal::Instance()->IsBusy(); };
        for (int tries = 0; tries < 3; ++tries) {
            co_await Until([=] { return !paying(); });
            Api::Endpoint<Api::UserInfoRequest> call;
            call.Quiet = true;
            co_await call.Connect();
            if (paying()) continue; // that answer is older than the next one
            if (call.Ok() && call.Response.data->user) {
                auto *player = PlayerDataManager::Instance();
                const auto &user = *call.Response.data->user;
                player->SetFreeLoveAmount(user.free_love);
                player->SetPaidLoveAmount(user.love);
                player->SetRingAmount(user.ring);
                player->SetChainAmount(user.chain);
                for (const auto &item : call.Response.data->items) player->ItemUpdate(item.mst_item_id, item.number);
                co_return;
            }
            co_await Seconds(3);
        }
    });
}
} // namespace Drov

#include "moc_Purse.cpp"
