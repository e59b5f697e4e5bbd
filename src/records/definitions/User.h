#pragma once

#include "records/Record.h"

namespace Api {

struct DefinitionUser {
    QString id;
    int32_t os = 0;
    QString device;
    int32_t last_login_time = 0;
    int32_t free_love = 0;
    int32_t love = 0;
    bool is_pet_camera_activated = false;
    int32_t chain = 0;
    int32_t ring = 0;
    int32_t subscribe_status = 0;
    bool is_push_notification = false;
    int32_t played_date = 0;
    bool bgm_flag = false;
    int32_t bgm_volume = 0;
    int32_t se_volume = 0;
    int32_t voice_volume = 0;
    int32_t message_speed = 0;
    int32_t message_counter = 0;
    bool mainte_through_flag = false;
    int32_t cal_last_fetched_date = 0;
    int32_t no_response_time = 0;
    int32_t share_date = 0;
    QString city_code;
    int32_t weather_cap_time = 0;
    int32_t weather_cap_flag = 0;
    int32_t sleep_cap_time = 0;
    bool apilinkag_sleep_flag = false;
    QString takeover_id;
    RECORD_FIELDS(id, os, device, last_login_time, free_love, love, is_pet_camera_activated, chain, ring, subscribe_status,
                  is_push_notification, played_date, bgm_flag, bgm_volume, se_volume, voice_volume, message_speed, message_counter,
                  mainte_through_flag, cal_last_fetched_date, no_response_time, share_date, city_code, weather_cap_time, weather_cap_flag,
                  sleep_cap_time, apilinkag_sleep_flag, takeover_id)
    RECORD_SECRETS(takeover_id)
};

struct DefinitionSettings {
    bool bgm_flag = false;
    int32_t bgm_volume = 0;
    int32_t se_volume = 0;
    int32_t voice_volume = 0;
    int32_t message_speed = 0;
    bool is_push_notification = false;
    RECORD_FIELDS(bgm_flag, bgm_volume, se_volume, voice_volume, message_speed, is_push_notification)
};

} // namespace Api
