#include "startup/InitScreen.h"

#include "common/Debug.h"
#include "common/DebugMenu.h"
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Localization.h"
#include "engine/services/Answer.h"
#include "engine/storage/SaveStore.h"
#include "net/ApiCommon.h"
#include "net/ErrorManager.h"
#include "net/MasterDataManager.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "shell/Destinations.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/loading/LoadingScreenMain.h"
#include "shell/loading/LoadingScreenRunningAnimalAnimtion.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/AwaitEvent.h"
#include "startup/TitleScreenMain.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::LoadingScreenType;

InitScreen::InitScreen() : Instanced(this)
{
    GlobalVariables::ShowDebugTools = Debug::isDebugBuild;
    LoadingScreenRunningAnimalAnimtion::WaitForBoyfriend = [] {
        return Instance() && Instance()->WaitForBfIdCheckBeforeShowingMovingAnimal;
    };
    Transitions::Instance()->OnReturnToTitle.Add(this, [this] {
        chain.Stop();
        playerState.Stop();
        NotificationManager::Instance()->ClearAllRedirections();
    });
    Transitions::Instance()->OnTitleScreenShown.Add(this, [] { InitStatus = u"TitleScreenShown"_s; });
    NotificationManager::Instance()->InitStatus = [] { return InitStatus; };
    NotificationManager::Instance()->BeginFromTitle = [this] { Init(); };
}

void InitScreen::Begin()
{
    InitStatus = u"Start"_s;
    ScreenManager::Instance()->OnAndroidBackButtonPressed.Add(this, [this] { OnAndroidBackButtonPressed(); });
    ApiCommon::GenerateBlankCommon();
    VersionManager::Instance()->Init();
    PlayerDataManager::Instance()->Init();
    ApiCommon::GenerateDefaultCommon(VersionManager::CurrentVersions);
    Api::ApiManager::Instance()->Init();
    ScreenBGMPlayer::Instance()->Init();
    Localization::LocalizationManager::LoadInitAsset();
    WaitForBfIdCheckBeforeShowingMovingAnimal = SaveStore::Get().Load(GlobalVariables::LoadUserInfoAfterLoginSaveKey, false);
    Start([this] { return WaitForNotifications(); });
}

Task InitScreen::WaitForNotifications()
{
    const auto ready = std::make_shared<bool>(false);
    NotificationManager::Instance()->PreInitNotification([ready] {
        NotificationManager::Instance()->InitRedirectionProcess();
        *ready = true;
    });
    const double limit = FrameLoop::Get().GameTime() + 1;
    while (!*ready && FrameLoop::Get().GameTime() <= limit) co_await EndOfFrame();
    co_await Seconds(0.7);
    if (BeforeTitle) co_await BeforeTitle();

    const auto *notifications = NotificationManager::Instance();
    if (notifications->DoRedirectFromTitleScreenToChat() || notifications->DoRedirectFromTitleScreenToHome()) {
        co_await PlayTitleMusicWithoutTitle();
        Init();
        co_return;
    }
    InitStatus = u"LoadTitleScreen"_s;
    auto option = NewOption<TitleDisplayOption>();
    option->FirstRun = true;
    ScreenManager::Instance()->ShowLocalScreen(ScreenAddress::TitleScreenName, option, [this](ScreenBase *) {
        InitStatus = u"TitleScreenShown"_s;
        OnTitleFirstShown();
    });
}

Task InitScreen::LoadSystemSounds()
{
    auto *sounds = SoundManager::Instance();
    if (!sounds) co_return;
    if (!sounds->AudioHolderDict.isEmpty()) {
        sounds->UnloadAllCueSheets();
        co_await Seconds(0.1);
    }
    co_await sounds->PreloadCueSheetsGlobalAudioCoroutine({{GlobalVariables::MainGameSEFileOnStorage, Enums::SoundType::SoundFX, true,
                                                            AudioHolder::ContentType::Local, GlobalVariables::PathToLocalSE}});
}

Task InitScreen::PlayTitleMusicWithoutTitle()
{
    const QString &sheet = GlobalVariables::TitleBGMOnStorage;
    auto *sounds = SoundManager::Instance();
    co_await LoadSystemSounds();
    OnTitleFirstShown();
    co_await sounds->PreloadCueSheetsForScreenCoroutine(
        {{sheet, Enums::SoundType::BGM, true, AudioHolder::ContentType::Local, GlobalVariables::PathToLocalBGM}},
        sounds->DummyMirelChapterScreenBase);
    sounds->Play(sheet, u"M01"_s, true, 1);
}

void InitScreen::Init()
{
    if (chain.Running() || Transitions::Instance()->IsReturningToTitle()) return;
    if (Deal::Instance()->IsBusy()) return; // another account is moving in
    InitStatus = u"DoingInitProcess"_s;
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(LoadingScreenType::FullScreen);
    if (auto *title = TitleScreenMain::Instance()) title->StopAllTitleCallOut();
    screens->UnloadScreensByType(ScreenTypes::Title);
    chain = Start([this] { return Chain(); });
}

