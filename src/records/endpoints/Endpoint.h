#pragma once

#include "records/definitions/Common.h"

// A request names its path and what its reply holds, and is otherwise an ordinary record:
//
//     struct ChatPastRequest {
//         static constexpr auto Path = "/chat/past";
//         using Data = ChatPastResponseData;
//         Maybe<DefinitionCommon> common;
//         ...
//     };
//
// Where it is so, it also says
//
//     static constexpr bool OnlyReads = true;   that it changes nothing of hers: what it tells gives way to later changes
//     static constexpr bool MayRepeat = true;   that asking twice is like asking once, as it is for all that only read: when no
//                                               answer comes, the game asks again
//     static constexpr bool IsPaid = true;      that she may pay for it, or be paid: if the answer does not tell what she has
//                                               then, or gets lost, the game asks
//     static constexpr bool MayLackData = true; that its answer is good without `data`

namespace Api {

template<class Request> struct ResponseOf {
    Maybe<typename Request::Data> data;
    Maybe<DefinitionCommonResponse> common;
    RECORD_FIELDS(data, common)
};

// For replies that hold nothing but the common block.
struct NoData;
template<class Request>
    requires std::is_same_v<typename Request::Data, NoData>
struct ResponseOf<Request> {
    Maybe<DefinitionCommonResponse> common;
    RECORD_FIELDS(common)
};

} // namespace Api
