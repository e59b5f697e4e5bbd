#pragma once
// His secrets and the player's trophies, joined with what the server says about them.
#include "masterdata/MasterData.h"
#include "records/endpoints/Memories.h"

namespace Drov::CollectionRules {

struct Secret {
    const Mst_boyfriend_secrets *row;
    int unlockedAt = 0; // Unix seconds
    bool isAcquired = false;
    bool IsUnlocked() const { return unlockedAt > 0; }
    // A generic card has the title drawn over it.
    bool IsCard() const { return row->still_name.contains(QLatin1String("secret")); }
};

enum class Order { Table, NewestFirst, OldestFirst }; // locked ones last
// `type` is "story" or "chat".
std::vector<Secret> Secrets(const MasterData &master, int boyfriendId, const QString &type, Order order,
                            const Array<Api::DefinitionBoyfriendSecret> &states);

struct Trophy {
    const Mst_trophies *row;
    int achievedAt = 0; // Unix seconds
    bool isAcquired = false;
    bool IsAchieved() const { return achievedAt > 0; }
};
std::vector<Trophy> Trophies(const MasterData &master, const Array<Api::MemoriesListResponseDataMemoriesTrophy> &states);
// The pages that can be leafed through: achieved, with the reward taken.
std::vector<Trophy> TrophyPages(const std::vector<Trophy> &trophies);
// Sprite of "2DTrophyThumbnails".
QString TrophyThumbnail(int trophyId);

QString OneLine(const QString &title);

} // namespace Drov::CollectionRules
