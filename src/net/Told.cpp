// What answers tell of her, by the names that they share, whoever has asked.
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"

namespace Drov {
// Decides whether an answer is newer than what is known, by the moment its request was asked. A
// change asked at 5 that arrives when Moment is 7 sets Change to 5 and Answer to 8. A read asked
// at 6 is then refused, as it may show the state before the change; one asked at 8 counts. A
// change asked at 6 still counts, one asked at 4 does not.
bool PlayerDataManager::IsNews(std::string_view what, int id, int asked, bool onlyReads)
{
    // The entry is created at the first question, and both branches below write to it through the
    // reference.
    LastTold &last = lastTold[{what, id}];
    if (asked < (onlyReads ? last.Answer : last.Change)) return false;
    if (onlyReads) {
        last.Answer = asked;
    } else {
        last.Change = asked;
        last.Answer = ++Api::ApiManager::Instance()->Moment;
    }
    return true;
}

// Returns whether the answer named a balance at all, even one too old to be taken. TakeOver uses
// this to see whether a paid call still leaves the balances open.
bool PlayerDataManager::TakeOverBalances(const AnyRecord &data, int asked, bool onlyReads)
{
    const AnyRecord user = data.In("user");
    const int32_t *chain = data.Get<int32_t>("user_chain");
    const struct {
        std::string_view name;
        const int32_t *amount;
        void (PlayerDataManager::*set)(int);
    } balances[] = {
        {"free_love", chain ? nullptr : data.Get<int32_t>("user_free_love"), &PlayerDataManager::SetFreeLoveAmount}, // buys no chains
        {"love", data.Get<int32_t>("user_love"), &PlayerDataManager::SetPaidLoveAmount},
        {"ring", data.Get<int32_t>("user_ring"), &PlayerDataManager::SetRingAmount},
        {"chain", chain, &PlayerDataManager::SetChainAmount},
    };
    bool any = false;
    for (const auto &[name, alone, set] : balances) {
        // A field at the top of the answer goes before the one of the same meaning in `user`.
        const int32_t *amount = alone ? alone : user.Get<int32_t>(name);
        any |= amount != nullptr;
        if (amount && IsNews(name, 0, asked, onlyReads)) (this->*set)(*amount);
    }
    if (const auto *status = user.Get<int32_t>("subscribe_status")) SetSubscription(*status);
    return any;
}

void PlayerDataManager::TakeOverYami(const AnyRecord &data, int asked, bool onlyReads)
{
    const auto take = [&](const auto &him) {
        // Each boyfriend has his own entry by id, so news of one does not make an answer about
        // another old.
        if (IsNews("yami", him.mst_boyfriend_id, asked, onlyReads))
            SetIllBoyData(him.mst_boyfriend_id, him.mst_yami_mode_effect_id, him.yami_mode_expire_at, him.is_yami_mode);
    };
    // The single boyfriend is looked at only when the answer has no list.
    if (const auto *list = data.Get<Array<Api::DefinitionBoyfriendList>>("boyfriend_list"))
        std::ranges::for_each(*list, take);
    else if (const auto *him = data.Get<Maybe<Api::DefinitionBoyfriend>>("boyfriend"); him && *him)
        take(**him);
}

// An answer that takes itself back tells nothing of her.
static bool SaysNo(const AnyRecord &data)
{
    // An answer without a status is no refusal; only an explicit 0 is.
    const auto *status = data.Get<int32_t>("status");
    return status && *status == 0;
}

void PlayerDataManager::TakeOver(const Api::ApiManager::Answer &answer, bool ok, int asked)
{
    // A failed or refused answer becomes an empty record, so the lookups below find nothing and
    // need no checks of their own.
    const AnyRecord data = ok && !SaysNo(answer.Data()) ? answer.Data() : AnyRecord();
    // This also holds for a paid call that failed: the server may have booked it although its
    // answer was lost.
    if (!TakeOverBalances(data, asked, answer.OnlyReads) && answer.IsPaid) AskBalances();
    TakeOverYami(data, asked, answer.OnlyReads);
    for (const auto *name : {"items", "updated_items"})
        if (const auto *items = data.Get<Array<Api::DefinitionItem>>(name))
            for (const auto &item : *items)
                if (IsNews("item", item.mst_item_id, asked, answer.OnlyReads)) ItemUpdate(item.mst_item_id, item.number);

    const auto take = [&](const Api::DefinitionInformation &known) {
        // The null check comes first, so an entry without an answer does not count as told in
        // IsNews.
        if (!known.answer.isNull() && IsNews("answer", known.mst_um_id, asked, answer.OnlyReads)) UMUpdateInfo(known);
    };
    if (const auto *all = data.Get<Array<Api::DefinitionInformation>>("ums")) std::ranges::for_each(*all, take);
    if (const auto *one = data.Get<Maybe<Api::DefinitionInformation>>("information"); one && *one) take(**one);

    // The list is replaced as a whole, not merged; a null one leaves the known trophies.
    if (const auto *trophies = data.Get<Array<Api::DefinitionTrophy>>("trophies"); trophies && !trophies->IsNull())
        DefinitionTrophies = *trophies;
    if (const auto *unlocks = data.Get<Array<Api::DefinitionUnlock>>("unlocks"); unlocks && !unlocks->IsNull())
        DefinitionUnlocks = *unlocks;
}

// Until the server has told, or a start asks for everything. That answer is taken over as every other.
void PlayerDataManager::AskBalances()
{
    static constexpr double First = 3, Longest = 60; // seconds between two tries
    // Stopping the earlier loop keeps a single one running, and the pause begins at its shortest
    // again.
    asksBalances.Stop();
    asksBalances = Start([this]() -> Task {
        // The pauses run 3, 6, 12, 24, 48 and then 60 seconds. The login is checked before each
        // try, so the loop ends once she is no longer logged in.
        for (double pause = First; LoginStatus == Enums::LoginStatus::Success; pause = std::min(pause * 2, Longest)) {
            Api::Endpoint<Api::UserInfoRequest> call;
            call.Quiet = true;
            co_await call.Connect();
            if (call.Ok()) co_return;
            co_await Seconds(pause);
        }
    });
}
} // namespace Drov
