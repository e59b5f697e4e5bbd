#pragma once
// One question before anything is spent: what, for how much, and what is left. The kind of the option decides which of its five
// uses it is; what comes after a purchase is up to whoever opened it.
#include "shell/exchange/ExchangeDialogSharedUIComponent.h"
#include "shell/exchange/StoreItem.h"

namespace Drov {
class ItemExchangeDialog : public Drov::ExchangeDialogSharedUIComponent {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString itemName READ ItemName NOTIFY optionChanged)
    Q_PROPERTY(QString itemDescription READ ItemDescription NOTIFY optionChanged)
    Q_PROPERTY(QString checkText READ CheckText NOTIFY optionChanged)
    Q_PROPERTY(QString subText READ SubText NOTIFY optionChanged)
    Q_PROPERTY(QString itemIcon READ ItemIcon NOTIFY optionChanged)
    Q_PROPERTY(QString plate READ Plate NOTIFY optionChanged)
    Q_PROPERTY(QString him READ HisNumber NOTIFY optionChanged) // "02": it is about him, and he is there
    Q_PROPERTY(bool dark READ IsDark NOTIFY optionChanged)      // the other him
    Q_PROPERTY(bool chooser READ HasChooser NOTIFY optionChanged)
    Q_PROPERTY(int freePrice READ FreePrice NOTIFY optionChanged)
    Q_PROPERTY(int paidPrice READ PaidPrice NOTIFY optionChanged)
    Q_PROPERTY(int pointPrice READ PointPrice NOTIFY optionChanged)
public:
    static inline const QString Template = QStringLiteral("ItemExchangeDialog");

    // A present or food for love, as many as she likes; or a gift (`isGift`), for paid love or gift points.
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        Drov::StoreItem StoreItem;
        bool isGift = false;
        int currentGiftPoint = 0;
        std::function<void(int amount)> OnExchanged;
        std::function<void(int giftPoint, bool isGiftPointMax)> OnGiftSent;
    };
    // The other boyfriend: `OnCloseAction` buys.
    struct EncountDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void()> OnCloseAction;
        QString itemIcon, checkTextStr, subTextStr, itemNameStr;
        int CostPaidLove = -1;
        int boyfriendId = 0;
    };
    struct TodayWordDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void(int categoryId)> OnCloseAction; // she has it, and was told so
        int categoryId = 0;
        bool isStore = true; // elsewhere the way to the store is offered when love is short
    };
    // A yami effect: `BuyAction` buys, and closes the dialog after a success.
    struct StoreItemModelDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void()> BuyAction;
        QString ItemIcon, ItemNameText, ItemDetailText, CheckTextStr, SubText;
        int CostPaidLove = -1;
    };

    using ExchangeDialogSharedUIComponent::ExchangeDialogSharedUIComponent;
    using ExchangeDialogSharedUIComponent::Show;
    void Show(DisplayOption option) override;
    void Exchange() override;
    QVariantList Balances() const override;

    QString ItemName() const { return shown.name; }
    QString ItemDescription() const { return shown.detail; }
    QString CheckText() const { return shown.check; }
    QString SubText() const { return shown.sub; }
    QString ItemIcon() const { return shown.icon; }
    QString Plate() const { return shown.plate; }
    QString HisNumber() const { return shown.him; }
    bool IsDark() const { return shown.dark; }
    bool HasChooser() const { return use == Use::Item; }
    int FreePrice() const { return use == Use::Item ? item.CostFreeLove : -1; }
    int PaidPrice() const { return item.IsForPoints() ? -1 : item.CostPaidLove; }
    int PointPrice() const { return item.IsForPoints() ? item.CostPaidLove : -1; }

protected:
    void UpdateAmount() override { UpdateAmountInfoLinear(); }

private:
    enum class Use { Item, Gift, Boy, Word, Yami };
    struct Words {
        QString name, detail, check, sub, icon, plate, him;
        bool dark = false;
    };
    void UpdateAmountInfoLinear();
    void showGiftItemExchangeDialog();
    void showEncountBoyDialog(const EncountDialogUIDisplayOptionBase &boy);
    void showTodayWordExchangeDialog(int categoryId);
    void showStoreItemExchangeDialog(const StoreItemModelDialogUIDisplayOptionBase &effect);
    int Owned() const; // of what it costs
    Task showNotEnoughPaidLoveDialog();

    void BuyItem(std::shared_ptr<CommonDialogUIDisplayOptionBase> opener);
    void SendGift(std::shared_ptr<CommonDialogUIDisplayOptionBase> opener);
    void UnlockWords(std::shared_ptr<TodayWordDialogUIDisplayOptionBase> opener);

    DisplayOption option;
    Use use = Use::Item;
    Drov::StoreItem item;
    Words shown;
};
} // namespace Drov
