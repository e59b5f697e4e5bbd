/*
 * Declares the records for today's word: which ones come at login, and the calls that set, unlock
 * and read one. Set, unlock and read each take one mst_todays_word_id and declare MayLackData, so
 * whoever handles their answers has to be ready for one without data. Login and read may be
 * repeated, and unlock is the paid one.
 */
#pragma once

#include "records/definitions/Memories.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct TodayswordLoginResponseData {
    // These are ids of word details, whereas the requests below take ids of words; both are plain
    // numbers, so mixing them up compiles.
    Array<int32_t> mst_todays_word_detail_ids;
    RECORD_FIELDS(mst_todays_word_detail_ids)
};

struct TodayswordLoginRequest {
    static constexpr auto Path = "/todaysword/login";
    static constexpr bool MayRepeat = true;
    using Data = TodayswordLoginResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using TodayswordLoginResponse = ResponseOf<TodayswordLoginRequest>;

struct TodayswordSetResponseData {
    int32_t mst_todays_word_id = 0;
    RECORD_FIELDS(mst_todays_word_id)
};

struct TodayswordSetRequest {
    static constexpr auto Path = "/todaysword/set";
    static constexpr bool MayLackData = true;
    using Data = TodayswordSetResponseData;
    Maybe<DefinitionCommon> common;
    // Sent and returned under the same name, so the answer tells which word is set.
    int32_t mst_todays_word_id = 0;
    RECORD_FIELDS(common, mst_todays_word_id)
};
using TodayswordSetResponse = ResponseOf<TodayswordSetRequest>;

struct TodayswordUnlockResponseData {
    Maybe<DefinitionTodaysWordDetail> todays_word_detail;
    RECORD_FIELDS(todays_word_detail)
};

struct TodayswordUnlockRequest {
    static constexpr auto Path = "/todaysword/unlock";
    static constexpr bool MayLackData = true;
    // Paid and not marked MayRepeat, although its answer has the same shape as that of the
    // repeatable read.
    static constexpr bool IsPaid = true;
    using Data = TodayswordUnlockResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_todays_word_id = 0;
    RECORD_FIELDS(common, mst_todays_word_id)
};
using TodayswordUnlockResponse = ResponseOf<TodayswordUnlockRequest>;

struct TodayswordReadResponseData {
    // There are two ways to get no detail: the data as a whole is missing, or it came with this
    // left empty. Check both.
    Maybe<DefinitionTodaysWordDetail> todays_word_detail;
    RECORD_FIELDS(todays_word_detail)
};

struct TodayswordReadRequest {
    static constexpr auto Path = "/todaysword/read";
    static constexpr bool MayRepeat = true;
    static constexpr bool MayLackData = true;
    using Data = TodayswordReadResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_todays_word_id = 0;
    RECORD_FIELDS(common, mst_todays_word_id)
};
using TodayswordReadResponse = ResponseOf<TodayswordReadRequest>;

} // namespace Api
