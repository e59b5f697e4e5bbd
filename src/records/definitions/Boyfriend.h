#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionBoyfriend {
    QString description;
    int32_t mst_boyfriend_id = 0;
    bool is_active = false;
    QString status;
    int32_t possessive_level = 0;
    int32_t favor_level = 0;
    int32_t chat_sendable_count = 0;
    int32_t recovery_last_datetime = 0;
    int32_t mst_yami_mode_effect_id = 0;
    int32_t yami_mode_expire_at = 0;
    bool is_yami_mode = false;
    RECORD_FIELDS(description, mst_boyfriend_id, is_active, status, possessive_level, favor_level, chat_sendable_count,
                  recovery_last_datetime, mst_yami_mode_effect_id, yami_mode_expire_at, is_yami_mode)
};

struct DefinitionBoyfriendList {
    int32_t mst_boyfriend_id = 0;
    int32_t no = 0;
    int32_t mst_yami_mode_effect_id = 0;
    int32_t yami_mode_expire_at = 0;
    bool is_yami_mode = false;
    RECORD_FIELDS(mst_boyfriend_id, no, mst_yami_mode_effect_id, yami_mode_expire_at, is_yami_mode)
};

} // namespace Api
