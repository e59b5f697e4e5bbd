/*
 * Tests the arithmetic and the lookups behind the store, the items and the stories. A preview
 * takes an offer, the number asked for and the two balances, and gives the count that can be paid
 * together with what is left of each balance. The other rules turn rows into lists, prices or the
 * names of pictures and chapters, where an unknown row costs its own line or gives an empty name.
 */
#include "masterdata/rules/StoreRules.h"
#include "masterdata/MasterDataUtil.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/StoryRules.h"
#include <gtest/gtest.h>

using namespace Drov;

TEST(StoreRules, AnExchangeNeverCostsMoreThanTheBalances)
{
    struct Case {
        int love, acceptsFreeLove, asked, freeLove, paidLove;
        int count;
        bool isShort;
        int freeAfter, paidAfter;
    };
    // Two balances of this size add up to 4294967294, more than an int holds. At a price of 3 they
    // buy 1431655764 and leave 2.
    constexpr int Most = std::numeric_limits<int>::max();
    // Free love is spent first, but only if the offer accepts it: 12 at a price of 100 take all
    // 1000 and then 200 of the 250 paid. Asking for 13 still sells 12 and reports the shortage,
    // while a negative number sells none and reports nothing.
    const Case cases[] = {
        {100, 0, 3, 1000, 250, 2, true, 1000, 50},
        {100, 100, 3, 1000, 250, 3, false, 700, 250},
        {100, 100, 12, 1000, 250, 12, false, 0, 50},
        {100, 100, 13, 1000, 250, 12, true, 0, 50},
        {100, 0, -5, 0, 250, 0, false, 0, 250},
        {0, 0, 7, 5, 5, 7, false, 5, 5}, // no price: nothing to divide by
        {-3, 1, 7, 5, 5, 7, false, 5, 5},
        {1, 1, Most, Most, Most, Most, false, 0, Most},
        {3, 1, Most, Most, Most, 1431655764, true, 0, 2},
        {16777217, 0, 1, 0, 16777216, 0, true, 0, 16777216}, // a float would sell this one
    };
    for (const Case &each : cases) {
        Mst_exchange_items offer;
        offer.love = each.love;
        offer.free_love = each.acceptsFreeLove;
        const auto result = StoreRules::Preview(offer, each.asked, each.freeLove, each.paidLove);
        EXPECT_EQ(result.count, each.count) << each.love << " " << each.asked;
        EXPECT_EQ(result.isShort, each.isShort) << each.love << " " << each.asked;
        EXPECT_EQ(result.freeLove, each.freeAfter) << each.love << " " << each.asked;
        EXPECT_EQ(result.paidLove, each.paidAfter) << each.love << " " << each.asked;
    }
}

TEST(StoreRules, AnUnknownOfferCostsOneLineOfTheList)
{
    MasterData master;
    const auto offer = [](int id, int order) {
        Mst_exchange_items row;
        row.id = id;
        row.order = order;
        return row;
    };
    master.mst_exchange_items = {offer(1, 10), offer(2, 10), offer(3, 5), offer(4, 1)}; // 4 gives nothing
    master.mst_exchange_item_details = {{1, 1, 50}, {2, 1, 60}, {3, 2, 60}, {4, 3, 70}};
    // The list follows the order column. Offers 1 and 2 both have 10 there and keep the order of
    // this reply, and 99 has no row.
    const Array<Api::StoreListResponseDataPresent> reply{{2}, {99}, {1}, {4}, {3}};
    std::vector<int> shown;
    for (auto &[entry, row] : StoreRules::Offers(master, reply)) shown.push_back(entry->mst_exchange_item_id);
    EXPECT_EQ(shown, (std::vector{3, 2, 1}));

    // Offer 1 has two lines: ItemOfOffer names the item of the first, OfferGives finds the second
    // as well.
    EXPECT_EQ(StoreRules::ItemOfOffer(master, 1), 50);
    EXPECT_TRUE(StoreRules::OfferGives(master, 1, 60));
    EXPECT_FALSE(StoreRules::OfferGives(master, 3, 60));
}

