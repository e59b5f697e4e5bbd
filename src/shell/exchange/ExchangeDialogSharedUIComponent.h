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
        static inline const TextByKey RingText{u"Common-Ring-text", u"リング"}, ChainText{u"Common-Chain-text", u"チェーン"};
        static inline const TextByKey FreeLoveText{u"Common-FreeLove-text", u"無償ラブ"},
            PaidLoveText{u"Common-PaidLove-text", u"有償ラブ"};
        static inline const TextByKey AmountRequiredToUnlock{u"13-1-1RequiringmountToUnlock-text", u"解放に必要な数"};
        static inline const TextByKey StoryExplanationText{
            u"13-1-1ExchangeConfirmation1-text", u"ストーリーの続きを解放するには\nアイテムが足りません。\nラブと交換して入手しますか？"};
        static inline const TextByKey NormalExplanationText{u"13-1-1ExchangeConfirmation2-text", u"ラブと交換して<item>をふやしますか？"};
        static inline const TextByKey ExchangeAmountSettingText{u"13-1-1ExchangeTitle1-text", u"交換数"};
        static inline const TextByKey NotEnoughPaidLoveText{u"11-2-2StoreGuidance-text", u"有償ラブが足りません。\nストアに移動しますか？"};
        static inline const TextByKey NotEnoughPaidOrFreeLoveText{u"11-2-2StoreGuidanceNotEnoughLove-text",
                                                                  u"有償ラブまたは無償ラブが足りません。\nストアに移動しますか？"};
        static inline const TextByKey ShortOfPaidLoveText{u"11-2-2StoreShortOfPaidLove-text", u"有償ラブが足りません。"};
        static inline const TextByKey ShortOfLoveText{u"11-2-2StoreShortOfLove-text",
                                                      u"有償ラブまたは無償ラブが足りません。\n無償ラブは、ミッションでもらえます。"};
        static inline const TextByKey CancelText{u"Common-CANCEL-text", u"CANCEL"}, ExchangeText{u"Common-Exchange-text", u"交換"},
            OkText{u"Common-OK-text", u"OK"}, FreeText{u"Common-Free-text", u"無料"}, PriceOrText{u"11-2-1PriceOr-text", u"または"};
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