Task InitScreen::Chain()
{
    OnProgress("CheckVersionsLog");
    co_await AwaitEvent(this, VersionManager::OnVersionDataFinishedDL, [] { VersionManager::Instance()->CheckVersion(); });

    VersionManager::Instance()->CallUpdateVersionInitialize();
    ScreenManager::Instance()->DestroyAllScreenAndFooterObjectsFromParents();
    OnProgress("LoginLog");
    co_await Login();

    OnProgress("UpdateMasterDataLog");
    co_await AwaitEvent(this, MasterDataManager::Instance()->OnMasterDataLoaded, [] { MasterDataManager::Instance()->Init(); });

    co_await LoadIntroVideos();
    OnProgress("InitBoyfriendSelectLog");
    if (PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId == -1 && !co_await BeginsAnew()) {
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
        co_return;
    }
    if (PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId == -1 || DebugMenu::Chosen<int>("showBfSelectionDropdown") == 1) {
        selectionEnded = false;
        ScreenManager::Instance()->ShowLocalScreen(ScreenAddress::SelectABoyFriendScreenAddress, NewOption());
        co_await Until([this] { return selectionEnded; });
        // Nothing lay below it when it was asked for, so the manager does not know it as the previous one.
        const ScreenBase *selection = ScreenManager::Instance()->ShowingLastScreen();
        if (unloadSelection && selection) ScreenManager::Instance()->UnloadScreensByType(ScreenType::Of(selection));
    }
    OnProgress("AfterSelectBoyfriendInitLog");
    AddTipsLoadingScreenIfNone();
    co_await DownloadAddressableAssets();

    OnProgress("UpdateResourceVersionLog");
    co_await AwaitEvent(this, VersionManager::OnResourceVersionUpdateFinished,
                        [] { VersionManager::Instance()->UpdateVersionFromAssetBundle(); });
    OnProgress("SyncNotificationTokenLog");
    co_await AwaitEvent(this, NotificationManager::Instance()->OnNotificationInited,
                        [] { NotificationManager::Instance()->InitNotification(); });
    OnProgress("InitMainLog");
    co_await InitMainScreen();
}

Task InitScreen::Login()
{
    auto *player = PlayerDataManager::Instance();
    isNewUserCreated = false;
    player->OnUserCreateFinished.Add(this, [this](bool ok) {
        if (!ok) return;
        isNewUserCreated = true;
        SaveStore::Get().Save<bool>(GlobalVariables::ReplaceDefaultAlbumImageSaveKey, true);
    });
    co_await AwaitEvent(this, player->OnLoginFinished, [player] { player->SessionCreateOrLogin(); });
    player->OnUserCreateFinished.Remove(this);
    if (isNewUserCreated && GlobalVariables::ShowDebugTools)
        co_await Tell(nullptr, Words{u"あなたのユーザーコード:\n"_s + PlayerDataManager::CurrentSessionInfo.userCode}, &question);

    if (SaveStore::Get().Load(GlobalVariables::LoadUserInfoAfterLoginSaveKey, false)) {
        // The key stays until the id is there: a broken line here must not send her through the first choice again.
        co_await AnswerOf<>([player](auto done) { player->LoadBoyfriendIdOnly(done); });
        SaveStore::Get().Delete(GlobalVariables::LoadUserInfoAfterLoginSaveKey);
    }
    WaitForBfIdCheckBeforeShowingMovingAnimal = false;
}

// The server no longer knows the player of this phone. Her two wait under her ID, and she may not know that.
TaskOf<bool> InitScreen::BeginsAnew()
{
    if (SaveStore::Get().Load<QString>(GlobalVariables::AlbumOwnerSaveKey).isEmpty()) co_return true;
    using T = TitleScreenMain::TextHolder;
    co_return !co_await Ask(nullptr, {.Text = T::AccountAwayText, .Yes = T::AccountAwayTitleText, .No = T::AccountAwayNewText}, &question);
}

void InitScreen::AfterSelectBoyfriendInit(bool unloadBfSelScreen)
{
    unloadSelection = unloadBfSelScreen;
    selectionEnded = true;
}

void InitScreen::AddTipsLoadingScreenIfNone()
{
    auto *screens = ScreenManager::Instance();
    const int boy = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    if ((boy != 1 && boy != 2) || MasterDataDeserializer::Instance().mst_tips.empty()) return;
    if (screens->GetLoadingScreenByType(LoadingScreenType::Tips).empty()) screens->AddLoadingIndicator(LoadingScreenType::Tips);
}

void InitScreen::ShowProgress(float done, float total)
{
    const auto indicators = ScreenManager::Instance()->GetLoadingScreenByType(LoadingScreenType::FullScreen);
    if (auto *first = indicators.empty() ? nullptr : qobject_cast<LoadingScreenMain *>(indicators.front()))
        first->ShowLoadingProgress(done, total);
}

// While loading, this is the only way in which the start-up dialogs hear of the back key.
void InitScreen::OnAndroidBackButtonPressed()
{
    if (ScreenManager::Instance()->ShowingLoadingScreenList.empty()) return; // the manager itself leads it to the top dialog
    if (question) question->OnAndroidBackButtonPressed();
}
} // namespace Drov

#include "moc_InitScreen.cpp"
