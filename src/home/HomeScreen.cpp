// What happens on the home screen once it shows; HomeConnect.cpp leads there, HomeStatus.cpp holds what it tells.
#include "home/HomeScreen.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "net/ApiManager.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "net/VersionManager.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Doors.h"
#include "shell/status/HisDay.h"

using namespace Qt::StringLiterals;

namespace Drov {
using SoundUtil::SeType;

void HomeScreen::OnShow()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
    PlayerDataManager::CurrentInGameMoney.OnCurrencyUpdated.Add(this, [this](Enums::InGameMoney) { UpdateInGameMoneyAmount(); });
    UpdateInGameMoneyAmount();
    WireButtons();

    const QString &branch = VersionManager::CurrentVersions.branch;
    if (GlobalVariables::ShowDebugTools && branch != GlobalVariables::MasterBranchName) {
        static const QHash<QString, QString> shortNames{
            {u"Staging"_s, u"stg"_s}, {u"Feature"_s, u"fea"_s}, {u"Development"_s, u"dev"_s}, {u"QA"_s, u"qa"_s}, {u"Sandbox"_s, u"san"_s}};
        debugText = shortNames.value(branch, branch.left(3)) + u'\n' + Api::ApiManager::Instance()->BaseUrl;
    }
    entered = true;
    emit enteredChanged();
    Start([this] { return FollowHisDay(); });
    Start([this] { return ShowPopups(); });

    auto *notifications = NotificationManager::Instance();
    if (notifications && std::exchange(notifications->showNewsInHomeScreen, false)) ShowNotice();
}

// The bonus, the words of the day and the notices of what was unlocked take their turns here before the news.
Task HomeScreen::ShowPopups()
{
    finishBonusDialog = true;
    if (showNewsAfterLoginBonus) ShowNotice();
    co_return;
}

void HomeScreen::ShowNotice()
{
    showNewsAfterLoginBonus = !finishBonusDialog;
    if (finishBonusDialog) WebViewDialogUtil::ShowNoticeDialog(this, CommonDialogParent);
}

void HomeScreen::WireButtons()
{
    const auto opens = [this](const char *button, const QString &address, auto option) {
        Doors::Wire(this, button, SeType::Select, [address, option] { Doors::Go(address, option); });
    };
    const auto store = [this](StoreMenuSelection menu) {
        auto option = NewOption<StoreDisplayOptions>(this);
        option->ForceMenuSelection = menu;
        return option;
    };
    auto memories = NewOption<TwoMemoryDisplayOption>(this);
    memories->UserSprite = userIconSprite;

    Doors::Wire(this, "noticeButton", SeType::Popup, [this] {
        infoBadge = false;
        emit statusChanged();
        WebViewDialogUtil::ShowNoticeDialog(this, CommonDialogParent);
    });
    opens("myInfoButton", ScreenAddress::MyInfoScreenAddress, NewOption<MyInfoDisplayOption>(this));
    opens("boyfriendInfoButton", ScreenAddress::BoyInfoScreenAddress, NewOption<BoyInfoDisplayOption>(this));
    opens("arCameraButton", ScreenAddress::ARCameraScreenAddress, NewOption<ARCameraDisplayOption>(this));
    opens("memoryButton", ScreenAddress::TwoMemoryScreenAddress, memories);
    opens("presentButton", ScreenAddress::PresentBoxScreenAddress, NewOption<PresentBoxDisplayOption>(this));
    opens("missionButton", ScreenAddress::MissionScreenAddress, NewOption<MissionDisplayOption>(this));
    opens("storeButton", ScreenAddress::StoreBoxScreenAddress, store(StoreMenuSelection::None));
    opens("storeGiftButton", ScreenAddress::StoreBoxScreenAddress, store(StoreMenuSelection::GiftPurchase));
    opens("storeIllButton", ScreenAddress::StoreBoxScreenAddress, store(StoreMenuSelection::IllBoy));
    Doors::Wire(this, "ringButton", SeType::Select, [this] { Doors::OpenExchange(this, Enums::InGameMoney::Ring); });
    Doors::Wire(this, "chainButton", SeType::Select, [this] { Doors::OpenExchange(this, Enums::InGameMoney::Chain); });
}

void HomeScreen::OnAndroidBackButtonPressed()
{
    auto *screens = ScreenManager::Instance();
    if (isTutorial) {
        for (ScreenBase *tutorial : screens->SearchForScreenInList(ScreenTypes::Tutorial)) tutorial->OnAndroidBackButtonPressed();
        return;
    }
    auto option = NewOption<CommonDialogUIType1::ConfirmationDialogOption>(this);
    option->MessageTextStr = TextHolder::QuitApplicationText;
    option->DestroyAfterClosed = option->AllowAndroidBackButton = true;
    option->OnCloseAction = [](Enums::CommonDialogButtonEnums button, bool) {
        if (button == Enums::CommonDialogButtonEnums::OKButton) AppEvents::Get().Quit();
    };
    screens->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option, CommonDialogParent);
}

Task HomeScreen::FollowHisDay()
{
    while (true) {
        const HisDay day =
            HisDay::Of(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, PlayerDataManager::Instance()->IsOnIllBoy.Get());
        if (day != HisDay{nowText, lineText}) {
            nowText = day.now;
            lineText = day.words;
            emit lineChanged();
        }
        co_await Seconds(1);
    }
}
} // namespace Drov

#include "moc_HomeScreen.cpp"
