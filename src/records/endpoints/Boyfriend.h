#pragma once

#include "records/definitions/Boyfriend.h"
#include "records/definitions/Item.h"
#include "records/definitions/Pet.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct BoyfriendConditionResponseData {
    int32_t mst_boyfriend_schedule_id = 0;
    RECORD_FIELDS(mst_boyfriend_schedule_id)
};

struct BoyfriendConditionRequest {
    static constexpr auto Path = "/boyfriend/condition";
    static constexpr bool MayRepeat = true;
    using Data = BoyfriendConditionResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using BoyfriendConditionResponse = ResponseOf<BoyfriendConditionRequest>;

struct BoyfriendScheduleResponseDataBoyfriend {
    Array<DefinitionCharaTimeline> timeline;
    Array<int32_t> loop_timeline_id;
    int32_t play_count = 0;
    RECORD_FIELDS(timeline, loop_timeline_id, play_count)
};

struct BoyfriendScheduleResponseDataPet {
    Array<DefinitionCharaTimeline> timeline;
    Array<int32_t> loop_timeline_id;
    int32_t play_count = 0;
    RECORD_FIELDS(timeline, loop_timeline_id, play_count)
};

struct BoyfriendScheduleResponseData {
    Maybe<BoyfriendScheduleResponseDataBoyfriend> boyfriend;
    Maybe<BoyfriendScheduleResponseDataPet> pet;
    int32_t remaining_seconds = 0;
    int32_t mst_boyfriend_schedule_id = 0;
    RECORD_FIELDS(boyfriend, pet, remaining_seconds, mst_boyfriend_schedule_id)
};

struct BoyfriendScheduleRequest {
    static constexpr auto Path = "/boyfriend/schedule";
    static constexpr bool MayRepeat = true;
    using Data = BoyfriendScheduleResponseData;
    Maybe<DefinitionCommon> common;
    QString before_transition_type;
    int32_t datetime = 0;
    RECORD_FIELDS(common, before_transition_type, datetime)
};
using BoyfriendScheduleResponse = ResponseOf<BoyfriendScheduleRequest>;

struct BoyfriendWeatherResponseData {
    QString time;
    QString weather;
    RECORD_FIELDS(time, weather)
};

struct BoyfriendWeatherRequest {
    static constexpr auto Path = "/boyfriend/weather";
    static constexpr bool MayRepeat = true;
    using Data = BoyfriendWeatherResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using BoyfriendWeatherResponse = ResponseOf<BoyfriendWeatherRequest>;

struct BoyfriendPresentListResponseData {
    Array<DefinitionItem> boyfriend_presents;
    RECORD_FIELDS(boyfriend_presents)
};

struct BoyfriendPresentListRequest {
    static constexpr auto Path = "/boyfriend/present/list";
    static constexpr bool MayRepeat = true;
    using Data = BoyfriendPresentListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using BoyfriendPresentListResponse = ResponseOf<BoyfriendPresentListRequest>;

struct BoyfriendPresentSendResponseDataUser {
    int32_t favor_level = 0;
    int32_t possessive_level = 0;
    RECORD_FIELDS(favor_level, possessive_level)
};

struct BoyfriendPresentSendResponseData {
    Maybe<BoyfriendPresentSendResponseDataUser> user;
    RECORD_FIELDS(user)
};

struct BoyfriendPresentSendRequest {
    static constexpr auto Path = "/boyfriend/present/send";
    using Data = BoyfriendPresentSendResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_boyfriend_id = 0;
    int32_t mst_item_id = 0;
    RECORD_FIELDS(common, mst_boyfriend_id, mst_item_id)
};
using BoyfriendPresentSendResponse = ResponseOf<BoyfriendPresentSendRequest>;

struct YamimodeBuyResponseData {
    Maybe<DefinitionBoyfriend> boyfriend;
    RECORD_FIELDS(boyfriend)
};

struct YamimodeBuyRequest {
    static constexpr auto Path = "/yamimode/buy";
    static constexpr bool IsPaid = true;
    using Data = YamimodeBuyResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_yami_mode_effect_id = 0;
    RECORD_FIELDS(common, mst_yami_mode_effect_id)
};
using YamimodeBuyResponse = ResponseOf<YamimodeBuyRequest>;

struct YamimodeSwitchResponseData {
    Maybe<DefinitionBoyfriend> boyfriend;
    RECORD_FIELDS(boyfriend)
};

struct YamimodeSwitchRequest {
    static constexpr auto Path = "/yamimode/switch";
    using Data = YamimodeSwitchResponseData;
    Maybe<DefinitionCommon> common;
    bool is_yami_mode = false;
    RECORD_FIELDS(common, is_yami_mode)
};
using YamimodeSwitchResponse = ResponseOf<YamimodeSwitchRequest>;

struct YamimodeSyncexpireResponseData {
    Maybe<DefinitionBoyfriend> boyfriend;
    RECORD_FIELDS(boyfriend)
};

struct YamimodeSyncexpireRequest {
    static constexpr auto Path = "/yamimode/syncexpire";
    using Data = YamimodeSyncexpireResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using YamimodeSyncexpireResponse = ResponseOf<YamimodeSyncexpireRequest>;

} // namespace Api
