/*
 * Keeps the goods of the shop in one list, where each item carries the shelf it belongs to. Assign
 * fills the list from the server's answer and the master data; the two update methods then change
 * items in place. ApplyTabSelection filters and sorts one shelf and turns it into rows, so a
 * change becomes visible when the rows are asked for again. The yami shelf is not held here.
 */
#include "store/screen/StoreItemListComponent.h"

#include "common/TextByKey.h"
#include "masterdata/rules/StoreRules.h"
#include "masterdata/rules/WordRules.h"
#include "net/PlayerDataManager.h"

#include <set>

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::ItemType;
using MenuSelection = StoreItemListComponent::MenuSelection;

static const QString Icons = u"2DStoreMerchandiseIcons/"_s;

// Serves presents and pet food alike, whose entries differ in type but share their fields. The
// kind is a template that brings item type and shelf; the rest is filled in per offer.
template<class Entry>
static void AddOffers(std::vector<StoreItem> &items, const MasterData &master, const Array<Entry> &entries, StoreItem kind)
{
    for (const auto &[entry, row] : StoreRules::Offers(master, entries)) {
        // An offer can give several things, one detail line each. The first line names the item by
        // which the offer is known.
        const auto lines = master.mst_exchange_item_details.All(&Mst_exchange_item_details::mst_exchange_item_id, row->id);
        const auto *gives = lines.front();
        StoreItem &item = items.emplace_back(kind);
        item.MstStoreID = row->id;
        item.MstItemID = gives->mst_item_id;
        item.GivesEach = std::max(1, gives->number);
        // One line with number 1 is a single item; one line with number 5, or two lines, make a
        // bundle. RowOf shows no count in stock for bundles.
        item.IsBundle = lines.size() > 1 || item.GivesEach > 1;
        item.ItemName = row->title;
        item.ItemDescription = row->content;
        item.ItemIcon = Icons + StoreRules::OfferIcon(row->id);
        item.AmountIHave = std::max(0, entry->possession_number);
        item.CostFreeLove = row->free_love;
        item.CostPaidLove = row->love;
        item.DisplayOrder = row->order;
        item.IsNew = entry->is_new;
    }
}

// Fills both gift shelves, bought and for points, which the menu tells apart. The price in points
// goes into CostPaidLove as well, and RowOf sorts out which of the two it is.
template<class Entry>
static void AddGifts(std::vector<StoreItem> &items, const MasterData &master, const Array<Entry> &entries, MenuSelection menu)
{
    for (const auto &[entry, row] : Join(entries, &Entry::mst_gacha_id, master.mst_gachas)) {
        StoreItem &item = items.emplace_back(StoreItem{ItemType::Gift, menu, row->id});
        item.ItemName = row->title;
        item.ItemDescription = row->content;
        item.ItemIcon = Icons + StoreRules::GiftIcon(row->id);
        item.CostPaidLove = row->cost;
        item.DisplayOrder = row->order;
        item.CanSendGift = entry->can_send;
        // Completeness and the new mark are filled in for bought gifts alone; those for points
        // keep the defaults.
        if (item.IsForPoints()) continue;
        item.isGiftComplete = entry->is_complete;
        item.IsNew = PlayerDataManager::NewManagerInstance.IsNew(NewMarkManager::DisplayedGachaProductIdsSaveKey, row->id);
    }
}

// Builds the list anew, so pointers handed out by Find are invalid afterwards. Words come from the
// master data for this boyfriend; the answer merely says which are unlocked.
void StoreItemListComponent::Assign(const MasterData &master, const Api::StoreListResponseData &data, int boyfriendId)
{
    itemList.clear();
    AddOffers(itemList, master, data.present, {ItemType::PresentForBoyFriend, MenuSelection::PresentForBf});
    AddOffers(itemList, master, data.pet_food, {ItemType::PetRelated, MenuSelection::PetRelated});
    AddGifts(itemList, master, data.gift_buy, MenuSelection::GiftPurchase);
    AddGifts(itemList, master, data.gift_exchange, MenuSelection::PointExchange);
    for (const auto *set : WordRules::Sets(master, boyfriendId)) {
        StoreItem &item = itemList.emplace_back(StoreItem{ItemType::TodayWord, MenuSelection::TodayWord, set->id});
        item.ItemName = set->name;
        item.ItemDescription = set->content;
        item.ItemIcon = Icons + WordRules::SetIcon(master, set->id);
        item.CostPaidLove = set->price;
        item.DisplayOrder = set->view_priority;
        item.isUnlockTodayWord = WordRules::IsUnlocked(*set, data.unlock_todays_word);
    }
}

