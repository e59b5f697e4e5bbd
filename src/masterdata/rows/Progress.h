#pragma once
// Missions, trophies and the conditions that open things; questions about the player; small texts.
#include "records/Record.h"

namespace Drov {

struct Mst_missions {
    int32_t id = 0;
    QString mission_title;
    QString day_of_the_week;
    QString mission_category;
    QString mission_category_type;
    int32_t mission_choice_category_id = 0;
    int32_t mission_num = 0;
    QString start_at;
    QString end_at;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mission_title, day_of_the_week, mission_category, mission_category_type, mission_choice_category_id, mission_num,
                  start_at, end_at, created_at, updated_at)
};

struct Mst_mission_details {
    int32_t id = 0;
    int32_t mission_choice_category_id = 0;
    int32_t multi_mission_range_id = 0;
    QString mission_type; // what is counted
    QString mission_title;
    QString mission_detail;
    int32_t mission_achieve_count = 0;
    int32_t mst_reward_id = 0;
    int32_t sort = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mission_choice_category_id, multi_mission_range_id, mission_type, mission_title, mission_detail,
                  mission_achieve_count, mst_reward_id, sort, created_at, updated_at)
};

struct Mst_trophies {
    int32_t id = 0;
    QString title;
    QString content;
    int32_t mst_unlock_id = 0;
    int32_t achievement_condition = 0;
    int32_t mst_reward_id = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, content, mst_unlock_id, achievement_condition, mst_reward_id, created_at, updated_at)
};

// A condition. Only the server evaluates it; replies say whether it holds.
struct Mst_unlocks {
    int32_t id = 0;
    QString type;
    int32_t n_value = 0;
    int32_t m_value = 0;
    QString title;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, type, n_value, m_value, title, created_at, updated_at)
};

struct Mst_unlock_targets {
    int32_t id = 0;
    int32_t mst_unlock_id = 0;
    int32_t mst_boyfriend_id = 0;
    QString target;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_unlock_id, mst_boyfriend_id, target, created_at, updated_at)
};

// A question about the player that he learns the answer to.
struct Mst_ums {
    int32_t id = 0;
    QString question; // key of the answer
    int32_t mst_unlock_id = 0;
    QString tag;         // label
    QString tag_type;    // which wheel "dram" opens: time, enum, date
    QString input_type;  // text, dram, map_or_web, checkbox
    QString answer_enum; // choices, separated by ","
    int32_t mst_boyfriend_id = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, question, mst_unlock_id, tag, tag_type, input_type, answer_enum, mst_boyfriend_id, created_at, updated_at)
};

// Pages of a group stand in table order.
struct Mst_tutorials {
    int32_t id = 0;
    int32_t group_id = 0;
    int32_t paging_id = 0;
    QString image_file_name;
    QString disp_title;
    QString disp_text;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, group_id, paging_id, image_file_name, disp_title, disp_text, created_at, updated_at)
};

// Its place in the table names its animation.
struct Mst_tips {
    int32_t id = 0;
    QString title;
    QString description;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, description, created_at, updated_at)
};

struct Mst_sns_shares {
    int32_t id = 0;
    QString type;
    QString message;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, type, message, created_at, updated_at)
};

} // namespace Drov
