// The way into the shop and its pages; StoreWays.cpp leads out again, StoreDeals.cpp sells.
#include "store/screen/StoreScreenMain.h"

#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "net/Endpoint.h"
#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundManager.h"
#include "store/screen/StoreGiftOfferDialog.h"
#include "store/screen/StoreSynopsisDialog.h"

#include <QMetaEnum>
#include <QUrl>

using namespace Qt::StringLiterals;

namespace Drov {
// The path begins with a slash, so it replaces the whole path of the notice address and keeps its
// host.
QString StoreScreenMain::RegulationUrl()
{
    return QUrl(GlobalVariables::NoticeWebUrl).resolved(QUrl(u"/s/mivu/page/law?mode=app"_s)).toString();
}

// Receipt and legal page come before the chosen shelf, which is remembered beneath them. An empty
// name means that no shelf is chosen.
QString StoreScreenMain::Page() const
{
    if (storeDisplayMode == StoreDisplayMode::Regulation) return u"Regulation"_s;
    if (storeDisplayMode == StoreDisplayMode::History) return u"History"_s;
    if (currentMenuSelection == MenuSelection::None) return {};
    // The spelling of the enum value is the name of the page, so renaming a value renames its page
    // as well.
    return QString::fromLatin1(QMetaEnum::fromType<MenuSelection>().valueToKey(int(currentMenuSelection)));
}

QString StoreScreenMain::HeaderText() const
{
    if (storeDisplayMode == StoreDisplayMode::Regulation) return TextHolder::RegulationText;
    return storeDisplayMode == StoreDisplayMode::History ? TextHolder::PurchaseHistoryText : TextHolder::StoreText;
}

// Prepares everything the shop needs before it is shown: pictures, goods, voices, the wished page
// and the listeners. The steps wait for one another, and the base class comes last.
Task StoreScreenMain::OnConnect(DisplayOption option)
{
    storeDisplayMode = StoreDisplayMode::Current;
    if (option) openedFromScreen = option->CalledFromScreenType;
    // Options of another type give nothing here, and then neither note nor page is taken over.
    const auto *own = ExactOption<StoreDisplayOptions>(option);
    if (own) note = own->Note;
    emit pageChanged();
    co_await AtlasManagement::AtlasManager::Instance()->LoadGroups({u"2DStoreMerchandiseIcons"_s, u"2DBoyfriendIcons"_s});
    // The result is not looked at: if no list has ever arrived, OpenPage fetches it at the first
    // tap.
    co_await ConnectToCurrentStoreApi();
    if (auto *sounds = SoundManager::Instance()) {
        std::vector<PreloadJob> voices;
        // These are the sheets from which PlayAudioVoiceDelayed takes the thanks for pet food.
        for (const Him &him : Him::Both())
            voices.emplace_back(him.TitleVoiceSheet(), Enums::SoundType::Voice, true, AudioHolder::ContentType::Local,
                                GlobalVariables::PathToLocalVoices);
        co_await sounds->PreloadCueSheetsForScreenCoroutine(std::move(voices), this);
    }
    // The other one is met from the menu only.
    if (own && own->ForceMenuSelection != MenuSelection::EncounterBoy) ShowPage(own->ForceMenuSelection);
    // An effect that ends while she comes in frees its shelf.
    PlayerDataManager::Instance()->IsInEffectIllBoy.Changed.Add(this, [this](bool) { ShowGoods(); });
    // What arrived although its answer was lost is counted later.
    PlayerDataManager::Instance()->OnItemAmountUpdate.Add(this, [this](int item) {
        // The listener does not know which shelf the item belongs to, so it tries both. No offer
        // has the id -1, so the new marks stay.
        for (const auto menu : {MenuSelection::PresentForBf, MenuSelection::PetRelated})
            shelves.UpdateExchagableItemsAfterPurchase(MasterDataDeserializer::Instance(), item, menu, -1);
        ShowGoods();
    });
    co_await ScreenBase::OnConnect(option);
}

void StoreScreenMain::OnShow()
{
    ScreenBase::OnShow();
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    ErrorManager::Instance()->OnServerReturnsError.Add(
        this, [this](qint64, const ErrorFromServerClass &errors) { OnServerReturnsError(errors); });
    entered = true;
    emit pageChanged();
    // If the options led straight to the gifts, the page was chosen before the screen could be
    // seen, so the dialog about full points waits until here.
    if (currentMenuSelection == MenuSelection::GiftPurchase && isGiftPointMax) Start([this] { return ShowGiftPointMaxDialog(); });
}

// The goods of before stay until the new ones are there.
TaskOf<bool> StoreScreenMain::ConnectToCurrentStoreApi()
{
    // A refresh of states still under way would work on a list that is about to be replaced.
    refresh.Stop();
    Api::Endpoint<Api::StoreListRequest> call;
    co_await call.Connect();
    if (!call.Ok()) co_return false;
    const auto &data = *call.Response.data;
    shelves.Assign(MasterDataDeserializer::Instance(), data, PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId);
    UpdateCurrentGiftPoint(data.gift_point, data.is_gift_point_max);
    // Set after a success and not taken back by a later failure, since the older goods are still
    // there to show.
    listed = true;
    ShowGoods();
    co_return true;
}

// The lighter request after a gift or a word: it changes states in place and keeps the list. The
// points are not taken from this answer; OnGiftSent has already set them.
TaskOf<bool> StoreScreenMain::UpdateCurrentInAppPurchaseItems()
{
    Api::Endpoint<Api::StoreListRequest> call;
    co_await call.Connect();
    if (!call.Ok()) co_return false;
    shelves.UpdateStates(*call.Response.data);
    ShowGoods();
    co_return true;
}

// Every change to the goods ends here, since the cells see rows and not the items. The yami shelf
// has its own source; with no shelf chosen the rows are empty.
void StoreScreenMain::ShowGoods()
{
    goods.Assign(currentMenuSelection == MenuSelection::IllBoy
                     ? IllBoyRows(MasterDataDeserializer::Instance(), PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId)
                     : shelves.ApplyTabSelection(currentMenuSelection));
}

void StoreScreenMain::ShowPage(MenuSelection menu)
{
    currentMenuSelection = menu;
    // Emptied before the page changes, so that the new page does not start with the goods of the
    // old one.
    goods.Assign({});
    emit pageChanged();
    ShowGoods();
}

void StoreScreenMain::OpenPage(int menu)
{
    if (storeDisplayMode != StoreDisplayMode::Current || fetching) return;
    // Used at once or after the request, so it keeps its own copy of the page.
    const auto show = [this, page = MenuSelection(menu)] {
        ShowPage(page);
        if (page == MenuSelection::GiftPurchase && isGiftPointMax) Start([this] { return ShowGiftPointMaxDialog(); });
    };
    if (listed) return show();
    // From here until the answer, further taps on a page, the receipt or the story are ignored.
    fetching = true;
    Start([this, show]() -> Task {
        const bool ok = co_await ConnectToCurrentStoreApi();
        // Freed before the result is looked at, so after a failure she can tap again.
        fetching = false;
        if (ok) show();
    });
}

void StoreScreenMain::onClickCategorySelect()
{
    if (storeDisplayMode == StoreDisplayMode::Current) ShowPage(MenuSelection::None);
}

void StoreScreenMain::OnSeen(int id)
{
    auto &marks = PlayerDataManager::NewManagerInstance;
    // Bought gifts share a key with AddGifts, which reads the same marks. An empty key means a
    // shelf without marks.
    const QString key = currentMenuSelection == MenuSelection::GiftPurchase ? NewMarkManager::DisplayedGachaProductIdsSaveKey
                                                                            : NewMarkManager::GetStoreSaveKey(int(currentMenuSelection));
    if (!key.isEmpty() && marks.IsNew(key, id)) marks.Save(key, id);
}

// The receipt

void StoreScreenMain::OnPurchaseHistoryPressed()
{
    // The flag is read and set in one step, and just in the normal mode, as the first condition
    // otherwise returns before it.
    if (storeDisplayMode != StoreDisplayMode::Current || std::exchange(fetching, true)) return;
    Start([this] { return ConnectToPurchaseHistoryStoreApi(); });
}

Task StoreScreenMain::ConnectToPurchaseHistoryStoreApi()
{
    Api::Endpoint<Api::StoreHistoryRequest> call;
    co_await call.Connect();
    fetching = false;
    // The mode is checked again because ShowRegulation does not look at fetching: the legal page
    // may have opened during the wait, and the receipt must not cover it.
    if (!call.Ok() || storeDisplayMode != StoreDisplayMode::Current) co_return;
    history.Assign({});
    history.Assign(HistoryRows(MasterDataDeserializer::Instance(), *call.Response.data));
    storeDisplayMode = StoreDisplayMode::History;
    emit pageChanged();
}

// The receipt stays open until the goods have arrived, and remains if they do not. On success she
// returns to the menu and not to the shelf she came from.
Task StoreScreenMain::CloseHistory()
{
    const bool ok = co_await ConnectToCurrentStoreApi();
    fetching = false;
    if (!ok) co_return;
    storeDisplayMode = StoreDisplayMode::Current;
    ShowPage(MenuSelection::None);
}

// The legal page

void StoreScreenMain::ShowRegulation()
{
    // The check for the web view stands here for the methods that follow; ReloadRegulation uses it
    // unasked.
    if (storeDisplayMode != StoreDisplayMode::Current || !webView) return;
    storeDisplayMode = StoreDisplayMode::Regulation;
    ReloadRegulation();
}

// Serves the first opening and the reload button alike, so it clears what an earlier error left
// behind.
void StoreScreenMain::ReloadRegulation()
{
    reloadButton = false;
    webviewNetworkErrorDialogShowing = false; // a more important message may have taken it away
    emit pageChanged();
    webView->Load(GlobalVariables::AddSystemInfoToURL(RegulationUrl()));
}

void StoreScreenMain::OnPageError()
{
    // A page can report several errors in a row. The first one shows the message; the others are
    // dropped until it is closed or the page is loaded again.
    if (storeDisplayMode != StoreDisplayMode::Regulation || std::exchange(webviewNetworkErrorDialogShowing, true)) return;
    webView->SetOpen(false);
    reloadButton = true;
    emit pageChanged();
    // The message may outlive the screen, hence the Ref.
    ErrorManager::ShowDefaultShowNetworkErrorPopup([self = Ref(this)] {
        if (self) self->webviewNetworkErrorDialogShowing = false;
    });
}

void StoreScreenMain::CloseRegulation()
{
    webView->SetOpen(false);
    storeDisplayMode = StoreDisplayMode::Current;
    emit pageChanged();
}

// What a gift may bring

void StoreScreenMain::ShowStoryDetail()
{
    if (std::exchange(fetching, true)) return;
    Start([this]() -> Task {
        const auto option = co_await StoreSynopsisDialog::Fetch();
        fetching = false;
        // Without an option there is nothing to show, and no dialog opens.
        if (option) ScreenManager::Instance()->CreateDialogFromPrefabObj(StoreSynopsisDialog::Template, option);
    });
}

void StoreScreenMain::ShowOfferRate()
{
    // Needs no request and no guard against a second tap: the dialog works out its rates from the
    // master data when it is shown.
    ScreenManager::Instance()->CreateDialogFromPrefabObj(StoreGiftOfferDialog::Template, NewOption(this));
}
} // namespace Drov

#include "moc_StoreScreenMain.cpp"
