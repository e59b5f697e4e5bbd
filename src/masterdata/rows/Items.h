#pragma once
// What the player can own and receive, and what it costs.
#include "records/Record.h"

namespace Drov {

struct Mst_items {
    int32_t id = 0;
    QString item_name;
    QString type;
    QString detail;
    int32_t add_favor_level = 0;
    int32_t param1 = 0;
    int32_t param2 = 0; // pet food: the mood it brings
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, item_name, type, detail, add_favor_level, param1, param2, created_at, updated_at)
};

// A bundle: everything that is given at once. Its items are the lines in mst_reward_details.
struct Mst_rewards {
    int32_t id = 0;
    QString title;
    QString detail;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, detail, created_at, updated_at)
};

struct Mst_reward_details {
    int32_t id = 0;
    int32_t mst_reward_id = 0;
    int32_t mst_item_id = 0;
    int32_t number = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_reward_id, mst_item_id, number, created_at, updated_at)
};

struct Mst_exchange_items {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    QString title;
    QString content;
    QString type;
    int32_t order = 0;
    int32_t free_love = 0; // 0 = free love is not accepted
    int32_t love = 0;      // price of one
    int32_t mst_unlock_id = 0;
    QString start_at;
    QString end_at;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, title, content, type, order, free_love, love, mst_unlock_id, start_at, end_at, created_at,
                  updated_at)
};

struct Mst_exchange_item_details {
    int32_t id = 0;
    int32_t mst_exchange_item_id = 0;
    int32_t mst_item_id = 0;
    int32_t number = 0; // pieces given for one unit
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_exchange_item_id, mst_item_id, number, created_at, updated_at)
};

struct Mst_login_bonuses {
    int32_t id = 0;
    QString title;
    int32_t type = 0; // 0 regular, 1 event
    QString content;
    QString start_at;
    QString end_at;
    int32_t is_loop = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, type, content, start_at, end_at, is_loop, created_at, updated_at)
};

// A day of a campaign; the first row is day 1.
struct Mst_login_bonus_details {
    int32_t id = 0;
    int32_t mst_login_bonus_id = 0;
    int32_t mst_reward_id = 0;
    int32_t bonus_order = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_login_bonus_id, mst_reward_id, bonus_order, created_at, updated_at)
};

// Limits of chat and pet camera, by the status that the server reports.
struct Mst_subscriptions {
    int32_t id = 0;
    int32_t subscribe_status = 0;
    int32_t weather_api = 0;
    int32_t petcamera = 0;
    int32_t viewing_second = 0;
    int32_t viewing_count = 0;
    int32_t viewing_price_by_love = 0;
    int32_t viewing_second_by_love = 0;
    int32_t viewing_price_by_free_love = 0;
    int32_t viewing_second_by_free_love = 0;
    int32_t viewing_count_by_ads = 0;
    int32_t viewing_second_by_ads = 0;
    int32_t hide_video_ads = 0;
    int32_t cool_down_time = 0; // seconds until one message comes back
    int32_t chats_limits = 0;   // most messages that can wait to be sent
    int32_t free_love = 0;
    int32_t chain = 0;
    int32_t first_reward_id = 0;
    int32_t continuation_reward_id = 0;
    int32_t grade = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, subscribe_status, weather_api, petcamera, viewing_second, viewing_count, viewing_price_by_love,
                  viewing_second_by_love, viewing_price_by_free_love, viewing_second_by_free_love, viewing_count_by_ads,
                  viewing_second_by_ads, hide_video_ads, cool_down_time, chats_limits, free_love, chain, first_reward_id,
                  continuation_reward_id, grade, created_at, updated_at)
};

struct Mst_yami_mode_effects {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    QString name;
    QString content;
    int32_t price = 0;
    int32_t effect_count = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, name, content, price, effect_count, created_at, updated_at)
};

} // namespace Drov
