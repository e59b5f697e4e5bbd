// What the shop sells, and what follows a purchase.
#include "common/Etc.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/StoreRules.h"
#include "net/PlayerDataManager.h"
#include "records/definitions/Error.h"
#include "records/endpoints/Boyfriend.h"
#include "shell/dialogs/Ask.h"
#include "shell/exchange/ItemExchangeDialog.h"
#include "shell/screens/Doors.h"
#include "shell/screens/Purchase.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/Purse.h"
#include "store/screen/StoreScreenMain.h"

#include <QRandomGenerator>

using namespace Qt::StringLiterals;

namespace Drov {
using SoundUtil::SeType;

static const QString Plate = u"UI/gift_item_plate_001"_s;

// The item name goes in last, so a mark that happens to stand inside it is not replaced in turn.
// Without an amount the <amount> mark simply vanishes; with amount 3, "<item> x <amount>" for a
// cake becomes "cake x 3".
static Words Filled(Words words, const QString &item, const QString &amount = {})
{
    words.Text.replace(u"<name>"_s, Him::Selected().Name()).replace(u"<amount>"_s, amount).replace(u"<item>"_s, item);
    return words;
}

// The id means something only together with the open shelf: on the yami shelf it is an effect,
// elsewhere it is the store id of a row. The kind of goods then decides which dialog opens.
void StoreScreenMain::Exchange(int id)
{
    // A tap during a running deal is dropped, whatever the goods are.
    if (Deal::Instance()->IsBusy()) return;
    if (currentMenuSelection == MenuSelection::IllBoy) return ShowIllBoyDialog(id);
    // Points into the list of the shelves and dies with the next Assign, so nothing that waits may
    // hold it; null if the row is no longer on this shelf.
    const StoreItem *item = shelves.Find(currentMenuSelection, id);
    if (!item) return;
    // SendGift may wait for several dialogs while the list is filled anew, so it gets a copy of
    // the gift.
    if (item->MainItemType == Enums::ItemType::Gift)
        Start([this, gift = *item] { return SendGift(gift); });
    else if (item->MainItemType == Enums::ItemType::TodayWord)
        ShowTodayWordDialog(*item);
    else
        ShowItemExchangeDialog(*item);
}

// Presents and food

void StoreScreenMain::ShowItemExchangeDialog(const StoreItem &item)
{
    auto option = NewOption<ItemExchangeDialog::CommonDialogUIDisplayOptionBase>(this);
    option->StoreItem = item;
    // Runs once the dialog reports an exchange. The item is held by value, and the screen by a Ref
    // that is empty if it has gone meanwhile.
    option->OnExchanged = [self = Ref(this), item](int amount) {
        if (!self) return;
        // Several offers may give the same item, so all of their counts are renewed, while the new
        // mark goes from the exchanged one alone. The cells show rows built earlier, hence
        // ShowGoods afterwards.
        self->shelves.UpdateExchagableItemsAfterPurchase(MasterDataDeserializer::Instance(), item.MstItemID, item.ForMenuSelection,
                                                         item.MstStoreID);
        self->ShowGoods();
        if (item.ForMenuSelection == MenuSelection::PetRelated) {
            // Two purchases in quick succession would otherwise have two thanks waiting; the older
            // task gives way to the newer.
            self->voice.Stop();
            self->voice = self->Start([store = self.Get()] { return store->PlayAudioVoiceDelayed(); });
        }
        self->Start([store = self.Get(), item, amount] { return store->GiveExchangedItemToTarget(item, amount); });
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(ItemExchangeDialog::Template, option, CommonDialogParent);
}

// A question whose two buttons weigh the same: the right one is neutral instead of standing out,
// and both make the plain selection sound. Used after an exchange and when the stock is full.
static std::shared_ptr<CommonDialogUIType1::ConfirmationDialogOption> NowOrLater(const ScreenBase *screen, Words words)
{
    words.Yes = StoreScreenMain::TextHolder::GiveNow;
    words.No = StoreScreenMain::TextHolder::GiveLater;
    auto option = QuestionOption(screen, std::move(words));
    option->RightButtonType = Enums::CommonDialogButtonType::Neutral;
    option->OkButtonSe = option->CancelButtonSe = option->SelectButtonSe;
    return option;
}

// Asks whether the present or food is to be given at once. The item comes by value because this
// task outlives the callback that started it.
Task StoreScreenMain::GiveExchangedItemToTarget(StoreItem item, int amount)
{
    // Taken from the item, not from the open page, which may change while the question waits.
    const bool food = item.ForMenuSelection == MenuSelection::PetRelated;
    const auto question = NowOrLater(this, Filled({.Text = TextHolder::ItemHasBeenExchanged, .Pictures = {{item.ItemIcon, Plate}}},
                                                  item.ItemName, QString::number(amount)));
    const Answer answer = co_await Drov::Open(this, question);
    if (answer == Answer::OKButton) {
        if (food) {
            GoToPetCamera();
        } else {
            // Set before GoToChat, as in ShowStockIsFull, so that the note is there when the way
            // to the chat is taken.
            note = u"Present"_s;
            GoToChat();
        }
        co_return;
    }
    auto *player = PlayerDataManager::Instance();
    const auto &session = PlayerDataManager::CurrentSessionInfo;
    // The hint about where to give it later follows a plain "later"; a dialog that ended in
    // another way brings nothing more.
    if (answer != Answer::CancelButton) co_return;
    // Food and presents have a flag each, so silencing the hint for one leaves the other in place.
    if (food ? session.dontShowGiveToPetInstructionDialogAgain : session.dontShowGiveToBfInstructionDialogAgain) co_return;
    const auto hint = MessageOption(this, {.Text = food ? TextHolder::GiveToPetLaterOnPetCamera : TextHolder::GiveToBfLaterOnChatScreen,
                                           .Figure = food ? u"pet"_s : u"him"_s});
    hint->ToggleTextStr = TextHolder::DontShowAgain;
    hint->OkButtonSe = hint->CancelButtonSe = hint->SelectButtonSe;
    // The button does not matter here, just the toggle. The callback holds the player data and no
    // screen, so it needs no Ref.
    hint->OnCloseAction = [player, food](Answer, bool toggled) {
        if (!toggled) return;
        if (food)
            player->SessionSetDontShowGiveToPetInstructionDialogAgain(true);
        else
            player->SessionSetDontShowGiveToBfInstructionDialogAgainAndSave(true);
    };
    ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, hint, CommonDialogParent);
}

// Handles one error, a full stock, and just on the two shelves whose goods are kept in stock. The
// shelf open when the error arrives decides between food and presents.
void StoreScreenMain::OnServerReturnsError(const ErrorFromServerClass &errors)
{
    const bool food = currentMenuSelection == MenuSelection::PetRelated;
    if (!food && currentMenuSelection != MenuSelection::PresentForBf) return;
    // One matching entry is enough, so several of them still open a single question.
    if (std::ranges::any_of(errors.error, [](auto &error) { return error.code == TooManyItemsErrorCode; }))
        Start([this, food] { return ShowStockIsFull(food); });
}

// The kind of stock is passed in, so the text and the way out stay the same even if she changes
// the page while the question is open.
Task StoreScreenMain::ShowStockIsFull(bool petFood)
{
    const auto question = NowOrLater(this, {.Text = petFood ? TextHolder::PetFoodStockIsFull : TextHolder::BfPresentStockIsFull,
                                            .Figure = petFood ? u"pet"_s : u"him"_s});
    // Anything but OK leaves her in the shop.
    if (co_await Drov::Open(this, question) != Answer::OKButton) co_return;
    if (petFood) {
        GoToPetCamera();
    } else {
        note = u"Present"_s;
        GoToChat();
    }
}

// He thanks for his pet, never twice with the same words.
Task StoreScreenMain::PlayAudioVoiceDelayed()
{
    auto *sounds = SoundManager::Instance();
    const Him &him = Him::Selected();
    // Without sound or without a chosen one there is nothing to play, and the last index stays as
    // it was.
    if (!sounds || !him) co_return;
    // The index is the last digit of the cue: index 2 ends the name in _0022.
    const auto cue = [&him](int index) { return u"sys_%1_002%2"_s.arg(him.Number).arg(index); };
    // A negative index means that there is no earlier thanks to stop.
    if (PetFoodLastRandomVoiceIndex >= 0) sounds->Stop(him.TitleVoiceSheet(), cue(PetFoodLastRandomVoiceIndex));
    co_await Seconds(1);
    // Starting from the last index makes the loop draw at least once and go on until the number
    // differs. After 1 it ends with 0 or 2; after -1 each of 0, 1 and 2 will do.
    int index = PetFoodLastRandomVoiceIndex;
    while (index == PetFoodLastRandomVoiceIndex) index = QRandomGenerator::global()->bounded(3);
    // Kept for the next purchase, which stops this cue and avoids its number.
    PetFoodLastRandomVoiceIndex = index;
    sounds->Play(him.TitleVoiceSheet(), cue(index), false, 1);
}

// Gifts

QString StoreScreenMain::GiftPointText() const { return Etc::NumberTo200Plus(currentGiftPoint) + u'P'; }

// Takes the points and the limit together, so that SendGift and the text on the page do not see
// one without the other.
void StoreScreenMain::UpdateCurrentGiftPoint(int points, bool isMax)
{
    currentGiftPoint = points;
    isGiftPointMax = isMax;
    emit giftPointChanged();
}

// A yes turns to the shelf where points are spent; a no leaves the page as it is.
Task StoreScreenMain::ShowGiftPointMaxDialog()
{
    static const TextByKey title{u"11-2-3GiftPointMaxTitle-text"}, text{u"11-2-3GiftPointMax-text"};
    if (co_await Ask(this,
                     {.Text = text, .Title = title, .Yes = TextHolder::ExchangeText, .No = TextHolder::CloseText, .Figure = u"him"_s}))
        ShowPage(MenuSelection::PointExchange);
}

// Two gates stand before the exchange dialog, and gifts paid with points pass both. First comes
// the notice that the gift is complete, which she can silence; then the check for full points. A
// gift that meets both shows the notice, and after OK the points dialog takes the place of the
// exchange.
Task StoreScreenMain::SendGift(StoreItem item)
{
    const auto &session = PlayerDataManager::CurrentSessionInfo;
    if (!item.IsForPoints() && item.isGiftComplete && !session.dontShowGiftCompleteInstructionDialogAgain) {
        static const TextByKey title{u"11-2-3-GiftCompleteDialogTitle-text"}, text{u"11-2-3-GiftCompleteDialog-text"};
        const auto notice =
            QuestionOption(this, {.Text = text, .Title = title, .Yes = TextHolder::ExchangeText, .No = TextHolder::CloseText});
        notice->ToggleTextStr = TextHolder::DontShowAgain;
        // Shared by the closing callback and this task, so it lives as long as either needs it.
        // Empty means not answered yet.
        const auto answer = std::make_shared<std::optional<Answer>>();
        notice->OnCloseAction = [answer](Answer button, bool toggled) {
            // The toggle counts whichever button closed the notice.
            if (toggled) PlayerDataManager::Instance()->SessionSetDontShowGiftCompleteInstructionDialogAgainAndSave(true);
            *answer = button;
        };
        const Ref<UIBase> dialog(
            ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, notice, CommonDialogParent));
        // A dialog that is destroyed without an answer ends the wait too. The answer is then still
        // empty, which does not equal OK, so the gift is not sent.
        co_await Until([=] { return *answer || !dialog; });
        if (*answer != Answer::OKButton) co_return;
    }
    // With full points a bought gift stops here: the dialog about points is shown instead of the
    // exchange, and she has to choose the gift again afterwards.
    if (!item.IsForPoints() && isGiftPointMax)
        co_await ShowGiftPointMaxDialog();
    else
        ShowGiftExchangeDialog(item);
}

