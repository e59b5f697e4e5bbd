/*
 * Finds the sprite for a row of master data. The rules supply the name, and one of three helpers
 * supplies the source: Common a named atlas group, Plate the atlas of the interface, Picture a
 * single file through the asset manager. If the manager behind a helper does not exist, the result
 * is an empty Sprite, so callers test the sprite and not the managers.
 */
#include "shell/assets/SpriteLoader.h"

#include "common/GlobalVariables.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/Names.h"
#include "masterdata/rules/RoomRules.h"
#include "masterdata/rules/StoryRules.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"

namespace Drov::SpriteLoader {
using AtlasManagement::AASManager;
using AtlasManagement::AtlasManager;

static Sprite Common(const QString &group, const QString &name)
{
    const auto *atlases = AtlasManager::Instance();
    return atlases ? atlases->GetCommonSpriteAtlas(group, name) : Sprite();
}

static Sprite Plate(const QString &name)
{
    const auto *atlases = AtlasManager::Instance();
    return atlases ? atlases->GetUISprite(name) : Sprite();
}

// A picture file with one sprite of the same name.
static Sprite Picture(const QString &group, const QString &name)
{
    auto *assets = AASManager::Instance();
    // The name serves twice: for "a" the file is "a.png" and the sprite in it "a".
    return assets ? assets->LoadAsset<Sprite>(group, name + QStringLiteral(".png"), name) : Sprite();
}

Sprite GetItemSprite(const Mst_items *item)
{
    // The rules take a reference, so a missing row has to be caught before they are called.
    return item ? Common(GlobalVariables::StoreMerchandiseIconGroupName, ItemRules::Icon(*item)) : Sprite();
}

// Unlike the icon, the plate has a fallback: without a row the common one is shown, so an empty
// slot still has its background.
Sprite GetItemPlateSprite(const Mst_items *item) { return Plate(item ? ItemRules::Plate(*item) : QStringLiteral("common_item_plate")); }

Sprite GetRewardItemSprite(const Mst_rewards &reward, Enums::ItemType type)
{
    // The icon depends on the type that the caller passes as well as on the reward's id; the plate
    // below needs the id alone.
    return Common(GlobalVariables::StoreMerchandiseIconGroupName,
                  ItemRules::RewardIcon(MasterDataDeserializer::Instance(), reward.id, type));
}

Sprite GetRewardItemPlateSprite(const Mst_rewards &reward)
{
    return Plate(ItemRules::RewardPlate(MasterDataDeserializer::Instance(), reward.id));
}

Sprite GetARMaterialSprite(const Mst_ar_materials &material) { return Picture(QStringLiteral("2DBoyfriendImages"), material.image_name); }

Sprite GetARMaterialThumbnailSprite(const Mst_ar_materials &material)
{
    // Lies in the same group as the full picture and differs from it only by the name that the
    // rules derive.
    return Picture(QStringLiteral("2DBoyfriendImages"), RoomRules::ArThumbnail(material.image_name));
}

Sprite GetSubStoryThumbnailSprite(const Api::DefinitionMstSubStories &story)
{
    return Picture(QStringLiteral("2DStoryThumbnails"), StoryRules::Thumbnail(story));
}

Sprite GetBoyfriendIconSprite(int boyfriendId) { return Common(QStringLiteral("2DBoyfriendIcons"), Numbered({}, boyfriendId, 2)); }

} // namespace Drov::SpriteLoader
