#pragma once
// What came out of a gift of his: one thing, large, or ten of them.
#include "chat/ChatDialog.h"
#include "common/TextByKey.h"
#include "records/endpoints/Chat.h"

#include <QVariantList>

namespace Drov {
class ChatGiftDialog : public Drov::ChatDialog {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList items MEMBER items NOTIFY itemsChanged) // rarity, exchanged, substitute
    Q_PROPERTY(QString name MEMBER name NOTIFY itemsChanged)        // of the only one
    Q_PROPERTY(bool doubled MEMBER doubled NOTIFY itemsChanged)
    Q_PROPERTY(QString title READ Title CONSTANT)
public:
    static inline const QString Template = QStringLiteral("ChatGiftDialog");

    struct TextHolder {
        static inline const TextByKey TitleText{u"5-1-1ChatGiftTitle-text"};
    };

    using ChatDialog::ChatDialog;

#ifndef Q_MOC_RUN
    // `onFinish` runs when it has gone: whether she wants to see the present box.
    void Init(const Array<Api::ChatGiftResponseDataItems> &list, std::function<void(bool isPresentBox)> onFinish);
#endif
    Q_INVOKABLE void GoToPresentBox();
    Q_INVOKABLE void ShowDetail(int index);

    static QString Title();

signals:
    void itemsChanged();

private:
    QVariantList items;
    QString name;
    bool doubled = false, isPresentBox = false;
};
} // namespace Drov
