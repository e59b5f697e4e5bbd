// The purchases of the item exchange dialog. They go on when the dialog is gone, so what they need they take along.
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Store.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/dialogs/Ask.h"
#include "shell/exchange/ItemExchangeDialog.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/Purse.h"

using namespace Qt::StringLiterals;

namespace Drov {
void ItemExchangeDialog::Exchange()
{
    if (Posting()) return;
    if (use == Use::Item) {
        if (exchangeAmount < 1) return Hide();
    } else if (Owned() < item.CostPaidLove) {
        Start([this] { return showNotEnoughPaidLoveDialog(); });
        return;
    }
    const Ref self(this);
    if (const auto goods = std::dynamic_pointer_cast<CommonDialogUIDisplayOptionBase>(option)) {
        if (use == Use::Gift)
            Deal::Begin([=] { return ConnectGiftToApi(self, goods); });
        else
            Deal::Begin([=, amount = exchangeAmount] { return BuyItem(self, goods, amount); });
    } else if (const auto word = std::dynamic_pointer_cast<TodayWordDialogUIDisplayOptionBase>(option)) {
        Deal::Begin([=, item = item] { return ConnectTodayswordUnlockToApi(self, word, item); });
    } else if (const auto *effect = ExactOption<StoreItemModelDialogUIDisplayOptionBase>(option)) {
        if (effect->BuyAction) effect->BuyAction();
    } else if (const auto *boy = ExactOption<EncountDialogUIDisplayOptionBase>(option)) {
        const auto buy = boy->OnCloseAction;
        Hide();
        if (buy) buy();
    }
}

TaskOf<bool> ItemExchangeDialog::ConnectToApi(Drov::StoreItem item, int amount)
{
    Api::Endpoint<Api::StoreExchangeRequest> call;
    call.Request.mst_exchange_item_id = item.MstStoreID;
    call.Request.number = amount;
    co_await call.Connect();
    co_return call.Ok();
}

Task ItemExchangeDialog::BuyItem(Ref<ItemExchangeDialog> self, std::shared_ptr<CommonDialogUIDisplayOptionBase> opener, int amount)
{
    const bool ok = co_await ConnectToApi(opener->StoreItem, amount);
    if (self) self->Hide();
    if (!ok) co_return;
    SoundUtil::PlaySe(SoundUtil::SeType::Exchange);
    if (opener->OnExchanged) opener->OnExchanged(amount);
}

// Whether he got a gift since `time`, in milliseconds: his room keeps it.
static TaskOf<bool> HasArrived(int boyfriendId, int64_t time)
{
    Api::Endpoint<Api::ChatListRequest> room;
    room.Request.mst_boyfriend_id = boyfriendId;
    room.Request.recent_created_at = time;
    room.Quiet = true;
    co_await room.Connect();
    co_return room.Ok() && std::ranges::any_of(room.Response.data->timeline_components,
                                               [time](const auto &row) { return row.type == "gift"_L1 && row.created_at >= time; });
}

Task ItemExchangeDialog::ConnectGiftToApi(Ref<ItemExchangeDialog> self, std::shared_ptr<CommonDialogUIDisplayOptionBase> opener)
{
    const Drov::StoreItem &gift = opener->StoreItem;
    Api::Endpoint<Api::StoreGiftSendRequest> call;
    call.Request.mst_gacha_id = gift.MstStoreID;
    call.Request.number = 1;
    const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    const int64_t before = TimeManager::UnixTimeMilliSeconds();
    co_await call.Connect();
    if (self) self->Hide();
    int points = call.Ok() ? call.Response.data->gift_point : opener->currentGiftPoint;
    bool isMax = call.Ok() && call.Response.data->is_gift_point_max;
    if (!call.Ok()) {
        if (!co_await HasArrived(him, before)) co_return;
        Api::Endpoint<Api::StoreListRequest> list;
        list.Quiet = true;
        co_await list.Connect();
        if (list.Ok()) {
            points = list.Response.data->gift_point;
            isMax = list.Response.data->is_gift_point_max;
        }
    }
    SoundUtil::PlaySe(SoundUtil::SeType::Exchange);
    if (opener->OnGiftSent) opener->OnGiftSent(points, isMax);
}

Task ItemExchangeDialog::ConnectTodayswordUnlockToApi(Ref<ItemExchangeDialog> self,
                                                      std::shared_ptr<TodayWordDialogUIDisplayOptionBase> opener, Drov::StoreItem item)
{
    Api::Endpoint<Api::TodayswordUnlockRequest> call;
    call.Request.mst_todays_word_id = item.MstStoreID;
    co_await call.Connect();
    if (!call.Ok()) {
        // The answer alone may have been lost: then the words are hers.
        Api::Endpoint<Api::StoreListRequest> list;
        list.Quiet = true;
        co_await list.Connect();
        if (!list.Ok()) co_return;
        const auto &owned = list.Response.data->unlock_todays_word;
        if (std::ranges::none_of(owned, [&](auto &set) { return set.mst_todays_word_id == item.MstStoreID; })) co_return;
    }
    SoundUtil::PlaySe(SoundUtil::SeType::Purchase);
    if (self) self->Hide();
    static const TextByKey done{u"11-2-5-TodayWordBuyComplete-text"};
    QString text = done;
    text.replace(u"<name>"_s, Him::Selected().Name()).replace(u"<item>"_s, item.ItemName);
    const auto message =
        MessageOption(nullptr, {.Text = text, .Pictures = {{item.ItemIcon, u"UI/gift_item_plate_004"_s}}, .Figure = u"him"_s});
    message->OnCloseAction = [opener, id = item.MstStoreID](Answer, bool) {
        if (opener->OnCloseAction) opener->OnCloseAction(id);
    };
    ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, message);
}
} // namespace Drov
