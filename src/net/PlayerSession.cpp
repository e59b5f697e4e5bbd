// The account: made by the server at the first start, logged in at every start, replaced when the server rejects it.
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "engine/services/Device.h"
#include "engine/storage/ProtectedStore.h"
#include "net/Endpoint.h"
#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "net/SaveRecord.h"
#include "net/VersionManager.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Session.h"

namespace Drov {
using Enums::LoginStatus;

PlayerDataManager::PlayerDataManager() : Instanced(this)
{
    GlobalVariables::SelectedBoyfriendId = [] { return CurrentSessionInfo.selectedBoyfriendId; };
    GlobalVariables::TitleScreenId = [] { return CurrentSessionInfo.titleScreenId; };
    Etc::GameUnixTime = [] { return qint64(TimeManager::Unixtime()); };
}

PlayerDataManager::~PlayerDataManager() { Flush(); }

void PlayerDataManager::Init()
{
    SessionInit();
    SettingDataInit();
    ClearPlayerState();
    // Until the server tells: should it fail to, she is not led through the tutorial again.
    for (const int step : Hers::Load<std::vector<int>>(GlobalVariables::CompletedTutorialStepsSaveKey))
        DefinitionTutorial.push_back(Enums::TutorialStep(step));
    NewManagerInstance = {};
    FinishTakeover();
}

void PlayerDataManager::Flush()
{
    if (settingsSave.Running()) {
        settingsSave.Stop();
        SaveSettings();
    }
    SaveStore::Get().Flush();
}

void PlayerDataManager::SessionInit()
{
    ErrorManager::Instance()->OnServerReturnsError.Add(this, [this](qint64, const ErrorFromServerClass &errors) { OnServerError(errors); });
    CurrentSessionInfo = {};
    const auto &store = ProtectedStore::Get();
    FromPack(store.Load(SessionInfoSaveKey), CurrentSessionInfo);
    if (!CurrentSessionInfo.userCode.isEmpty()) return;
    // The second copy is there for this: a damaged record must not cost her the account. Whom she is with has to come from
    // the server then, or she would be led through the first choice again, which overwrites what she has.
    CurrentSessionInfo.userCode = QString::fromUtf8(store.Load(UserCodeDoubleSaveKey));
    if (!CurrentSessionInfo.userCode.isEmpty()) SaveStore::Get().Save(GlobalVariables::LoadUserInfoAfterLoginSaveKey, true);
}

bool PlayerDataManager::SessionSave()
{
    SessionInfo saved = CurrentSessionInfo;
    saved.token = QStringLiteral("");
    const bool ok = ProtectedStore::Get().Save(SessionInfoSaveKey, ToPack(saved));
    if (!ok) qWarning("The session could not be saved");
    return ok;
}

void PlayerDataManager::SessionCreateOrLogin()
{
    titleAfterLogin = false;       // whoever asks stands at the title already
    if (session.Running()) return; // its events reach whoever asks now
    BeginSession();
}

void PlayerDataManager::BeginSession()
{
    LoginStatus = LoginStatus::None;
    session = Start([this]() -> Task {
        if (!CurrentSessionInfo.userCode.isEmpty() || co_await CreateUser()) co_await Login();
    });
}

TaskOf<bool> PlayerDataManager::CreateUser()
{
    auto *errors = ErrorManager::Instance();
    OnUserCreateBegins();
    Api::Endpoint<Api::UserCreateRequest> call;
    call.Request.device = Device::Get().System->Model();
    co_await call.Connect();
    const bool created = call.Ok() && !call.Response.data->user_code.isEmpty();
    if (created) {
        const QString &code = call.Response.data->user_code;
        if (renewing) replacementCode = code;
        SessionSetUserCode(code, call.Response.common->server, true);
    } else {
        renewing = false;
    }
    OnUserCreateFinished(created);
    if (!created) errors->EndStartup(call.ResponseStatus);
    co_return created;
}

Task PlayerDataManager::Login()
{
    auto *api = Api::ApiManager::Instance();
    const int account = api->Account;
    LoginStatus = LoginStatus::None;
    OnLoginBegins();
    Api::Endpoint<Api::LoginRequest> call;
    call.Request.user_code = CurrentSessionInfo.userCode;
    co_await call.Connect();
    if (account != api->Account) co_return; // rejected: a new account is on its way already
    renewing = false;
    if (!call.Ok()) {
        ErrorManager::Instance()->EndStartup(call.ResponseStatus);
        co_return;
    }
    CurrentSessionInfo.token = call.Response.data->token;
    api->HeaderAndValueDict[QStringLiteral("Authorization")] = QStringLiteral("Bearer ") + CurrentSessionInfo.token;
    CurrentSessionInfo.loginTimestamp = call.Response.common->server;
    LoginStatus = LoginStatus::Success;
    replacementCode.clear(); // this server does take her: should the account end later in this run, she gets another
    OnLoginFinished(true);
    if (std::exchange(titleAfterLogin, false)) ErrorManager::Instance()->Dialogs->ReturnToTitle({});
}

void PlayerDataManager::OnServerError(const ErrorFromServerClass &errors)
{
    const auto rejects = [](const auto &entry) { return entry.code == UserCodeErrorErrorCode; };
    if (std::none_of(errors.error.begin(), errors.error.end(), rejects)) return;
    auto *manager = ErrorManager::Instance();
    const bool atLogin = manager->FailedEndPoint == QLatin1String(Api::LoginRequest::Path);
    // Calls of the old account may still come back while the new one is being made.
    if (manager->FailedForFormerAccount || (renewing && !atLogin)) {
        manager->LeadsToTitle = true;
        return;
    }
    if (!replacementCode.isEmpty() && CurrentSessionInfo.userCode == replacementCode) {
        // A server that rejects everybody would have new users made for ever.
        renewing = false;
        manager->ShowErrorPopup(ErrorManager::ErrorPopupType::ConnectionTimedOut);
        return;
    }
    renewing = true;
    if (!atLogin) manager->LeadsToTitle = titleAfterLogin = true; // the screens still show the old account
    LoginStatus = LoginStatus::Failure;
    ForgetPlayer(false);
    BeginSession();
}

void PlayerDataManager::LoadBoyfriendIdOnly(std::function<void()> OnFinishTask)
{
    Start([this, OnFinishTask]() -> Task {
        ApiCommon::GenerateSpecialMaxResourceAndMasterVersionCommonForBfSelScreen(VersionManager::CurrentVersions,
                                                                                  VersionManager::VersionFromServer);
        Api::Endpoint<Api::UserInfoRequest> call;
        call.Request.common = ApiCommon::SpecialMaxResourceAndMasterVersionForBfSelScreen;
        co_await call.Connect();
        if (!call.Ok()) {
            ErrorManager::Instance()->EndStartup(call.ResponseStatus);
            co_return;
        }
        SessionSetBoyFriendIdAndSave(ChosenBoyfriend(*call.Response.data));
        if (OnFinishTask) OnFinishTask();
    });
}

bool PlayerDataManager::SessionSetUserCode(const QString &userCode, int loginTimestamp, bool resetBoyfriend)
{
    if (userCode != CurrentSessionInfo.userCode) {
        ++Api::ApiManager::Instance()->Account;
        ClearPlayerState();
        settings.settingRequireApiUpdate = false; // the next one has her own
    }
    CurrentSessionInfo.userCode = userCode;
    CurrentSessionInfo.loginTimestamp = loginTimestamp;
    if (resetBoyfriend) {
        CurrentSessionInfo.selectedBoyfriendId = -1;
        CurrentSessionInfo.chatRoomId = QStringLiteral("");
    }
    const bool saved = SessionSave(); // first, since the next start asks the copy only when there is no record
    auto &store = ProtectedStore::Get();
    return store.Save(UserCodeDoubleSaveKey, userCode.toUtf8()) && saved && store.Delete(ArrivingUserCodeSaveKey);
}

void PlayerDataManager::SessionSetTitleScreenIdAndSave(const QString &id)
{
    CurrentSessionInfo.titleScreenId = id;
    SessionSave();
}

void PlayerDataManager::SessionSetBoyFriendIdAndSave(int id)
{
    CurrentSessionInfo.selectedBoyfriendId = id;
    SessionSave();
}

void PlayerDataManager::SessionSetChatRoomIdAndSave(const QString &id)
{
    CurrentSessionInfo.chatRoomId = id;
    SessionSave();
}

void PlayerDataManager::SessionSetDontShowGiveToBfInstructionDialogAgainAndSave(bool on)
{
    CurrentSessionInfo.dontShowGiveToBfInstructionDialogAgain = on;
    SessionSave();
}

void PlayerDataManager::SessionSetDontShowGiveToPetInstructionDialogAgain(bool on)
{
    CurrentSessionInfo.dontShowGiveToPetInstructionDialogAgain = on;
    SessionSave();
}

void PlayerDataManager::SessionSetDontShowGiftCompleteInstructionDialogAgainAndSave(bool on)
{
    CurrentSessionInfo.dontShowGiftCompleteInstructionDialogAgain = on;
    SessionSave();
}

void PlayerDataManager::ResetStorePopupFlags()
{
    CurrentSessionInfo.dontShowGiveToBfInstructionDialogAgain = false;
    CurrentSessionInfo.dontShowGiveToPetInstructionDialogAgain = false;
    CurrentSessionInfo.dontShowGiftCompleteInstructionDialogAgain = false;
    SessionSave();
}

bool PlayerDataManager::DidPlayerAcceptedAgreement() { return SaveStore::Get().Load(QStringLiteral("AgreementKey"), false); }

void PlayerDataManager::SetAgreementAccepted() { SaveStore::Get().Save(QStringLiteral("AgreementKey"), true); }
} // namespace Drov
