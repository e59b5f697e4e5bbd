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
        static inline const TextByKey TitleText{u"5-1-1ChatCoolDownTitle-text", u"送れる数を回復"};
        static inline const TextByKey CoolDownText{
            u"5-1-1ChatCoolDownDialog-text",
            u"現在、VUROを送れない状態です。\n有償ラブを使用するか、動画広告を視聴すると\nVUROの利用回数を追加することができます。\n"
            "※注意：彼氏にVUROを送っても、睡眠中や仕事中などの理由で反応が無い時間帯があります。"};
        static inline const TextByKey LeftText{u"5-1-1ChatCoolDownLeftSeconds-text", u"クールダウンタイム残り：{0:00}分{1:00}秒"};
        static inline const TextByKey PaidLoveButtonText{u"5-1-1ChatPaidLoveButton-text", u"有償ラブを使用する"};
        static inline const TextByKey AdsButtonText{u"5-1-1ChatADSButton-text", u"動画広告を視聴する\n{0}/{1}"};
        static inline const TextByKey AdsLimitText{u"5-1-1ChatADSLimit-text",
                                                   u"本日の動画広告視聴は上限に\n達しているため利用できません。"};
        static inline const TextByKey AdsLoadFailText{u"5-1-1ChatADSLoadFail-text",
                                                      u"広告がありません。しばらくしてから再度お試しください。"};
        static inline const TextByKey ContinueText{u"5-1-1ChatPaidLoveContinue-text",
                                                   u"有償ラブを{0}個を使用して \n 返信回数を{1}回分追加しますか？"};
        static inline const TextByKey NoPaidLoveText{u"5-1-1ChatPaidLoveNoPaidLove-text", u"有償ラブが足りません。"};
        static inline const TextByKey CompleteText{u"5-1-1ChatPaidLoveComplete-text", u"返信回数を{0}回追加しました。"};
    };

    explicit ChatCooldownDialog(QQuickItem *parent = nullptr) : ChatDialog(parent), Instanced(this) {}

    void Init(ChatStaminaModel *limit);
    Q_INVOKABLE void BuyTime();
    Q_INVOKABLE void LookADS();

    // Asks, pays, and adds; also without the dialog. True when she can send more now.
    static TaskOf<bool> ExecCooldownReductionBillingFlow();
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
    void Run(TaskOf<bool> (*way)());

    Ref<ChatStaminaModel> chatStaminaModel;
};
} // namespace Drov
