#pragma once
// The shop that he keeps: a menu of shelves, the shelves, her receipt, and the legal page. It leads back to whatever opened it.
#include "common/TextByKey.h"
#include "net/ApiManager.h"
#include "shell/Destinations.h"
#include "shell/dialogs/WebFrame.h"
#include "store/screen/StoreItemListComponent.h"

struct ErrorFromServerClass;

namespace Drov {
class StoreScreenMain : public Drov::ScreenBase, public Instanced<StoreScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString page READ Page NOTIFY pageChanged) // a name of MenuSelection, Regulation or History; empty: the menu
    Q_PROPERTY(QString headerText READ HeaderText NOTIFY pageChanged)
    Q_PROPERTY(RowModel *goods READ Goods CONSTANT)
    Q_PROPERTY(RowModel *history READ History CONSTANT)
    Q_PROPERTY(int giftPoint MEMBER currentGiftPoint NOTIFY giftPointChanged)
    Q_PROPERTY(QString giftPointText READ GiftPointText NOTIFY giftPointChanged)
    Q_PROPERTY(bool entered MEMBER entered NOTIFY pageChanged) // nothing covers it any more
    Q_PROPERTY(bool reloadButton MEMBER reloadButton NOTIFY pageChanged)
    Q_PROPERTY(Drov::WebFrame *webView MEMBER webView)
