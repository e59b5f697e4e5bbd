#pragma once
// What the two dialogs share in which she spends something: how many, her balances before and after, and their texts.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

#include <QVariantList>

namespace Drov {
class ExchangeDialogSharedUIComponent : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int exchangeAmount MEMBER exchangeAmount NOTIFY amountChanged)
    Q_PROPERTY(QVariantList balances READ Balances NOTIFY amountChanged) // icon, name, before, after, change (-1, 0, 1)
public:
    struct TextHolder {
        static inline const TextByKey RingText{u"Common-Ring-text"}, ChainText{u"Common-Chain-text"};
        static inline const TextByKey FreeLoveText{u"Common-FreeLove-text"}, PaidLoveText{u"Common-PaidLove-text"};
        static inline const TextByKey StoryExplanationText{u"13-1-1ExchangeConfirmation1-text"};
        static inline const TextByKey NormalExplanationText{u"13-1-1ExchangeConfirmation2-text"};
        static inline const TextByKey NotEnoughPaidLoveText{u"11-2-2StoreGuidance-text"};
        static inline const TextByKey NotEnoughPaidOrFreeLoveText{u"11-2-2StoreGuidanceNotEnoughLove-text"};
        static inline const TextByKey ShortOfPaidLoveText{u"11-2-2StoreShortOfPaidLove-text"};
        static inline const TextByKey ShortOfLoveText{u"11-2-2StoreShortOfLove-text"};
    };

    using UIBase::UIBase;

    using UIBase::Show;
    // One more or fewer, or ten. The sound is the button's.
    Q_INVOKABLE void Add(int number);
    Q_INVOKABLE virtual void Exchange() {}
    Q_INVOKABLE void Cancel();
    void OnAndroidBackButtonPressed() override;

    int Amount() const { return exchangeAmount; }
    virtual QVariantList Balances() const { return {}; }

signals:
    void amountChanged();
    void optionChanged();

protected:
    // Brings the wish down to what she can pay, and tells her when that was necessary.
    virtual void UpdateAmount() {}
    // Keeps the balances true while she thinks about it.
    void FollowPurse();
    // While the server is asked, nothing of the dialog answers.
    static bool Posting();

    static QVariantMap Balance(const QString &icon, const QString &name, int before, int after, bool isPoint = false);
    static QVariantMap LoveBalance(Enums::InGameMoney love, int after);

    int exchangeAmount = 0;

private:
    bool followsPurse = false;
};
} // namespace Drov