TEST(ItemRules, PicturesFollowTheKindOfItem)
{
    MasterData master;
    const auto item = [](int id, const char *type) {
        Mst_items row;
        row.id = id;
        row.type = QString::fromLatin1(type);
        return row;
    };
    // Kinds are compared with their exact case, so Ibe_stamp gets the look of a common item and
    // ibe_stamp that of a gift.
    master.mst_items = {item(5, "bf_present"), item(1234, "Ibe_stamp"), item(6, "ibe_stamp"), item(7, "cc_food")};
    master.mst_reward_details = {{1, 12, 6, 3}, {2, 12, 5, 1}, {3, 13, 99, 1}};
    const auto look = [&](int id) {
        return ItemRules::Icon(*master.mst_items.Find(id)) + " " + ItemRules::Plate(*master.mst_items.Find(id));
    };
    // Ids are filled up to three digits, and the longer 1234 stays whole.
    EXPECT_EQ(look(5), "item_005 common_item_plate");
    EXPECT_EQ(look(6), "gift_stamp gift_item_plate_002");
    EXPECT_EQ(look(1234), "item_1234 common_item_plate");
    EXPECT_EQ(ItemRules::Group("cc_food"), Enums::ItemType::PetRelated);
    EXPECT_EQ(ItemRules::Group("Cc_food"), Enums::ItemType::None);

    EXPECT_EQ(ItemRules::RewardIcon(master, 12), "reward_012");
    // Asked for a gift, reward 12 shows the picture of its stamp, item 6, instead of its own.
    EXPECT_EQ(ItemRules::RewardIcon(master, 12, Enums::ItemType::Gift), "gift_stamp");
    EXPECT_EQ(ItemRules::RewardIcon(master, 99, Enums::ItemType::Gift), "");
    EXPECT_EQ(ItemRules::Lines(master, 12).size(), 2u);
    EXPECT_FALSE(ItemRules::FirstLine(master, 13)); // its item does not exist
    // param2 comes first in the name and the other number second, each with two digits.
    EXPECT_EQ(ItemRules::PetReaction(1, {.param2 = 0}), "pet_00_01");
    EXPECT_EQ(ItemRules::PetReaction(2, {.param2 = 1}), "pet_01_02");
}

TEST(StoryRules, NamesComeFromTheNumbersOfTheEpisode)
{
    Api::DefinitionMstSubStories episode;
    episode.mst_boyfriend_id = 2;
    episode.story = 3;
    episode.price_chain = 4;
    episode.extra_chain = 2;
    // A cross story leaves the boyfriend out of its chapter and has 01 in its thumbnail, although
    // his id is 2 here. Other kinds, and "Gift" with a capital, fall back to the names of a sub
    // story.
    const char *names[][3] = {{"gift", "gift_story_2_3", "gift_thumbnail_02_03"},
                              {"cross", "cross_story_3", "cross_thumbnail_01_03"},
                              {"yami", "yami_story_2_3", "yami_thumbnail_02_03"},
                              {"Gift", "sub_story_2_3", "s_thumbnail_02_03_01"},
                              {"season", "sub_story_2_3", "s_thumbnail_02_03_01"}};
    for (auto &[category, chapter, thumbnail] : names) {
        episode.event_category = QString::fromLatin1(category);
        EXPECT_EQ(StoryRules::Chapter(episode), chapter) << category;
        EXPECT_EQ(StoryRules::Thumbnail(episode), thumbnail) << category;
    }
    EXPECT_EQ(StoryRules::Price(episode, true), 4);
    // Without the flag the extra is added to the price: 4 + 2.
    EXPECT_EQ(StoryRules::Price(episode, false), 6);
}

TEST(MasterDataUtil, NamesThatTheGameWasBuiltWith)
{
    EXPECT_EQ(MasterDataUtil::GetSubStoryCategoryName("yami"), "病み");
    // A category that has no translation is handed back as it is, and a null text stays null.
    EXPECT_EQ(MasterDataUtil::GetSubStoryCategoryName("event"), "event");
    EXPECT_TRUE(MasterDataUtil::GetSubStoryCategoryName({}).isNull());
    EXPECT_EQ(MasterDataUtil::GetBoyfriendName(1), "オル");
    for (const int id : {0, 3}) EXPECT_EQ(MasterDataUtil::GetBoyfriendName(id), "") << id;
}
