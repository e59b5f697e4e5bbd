#pragma once
// One line of the messenger, as shown and as kept on the device.
#include "records/definitions/Chat.h"

#include <QStringList>
#ifndef Q_MOC_RUN
#include <optional>
#include <vector>

namespace Drov {
enum MsgTypeEnum : int32_t { Str = 0, Stamp = 1, Picture = 2, Call = 3, Sound = 4, Gift = 5 };

struct ChatMsg {
    enum Person : int32_t { Boyfriend = 0, Player = 1, Date = 2 };

    int32_t mPersonId = Boyfriend;
    int32_t mMsgType = Str;    // MsgTypeEnum
    QString mSrtMsg;           // text, or what the server calls the stamp, movie, sound or rarity
    QString mPicMsgSpriteName; // of a stamp
    int64_t mMsgTime = 0;      // Unix milliseconds
    int32_t mDelay = 0;        // seconds of typing before it is revealed; 0 once that was shown
    QString mid;
    bool isRead = false; // played or opened
    bool newDay = false;
    int32_t mMsgNo = 1;
    QString guid; // her own sends have one from the start, his messages get theirs with the history
    bool isCancel = false;
    bool hasArrived = false; // an unconfirmed one of hers: the server has answered it
    RECORD_FIELDS(mPersonId, mMsgType, mSrtMsg, mPicMsgSpriteName, mMsgTime, mDelay, mid, isRead, newDay, mMsgNo, guid, isCancel,
                  hasArrived)

    bool operator==(const ChatMsg &) const = default;

    static ChatMsg FromHistory(const Api::DefinitionTimeline &record);
    // Nothing for a frame that lacks one of its parts.
    static std::optional<ChatMsg> FromFrame(const QString &frameText);
    // Her own, of this moment.
    static ChatMsg FromPlayer(MsgTypeEnum type, const QString &contents);

    // Two sends within a second share their id, and live messages have no guid yet.
    bool IsSame(const ChatMsg &other) const;
    // Stays the same from the first showing on, whatever the history adds later.
    QString Key() const { return mPersonId == Player && !guid.isEmpty() ? guid : mid; }
    // Handed to the socket, but not seen in the server's history yet.
    bool IsUnconfirmed() const { return mPersonId == Player && mid.endsWith(QLatin1String("_01")); }
};

using ChatRows = std::vector<ChatMsg>;

namespace ChatRowsEx {
// By number, then by time; both stable.
void Sort(ChatRows &rows);
// Renews the rows that are already there and appends the others.
void Merge(ChatRows &into, const ChatRows &rows);
// A date row before the first row of each day, by the device's calendar. Also marks these first rows.
ChatRows WithDates(const ChatRows &rows);
} // namespace ChatRowsEx
} // namespace Drov
#endif
