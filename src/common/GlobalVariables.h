#pragma once
// Fixed names and numbers that several parts of the game share, the builders of the keys that belong to one
// boyfriend, debug switches, and the settings that identify the app to services outside.
#include "common/Enums.h"

#include <QHash>
#include <QString>
#include <QStringList>
#include <QVector>
#ifndef Q_MOC_RUN
#include <functional>
#endif

namespace GlobalVariables {
using namespace Qt::StringLiterals;
using Drov::Enums::TutorialStep;

// The session tells these two; until it does, nobody is selected and there is no id.
inline std::function<int()> SelectedBoyfriendId = [] { return -1; };
inline std::function<QString()> TitleScreenId = [] { return QString(); };

inline constexpr int OruBfId = 1;
inline constexpr int IbeBfId = 2;

// Keys of the save store.
inline const QString LoadUserInfoAfterLoginSaveKey = u"LoadUserInfoAfterLogin"_s;
inline const QString ReplaceDefaultAlbumImageSaveKey = u"ReplaceDefaultImage"_s;
inline const QString GenerateDefaultAlbumImageSaveKey = u"GenerateDefaultAlbumImage"_s;
inline const QString AlbumOwnerSaveKey = u"AlbumOwner"_s; // since this player left: whose pictures are still here
inline const QString HomeImageNamePrefix = u"HomeImageNameBoyID"_s;
inline const QString CampaignBannerDataSaveKey = u"CampaignData"_s;
inline const QString BannerImageCachePrefix = u"bannerImage_"_s;
inline const QString CompletedTutorialStepsSaveKey = u"CompletedTutorialSteps"_s;
inline const QString PetCameraTimerSaveKeyPrefix = u"PetCameraTimer"_s;
inline const QString LastMessageTimeSaveKeyPrefix = u"LastMessageTime"_s;
inline const QString DisplayedTodayWordIdsSaveKey = u"DisplayedTodayWordIds"_s;
inline QString ChatMessageFilePath = u"msgSavings/chatMessageCache.varn"_s;
inline const QString HerPictureFilePath = u"imgSavings/myimagepng.varn"_s;

// Keys of the selected boyfriend.
QString HomeImageNameBoyIdVarnKey();
QString PetCameraTimerSaveKey();
QString ChatMessageSaveKey();
QString LastMessageTimeSaveKey();

// Folders of the player's pictures; all end in "/".
QString savedImagesPath();
QString GetSavedImagesEachBoyfriendPath(int boyfriendId);
QString savedImagesEachBoyfriendPath();
QString GetSavedThumbnailsEachBoyfriendPath(int boyfriendId);
QString savedThumbnailsEachBoyfriendPath();

// Sound
inline const QString PathToLocalSE = u"LocalSE"_s;
inline const QString PathToLocalBGM = u"LocalBGM"_s;
inline const QString PathToLocalVoices = u"LocalVoices"_s;
inline const QString MainGameBGMCsqFileOnAss = u"BGM.csq.bytes"_s;
inline const QString MainGameSEFileOnStorage = u"system_se.csq.bytes"_s;
inline const QString TitleBGMOnStorage = u"BGM01.csq.bytes"_s;
inline const QString TitleVoice1OnStorage = u"sys_01_title.csq.bytes"_s;
inline const QString TitleVoice2OnStorage = u"sys_02_title.csq.bytes"_s;
inline const QString SystemVoice01 = u"sys_01.csq.bytes"_s;
inline const QString SystemVoice02 = u"sys_02.csq.bytes"_s;
QString CurrentBoyCueSheet();
QString GetTodayWordCueSheet(const QString &cueName);     // empty = he has no voice for it
inline quint64 QmwAtomDecryptionKey = 0x56654c6d316e4121; // a setting; has to match the packed cue sheets
inline const QString StoreMerchandiseIconGroupName = u"2DStoreMerchandiseIcons"_s;

inline const QString SeRef01SeOksoft = u"01_se_oksoft"_s;
inline const QString SeRef02SeOk = u"02_se_ok"_s;
inline const QString SeRef03SeOkstrong = u"03_se_okstrong"_s;
inline const QString SeRef04SeCancel = u"04_se_cancel"_s;
inline const QString SeRef05SeSelect = u"05_se_select"_s;
inline const QString SeRef06SeSwipe = u"06_se_swipe"_s;
inline const QString SeRef07SeCaution = u"07_se_caution"_s;
inline const QString SeRef08SeShutter = u"08_se_shutter"_s;
inline const QString SeRef09SePopup = u"09_se_popup"_s;
inline const QString SeRef10SeLoginBonus = u"10_se_login_bonus"_s;
inline const QString SeRef11SeTrophy = u"11_se_trophy"_s;
inline const QString SeRef12SeExchange = u"12_se_exchange"_s;
inline const QString SeRef13SePresent = u"13_se_present"_s;
inline const QString SeRef14SePurchase = u"14_se_purchase"_s;
inline const QString SeRefSeSend = u"15_se_send"_s;
inline const QString SeRef16SeReturn = u"16_se_return"_s;
inline const QString SeRef17SeCall = u"17_se_call"_s;
inline const QString SeRef18SeVuro = u"18_se_vuro"_s;

// Types of master items by the store menu that they belong to.
inline const QStringList ConsumableItemItemTypes{u"chain"_s, u"ring"_s, u"free_love"_s, u"love"_s, u"subscription"_s, u"billing_item"_s};
inline const QStringList PresentItemTypes{u"bf_present"_s, u"boyfriend_present"_s};
inline const QStringList PetFoodItemTypes{u"cat_food"_s, u"cc_food"_s};
inline const QStringList GiftItemTypes{u"oru_ar_material"_s,     u"ibe_ar_material"_s, u"oru_stamp"_s,
                                       u"ibe_stamp"_s,           u"oru_voice"_s,       u"ibe_voice"_s,
                                       u"oru_voice_still"_s,     u"ibe_voice_still"_s, u"oru_story_unlock_key"_s,
                                       u"ibe_story_unlock_key"_s};
inline constexpr int RingChainExhangeRate = 10; // love for one of them, here and on the game's own server

// Tutorial
inline constexpr int LastFirstTutorialStepNumber = 3;
inline const QHash<TutorialStep, QString> TutorialStepNameDict{{TutorialStep::None, u"none"_s},
                                                               {TutorialStep::Step1, u"af_tutorial_completion_1"_s},
                                                               {TutorialStep::Step2, u"af_tutorial_completion_VURO"_s},
                                                               {TutorialStep::Step3, u"af_tutorial_completion_2"_s}};

// Build branches
inline const QString ProductionBranchName = u"Production"_s;
inline const QString QABranchName = u"QA"_s;
inline const QString MasterBranchName = u"Master"_s;
inline const QString DevelopmentBranchName = u"Development"_s;
inline const QString StagingBranchName = u"Staging"_s;
inline const QString SandboxBranchName = u"Sandbox"_s;
inline const QString FeatureBranchName = u"Feature"_s;

// Settings: where the game finds its servers. The defaults are those of the server that comes with it.
inline const QString LocalServerUrl = u"http://127.0.0.1:18300"_s;
void SetServerUrl(const QString &url); // all of the following at once
inline QString DevelopmentConnectionInfoBaseUrl = LocalServerUrl;
inline QString StagingConnectionInfoBaseUrl = LocalServerUrl;
inline QString QAConnectionInfoBaseUrl = LocalServerUrl;
inline QString MasterConnectionInfoBaseUrl = LocalServerUrl;
inline QString SandboxConnectionInfoBaseUrl = LocalServerUrl;
inline QString CustomerSupportUrl = LocalServerUrl + u"/s/mivu/form/inquiry?cd=app"_s;
inline QString NoticeWebUrl = LocalServerUrl + u"/s/mivu/news/list?mode=app"_s;
// `{0}` takes the account's name.
inline QString TwitterAppLink = u"twitter://user?screen_name={0}"_s;
inline QString TwitterWebUrl = LocalServerUrl + u"/s/mivu/page/account?name={0}"_s;

// Settings: who the app is to services outside; empty = that service is not set up.
inline QString DevGoggleOAuthWebId, DevGoggleOAuthIosId, DevGoggleOAuthiOSUrlScheme;
inline QString StagingGoggleOAuthWebId, StagingGoggleOAuthIosId, StagingGoggleOAuthiOSUrlScheme;
inline QString QAGoggleOAuthWebId, QAGoggleOAuthIosId, QAGoggleOAuthiOSUrlScheme;
inline QString MasterGoggleOAuthWebId, MasterGoggleOAuthIosId, MasterGoggleOAuthiOSUrlScheme;
inline QString SandboxGoggleOAuthWebId, SandboxGoggleOAuthIosId, SandboxGoggleOAuthiOSUrlScheme;
inline const QString AndroidNotificationChId = u"TavimoreCh1"_s;
inline QString DevelopBundleId, HalvernBundleId, TessamirIosApplicationId, HalvernIosApplicationId;

// Times and sizes
inline constexpr int DayCrossingHour = 6;
inline constexpr int TimeoutDefaultInSec = 10;
inline constexpr int AdditionalSizeForDLSpaceInMb = 128;
inline constexpr float ScreenBaseWidth = 750;
inline float LogoScreenFadeTime = 1;
inline float LogoScreenWaitTime = 1.5f;
inline constexpr float WarningScreenWaitTime = 3;
inline constexpr float TipReadTime = 6;
inline float TouchEffectScale = 1;
inline constexpr int TwitterImageLimit = 1;
inline constexpr int FacebookImageLimit = 10;
inline constexpr int MailImageLimit = 999;
inline constexpr int ShareSheetImageLimit = 999;

// Switches; the debug menu changes them.
inline bool ShowDebugTools = false;
inline bool MultiTouchDefaultOn = false;
inline bool LocalizedTextDebugOn = false;
inline const QString LocalizedTextDebugOkPrefix = u"K"_s;
inline const QString LocalizedTextDebugErrorPrefix = u"E"_s;
inline bool TestLoadingScreenTips = false;
inline bool AllowSNSShareSheetFallback = false;
inline bool SendAppsFlyerEvent = true;
inline bool DebugSendAllAppFlyerEventToHalvernAccount = false;
inline constexpr auto FixVelpaShaderJunk = Drov::Enums::FixMirelJunk::None;

inline const QString TextNotFoundPlacementText = u"Localized text not found"_s;

// Appends who is asking and from what device, for the support form.
QString AddSystemInfoToURL(const QString &baseAddress);
QString GetCustomerSupportUrl();
} // namespace GlobalVariables
