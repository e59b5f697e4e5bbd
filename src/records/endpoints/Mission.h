/*
 * Declares the records of four mission calls. Each request struct names its path and points with
 * Data at the struct that its answer fills, and ResponseOf ties the two together under a Response
 * name for callers. All four answers carry the same two arrays, tbl_mission and tbl_mission_event;
 * the list adds badge counts and the toast call adds its toasts. RECORD_FIELDS names the members
 * of each struct once more, so a member that is added, renamed or removed has to be changed in
 * both places.
 */
#pragma once

#include "records/definitions/Mission.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct MissionListResponseData {
    Array<DefinitionTblMission> tbl_mission;
    Array<DefinitionTblMissionEvent> tbl_mission_event;
    // Both counts start at 0, so a record that nothing has filled reads as having no new badges.
    int32_t daily_mission_newbadge_count = 0;
    int32_t event_mission_newbadge_count = 0;
    RECORD_FIELDS(tbl_mission, tbl_mission_event, daily_mission_newbadge_count, event_mission_newbadge_count)
};

struct MissionListRequest {
    static constexpr auto Path = "/mission/list";
    static constexpr bool MayRepeat = true;
    using Data = MissionListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using MissionListResponse = ResponseOf<MissionListRequest>;

struct MissionProgressInfoResponseData {
    Array<DefinitionTblMission> tbl_mission;
    Array<DefinitionTblMissionEvent> tbl_mission_event;
    RECORD_FIELDS(tbl_mission, tbl_mission_event)
};

struct MissionProgressInfoRequest {
    static constexpr auto Path = "/mission/progressInfo";
    static constexpr bool MayRepeat = true;
    using Data = MissionProgressInfoResponseData;
    Maybe<DefinitionCommon> common;
    // Free text, empty until the caller sets it; the other three requests carry nothing but
    // common.
    QString mission_type;
    RECORD_FIELDS(common, mission_type)
};
using MissionProgressInfoResponse = ResponseOf<MissionProgressInfoRequest>;

struct MissionProgressVuroResponseData {
    Array<DefinitionTblMission> tbl_mission;
    Array<DefinitionTblMissionEvent> tbl_mission_event;
    RECORD_FIELDS(tbl_mission, tbl_mission_event)
};

struct MissionProgressVuroRequest {
    // Unlike its three neighbours this request does not declare MayRepeat, so do not treat it as
    // one that can be sent twice.
    static constexpr auto Path = "/mission/progressVuro";
    using Data = MissionProgressVuroResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using MissionProgressVuroResponse = ResponseOf<MissionProgressVuroRequest>;

struct MissionToastResponseData {
    Array<DefinitionTblMission> tbl_mission;
    Array<DefinitionTblMissionEvent> tbl_mission_event;
    Array<DefinitionToast> toast;
    RECORD_FIELDS(tbl_mission, tbl_mission_event, toast)
};

struct MissionToastRequest {
    static constexpr auto Path = "/mission/toast";
    static constexpr bool MayRepeat = true;
    using Data = MissionToastResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using MissionToastResponse = ResponseOf<MissionToastRequest>;

} // namespace Api
