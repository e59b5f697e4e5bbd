/*
 * Declares the records of the picture calls and of the two share calls. Only the combine list is
 * marked MayRepeat; the other four report something that has happened, and their answers bring
 * trophies and unlocks. The two share answers add tbl_presents to that. None of the requests has a
 * field besides common, so the path alone tells the server what took place.
 */
#pragma once

#include "records/definitions/Progress.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct PictureCombineListResponseData {
    // Bare numbers rather than records; an empty array means that no material was named.
    Array<int32_t> ar_material;
    RECORD_FIELDS(ar_material)
};

struct PictureCombineListRequest {
    static constexpr auto Path = "/picture/combine/list";
    static constexpr bool MayRepeat = true;
    using Data = PictureCombineListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PictureCombineListResponse = ResponseOf<PictureCombineListRequest>;

struct PictureArShootResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(trophies, unlocks)
};

struct PictureArShootRequest {
    static constexpr auto Path = "/picture/ar/shoot";
    using Data = PictureArShootResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PictureArShootResponse = ResponseOf<PictureArShootRequest>;

struct PictureSaveResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(trophies, unlocks)
};

struct PictureSaveRequest {
    // No picture, name or size is part of this request, so the record itself cannot tell one saved
    // picture from another.
    static constexpr auto Path = "/picture/save";
    using Data = PictureSaveResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PictureSaveResponse = ResponseOf<PictureSaveRequest>;

struct PictureShareResponseData {
    Array<DefinitionPresentbox> tbl_presents;
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(tbl_presents, trophies, unlocks)
};

struct PictureShareRequest {
    static constexpr auto Path = "/picture/share";
    using Data = PictureShareResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PictureShareResponse = ResponseOf<PictureShareRequest>;

// Has the same three arrays as PictureShareResponseData but is a type of its own, so a change to
// one share answer leaves the other as it is.
struct FriendShareResponseData {
    Array<DefinitionPresentbox> tbl_presents;
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(tbl_presents, trophies, unlocks)
};

struct FriendShareRequest {
    static constexpr auto Path = "/friend/share";
    using Data = FriendShareResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using FriendShareResponse = ResponseOf<FriendShareRequest>;

} // namespace Api
