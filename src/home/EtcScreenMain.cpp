#include "home/EtcScreenMain.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/core/Templates.h"
#include "net/PlayerDataManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/exchange/PointExchangeDialog.h"
#include "shell/footer/FooterScreen.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"

#include <QUrl>

using namespace Qt::StringLiterals;

namespace Drov {
using SoundUtil::SeType;

QString EtcScreenMain::HelpURL() { return QUrl(GlobalVariables::NoticeWebUrl).resolved(QUrl(u"/s/mivu/page/help"_s)).toString(); }

Task EtcScreenMain::OnConnect(DisplayOption option)
{
    auto *screens = ScreenManager::Instance();
    emit changed();
    co_await FooterScreen::ShowFor(this);
    const auto *own = ExactOption<EtcDisplayOption>(option);
    if (own && own->ShouldShowRecommendAFriend) co_await screens->ShowScreenAndWait(ScreenAddress::RecommendAFriend, NewOption(this));
    co_await ScreenBase::OnConnect(option);
}

void EtcScreenMain::OnShow()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
    newStore = PlayerDataManager::CurrentHomeSaveData.new_store;
    newInfo = PlayerDataManager::CurrentHomeSaveData.new_info;
    const QString look = Him::Selected().Look(PlayerDataManager::Instance()->IsOnIllBoy.Get());
    aside = Etc::FillTextByKey(u"11-1-1Aside-"_s + look);
    entered = true;
    emit changed();
    bannerManager->Init();
    if (GlobalVariables::ShowDebugTools) screens->AllTemplates().Create(u"EtcDebugPanel"_s, this);
}

void EtcScreenMain::OpenStore() { Doors::Go(ScreenAddress::StoreBoxScreenAddress, NewOption<StoreDisplayOptions>(this)); }
void EtcScreenMain::OpenNotices()
{
    newInfo = false;
    emit changed();
    WebViewDialogUtil::ShowNoticeDialog(this, CommonDialogParent);
}

void EtcScreenMain::OpenAppConfig() { Doors::Go(ScreenAddress::AppConfigScreenAddress, NewOption(this)); }
void EtcScreenMain::OpenApiSetting() { Doors::Go(ScreenAddress::ApiSettingScreenAddress, NewOption(this)); }
void EtcScreenMain::OpenExchange(int money) { PointExchangeDialog::Open(this, Enums::InGameMoney(money)); }

void EtcScreenMain::OpenAlbum()
{
    auto album = NewOption<AlbumDisplayOption>(this);
    album->SampleSTR = u"etc"_s;
    Doors::Go(ScreenAddress::AlbumScreenAddress, album);
}

void EtcScreenMain::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SeType::Select);
    BackToMainScreen();
}

void EtcScreenMain::BackToMainScreen() { Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this)); }

// It opens above the menu, without a loading screen of its own.
void EtcScreenMain::ShowRecommendAFriend()
{
    if (std::exchange(recommendAFriendScreenBeingLoaded, true)) return;
    const auto free = [self = Ref<EtcScreenMain>(this)] {
        if (self) self->recommendAFriendScreenBeingLoaded = false;
    };
    if (!ScreenManager::Instance()->ShowScreen(ScreenAddress::RecommendAFriend, NewOption(this), [free](ScreenBase *) { free(); }, free))
        free();
}

void EtcScreenMain::ShowHelpDialog()
{
    auto option = NewOption<CommonWebViewDialogUI::NoticeWebViewDialogDisplayOption>(this);
    option->WebViewURL = GlobalVariables::AddSystemInfoToURL(HelpURL());
    option->ShowTopCloseButton = false;
    option->CloseButtonTextStr = TextHolder::CloseText;
    option->AutoPlaySe = option->AllowAndroidBackButton = option->DestroyAfterClosed = true;
    ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonWebViewDialogName, option, CommonDialogParent);
}

void EtcScreenMain::OpenOfficialAccount()
{
    Etc::OpenTwitter(OfficialAccount, [](bool openedInApp) {
        if (openedInApp) return;
        SoundUtil::PlaySe(SeType::Caution);
        ShowMessage(nullptr, Etc::FillTextByKey(u"11-1-1TwitterAppNotInstall-text"_s));
    });
}
} // namespace Drov

#include "moc_EtcScreenMain.cpp"
