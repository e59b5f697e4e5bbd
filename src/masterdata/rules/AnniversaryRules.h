#pragma once
// The list of anniversaries: what it shows, when each one is, and what it gives.
#include "masterdata/MasterData.h"
#include "masterdata/rules/ItemRules.h"
#include "records/endpoints/Memories.h"

namespace Drov::AnniversaryRules {

struct Anniversary {
    const Mst_anniversaries *row;
    int remainingDays = 0; // below 1: reached
    QString date;          // "yyyy/MM/dd" in Japan; empty when the server reports no state
    float progress = 1;
    bool isAcquired = false;
    std::vector<ItemRules::RewardLine> rewards;
};

// Friends see when they met and the birthdays, a couple sees all. In table order.
std::vector<Anniversary> List(const MasterData &master, const Api::MemoriesListResponseDataMemories &memories, int64_t now);

} // namespace Drov::AnniversaryRules
