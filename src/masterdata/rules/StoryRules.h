#pragma once
// Names and prices of the episodes, from the rows of the story master.
#include "common/Enums.h"
#include "records/definitions/Story.h"

namespace Drov::StoryRules {

// The scenario's chapter: "main_story_1_2_1", "gift_story_2_1".
QString Chapter(const Api::DefinitionMstMainStories &episode);
QString Chapter(const Api::DefinitionMstSubStories &episode);
// Picture of "2DStoryThumbnails".
QString Thumbnail(const Api::DefinitionMstMainStories &episode);
QString Thumbnail(const Api::DefinitionMstSubStories &episode);

// In Chain; dearer outside the episode's normal period.
int Price(const Api::DefinitionMstSubStories &episode, bool isNormalPeriod);

// The episode after the last one that the server lists, shown as coming soon.
const Api::DefinitionMstMainStories *ComingSoon(const Array<Api::DefinitionMstMainStories> &episodes, int boyfriendId, int lastEpisodeId);

} // namespace Drov::StoryRules
