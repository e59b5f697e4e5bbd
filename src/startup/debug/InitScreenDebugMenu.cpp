/*
 * Lets a developer set up a run of the game before the title appears. Two tables describe the
 * switches and fields; Show fills the values map from them, the template edits it through Set, and
 * StartGameButtonPressed writes it to the store, the global switches and the managers. PlugIn
 * hangs the menu into InitScreen at two points: before the title, where start-up waits for the
 * menu to be gone, and before the entry, where choices meant for one run are used and then
 * deleted. The name of a control ties together its row, its value and its stored key.
 */
#include "startup/debug/InitScreenDebugMenu.h"

#include "common/DebugMenu.h"
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/Templates.h"
#include "engine/services/Device.h"
#include "net/Endpoint.h"
#include "net/MasterDataManager.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "records/endpoints/Account.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/location/LocationManager.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/review/StoreReviewHelper.h"
#include "shell/screens/ScreenManager.h"
#include "startup/InitScreen.h"

#include <QDirIterator>

using namespace Qt::StringLiterals;

namespace Drov {
namespace {
// Stays is saved and read back the next time the menu opens. Once is saved for this run, deleted
// by ClearAllDebugFlags, and starts from its default in the menu. Unsaved is never stored.
enum class Life { Stays, Once, Unsaved };

// The type of Value also decides how Keep stores the choice: as a bool, as the number in front of
// the colon, or as text.
struct Control {
    const char *Name, *Label;
    QVariant Value; // at first; its type is that of the control
    Life Lives = Life::Unsaved;
    QStringList Options;
};

// Switches of the whole game, which this menu only passes on.
struct Global {
    // Each row sets one of the two pointers; the code takes a row without Switch to have a Number
    // and reads through it unchecked.
    const char *Name, *Label;
    bool *Switch = nullptr;
    float *Number = nullptr;
};

// Rows appear in this order. A name that is changed here must change where it is looked up by text
// too, in Show, StartGameButtonPressed and BeforeEntry.
const QList<Control> &AllControls()
{
    static const QList<Control> all{
        {"serverUrlInputField", "サーバー", u""_s, Life::Stays},
        {"skipConnectionInfo", "接続先を問い合わせない", false, Life::Stays},
        {"userCodeInputField", "ユーザーコード", u""_s},
        {"userIdInputField", "ID", u""_s},
        {"showBfSelectionDropdown", "彼氏選択", 0, Life::Once, {u"0: 未選択のときだけ"_s, u"1: かならず表示"_s}},
        {"takeoverPasswordToggle", "引き継ぎパスワードをデバッグ用にする", false, Life::Once},
        {"skipTutorial", "チュートリアルをとばす", false, Life::Stays},
        {"screenShotCutDropdown",
         "はじめの画面",
         u"Default"_s,
         Life::Once,
         {u"Default"_s,
          u"MainScreenAddress"_s,
          u"ChatScreenAddress"_s,
          u"StoryAddress"_s,
          u"PetCameraScreenAddress"_s,
          u"StoreBoxScreenAddress"_s,
          u"PresentBoxScreenAddress"_s,
          u"MissionScreenAddress"_s,
          u"TwoMemoryScreenAddress"_s,
          u"AlbumScreenAddress"_s,
          u"ARCameraScreenAddress"_s,
          u"BoyInfoScreenAddress"_s,
          u"MyInfoScreenAddress"_s,
          u"AppConfigScreenAddress"_s,
          u"ApiSettingScreenAddress"_s,
          u"EtcScreenAddress"_s,
          u"DebugAudioPlayer"_s,
          u"TestScreen1Address"_s,
          u"TestScreen3Address"_s,
          u"SDKTest"_s,
          u"PetCameraDebugManager"_s}},
        {"appUpdateDropDown", "アプリ更新", 0, Life::Once, {u"0: なし"_s, u"1: 更新あり"_s, u"2: 更新必須"_s}},
        {"clearAssetBundleCacheToggle", "コンテンツを取りなおす", false, Life::Once},
        {"clearMasterDataCacheToggle", "マスターデータを取りなおす", false, Life::Once},
        {"latitudeInputField", "緯度", u""_s, Life::Stays},
        {"longitudeInputField", "経度", u""_s, Life::Stays},
        {"muteScreenBGM", "画面のBGMを止める", false, Life::Stays},
        {"overwriteAppVersionInputField", "アプリのバージョン", u""_s},
        {"overwriteAssetBundleVersionInputField", "リソースのバージョン", u""_s},
        {"overwriteMasterVersionInputField", "マスターのバージョン", u""_s},
        {"overwriteQueryStringInputField", "クエリ", u""_s},
        {"overwriteQueryStringDontSendToServerToggle", "クエリをサーバーに送らない", false, Life::Stays},
    };
    return all;
}

const QList<Global> &AllGlobals()
{
    using namespace GlobalVariables;
    // These rows point at the live variables, so a change takes effect without the store and is
    // not kept by this menu.
    static const QList<Global> all{
        {"allowSnsFallbackToggle", "SNSアプリがなければ共有シート", &AllowSNSShareSheetFallback},
        {"debugTextToggle", "テキストの有無を表示", &LocalizedTextDebugOn},
        {"debugMenuOnToggle", "デバッグ機能", &ShowDebugTools},
        {"testTipToggle", "読み込み画面で止まる", &TestLoadingScreenTips},
        {"alwaysSendAppsFlyerEventToHalvernToggle", "計測を本番アカウントへ", &DebugSendAllAppFlyerEventToHalvernAccount},
        {"multiTouchOn", "マルチタッチ", &MultiTouchDefaultOn},
        {"fadeInOutInputField", "ロゴのフェード（秒）", nullptr, &LogoScreenFadeTime},
        {"waitInputField", "ロゴの表示（秒）", nullptr, &LogoScreenWaitTime},
        {"touchEffectScaleInputField", "タッチ効果の大きさ", nullptr, &TouchEffectScale},
    };
    return all;
}

// The names under which three of them have always been kept.
QString KeyOf(const Control &control)
{
    // For example latitudeInputField is kept under latitude. A name that is not listed is its own
    // key.
    static const QHash<QByteArray, const char *> shorter{{"latitudeInputField", "latitude"},
                                                         {"longitudeInputField", "longitude"},
                                                         {"overwriteQueryStringDontSendToServerToggle", "QueryStringDontSendToServer"}};
    return DebugMenu::Key(shorter.value(control.Name, control.Name));
}

// Tells bools from text only. Show calls it for Stays controls, none of which holds a number; one
// that did would need a case of its own.
QVariant Kept(const Control &control)
{
    const auto &store = SaveStore::Get();
    return control.Value.typeId() == QMetaType::Bool ? QVariant(store.Load(KeyOf(control), control.Value.toBool()))
                                                     : QVariant(store.Load(KeyOf(control), control.Value.toString()));
}

void Keep(const Control &control, const QVariant &value)
{
    auto &store = SaveStore::Get();
    switch (control.Value.typeId()) {
    case QMetaType::Bool:
        store.Save(KeyOf(control), value.toBool());
        break;
    case QMetaType::Int:
        // Choices arrive as their whole label: of the update choice that begins with "2:" the
        // number 2 is kept. A label without a number in front would be kept as 0.
        store.Save(KeyOf(control), value.toString().section(u':', 0, 0).toInt());
        break;
    default:
        store.Save(KeyOf(control), value.toString());
    }
}

QVariantMap Row(const char *name, const char *label, const char *kind, const QStringList &options = {})
{
    // The labels are Japanese and need UTF-8; the names are plain ASCII. Actions pass an empty
    // kind.
    return {{u"name"_s, QString::fromLatin1(name)},
            {u"label"_s, QString::fromUtf8(label)},
            {u"kind"_s, QString::fromLatin1(kind)},
            {u"options"_s, options}};
}
} // namespace

QVariantList InitScreenDebugMenu::Controls()
{
    QVariantList rows;
    // A bool becomes a toggle; anything else is a choice if it has options and a free field if
    // not.
    for (const Control &c : AllControls())
        rows << Row(c.Name, c.Label, c.Value.typeId() == QMetaType::Bool ? "toggle" : c.Options.isEmpty() ? "field" : "choice", c.Options);
    for (const Global &g : AllGlobals()) rows << Row(g.Name, g.Label, g.Switch ? "toggle" : "field");
    return rows;
}

QVariantList InitScreenDebugMenu::Actions()
{
    return {Row("overwriteVersionButton", "バージョンを上書き", ""),
            Row("showOSSettingButton", "端末の設定", ""),
            Row("authCodeButton", "認証コード", ""),
            Row("showTwitterShare", "Twitter", ""),
            Row("showFacebookShare", "Facebook", ""),
            Row("showMailShare", "メール", ""),
            Row("inAppReviewButton", "レビュー", ""),
            Row("testAdButton", "動画広告", ""),
            Row("nullTestButton", "空の参照", "")};
}

// Has to run before InitScreen reaches the title, since it does nothing but set the two hooks.
void InitScreenDebugMenu::PlugIn()
{
    InitScreen::BeforeTitle = []() -> Task {
        if (!GlobalVariables::ShowDebugTools) co_return;
        const Ref<UIBase> menu(ScreenManager::Instance()->CreateDialogFromPrefabObj(Template, NewOption()));
        // The Ref reads as none once the menu is destroyed, and that is what lets start-up go on.
        // Show passes true to UIBase::Show so that closing destroys the menu; merely hiding it
        // would leave this waiting.
        co_await Until([&] { return !menu; });
    };
    InitScreen::BeforeEntry = [] { return BeforeEntry(); };
}

void InitScreenDebugMenu::Show(DisplayOption option)
{
    // Controls with options begin with the full text of their first option and not with Value,
    // because the template deals in labels.
    for (const Control &c : AllControls())
        values[QLatin1StringView(c.Name)] = c.Lives == Life::Stays ? Kept(c) : c.Options.isEmpty() ? c.Value : c.Options.first();
    // Numbers go in as text, as the field will give them back.
    for (const Global &g : AllGlobals()) values[QLatin1StringView(g.Name)] = g.Switch ? QVariant(*g.Switch) : QString::number(*g.Number);
    const auto &session = PlayerDataManager::CurrentSessionInfo;
    const auto &versions = VersionManager::CurrentVersions;
    // Fields are set from the running session after the tables, so these win over the defaults.
    // The server address is the exception: a stored one stays, and the present BaseUrl fills in
    // only for an empty one.
    if (Text("serverUrlInputField").isEmpty()) values[u"serverUrlInputField"_s] = Api::ApiManager::Instance()->BaseUrl;
    values[u"userCodeInputField"_s] = session.userCode;
    values[u"userIdInputField"_s] = session.titleScreenId;
    values[u"overwriteAppVersionInputField"_s] = versions.appVersion;
    values[u"overwriteAssetBundleVersionInputField"_s] = versions.resourceVersion;
    values[u"overwriteMasterVersionInputField"_s] = versions.masterDataVersion;
    UpdateVersionInfo();
    // The query can arrive while the menu is open, and the text shown should follow it.
    NotificationManager::OnQueryStringUpdated.Add(this, [this] { UpdateVersionInfo(); });
    UIBase::Show(std::move(option), true);
}

void InitScreenDebugMenu::UpdateVersionInfo()
{
    versionInfoText = u"バーション情報:\n"_s + DebugText(VersionManager::CurrentVersions);
    // Runs on each refresh, so text typed into this field is replaced by the query in force.
    values[u"overwriteQueryStringInputField"_s] = NotificationManager::QueryStringData;
    emit changed();
}

// Only remembers the value. It takes effect when the start button or the version button is
// pressed.
void InitScreenDebugMenu::Set(const QString &name, const QVariant &value) { values[name] = value; }

QVector<QImage> InitScreenDebugMenu::PickImages()
{
    QVector<QImage> images;
    const QString folder = GlobalVariables::savedImagesEachBoyfriendPath();
    if (folder.isEmpty()) return images;
    // Goes through subfolders as well and leaves out files that cannot be read as an image. The
    // conversion drops any transparency.
    for (QDirIterator files(folder, {u"*.png"_s}, QDir::Files, QDirIterator::Subdirectories); files.hasNext();)
        if (const QImage image(files.next()); !image.isNull()) images << image.convertToFormat(QImage::Format_RGB888);
    return images;
}

void InitScreenDebugMenu::Act(const QString &name)
{
    auto &device = Device::Get();
    const auto share = [](Enums::SocialType type) {
        Etc::ShareToSocial(u"#ヴェルミナ　"_s + GamePage, PickImages(), type, [](bool, int) {}, [](Enums::SocialShareResult) {});
    };
    // The start button is handled here but is not among the rows of Actions. A name that matches
    // nothing does nothing.
    if (name == u"startGameButton") return StartGameButtonPressed();
    if (name == u"overwriteVersionButton") return OverwriteVersions();
    if (name == u"showOSSettingButton") return Etc::ShowOSSettingDialog();
    if (name == u"showTwitterShare") return share(Enums::SocialType::Twitter);
    if (name == u"showFacebookShare") return share(Enums::SocialType::Facebook);
    if (name == u"showMailShare") return share(Enums::SocialType::Mail);
    if (name == u"authCodeButton") {
        // Signing out first makes the sign-in start without an account from an earlier test.
        device.SignIn->SignOut();
        device.SignIn->SignIn(GlobalVariables::DevGoggleOAuthWebId, {}, [](Outcome, const QString &) {});
    } else if (name == u"inAppReviewButton") {
        // The stored date goes first, so that the request is made as if none had been kept.
        SaveStore::Get().Delete(u"StoreReviewDate"_s);
        StoreReviewHelper::AskRequestReview(StoreReviewHelper::Type::Story);
    } else if (name == u"testAdButton") {
        OnAdTestButtonPressed();
    } else if (name == u"nullTestButton") { // a destroyed object reads as none; nothing ends
        auto *gone = new GameItem(this);
        const Ref<GameItem> reference(gone);
        gone->Destroy();
        device.System->ShowToast(reference ? u"null: NG"_s : u"null: OK"_s);
    }
}

void InitScreenDebugMenu::OnAdTestButtonPressed()
{
    // Made once; pressing again while it exists does nothing.
    if (!adSdkTest) adSdkTest = ScreenManager::Instance()->AllTemplates().Create<ScreenBase>(u"SDKTest"_s, this);
}

void InitScreenDebugMenu::OnAndroidBackButtonPressed()
{
    // The key is passed to the ad test if it is there. The menu itself does not close on it.
    if (adSdkTest) adSdkTest->OnAndroidBackButtonPressed();
}

void InitScreenDebugMenu::OverwriteVersions()
{
    auto &versions = VersionManager::CurrentVersions;
    // The three fields are taken as they stand, so an emptied one empties that version as well.
    // They are saved at once, without waiting for the start button.
    versions.appVersion = Text("overwriteAppVersionInputField");
    versions.resourceVersion = Text("overwriteAssetBundleVersionInputField");
    versions.masterDataVersion = Text("overwriteMasterVersionInputField");
    VersionManager::SaveCurrentVersions();
    UpdateVersionInfo();
}

// Applies everything in one go. The choices are stored first, as BeforeEntry reads them back from
// the store when the menu no longer exists; the user comes last, because changing it may need a
// question and closes the menu itself.
void InitScreenDebugMenu::StartGameButtonPressed()
{
    if (!Interactable()) return;
    auto *api = Api::ApiManager::Instance();
    // An emptied field means the address in use, not none.
    if (Text("serverUrlInputField").isEmpty()) values[u"serverUrlInputField"_s] = api->BaseUrl;
    api->BaseUrl = Text("serverUrlInputField");
    for (const Control &c : AllControls())
        if (c.Lives != Life::Unsaved) Keep(c, values[QLatin1StringView(c.Name)]);
    for (const Global &g : AllGlobals()) {
        const QVariant value = values[QLatin1StringView(g.Name)];
        bool isNumber = false;
        const float number = value.toString().toFloat(&isNumber);
        if (g.Switch) *g.Switch = value.toBool();
        // For instance 0.5 is taken, while an empty field, "abc", 0 or -1 are not. This also keeps
        // zero out of LogoScreenFadeTime, by which TitleScreenMain::Fade divides.
        if (g.Number && isNumber && number > 0) *g.Number = number; // what is none leaves everything as it was
    }

    bool north = false, east = false;
    const LocationManager::LocationOutput place{Text("latitudeInputField").toFloat(&north), Text("longitudeInputField").toFloat(&east),
                                                true};
    // Needs both numbers. A latitude with an empty longitude counts as no place and takes away one
    // set earlier.
    LocationManager::DebugPlace = north && east ? std::optional(place) : std::nullopt;
    if (values[u"clearAssetBundleCacheToggle"_s].toBool()) {
        HttpAssetDownloadManager::AllowCacheLoad = false;
        // Cleared at once, unlike from the title, which waits for the next tap because it stands
        // on this content.
        AtlasManagement::AASManager::ClearCache();
    }
    MasterDataManager::Instance()->forceLoadMasterData = values[u"clearMasterDataCacheToggle"_s].toBool();
    // Outlives the menu, and tells ClearAllDebugFlags later that there are choices to remove.
    gameStartedFromDebugMenu = true;

    const QString code = Text("userCodeInputField");
    // The usual case: the code was not touched, so the player stays and the menu closes now.
    if (code == PlayerDataManager::CurrentSessionInfo.userCode) return Hide();
    Start([this, code] { return SwitchUser(code); });
}

Task InitScreenDebugMenu::SwitchUser(QString code)
{
    auto *player = PlayerDataManager::Instance();
    // Reached only when the code was changed, so empty means that the developer cleared it.
    if (code.isEmpty()) { // a new user is made at the login
        player->ForgetPlayer(false);
        // A code that cannot be taken over skips the question, and the menu closes with the
        // session left to SessionTakeOver.
        player->SessionSetUserCode(code, -1, true);
    } else if (player->SessionTakeOver(code)) {
        const bool known = co_await Ask(nullptr, {.Text = u"入力したユーザーコードは\n彼氏がいますか?"_s, .Yes = u"YES"_s, .No = u"NO"_s});
        // The answer is both set for this start and saved under a key, which reaches beyond this
        // object.
        InitScreen::Instance()->WaitForBfIdCheckBeforeShowingMovingAnimal = known;
        SaveStore::Get().Save(GlobalVariables::LoadUserInfoAfterLoginSaveKey, known);
    }
    Hide();
}

Task InitScreenDebugMenu::BeforeEntry()
{
    // The server is told first, and the password is kept on the device only if it agreed, so the
    // two do not differ. A failed call does not stop the entry.
    if (DebugMenu::Chosen<bool>("takeoverPasswordToggle")) {
        Api::Endpoint<Api::UserTakeoverSetpasswordRequest> call;
        call.Request.takeover_password = TakeoverPassword;
        co_await call.Connect();
        if (call.Ok()) {
            PlayerDataManager::SetPasswordForDeviceChanges(TakeoverPassword);
            co_await Tell(nullptr, u"引き継ぎパスワードを\nデバッグ用に変更しました。"_s);
        }
    }
    const QString wished = DebugMenu::Chosen<QString>("screenShotCutDropdown"), address = ScreenAddress::FieldValue(wished);
    InitScreen::Instance()->FirstScreen = address.isEmpty() ? wished : address; // some pages for developers have a name only
    // Comes last, since it deletes the keys read above. Other code that wants a Once choice must
    // have read it by now.
    ClearAllDebugFlags();
}

void InitScreenDebugMenu::ClearAllDebugFlags()
{
    // A start without the menu leaves the store untouched.
    if (!gameStartedFromDebugMenu) return;
    for (const Control &c : AllControls())
        if (c.Lives == Life::Once) SaveStore::Get().Delete(KeyOf(c));
    // Forced loading was asked for this run only, so it ends together with the stored choices.
    MasterDataManager::Instance()->forceLoadMasterData = false;
}
} // namespace Drov

#include "moc_InitScreenDebugMenu.cpp"
