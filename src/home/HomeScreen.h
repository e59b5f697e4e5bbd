#pragma once
// The hub of the game: him, what is new, and the ways to everything else. Its connect step gathers all that it shows;
// a call that fails leaves out only its own part.
#include "home/BannarListView.h"
#include "home/MainScreenController.h"
#include "records/endpoints/Home.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/Destinations.h"

namespace Drov {
class HomeScreen : public Drov::ScreenBase, public Instanced<HomeScreen> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool entered MEMBER entered NOTIFY enteredChanged)
    Q_PROPERTY(QString ringText MEMBER ringText NOTIFY moneyChanged)
    Q_PROPERTY(QString chainText MEMBER chainText NOTIFY moneyChanged)
    Q_PROPERTY(QString freeLoveText MEMBER freeLoveText NOTIFY moneyChanged)
    Q_PROPERTY(QString paidLoveText MEMBER paidLoveText NOTIFY moneyChanged)

    Q_PROPERTY(QString boyfriendNameText MEMBER boyfriendNameText NOTIFY statusChanged)
    Q_PROPERTY(QString relationCount MEMBER relationCount NOTIFY statusChanged)
    Q_PROPERTY(QString daysText READ DaysText CONSTANT)
    Q_PROPERTY(bool birthdayImage MEMBER birthdayImage NOTIFY statusChanged)
    Q_PROPERTY(QString myInfoImage MEMBER myInfoImage NOTIFY statusChanged)
    Q_PROPERTY(bool infoBadge MEMBER infoBadge NOTIFY statusChanged)
    Q_PROPERTY(bool storeBadge MEMBER storeBadge NOTIFY statusChanged)
    Q_PROPERTY(bool storeGiftNewBadge MEMBER storeGiftNewBadge NOTIFY statusChanged)
    Q_PROPERTY(bool storeIllNewBadge MEMBER storeIllNewBadge NOTIFY statusChanged)
    Q_PROPERTY(int presentCount MEMBER presentCount NOTIFY statusChanged)
    Q_PROPERTY(int missionCount MEMBER missionCount NOTIFY statusChanged)
    Q_PROPERTY(int memoryCount MEMBER memoryCount NOTIFY statusChanged)

    Q_PROPERTY(QString nowText MEMBER nowText NOTIFY lineChanged)
    Q_PROPERTY(QString lineText MEMBER lineText NOTIFY lineChanged)
    Q_PROPERTY(QString debugText MEMBER debugText NOTIFY enteredChanged)
    Q_PROPERTY(Drov::BannarListView *bannarListView MEMBER bannarListView)
    Q_PROPERTY(Drov::MainScreenController *mainScreenController MEMBER mainScreenController)
public:
    using CustomDisplayOption = HomeDisplayOption;
    static constexpr int limitItemCount = 9999, limitNewCount = 99;
    static inline const QString LoginbonusGetTimeKey = QStringLiteral("LoginbonusGetTime");

    struct TextHolder {
        static inline QString CloseText = QStringLiteral("閉じる");
        static inline QString QuitApplicationText = QStringLiteral("アプリを終了しても\nよろしいですか？");
        static inline QString RelationshipOruText = QStringLiteral("ソラン"), RelationshipIbeText = QStringLiteral("ゼフ");
        static inline QString Relationship01Text = QStringLiteral("知り合って"), Relationship02Text = QStringLiteral("付き合って");
        static inline QString RelationshipText = QStringLiteral("{0}と\n{1}");
        static inline QString DaysText = QStringLiteral("日目");
        static void LoadText();
    };

    explicit HomeScreen(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    bool IsShowMissionToast() const override { return true; }
    bool IsShowIllBoyEndDialog() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    void HomeDataSetting(const Api::HomeResponseData &data);
    void UpdateInGameMoneyAmount();
    // The news, as soon as the popups of the day are through.
    void ShowNotice();
    // Balances and counted badges; a balance that is not known yet is a dash.
    static QString AdjustNumCount(int number, int cap);
    static QString DaysText() { return TextHolder::DaysText; }

signals:
    void enteredChanged();
    void moneyChanged();
    void statusChanged();
    void lineChanged();

private:
    Task GetLoginBonus();
    Task GetTodaysWords();
    Task GetHomeData();
    Task LoadMyPicture();
    Task CheckNewMemories();
    Task checkNewStoreCategory();
    Task LoadBanners();
    Task PrepareAlbum();
    Task ShowPopups();
    Task FollowHisDay();
    void WireButtons();
    void ShowName(const QString &status);

    std::optional<Api::HomeResponseData> homeResponseData;
    std::optional<Api::LoginbonusResponseData> loginbonusResponseData;
    std::optional<Api::TodayswordLoginResponseData> todayswordLoginResponseData;
    bool finishBonusDialog = false;
    bool showNewsAfterLoginBonus = false;
    bool isTutorial = false;
    QString userIconSprite; // her picture, when it is on this device

    bool entered = false;
    QString ringText, chainText, freeLoveText, paidLoveText;
    QString boyfriendNameText, relationCount, myInfoImage, nowText, lineText, debugText;
    bool birthdayImage = false, infoBadge = false, storeBadge = false, storeGiftNewBadge = false, storeIllNewBadge = false;
    int presentCount = 0, missionCount = 0, memoryCount = 0;
    BannarListView *bannarListView = nullptr;
    MainScreenController *mainScreenController = nullptr;
};
} // namespace Drov
