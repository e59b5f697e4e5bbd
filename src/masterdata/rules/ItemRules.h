#pragma once
// What an item is, how it looks, and what a bundle gives. Icons are sprites of "2DStoreMerchandiseIcons", plates of the UI atlas.
#include "common/Enums.h"
#include "masterdata/MasterData.h"

namespace Drov::ItemRules {

Enums::ItemType Group(const QString &type);
bool IsStoryUnlockKey(const QString &type);

// Gifts of a kind share a picture; everything else has its own.
QString Icon(const Mst_items &item);
// Always the item's own picture: login bonus, pet food, presents in the chat.
QString OwnIcon(int itemId);
QString Plate(const Mst_items &item);

// One line of a bundle, with its item. Lines whose item is missing are left out.
struct RewardLine {
    const Mst_reward_details *detail;
    const Mst_items *item;
};
std::vector<RewardLine> Lines(const MasterData &master, int rewardId);
// The one line that most screens show.
std::optional<RewardLine> FirstLine(const MasterData &master, int rewardId);
// All that several bundles give, each item once, in the order in which they come.
struct ItemCount {
    const Mst_items *item;
    int number;
    QString Text() const; // "いちごキャンディ×3"
};
std::vector<ItemCount> Sum(const MasterData &master, const std::vector<int> &rewardIds);
// "鍵を1個GETしました。"
QString GotText(const RewardLine &line);

QString RewardIcon(const MasterData &master, int rewardId, Enums::ItemType group = Enums::ItemType::None);
QString RewardPlate(const MasterData &master, int rewardId);

// How the pet of this boyfriend looks after the meal, from "2DPetImages".
QString PetReaction(int boyfriendId, const Mst_items &food);

} // namespace Drov::ItemRules
