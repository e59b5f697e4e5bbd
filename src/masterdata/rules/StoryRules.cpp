/*
 * Builds the names of scenario chapters and thumbnails from an episode's ids, and works out its
 * price and its successor. Both kinds of name go through Named and differ in their prefix and in
 * the digits asked for. For sub stories the type from MasterDataUtil decides prefix and numbers.
 */
#include "masterdata/rules/StoryRules.h"
#include "masterdata/MasterDataUtil.h"
#include "masterdata/rules/Names.h"

using namespace Qt::StringLiterals;

namespace Drov::StoryRules {

namespace {
QString Named(QString name, std::initializer_list<int> numbers, int digits)
{
    // Each number adds an underscore and itself to the name so far: "main_story" with 1, 2, 1
    // becomes "main_story_1_2_1".
    for (const int number : numbers) name = Numbered(name + u'_', number, digits);
    return name;
}
} // namespace

QString Chapter(const Api::DefinitionMstMainStories &episode)
{
    return Named(u"main_story"_s, {episode.mst_boyfriend_id, episode.chapter, episode.story}, 1);
}

QString Chapter(const Api::DefinitionMstSubStories &episode)
{
    const std::initializer_list<int> own{episode.mst_boyfriend_id, episode.story};
    switch (MasterDataUtil::GetStoryType(episode)) {
    case Enums::StoryType::Gift:
        return Named(u"gift_story"_s, own, 1);
    case Enums::StoryType::Yami:
        return Named(u"yami_story"_s, own, 1);
    case Enums::StoryType::Cross:
        // A cross story's chapter carries no boyfriend id, only the story number.
        return Named(u"cross_story"_s, {episode.story}, 1);
    default:
        return Named(u"sub_story"_s, own, 1);
    }
}

QString Thumbnail(const Api::DefinitionMstMainStories &episode)
{
    return Named(u"m_thumbnail"_s, {episode.mst_boyfriend_id, episode.chapter, episode.story}, 2);
}

QString Thumbnail(const Api::DefinitionMstSubStories &episode)
{
    const std::initializer_list<int> own{episode.mst_boyfriend_id, episode.story};
    switch (MasterDataUtil::GetStoryType(episode)) {
    case Enums::StoryType::Gift:
        return Named(u"gift_thumbnail"_s, own, 2);
    case Enums::StoryType::Yami:
        return Named(u"yami_thumbnail"_s, own, 2);
    case Enums::StoryType::Cross:
        // The place of the boyfriend id holds a constant 1, whoever the row belongs to.
        return Named(u"cross_thumbnail"_s, {1, episode.story}, 2);
    default:
        return Named(u"s_thumbnail"_s, own, 2) + u"_01"_s;
    }
}

int Price(const Api::DefinitionMstSubStories &episode, bool isNormalPeriod)
{
    // With price_chain 10 and extra_chain 5 this is 10 in the normal period and 15 outside it.
    return episode.price_chain + (isNormalPeriod ? 0 : episode.extra_chain);
}

const Api::DefinitionMstMainStories *ComingSoon(const Array<Api::DefinitionMstMainStories> &episodes, int boyfriendId, int lastEpisodeId)
{
    for (auto &episode : episodes) {
        // Only the directly following id counts: after 12 it must be 13 and his, otherwise there
        // is none. The pointer leads into the caller's array and lives no longer than that.
        if (episode.mst_boyfriend_id == boyfriendId && episode.id == lastEpisodeId + 1) return &episode;
    }
    return nullptr;
}

} // namespace Drov::StoryRules
