#pragma once
// The player's account, her state as the server last told it, her settings and her way through the tutorial.
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Objects.h"
#include "masterdata/MasterData.h"
#include "net/ApiManager.h"
#include "net/NewMarkManager.h"
#include "net/PlayerRecords.h"
#include "records/definitions/Boyfriend.h"
#include "records/definitions/Item.h"
#include "records/definitions/Progress.h"
#include "records/definitions/User.h"

struct ErrorFromServerClass;
namespace Api {
struct UserInfoResponseData;
struct UserTakeoverSetpasswordResponseData;
} // namespace Api

namespace Drov {
class PlayerDataManager : public Manager, public Instanced<PlayerDataManager> {
    Q_OBJECT
public:
    using SessionInfo = SessionRecord;
    using ApplicationSettingSave = SettingRecord;

    using InGameMoney = Balances;
    using IllBoyModel = IllBoyState;
    using HomeSaveData = HomeBadges;

    PlayerDataManager();
    ~PlayerDataManager() override;
    void Init();
    // On pause and quit: what still waits to be saved is saved now.
    void Flush();

    // Session
    static inline const QString SessionInfoSaveKey = QStringLiteral("SessionInfo");
    static inline const QString UserCodeDoubleSaveKey = QStringLiteral("UserCode");
    static inline const QString UserCodeErrorErrorCode = QStringLiteral("10015");
    static inline SessionInfo CurrentSessionInfo;
    static inline NewMarkManager NewManagerInstance;
    static QString IDForDeviceChanges() { return CurrentSessionInfo.takeOverId; }

    Enums::LoginStatus LoginStatus = Enums::LoginStatus::None;
    Event<> OnUserCreateBegins, OnLoginBegins;
    Event<bool> OnUserCreateFinished; // whether it succeeded
    Event<bool> OnLoginFinished;      // only after a success
    // This account is over on this device, rejected or replaced: whoever keeps something of it elsewhere forgets it now.
    Event<> OnUserRejected;

    // Logs in, or first creates a user when there is none. A failure leads back to the title by itself.
    void SessionCreateOrLogin();
    // After a takeover. `OnFinishTask` runs on success only, once the id is saved.
    void LoadBoyfriendIdOnly(std::function<void()> OnFinishTask);
    bool SessionSetUserCode(const QString &userCode, int loginTimestamp, bool resetBoyfriend); // whether it is safe
    // Another account moves in, with whom she is to be asked at the next login. False: nothing has changed.
    bool SessionTakeOver(const QString &userCode);
    // All that this device has kept of her, but for her code. False: it could not be written.
    bool ForgetPlayer(bool nextHasBoyfriend);
    void SessionSetTitleScreenIdAndSave(const QString &id);
    void SessionSetBoyFriendIdAndSave(int id);
    void SessionSetChatRoomIdAndSave(const QString &id);
    void SessionSetDontShowGiveToBfInstructionDialogAgainAndSave(bool on);
    void SessionSetDontShowGiveToPetInstructionDialogAgain(bool on);
    void SessionSetDontShowGiftCompleteInstructionDialogAgainAndSave(bool on);
    void ResetStorePopupFlags();
    static bool DidPlayerAcceptedAgreement();
    static void SetAgreementAccepted();

    // What an answer tells of her; called for each, the moment it comes (net/Endpoint.h). `asked`: its ApiManager::Moment.
    void TakeOver(const Api::ApiManager::Answer &answer, bool ok, int asked);

    // Balances, items, answers
    static inline InGameMoney CurrentInGameMoney;
    static inline Api::DefinitionUser DefinitionUser;
    static inline Array<Api::DefinitionTrophy> DefinitionTrophies; // of the last reply that carried any
    static inline Array<Api::DefinitionUnlock> DefinitionUnlocks;
    static inline HomeSaveData CurrentHomeSaveData;
    QHash<QString, QString> CachedUMDict; // answers by question key
    QHash<int, int> ItemDict;
    Event<int> OnItemAmountUpdate;

    void SetRingAmount(int amount);
    void SetChainAmount(int amount);
    void SetFreeLoveAmount(int amount);
    void SetPaidLoveAmount(int amount);
    void SetSubscription(int subscribeStatus) { DefinitionUser.subscribe_status = subscribeStatus; }
    void SetCityCode(const QString &cityCode) { DefinitionUser.city_code = cityCode; }
    // The limits of her subscription; none when the tables have no row for it.
    const Mst_subscriptions *GetCurrentSubscription() const;
    void ItemUpdate(int itemId, int amount);
    int GetItemAmount(int itemId) const { return ItemDict.value(itemId, -1); }

    void UMUpdateInfo(const Api::DefinitionInformation &info);
    QStringList UMGetAllQuestions() const;
    QString UMAnswer(int mstUmId) const { return answers.value(mstUmId); }                               // null if there is none
    QString UMGetDataForQuestion(const QString &question) const { return CachedUMDict.value(question); } // null if there is none
    // `callBack` runs on success only. By key, the selected boyfriend's question is meant.
    void UMUpdateData(const QString &key, const QString &value, std::function<void()> callBack);
    void UMUpdateData(int mstUmId, const QString &value, std::function<void()> callBack);
    TaskOf<bool> UMLoadAndCacheCoroutine(); // whether it succeeded

    // Boyfriends
    std::vector<Api::DefinitionBoyfriend> Boyfriends; // in list order
    QHash<int, IllBoyModel> IllBoyModels;
    Observable<bool> IsInEffectIllBoy, IsOnIllBoy; // of the selected one

