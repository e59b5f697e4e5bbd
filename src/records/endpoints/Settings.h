/*
 * Declares the records for saving and resetting the settings, and for switching the calendar and
 * weather links on or off. Saving answers with a bare success flag, whereas a reset answers with
 * the settings themselves. Both link calls answer with trophies and unlocks.
 */
#pragma once

#include "records/definitions/Progress.h"
#include "records/definitions/User.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct SettingsUpdateResponseData {
    bool is_update_success = false;
    RECORD_FIELDS(is_update_success)
};

// Sends the whole set at once. No setting here is a Maybe, so one that is left at its default
// reads as off or 0 and not as "unchanged"; fill every field from the current settings.
struct SettingsUpdateRequest {
    static constexpr auto Path = "/settings/update";
    using Data = SettingsUpdateResponseData;
    Maybe<DefinitionCommon> common;
    bool bgm_flag = false;
    int32_t bgm_volume = 0;
    int32_t se_volume = 0;
    int32_t voice_volume = 0;
    int32_t message_speed = 0;
    bool is_push_notification = false;
    RECORD_FIELDS(common, bgm_flag, bgm_volume, se_volume, voice_volume, message_speed, is_push_notification)
};
using SettingsUpdateResponse = ResponseOf<SettingsUpdateRequest>;

struct SettingsResetResponseData {
    // May be without a value, so check it before taking the settings over.
    Maybe<DefinitionSettings> settings;
    RECORD_FIELDS(settings)
};

struct SettingsResetRequest {
    static constexpr auto Path = "/settings/reset";
    using Data = SettingsResetResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using SettingsResetResponse = ResponseOf<SettingsResetRequest>;

struct ApilinkagCalendarResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(trophies, unlocks)
};

struct ApilinkagCalendarRequest {
    static constexpr auto Path = "/apilinkag/calendar";
    using Data = ApilinkagCalendarResponseData;
    Maybe<DefinitionCommon> common;
    // One call serves both directions: true switches the link on, and the default false switches
    // it off.
    bool is_cooperation_on = false;
    // Named in RECORD_SECRETS too, so keep both lists in step. The weather request has no such
    // code.
    QString auth_code;
    RECORD_FIELDS(common, is_cooperation_on, auth_code)
    RECORD_SECRETS(auth_code)
};
using ApilinkagCalendarResponse = ResponseOf<ApilinkagCalendarRequest>;

struct ApilinkagWeatherResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(trophies, unlocks)
};

struct ApilinkagWeatherRequest {
    static constexpr auto Path = "/apilinkag/weather";
    using Data = ApilinkagWeatherResponseData;
    Maybe<DefinitionCommon> common;
    bool is_cooperation_on = false;
    RECORD_FIELDS(common, is_cooperation_on)
};
using ApilinkagWeatherResponse = ResponseOf<ApilinkagWeatherRequest>;

} // namespace Api
