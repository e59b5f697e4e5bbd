#include "shell/exchange/PointExchangeDialog.h"

#include "common/GlobalVariables.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Store.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Doors.h"
#include "shell/screens/Purchase.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/Purse.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::InGameMoney;

void PointExchangeDialog::Open(const ScreenBase *from, Enums::InGameMoney money)
{
    auto option = NewOption<NormalExchangeDialog>(from);
    option->exchangingInGameMoney = money;
    ScreenManager::Instance()->CreateDialogFromPrefabObj(Template, option, from->CommonDialogParent);
}

void PointExchangeDialog::Show(DisplayOption given)
{
    if (auto own = std::dynamic_pointer_cast<CommonDialogUIDisplayOptionBase>(given)) option = own;
    money = option->exchangingInGameMoney;
    const auto *story = ExactOption<StoryExchangeDialog>(option);
    required = story ? story->requiringAmount : 0;
    exchangeAmount = 0;
    isExchanged = false;
    UIBase::Show(option, option->DestroyAfterClosed);
    OnFinishedHide = [this] {
        if (const auto close = option->OnCloseAction) close(isExchanged);
    };
    FollowPurse();
    emit optionChanged();
    emit amountChanged();
}

QString PointExchangeDialog::Heading() const
{
    if (required > 0) return TextHolder::StoryExplanationText;
    const QString name = IsRing() ? TextHolder::RingText : TextHolder::ChainText;
    return QString(TextHolder::NormalExplanationText).replace(u"<currency>"_s, name).replace(u"<item>"_s, name);
}

// Rings take free love first; chains cost paid love alone.
PointExchangeDialog::Preview PointExchangeDialog::After() const
{
    const int64_t paid = std::max(0, Purse::Balance(InGameMoney::PaidLove)), free = std::max(0, Purse::Balance(InGameMoney::FreeLove));
    const int64_t usable = IsRing() ? free : 0, rate = GlobalVariables::RingChainExhangeRate;
    const int64_t units = std::min<int64_t>(exchangeAmount, (paid + usable) / rate), cost = units * rate;
    const int64_t byFree = std::min(cost, usable);
    return {int(units), int(free - byFree), int(paid - (cost - byFree))};
}

void PointExchangeDialog::UpdateAmount()
{
    const int asked = exchangeAmount;
    exchangeAmount = After().units;
    if (exchangeAmount < asked) Start([this] { return RedirectToStore(); });
}

QVariantList PointExchangeDialog::Balances() const
{
    const Preview after = After();
    const int owned = std::max(0, Purse::Balance(money));
    QVariantList rows;
    if (IsRing()) rows << LoveBalance(InGameMoney::FreeLove, after.freeLove);
    return rows << LoveBalance(InGameMoney::PaidLove, after.paidLove)
                << Balance(Purse::Art(money), IsRing() ? TextHolder::RingText : TextHolder::ChainText, owned, owned + after.units);
}

Task PointExchangeDialog::RedirectToStore()
{
    if (!co_await Ask(nullptr, IsRing() ? TextHolder::NotEnoughPaidOrFreeLoveText : TextHolder::NotEnoughPaidLoveText)) co_return;
    auto store = NewOption<StoreDisplayOptions>();
    store->CalledFromScreenType = option->CalledFromScreenType;
    store->Note = option->Note;
    if (Doors::Go(ScreenAddress::StoreBoxScreenAddress, store)) Destroy();
}

void PointExchangeDialog::Exchange()
{
    if (Posting()) return;
    if (exchangeAmount < 1) return Hide();
    const auto exchanged = [self = Ref(this)](const auto &) {
        SoundUtil::PlaySe(SoundUtil::SeType::Ok);
        if (self) self->isExchanged = true;
    };
    if (IsRing())
        Purchase::Begin(this, Api::ExchangeRingRequest{.exchange_number = exchangeAmount}, exchanged);
    else
        Purchase::Begin(this, Api::ExchangeChainRequest{.exchange_number = exchangeAmount}, exchanged);
}
} // namespace Drov

#include "moc_PointExchangeDialog.cpp"
