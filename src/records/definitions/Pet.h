#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionCharaTimeline {
    int32_t timeline_id = 0;
    int32_t start = 0;
    int32_t end = 0;
    RECORD_FIELDS(timeline_id, start, end)
};

struct DefinitionPetcameraViewing {
    int32_t type = 0;
    int32_t free_views_day_count = 0;
    int32_t video_ads_views_day_count = 0;
    int32_t viewing_second = 0;
    QString viewing_date;
    RECORD_FIELDS(type, free_views_day_count, video_ads_views_day_count, viewing_second, viewing_date)
};

struct DefinitionPet {
    int32_t mst_pet_id = 0;
    QString nickname;
    int32_t satiety = 0;
    QString last_fed_time;
    int32_t count = 0;
    RECORD_FIELDS(mst_pet_id, nickname, satiety, last_fed_time, count)
};

} // namespace Api
