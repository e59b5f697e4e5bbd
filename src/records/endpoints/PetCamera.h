/*
 * Declares the records of the pet calls: checking, starting and shooting with the camera, and
 * listing and using food. The two checks and the food list only ask for state and are marked
 * MayRepeat, while the start of a viewing is marked IsPaid. Shooting and feeding carry neither
 * mark, and their answers bring trophies and unlocks. As with the other endpoint records, a
 * request leads to its answer through Data, and ResponseOf gives the pair its Response name.
 */
#pragma once

#include "records/definitions/Item.h"
#include "records/definitions/Pet.h"
#include "records/definitions/Progress.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct PetCameracheckResponseData {
    bool is_unlock = false;
    int32_t status = 0;
    int32_t mst_unlock_id = 0;
    bool is_limit = false;
    // A Maybe can be without a value, so test it before reading, also when the flags beside it are
    // filled.
    Maybe<DefinitionPetcameraViewing> free_viewing;
    Array<QString> room_object;
    RECORD_FIELDS(is_unlock, status, mst_unlock_id, is_limit, free_viewing, room_object)
};

struct PetCameracheckRequest {
    static constexpr auto Path = "/pet/cameracheck";
    static constexpr bool MayRepeat = true;
    using Data = PetCameracheckResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PetCameracheckResponse = ResponseOf<PetCameracheckRequest>;

struct PetCameraFreecheckResponseData {
    bool is_limit = false;
    // Separate from is_limit: the answer states both, so neither flag should be worked out from
    // the other.
    bool is_free_viewing = false;
    Maybe<DefinitionPetcameraViewing> free_viewing;
    RECORD_FIELDS(is_limit, is_free_viewing, free_viewing)
};

struct PetCameraFreecheckRequest {
    static constexpr auto Path = "/pet/camera/freecheck";
    static constexpr bool MayRepeat = true;
    using Data = PetCameraFreecheckResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PetCameraFreecheckResponse = ResponseOf<PetCameraFreecheckRequest>;

struct PetCameraViewingStartResponseData {
    bool is_limit = false;
    int32_t viewing_second = 0;
    RECORD_FIELDS(is_limit, viewing_second)
};

struct PetCameraViewingStartRequest {
    static constexpr auto Path = "/pet/camera/viewing/start";
    // The only paid call in this group, and not marked MayRepeat. A retry has to carry the same
    // request_id as the first try, while a new viewing needs a fresh one, or it would be answered
    // with the old result.
    static constexpr bool IsPaid = true;
    using Data = PetCameraViewingStartResponseData;
    Maybe<DefinitionCommon> common;
    int32_t type = 0;
    QString request_id; // a repeated one is answered as it was, and costs nothing
    RECORD_FIELDS(common, type, request_id)
};
using PetCameraViewingStartResponse = ResponseOf<PetCameraViewingStartRequest>;

struct PetCameraShootResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    RECORD_FIELDS(trophies, unlocks)
};

struct PetCameraShootRequest {
    // No MayRepeat here, since the answer can bring trophies and unlocks and so reports more than
    // a plain look at state.
    static constexpr auto Path = "/pet/camera/shoot";
    using Data = PetCameraShootResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PetCameraShootResponse = ResponseOf<PetCameraShootRequest>;

struct PetFoodListResponseData {
    Array<DefinitionItem> cat_food;
    Array<DefinitionItem> cc_food;
    RECORD_FIELDS(cat_food, cc_food)
};

struct PetFoodListRequest {
    static constexpr auto Path = "/pet/food/list";
    static constexpr bool MayRepeat = true;
    using Data = PetFoodListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using PetFoodListResponse = ResponseOf<PetFoodListRequest>;

// A cut-down user with two levels only; it is no DefinitionUser and cannot replace one.
struct PetFoodUseResponseDataUser {
    int32_t favor_level = 0;
    int32_t possessive_level = 0;
    RECORD_FIELDS(favor_level, possessive_level)
};

struct PetFoodUseResponseData {
    Maybe<DefinitionPet> pet;
    // Spelled in camel case unlike its neighbours. RECORD_FIELDS is given this very name, so do
    // not tidy it to match the others.
    Maybe<DefinitionItem> consumedItem;
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    Maybe<PetFoodUseResponseDataUser> user;
    RECORD_FIELDS(pet, consumedItem, trophies, unlocks, user)
};

struct PetFoodUseRequest {
    static constexpr auto Path = "/pet/food/use";
    using Data = PetFoodUseResponseData;
    Maybe<DefinitionCommon> common;
    // Names one item and no amount, so one request stands for one kind of food.
    int32_t mst_item_id = 0;
    RECORD_FIELDS(common, mst_item_id)
};
using PetFoodUseResponse = ResponseOf<PetFoodUseRequest>;

} // namespace Api
