/*
 * Joins what the server says of a story with its table row into one Episode, then derives the
 * price, the number line and the lock text from it. Main and sub stories have separate Of methods,
 * because only main rows give a chapter, and only sub rows a category, an unlock and a later
 * surcharge. The caller must pair state and row by id beforehand, as StoryScreen::FindEpisode
 * does; nothing here checks it.
 */
#include "story/list/Episode.h"

#include "common/Etc.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/MasterDataUtil.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/Names.h"
#include "masterdata/rules/StoryRules.h"
#include "story/list/StoryTexts.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::StoryType;
using Texts = StoryTexts;

Episode Episode::Of(const Api::StoryListResponseDataMainStories &state, const Api::DefinitionMstMainStories &row)
{
    // Fields not named here keep their defaults. Type therefore stays Main, and with Extra at 0
    // PriceAt returns the plain price at any time. A row with id 0 is the debug episode and gets
    // no thumbnail.
    return {.Id = row.id,
            .BoyfriendId = row.mst_boyfriend_id,
            .Chapter = row.chapter,
            .Story = row.story,
            .Title = row.title,
            .Synopsis = row.synopsis,
            .Thumbnail = row.id ? StoryRules::Thumbnail(row) : QString(),
            .Price = row.price_ring,
            .IsPurchase = state.is_purchase,
            .IsRead = state.is_read,
            .IsUnlock = state.is_unlock};
}

Episode Episode::Of(const Api::StoryListResponseDataSubStories &state, const Api::DefinitionMstSubStories &row)
{
    // Extra is kept only while the normal period lasts. Once the server says that it is over,
    // Extra is 0, so PriceAt adds nothing more to the price worked out here.
    return {.Type = MasterDataUtil::GetStoryType(row),
            .Id = row.id,
            .BoyfriendId = row.mst_boyfriend_id,
            .Story = row.story,
            .Category = row.event_category,
            .Title = row.title,
            .Synopsis = row.synopsis,
            .Thumbnail = StoryRules::Thumbnail(row),
            .UnlockId = row.mst_unlock_id,
            .Price = StoryRules::Price(row, state.is_nomal_period),
            .Extra = state.is_nomal_period ? row.extra_chain : 0,
            .NormalUntil = row.end_at,
            .IsPurchase = state.is_purchase,
            .IsRead = state.is_read,
            .IsUnlock = state.is_unlock};
}

// With a price of 100 and an extra of 50, the answer is 100 while the time is within NormalUntil
// and 150 after it.
int Episode::PriceAt(int unixTime) const { return Price + (JapanTime::IsWithin({}, NormalUntil, unixTime) ? 0 : Extra); }

QString Episode::NumberText() const
{
    if (IsDebug()) return {};
    // A copy is needed, because replace changes the string in place and the template is shared by
    // all episodes.
    QString text = IsMain() ? Texts::EpisodeMainTitleText : Texts::EpisodeSubTitleText;
    return text
        .replace(u"{0}"_s, IsMain() ? StringEx::HanToZenNum(QString::number(Chapter)) : MasterDataUtil::GetSubStoryCategoryName(Category))
        .replace(u"{1}"_s, StringEx::HanToZenNum(Numbered({}, Story)));
}

QString Episode::LockText() const
{
    // A title in the unlock table goes before the general text of the type, which serves when the
    // row is missing or its title is empty. Main stories skip the search and end at the empty
    // default.
    const auto *unlock = IsMain() ? nullptr : MasterDataDeserializer::Instance().mst_unlocks.Find(UnlockId);
    if (unlock && !unlock->title.isEmpty()) return QString(Texts::LockText).replace(u"{0}"_s, unlock->title);
    switch (Type) {
    case StoryType::Yami:
        return Texts::YamiLockText;
    case StoryType::Gift:
        return Texts::GiftLockText;
    case StoryType::Cross:
        return Texts::CrossLockText;
    default:
        return {};
    }
}
} // namespace Drov