    Task ChangeActiveBoyfriend(int mstBoyfriendId);
    void SetBoyfriends(const Api::DefinitionBoyfriend &mainBoyfriend, const std::vector<Api::DefinitionBoyfriend> &subBoyfriend,
                       const std::vector<Api::DefinitionBoyfriendList> &list);
    bool IsUnlockMultiBoyfriend() const { return Boyfriends.size() > 1; }
    void SetIllBoyData(int boyId, int effectId, int expireAt, bool isModeOn);
    void SetIllBoyData(const Api::DefinitionBoyfriend &boyfriend);
    void SetIllBoyData(const std::vector<Api::DefinitionBoyfriendList> &boyfriends);
    void UpdateMainIllBoyProperty();
    IllBoyModel MainIllBoyModel() const { return IllBoyModels.value(CurrentSessionInfo.selectedBoyfriendId); }
    void ResetMainIllBoyProperty();

    void SetCampaignList(const Array<Api::DefinitionCampaign> &list) { CurrentHomeSaveData.campaigns = list; }
    void SetIsNewStore(bool is_new) { CurrentHomeSaveData.new_store = is_new; }
    void SetIsNewInfo(bool is_new) { CurrentHomeSaveData.new_info = is_new; }
    void SetCountNewChat(int num) { CurrentHomeSaveData.new_chat = num; }
    void SetCountNewStory(int num) { CurrentHomeSaveData.new_story = num; }

    // Settings
    static inline const QString ApplicationSettingSaveKey = QStringLiteral("ApplicationSettingSave");
    static inline Event<> OnVolumesChanged; // the sound applies them again

    static bool IsBgmOn() { return settings.bgmOn; }
    static int BgmVol() { return settings.bgmVol; }
    static int SeVol() { return settings.seVol; }
    static int VoiceVol() { return settings.voiceVol; }
    static float BgmVolQmw() { return settings.bgmVol * .01f; }
    static float SeVolQmw() { return settings.seVol * .01f; }
    static float VoiceVolQmw() { return settings.voiceVol * .01f; }
    static bool IsPushNotificationOn() { return settings.pushNotificationOn; }
    static int MsgSpeed() { return settings.msgSpeed; }
    static QString PasswordForDeviceChanges() { return settings.passwordForDeviceChanges; }
    // Values out of range are ignored. None of these saves; the server operations do.
    static void SetIsBgmOn(bool on);
    static void SetBgmVol(int volume) { SetVolume(settings.bgmVol, volume); }
    static void SetSeVol(int volume) { SetVolume(settings.seVol, volume); }
    static void SetVoiceVol(int volume) { SetVolume(settings.voiceVol, volume); }
    static void SetIsPushNotificationOn(bool on);
    static void SetMsgSpeed(int speed);
    static void SetPasswordForDeviceChanges(const QString &password);

    // Each runs until the server has answered.
    // Not called when the call fails. Quiet: nobody is told; they go out with the next change.
    TaskHandle SendSettingToServer(std::function<void(bool)> callBack, bool quiet = false);
    TaskHandle ResetSettings(std::function<void()> callBack); // called on success only
    TaskHandle SendPasswordForDeviceChangesToServer(const QString &password,
                                                    std::function<void(bool, const Api::UserTakeoverSetpasswordResponseData *)> callBack);
    void ResetPasswordForDeviceChanges();

    // Tutorial
    static inline std::vector<Enums::TutorialStep> DefinitionTutorial;  // as the server has it, and the steps done since
    Event<const QString &, Enums::TutorialStep> OnTutorialStepReported; // event name for the attribution service

    Task UpdateTutorialStepCoroutine(Enums::TutorialStep tutorialStep);
    void SetCompletedTutorial(Enums::TutorialStep step);
    void SetCompletedTutorials(const std::vector<Enums::TutorialStep> &steps);
    bool IsCompletedMandatoryTutorial(int boyfriendId) const;

private:
    void SessionInit();
    bool SessionSave();
    void BeginSession();
    TaskOf<bool> CreateUser();
    Task Login();
    void OnServerError(const ErrorFromServerClass &errors);
    bool FinishTakeover();

    void ClearPlayerState();
    void Mirror(const Api::UserInfoResponseData &data, int asked);
    void MirrorSettings(const Api::DefinitionUser &user, int asked);
    void MirrorTutorial(const Array<int32_t> &steps, int asked);

    // Whether nothing newer has been told of it. `id`: which of several.
    bool IsNews(std::string_view what, int id, int asked, bool onlyReads);
    bool TakeOverBalances(const AnyRecord &data, int asked, bool onlyReads); // whether it tells any
    void TakeOverYami(const AnyRecord &data, int asked, bool onlyReads);
    void AskBalances();
    void SetMoney(int &balance, int amount, Enums::InGameMoney kind);
    static int ChosenBoyfriend(const Api::UserInfoResponseData &data); // -1 = none

    void SettingDataInit();
    static void SetVolume(int32_t &field, int volume);
    static void MarkSettingsChanged();
    void SaveSettingsSoon();
    void SaveSettings();

    static inline const QString ArrivingUserCodeSaveKey = QStringLiteral("ArrivingUserCode"); // of a takeover under way
    static inline SettingRecord settings;
    static inline int settingChanges = 0;
    TaskHandle settingsSave;

    TaskHandle session;                         // creates a user or logs in
    bool renewing = false;                      // a rejected account is being replaced
    bool titleAfterLogin = false;               // it was rejected in the middle of the game
    QString replacementCode;                    // the user code given out for a rejected one in this run
    QHash<int, QString> answers;                // by question id
    std::vector<Enums::TutorialStep> reporting; // done, and on their way to the server
    struct LastTold {
        int Change = 0; // when the last change was asked for: an answer to an earlier one is older
        int Answer = 0; // what was asked for before that, only to read it, need not know of it
    };
    std::map<std::pair<std::string_view, int>, LastTold> lastTold;
    TaskHandle asksBalances;
};
} // namespace Drov
