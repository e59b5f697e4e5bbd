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
        static inline const TextByKey ReceivePeriodText{u"12-1-1ReceiptDeadline-text"};
        static inline const TextByKey ReceivedDateText{u"12-1-1ReceiptDate-text"};
        static inline const TextByKey GetAllSomeErrorText{u"12-1-1HasTooManyPresentsToGetInOneTime"}; // the key has no ending
        static inline const TextByKey GetAllOKText{u"12-1-1XAmountHaveBeenReceived-text"};
        static inline const TextByKey GetOneErrorText{u"12-1-1CantReceivePresentBecauseOfTooManyItems-text"};
        static inline const TextByKey GetAllOKButNoItemsText{u"12-1-1GetAllOKButNoItems-text"};
        static inline const TextByKey GetOneOkText{u"12-1-1GetIXtemForXAmount-text"};
        static inline const TextByKey GetMultipleOkText{u"12-1-1GetMultipleItemForAmount-text"};
        static inline const TextByKey GetItemOkText{u"12-1-1ItemReceived-text"};
        static inline const TextByKey GoneText{u"12-1-1AlreadyGone-text"};
        static inline const TextByKey UnknownItemText{u"12-1-1UnknownItem-text"};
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
