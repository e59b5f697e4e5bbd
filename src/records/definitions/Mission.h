#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionTblMission {
    int32_t mission_date = 0;
    int32_t mst_mission_id = 0;
    int32_t mst_mission_detail_id = 0;
    int32_t mission_count = 0;
    int32_t achieve_check = 0;
    int32_t toast_check = 0;
    int32_t achieve_at = 0;
    RECORD_FIELDS(mission_date, mst_mission_id, mst_mission_detail_id, mission_count, achieve_check, toast_check, achieve_at)
};

struct DefinitionTblMissionEvent {
    int32_t mst_mission_id = 0;
    int32_t mst_mission_detail_id = 0;
    int32_t mission_count = 0;
    int32_t achieve_check = 0;
    int32_t toast_check = 0;
    int32_t achieve_at = 0;
    RECORD_FIELDS(mst_mission_id, mst_mission_detail_id, mission_count, achieve_check, toast_check, achieve_at)
};

struct DefinitionToast {
    int32_t mst_boyfriend_id = 0;
    QString toast_type;
    int32_t mst_id = 0;
    RECORD_FIELDS(mst_boyfriend_id, toast_type, mst_id)
};

} // namespace Api
