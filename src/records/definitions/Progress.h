#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionTrophy {
    int32_t mst_trophy_id = 0;
    int32_t mst_boyfriend_id = 0;
    int32_t is_acquired = 0;
    RECORD_FIELDS(mst_trophy_id, mst_boyfriend_id, is_acquired)
};

struct DefinitionUnlock {
    int32_t mst_unlock_id = 0;
    int32_t mst_boyfriend_id = 0;
    bool status = false;
    int32_t unlock_progress = 0;
    RECORD_FIELDS(mst_unlock_id, mst_boyfriend_id, status, unlock_progress)
};

struct DefinitionTutorial {
    int32_t step = 0;
    RECORD_FIELDS(step)
};

struct DefinitionPresentbox {
    int32_t id = 0;
    int32_t period = 0;
    bool is_new = false;
    int32_t mst_reward_id = 0;
    bool is_received = false;
    int32_t created_at = 0;
    RECORD_FIELDS(id, period, is_new, mst_reward_id, is_received, created_at)
};

} // namespace Api
