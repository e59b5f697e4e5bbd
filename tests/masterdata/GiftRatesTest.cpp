/*
 * Draws gifts many times and compares the shares that come out with the percentages printed on the
 * rates sheet. The test publishes the sample master data, builds a sheet for each boyfriend and
 * hands each column with each of its gifts to Compare(). That counts rarities and titles over at
 * least 100000 rewards and allows for the scatter of chance.
 */
#include "masterdata/rules/GiftRates.h"
#include "SampleMaster.h"

#include <gtest/gtest.h>
#include <map>
#include <random>

using namespace Drov;

static constexpr int Draws = 100000;

static void Compare(const GiftRates::Sheet &sheet, const GiftRates::Column &column, const Mst_gachas &gift, const GiftRates::Chance &chance)
{
    const auto &master = MasterDataDeserializer::Instance();
    std::map<int, int> rarities;
    std::map<std::pair<int, QString>, int> things;
    int all = 0;
    while (all < Draws) {
        int place = 0;
        for (const auto &[reward, rarity] : GiftRates::Draw(master, gift, chance)) {
            // The place counts from 1 within one draw and moves on for skipped rewards too. A
            // column with from 1 and to 9 would take the first nine; one with to at 0 takes them
            // all.
            if (++place; column.to && (place < column.from || place > column.to)) continue;
            ++all;
            ++rarities[rarity];
            // Counted by title within a rarity, so different rewards with the same title add up.
            ++things[{rarity, master.mst_rewards.Find(reward->mst_reward_id)->title}];
        }
    }
    for (size_t i = 0; i < sheet.rarities.size(); ++i) {
        const auto &rarity = sheet.rarities[i];
        const int drawn = rarities[rarity.rarity];
        EXPECT_NEAR(100. * drawn / all, column.rates[i], .7) << "rarity " << rarity.rarity;
        // Below 2000 rewards the scatter is too large to judge single things. From there on a
        // share strays by about 1.1 points at most as a standard error, well inside the 5 allowed.
        if (drawn < 2000) continue;
        double sum = 0;
        for (const auto &thing : rarity.things) {
            sum += thing.rate;
            const int times = things[{rarity.rarity, thing.name}];
            EXPECT_NEAR(100. * times / drawn, thing.rate, 5) << thing.name.toStdString();
        }
        EXPECT_NEAR(sum, 100, .001);
    }
}

// The sheet that she reads against what the server's draws give, for every gift there is.
TEST(GiftRates, ManyDrawsAgreeWithTheSheet)
{
    PublishSampleMaster();
    const auto &master = MasterDataDeserializer::Instance();
    // The fixed seed makes a failure repeatable.
    std::mt19937 random(20261224);
    const auto chance = [&](int all) { return std::uniform_int_distribution(0, all - 1)(random); };
    for (const int boyfriend : {1, 2}) {
        const auto sheet = GiftRates::Of(master, boyfriend);
        ASSERT_EQ(sheet.rarities.size(), 4u);
        size_t gifts = 0;
        for (const auto &column : sheet.columns) {
            // A gift with several columns, split by place, is counted only at the one that starts
            // with the first place.
            gifts += column.from <= 1 ? column.gifts.size() : 0;
            for (const int gift : column.gifts) {
                SCOPED_TRACE(gift);
                Compare(sheet, column, *master.mst_gachas.Find(gift), chance);
            }
        }
        EXPECT_EQ(gifts, master.mst_gachas.All(&Mst_gachas::mst_boyfriend_id, boyfriend).size()) << "a gift is missing on the sheet";
    }
}
