/*
 * Declares the dialog that shows how much of a wait is left, as a text and as a fill, and offers
 * to shorten it. It is opened from Template like other dialogs and then needs Init, which hands it
 * the stamina model that the time is about. LookADS and BuyTime are what QML calls for the two
 * offers. The ways declared for them are static coroutines that answer with a bool, so they lean
 * on no dialog state.
 */
#pragma once
// Nothing left to send: how long still, and the two ways to go on at once, a film or paid love.
#include "chat/ChatDialog.h"
#include "common/TextByKey.h"

namespace Drov {
class ChatStaminaModel;

class ChatCooldownDialog : public Drov::ChatDialog, public Instanced<ChatCooldownDialog> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString minutesText READ MinutesText NOTIFY timeChanged)
    Q_PROPERTY(double fill READ Fill NOTIFY timeChanged)
    Q_PROPERTY(QString adsButtonText READ AdsButtonText NOTIFY adsChanged)
    Q_PROPERTY(bool offersAds READ OffersAds CONSTANT)
    Q_PROPERTY(bool offersLove READ OffersLove CONSTANT)
public:
    static constexpr int MstChatRecoveryIdAds = 1, MstChatRecoveryIdPaidLove = 2;
    static inline const QString Template = QStringLiteral("ChatCooldownDialog");

    struct TextHolder {
        static inline const TextByKey TitleText{u"5-1-1ChatCoolDownTitle-text"};
        static inline const TextByKey LeftText{u"5-1-1ChatCoolDownLeftSeconds-text"};
        static inline const TextByKey AdsButtonText{u"5-1-1ChatADSButton-text"};
        static inline const TextByKey AdsLimitText{u"5-1-1ChatADSLimit-text"};
        static inline const TextByKey AdsLoadFailText{u"5-1-1ChatADSLoadFail-text"};
        static inline const TextByKey ContinueText{u"5-1-1ChatPaidLoveContinue-text"};
        static inline const TextByKey NoPaidLoveText{u"5-1-1ChatPaidLoveNoPaidLove-text"};
        static inline const TextByKey CompleteText{u"5-1-1ChatPaidLoveComplete-text"};
    };

    explicit ChatCooldownDialog(QQuickItem *parent = nullptr) : ChatDialog(parent), Instanced(this) {}

    void Init(ChatStaminaModel *limit);
    Q_INVOKABLE void BuyTime();
    Q_INVOKABLE void LookADS();

    // Asks, pays, and adds; also without the dialog. True when she can send more now.
    static TaskOf<bool> ExecCooldownReductionBillingFlow();
    // Read through a CONSTANT property, so QML does not follow a later change while the dialog is
    // open.
    static bool OffersAds();
    static bool OffersLove();

    QString MinutesText() const;
    double Fill() const;
    QString AdsButtonText() const;

signals:
    void timeChanged();
    void adsChanged();

private:
    static TaskOf<bool> WatchFilm();
    static TaskOf<bool> Recover(int id);
    int Seconds() const;
    // The plain function pointer takes static members without arguments, such as WatchFilm or
    // ExecCooldownReductionBillingFlow; Recover, which needs an id, does not fit.
    void Run(TaskOf<bool> (*way)());

    Ref<ChatStaminaModel> chatStaminaModel;
};
} // namespace Drov
