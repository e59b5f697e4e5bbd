/*
 * Looks up what the store's offers contain and works out an exchange before it is made. Nothing is
 * stored here: the functions read the master tables or their arguments. A lookup that misses gives
 * nullopt, false or an empty string, which callers have to expect.
 */
#include "masterdata/rules/StoreRules.h"
#include "common/Him.h"
#include "masterdata/rules/Names.h"

using namespace Qt::StringLiterals;

namespace Drov::StoreRules {

QString OfferIcon(int offerId) { return Numbered(u"exchange_"_s, offerId); }
QString GiftIcon(int giftId) { return Numbered(u"gift_"_s, giftId); }
QString YamiEffectIcon(int effectId) { return Numbered(u"yami_effect_"_s, effectId); }

std::optional<int> ItemOfOffer(const MasterData &master, int offerId)
{
    auto *line = master.mst_exchange_item_details.First(&Mst_exchange_item_details::mst_exchange_item_id, offerId);
    return line ? std::optional(line->mst_item_id) : std::nullopt;
}

bool OfferGives(const MasterData &master, int offerId, int itemId)
{
    return master.mst_exchange_item_details.First(
        [&](auto &line) { return line.mst_exchange_item_id == offerId && line.mst_item_id == itemId; });
}

Exchange Preview(const Mst_exchange_items &offer, int count, int freeLove, int paidLove)
{
    // A price of 30, a count of 5, 50 free and 45 paid love, free love accepted: the budget is 95,
    // so 3 are bought for 90. Free love pays 50, paid love 40, which leaves 0 and 5, and isShort
    // is set.
    const int64_t price = std::max(offer.love, 0);
    const bool takesFreeLove = offer.free_love > 0;
    // Added in 64 bits because two large balances could overflow an int. The floor of 0 keeps the
    // count from going negative.
    const int64_t budget = std::max<int64_t>(int64_t(paidLove) + (takesFreeLove ? freeLove : 0), 0);
    const int64_t asked = std::max(count, 0);
    // An offer without a price skips the division by zero and grants all that was asked.
    const int64_t bought = price > 0 ? std::min(asked, budget / price) : asked;
    const int64_t cost = bought * price;
    const int64_t byFreeLove = takesFreeLove ? std::min<int64_t>(cost, std::max(freeLove, 0)) : 0;
    return {int(bought), bought < asked, int(freeLove - byFreeLove), int(paidLove - (cost - byFreeLove))};
}

std::vector<const Mst_yami_mode_effects *> YamiEffects(const MasterData &master, int boyfriendId)
{
    return SortedBy(master.mst_yami_mode_effects.All(&Mst_yami_mode_effects::mst_boyfriend_id, boyfriendId), &Mst_yami_mode_effects::id);
}

QString YamiEffectName(const MasterData &master, int effectId)
{
    auto *effect = master.mst_yami_mode_effects.Find(effectId);
    return effect ? effect->name : QString();
}

Enums::TutorialStep YamiPrologueStep(int boyfriendId) { return Him::Of(boyfriendId).YamiPrologue; }

} // namespace Drov::StoreRules
