#pragma once
// What came for her and waits until she takes it: login bonuses, rewards, his gifts.
#include "common/TextByKey.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "store/presents/ItemListComponent.h"

namespace Drov {
class PresentBoxScreenMain : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT)
    Q_PROPERTY(int tab READ Tab NOTIFY changed)               // 0 what waits, 1 what she has received
    Q_PROPERTY(bool loaded MEMBER loaded NOTIFY changed)      // false: what is there has to be asked first
    Q_PROPERTY(bool anyToGet READ AnyToGet NOTIFY changed)    // of what waits, whichever tab is shown
    Q_PROPERTY(int receiving MEMBER receiving NOTIFY changed) // the present on its way; -1: all of them, 0: none
public:
    using MenuSelection = ItemListComponent::MenuSelection;

    struct TextHolder {
        static inline const TextByKey PresentBoxText{u"12-1-1Title1-text", u"プレゼントBOX"};
        static inline const TextByKey PresentBoxReminderText{u"12-1-1PresentExpirationWarning-text",
                                                             u"受取期限を過ぎるとアイテムは消滅します。"};
        static inline const TextByKey ReceivePeriodText{u"12-1-1ReceiptDeadline-text", u"受取期限：<date>"};
        static inline const TextByKey ReceivedDateText{u"12-1-1ReceiptDate-text", u"受取日：<date>"};
        static inline const TextByKey ReceiveItemText{u"12-1-1Receive-text", u"受取る"};
        static inline const TextByKey GetAllSomeErrorText{
            u"12-1-1HasTooManyPresentsToGetInOneTime", // the key has no ending
            u"所持できる数を超えたので\n受取れなかったプレゼントがあります。\n受け取れなかったものは\nプレゼントBOXの中に残っています。\n"};
        static inline const TextByKey GetAllOKText{u"12-1-1XAmountHaveBeenReceived-text", u"<amount>件受取りました。"};
        static inline const TextByKey GetOneErrorText{u"12-1-1CantReceivePresentBecauseOfTooManyItems-text",
                                                      u"所持できる数を超えたので、受取れません。プレゼントは残っています。"};
        static inline const TextByKey GetAllOKButNoItemsText{u"12-1-1GetAllOKButNoItems-text", u"現在受け取れるプレゼントはありません。"};
        static inline const TextByKey GetOneOkText{u"12-1-1GetIXtemForXAmount-text", u"<item>を\n<amount>個受取りました。"};
        static inline const TextByKey GetMultipleOkText{u"12-1-1GetMultipleItemForAmount-text", u"<item>を<amount>個"};
        static inline const TextByKey GetItemOkText{u"12-1-1ItemReceived-text", u"受取りました。"};
        static inline const TextByKey GoneText{u"12-1-1AlreadyGone-text",
                                               u"もう箱の中にありません。\n受取りがすんだか、期限を過ぎています。"};
        static inline const TextByKey UnknownItemText{u"12-1-1UnknownItem-text", u"プレゼント"};
        static inline const TextByKey TabPresentText{u"12-1-1TabPresent-text", u"受け取れるもの"};
        static inline const TextByKey TabLogText{u"12-1-1TabLog-text", u"受取履歴"};
        static inline const TextByKey ReceiveAllText{u"12-1-1ReceiveAll-text", u"まとめて受け取る"};
        static inline const TextByKey BlankPresentText{u"12-1-1BlankPresent-text", u"プレゼントはありません"};
        static inline const TextByKey BlankLogText{u"12-1-1BlankLog-text", u"受取履歴はありません"};
    };

    using ScreenBase::ScreenBase;
    Task OnConnect(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void ShowPage(int index);
    // One present, or all that wait.
    Q_INVOKABLE void GetPresentBoxItems(int targetPrimaryKey, int mstRewardId);
    Q_INVOKABLE void OnBackButtonPressed();

    RowModel *Rows() { return &itemListComponent.presentItemList; }
    int Tab() const { return currentMenuSelection == MenuSelection::PresentLog; }
    bool AnyToGet() const { return itemListComponent.Has(MenuSelection::CurrentPresent); }

signals:
    void changed();

private:
#ifndef Q_MOC_RUN
    using PresentItem = ItemListComponent::PresentItem;
    Task ConnectToPresentBoxApi();
    Task Receive(int targetPrimaryKey, int mstRewardId);
    // What she is told: how many came, whether something had no room.
    static Words Result(bool all, const std::vector<int> &received, bool someLeft, int mstRewardId);
    static Words Contents(int mstRewardId);
#endif
    void SetReceiving(int primaryKey);

    ItemListComponent itemListComponent;
    MenuSelection currentMenuSelection = MenuSelection::CurrentPresent;
    ScreenType openedFromScreen;
    bool loaded = false;
    int receiving = 0;
};
} // namespace Drov
