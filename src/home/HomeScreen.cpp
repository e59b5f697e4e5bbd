// What happens on the home screen once it shows; HomeConnect.cpp leads there, HomeStatus.cpp holds what it tells, and
// daily/HomePopups.cpp what comes up by itself.
#include "home/HomeScreen.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "masterdata/rules/JapanTime.h"
#include "net/ApiManager.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "net/VersionManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/exchange/PointExchangeDialog.h"
#include "shell/footer/FooterScreen.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/screens/ScreenCalls.h"
#include "shell/status/HisDay.h"
#include "shell/tutorial/TutorialScreen.h"

using namespace Qt::StringLiterals;

namespace Drov {
void HomeScreen::OnShow()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->ShowLoadingScreenIfNoneWhenConnects = true;

    const QString &branch = VersionManager::CurrentVersions.branch;
    if (GlobalVariables::ShowDebugTools && branch != GlobalVariables::MasterBranchName) {
        static const QHash<QString, QString> shortNames{
            {u"Staging"_s, u"stg"_s}, {u"Feature"_s, u"fea"_s}, {u"Development"_s, u"dev"_s}, {u"QA"_s, u"qa"_s}, {u"Sandbox"_s, u"san"_s}};
        debugText = shortNames.value(branch, branch.left(3)) + u'\n' + Api::ApiManager::Instance()->BaseUrl;
    }
    entered = true;
    emit enteredChanged();
    Start([this] { return FollowHisDay(); });
    AppEvents::Get().Resumed.Add(this, [this] { Start([this] { return LookAgain(); }); });
    Start([this] { return ShowPopups(); });
    if (fromTutorialStep3) ItemStatusTutorialStep1();

    auto *notifications = NotificationManager::Instance();
    notifications->OnNoticeWanted.Add(this, [this] { ShowNotice(); });
    if (notifications->ShowNoticeAfterScreenLoaded()) ShowNotice();
}

void HomeScreen::ShowNotice()
{
    showNewsAfterLoginBonus = !finishBonusDialog;
    if (finishBonusDialog) WebViewDialogUtil::ShowNoticeDialog(this, CommonDialogParent);
}

void HomeScreen::OpenNotices()
{
    infoBadge = false;
    emit statusChanged();
    WebViewDialogUtil::ShowNoticeDialog(this, CommonDialogParent);
}

void HomeScreen::OpenMemories() { Doors::Go(ScreenAddress::TwoMemoryScreenAddress, NewOption<TwoMemoryDisplayOption>(this)); }
void HomeScreen::OpenArCamera() { Doors::Go(ScreenAddress::ARCameraScreenAddress, NewOption(this)); }
void HomeScreen::OpenMyInfo() { Doors::Go(ScreenAddress::MyInfoScreenAddress, NewOption(this)); }
void HomeScreen::OpenBoyfriendInfo() { Doors::Go(ScreenAddress::BoyInfoScreenAddress, NewOption<BoyInfoDisplayOption>(this)); }
void HomeScreen::OpenMissions() { Doors::Go(ScreenAddress::MissionScreenAddress, NewOption(this)); }
void HomeScreen::OpenPresents() { Doors::Go(ScreenAddress::PresentBoxScreenAddress, NewOption(this)); }

void HomeScreen::OpenStore(int menu)
{
    auto option = NewOption<StoreDisplayOptions>(this);
    option->ForceMenuSelection = StoreMenuSelection(menu);
    Doors::Go(ScreenAddress::StoreBoxScreenAddress, option);
}

void HomeScreen::OpenExchange(int money) { PointExchangeDialog::Open(this, Enums::InGameMoney(money)); }

void HomeScreen::OnAndroidBackButtonPressed()
{
    if (auto *tutorial = isTutorial ? TutorialScreen::Instance() : nullptr) return tutorial->OnAndroidBackButtonPressed();
    Start([this]() -> Task {
        if (co_await Ask(this, {.Text = TextHolder::QuitApplicationText, .Figure = u"him"_s})) AppEvents::Get().Quit();
    });
}

void HomeScreen::TellHisDay()
{
    const HisDay day =
        HisDay::Of(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, PlayerDataManager::Instance()->IsOnIllBoy.Get());
    if (day == HisDay{nowText, lineText}) return;
    nowText = day.now;
    lineText = day.words;
    emit lineChanged();
}

Task HomeScreen::FollowHisDay()
{
    bool toldOfYamiEnd = false; // once, whatever the server says to it
    QDate date = JapanTime::Date(TimeManager::Unixtime());
    while (true) {
        TellHisDay();
        GreetNewDay();
        // Their days together and her birthday turn at midnight.
        if (const QDate today = JapanTime::Date(TimeManager::Unixtime()); today != date && IsLeftAlone()) {
            date = today;
            co_await LookAgain();
        }
        if (!toldOfYamiEnd && IsLeftAlone() && ScreenCalls::Use()->IsIllBoyExpired()) {
            toldOfYamiEnd = true;
            co_await connectIllBoyEndApi([this] { showIllBoyEffectEndDialog(nullptr); });
        }
        co_await Seconds(1);
    }
}

// The reply also sets the clock, which may have stood still while the phone slept.
Task HomeScreen::LookAgain()
{
    if (isTutorial) co_return;
    Api::Endpoint<Api::HomeRequest> call;
    call.Quiet = true;
    co_await call.Connect();
    if (!call.Ok() || !IsLeftAlone()) co_return; // a balance may have changed since
    HomeDataSetting(*call.Response.data);
    co_await FooterScreen::ShowFor(this);
}

bool HomeScreen::IsLeftAlone() const
{
    const auto *screens = ScreenManager::Instance();
    return finishBonusDialog && !isTutorial && screens->ShowingLastScreen() == this && screens->ShowingLoadingScreenList.empty() &&
           !screens->UIBlocking.Get() && !Deal::Instance()->IsBusy() && !AppEvents::Get().IsPaused() &&
           std::ranges::none_of(screens->ShowingDialogs(), [](const auto &dialog) { return dialog && dialog->Active(); });
}

void HomeScreen::GreetNewDay()
{
    const int64_t today = JapanTime::GameDay(TimeManager::Unixtime());
    if (today > day && IsLeftAlone() && Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this))) day = today;
}
} // namespace Drov

#include "moc_HomeScreen.cpp"
