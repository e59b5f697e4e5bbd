#pragma once
// Love becomes rings or chains. On the way from a story it also says how many are missing.
#include "common/GlobalVariables.h"
#include "shell/exchange/ExchangeDialogSharedUIComponent.h"

namespace Drov {
class PointExchangeDialog : public Drov::ExchangeDialogSharedUIComponent {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool ring READ IsRing NOTIFY optionChanged)
    Q_PROPERTY(QString heading READ Heading NOTIFY optionChanged)
    Q_PROPERTY(int required READ Required NOTIFY optionChanged) // above 0: a story asks for so many
    Q_PROPERTY(int rate READ Rate NOTIFY optionChanged)
public:
    static inline const QString Template = QStringLiteral("PointExchangeDialog");

    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void(bool)> OnCloseAction; // after the hide animation: whether something was exchanged
        Enums::InGameMoney exchangingInGameMoney = Enums::InGameMoney::None;
        bool DestroyAfterClosed = true;
        QString Note; // handed on to the store
    };
    struct NormalExchangeDialog : CommonDialogUIDisplayOptionBase {};
    struct StoryExchangeDialog : CommonDialogUIDisplayOptionBase {
        int requiringAmount = 0;
    };

    using ExchangeDialogSharedUIComponent::ExchangeDialogSharedUIComponent;
    using ExchangeDialogSharedUIComponent::Show;
    static void Open(const ScreenBase *from, Enums::InGameMoney money); // from a button that shows her balance
    void Show(DisplayOption option) override;
    void Exchange() override;
    QVariantList Balances() const override;

    bool IsRing() const { return money == Enums::InGameMoney::Ring; }
    QString Heading() const;
    int Required() const { return required; }
    int Rate() const { return GlobalVariables::RingChainExhangeRate; }

protected:
    void UpdateAmount() override;

private:
    struct Preview {
        int units, freeLove, paidLove;
    };
    Preview After() const;
    Task RedirectToStore();

    std::shared_ptr<CommonDialogUIDisplayOptionBase> option = std::make_shared<CommonDialogUIDisplayOptionBase>();
    Enums::InGameMoney money = Enums::InGameMoney::None;
    int required = 0;
    bool isExchanged = false;
};
} // namespace Drov
