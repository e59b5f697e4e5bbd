#include "shell/assets/SpriteLoader.h"
#include "masterdata/MasterDataDeserializer.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "support/Harness.h"

using namespace Drov;

TEST_F(Harness, RowsOfTheMasterDataHaveTheirSprites)
{
    AtlasManagement::AASManager assets;
    AtlasManagement::AtlasManager atlases;
    assets.LoadDB();
    bool loaded = false;
    atlases.Start([&]() -> Task {
        co_await atlases.InitUI();
        co_await atlases.LoadGroups({"2DStoreMerchandiseIcons", "2DBoyfriendIcons"});
        loaded = true;
    });
    ASSERT_TRUE(StepUntil([&] { return loaded && assets.HasAllDbLoaded(); }));

    const auto item = [](int id, const char *type) { return Mst_items{.id = id, .type = type}; };
    const Mst_items seventh = item(7, "pet_food"), stamp = item(20, "oru_stamp"), key = item(21, "ibe_story_unlock_key"),
                    unknown = item(1234, "x");
    EXPECT_EQ(SpriteLoader::GetItemSprite(&seventh).Id(), "2DStoreMerchandiseIcons/item_007");
    EXPECT_EQ(SpriteLoader::GetItemPlateSprite(&seventh).Id(), "UI/common_item_plate");
    EXPECT_EQ(SpriteLoader::GetItemSprite(&stamp).Id(), "2DStoreMerchandiseIcons/gift_stamp");
    EXPECT_EQ(SpriteLoader::GetItemPlateSprite(&stamp).Id(), "UI/gift_item_plate_002");
    EXPECT_EQ(SpriteLoader::GetItemPlateSprite(&key).Id(), "UI/gift_item_plate_005");
    EXPECT_FALSE(SpriteLoader::GetItemSprite(&unknown));
    EXPECT_FALSE(SpriteLoader::GetItemSprite(nullptr));
    EXPECT_EQ(SpriteLoader::GetItemPlateSprite(nullptr).Id(), "UI/common_item_plate");
    EXPECT_EQ(SpriteLoader::GetRewardItemSprite({.id = 3}, Enums::ItemType::PetRelated).Id(), "2DStoreMerchandiseIcons/reward_003");
    EXPECT_EQ(SpriteLoader::GetBoyfriendIconSprite(2).Id(), "2DBoyfriendIcons/02");

    const auto end = [](const Sprite &sprite) { return sprite.Id().section('/', -1); };
    EXPECT_EQ(end(SpriteLoader::GetARMaterialSprite({.image_name = "ar_oru_01"})), "ar_oru_01.png");
    EXPECT_EQ(end(SpriteLoader::GetARMaterialThumbnailSprite({.image_name = "ar_oru_01"})), "ar_thum_oru_01.png");
    EXPECT_FALSE(SpriteLoader::GetARMaterialThumbnailSprite({.image_name = "ar_car"}));
    const struct {
        const char *category;
        int boyfriend, story;
        const char *picture;
    } stories[] = {{"gift", 1, 2, "gift_thumbnail_01_02.png"},
                   {"cross", 2, 1, "cross_thumbnail_01_01.png"},
                   {"yami", 2, 1, "yami_thumbnail_02_01.png"},
                   {"date", 2, 3, "s_thumbnail_02_03_01.png"}};
    for (const auto &story : stories)
        EXPECT_EQ(end(SpriteLoader::GetSubStoryThumbnailSprite(
                      {.event_category = story.category, .story = story.story, .mst_boyfriend_id = story.boyfriend})),
                  story.picture);
}