// The same dialog as for goods, switched to gifts and told the present points. Its callback brings
// the new points, renews the states of the list and starts the closing question.
void StoreScreenMain::ShowGiftExchangeDialog(const StoreItem &item)
{
    auto option = NewOption<ItemExchangeDialog::CommonDialogUIDisplayOptionBase>(this);
    option->StoreItem = item;
    option->isGift = true;
    option->currentGiftPoint = currentGiftPoint;
    // The gift is his, whatever becomes of the new list.
    option->OnGiftSent = [self = Ref(this), item](int points, bool isMax) {
        if (!self) return;
        self->UpdateCurrentGiftPoint(points, isMax);
        // An older refresh could still bring states from before this gift, so it is ended before
        // the new one starts.
        self->refresh.Stop();
        self->refresh = self->Start([store = self.Get()]() -> Task { co_await store->UpdateCurrentInAppPurchaseItems(); });
        // Started on its own, so the question does not wait for the list.
        self->Start([store = self.Get(), item] { return store->GiveExchangedGiftToTarget(item); });
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(ItemExchangeDialog::Template, option, CommonDialogParent);
}

Task StoreScreenMain::GiveExchangedGiftToTarget(StoreItem item)
{
    static const TextByKey text{u"11-2-3GiftSendBoy-text"}, open{u"11-2-3GiftSendVuroButton-text"};
    // Read before the question opens. In yami mode the general figure stands in the dialog,
    // otherwise the gift picture of the chosen one.
    const bool yami = PlayerDataManager::Instance()->IsOnIllBoy.Get();
    const auto question =
        QuestionOption(this, Filled({.Text = text,
                                     .Yes = open,
                                     .No = TextHolder::CloseText,
                                     .Pictures = {{item.ItemIcon, Plate}},
                                     .Figure = yami ? u"him"_s : u"2DCharacterImages/character_%1_gift"_s.arg(Him::Selected().Number)},
                                    item.ItemName));
    question->OkButtonSe = question->CancelButtonSe = question->SelectButtonSe;
    if (co_await Drov::Open(this, question) == Answer::OKButton) GoToChat();
}

// His words

void StoreScreenMain::ShowTodayWordDialog(const StoreItem &item)
{
    // For words the dialog takes the id of the set; it is not handed the whole item.
    auto option = NewOption<ItemExchangeDialog::TodayWordDialogUIDisplayOptionBase>(this);
    option->categoryId = item.MstStoreID;
    // The argument is ignored: however the dialog closes, the list is asked again, and
    // UpdateStates then marks the words that are hers.
    option->OnCloseAction = [self = Ref(this)](int) {
        if (!self) return;
        self->refresh.Stop();
        self->refresh = self->Start([store = self.Get()]() -> Task { co_await store->UpdateCurrentInAppPurchaseItems(); });
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(ItemExchangeDialog::Template, option, CommonDialogParent);
}

// The other him

void StoreScreenMain::ShowIllBoyDialog(int effectId)
{
    static const TextByKey check{u"11-2-6-IllBoyBuyConfirmation-text"}, prologue{u"11-2-6-IllBoyBuyPrologue-text"};
    const auto *effect = MasterDataDeserializer::Instance().mst_yami_mode_effects.Find(effectId);
    // An unknown effect opens nothing, nor does any effect while one still lasts for the same
    // boyfriend. A boyfriend without an entry yields a default model.
    if (!effect || PlayerDataManager::Instance()->IllBoyModels.value(effect->mst_boyfriend_id).IsInEffect()) return;
    auto option = NewOption<ItemExchangeDialog::StoreItemModelDialogUIDisplayOptionBase>(this);
    option->ItemIcon = u"2DStoreMerchandiseIcons/"_s + StoreRules::YamiEffectIcon(effectId);
    option->ItemNameText = effect->name;
    option->CheckTextStr = check;
    option->SubText = prologue;
    option->CostPaidLove = effect->price;
    // Carries the two ids instead of the pointer to the effect. The purchase runs as a deal, which
    // is what makes Exchange ignore further taps.
    option->BuyAction = [self = Ref(this), effectId, boyfriend = effect->mst_boyfriend_id] {
        if (self) Deal::Begin([=, store = self.Get()] { return store->ConnectYamimodeBuyToApi(effectId, boyfriend); });
    };
    // Kept so that YamimodeBuyCompleteDialog can hide it once the purchase is done.
    exchangeConfirmationDialog =
        ScreenManager::Instance()->CreateDialogFromPrefabObj(ItemExchangeDialog::Template, option, CommonDialogParent);
}

// Pays, records the prologue step if it is due, and hands over to the closing dialog. The screen
// may disappear during each wait, so after the first one it is reached through self alone.
Task StoreScreenMain::ConnectYamimodeBuyToApi(int effectId, int boyfriendId)
{
    const Ref self(this);
    // Without a payment no step is recorded and no closing dialog follows; the confirmation is not
    // hidden here.
    if (!co_await Purchase::Pay(Api::YamimodeBuyRequest{.mst_yami_mode_effect_id = effectId})) co_return;
    std::optional<Enums::TutorialStep> prologue;
    const auto step = StoreRules::YamiPrologueStep(boyfriendId);
    // A step that is None or already among her tutorial steps is left out, and prologue stays
    // empty. So a second purchase does not lead into the prologue again.
    if (step != Enums::TutorialStep::None &&
        std::ranges::find(PlayerDataManager::DefinitionTutorial, step) == PlayerDataManager::DefinitionTutorial.end()) {
        co_await PlayerDataManager::Instance()->UpdateTutorialStepCoroutine(step);
        prologue = step;
    }
    SoundUtil::PlaySe(SeType::Purchase);
    // Started as a task of the screen and not awaited, so the deal need not last until she closes
    // the dialog.
    if (self) self->Start([=, store = self.Get()] { return store->YamimodeBuyCompleteDialog(prologue); });
}

Task StoreScreenMain::YamimodeBuyCompleteDialog(std::optional<Enums::TutorialStep> prologue)
{
    static const TextByKey title{u"11-2-6-IllBoyBuyCompleteTitle-text"}, text{u"11-2-6-IllBoyBuyComplete-text"};
    if (exchangeConfirmationDialog) exchangeConfirmationDialog->Hide();
    // IllBoyRows reads the running effect afresh, so the shelf behind the dialog is rebuilt before
    // she sees it again.
    ShowGoods();
    co_await Tell(this, {.Text = text, .Title = title, .Figure = u"yami"_s});
    // His prologue waits in the stories, if she has not got that far now.
    if (!prologue) co_return;
    // The story screen gets both the step and the first yami story, which is to start by itself.
    auto story = NewOption<StoryDisplayOption>();
    story->TutorialStep = prologue;
    story->AutoStoryStart = StoryInfo(Enums::StoryType::Yami, 1);
    Doors::Go(ScreenAddress::StoryAddress, story);
}
} // namespace Drov
