/*
 * Plain value rows of the master data, without behaviour of their own: AlbumRules,
 * AnniversaryRules and CollectionRules read several of them and decide what is shown. Numbers
 * start at 0 and texts empty. Rows refer to other tables by number, not by pointer. Each struct
 * names its members a second time in RECORD_FIELDS, in the order of declaration, so keep both
 * lists in step when a member is added, moved or removed.
 */
#pragma once
// Albums, anniversaries, secrets and the words of the day.
#include "records/Record.h"

namespace Drov {

struct Mst_memory_voice_messages {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t memory_no = 0;
    int32_t category_id = 0;
    // AlbumRules::Tab tests for gift_voice alone; an empty or unknown text lands in the Voice tab.
    QString voice_message_type; // voice, gift_voice
    QString title;
    QString content;
    QString file_name;
    QString cuesheet_name;
    int32_t is_unlocked_default = 0;
    int32_t premise_memory_no = 0;
    int32_t mst_unlock_id_1 = 0;
    int32_t mst_unlock_id_2 = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, memory_no, category_id, voice_message_type, title, content, file_name, cuesheet_name,
                  is_unlocked_default, premise_memory_no, mst_unlock_id_1, mst_unlock_id_2, created_at, updated_at)
};

struct Mst_memory_video_messages {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t memory_no = 0;
    int32_t category_id = 0;      // its series
    int32_t possessive_level = 0; // rank in its series
    QString title;
    QString file_name;
    int32_t is_unlocked_default = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, memory_no, category_id, possessive_level, title, file_name, is_unlocked_default, created_at,
                  updated_at)
};

struct Mst_memory_stills {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    // AlbumRules::Look tests this before the type: a gift still of category 2 gets the frame
    // "half", not "gift".
    int32_t category_id = 0; // 2 half-anniversary, 3 yami story
    // An unknown text counts as main in AlbumRules::Tab.
    QString still_type;      // main, sub, cross, gift
    QString title;
    QString still_file_name;
    QString icon_file_name;
    // When filled, the still gets a voice icon, except in category 3, which shows none.
    QString voice_file_name;
    int32_t order = 0;
    int32_t mst_unlock_id = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, category_id, still_type, title, still_file_name, icon_file_name, voice_file_name, order,
                  mst_unlock_id, created_at, updated_at)
};

struct Mst_anniversaries {
    int32_t id = 0;
    QString title;
    // Must equal the status of a birthday entry from the server before that entry applies to this
    // row. Types that contain "bday" are listed for everyone, not just for couples.
    QString anniversary_type; // meet, go_out, my_bday, boyfriend_bday
    // Added to the day of meeting or of becoming a couple: 100 with the unit day means 100 days
    // after it.
    int32_t method_value = 0;
    QString method; // unit of method_value: day, month, year
    int32_t mst_reward_id = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, title, anniversary_type, method_value, method, mst_reward_id, created_at, updated_at)
};

struct Mst_boyfriend_secrets {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    QString title;
    QString content;
    // Compared exactly with the type asked for, so a secret with another text appears in neither
    // list.
    QString secret_type; // story, chat
    int32_t mst_reward_id = 0;
    QString secret_id;
    int32_t mst_unlock_id = 0;
    // A name that contains "secret" marks a generic card; see CollectionRules::Secret::IsCard.
    QString still_name;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, title, content, secret_type, mst_reward_id, secret_id, mst_unlock_id, still_name, created_at,
                  updated_at)
};

// A set of words.
struct Mst_todays_words {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    QString name;
    QString content;
    int32_t price = 0;
    int32_t view_priority = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, name, content, price, view_priority, created_at, updated_at)
};

struct Mst_todays_word_details {
    int32_t id = 0;
    int32_t mst_todays_word_id = 0;
    int32_t word_no = 0; // from 1
    QString message;
    QString voice_file_name; // empty = silent
    QString image_file_name;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_todays_word_id, word_no, message, voice_file_name, image_file_name, created_at, updated_at)
};

} // namespace Drov
