/*
 * Declares the records for listing the present box and for receiving presents from it. The list
 * can be asked for again and returns waiting presents and past ones in two arrays. Receiving sends
 * a set of ids and is marked IsPaid; its answer brings presents, changed items and the user.
 */
#pragma once

#include "records/definitions/Item.h"
#include "records/definitions/Progress.h"
#include "records/definitions/User.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

// The list has its own entry type; the receive answer uses DefinitionPresentbox instead, so the
// two cannot be assigned to each other.
struct PresentboxListResponseDataPresentbox {
    int32_t id = 0;
    int32_t period = 0;
    bool is_new = false;
    int32_t remark = 0;
    int32_t mst_reward_id = 0;
    int32_t created_at = 0;
    RECORD_FIELDS(id, period, is_new, remark, mst_reward_id, created_at)
};

// Has received_date where a waiting present has period and is_new.
struct PresentboxListResponseDataPresentHistory {
    int32_t id = 0;
    int32_t mst_reward_id = 0;
    int32_t remark = 0;
    int32_t received_date = 0;
    int32_t created_at = 0;
    RECORD_FIELDS(id, mst_reward_id, remark, received_date, created_at)
};

struct PresentboxListResponseData {
    Array<PresentboxListResponseDataPresentbox> presentbox;
    Array<PresentboxListResponseDataPresentHistory> present_history;
    RECORD_FIELDS(presentbox, present_history)
};

struct PresentboxListRequest {
    static constexpr auto Path = "/presentbox/list";
    static constexpr bool MayRepeat = true;
    using Data = PresentboxListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PresentboxListResponse = ResponseOf<PresentboxListRequest>;

struct PresentboxReceiveResponseData {
    Array<DefinitionPresentbox> tbl_presents;
    Array<DefinitionItem> updated_items;
    Maybe<DefinitionUser> user;
    int32_t status = 0;
    RECORD_FIELDS(tbl_presents, updated_items, user, status)
};

struct PresentboxReceiveRequest {
    static constexpr auto Path = "/presentbox/receive";
    static constexpr bool IsPaid = true;
    using Data = PresentboxReceiveResponseData;
    Maybe<DefinitionCommon> common;
    // One request can name several presents. The array starts empty, so the caller has to fill it
    // before sending.
    Array<int32_t> tbl_present_ids;
    RECORD_FIELDS(common, tbl_present_ids)
};
using PresentboxReceiveResponse = ResponseOf<PresentboxReceiveRequest>;

} // namespace Api
