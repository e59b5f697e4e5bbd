/*
 * Plain rows for the chat tables, without logic of their own; numbers start at 0 and strings
 * empty. Rows refer to each other by id: a stamp names its group, and a chat trigger names the
 * trigger it hangs on. Nothing here checks that the other row exists, so a reader has to expect
 * null from Table::Find. Each struct needs its id, from which Table builds its index.
 */
#pragma once
// Stamps, the ways to win back messages, and what he writes by himself.
#include "records/Record.h"

namespace Drov {

struct Mst_stamp_groups {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    QString group_name; // "gift_..." is never sold
    QString groupname_text;
    QString detail;
    int32_t price = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, group_name, groupname_text, detail, price, created_at, updated_at)
};

struct Mst_stamps {
    int32_t id = 0;
    QString title; // the picture's name, which the chat sends
    QString detail;
    int32_t mst_stamp_group_id = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, detail, mst_stamp_group_id, created_at, updated_at)
};

// The two counts multiply: a recovery_count of 3 with a recovery_chat_count of 5 allows 15
// messages a day.
struct Mst_chat_count_recoveries {
    int32_t id = 0; // 1 by watching an ad, 2 for paid love
    QString type;
    int32_t recovery_count = 0;      // times a day
    int32_t recovery_chat_count = 0; // messages won back
    int32_t price = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, type, recovery_count, recovery_chat_count, price, created_at, updated_at)
};

struct Mst_cool_downs {
    int32_t id = 0;
    QString type;
    int32_t time = 0;
    int32_t price = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, type, time, price, created_at, updated_at)
};

struct Mst_triggers {
    int32_t id = 0;
    QString title;
    QString timing;
    QString condition;
    QString val;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, timing, condition, val, created_at, updated_at)
};

struct Mst_chat_triggers {
    int32_t id = 0;
    QString title;
    int32_t mst_trigger_id = 0;
    // Table does not sort by this: it keeps the rows as the document has them, so a reader who
    // wants this order has to sort for it.
    int32_t order = 0;
    int32_t limit = 0;
    QString limit_type;
    int32_t delay_time = 0;
    QString start_at;
    QString end_at;
    QString cap_content;
    int32_t mst_boyfriend_id = 0;
    int32_t force_active_flag = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, mst_trigger_id, order, limit, limit_type, delay_time, start_at, end_at, cap_content, mst_boyfriend_id,
                  force_active_flag, created_at, updated_at)
};

} // namespace Drov
