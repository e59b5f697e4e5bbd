#pragma once
// The sprite that shows a row of the master data. None for a row or picture that does not exist.
#include "common/Enums.h"
#include "engine/assets/Sprite.h"
#include "masterdata/MasterData.h"
#include "records/definitions/Story.h"

namespace Drov::SpriteLoader {

Sprite GetItemSprite(const Mst_items *item);
Sprite GetItemPlateSprite(const Mst_items *item);
Sprite GetRewardItemSprite(const Mst_rewards &reward, Enums::ItemType type);
Sprite GetRewardItemPlateSprite(const Mst_rewards &reward);
Sprite GetARMaterialSprite(const Mst_ar_materials &material);
Sprite GetARMaterialThumbnailSprite(const Mst_ar_materials &material);
Sprite GetSubStoryThumbnailSprite(const Api::DefinitionMstSubStories &story);
Sprite GetBoyfriendIconSprite(int boyfriendId);

} // namespace Drov::SpriteLoader
