/*
 * Declares the records for listing, buying and reading stories. The list is marked MayRepeat and
 * sorts its entries into four arrays, of which the main stories have an id of their own kind and
 * the other three share mst_sub_story_id. Buying is marked IsPaid and splits the same way: a main
 * story answers with the ring left, a sub story with the chain left. Reading carries neither mark,
 * and its answers bring trophies, unlocks and secrets.
 */
#pragma once

#include "records/definitions/Memories.h"
#include "records/definitions/Progress.h"
#include "records/definitions/Story.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

struct StoryListResponseDataMainStories {
    int32_t mst_main_story_id = 0;
    // Bought, read and unlocked are three separate flags; all start as false, and none should be
    // inferred from another.
    bool is_purchase = false;
    bool is_read = false;
    bool is_unlock = false;
    QString banner_file_path;
    RECORD_FIELDS(mst_main_story_id, is_purchase, is_read, is_unlock, banner_file_path)
};

// Differs from a main story by its id field and by is_nomal_period. The odd spelling is the name
// given to RECORD_FIELDS, so leave it as it is.
struct StoryListResponseDataSubStories {
    int32_t mst_sub_story_id = 0;
    bool is_purchase = false;
    bool is_read = false;
    bool is_unlock = false;
    bool is_nomal_period = false;
    QString banner_file_path;
    RECORD_FIELDS(mst_sub_story_id, is_purchase, is_read, is_unlock, is_nomal_period, banner_file_path)
};

// Same fields as a sub story, the id included. StorySubBuyRequest and StorySubReadRequest are the
// calls here that take such an id; there is none for gift stories alone.
struct StoryListResponseDataGiftStories {
    int32_t mst_sub_story_id = 0;
    bool is_purchase = false;
    bool is_read = false;
    bool is_unlock = false;
    bool is_nomal_period = false;
    QString banner_file_path;
    RECORD_FIELDS(mst_sub_story_id, is_purchase, is_read, is_unlock, is_nomal_period, banner_file_path)
};

// Again the fields of a sub story, so only the array tells a cross story from a gift or sub story.
struct StoryListResponseDataCrossStories {
    int32_t mst_sub_story_id = 0;
    bool is_purchase = false;
    bool is_read = false;
    bool is_unlock = false;
    bool is_nomal_period = false;
    QString banner_file_path;
    RECORD_FIELDS(mst_sub_story_id, is_purchase, is_read, is_unlock, is_nomal_period, banner_file_path)
};

struct StoryListResponseData {
    Array<StoryListResponseDataMainStories> main_stories;
    Array<StoryListResponseDataSubStories> sub_stories;
    Array<StoryListResponseDataGiftStories> gift_stories;
    Array<StoryListResponseDataCrossStories> cross_stories;
    // One number for the whole answer; it does not say which of the four arrays the new ones are
    // in.
    int32_t new_count = 0;
    RECORD_FIELDS(main_stories, sub_stories, gift_stories, cross_stories, new_count)
};

struct StoryListRequest {
    static constexpr auto Path = "/story/list";
    static constexpr bool MayRepeat = true;
    using Data = StoryListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using StoryListResponse = ResponseOf<StoryListRequest>;

struct StoryMainBuyResponseData {
    Maybe<DefinitionMainStory> main_story;
    // The amount of ring after the purchase, so set it as it comes and do not subtract a price
    // from it. The story beside it may be missing and needs its own check.
    int32_t user_ring = 0;
    RECORD_FIELDS(main_story, user_ring)
};

struct StoryMainBuyRequest {
    static constexpr auto Path = "/story/main/buy";
    static constexpr bool IsPaid = true;
    using Data = StoryMainBuyResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_main_story_id = 0;
    RECORD_FIELDS(common, mst_main_story_id)
};
using StoryMainBuyResponse = ResponseOf<StoryMainBuyRequest>;

struct StorySubBuyResponseData {
    Maybe<DefinitionSubStory> sub_story;
    // Chain and not ring: the two buy answers report different currencies, so their handlers must
    // not be merged blindly.
    int32_t user_chain = 0;
    RECORD_FIELDS(sub_story, user_chain)
};

struct StorySubBuyRequest {
    static constexpr auto Path = "/story/sub/buy";
    static constexpr bool IsPaid = true;
    using Data = StorySubBuyResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_sub_story_id = 0;
    RECORD_FIELDS(common, mst_sub_story_id)
};
using StorySubBuyResponse = ResponseOf<StorySubBuyRequest>;

// Holds one level only; everything else about the user has to stay as it was when this is taken
// over.
struct StoryMainReadResponseDataUser {
    int32_t possessive_level = 0;
    RECORD_FIELDS(possessive_level)
};

struct StoryMainReadResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    Maybe<StoryMainReadResponseDataUser> user;
    Array<DefinitionSecret> boyfriend_secrets;
    RECORD_FIELDS(trophies, unlocks, user, boyfriend_secrets)
};

struct StoryMainReadRequest {
    static constexpr auto Path = "/story/main/read";
    using Data = StoryMainReadResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_main_story_id = 0;
    RECORD_FIELDS(common, mst_main_story_id)
};
using StoryMainReadResponse = ResponseOf<StoryMainReadRequest>;

// Unlike the answer for a main story, this one has no user part, so no level can be read from it.
struct StorySubReadResponseData {
    Array<DefinitionTrophy> trophies;
    Array<DefinitionUnlock> unlocks;
    Array<DefinitionSecret> boyfriend_secrets;
    RECORD_FIELDS(trophies, unlocks, boyfriend_secrets)
};

struct StorySubReadRequest {
    static constexpr auto Path = "/story/sub/read";
    using Data = StorySubReadResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_sub_story_id = 0;
    RECORD_FIELDS(common, mst_sub_story_id)
};
using StorySubReadResponse = ResponseOf<StorySubReadRequest>;

} // namespace Api
