/*
 * Keeps request and answer records in the usual pairs, with Data and ResponseOf, but without Path,
 * MayRepeat or the other marks. A request from here needs a Path of its own before it can be sent
 * like those in the other headers.
 */
#pragma once

#include "records/definitions/Mission.h"
#include "records/endpoints/Endpoint.h"

// Records of calls that the server knows and the game never makes; they have no path here.

namespace Api {

struct MasterUrlResponseData {
    QString master;
    // Text and not a number, so "10" sorts before "9" if two are compared as they are.
    QString version;
    RECORD_FIELDS(master, version)
};

struct MasterUrlRequest {
    using Data = MasterUrlResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using MasterUrlResponse = ResponseOf<MasterUrlRequest>;

struct DebugCooldownReturnResponseData {
    bool is_update_success = false;
    RECORD_FIELDS(is_update_success)
};

struct DebugCooldownReturnRequest {
    using Data = DebugCooldownReturnResponseData;
    Maybe<DefinitionCommon> common;
    QString activity_id;
    QString intent;
    RECORD_FIELDS(common, activity_id, intent)
};
using DebugCooldownReturnResponse = ResponseOf<DebugCooldownReturnRequest>;

struct MissionHistoryResponseData {
    Array<DefinitionTblMission> tbl_mission;
    Array<DefinitionTblMissionEvent> tbl_mission_event;
    RECORD_FIELDS(tbl_mission, tbl_mission_event)
};

struct MissionHistoryRequest {
    using Data = MissionHistoryResponseData;
    Maybe<DefinitionCommon> common;
    // Starts at 0; the answer holds no page count or total.
    int32_t page = 0;
    QString mission_category;
    RECORD_FIELDS(common, page, mission_category)
};
using MissionHistoryResponse = ResponseOf<MissionHistoryRequest>;

struct PetCameraViewingEndResponseData {
    bool is_update_success = false;
    RECORD_FIELDS(is_update_success)
};

struct PetCameraViewingEndRequest {
    using Data = PetCameraViewingEndResponseData;
    Maybe<DefinitionCommon> common;
    // Same name and type as in PetCameraViewingStartRequest, but there is no request_id here to
    // tie the end to a certain start.
    int32_t type = 0;
    RECORD_FIELDS(common, type)
};
using PetCameraViewingEndResponse = ResponseOf<PetCameraViewingEndRequest>;

} // namespace Api
