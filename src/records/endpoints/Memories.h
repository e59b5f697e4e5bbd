#pragma once

#include "records/definitions/Memories.h"
#include "records/definitions/Progress.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct MemoriesListResponseDataMemoriesTrophy {
    int32_t mst_trophy_id = 0;
    int32_t achievement_date = 0;
    int32_t is_acquired = 0;
    RECORD_FIELDS(mst_trophy_id, achievement_date, is_acquired)
};

struct MemoriesListResponseDataMemories {
    QString my_birthday;
    QString boyfriend_birthday;
    QString status;
    int32_t friend_datetime = 0;
    int32_t couple_datetime = 0;
    Array<DefinitionBirthday> birthday;
    Array<DefinitionAnniversary> anniversary;
    Array<DefinitionBoyfriendSecret> boyfriend_secret;
    Array<MemoriesListResponseDataMemoriesTrophy> trophy;
    Array<DefinitionMemoryVoiceMessage> memory_voice_messages;
    Array<DefinitionMemoryVideoMessage> memory_video_messages;
    Array<DefinitionUnlock> unlocks;
    Array<DefinitionMemoryStill> memory_still;
    int32_t todays_word_id = 0;
    Array<DefinitionTodaysWordDetail> todays_word_details;
    RECORD_FIELDS(my_birthday, boyfriend_birthday, status, friend_datetime, couple_datetime, birthday, anniversary, boyfriend_secret,
                  trophy, memory_voice_messages, memory_video_messages, unlocks, memory_still, todays_word_id, todays_word_details)
};

struct MemoriesListResponseData {
    Maybe<MemoriesListResponseDataMemories> memories;
    RECORD_FIELDS(memories)
};

struct MemoriesListRequest {
    static constexpr auto Path = "/memories/list";
    static constexpr bool MayRepeat = true;
    using Data = MemoriesListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using MemoriesListResponse = ResponseOf<MemoriesListRequest>;

struct MemoriesRewardedAnniversaryResponseData {
    Array<DefinitionPresentbox> tbl_presents;
    RECORD_FIELDS(tbl_presents)
};

struct MemoriesRewardedAnniversaryRequest {
    static constexpr auto Path = "/memories/rewarded/anniversary";
    using Data = MemoriesRewardedAnniversaryResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_anniversary_id = 0;
    RECORD_FIELDS(common, mst_anniversary_id)
};
using MemoriesRewardedAnniversaryResponse = ResponseOf<MemoriesRewardedAnniversaryRequest>;

struct MemoriesRewardedSecretResponseData {
    Array<DefinitionPresentbox> tbl_presents;
    RECORD_FIELDS(tbl_presents)
};

struct MemoriesRewardedSecretRequest {
    static constexpr auto Path = "/memories/rewarded/secret";
    using Data = MemoriesRewardedSecretResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_boyfriend_secret_id = 0;
    RECORD_FIELDS(common, mst_boyfriend_secret_id)
};
using MemoriesRewardedSecretResponse = ResponseOf<MemoriesRewardedSecretRequest>;

struct MemoriesRewardedTrophyResponseData {
    Array<DefinitionPresentbox> tbl_presents;
    RECORD_FIELDS(tbl_presents)
};

struct MemoriesRewardedTrophyRequest {
    static constexpr auto Path = "/memories/rewarded/trophy";
    using Data = MemoriesRewardedTrophyResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_trophy_id = 0;
    RECORD_FIELDS(common, mst_trophy_id)
};
using MemoriesRewardedTrophyResponse = ResponseOf<MemoriesRewardedTrophyRequest>;

struct MemoriesWatchVoiceResponseData {
    Maybe<DefinitionMemoryVoiceMessage> tbl_memory_voice_message;
    RECORD_FIELDS(tbl_memory_voice_message)
};

struct MemoriesWatchVoiceRequest {
    static constexpr auto Path = "/memories/watch/voice";
    static constexpr bool MayRepeat = true;
    using Data = MemoriesWatchVoiceResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_memory_voice_message_id = 0;
    RECORD_FIELDS(common, mst_memory_voice_message_id)
};
using MemoriesWatchVoiceResponse = ResponseOf<MemoriesWatchVoiceRequest>;

struct MemoriesWatchVideoResponseData {
    Maybe<DefinitionMemoryVideoMessage> tbl_memory_video_message;
    RECORD_FIELDS(tbl_memory_video_message)
};

struct MemoriesWatchVideoRequest {
    static constexpr auto Path = "/memories/watch/video";
    static constexpr bool MayRepeat = true;
    using Data = MemoriesWatchVideoResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_memory_video_message_id = 0;
    RECORD_FIELDS(common, mst_memory_video_message_id)
};
using MemoriesWatchVideoResponse = ResponseOf<MemoriesWatchVideoRequest>;

struct MemoriesWatchStillRequest {
    static constexpr auto Path = "/memories/watch/still";
    static constexpr bool MayRepeat = true;
    using Data = DefinitionMemoryStill;
    Maybe<DefinitionCommon> common;
    int32_t mst_memory_still_id = 0;
    RECORD_FIELDS(common, mst_memory_still_id)
};
using MemoriesWatchStillResponse = ResponseOf<MemoriesWatchStillRequest>;

struct TrophyCheckResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(trophies, unlocks)
};

struct TrophyCheckRequest {
    static constexpr auto Path = "/trophy/check";
    static constexpr bool MayRepeat = true;
    using Data = TrophyCheckResponseData;
    Maybe<DefinitionCommon> common;
    QString unlock_type;
    RECORD_FIELDS(common, unlock_type)
};
using TrophyCheckResponse = ResponseOf<TrophyCheckRequest>;

} // namespace Api
