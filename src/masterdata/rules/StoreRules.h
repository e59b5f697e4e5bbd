#pragma once
// What the store sells and what it costs. The app previews with these, the server charges by them.
#include "common/Enums.h"
#include "masterdata/MasterData.h"
#include "masterdata/rules/Join.h"
#include "records/endpoints/Store.h"

namespace Drov::StoreRules {

// Sprites of "2DStoreMerchandiseIcons".
QString OfferIcon(int offerId);
QString GiftIcon(int giftId);
QString YamiEffectIcon(int effectId);

// ---- presents and pet food, for love

// The item whose owned amount stands with the offer; none when the offer gives nothing and cannot be shown.
std::optional<int> ItemOfOffer(const MasterData &master, int offerId);
bool OfferGives(const MasterData &master, int offerId, int itemId);

// One page of the store: `entries` is the reply's `present` or `pet_food`.
template<class Entry> std::vector<Joined<Entry, Mst_exchange_items>> Offers(const MasterData &master, const Array<Entry> &entries)
{
    auto offers = Join(entries, &Entry::mst_exchange_item_id, master.mst_exchange_items);
    std::erase_if(offers, [&](auto &offer) { return !ItemOfOffer(master, offer.row->id); });
    return SortedBy(std::move(offers), &Mst_exchange_items::order);
}

struct Exchange {
    int count = 0;        // never more than the balances pay for
    bool isShort = false; // she asked for more
    int freeLove = 0;     // balances afterwards; free love pays first where it is accepted
    int paidLove = 0;
};
Exchange Preview(const Mst_exchange_items &offer, int count, int freeLove, int paidLove);

// ---- yami-mode effects, for paid love

// By id, whatever the reply lists.
std::vector<const Mst_yami_mode_effects *> YamiEffects(const MasterData &master, int boyfriendId);
// Empty when the tables do not know the effect.
QString YamiEffectName(const MasterData &master, int effectId);
// The step that buying an effect of this boyfriend completes once.
Enums::TutorialStep YamiPrologueStep(int boyfriendId);

} // namespace Drov::StoreRules
