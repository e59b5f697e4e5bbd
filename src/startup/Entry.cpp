// The last steps of the start-up: what every main screen needs, and the first of them.
#include "common/DebugMenu.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "common/Localization.h"
#include "net/ErrorManager.h"
#include "net/OtherBoyfriend.h"
#include "net/PlayerDataManager.h"
#include "shell/Destinations.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundManager.h"
#include "shell/toasts/AppToastManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/InitScreen.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::LoadingScreenType;
using Enums::TutorialStep;

Task InitScreen::LoadTextTables()
{
    static const QString group = u"TextAssets"_s;
    auto *assets = AtlasManagement::AASManager::Instance();
    if (!assets->AssetDbDict) co_return;
    QVector<QByteArray> tables;
    for (const auto &row : assets->AssetDbDict->value(group))
        if (const TextAsset table = co_await assets->LoadAssetCoroutine<TextAsset>(group, row.FileName)) tables.push_back(table.Bytes());
    if (!tables.isEmpty()) Localization::LocalizationManager::AssignFullAsset(tables);
}

Task InitScreen::InitMainScreen()
{
    OnProgress("InitMainScreenLog");
    const auto *api = Api::ApiManager::Instance();
    const int account = api->Account;
    playerState = Start([]() -> Task {
        co_await OtherBoyfriend::Return(); // the game may have ended while it asked for the other one
        co_await PlayerDataManager::Instance()->UMLoadAndCacheCoroutine();
    });
    auto *atlases = AtlasManagement::AtlasManager::Instance();
    while (!atlases->HasTheGroupFinishedLoaded(AtlasManagement::AtlasManager::AutoAtlasSettings::UIAtlasGroupID)) co_await EndOfFrame();
    co_await SoundManager::Instance()->PreloadCueSheetsGlobalAudioCoroutine(
        {{GlobalVariables::MainGameBGMCsqFileOnAss, Enums::SoundType::BGM}});
    co_await LoadTextTables();
    if (BeforeEntry) co_await BeforeEntry();
    co_await Until([] { return !ErrorManager::Instance()->SystemErrorPopupBeingShown; }); // its closing ends this chain
    co_await Ended(playerState);
    // The server has rejected her account. She is led to the title as soon as there is a new one, and this ends.
    if (account != api->Account) co_await Until([] { return false; });
    co_await ScreenBGMPlayer::Instance()->LoadRemoteAsset();
    co_await AppToastManager::InitializeAsync();
    co_await ShowDestination();
}

Task InitScreen::ShowDestination()
{
    auto *screens = ScreenManager::Instance();
    auto *sounds = SoundManager::Instance();
    auto *notifications = NotificationManager::Instance();
    const auto shown = [=] {
        screens->DestroyLoadingScreensByType(LoadingScreenType::Tips);
        InitStatus = u"MainScreenShown"_s;
    };

    if (const QString wished = std::exchange(FirstScreen, {}); !wished.isEmpty() && Doors::IsOpen(wished)) {
        co_await screens->ShowScreenAndWait(wished, NewOption());
        screens->DestroyLoadingScreensByType(LoadingScreenType::Tips);
        co_return;
    }
    if (notifications->redirectFromFirstLoadingScreenToChat) {
        if (co_await screens->ShowScreenAndWait(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>())) {
            notifications->OnChatScreenShownFromMainLoadingProcess();
            sounds->OnScreenBeginUnload(sounds->DummyMirelChapterScreenBase);
            shown();
            co_return;
        }
    }

    InitStatus = u"LoadMainScreen"_s;
    const auto &steps = Him::Selected().FirstSteps;
    const auto &completed = PlayerDataManager::DefinitionTutorial;
    const auto missing = std::find_if(steps.begin(), steps.end(), [&](TutorialStep step) { return !std::ranges::count(completed, step); });
    if (missing != steps.end() && !DebugMenu::Chosen<bool>("skipTutorial")) {
        screens->SkipSortScreenTypeList.push_back(ScreenTypes::Tutorial);
        auto option = NewOption<TutorialDisplayOption>();
        option->Step = *missing;
        if (co_await screens->ShowScreenAndWait(ScreenAddress::TutorialScreenAddress, option)) {
            if (missing != steps.begin()) screens->DestroyLoadingScreensByType(LoadingScreenType::Tips);
            InitStatus = u"MainScreenShown"_s;
            co_return;
        }
    }

    if (!co_await screens->ShowScreenAndWait(ScreenAddress::MainScreenAddress,
                                             NewOption<HomeDisplayOption>())) { // nothing to stand on: the title at least answers
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
        co_return;
    }
    shown();
    sounds->OnScreenBeginUnload(sounds->DummyMirelChapterScreenBase);
    OnEnteredHome();
}
} // namespace Drov
