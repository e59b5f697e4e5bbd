#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionVersions {
    QString ios_app_version;
    QString android_app_version;
    QString ios_resource_version;
    QString android_resource_version;
    QString master_version;
    int32_t information_updated_at = 0;
    int32_t story_updated_at = 0;
    RECORD_FIELDS(ios_app_version, android_app_version, ios_resource_version, android_resource_version, master_version,
                  information_updated_at, story_updated_at)
};

struct DefinitionTokenData {
    QString token;
    QString token_type;
    int32_t expires_in = 0;
    RECORD_FIELDS(token, token_type, expires_in)
    RECORD_SECRETS(token)
};

} // namespace Api
