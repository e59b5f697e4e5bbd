#pragma once
// Gifts to the boyfriend and the draws behind them. The server draws; the app names and prices.
#include "records/Record.h"

namespace Drov {

struct Mst_gachas {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t gacha_group_id = 0; // its rewards
    QString title;
    QString content;
    QString type;
    int32_t cost = 0; // paid love or gift points, by the page that lists it
    int32_t limit_count = 0;
    int32_t order = 0;
    QString start_at;
    QString end_at;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, gacha_group_id, title, content, type, cost, limit_count, order, start_at, end_at, created_at,
                  updated_at)
};

struct Mst_gacha_lotteries {
    int32_t id = 0;
    int32_t mst_gacha_id = 0;
    int32_t lottery_id = 0;
    int32_t lottery_count = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_gacha_id, lottery_id, lottery_count, created_at, updated_at)
};

struct Mst_gacha_rarity_lotteries {
    int32_t id = 0;
    int32_t lottery_id = 0;
    int32_t rarity = 0;
    int32_t weight = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, lottery_id, rarity, weight, created_at, updated_at)
};

struct Mst_gacha_rarities {
    int32_t id = 0;
    int32_t rarity = 0; // from 0; numbers the pictures too
    QString title;
    int32_t substitute_reward_id = 0; // given when she has the reward already
    int32_t gift_point = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, rarity, title, substitute_reward_id, gift_point, created_at, updated_at)
};

struct Mst_gacha_rewards {
    int32_t id = 0;
    int32_t gacha_group_id = 0;
    int32_t rarity = 0;
    int32_t mst_reward_id = 0;
    int32_t weight = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, gacha_group_id, rarity, mst_reward_id, weight, created_at, updated_at)
};

} // namespace Drov
