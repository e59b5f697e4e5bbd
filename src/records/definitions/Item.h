#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionItem {
    int32_t mst_item_id = 0;
    int32_t number = 0;
    RECORD_FIELDS(mst_item_id, number)
};

// The player's answer to a profile question.
struct DefinitionInformation {
    int32_t mst_um_id = 0;
    QString answer;
    RECORD_FIELDS(mst_um_id, answer)
};

struct DefinitionCampaign {
    QString img_url;
    QString link_url;
    RECORD_FIELDS(img_url, link_url)
};

} // namespace Api
