#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionAnniversary {
    int32_t mst_anniversary_id = 0;
    int32_t remaining_count = 0;
    int32_t is_acquired = 0;
    RECORD_FIELDS(mst_anniversary_id, remaining_count, is_acquired)
};

struct DefinitionBirthday {
    int32_t mst_anniversary_id = 0;
    int32_t remaining_count = 0;
    QString status;
    int32_t is_acquired = 0;
    RECORD_FIELDS(mst_anniversary_id, remaining_count, status, is_acquired)
};

struct DefinitionBoyfriendSecret {
    int32_t mst_boyfriend_secret_id = 0;
    int32_t unlock_date = 0;
    int32_t is_acquired = 0;
    RECORD_FIELDS(mst_boyfriend_secret_id, unlock_date, is_acquired)
};

// A secret as the story replies report it.
struct DefinitionSecret {
    int32_t mst_boyfriend_secret_id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t is_acquired = 0;
    RECORD_FIELDS(mst_boyfriend_secret_id, mst_boyfriend_id, is_acquired)
};

struct DefinitionMemoryVoiceMessage {
    int32_t mst_boyfriend_id = 0;
    int32_t mst_memory_voice_message_id = 0;
    bool is_watched = false;
    RECORD_FIELDS(mst_boyfriend_id, mst_memory_voice_message_id, is_watched)
};

struct DefinitionMemoryVideoMessage {
    int32_t mst_boyfriend_id = 0;
    int32_t mst_memory_video_message_id = 0;
    bool is_watched = false;
    RECORD_FIELDS(mst_boyfriend_id, mst_memory_video_message_id, is_watched)
};

struct DefinitionMemoryStill {
    int32_t mst_memory_still_id = 0;
    bool is_watched = false;
    RECORD_FIELDS(mst_memory_still_id, is_watched)
};

struct DefinitionTodaysWordDetail {
    int32_t mst_boyfriend_id = 0;
    int32_t mst_todays_word_id = 0;
    int32_t max_word_no = 0;
    int32_t now_word_no = 0;
    int32_t new_count = 0;
    RECORD_FIELDS(mst_boyfriend_id, mst_todays_word_id, max_word_no, now_word_no, new_count)
};

} // namespace Api
