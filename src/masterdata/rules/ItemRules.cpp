/*
 * Classifies items by their type text, chooses their pictures and expands a reward id into what it
 * gives. Icon and Plate first try the look that gifts of a kind share, then fall back to the
 * item's own icon or the common plate. Lines and FirstLine lead from a reward through its detail
 * rows to the items; Sum and the reward pictures build on them. RewardLine and ItemCount point
 * into the tables, so the MasterData must outlive them.
 */
#include "masterdata/rules/ItemRules.h"
#include "common/GlobalVariables.h"
#include "common/TextByKey.h"
#include "masterdata/rules/Names.h"

using namespace Qt::StringLiterals;

namespace Drov::ItemRules {

namespace {
struct GiftLook {
    QString icon, plate;
};

// Gift types are a boyfriend's code name and the kind: "oru_stamp", "ibe_stamp".
GiftLook LookOfGift(const QString &type)
{
    static const QHash<QString, GiftLook> looks{{u"ar_material"_s, {u"gift_ar_material"_s, u"gift_item_plate_001"_s}},
                                                {u"stamp"_s, {u"gift_stamp"_s, u"gift_item_plate_002"_s}},
                                                {u"voice"_s, {u"gift_voice"_s, u"gift_item_plate_003"_s}},
                                                {u"voice_still"_s, {u"gift_voice_still"_s, u"gift_item_plate_004"_s}},
                                                {u"story_unlock_key"_s, {u"gift_story_unlock_key"_s, u"gift_item_plate_005"_s}}};
    // The group is checked first, so only known gift types get a shared look. Dropping four
    // characters removes "oru_" or "ibe_": "ibe_stamp" looks up "stamp". A gift of a kind not
    // listed above gets an empty look, which callers take as no shared picture.
    return Group(type) == Enums::ItemType::Gift ? looks.value(type.mid(4)) : GiftLook();
}
} // namespace

Enums::ItemType Group(const QString &type)
{
    using enum Enums::ItemType;
    if (GlobalVariables::ConsumableItemItemTypes.contains(type)) return OtherConsumable;
    if (GlobalVariables::PresentItemTypes.contains(type)) return PresentForBoyFriend;
    if (GlobalVariables::PetFoodItemTypes.contains(type)) return PetRelated;
    return GlobalVariables::GiftItemTypes.contains(type) ? Gift : None;
}

bool IsStoryUnlockKey(const QString &type) { return type == "oru_story_unlock_key"_L1 || type == "ibe_story_unlock_key"_L1; }

QString OwnIcon(int itemId) { return Numbered(u"item_"_s, itemId); }

QString Icon(const Mst_items &item)
{
    const QString shared = LookOfGift(item.type).icon;
    return shared.isEmpty() ? OwnIcon(item.id) : shared;
}

QString Plate(const Mst_items &item)
{
    const QString shared = LookOfGift(item.type).plate;
    return shared.isEmpty() ? u"common_item_plate"_s : shared;
}

std::vector<RewardLine> Lines(const MasterData &master, int rewardId)
{
    std::vector<RewardLine> lines;
    for (auto *detail : master.mst_reward_details.All(&Mst_reward_details::mst_reward_id, rewardId)) {
        if (auto *item = master.mst_items.Find(detail->mst_item_id)) lines.push_back({detail, item});
    }
    return lines;
}

std::optional<RewardLine> FirstLine(const MasterData &master, int rewardId)
{
    // Only the first detail row is tried. If its item is missing the result is none, even where
    // Lines would go on to a later row.
    auto *detail = master.mst_reward_details.First(&Mst_reward_details::mst_reward_id, rewardId);
    auto *item = detail ? master.mst_items.Find(detail->mst_item_id) : nullptr;
    return item ? std::optional(RewardLine{detail, item}) : std::nullopt;
}

QString ItemCount::Text() const { return item->item_name + u'×' + QString::number(number); }

std::vector<ItemCount> Sum(const MasterData &master, const std::vector<int> &rewardIds)
{
    std::vector<ItemCount> sum;
    for (const int id : rewardIds)
        for (const RewardLine &line : Lines(master, id)) {
            // Items are compared by address, which works because they all come from the same
            // table. Bundles with 2 and 1 of one item end as a single entry of 3, and a reward id
            // given twice counts twice.
            const auto same = std::ranges::find(sum, line.item, &ItemCount::item);
            if (same == sum.end())
                sum.push_back({line.item, line.detail->number});
            else
                same->number += line.detail->number;
        }
    return sum;
}

QString GotText(const RewardLine &line)
{
    static const TextByKey text{u"Common-ItemGot-text"};
    // The number goes in before the name, so that a "{1}" inside an item name would stay as it is.
    return QString(text).replace(u"{1}"_s, QString::number(line.detail->number)).replace(u"{0}"_s, line.item->item_name);
}

QString RewardIcon(const MasterData &master, int rewardId, Enums::ItemType group)
{
    if (group != Enums::ItemType::Gift) return Numbered(u"reward_"_s, rewardId);
    const auto line = FirstLine(master, rewardId);
    return line ? Icon(*line->item) : QString();
}

QString RewardPlate(const MasterData &master, int rewardId)
{
    const auto line = FirstLine(master, rewardId);
    return line ? Plate(*line->item) : QString();
}

QString PetReaction(int boyfriendId, const Mst_items &food)
{
    // The id is lowered by one and param2 raised by one, each padded to two digits: boyfriend 1
    // and a param2 of 0 give "pet_00_01".
    return Numbered(Numbered(u"pet_"_s, boyfriendId - 1, 2) + u'_', food.param2 + 1, 2);
}

} // namespace Drov::ItemRules
