#include "shell/exchange/ItemExchangeDialog.h"

#include "common/Etc.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/StoreRules.h"
#include "masterdata/rules/WordRules.h"
#include "net/PlayerDataManager.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/status/Purse.h"

#include <climits>

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::InGameMoney;

static const QString GiftPointIcon = u"2DStoreMerchandiseIcons/reward_001"_s;

static const TextByKey GiftForLoveText{u"11-2-3-GiftExchangeConfirmationPaidLove-text"};
static const TextByKey GiftForPointsText{u"11-2-3-GiftExchangeConfirmationGiftPoint-text"};
static const TextByKey GiftForFreeText{u"11-2-3-GiftExchangeConfirmationFree-text"};
static const TextByKey WordText{u"11-2-5-TodayWordBuyConfirmation-text"};
static const TextByKey GiftPointText{u"Common-GiftPoint-text"};
static const TextByKey OwnedText{u"Common-CurrentAmount-text"};

void ItemExchangeDialog::Show(DisplayOption given)
{
    option = given;
    item = {};
    shown = {};
    exchangeAmount = 1;
    if (const auto *boy = ExactOption<EncountDialogUIDisplayOptionBase>(given)) {
        showEncountBoyDialog(*boy);
    } else if (const auto *word = ExactOption<TodayWordDialogUIDisplayOptionBase>(given)) {
        showTodayWordExchangeDialog(word->categoryId);
    } else if (const auto *effect = ExactOption<StoreItemModelDialogUIDisplayOptionBase>(given)) {
        showStoreItemExchangeDialog(*effect);
    } else if (const auto *goods = dynamic_cast<CommonDialogUIDisplayOptionBase *>(given.get())) {
        item = goods->StoreItem;
        shown = {.name = item.ItemName, .detail = item.ItemDescription, .icon = item.ItemIcon, .plate = u"UI/gift_item_plate_001"_s};
        if (goods->isGift) {
            showGiftItemExchangeDialog();
        } else {
            use = Use::Item;
            exchangeAmount = 0;
        }
    }
    UIBase::Show(given, true);
    FollowPurse();
    emit optionChanged();
    emit amountChanged();
}

void ItemExchangeDialog::showGiftItemExchangeDialog()
{
    use = Use::Gift;
    const TextByKey &question = item.IsForPoints() ? GiftForPointsText : item.CostPaidLove < 1 ? GiftForFreeText : GiftForLoveText;
    shown.check = QString(question).replace(u"{0}"_s, Him::Selected().Name());
    if (item.IsForPoints()) shown.plate = u"UI/gift_item_plate_005"_s;
}

void ItemExchangeDialog::showEncountBoyDialog(const EncountDialogUIDisplayOptionBase &boy)
{
    use = Use::Boy;
    item.CostPaidLove = boy.CostPaidLove;
    shown = {.name = boy.itemNameStr,
             .check = boy.checkTextStr,
             .sub = boy.subTextStr,
             .icon = boy.itemIcon,
             .him = Him::Of(boy.boyfriendId).Number};
}

void ItemExchangeDialog::showTodayWordExchangeDialog(int categoryId)
{
    use = Use::Word;
    const auto &master = MasterDataDeserializer::Instance();
    item.MstStoreID = categoryId;
    if (const auto *set = master.mst_todays_words.Find(categoryId)) {
        item.CostPaidLove = set->price;
        item.ItemName = set->name;
        item.ItemDescription = set->content;
    }
    if (const QString icon = WordRules::SetIcon(master, categoryId); !icon.isEmpty()) item.ItemIcon = u"2DStoreMerchandiseIcons/"_s + icon;
    shown = {.name = item.ItemName,
             .detail = item.ItemDescription,
             .check = WordText,
             .icon = item.ItemIcon,
             .plate = u"UI/gift_item_plate_004"_s};
}

