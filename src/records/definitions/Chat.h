#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionTimeline {
    QString message_id;
    int32_t message_no = 0;
    int64_t created_at = 0; // milliseconds; every other time on the wire counts seconds
    QString type;
    QString contents;
    QString user_id;
    QString mst_boyfriend_id; // text here, a number everywhere else
    int32_t delay = 0;
    bool is_read = false;
    bool is_from_user = false;
    QString guid;
    bool is_cancel_message = false;
    RECORD_FIELDS(message_id, message_no, created_at, type, contents, user_id, mst_boyfriend_id, delay, is_read, is_from_user, guid,
                  is_cancel_message)
};

struct DefinitionTimelineInfo {
    int32_t boyfriend_id = 0;
    QString room_id;
    int32_t new_messages_count = 0;
    Maybe<DefinitionTimeline> last_message;
    RECORD_FIELDS(boyfriend_id, room_id, new_messages_count, last_message)
};

struct DefinitionChatCountRecovery {
    int32_t mst_chat_count_recovery_id = 0;
    int32_t recovery_count = 0;
    int32_t last_reset_datetime = 0;
    RECORD_FIELDS(mst_chat_count_recovery_id, recovery_count, last_reset_datetime)
};

struct DefinitionStamp {
    int32_t mst_stamp_group_id = 0;
    RECORD_FIELDS(mst_stamp_group_id)
};

} // namespace Api
