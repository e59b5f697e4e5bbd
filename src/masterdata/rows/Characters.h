#pragma once
// The boyfriends, their pets, days and rooms.
#include "records/Record.h"

namespace Drov {

struct Mst_boyfriends {
    int32_t id = 0;
    QString name;
    QString cap_name; // his code name in requests
    QString content;
    QString background_img;
    int32_t mst_main_story_id = 0;
    QString birthday; // "yyyy-MM-dd"
    int32_t possessive_level_2_story = 0;
    int32_t possessive_level_3_favor_level = 0;
    int32_t unlock_love_count = 0; // price in paid love
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, name, cap_name, content, background_img, mst_main_story_id, birthday, possessive_level_2_story,
                  possessive_level_3_favor_level, unlock_love_count, created_at, updated_at)
};

struct Mst_pets {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    QString name;
    QString petfood_type;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, name, petfood_type, created_at, updated_at)
};

struct Mst_boyfriend_presents {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t mst_item_id = 0;
    QString cap_content;
    QString start_at;
    int32_t add_favor_level = 0;
    QString created_at;
    QString updated_at;
    QString present_name;
    RECORD_FIELDS(id, mst_boyfriend_id, mst_item_id, cap_content, start_at, add_favor_level, created_at, updated_at, present_name)
};

// One slot of his day. The server says which one is current.
struct Mst_boyfriend_schedules {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    QString schedule;
    int32_t is_incapacitated = 0; // 1 = can answer
    QString start_at;
    QString end_at;
    QString condition;
    QString text;
    QString location;
    QString chara_demo_number;        // demo ids, from home
    QString return_chara_demo_number; // demo ids, from the chat
    QString pet_chara_demo_number;    // one demo id
    QString schedule_animation;       // picture name without "_<boyfriend>.png"
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, schedule, is_incapacitated, start_at, end_at, condition, text, location, chara_demo_number,
                  return_chara_demo_number, pet_chara_demo_number, schedule_animation, created_at, updated_at)
};

// An object in his room. The server says which ones stand there.
struct Mst_room_objects {
    int32_t id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t type = 0;
    QString object_tag; // the name by which the server lists it
    int32_t mst_item_id = 0;
    QString start_date;
    QString end_date;
    QString position; // "x,y,z" in the room
    QString rotation; // "x,y,z" of a quaternion, not angles
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, mst_boyfriend_id, type, object_tag, mst_item_id, start_date, end_date, position, rotation, created_at, updated_at)
};

struct Mst_ar_materials {
    int32_t id = 0;
    QString image_name;
    int32_t mst_boyfriend_id = 0;
    int32_t mst_unlock_id = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, image_name, mst_boyfriend_id, mst_unlock_id, created_at, updated_at)
};

// When the times of day begin in Ibe's room, month by month ("HH:mm:ss").
struct Mst_ibe_room_seasons {
    int32_t id = 0;
    int32_t month = 0;
    QString early_morning;
    QString morning;
    QString noon;
    QString evening;
    QString night;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, month, early_morning, morning, noon, evening, night, created_at, updated_at)
};

// A stretch of a character's recorded motion. It never ends at frame 0, which marks the end of a sequence.
struct Mst_timelines {
    int32_t id = 0;
    int32_t start = 0; // frames
    int32_t end = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, start, end, created_at, updated_at)
};
using Mst_oru_timelines = Mst_timelines;
using Mst_cat_timelines = Mst_timelines;
using Mst_ibe_timelines = Mst_timelines;
using Mst_chinchilla_timelines = Mst_timelines;

struct Mst_charademos {
    int32_t id = 0;
    QString timeline_number; // segment ids in order of play, "0" = the empty one
    QString repeat_playback_timeline_number;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, timeline_number, repeat_playback_timeline_number, created_at, updated_at)
};
using Mst_oru_charademos = Mst_charademos;
using Mst_cat_charademos = Mst_charademos;
using Mst_ibe_charademos = Mst_charademos;
using Mst_chinchilla_charademos = Mst_charademos;

} // namespace Drov
