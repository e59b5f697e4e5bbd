/*
 * Lists the chat triggers of the master data and sends the chosen one to the open room. Filter
 * fills the rows, Select remembers an id, and SendChatTrigger looks that id up again and hides the
 * dialog after handing the content over.
 */
#include "chat/debug/ChatDebugMode.h"

#include "chat/ChatRoom.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ChatRules.h"

namespace Drov {
using namespace Qt::StringLiterals;

ChatDebugMode::ChatDebugMode(QQuickItem *parent) : ChatDialog(parent) { Filter({}); }

QString ChatDebugMode::BoyName() { return Him::Selected().Name(); }

void ChatDebugMode::Filter(const QString &text)
{
    // An empty text matches every label. The row number in front of the label keeps triggers with
    // equal labels apart.
    QList<RowModel::Row> rows;
    for (const auto &trigger : MasterDataDeserializer::Instance().mst_chat_triggers)
        if (const QString label = ChatRules::TriggerLabel(trigger); label.contains(text))
            rows << RowModel::Row{QString::number(rows.size()) + label, {{u"id"_s, trigger.id}, {u"label"_s, label}}, {}};
    triggers.Assign(rows);
}

void ChatDebugMode::Select(int id)
{
    selectedChatTrigger = id;
    emit selectedChanged();
}

QString ChatDebugMode::Selected() const
{
    const auto *trigger = MasterDataDeserializer::Instance().mst_chat_triggers.Find(selectedChatTrigger);
    return trigger ? u"送信>"_s + ChatRules::TriggerLabel(*trigger) : QString();
}

void ChatDebugMode::SendChatTrigger()
{
    const auto *trigger = MasterDataDeserializer::Instance().mst_chat_triggers.Find(selectedChatTrigger);
    auto *room = ChatRoom::Instance();
    // Without a known trigger or an open room nothing is sent and the dialog stays.
    if (!trigger || !room) return;
    room->SendApp(ChatRules::TriggerContent(*trigger));
    Hide();
}
} // namespace Drov

#include "moc_ChatDebugMode.cpp"
