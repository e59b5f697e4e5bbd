#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionMstMainStories {
    int32_t id = 0;
    int32_t chapter = 0;
    int32_t story = 0;
    QString title;
    QString synopsis;
    int32_t price_ring = 0;
    QString start_at;
    int32_t mst_unlock_id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t mirel_chapter = 0;
    int32_t mirel_element = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, chapter, story, title, synopsis, price_ring, start_at, mst_unlock_id, mst_boyfriend_id, mirel_chapter, mirel_element,
                  created_at, updated_at)
};

struct DefinitionMstSubStories {
    int32_t id = 0;
    QString event_category;
    int32_t story = 0;
    QString title;
    QString synopsis;
    int32_t price_chain = 0;
    QString start_at;
    QString end_at;
    int32_t mst_unlock_id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t mirel_chapter = 0;
    int32_t mirel_element = 0;
    int32_t extra_chain = 0;
    QString created_at;
    QString updated_at;
    RECORD_FIELDS(id, event_category, story, title, synopsis, price_chain, start_at, end_at, mst_unlock_id, mst_boyfriend_id, mirel_chapter,
                  mirel_element, extra_chain, created_at, updated_at)
};

struct DefinitionMainStory {
    int32_t mst_main_story_id = 0;
    bool is_purchase = false;
    bool is_read = false;
    bool is_unlock = false;
    RECORD_FIELDS(mst_main_story_id, is_purchase, is_read, is_unlock)
};

struct DefinitionSubStory {
    int32_t mst_sub_story_id = 0;
    bool is_purchase = false;
    bool is_read = false;
    bool is_unlock = false;
    bool is_nomal_period = false; // the server spells it so
    RECORD_FIELDS(mst_sub_story_id, is_purchase, is_read, is_unlock, is_nomal_period)
};

} // namespace Api
