// What the title's small menu does to this device: the downloaded content goes, or another account moves in.
#include "common/GlobalVariables.h"
#include "net/APIConnectionSwitcher.h"
#include "net/Endpoint.h"
#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "records/endpoints/Account.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"
#include "startup/InitScreen.h"
#include "startup/TitleScreenMain.h"
#include "startup/account/TitleScreenCacheClearDialog.h"
#include "startup/account/TitleScreenIDChangeDialog.h"

#include <QSysInfo>

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::CommonDialogButtonEnums;

void TitleScreenMain::ShowCacheClearDialog()
{
    auto option = NewOption<TitleScreenCacheClearDialog::CommonDialogUIDisplayOptionBase>(this);
    // The callback holds a Ref and not a bare pointer, since the title may be gone by the time the
    // dialog closes. Anything but OK changes nothing.
    option->OnCloseAction = [self = Ref<TitleScreenMain>(this)](CommonDialogButtonEnums button) {
        if (!self || button != CommonDialogButtonEnums::OKButton) return;
        self->clearAssetBundleCache = true; // at the next tap: the title itself stands on this content
        // Loading from the cache stops now, although the files themselves stay until TapTitle
        // calls ClearCacheIfAsked.
        HttpAssetDownloadManager::AllowCacheLoad = false;
        VersionManager::ResetMasterDataVersion();
        ShowMessage(self.Get(), TextHolder::DoneCacheClearText);
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(u"TitleScreenCacheClearDialog"_s, option, CommonDialogParent);
}

void TitleScreenMain::ClearCacheIfAsked()
{
    // Reads and resets the flag in one step, so one request clears the cache once and later taps
    // leave it alone.
    if (std::exchange(clearAssetBundleCache, false)) AtlasManagement::AASManager::ClearCache();
}

void TitleScreenMain::ShowUserDataSwitchDialogWarning()
{
    Start([this]() -> Task {
        // The form for the two words opens only after a yes here.
        if (co_await Ask(nullptr, TextHolder::DataTakeOverWarningText)) ShowUserDataSwitchDialog();
    });
}

void TitleScreenMain::ShowUserDataSwitchDialog()
{
    auto option = NewOption<TitleScreenIDChangeDialog::CommonDialogUIDisplayOptionBase>(this);
    option->OnCloseAction = [self = Ref<TitleScreenMain>(this)](auto button, const QString &id, const QString &password) {
        if (self) self->OnSwitchUserDialogClosed(button, id, password);
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(u"TitleScreenIDChangeDialog"_s, option, CommonDialogParent);
}

void TitleScreenMain::OnSwitchUserDialogClosed(CommonDialogButtonEnums button, const QString &id, const QString &password)
{
    if (button != CommonDialogButtonEnums::OKButton) return;
    // Words that cannot be right are refused without asking the server. A password of 7 or 17
    // characters fails here, one of 8 or 16 goes on; the id needs at least 2.
    if (id.size() < 2 || password.size() < 8 || password.size() > 16) return ShowUserDataSwitchError();
    // The lambda keeps its own copies, as the references end with the dialog's callback. Running
    // as a Deal is what makes TapTitle and onClickSwitchID refuse while the switch is under way.
    Deal::Begin([id, password] { return SwitchUser(id, password); });
}

void TitleScreenMain::ShowUserDataSwitchError()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Caution);
    ShowMessage(this, TextHolder::DataTakeOverPasswordErrorText);
}

void TitleScreenMain::OnServerReturnsError(const ErrorFromServerClass &errors)
{
    // Listens to server errors from OnShow on, which is how a takeover the server refuses gets its
    // message: SwitchUser itself ends quietly. Entries with another code are passed over.
    for (const auto &entry : errors.error)
        if (entry.code == WrongTakeOverIdErrorCode) ShowUserDataSwitchError();
}

// The title takes no tap until this has ended.
Task TitleScreenMain::SwitchUser(QString id, QString password)
{
    // The address is brought up to date before the two words are sent. If that fails, nothing on
    // this device has changed.
    if ((co_await APIConnectionSwitcher::Instance()->UpdateConnectionUrl()).Status != Api::ApiManager::Ok) co_return;
    Api::Endpoint<Api::UserTakeoverRequest> call;
    call.Request.takeover_id = id;
    call.Request.takeover_password = password;
    call.Request.device = QSysInfo::machineHostName(); // the name that its owner gave it
    co_await call.Connect();
    if (!call.Ok()) co_return;

    // The server has already agreed at this point. What can still fail is keeping the new account
    // here, and then the success steps below must not run.
    if (!PlayerDataManager::Instance()->SessionTakeOver(call.Response.data->user_code)) {
        // The account waits under the same two words, and what was on this device is still here.
        SoundUtil::PlaySe(SoundUtil::SeType::Caution);
        co_await Tell(Instance(), TextHolder::DataTakeOverNotKeptText);
        co_return;
    }
    // Set before the message, so that it already holds when the Deal ends and a tap can start
    // InitScreen.
    InitScreen::Instance()->WaitForBfIdCheckBeforeShowingMovingAnimal = true;
    // Looked up again after the waits, because the title may have gone. The id shown belonged to
    // the account that was replaced.
    if (auto *title = Instance()) {
        title->idText.clear();
        emit title->changed();
    }
    SoundUtil::PlaySe(SoundUtil::SeType::Ok);
    co_await Tell(Instance(), {.Text = TextHolder::DataTakeOverCompleteText, .Figure = u"pet"_s});
}
} // namespace Drov
