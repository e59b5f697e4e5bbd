#pragma once
// What the device keeps of one boyfriend's room between two visits. It belongs to the account and the boyfriend with
// which the room was opened, whatever is selected later.
#include "chat/ChatMsg.h"

namespace Drov {
class ChatMessageCache {
public:
    static constexpr size_t PageSize = 100;

    ChatMessageCache() = default;
    ChatMessageCache(int boyfriendId, QString account) : boyfriendId(boyfriendId), account(std::move(account)) {}

    int BoyfriendId() const { return boyfriendId; }
    ChatRows Load() const;
    // Does nothing once the account was given up or replaced.
    bool Save(const ChatRows &rows, int64_t lastMessageTime) const;
    // Up to where the server's history is known without a gap; 0 when nothing is.
    int64_t LastMessageTime() const;

    // What she typed and did not send.
    QString Draft() const;
    void SaveDraft(const QString &text) const;

    // Where he is written to.
    QString RoomId() const;
    void SaveRoomId(const QString &id) const;
    // Hers that the server does not have yet, in her order; and that it has them now. False: it could not be kept.
    ChatRows Undelivered() const;
    bool SetArrived(const ChatRows &rows) const;

    static std::vector<int> Boyfriends(); // of whom anything is kept
    // Of both boyfriends. What she wrote stays: drafts, and messages that the server may not have yet.
    static void DeleteAll();

private:
    bool IsCurrent() const;

    int boyfriendId = 0;
    QString account;
};
} // namespace Drov