// Items are matched by shelf and id, since a bought gift and one for points are looked up in
// different lists. An item that the answer does not name keeps its states, and presents and food
// are left alone.
void StoreItemListComponent::UpdateStates(const Api::StoreListResponseData &data)
{
    for (StoreItem &item : itemList) {
        const auto same = [&](const auto &row) { return row.mst_gacha_id == item.MstStoreID; };
        if (item.ForMenuSelection == MenuSelection::GiftPurchase) {
            if (const auto row = std::ranges::find_if(data.gift_buy, same); row != data.gift_buy.end()) {
                item.CanSendGift = row->can_send;
                item.isGiftComplete = row->is_complete;
            }
        } else if (item.ForMenuSelection == MenuSelection::PointExchange) {
            if (const auto row = std::ranges::find_if(data.gift_exchange, same); row != data.gift_exchange.end())
                item.CanSendGift = row->can_send;
        } else if (item.ForMenuSelection == MenuSelection::TodayWord) {
            // A set once unlocked stays so: an answer without it does not lock it again.
            item.isUnlockTodayWord |=
                std::ranges::any_of(data.unlock_todays_word, [&](auto &owned) { return owned.mst_todays_word_id == item.MstStoreID; });
        }
    }
}

// Reads the counts from the player data, which must therefore be up to date before the call. A
// store id of -1 renews the counts and leaves the new marks untouched.
void StoreItemListComponent::UpdateExchagableItemsAfterPurchase(const MasterData &master, int itemId, MenuSelection menu, int storeId)
{
    for (StoreItem &item : itemList) {
        if (item.ForMenuSelection != menu || !StoreRules::OfferGives(master, item.MstStoreID, itemId)) continue;
        // Counts the item the offer is known by. For a bundle that merely contains itemId this may
        // be another one.
        item.AmountIHave = std::max(0, PlayerDataManager::Instance()->GetItemAmount(item.MstItemID));
        if (item.MstStoreID == storeId) item.IsNew = false;
    }
}

// The id alone is not enough, as ids of different tables share the list. The pointer holds until
// the list is filled again; if an id stands twice, the first is found.
const StoreItem *StoreItemListComponent::Find(MenuSelection menu, int storeId) const
{
    const auto found =
        std::ranges::find_if(itemList, [&](auto &item) { return item.ForMenuSelection == menu && item.MstStoreID == storeId; });
    return found == itemList.end() ? nullptr : &*found;
}

// Gives every kind of goods the same fields, with -1 for a number that does not apply. A gift for
// 10 points has paid -1 and points 10; a bought one for 10 has paid 10 and points -1.
static RowModel::Row RowOf(const StoreItem &item)
{
    const bool offer = item.MstItemID >= 0, points = item.IsForPoints();
    QVariantMap data{{u"id"_s, item.MstStoreID},
                     {u"icon"_s, item.ItemIcon},
                     {u"name"_s, item.ItemName},
                     {u"detail"_s, item.ItemDescription},
                     {u"free"_s, offer ? item.CostFreeLove : -1},
                     {u"paid"_s, points ? -1 : item.CostPaidLove},
                     {u"points"_s, points ? item.CostPaidLove : -1},
                     {u"have"_s, offer && !item.IsBundle ? item.AmountIHave : -1},
                     {u"isNew"_s, item.IsNew},
                     {u"notice"_s, QString()},
                     {u"card"_s, QString()}};
    if (item.MainItemType == ItemType::TodayWord) {
        static const TextByKey acquired{u"11-2-5-TodayWordAcquired-text"}, purchased{u"11-2-5-TodayWordPurchased-text"};
        // Free words count as acquired even if they are not listed as unlocked. Priced ones are
        // either purchased or have no notice, and without a notice the cell is marked new.
        const QString notice = item.CostPaidLove < 1 ? acquired : item.isUnlockTodayWord ? purchased : QString();
        data[u"notice"_s] = notice;
        data[u"isNew"_s] = notice.isEmpty(); // what she has not got is new
        // Drops the icon's folder and puts the cards' folder before the same file name.
        data[u"card"_s] = u"2DTodayWords/"_s + item.ItemIcon.section(u'/', 1);
    }
    // The shelf is part of the key, so id 15 on two shelves gives two different keys.
    return {QString::number(int(item.ForMenuSelection)) + u'-' + QString::number(item.MstStoreID), data};
}

// Gifts that cannot be sent now are left out, though they stay in the list and come back when
// UpdateStates allows them. A menu without items gives no rows.
QList<RowModel::Row> StoreItemListComponent::ApplyTabSelection(MenuSelection menu) const
{
    std::vector<const StoreItem *> page;
    const bool gifts = menu == MenuSelection::GiftPurchase || menu == MenuSelection::PointExchange;
    for (const StoreItem &item : itemList)
        if (item.ForMenuSelection == menu && (!gifts || item.CanSendGift)) page.push_back(&item);
    // Items of equal order keep the order of the list. Sorting comes before the check for doubles,
    // so of two with the same id the one further ahead is shown.
    std::ranges::stable_sort(page, {}, &StoreItem::DisplayOrder);
    QList<RowModel::Row> rows;
    std::set<int> listed; // an id that the server names twice is one thing
    for (const StoreItem *item : page)
        if (listed.insert(item->MstStoreID).second) rows << RowOf(*item);
    return rows;
}
} // namespace Drov
