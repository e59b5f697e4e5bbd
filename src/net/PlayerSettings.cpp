// The player's settings and her way through the tutorial.
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "common/Him.h"
#include "engine/storage/ProtectedStore.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/SaveRecord.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Home.h"
#include "records/endpoints/Settings.h"

namespace Drov {
static const QString PasswordSaveKey = QStringLiteral("TakeoverPassword");
static constexpr int LoudestVolume = 100, FastestMessages = 5;

static bool Within(int value, int last) { return value >= 0 && value <= last; }

void PlayerDataManager::SettingDataInit()
{
    const auto saved = LoadRecord<ApplicationSettingSave>(ApplicationSettingSaveKey);
    settings = saved.value_or(ApplicationSettingSave());
    settings.passwordForDeviceChanges = QString::fromUtf8(ProtectedStore::Get().Load(PasswordSaveKey));
    if (!saved) SaveSettingsSoon();
}

void PlayerDataManager::SaveSettingsSoon()
{
    settingsSave.Stop();
    settingsSave = Start([this]() -> Task {
        co_await RealSeconds(1);
        SaveSettings();
    });
}

void PlayerDataManager::SaveSettings()
{
    ApplicationSettingSave saved = settings;
    saved.passwordForDeviceChanges = QStringLiteral("");
    SaveRecord(ApplicationSettingSaveKey, saved);
}

void PlayerDataManager::MarkSettingsChanged()
{
    settings.settingRequireApiUpdate = true;
    ++settingChanges;
}

void PlayerDataManager::SetIsBgmOn(bool on)
{
    settings.bgmOn = on;
    MarkSettingsChanged();
    OnVolumesChanged();
}

void PlayerDataManager::SetVolume(int32_t &field, int volume)
{
    if (!Within(volume, LoudestVolume)) return;
    field = volume;
    MarkSettingsChanged();
    OnVolumesChanged();
}

void PlayerDataManager::SetIsPushNotificationOn(bool on)
{
    settings.pushNotificationOn = on;
    MarkSettingsChanged();
}

void PlayerDataManager::SetMsgSpeed(int speed)
{
    if (!Within(speed, FastestMessages)) return;
    settings.msgSpeed = speed;
    MarkSettingsChanged();
}

void PlayerDataManager::SetPasswordForDeviceChanges(const QString &password)
{
    settings.passwordForDeviceChanges = password;
    ProtectedStore::Get().Save(PasswordSaveKey, password.toUtf8());
}

void PlayerDataManager::ResetPasswordForDeviceChanges()
{
    SetPasswordForDeviceChanges(QStringLiteral(""));
    SaveSettingsSoon();
}

// Both "/user/info" and "/settings/reset" tell the settings under these names.
template<class Source> static void TakeOverSettings(SettingRecord &settings, const Source &from)
{
    const auto take = [](int32_t &field, int value, int last) {
        if (Within(value, last)) field = value;
    };
    settings.bgmOn = from.bgm_flag;
    settings.pushNotificationOn = from.is_push_notification;
    take(settings.bgmVol, from.bgm_volume, LoudestVolume);
    take(settings.seVol, from.se_volume, LoudestVolume);
    take(settings.voiceVol, from.voice_volume, LoudestVolume);
    take(settings.msgSpeed, from.message_speed, FastestMessages);
}

void PlayerDataManager::MirrorSettings(const Api::DefinitionUser &user, int asked)
{
    if (settings.settingRequireApiUpdate) { // what she has chosen since has never arrived there
        SendSettingToServer({}, true);
        return;
    }
    if (!IsNews("settings", 0, asked, true)) return;
    TakeOverSettings(settings, user);
    SaveSettingsSoon();
}

TaskHandle PlayerDataManager::SendSettingToServer(std::function<void(bool)> callBack, bool quiet)
{
    if (!settings.settingRequireApiUpdate) {
        if (callBack) callBack(false);
        return {};
    }
    SaveSettingsSoon(); // with the mark that they still have to go out, should this fail
    return Start([this, callBack, quiet]() -> Task {
        const int sent = settingChanges, asked = Api::ApiManager::Instance()->Moment;
        Api::Endpoint<Api::SettingsUpdateRequest> call;
        call.Quiet = quiet;
        call.Request.bgm_flag = settings.bgmOn;
        call.Request.bgm_volume = settings.bgmVol;
        call.Request.se_volume = settings.seVol;
        call.Request.voice_volume = settings.voiceVol;
        call.Request.is_push_notification = settings.pushNotificationOn;
        call.Request.message_speed = settings.msgSpeed;
        co_await call.Connect();
        if (!call.Ok()) co_return;
        const bool taken = call.Response.data->is_update_success;
        if (taken) IsNews("settings", 0, asked, false);
        if (taken && sent == settingChanges) settings.settingRequireApiUpdate = false; // else something has changed since
        SaveSettingsSoon();
        if (callBack) callBack(taken);
    });
}

TaskHandle PlayerDataManager::ResetSettings(std::function<void()> callBack)
{
    return Start([this, callBack]() -> Task {
        Api::Endpoint<Api::SettingsResetRequest> call;
        co_await call.Connect();
        if (!call.Ok()) co_return;
        ApplicationSettingSave fresh;
        fresh.passwordForDeviceChanges = settings.passwordForDeviceChanges;
        if (call.Response.data->settings) TakeOverSettings(fresh, *call.Response.data->settings);
        settings = fresh;
        MarkSettingsChanged();
        SaveSettingsSoon();
        if (callBack) callBack();
    });
}

TaskHandle PlayerDataManager::SendPasswordForDeviceChangesToServer(
    const QString &password, std::function<void(bool, const Api::UserTakeoverSetpasswordResponseData *)> callBack)
{
    return Start([this, password, callBack]() -> Task {
        Api::Endpoint<Api::UserTakeoverSetpasswordRequest> call;
        call.Request.takeover_password = password;
        co_await call.Connect();
        if (call.Ok()) {
            SetPasswordForDeviceChanges(password);
            SaveSettingsSoon();
        }
        if (callBack) callBack(call.Ok(), call.Ok() ? &*call.Response.data : nullptr);
    });
}

// Also when whoever has asked for it is gone. It counts from now on: she is not told the same again while the server still is.
Task PlayerDataManager::UpdateTutorialStepCoroutine(Enums::TutorialStep tutorialStep)
{
    if (!std::ranges::count(DefinitionTutorial, tutorialStep)) DefinitionTutorial.push_back(tutorialStep);
    reporting.push_back(tutorialStep);
    co_await Ended(Start([this, tutorialStep]() -> Task {
        const auto *api = Api::ApiManager::Instance();
        const int account = api->Account, asked = api->Moment;
        Api::Endpoint<Api::TutorialUpdateRequest> call;
        call.Request.step = int(tutorialStep);
        co_await call.Connect();
        if (account != api->Account) co_return;
        std::erase(reporting, tutorialStep);
        if (!call.Ok()) {
            std::erase(DefinitionTutorial, tutorialStep);
            co_return;
        }
        IsNews("step", int(tutorialStep), asked, false);
        const auto &names = GlobalVariables::TutorialStepNameDict;
        if (const auto name = names.find(tutorialStep); name != names.end()) OnTutorialStepReported(*name, tutorialStep);
        SetCompletedTutorial(tutorialStep);
    }));
}

// A step that she has come through since it was asked for stays.
void PlayerDataManager::MirrorTutorial(const Array<int32_t> &steps, int asked)
{
    std::vector<Enums::TutorialStep> now;
    for (const int step : steps) now.push_back(Enums::TutorialStep(step));
    for (const auto step : DefinitionTutorial)
        if (!std::ranges::count(now, step) && (std::ranges::count(reporting, step) || !IsNews("step", int(step), asked, true)))
            now.push_back(step);
    DefinitionTutorial = now;
    if (!steps.IsNull()) SetCompletedTutorials(DefinitionTutorial);
}

void PlayerDataManager::SetCompletedTutorial(Enums::TutorialStep step)
{
    auto steps = Hers::Load<std::set<int>>(GlobalVariables::CompletedTutorialStepsSaveKey);
    steps.insert(int(step));
    Hers::Save(GlobalVariables::CompletedTutorialStepsSaveKey, steps);
}

void PlayerDataManager::SetCompletedTutorials(const std::vector<Enums::TutorialStep> &steps)
{
    std::vector<int> values;
    for (const auto step : steps) values.push_back(int(step));
    Hers::Save(GlobalVariables::CompletedTutorialStepsSaveKey, values);
}

bool PlayerDataManager::IsCompletedMandatoryTutorial(int boyfriendId) const
{
    const auto done = Hers::Load<std::set<int>>(GlobalVariables::CompletedTutorialStepsSaveKey);
    const auto &steps = Him::Of(boyfriendId).FirstSteps;
    return std::all_of(steps.begin(), steps.end(), [&](auto step) { return done.contains(int(step)); });
}
} // namespace Drov
