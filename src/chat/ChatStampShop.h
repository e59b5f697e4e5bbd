#pragma once
// A group of stamps that is not hers yet: to look at, and to exchange for paid love unless it can only be won.
#include "chat/ChatDialog.h"
#include "common/TextByKey.h"

#include <QStringList>

namespace Drov {
class ChatStampShop : public Drov::ChatDialog, public Instanced<ChatStampShop> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString name MEMBER name NOTIFY groupChanged)
    Q_PROPERTY(QString detail MEMBER detail NOTIFY groupChanged)
    Q_PROPERTY(QString mainImage MEMBER mainImage NOTIFY groupChanged)
    Q_PROPERTY(QStringList pictures MEMBER pictures NOTIFY groupChanged)
    Q_PROPERTY(int price MEMBER price NOTIFY groupChanged)
    Q_PROPERTY(bool gift MEMBER gift NOTIFY groupChanged)
public:
    static inline const QString Template = QStringLiteral("ChatStampShop");

    struct TextHolder {
        static inline const TextByKey TitleText{u"5-1-1ChatStampShopTitle-text"};
        static inline const TextByKey PurchaseConfirmText{u"Common-PurchaseConfirm-text"};
        static inline const TextByKey PaidLoveText{u"Common-PaidLove-text"};
        static inline const TextByKey ChatStampPaidLoveChangeContinueText{u"5-1-1ChatStampPaidLoveChangeContinue-text"};
        static inline const TextByKey ChatStampChangeOKText{u"5-1-1ChatStampChangeOK-text"};
        static inline const TextByKey ChatStampChangeNoPaidLoveText{u"5-1-1ChatStampChangeNoPaidLove-text"};
    };

    explicit ChatStampShop(QQuickItem *parent = nullptr) : ChatDialog(parent), Instanced(this) {}

    void InitShop(int group);
    Q_INVOKABLE void ShowDialog();     // the way to buy it
    Q_INVOKABLE void Close() override; // back to her own stamps

signals:
    void groupChanged();

private:
    Task BuyStamps();

    int group = 0;
    QString name, detail, mainImage;
    QStringList pictures;
    int price = 0;
    bool gift = false;
};
} // namespace Drov
