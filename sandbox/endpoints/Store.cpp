/*
 * Lists what she can buy, trades love for goods, sends him gifts with drawn contents, and changes
 * love into rings and chains. IsOffered and CanSend decide both what the list shows and what a
 * request may have, so a sale is tested again by the same rules. Exchange and SendGift write to
 * the player's purchases, from which Sent counts the limits and History builds its lists. A second
 * shared record is known_offers: the list marks goods as new against it and only then adds them.
 * What cannot be had is refused by throwing.
 */
#include "records/endpoints/Store.h"
#include "common/GlobalVariables.h"
#include "masterdata/rules/GiftRates.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/StoreRules.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

#include <algorithm>
#include <random>

namespace Sandbox {
using namespace Qt::StringLiterals;
using Drov::JapanTime::IsWithin;

// SendGift cuts her points off here, and the list tells the game when she has reached it.
static constexpr int MostGiftPoints = 100;
// The most pieces in one request. It also keeps the products of price and number within bounds.
static constexpr int MostAtOnce = 999;
static constexpr int HomeAsksToo = 10; // seconds after a visit there in which asking for the list is no visit to the store

// 0 if she has no row for the item, which is the same to the callers as having used it up.
static int Amount(const PlayerState &player, int itemId)
{
    for (const auto &owned : player.items)
        if (owned.mst_item_id == itemId) return owned.number;
    return 0;
}

// A gift kind of which one is enough: she has it, or it waits in a gift or in the present box, so another one would be worth
// nothing.
static bool Holds(Session &session, int rewardId)
{
    const auto &player = session.Player;
    const auto line = Drov::ItemRules::FirstLine(session.Master, rewardId);
    // Things outside the gift kind are worth having twice, so for them the answer is no, however
    // many she has. The same goes for a reward without a line.
    if (!line || Drov::ItemRules::Group(line->item->type) != Drov::Enums::ItemType::Gift) return false;
    // Three places in turn: her items, presents neither received nor run out, and the boxes sent
    // to any of her boyfriends.
    return Amount(player, line->item->id) > 0 ||
           std::any_of(player.presents.begin(), player.presents.end(),
                       [&](auto &p) { return p.mst_reward_id == rewardId && !p.received_date && p.period > session.Now; }) ||
           std::any_of(player.boyfriends.begin(), player.boyfriends.end(), [&](auto &boyfriend) {
               // In a box mst_item_id holds the id of the reward, as SendGift fills it, so it is
               // compared with rewardId and not with the item. A piece with a substitute does not
               // count, because she gets the other thing for it.
               return std::any_of(boyfriend.gifts.begin(), boyfriend.gifts.end(), [&](auto &box) {
                   return std::any_of(box.items.begin(), box.items.end(),
                                      [&](auto &item) { return item.mst_item_id == rewardId && !item.substitute_item; });
               });
           });
}

static int Sent(Session &session, const Drov::Mst_gachas &gift)
{
    int sent = 0; // of a free gift only today's count
    // One purchase is one gift, since SendGift takes no number but 1. A free gift is counted by
    // the game's day, so its limit starts anew each day; for other gifts every purchase ever made
    // counts.
    for (const auto &purchase : session.Player.purchases)
        if (purchase.kind == "gift"_L1 && purchase.id == gift.id &&
            (gift.type != "free"_L1 || Drov::JapanTime::GameDay(purchase.at) == session.Today()))
            ++sent;
    return sent;
}

static bool CanSend(Session &session, const Drov::Mst_gachas &gift)
{
    // A limit of 0 is no limit. With a limit of 3 the gift can be sent while 0, 1 or 2 are on
    // record, and no more at 3.
    return IsWithin(gift.start_at, gift.end_at, session.Now) && (!gift.limit_count || Sent(session, gift) < gift.limit_count);
}

static bool IsComplete(Session &session, const Drov::Mst_gachas &gift)
{
    // Only rewards of which one is enough can make a gift complete; the others in its group are
    // not looked at.
    const auto rewards = session.Master.mst_gacha_rewards.All([&](auto &row) {
        const auto line = Drov::ItemRules::FirstLine(session.Master, row.mst_reward_id);
        return row.gacha_group_id == gift.gacha_group_id && line && Drov::ItemRules::Group(line->item->type) == Drov::Enums::ItemType::Gift;
    });
    // all_of is true for an empty list, so without the first test a gift holding nothing but other
    // things would pass as complete.
    return !rewards.empty() && std::all_of(rewards.begin(), rewards.end(), [&](auto *row) { return Holds(session, row->mst_reward_id); });
}

// An offer is there within its dates, for its boyfriend or, with 0, for any of them, and once its
// unlock opens with the one she is with now.
static bool IsOffered(Session &session, const Drov::Mst_exchange_items &offer)
{
    return IsWithin(offer.start_at, offer.end_at, session.Now) &&
           (!offer.mst_boyfriend_id || offer.mst_boyfriend_id == session.Player.mst_boyfriend_id) &&
           Progress::Opens(session, session.Active(), offer.mst_unlock_id);
}

// Ids are only added, each one once. An offer that goes away and comes back later is therefore not
// new again.
static void LookAtGoods(Session &session)
{
    auto &known = session.Player.known_offers;
    for (const auto &offer : session.Master.mst_exchange_items)
        if (IsOffered(session, offer) && !Has(known, offer.id)) known.push_back(offer.id);
}

// Gives the player's own list and not a copy: what LookAtGoods adds afterwards shows through the
// reference.
static const Array<int32_t> &KnownGoods(Session &session)
{
    if (session.Player.known_offers.empty()) LookAtGoods(session); // to a new player the whole store is new, and so nothing is
    return session.Player.known_offers;
}

// Only asks. Apart from the first time for a new player nothing is marked as seen, so the answer
// stays yes until she looks at the list.
bool HasNewGoods(Session &session)
{
    const auto &known = KnownGoods(session);
    return session.Master.mst_exchange_items.First([&](auto &offer) { return IsOffered(session, offer) && !Has(known, offer.id); });
}

static Api::StoreListResponseData List(Session &session, const Api::StoreListRequest &)
{
    auto &player = session.Player;
    Api::StoreListResponseData data{data.present.Empty(), data.pet_food.Empty(), data.gift_buy.Empty(), data.gift_exchange.Empty()};
    const auto &known = KnownGoods(session);
    for (const auto &offer : session.Master.mst_exchange_items) {
        if (!IsOffered(session, offer)) continue;
        // An offer without an item counts as item 0, to have a number to show in any case.
        const int owned = Amount(player, Drov::StoreRules::ItemOfOffer(session.Master, offer.id).value_or(0));
        if (offer.type == "pet_food"_L1)
            data.pet_food.push_back({offer.id, !Has(known, offer.id), owned});
        else
            data.present.push_back({offer.id, !Has(known, offer.id), owned});
    }
    // Must come after the loop: `known` is the same list, and marking first would leave nothing
    // new to show. After a visit home at second 1000, a request at 1010 leaves the goods new and
    // one at 1011 marks them.
    if (session.Now - player.home_at > HomeAsksToo) LookAtGoods(session);
    // Gifts that cannot be sent now are listed too, with a flag that says so.
    for (const auto *gift : session.Master.mst_gachas.All(&Drov::Mst_gachas::mst_boyfriend_id, player.mst_boyfriend_id)) {
        if (gift->type == "point"_L1)
            data.gift_exchange.push_back({gift->id, CanSend(session, *gift), IsComplete(session, *gift)});
        else
            data.gift_buy.push_back({gift->id, CanSend(session, *gift), IsComplete(session, *gift)});
    }
    data.gift_point = player.gift_point;
    data.is_gift_point_max = player.gift_point >= MostGiftPoints;
    data.unlock_todays_word = data.unlock_todays_word.Empty();
    // Goes through all her boyfriends, unlike the gifts above, which are those of the current one.
    for (const auto &boyfriend : player.boyfriends)
        for (const auto &set : boyfriend.todays_words) data.unlock_todays_word.push_back({set.mst_boyfriend_id, set.mst_todays_word_id});
    data.yami_mode_effect = data.yami_mode_effect.Empty();
    for (const auto &effect : session.Master.mst_yami_mode_effects)
        data.yami_mode_effect.push_back({effect.mst_boyfriend_id, effect.id, 0});
    return data;
}

static Api::StoreExchangeResponseData Exchange(Session &session, const Api::StoreExchangeRequest &request)
{
    auto &player = session.Player;
    const auto *offer = session.Master.mst_exchange_items.Find(request.mst_exchange_item_id);
    // An offer without a price in love is not sold this way, even if it is on the list.
    if (!offer || !IsOffered(session, *offer) || offer->love <= 0) throw Refusal{u"20003"_s, u"現在お取り扱いしていません。"_s};
    if (request.number < 1 || request.number > MostAtOnce) throw Refusal{u"20003"_s, u"個数が正しくありません。"_s};
    // Works out both balances without touching them; they are taken over only when the love is
    // enough.
    const auto paid = Drov::StoreRules::Preview(*offer, request.number, player.free_love, player.love);
    if (paid.isShort) throw Refusal{u"20010"_s, u"ラブが足りません。"_s};
    player.free_love = paid.freeLove;
    player.love = paid.paidLove;
    Api::StoreExchangeResponseData data{data.items.Empty()};
    for (const auto *line :
         session.Master.mst_exchange_item_details.All(&Drov::Mst_exchange_item_details::mst_exchange_item_id, offer->id)) {
        // An offer may consist of several lines, and each is multiplied: a line of 3 pieces bought
        // 4 times gives 12.
        const int number = line->number * request.number;
        if (!Progress::HasRoom(session, line->mst_item_id, number)) throw Refusal{u"20230"_s, u"これ以上持てません。"_s};
        Progress::AddItem(session, line->mst_item_id, number);
        // Read after the item is added, so the game gets the new total and not what was bought.
        data.items.push_back({line->mst_item_id, Amount(player, line->mst_item_id)});
    }
    // The offer's type becomes the kind of the purchase, and by that word History sorts it.
    player.purchases.push_back({offer->type, offer->id, request.number, int32_t(session.Now)});
    Progress::Did(session, offer->type == "pet_food"_L1 ? u"itembuypet"_s : u"itembuy"_s);
    data.user = UserOf(session);
    return data;
}

static Api::StoreGiftSendResponseData SendGift(Session &session, const Api::StoreGiftSendRequest &request)
{
    auto &player = session.Player;
    const auto &tables = session.Master;
    const auto *gift = tables.mst_gachas.Find(request.mst_gacha_id);
    // Limits and dates are tested again here, since the list she chose from may be old by now.
    if (!gift || request.number != 1 || !CanSend(session, *gift)) throw Refusal{u"20003"_s, u"現在贈ることができません。"_s};
    // The gift's own boyfriend receives it, which need not be the current one.
    auto &boyfriend = session.Owned(gift->mst_boyfriend_id);
    // The choice gives the balance itself and not a copy, so Pay takes from the right one: gift
    // points for a gift of type "point", paid love for the rest. Free love is not used.
    Pay(gift->type == "point"_L1 ? player.gift_point : player.love, gift->cost);

    GiftState box{0, Array<Api::ChatGiftResponseDataItems>::Empty()};
    int best = 0, points = 0;
    // One of the numbers 0 to all - 1, both included, so `all` must be at least 1. The generator
    // is the one of the chat rooms.
    const auto chance = [&](int all) { return std::uniform_int_distribution(0, all - 1)(session.Host.Rooms->Random); };
    for (const auto &[reward, rank] : Drov::GiftRates::Draw(tables, *gift, chance)) {
        auto &item = box.items.emplace_back(Api::ChatGiftResponseDataItems{reward->mst_reward_id, rank, {}});
        // The piece is already in the box and counts itself, so only a second one of the same
        // reward makes this true. Holds cannot tell, as the box joins his gifts only at the end.
        const bool again =
            std::count_if(box.items.begin(), box.items.end(), [&](auto &other) { return other.mst_item_id == item.mst_item_id; }) > 1;
        const auto *rarity = tables.mst_gacha_rarities.First(&Drov::Mst_gacha_rarities::rarity, rank);
        const auto line = Drov::ItemRules::FirstLine(tables, reward->mst_reward_id);
        const bool single = line && Drov::ItemRules::Group(line->item->type) == Drov::Enums::ItemType::Gift;
        // Without a row for the rank there is no substitute, and below no points either.
        const auto instead = rarity ? Drov::ItemRules::FirstLine(tables, rarity->substitute_reward_id) : std::nullopt;
        // A thing of which one is enough is replaced if she has it or it came up earlier in this
        // box. The first piece stays what it is: of two equal ones only the second is replaced.
        if (instead && single && (again || Holds(session, reward->mst_reward_id)))
            item.substitute_item = Api::ChatGiftResponseDataItemsSubstituteItem{instead->item->id, instead->detail->number};
        // The highest rank of the box goes into the chat message below.
        best = std::max(best, rank);
        // A gift paid for with points earns none, so points do not bring further points.
        points += rarity && gift->type != "point"_L1 ? rarity->gift_point : 0;
    }
    // What goes beyond the most is lost: 95 and 8 more make 100.
    player.gift_point = std::min(player.gift_point + points, MostGiftPoints);
    // This entry is what Sent counts the next time.
    player.purchases.push_back({u"gift"_s, gift->id, 1, int32_t(session.Now)});
    Boyfriend::Receive(boyfriend, gift->title);
    session.Host.Rooms->Leave(session, boyfriend.mst_boyfriend_id, Boyfriend::Comment(session, boyfriend, u"present"_s, gift->title));
    // The box needs the number of its chat message, and that exists only once the message has been
    // said. So this comes before push_back, which stores the finished box with him.
    box.message_no = session.Host.Rooms->Say(session, boyfriend.mst_boyfriend_id, {QString::number(best), u"gift"_s}).message_no;
    boyfriend.gifts.push_back(box);
    session.Host.Rooms->Promise(session, boyfriend.mst_boyfriend_id, Boyfriend::Comment(session, boyfriend, u"gift"_s));
    return {Api::StoreGiftSendResponseDataItem{gift->id, 1}, player.gift_point, player.gift_point >= MostGiftPoints,
            Array<Api::StoreGiftSendResponseDataCompleteList>::Empty()};
}

static Api::StoreHistoryResponseData History(Session &session, const Api::StoreHistoryRequest &)
{
    Api::StoreHistoryResponseData data{data.present.Empty(),
                                       data.pet_food.Empty(),
                                       data.gift_buy.Empty(),
                                       data.gift_exchange.Empty(),
                                       data.unlock_boyfriend.Empty(),
                                       data.unlock_todays_word.Empty(),
                                       data.bought_yami_mode_effect.Empty()};
    // Taken apart by position, so the names must follow the order of the fields of a purchase. The
    // lists keep the order in which the purchases were added.
    for (const auto &[kind, id, number, at] : session.Player.purchases) {
        if (kind == "present"_L1) data.present.push_back({id, at, number});
        if (kind == "pet_food"_L1) data.pet_food.push_back({id, at, number});
        if (kind == "boyfriend"_L1) data.unlock_boyfriend.push_back({id, at});
        // A gift purchase only has the gift's id; whether love or points paid for it is asked of
        // the tables. If the gift is no longer there, the purchase is left out. The same goes for
        // the words and effects below.
        if (const auto *gift = kind == "gift"_L1 ? session.Master.mst_gachas.Find(id) : nullptr) {
            if (gift->type == "point"_L1)
                data.gift_exchange.push_back({id, at, number});
            else
                data.gift_buy.push_back({id, at, number});
        }
        if (const auto *set = kind == "word"_L1 ? session.Master.mst_todays_words.Find(id) : nullptr)
            data.unlock_todays_word.push_back({set->mst_boyfriend_id, id, at});
        if (const auto *effect = kind == "yami"_L1 ? session.Master.mst_yami_mode_effects.Find(id) : nullptr)
            data.bought_yami_mode_effect.push_back({effect->mst_boyfriend_id, id, at});
    }
    return data;
}

// To be called before a price is worked out: a negative number would give a negative price, and so
// love instead of a cost.
static void CheckNumber(int number)
{
    if (number < 1 || number > MostAtOnce) throw Refusal{u"20003"_s, u"個数が正しくありません。"_s};
}

void AddStore(Server &server)
{
    server.On<Api::StoreListRequest>(List);
    server.On<Api::StoreExchangeRequest>(Exchange);
    server.On<Api::StoreGiftSendRequest>(SendGift);
    server.On<Api::StoreHistoryRequest>(History);

    server.On<Api::ExchangeRingRequest>([](Session &session, const Api::ExchangeRingRequest &request) {
        auto &player = session.Player;
        CheckNumber(request.exchange_number);
        // The free part is at most the whole price. For a price of 300 and 120 free love, 120 are
        // taken there and 180 from the paid love.
        const int price = request.exchange_number * GlobalVariables::RingChainExhangeRate,
                  free = std::min(player.free_love, price); // free love goes first
        Pay(player.free_love, free);
        Pay(player.love, price - free);
        // Only after both payments, so that no ring is added when one of them throws.
        player.ring += request.exchange_number;
        return Api::ExchangeRingResponseData{player.ring, player.love, player.free_love};
    });

    server.On<Api::ExchangeChainRequest>([](Session &session, const Api::ExchangeChainRequest &request) {
        auto &player = session.Player;
        CheckNumber(request.exchange_number);
        // Unlike a ring, a chain takes paid love only; free love is sent back just for the game to
        // show.
        Pay(player.love, request.exchange_number * GlobalVariables::RingChainExhangeRate);
        player.chain += request.exchange_number;
        return Api::ExchangeChainResponseData{player.chain, player.love, player.free_love};
    });
}

} // namespace Sandbox
