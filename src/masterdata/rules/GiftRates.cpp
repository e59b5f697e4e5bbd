/*
 * Draws gifts from weighted tables and turns the same tables into percentages for display. Draw
 * picks a rarity and then a thing of that rarity; Of calculates the chances of both steps without
 * drawing. Both go through Rarities, Things and Sum, so a change to these helpers alters the draws
 * and the displayed rates together.
 */
#include "masterdata/rules/GiftRates.h"
#include "masterdata/rules/Join.h"

namespace Drov::GiftRates {

// A negative weight counts as 0, so it cannot lower the total. Pick has to treat weights in the
// same way, or its numbers would no longer fit this total.
template<class Row> static int Sum(const std::vector<const Row *> &rows)
{
    int all = 0;
    for (const auto *row : rows) all += std::max(0, row->weight);
    return all;
}

template<class Row> static const Row *Pick(const std::vector<const Row *> &rows, const Chance &chance)
{
    const int all = Sum(rows);
    // `chance` must return 0 to all - 1. With weights 70, 25 and 5, a result of 80 leaves 10 after
    // the first row and -15 after the second, which is picked. Rows of weight 0 never bring it
    // below 0, so when all weigh nothing the result is nullptr and `chance` is not called.
    int left = all > 0 ? chance(all) : 0;
    for (const auto *row : rows)
        if ((left -= std::max(0, row->weight)) < 0) return row;
    return nullptr;
}

static auto Rarities(const MasterData &master, int lotteryId)
{
    return master.mst_gacha_rarity_lotteries.All(&Mst_gacha_rarity_lotteries::lottery_id, lotteryId);
}

static auto Things(const MasterData &master, int group, int rarity)
{
    return master.mst_gacha_rewards.All([=](auto &row) { return row.gacha_group_id == group && row.rarity == rarity; });
}

std::vector<Drawn> Draw(const MasterData &master, const Mst_gachas &gift, const Chance &chance)
{
    std::vector<Drawn> drawn;
    for (const auto *lottery : master.mst_gacha_lotteries.All(&Mst_gacha_lotteries::mst_gacha_id, gift.id)) {
        for (int i = 0; i < lottery->lottery_count; ++i) {
            const auto *rank = Pick(Rarities(master, lottery->lottery_id), chance);
            // A draw that finds no rarity or no thing adds nothing, so the result can be shorter
            // than the sum of the lottery counts.
            const auto *reward = rank ? Pick(Things(master, gift.gacha_group_id, rank->rarity), chance) : nullptr;
            if (reward) drawn.push_back({reward, rank->rarity});
        }
    }
    return drawn;
}

Sheet Of(const MasterData &master, int boyfriendId)
{
    Sheet sheet;
    const auto gifts = SortedBy(master.mst_gachas.All(&Mst_gachas::mst_boyfriend_id, boyfriendId), &Mst_gachas::order);
    if (gifts.empty()) return sheet;
    const int group = gifts.front()->gacha_group_id;
    for (const auto &rarity : master.mst_gacha_rarities) {
        const auto rows = Things(master, group, rarity.rarity);
        const int all = Sum(rows);
        // A rarity with nothing to draw is left out here and therefore in the columns too, whose
        // rates follow sheet.rarities. That list must be complete before the columns are built.
        if (all <= 0) continue;
        // The reference holds only until the next emplace_back, so it must not be used beyond this
        // round.
        Rarity &shown = sheet.rarities.emplace_back(Rarity{rarity.rarity, rarity.title, {}});
        for (const auto *row : rows) {
            const auto *reward = master.mst_rewards.Find(row->mst_reward_id);
            // The rate within its rarity, not overall: weight 30 of 120 gives 25.
            if (reward && row->weight > 0) shown.things.push_back({reward->title, 100. * row->weight / all});
        }
    }
    for (const auto *gift : gifts) {
        const auto lotteries = master.mst_gacha_lotteries.All(&Mst_gacha_lotteries::mst_gacha_id, gift->id);
        int drawn = 0;
        for (const auto *lottery : lotteries) {
            Column column{{gift->id}, {}};
            // Lotteries of 9 and 1 draws give the ranges 1 to 9 and 10 to 10. A single lottery
            // keeps 0, meaning all draws.
            if (lotteries.size() > 1) column.from = drawn + 1, column.to = drawn + lottery->lottery_count;
            drawn += lottery->lottery_count;
            const auto ranks = Rarities(master, lottery->lottery_id);
            const int all = Sum(ranks);
            for (const Rarity &rarity : sheet.rarities) {
                // Adds up the rows in case a rarity stands in the lottery more than once.
                int weight = 0;
                for (const auto *rank : ranks)
                    if (rank->rarity == rarity.rarity) weight += std::max(0, rank->weight);
                column.rates.push_back(all > 0 ? 100. * weight / all : 0);
            }
            // Only columns that cover all draws of their gift are merged; one with a range belongs
            // to its gift alone.
            const auto alike = std::ranges::find_if(
                sheet.columns, [&](const Column &other) { return !other.to && !column.to && other.rates == column.rates; });
            if (alike == sheet.columns.end())
                sheet.columns.push_back(column);
            else
                alike->gifts.push_back(gift->id);
        }
    }
    return sheet;
}

} // namespace Drov::GiftRates
