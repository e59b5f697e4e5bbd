/*
 * Maps ids and category strings from the tables to names and story types, with a fallback for
 * categories that it does not know.
 */
#include "masterdata/MasterDataUtil.h"
#include "common/Etc.h"
#include "common/Him.h"

using namespace Qt::StringLiterals;

namespace Drov::MasterDataUtil {

QString GetBoyfriendName(int boyfriendId) { return Him::Of(boyfriendId).Name(); }

// Only "gift", "cross" and "yami" have a type of their own here. Any other category, such as
// "season" or an empty one, counts as Sub.
Enums::StoryType GetStoryType(const Api::DefinitionMstSubStories &mst)
{
    if (mst.event_category == "gift"_L1) return Enums::StoryType::Gift;
    if (mst.event_category == "cross"_L1) return Enums::StoryType::Cross;
    return mst.event_category == "yami"_L1 ? Enums::StoryType::Yami : Enums::StoryType::Sub;
}

QString GetSubStoryCategoryName(const QString &eventCategory)
{
    static const QHash<QString, QString> categories{{u"cross"_s, u"6-1-2EpisodeCategoryCross-text"_s},
                                                    {u"anniversary"_s, u"6-1-2EpisodeCategoryAnniversary-text"_s},
                                                    {u"yami"_s, u"6-1-2EpisodeCategoryYami"_s},
                                                    {u"gift"_s, u"6-1-2EpisodeCategoryGift-text"_s},
                                                    {u"add_function"_s, u"6-1-2EpisodeCategoryAddFunction-text"_s},
                                                    {u"season"_s, u"6-1-2EpisodeCategorySeason-text"_s},
                                                    {u"date"_s, u"6-1-2EpisodeCategoryDate-text"_s}};
    const auto found = categories.constFind(eventCategory);
    // A known category becomes text through its key: "date" is looked up as
    // "6-1-2EpisodeCategoryDate-text". An unknown one is returned as it came, so a new category
    // shows its raw name and not a blank.
    return found == categories.constEnd() ? eventCategory : Etc::FillTextByKey(*found);
}

} // namespace Drov::MasterDataUtil
