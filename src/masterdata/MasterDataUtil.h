#pragma once
// Display names for ids and categories of the tables, in the player's language.
#include "common/Enums.h"
#include "records/definitions/Story.h"

namespace Drov::MasterDataUtil {

QString GetBoyfriendName(int boyfriendId);
Enums::StoryType GetStoryType(const Api::DefinitionMstSubStories &mst);
QString GetSubStoryCategoryName(const QString &eventCategory);

} // namespace Drov::MasterDataUtil
