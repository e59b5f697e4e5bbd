#include "store/screen/EncounterBoyItemList.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/storage/SaveStore.h"
#include "masterdata/MasterDataDeserializer.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/exchange/ItemExchangeDialog.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"
#include "shell/screens/Purchase.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/Purse.h"
#include "shell/tutorial/TutorialScreen.h"
#include "store/screen/StoreScreenMain.h"

using namespace Qt::StringLiterals;

namespace Drov {
static QString Text(const QString &key, const Him &him) { return Etc::FillTextByKey(key).replace(u"<name>"_s, him.Name()); }

QVariant EncounterBoyItemList::Boys()
{
    QVariantList cards;
    const auto *player = PlayerDataManager::Instance();
    if (!player) return cards;
    const auto &met = player->Boyfriends;
    for (const Him &him : Him::Both()) {
        const auto *row = MasterDataDeserializer::Instance().mst_boyfriends.Find(him.Id);
        QString own = him.Cap; // as the keys of his texts have it: Oru, Ibe
        own[0] = own[0].toUpper();
        const auto his = [&](const char *what) { return Etc::FillTextByKey(u"4-1-1His%1%2-text"_s.arg(QLatin1StringView(what), own)); };
        QString note;
        const auto place = std::ranges::find(met, him.Id, &Api::DefinitionBoyfriend::mst_boyfriend_id);
        const bool first = met.empty() ? him.Id == PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId : place == met.begin();
        if (first || place != met.end()) note = Text(first ? u"11-2-4-EncounteredBoy-text"_s : u"11-2-4-PurchasedBoy-text"_s, him);
        const QString caption = Text(u"16-2-1SelectABoyfriendCV-text"_s, him), cv = his("CvName");
        cards << QVariantMap{{u"id"_s, him.Id},
                             {u"name"_s, his("Name")},
                             {u"title"_s, Text(u"11-2-4-EncountBoy-text"_s, him)},
                             {u"english"_s, his("EnglishName")},
                             {u"cv"_s, cv.startsWith(caption) ? cv : caption + u' ' + cv},
                             {u"phase"_s, Text(u"16-2-1SelectABoyfriend%1Phase-text"_s.arg(own), him)},
                             {u"text"_s, Text(u"11-2-4-EncountBoy%1-text"_s.arg(own), him)},
                             {u"price"_s, row ? row->unlock_love_count : -1}, // without a price he cannot be bought
                             {u"note"_s, note}};
    }
    return cards;
}

void EncounterBoyItemList::OnEnable() { emit changed(); }
void EncounterBoyItemList::OnDisable() { stopVoice(); }

// His voice and his film

void EncounterBoyItemList::PlayIntroVoice(int boyfriendId)
{
    stopVoice();
    auto *sounds = SoundManager::Instance();
    const Him &him = Him::Of(boyfriendId);
    if (!sounds || !him) return;
    int &number = currentCueNumber[boyfriendId];
    number = number % 4 + 1;
    const QString cue = u"sys_%1_000%2"_s.arg(him.Number).arg(number);
    playingAudioList << him.TitleVoiceSheet() + u':' + cue;
    sounds->Play(him.TitleVoiceSheet(), cue, false, 1);
}

void EncounterBoyItemList::stopVoice()
{
    auto *sounds = SoundManager::Instance();
    for (const QString &playing : std::exchange(playingAudioList, {}))
        if (sounds) sounds->Stop(playing.section(u':', 0, 0), playing.section(u':', 1));
}

// A film that is not there ends at once.
void EncounterBoyItemList::onClickMovieBtn(int boyfriendId)
{
    stopVoice();
    if (!playMoviePanel) return;
    QByteArray movie;
    const QString prefix = u"intropv_%1"_s.arg(Him::Of(boyfriendId).Number);
    if (const auto *movies = HttpAssetDownloadManager::Instance()) {
        const auto file = std::ranges::find_if(movies->CachedFileList, [&](auto &cached) { return cached.FileName.startsWith(prefix); });
        if (file != movies->CachedFileList.end()) movie = file->DownloadedDataBytes();
    }
    if (auto *music = ScreenBGMPlayer::Instance()) music->Pause();
    playMoviePanel->SetActive(true);
    playMoviePanel->PlayMovie(
        movie,
        [self = Ref(this)] {
            if (self) self->onEndMovie();
        },
        true, 1);
}

void EncounterBoyItemList::onEndMovie()
{
    playMoviePanel->SetActive(false);
    if (auto *music = ScreenBGMPlayer::Instance()) music->Resume();
}

// Meeting him

void EncounterBoyItemList::onClickBuyButton(int boyfriendId)
{
    const Him &him = Him::Of(boyfriendId);
    const auto *row = MasterDataDeserializer::Instance().mst_boyfriends.Find(boyfriendId);
    auto *store = StoreScreenMain::Instance();
    if (!him || !row || !store || Deal::Instance()->IsBusy()) return;
    if (Purse::Balance(Enums::InGameMoney::PaidLove) < row->unlock_love_count) {
        ShowMessage(nullptr, ExchangeDialogSharedUIComponent::TextHolder::ShortOfPaidLoveText);
        return;
    }
    auto option = NewOption<ItemExchangeDialog::EncountDialogUIDisplayOptionBase>(store);
    option->boyfriendId = boyfriendId;
    option->itemIcon = u"2DStoreMerchandiseIcons/boy_0"_s + him.Number;
    option->itemNameStr = Text(u"11-2-4-EncountBoy-text"_s, him);
    option->checkTextStr = Text(u"11-2-4-EncountBoyConfirmationLove-text"_s, him);
    option->subTextStr = Text(u"11-2-4-EncountBoyConfirmationTutorial-text"_s, him);
    option->CostPaidLove = row->unlock_love_count;
    option->OnCloseAction = [boyfriendId] { Deal::Begin([=] { return Unlock(boyfriendId); }); };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(ItemExchangeDialog::Template, option, store->CommonDialogParent);
}

// Once he is unlocked he is hers and beside her. What fails afterwards is made up for by the next screens.
Task EncounterBoyItemList::Unlock(int boyfriendId)
{
    // His first pictures. Where this ends too early for them, home brings them.
    auto &saves = SaveStore::Get();
    const QString &pictures = GlobalVariables::GenerateDefaultAlbumImageSaveKey;
    const bool others = saves.Load<bool>(pictures);
    saves.Save(pictures, true);
    const auto unlocked = co_await Purchase::Pay(Api::UserUnlockBoyfriendRequest{.cap_name = Him::Of(boyfriendId).Cap});
    if (!unlocked) {
        saves.Save(pictures, others);
        co_return;
    }
    auto *player = PlayerDataManager::Instance();
    player->SessionSetBoyFriendIdAndSave(boyfriendId);
    player->SessionSetChatRoomIdAndSave(unlocked->room_id);
    co_await player->UMLoadAndCacheCoroutine();
    if (co_await SavePngFilesFromAssetBundle::ExportTextures({boyfriendId})) saves.Save(pictures, others);
    SoundUtil::PlaySe(SoundUtil::SeType::Purchase);
    BuyAfterAction();
}

void EncounterBoyItemList::BuyAfterAction()
{
    const auto done = MessageOption(nullptr, {.Text = Etc::FillTextByKey(u"11-2-4-EncountBoyBuyComplete-text"_s),
                                              .Title = Etc::FillTextByKey(u"11-2-4-EncountBoyBuyCompleteTitle-text"_s),
                                              .Figure = u"him"_s});
    done->OnCloseAction = [](Answer, bool) {
        // The shop stays until his first story takes its place.
        TutorialScreen::Open(Him::Selected().FirstSteps.first());
    };
    ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, done);
}
} // namespace Drov

#include "moc_EncounterBoyItemList.cpp"
