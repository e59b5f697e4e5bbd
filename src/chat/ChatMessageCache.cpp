/*
 * Stores one room's rows, draft, room id and last known time under keys made of a prefix and the
 * boyfriend's number. Reading does not look at the account, but the writing methods first ask
 * IsCurrent, so an object that outlives a change of account does not write into the new one's
 * data. The static DeleteAll goes round that check and trims the rows of each boyfriend found in
 * the store.
 */
#include "chat/ChatMessageCache.h"
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "net/PlayerDataManager.h"
#include "net/SaveRecord.h"

namespace Drov {
using namespace Qt::StringLiterals;
using GlobalVariables::LastMessageTimeSaveKeyPrefix;

static const QString RowsPrefix = u"BoyfriendId"_s;
static QString RowsKey(int boyfriendId) { return RowsPrefix + QString::number(boyfriendId); }
static QString RoomKey(int boyfriendId) { return u"ChatRoom"_s + QString::number(boyfriendId); }
static QString DraftKey(int boyfriendId) { return u"Draft"_s + QString::number(boyfriendId); }
static QString TimeKey(int boyfriendId) { return LastMessageTimeSaveKeyPrefix + QString::number(boyfriendId); }

bool ChatMessageCache::IsCurrent() const { return boyfriendId > 0 && account == PlayerDataManager::CurrentSessionInfo.userCode; }

ChatRows ChatMessageCache::Load() const
{
    const auto rows = LoadRecord<Array<ChatMsg>>(RowsKey(boyfriendId), Hers::File);
    return rows ? rows->Rows() : ChatRows();
}

bool ChatMessageCache::Save(const ChatRows &rows, int64_t lastMessageTime) const
{
    if (!IsCurrent()) return false;
    Array<ChatMsg> kept(rows);
    for (ChatMsg &row : kept) row.mDelay = 0;
    // Rows and time go together, since the time claims that the history is known up to it without
    // a gap; it is not written when the rows fail.
    return SaveStore::Get().Together(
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

QString ChatMessageCache::RoomId() const { return Hers::Load<QString>(RoomKey(boyfriendId)); }

void ChatMessageCache::SaveRoomId(const QString &id) const
{
    if (IsCurrent() && id != RoomId()) Hers::Save(RoomKey(boyfriendId), id);
}

ChatRows ChatMessageCache::Undelivered() const
{
    ChatRows rows = Load();
    std::erase_if(rows, [](const ChatMsg &row) { return !row.IsUnconfirmed() || row.hasArrived; });
    return rows;
}

bool ChatMessageCache::SetArrived(const ChatRows &arrived) const
{
    ChatRows rows = Load();
    // Raises the mark and never takes it back; a guid that is not among the rows changes nothing.
    for (ChatMsg &row : rows) row.hasArrived |= std::ranges::any_of(arrived, [&](const ChatMsg &one) { return one.guid == row.guid; });
    return Save(rows, LastMessageTime());
}

std::vector<int> ChatMessageCache::Boyfriends()
{
    std::vector<int> all;
    // The number is what follows the eleven letters of the prefix: BoyfriendId12 gives 12.
    for (const QString &key : SaveStore::Get().Keys(Hers::File))
        if (key.startsWith(RowsPrefix)) all.push_back(key.mid(RowsPrefix.size()).toInt());
    return all;
}

void ChatMessageCache::DeleteAll()
{
    for (const int id : Boyfriends()) {
        // Load does not ask for the account, so an empty one will do; Save would, which is why the
        // rows are written directly below.
        ChatRows hers = ChatMessageCache(id, {}).Load();
        std::erase_if(hers, [](const ChatMsg &row) { return !row.IsUnconfirmed(); });
        SaveStore::Get().Together([&] {
            if (hers.empty()) return Hers::Delete(RowsKey(id));
            // What is left is hers alone and says nothing of the server's history, so the known
            // time falls back to 0.
            return SaveRecord(RowsKey(id), Array<ChatMsg>(hers), Hers::File) && Hers::Save<qint64>(TimeKey(id), 0);
        });
    }
}
} // namespace Drov
