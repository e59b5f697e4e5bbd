#include "chat/ChatMessageCache.h"
#include "common/GlobalVariables.h"
#include "net/PlayerDataManager.h"
#include "net/SaveRecord.h"

namespace Drov {
using namespace Qt::StringLiterals;
using GlobalVariables::ChatMessageFilePath, GlobalVariables::LastMessageTimeSaveKeyPrefix;

static QString RowsKey(int boyfriendId) { return u"BoyfriendId"_s + QString::number(boyfriendId); }
static QString DraftKey(int boyfriendId) { return u"Draft"_s + QString::number(boyfriendId); }
static QString TimeKey(int boyfriendId) { return LastMessageTimeSaveKeyPrefix + QString::number(boyfriendId); }

bool ChatMessageCache::IsCurrent() const { return boyfriendId > 0 && account == PlayerDataManager::CurrentSessionInfo.userCode; }

ChatRows ChatMessageCache::Load() const
{
    const auto rows = LoadRecord<Array<ChatMsg>>(RowsKey(boyfriendId), ChatMessageFilePath);
    return rows ? rows->Rows() : ChatRows();
}

void ChatMessageCache::Save(const ChatRows &rows, int64_t lastMessageTime) const
{
    if (!IsCurrent()) return;
    Array<ChatMsg> kept(rows);
    for (ChatMsg &row : kept) row.mDelay = 0;
    SaveStore::Get().Together([&] {
        return SaveRecord(RowsKey(boyfriendId), kept, ChatMessageFilePath) &&
               SaveStore::Get().Save<qint64>(TimeKey(boyfriendId), lastMessageTime);
    });
}

int64_t ChatMessageCache::LastMessageTime() const { return SaveStore::Get().Load<qint64>(TimeKey(boyfriendId)); }

QString ChatMessageCache::Draft() const { return SaveStore::Get().Load<QString>(DraftKey(boyfriendId), {}, ChatMessageFilePath); }

void ChatMessageCache::SaveDraft(const QString &text) const
{
    if (!IsCurrent() || text == Draft()) return;
    if (text.isEmpty())
        SaveStore::Get().Delete(DraftKey(boyfriendId), ChatMessageFilePath);
    else
        SaveStore::Get().Save(DraftKey(boyfriendId), text, ChatMessageFilePath);
}

void ChatMessageCache::DeleteAll()
{
    auto &store = SaveStore::Get();
    const QString rowsPrefix = u"BoyfriendId"_s;
    for (const QString &key : store.Keys(ChatMessageFilePath)) {
        if (!key.startsWith(rowsPrefix)) continue;
        ChatRows hers = LoadRecord<Array<ChatMsg>>(key, ChatMessageFilePath).value_or(Array<ChatMsg>()).Rows();
        std::erase_if(hers, [](const ChatMsg &row) { return !row.IsUnconfirmed(); });
        store.Together([&] {
            if (hers.empty()) return store.Delete(key, ChatMessageFilePath);
            return SaveRecord(key, Array<ChatMsg>(hers), ChatMessageFilePath) &&
                   store.Save<qint64>(LastMessageTimeSaveKeyPrefix + key.mid(rowsPrefix.size()), 0);
        });
    }
}
} // namespace Drov
