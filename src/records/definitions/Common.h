#pragma once

#include "records/Record.h"

namespace Api {

// The client's platform and versions, in every request.
struct DefinitionCommon {
    int32_t os = 0;
    QString app_version;
    QString resource_version;
    QString master_version;
    RECORD_FIELDS(os, app_version, resource_version, master_version)
};

// The server's clock and news, in every reply.
struct DefinitionCommonResponse {
    int32_t server = 0;
    bool is_master_update = false;
    bool is_new_date = false;
    RECORD_FIELDS(server, is_master_update, is_new_date)
};

} // namespace Api
