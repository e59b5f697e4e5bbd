// The purchases of the item exchange dialog. They go on when the dialog is gone, so what they need they take along.
#include "common/Him.h"
#include "records/endpoints/Store.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/dialogs/Ask.h"
#include "shell/exchange/ItemExchangeDialog.h"
#include "shell/screens/Purchase.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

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
    if (const auto goods = std::dynamic_pointer_cast<CommonDialogUIDisplayOptionBase>(option)) {
        use == Use::Gift ? SendGift(goods) : BuyItem(goods);
    } else if (const auto word = std::dynamic_pointer_cast<TodayWordDialogUIDisplayOptionBase>(option)) {
        UnlockWords(word);
    } else if (const auto *effect = ExactOption<StoreItemModelDialogUIDisplayOptionBase>(option)) {
        if (effect->BuyAction) effect->BuyAction();
    } else if (const auto *boy = ExactOption<EncountDialogUIDisplayOptionBase>(option)) {
        const auto buy = boy->OnCloseAction;
        Hide();
        if (buy) buy();
    }
}

void ItemExchangeDialog::BuyItem(std::shared_ptr<CommonDialogUIDisplayOptionBase> opener)
{
    const int amount = exchangeAmount;
    const Api::StoreExchangeRequest order{.mst_exchange_item_id = item.MstStoreID, .number = amount};
    Purchase::Begin(this, order, [=](const auto &) {
        SoundUtil::PlaySe(SoundUtil::SeType::Exchange);
        if (opener->OnExchanged) opener->OnExchanged(amount);
    });
}

void ItemExchangeDialog::SendGift(std::shared_ptr<CommonDialogUIDisplayOptionBase> opener)
{
    const Api::StoreGiftSendRequest order{.mst_gacha_id = item.MstStoreID, .number = 1};
    Purchase::Begin(this, order, [=](const auto &sent) {
        SoundUtil::PlaySe(SoundUtil::SeType::Exchange);
        if (opener->OnGiftSent) opener->OnGiftSent(sent.gift_point, sent.is_gift_point_max);
    });
}

// The question stays after a refusal.
void ItemExchangeDialog::UnlockWords(std::shared_ptr<TodayWordDialogUIDisplayOptionBase> opener)
{
    const Api::TodayswordUnlockRequest order{.mst_todays_word_id = item.MstStoreID};
    Purchase::Begin(nullptr, order, [opener, words = item, self = Ref(this)](const auto &) {
        SoundUtil::PlaySe(SoundUtil::SeType::Purchase);
        if (self) self->Hide();
        static const TextByKey done{u"11-2-5-TodayWordBuyComplete-text"};
        QString text = done;
        text.replace(u"<name>"_s, Him::Selected().Name()).replace(u"<item>"_s, words.ItemName);
        const auto message =
            MessageOption(nullptr, {.Text = text, .Pictures = {{words.ItemIcon, u"UI/gift_item_plate_004"_s}}, .Figure = u"him"_s});
        message->OnCloseAction = [opener, id = words.MstStoreID](Answer, bool) {
            if (opener->OnCloseAction) opener->OnCloseAction(id);
        };
        ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, message);
    });
}
} // namespace Drov