void ItemExchangeDialog::showStoreItemExchangeDialog(const StoreItemModelDialogUIDisplayOptionBase &effect)
{
    use = Use::Yami;
    item.CostPaidLove = effect.CostPaidLove;
    shown = {.name = effect.ItemNameText,
             .detail = effect.ItemDetailText,
             .check = effect.CheckTextStr,
             .sub = effect.SubText,
             .icon = effect.ItemIcon,
             .him = Him::Selected().Number,
             .dark = true};
}

// Amounts and balances

static StoreRules::Exchange After(const StoreItem &item, int amount)
{
    Mst_exchange_items offer;
    offer.love = item.CostPaidLove;
    offer.free_love = item.CostFreeLove;
    return StoreRules::Preview(offer, amount, std::max(0, Purse::Balance(InGameMoney::FreeLove)),
                               std::max(0, Purse::Balance(InGameMoney::PaidLove)));
}

void ItemExchangeDialog::UpdateAmountInfoLinear()
{
    if (use != Use::Item) {
        exchangeAmount = 1;
        return;
    }
    const auto after = After(item, exchangeAmount);
    exchangeAmount = after.count;
    if (after.isShort) Start([this] { return showNotEnoughPaidLoveDialog(); });
}

int ItemExchangeDialog::Owned() const
{
    if (!item.IsForPoints()) return std::max(0, Purse::Balance(InGameMoney::PaidLove));
    const auto *gift = dynamic_cast<CommonDialogUIDisplayOptionBase *>(option.get());
    return gift ? gift->currentGiftPoint : 0;
}

QVariantList ItemExchangeDialog::Balances() const
{
    if (use == Use::Item) {
        const auto after = After(item, exchangeAmount);
        QVariantList rows{LoveBalance(InGameMoney::FreeLove, after.freeLove), LoveBalance(InGameMoney::PaidLove, after.paidLove)};
        const auto add = [&](const QString &icon, const QString &name, int owned, int each) {
            owned = std::max(0, owned);
            rows << Balance(icon, name, owned, int(std::min<int64_t>(owned + int64_t(after.count) * each, INT_MAX)));
        };
        if (!item.IsBundle) {
            add(item.ItemIcon, OwnedText, item.AmountIHave, item.GivesEach);
            return rows;
        }
        const auto &master = MasterDataDeserializer::Instance();
        for (const auto *line : master.mst_exchange_item_details.All(&Mst_exchange_item_details::mst_exchange_item_id, item.MstStoreID))
            if (const auto *piece = master.mst_items.Find(line->mst_item_id))
                add(u"2DStoreMerchandiseIcons/"_s + ItemRules::OwnIcon(piece->id), piece->item_name,
                    PlayerDataManager::Instance()->GetItemAmount(piece->id), line->number);
        return rows;
    }
    if (item.CostPaidLove < 1) return {};
    const int owned = Owned(), left = std::max(0, owned - item.CostPaidLove);
    QVariantMap row =
        item.IsForPoints() ? Balance(GiftPointIcon, GiftPointText, owned, left, true) : LoveBalance(InGameMoney::PaidLove, left);
    if (owned < item.CostPaidLove) row[u"missing"_s] = CommonDialogUIType1::Missing(item.CostPaidLove - owned);
    return {row};
}

// In the store itself there is no way to lead her.
Task ItemExchangeDialog::showNotEnoughPaidLoveDialog()
{
    const bool free = use == Use::Item && item.CostFreeLove > 0;
    const auto from = option;
    const auto *word = ExactOption<TodayWordDialogUIDisplayOptionBase>(from);
    if (!word || word->isStore) {
        co_await Tell(nullptr, free ? TextHolder::ShortOfLoveText : TextHolder::ShortOfPaidLoveText);
        co_return;
    }
    if (!co_await Ask(nullptr, TextHolder::NotEnoughPaidLoveText)) co_return;
    auto store = NewOption<StoreDisplayOptions>();
    store->CalledFromScreenType = word->CalledFromScreenType;
    store->Note = u"TodayWord"_s;
    if (Doors::Go(ScreenAddress::StoreBoxScreenAddress, store)) Destroy();
}
} // namespace Drov

#include "moc_ItemExchangeDialog.cpp"
