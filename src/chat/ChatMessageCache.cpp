#include "chat/ChatMessageCache.h"
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "net/PlayerDataManager.h"
#include "net/SaveRecord.h"

namespace Drov {
using namespace Qt::StringLiterals;
using GlobalVariables::LastMessageTimeSaveKeyPrefix;

static QString RowsKey(int boyfriendId) { return u"BoyfriendId"_s + QString::number(boyfriendId); }
static QString DraftKey(int boyfriendId) { return u"Draft"_s + QString::number(boyfriendId); }
static QString TimeKey(int boyfriendId) { return LastMessageTimeSaveKeyPrefix + QString::number(boyfriendId); }

bool ChatMessageCache::IsCurrent() const { return boyfriendId > 0 && account == PlayerDataManager::CurrentSessionInfo.userCode; }

ChatRows ChatMessageCache::Load() const
{
    const auto rows = LoadRecord<Array<ChatMsg>>(RowsKey(boyfriendId), Hers::File);
    return rows ? rows->Rows() : ChatRows();
}

void ChatMessageCache::Save(const ChatRows &rows, int64_t lastMessageTime) const
{
    if (!IsCurrent()) return;
    Array<ChatMsg> kept(rows);
    for (ChatMsg &row : kept) row.mDelay = 0;
    SaveStore::Get().Together(
        [&] { return SaveRecord(RowsKey(boyfriendId), kept, Hers::File) && Hers::Save<qint64>(TimeKey(boyfriendId), lastMessageTime); });
}

int64_t ChatMessageCache::LastMessageTime() const { return Hers::Load<qint64>(TimeKey(boyfriendId)); }

QString ChatMessageCache::Draft() const { return Hers::Load<QString>(DraftKey(boyfriendId)); }

void ChatMessageCache::SaveDraft(const QString &text) const
{
    if (!IsCurrent() || text == Draft()) return;
    if (text.isEmpty())
        Hers::Delete(DraftKey(boyfriendId));
    else
        Hers::Save(DraftKey(boyfriendId), text);
}

void ChatMessageCache::DeleteAll()
{
    auto &store = SaveStore::Get();
    const QString rowsPrefix = u"BoyfriendId"_s;
    for (const QString &key : store.Keys(Hers::File)) {
        if (!key.startsWith(rowsPrefix)) continue;
        ChatRows hers = LoadRecord<Array<ChatMsg>>(key, Hers::File).value_or(Array<ChatMsg>()).Rows();
        std::erase_if(hers, [](const ChatMsg &row) { return !row.IsUnconfirmed(); });
        store.Together([&] {
            if (hers.empty()) return Hers::Delete(key);
            return SaveRecord(key, Array<ChatMsg>(hers), Hers::File) &&
                   Hers::Save<qint64>(LastMessageTimeSaveKeyPrefix + key.mid(rowsPrefix.size()), 0);
        });
    }
}
} // namespace Drov
