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
