/*
 * Declares the records of the store: what is on offer, what was bought before, and the calls that
 * spend something. The list and the history are marked MayRepeat and split their answers into one
 * array for each kind of goods. Exchanging an item, sending a gift and exchanging for ring or
 * chain are marked IsPaid, and their answers bring the new amounts or items with them. An entry
 * points at its goods by an mst_ id only, so names and prices have to be looked up elsewhere.
 */
#pragma once

#include "records/definitions/Item.h"
#include "records/definitions/User.h"
#include "records/endpoints/Endpoint.h"

namespace Api {

// Keyed by mst_exchange_item_id, the same id that StoreExchangeRequest takes, so an entry can be
// handed on to the purchase directly.
struct StoreListResponseDataPresent {
    int32_t mst_exchange_item_id = 0;
    bool is_new = false;
    int32_t possession_number = 0;
    RECORD_FIELDS(mst_exchange_item_id, is_new, possession_number)
};

// Field for field the same as the present entry, and its id also fits StoreExchangeRequest. The
// types stay separate because the answer keeps the two kinds in separate arrays.
struct StoreListResponseDataPetFood {
    int32_t mst_exchange_item_id = 0;
    bool is_new = false;
    int32_t possession_number = 0;
    RECORD_FIELDS(mst_exchange_item_id, is_new, possession_number)
};

// Gifts are keyed by mst_gacha_id, which StoreGiftSendRequest takes, and not by an exchange item
// id. Both ids are int32_t, so the compiler will not notice if they are swapped.
struct StoreListResponseDataGiftBuy {
    int32_t mst_gacha_id = 0;
    // Starts as false, so an entry that was not filled in does not offer itself for sending.
    bool can_send = false;
    bool is_complete = false;
    RECORD_FIELDS(mst_gacha_id, can_send, is_complete)
};

// Same fields as the bought gift. Which of the two arrays an entry came from is the only mark of
// its kind, so keep that in mind when merging them.
struct StoreListResponseDataGiftExchange {
    int32_t mst_gacha_id = 0;
    bool can_send = false;
    bool is_complete = false;
    RECORD_FIELDS(mst_gacha_id, can_send, is_complete)
};

struct StoreListResponseDataUnlockTodaysWord {
    int32_t mst_boyfriend_id = 0;
    int32_t mst_todays_word_id = 0;
    RECORD_FIELDS(mst_boyfriend_id, mst_todays_word_id)
};

// Two ids together name an entry here, the boyfriend and the effect, and buy_count belongs to that
// pair.
struct StoreListResponseDataYamiModeEffect {
    int32_t mst_boyfriend_id = 0;
    int32_t mst_yami_mode_effect_id = 0;
    int32_t buy_count = 0;
    RECORD_FIELDS(mst_boyfriend_id, mst_yami_mode_effect_id, buy_count)
};

struct StoreListResponseData {
    Array<StoreListResponseDataPresent> present;
    Array<StoreListResponseDataPetFood> pet_food;
    Array<StoreListResponseDataGiftBuy> gift_buy;
    Array<StoreListResponseDataGiftExchange> gift_exchange;
    // The points and the flag stand beside the arrays because they belong to the user and not to a
    // single gift. StoreGiftSendResponseData repeats both, so the view can be brought up to date
    // after sending without asking for the list again.
    int32_t gift_point = 0;
    bool is_gift_point_max = false;
    Array<StoreListResponseDataUnlockTodaysWord> unlock_todays_word;
    Array<StoreListResponseDataYamiModeEffect> yami_mode_effect;
    RECORD_FIELDS(present, pet_food, gift_buy, gift_exchange, gift_point, is_gift_point_max, unlock_todays_word, yami_mode_effect)
};

struct StoreListRequest {
    static constexpr auto Path = "/store/list";
    static constexpr bool MayRepeat = true;
    using Data = StoreListResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using StoreListResponse = ResponseOf<StoreListRequest>;

// History entries have a date and a number in place of is_new and possession_number: they tell
// what was done then, not what is owned now.
struct StoreHistoryResponseDataPresent {
    int32_t mst_exchange_item_id = 0;
    int32_t exchange_date = 0;
    int32_t exchange_number = 0;
    RECORD_FIELDS(mst_exchange_item_id, exchange_date, exchange_number)
};

struct StoreHistoryResponseDataPetFood {
    int32_t mst_exchange_item_id = 0;
    int32_t exchange_date = 0;
    int32_t exchange_number = 0;
    RECORD_FIELDS(mst_exchange_item_id, exchange_date, exchange_number)
};

// Uses send_date and send_number where exchanged items have exchange_date and exchange_number, so
// code that shows both has to map the names.
struct StoreHistoryResponseDataGiftBuy {
    int32_t mst_gacha_id = 0;
    int32_t send_date = 0;
    int32_t send_number = 0;
    RECORD_FIELDS(mst_gacha_id, send_date, send_number)
};

struct StoreHistoryResponseDataGiftExchange {
    int32_t mst_gacha_id = 0;
    int32_t send_date = 0;
    int32_t send_number = 0;
    RECORD_FIELDS(mst_gacha_id, send_date, send_number)
};

// Has no counterpart in the list answer; it turns up in the history alone.
struct StoreHistoryResponseDataUnlockBoyfriend {
    int32_t mst_boyfriend_id = 0;
    int32_t unlock_at = 0;
    RECORD_FIELDS(mst_boyfriend_id, unlock_at)
};

struct StoreHistoryResponseDataUnlockTodaysWord {
    int32_t mst_boyfriend_id = 0;
    int32_t mst_todays_word_id = 0;
    int32_t unlock_at = 0;
    RECORD_FIELDS(mst_boyfriend_id, mst_todays_word_id, unlock_at)
};

// The time is called bought_at here and unlock_at in the two entries before it. No number is
// given, so an entry tells of a purchase and not of a count.
struct StoreHistoryResponseDataBoughtYamiModeEffect {
    int32_t mst_boyfriend_id = 0;
    int32_t mst_yami_mode_effect_id = 0;
    int32_t bought_at = 0;
    RECORD_FIELDS(mst_boyfriend_id, mst_yami_mode_effect_id, bought_at)
};

// Each kind comes in its own array, so a single timeline has to be merged and sorted by three
// differently named kinds of date: exchange_date or send_date, unlock_at and bought_at.
struct StoreHistoryResponseData {
    Array<StoreHistoryResponseDataPresent> present;
    Array<StoreHistoryResponseDataPetFood> pet_food;
    Array<StoreHistoryResponseDataGiftBuy> gift_buy;
    Array<StoreHistoryResponseDataGiftExchange> gift_exchange;
    Array<StoreHistoryResponseDataUnlockBoyfriend> unlock_boyfriend;
    Array<StoreHistoryResponseDataUnlockTodaysWord> unlock_todays_word;
    Array<StoreHistoryResponseDataBoughtYamiModeEffect> bought_yami_mode_effect;
    RECORD_FIELDS(present, pet_food, gift_buy, gift_exchange, unlock_boyfriend, unlock_todays_word, bought_yami_mode_effect)
};

struct StoreHistoryRequest {
    static constexpr auto Path = "/store/history";
    static constexpr bool MayRepeat = true;
    using Data = StoreHistoryResponseData;
    Maybe<DefinitionCommon> common;
    RECORD_FIELDS(common)
};
using StoreHistoryResponse = ResponseOf<StoreHistoryRequest>;

struct StoreExchangeResponseData {
    Array<DefinitionItem> items;
    // May be missing while items is filled; check it before taking over the user.
    Maybe<DefinitionUser> user;
    RECORD_FIELDS(items, user)
};

struct StoreExchangeRequest {
    static constexpr auto Path = "/store/exchange";
    // Marked IsPaid and not MayRepeat. The request has no id of its own that would tell a retry
    // from a second purchase.
    static constexpr bool IsPaid = true;
    using Data = StoreExchangeResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_exchange_item_id = 0;
    // Starts at 0, so the caller has to set the amount together with the item id.
    int32_t number = 0;
    RECORD_FIELDS(common, mst_exchange_item_id, number)
};
using StoreExchangeResponse = ResponseOf<StoreExchangeRequest>;

struct StoreGiftSendResponseDataItem {
    int32_t mst_gacha_id = 0;
    int32_t number = 0;
    RECORD_FIELDS(mst_gacha_id, number)
};

struct StoreGiftSendResponseDataCompleteList {
    int32_t mst_gacha_id = 0;
    RECORD_FIELDS(mst_gacha_id)
};

struct StoreGiftSendResponseData {
    // A single gift, matching the single mst_gacha_id of the request.
    Maybe<StoreGiftSendResponseDataItem> item;
    int32_t gift_point = 0;
    bool is_gift_point_max = false;
    // An array even though one gift is sent, so walk through all of it; it can also be empty.
    Array<StoreGiftSendResponseDataCompleteList> complete_list;
    RECORD_FIELDS(item, gift_point, is_gift_point_max, complete_list)
};

struct StoreGiftSendRequest {
    static constexpr auto Path = "/store/gift/send";
    // Paid, and like the exchange it carries no id that sets a retry apart from a new order.
    static constexpr bool IsPaid = true;
    using Data = StoreGiftSendResponseData;
    Maybe<DefinitionCommon> common;
    int32_t mst_gacha_id = 0;
    int32_t number = 0;
    RECORD_FIELDS(common, mst_gacha_id, number)
};
using StoreGiftSendResponse = ResponseOf<StoreGiftSendRequest>;

// Brings ring, love and free love together, so all three can be replaced from one answer and need
// not be worked out from exchange_number.
struct ExchangeRingResponseData {
    int32_t user_ring = 0;
    int32_t user_love = 0;
    int32_t user_free_love = 0;
    RECORD_FIELDS(user_ring, user_love, user_free_love)
};

struct ExchangeRingRequest {
    static constexpr auto Path = "/exchange/ring";
    static constexpr bool IsPaid = true;
    using Data = ExchangeRingResponseData;
    Maybe<DefinitionCommon> common;
    // A plain count that starts at 0; the rate is not part of the record.
    int32_t exchange_number = 0;
    RECORD_FIELDS(common, exchange_number)
};
using ExchangeRingResponse = ResponseOf<ExchangeRingRequest>;

// The same answer as for ring, with user_chain in the place of user_ring. It says nothing about
// ring, so leave that amount alone.
struct ExchangeChainResponseData {
    int32_t user_chain = 0;
    int32_t user_love = 0;
    int32_t user_free_love = 0;
    RECORD_FIELDS(user_chain, user_love, user_free_love)
};

struct ExchangeChainRequest {
    static constexpr auto Path = "/exchange/chain";
    static constexpr bool IsPaid = true;
    using Data = ExchangeChainResponseData;
    Maybe<DefinitionCommon> common;
    int32_t exchange_number = 0;
    RECORD_FIELDS(common, exchange_number)
};
using ExchangeChainResponse = ResponseOf<ExchangeChainRequest>;

} // namespace Api
