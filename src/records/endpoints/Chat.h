#pragma once

#include "records/definitions/Boyfriend.h"
#include "records/definitions/Chat.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct ChatInfoResponseData {
    Array<DefinitionTimelineInfo> timeline_infos;
    Array<DefinitionBoyfriendList> boyfriend_list;
    Array<DefinitionChatCountRecovery> chat_count_recovery_list;
    RECORD_FIELDS(timeline_infos, boyfriend_list, chat_count_recovery_list)
};

struct ChatInfoRequest {
    static constexpr auto Path = "/chat/info";
    static constexpr bool OnlyReads = true;
    using Data = ChatInfoResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using ChatInfoResponse = ResponseOf<ChatInfoRequest>;

struct ChatListResponseData {
    Array<DefinitionTimeline> timeline_components;
    RECORD_FIELDS(timeline_components)
};

struct ChatListRequest {
    static constexpr auto Path = "/chat/list";
    static constexpr bool MayRepeat = true;
    using Data = ChatListResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_boyfriend_id = 0;
    int64_t recent_created_at = 0;
    RECORD_FIELDS(common, mst_boyfriend_id, recent_created_at)
};
using ChatListResponse = ResponseOf<ChatListRequest>;

struct ChatPastResponseData {
    Array<DefinitionTimeline> timeline_components;
    RECORD_FIELDS(timeline_components)
};

struct ChatPastRequest {
    static constexpr auto Path = "/chat/past";
    static constexpr bool MayRepeat = true;
    using Data = ChatPastResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_boyfriend_id = 0;
    int64_t created_at = 0;
    RECORD_FIELDS(common, mst_boyfriend_id, created_at)
};
using ChatPastResponse = ResponseOf<ChatPastRequest>;

struct ChatRefreshCheckResponseData {
    bool is_refresh = false;
    RECORD_FIELDS(is_refresh)
};

struct ChatRefreshCheckRequest {
    static constexpr auto Path = "/chat/refresh/check";
    static constexpr bool MayLackData = true;
    using Data = ChatRefreshCheckResponseData;
    Maybe<DefinitionCommon> common;
    int32_t requested_at = 0;
    RECORD_FIELDS(common, requested_at)
};
using ChatRefreshCheckResponse = ResponseOf<ChatRefreshCheckRequest>;

struct ChatVoicePlayedResponseData {
    Maybe<DefinitionTimeline> timeline_component;
    RECORD_FIELDS(timeline_component)
};

struct ChatVoicePlayedRequest {
    static constexpr auto Path = "/chat/voice/played";
    static constexpr bool MayRepeat = true;
    using Data = ChatVoicePlayedResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_boyfriend_id = 0;
    QString message_id;
    RECORD_FIELDS(common, mst_boyfriend_id, message_id)
};
using ChatVoicePlayedResponse = ResponseOf<ChatVoicePlayedRequest>;

struct ChatCallReceiveResponseData {
    Maybe<DefinitionTimeline> timeline_component;
    RECORD_FIELDS(timeline_component)
};

struct ChatCallReceiveRequest {
    static constexpr auto Path = "/chat/call/receive";
    static constexpr bool MayRepeat = true;
    using Data = ChatCallReceiveResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_boyfriend_id = 0;
    QString message_id;
    int32_t video_play_time = 0;
    RECORD_FIELDS(common, mst_boyfriend_id, message_id, video_play_time)
};
using ChatCallReceiveResponse = ResponseOf<ChatCallReceiveRequest>;

struct ChatRecoveryResponseDataUser {
    int32_t love = 0;
    int32_t chat_sendable_count = 0;
    int32_t recovery_last_datetime = 0;
    RECORD_FIELDS(love, chat_sendable_count, recovery_last_datetime)
};

struct ChatRecoveryResponseData {
    Maybe<ChatRecoveryResponseDataUser> user;
    int32_t recovery_count = 0;
    int32_t last_reset_datetime = 0;
    RECORD_FIELDS(user, recovery_count, last_reset_datetime)
};

struct ChatRecoveryRequest {
    static constexpr auto Path = "/chat/recovery";
    static constexpr bool IsPaid = true;
    using Data = ChatRecoveryResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_chat_count_recovery_id = 0;
    RECORD_FIELDS(common, mst_chat_count_recovery_id)
};
using ChatRecoveryResponse = ResponseOf<ChatRecoveryRequest>;

struct ChatGiftResponseDataItemsSubstituteItem {
    int32_t mst_item_id = 0;
    int32_t number = 0;
    RECORD_FIELDS(mst_item_id, number)
};

struct ChatGiftResponseDataItems {
    int32_t mst_item_id = 0; // a row of mst_rewards
    int32_t rarity = 0;
    Maybe<ChatGiftResponseDataItemsSubstituteItem> substitute_item;
    RECORD_FIELDS(mst_item_id, rarity, substitute_item)
};

struct ChatGiftResponseData {
    Maybe<DefinitionTimeline> timeline_component;
    Array<ChatGiftResponseDataItems> items;
    RECORD_FIELDS(timeline_component, items)
};

struct ChatGiftRequest {
    static constexpr auto Path = "/chat/gift";
    static constexpr bool IsPaid = true;
    using Data = ChatGiftResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_boyfriend_id = 0;
    QString message_id;
    RECORD_FIELDS(common, mst_boyfriend_id, message_id)
};
using ChatGiftResponse = ResponseOf<ChatGiftRequest>;

struct StampListResponseData {
    Array<int32_t> stamp;
    RECORD_FIELDS(stamp)
};

struct StampListRequest {
    static constexpr auto Path = "/stamp/list";
    static constexpr bool MayRepeat = true;
    using Data = StampListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using StampListResponse = ResponseOf<StampListRequest>;

struct StampBuyResponseDataUser {
    int32_t love = 0;
    RECORD_FIELDS(love)
};

struct StampBuyResponseData {
    Maybe<DefinitionStamp> stamp;
    Maybe<StampBuyResponseDataUser> user;
    RECORD_FIELDS(stamp, user)
};

struct StampBuyRequest {
    static constexpr auto Path = "/stamp/buy";
    static constexpr bool IsPaid = true;
    using Data = StampBuyResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_stamp_group_id = 0;
    RECORD_FIELDS(common, mst_stamp_group_id)
};
using StampBuyResponse = ResponseOf<StampBuyRequest>;

} // namespace Api