public:
    using MenuSelection = Enums::StoreMenuSelection;
    using StoreDisplayOptions = Drov::StoreDisplayOptions;
    enum class StoreDisplayMode { None = 0, Current = 1, Regulation = 2, History = 3 };
    static inline const QString TooManyItemsErrorCode = QStringLiteral("20230");

    struct TextHolder {
        static inline const TextByKey StoreText{u"11-2-1Title1-text", u"ストア"};
        static inline const TextByKey StoreReminderText{
            u"11-2-1Description1-text", u"有償ラブ、無償ラブどちらとも交換できる場合は、\n無償ラブから優先して交換されます。"};
        static inline const TextByKey PurchaseHistoryText{u"11-2-1PurchaseHistory1-text", u"購入履歴"};
        static inline const TextByKey RegulationText{u"11-2-1Law-text", u"特定商取引法・資金決済法について"};
        static inline const TextByKey HeadsUpText{u"11-2-1HeadsUp-text",
                                                  u"支払方法および支払時期、商品の受け渡し時期ならびに返品の条件につきましては、\n"
                                                  u"画面下部の「特定商取引法・資金決済法について」をご確認ください。"};
        static inline const TextByKey AmountIHaveText{u"Common-CurrentAmount-text", u"所持数"};
        static inline const TextByKey ExchangeItemText{u"11-2-1ExchangeTextWithSpaceInTheMiddle-Text", u"交 換"};
        static inline const TextByKey ExchangeText{u"Common-Exchange-text", u"交換"}, CloseText{u"Common-CLOSE-text", u"閉じる"};
        static inline const TextByKey MenuPetRelatedText{u"11-2-1MenuPetRelated-text", u"ペットのごはん"};
        static inline const TextByKey MenuPresentForBfText{u"11-2-1MenuPresentForBf-text", u"彼へのプレゼント"};
        static inline const TextByKey MenuPointExchangeText{u"11-2-1MenuPointExchange-text", u"ポイント交換"};
        static inline const TextByKey MenuEncounterBoyText{u"11-2-1MenuEncounterBoy-text", u"新しい出会い"};
        static inline const TextByKey MenuTodayWordText{u"11-2-1MenuTodayWord-text", u"今日のひとこと"};
        static inline const TextByKey MenuIllBoyText{u"11-2-1MenuIllBoy-text", u"ヤミアイテム"};
        static inline const TextByKey ShelvesText{u"11-2-1Shelves-text", u"売り場"};
        static inline const TextByKey HistoryBlankText{u"11-2-1HistoryBlank-text", u"購入履歴はありません"};
        static inline const TextByKey StoryDetailText{u"11-2-3StoryDetail-text", u"ストーリー紹介"};
        static inline const TextByKey GiftPointText{u"Common-GiftPoint-text", u"ギフトポイント"};
        static inline const TextByKey ItemHasBeenExchanged{u"11-2-2GetPresentDone-text", u"「<item>」×<amount>\nを入手しました"};
        static inline const TextByKey GiveToBfLaterOnChatScreen{
            u"11-2-2PresentTiming-text", u"あとで自由なタイミングで\nチャット画面から\n彼氏にプレゼントすることができます。"};
        static inline const TextByKey GiveToPetLaterOnPetCamera{
            u"11-2-3PetFoodTiming-text", u"あとで自由なタイミングで\nペットカメラ画面から\nペットにあげることができます。"};
        static inline const TextByKey DontShowAgain{u"11-2-2Hidden-text", u"今後このメッセージを表示しない。"};
        static inline const TextByKey BfPresentStockIsFull{
            u"11-2-2PresentNotAvailable-text",
            u"彼氏へのプレゼントのストックがいっぱいで\nこれ以上入手できません。\nすぐにストックを開いて\nプレゼントをあげますか？"};
        static inline const TextByKey PetFoodStockIsFull{
            u"11-2-3PetFoodNotAvailable-text",
            u"ペットフードのストックがいっぱいで\nこれ以上入手できません。\nすぐにペットカメラ画面を開いて\nペットフードをあげますか？"};
        static inline const TextByKey GiveLater{u"11-2-2GiveLater1-text", u"後であげる"};
        static inline const TextByKey GiveNow{u"11-2-2GiveSoon1-text", u"すぐにあげる"};
    };
    static QString RegulationUrl();

    explicit StoreScreenMain(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void OnBackButtonPressed();
    Q_INVOKABLE void OpenPage(int menu); // from a button: with the list, if it is still missing, and the notice of full points
    Q_INVOKABLE void onClickCategorySelect();
    Q_INVOKABLE void OnPurchaseHistoryPressed();
    Q_INVOKABLE void ShowRegulation();
    Q_INVOKABLE void ReloadRegulation();
    Q_INVOKABLE void OnPageError();
    Q_INVOKABLE void ShowStoryDetail();
    Q_INVOKABLE void ShowOfferRate();
    Q_INVOKABLE void OnSwitched(); // the other one is beside her
    Q_INVOKABLE void Exchange(int id);
    Q_INVOKABLE void OnSeen(int id); // its cell was fully there to see

    void ShowPage(MenuSelection menu);
    void GoToChat();
    void GoToPetCamera();
    void SetNote(const QString &text) { note = text; }
    // What an unlocking or a purchase elsewhere changes on the shelves.
    TaskOf<bool> UpdateCurrentInAppPurchaseItems();

    QString Page() const;
    QString HeaderText() const;
    RowModel *Goods() { return &goods; }
    RowModel *History() { return &history; }
    QString GiftPointText() const;

signals:
    void pageChanged();
    void giftPointChanged();

private:
    TaskOf<bool> ConnectToCurrentStoreApi();
    Task ConnectToPurchaseHistoryStoreApi();
    Task CloseHistory();
    void CloseRegulation();
    void GoBack();
    void ShowGoods();
    void UpdateCurrentGiftPoint(int points, bool isMax);

    void ShowItemExchangeDialog(const StoreItem &item);
    Task SendGift(StoreItem item);
    void ShowGiftExchangeDialog(const StoreItem &item);
    void ShowTodayWordDialog(const StoreItem &item);
    void ShowIllBoyDialog(int effectId);
    Task ShowGiftPointMaxDialog();
    Task GiveExchangedItemToTarget(StoreItem item, int amount);
    Task GiveExchangedGiftToTarget(StoreItem item);
    Task ShowStockIsFull(bool petFood);
    Task ConnectYamimodeBuyToApi(int effectId, int boyfriendId);
    Task YamimodeBuyCompleteDialog(std::optional<Enums::TutorialStep> prologue);
    void OnServerReturnsError(const ErrorFromServerClass &errors);
    Task PlayAudioVoiceDelayed();

    StoreItemListComponent shelves;
    RowModel goods, history;
    StoreDisplayMode storeDisplayMode = StoreDisplayMode::None;
    MenuSelection currentMenuSelection = MenuSelection::None;
    ScreenType openedFromScreen;
    QString note;
    bool listed = false, fetching = false, entered = false;
    int currentGiftPoint = 0;
    bool isGiftPointMax = false;
    WebFrame *webView = nullptr;
    bool reloadButton = false, webviewNetworkErrorDialogShowing = false;
    Ref<UIBase> exchangeConfirmationDialog; // of a yami effect
    TaskHandle refresh, voice;
    int PetFoodLastRandomVoiceIndex = -1;
};
} // namespace Drov
