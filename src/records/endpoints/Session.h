/*
 * Declares the records of the calls that log in and fetch connection addresses, versions and
 * master data. Login and versions take a shared definition straight as their Data, while the
 * others have an answer struct of their own or NoData. None of these requests is marked MayRepeat
 * or IsPaid.
 */
#pragma once

#include "records/definitions/Story.h"
#include "records/definitions/Versions.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct LoginRequest {
    static constexpr auto Path = "/login";
    using Data = DefinitionTokenData;
    Maybe<DefinitionCommon> common;
    // Listed in RECORD_SECRETS as well as in RECORD_FIELDS; keep it in both when renaming it, or
    // the mark is lost.
    QString user_code;
    RECORD_FIELDS(common, user_code)
    RECORD_SECRETS(user_code)
};
using LoginResponse = ResponseOf<LoginRequest>;

struct ConnectionInfoResponseData {
    QString web_api_url;
    QString s3_url;
    QString websocket_url;
    RECORD_FIELDS(web_api_url, s3_url, websocket_url)
};

struct ConnectionInfoRequest {
    static constexpr auto Path = "/connection/info";
    using Data = ConnectionInfoResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using ConnectionInfoResponse = ResponseOf<ConnectionInfoRequest>;

struct VersionsRequest {
    static constexpr auto Path = "/versions";
    using Data = DefinitionVersions;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using VersionsResponse = ResponseOf<VersionsRequest>;

// The tables travel in the same reply; whoever needs them reads them from its bytes.
struct MasterListRequest {
    static constexpr auto Path = "/master/list";
    using Data = NoData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using MasterListResponse = ResponseOf<MasterListRequest>;

struct MasterStoryResponseDataMaster {
    Array<DefinitionMstMainStories> mst_main_stories;
    Array<DefinitionMstSubStories> mst_sub_stories;
    int32_t story_updated_at = 0;
    RECORD_FIELDS(mst_main_stories, mst_sub_stories, story_updated_at)
};

// The stories sit one level down, inside master, so check that master has a value before reaching
// for them.
struct MasterStoryResponseData {
    Maybe<MasterStoryResponseDataMaster> master;
    RECORD_FIELDS(master)
};

struct MasterStoryRequest {
    static constexpr auto Path = "/master/story";
    using Data = MasterStoryResponseData;
    Maybe<DefinitionCommon> common;
    // The answer has a field of the same name in its master part. It starts at 0 when the caller
    // sets nothing.
    int32_t story_updated_at = 0;
    RECORD_FIELDS(common, story_updated_at)
};
using MasterStoryResponse = ResponseOf<MasterStoryRequest>;

} // namespace Api
