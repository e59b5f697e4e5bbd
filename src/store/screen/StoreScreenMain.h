/*
 * Declares the shop screen that QML talks to: it holds one display mode, one chosen menu, and the
 * origin and note that decide where Back leads. QML reads the page state through properties that
 * share the signal pageChanged, while the points have a signal of their own. The ways out in
 * StoreWays.cpp read storeDisplayMode, openedFromScreen, currentMenuSelection and note, so these
 * have to be right before Back or a switch can be pressed. Work that must wait for an answer is
 * declared as Task or TaskOf and runs as a coroutine.
 */
#pragma once
// The shop that he keeps: a menu of shelves, the shelves, her receipt, and the legal page. It leads back to whatever opened it.
#include "common/TextByKey.h"
#include "net/ApiManager.h"
#include "shell/Destinations.h"
#include "shell/dialogs/WebFrame.h"
#include "store/screen/StoreItemListComponent.h"

// Naming the type is enough here, since OnServerReturnsError only takes a reference to it; a
// source that reads its members needs the full definition. It has to stay outside the namespace,
// or it would declare another type, Drov::ErrorFromServerClass.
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
    // OnBackButtonPressed branches on this mode. Current leaves the shop, History and Regulation
    // first close their own page, and None does nothing, so Back has no effect until a mode has
    // been set.
    enum class StoreDisplayMode { None = 0, Current = 1, Regulation = 2, History = 3 };
    static inline const QString TooManyItemsErrorCode = QStringLiteral("20230");

    struct TextHolder {
        static inline const TextByKey StoreText{u"11-2-1Title1-text"};
        static inline const TextByKey PurchaseHistoryText{u"11-2-1PurchaseHistory1-text"};
        static inline const TextByKey RegulationText{u"11-2-1Law-text"};
        static inline const TextByKey ExchangeText{u"Common-Exchange-text"}, CloseText{u"Common-CLOSE-text"};
        static inline const TextByKey GiftPointText{u"Common-GiftPoint-text"};
        static inline const TextByKey ItemHasBeenExchanged{u"11-2-2GetPresentDone-text"};
        static inline const TextByKey GiveToBfLaterOnChatScreen{u"11-2-2PresentTiming-text"};
        static inline const TextByKey GiveToPetLaterOnPetCamera{u"11-2-3PetFoodTiming-text"};
        static inline const TextByKey DontShowAgain{u"11-2-2Hidden-text"};
        static inline const TextByKey BfPresentStockIsFull{u"11-2-2PresentNotAvailable-text"};
        static inline const TextByKey PetFoodStockIsFull{u"11-2-3PetFoodNotAvailable-text"};
        static inline const TextByKey GiveLater{u"11-2-2GiveLater1-text"};
        static inline const TextByKey GiveNow{u"11-2-2GiveSoon1-text"};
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
    // The note leaves with the player. GoBack hands it to the story screen as the name of a tab
    // and to the memories to choose a panel, where "TodayWord" picks that panel and any other text
    // picks Memory. Chat and pet camera get it as it is.
    void SetNote(const QString &text) { note = text; }
    // What an unlocking or a purchase elsewhere changes on the shelves.
    TaskOf<bool> UpdateCurrentInAppPurchaseItems();

    QString Page() const;
    QString HeaderText() const;
    // The pointer leads to a member, so it lives exactly as long as the screen and must not be
    // deleted. As it never changes, the property can be CONSTANT; new rows reach QML through the
    // model alone.
    RowModel *Goods() { return &goods; }
    RowModel *History() { return &history; }
    QString GiftPointText() const;

signals:
    // The properties entered and reloadButton are bound straight to their fields, and an
    // assignment in C++ emits nothing. Code that changes one of them, or what Page and HeaderText
    // return, has to emit this signal itself, or QML keeps the old value.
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
    // A coroutine can go on after its caller's reference has died, so the item is taken by value
    // here and in the other tasks below. With a const reference, a read after the first co_await
    // could hit a destroyed item.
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
    // OnSwitched passes this on as CalledFromScreenType, so the first opener is still known after
    // a change to the other one.
    ScreenType openedFromScreen;
    QString note;
    // OnBackButtonPressed uses fetching as a gate on the history page: it sets the flag and starts
    // CloseHistory only if it was still false.
    bool listed = false, fetching = false, entered = false;
    int currentGiftPoint = 0;
    bool isGiftPointMax = false;
    // Null until the webView property is written, so test it before use.
    WebFrame *webView = nullptr;
    bool reloadButton = false, webviewNetworkErrorDialogShowing = false;
    Ref<UIBase> exchangeConfirmationDialog; // of a yami effect
    TaskHandle refresh, voice;
    // Starts at -1, which no list index can equal, so nothing counts as the last one before a
    // first pick.
    int PetFoodLastRandomVoiceIndex = -1;
};
} // namespace Drov
