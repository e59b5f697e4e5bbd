#pragma once
// For those who build the game: lets him play one of his scripted moments.
#include "chat/ChatDialog.h"
#include "engine/canvas/RowModel.h"

namespace Drov {
class ChatDebugMode : public Drov::ChatDialog {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString boyName READ BoyName CONSTANT)
    Q_PROPERTY(RowModel *triggers READ Triggers CONSTANT) // id, label
    Q_PROPERTY(QString selected READ Selected NOTIFY selectedChanged)
public:
    explicit ChatDebugMode(QQuickItem *parent = nullptr);

    Q_INVOKABLE void Filter(const QString &text);
    Q_INVOKABLE void Select(int id);
    Q_INVOKABLE void SendChatTrigger();

    static QString BoyName();
    RowModel *Triggers() { return &triggers; }
    QString Selected() const;

signals:
    void selectedChanged();

private:
    RowModel triggers;
    int selectedChatTrigger = 0;
};
} // namespace Drov
