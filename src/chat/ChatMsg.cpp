/*
 * Builds chat rows from three sources, the server's history, live frames and her own input, and
 * keeps lists of them in shape. IsSame decides whether two rows are one message, and Merge relies
 * on it when the same message comes by two ways. Sort puts a list in order of time; WithDates
 * expects that order and returns a copy with date rows for showing.
 */
#include "chat/ChatMsg.h"
#include "engine/core/FrameLoop.h"
#include "net/TimeManager.h"

#include <QHash>
#include <QJsonDocument>
#include <QJsonObject>
#include <QUuid>
#include <algorithm>

namespace Drov {
using namespace Qt::StringLiterals;

// A type that is not in the table, or an empty one, becomes plain text, so its contents still
// show.
static MsgTypeEnum TypeOf(const QString &type)
{
    static const QHash<QString, MsgTypeEnum> types{{u"video"_s, Call}, {u"voice"_s, Sound}, {u"stamp"_s, Stamp}, {u"gift"_s, Gift}};
    return types.value(type, Str);
}

ChatMsg ChatMsg::FromHistory(const Api::DefinitionTimeline &record)
{
    ChatMsg row;
    row.mPersonId = record.is_from_user ? Player : Boyfriend;
    row.mMsgType = TypeOf(record.type);
    row.mSrtMsg = record.contents;
    if (row.mMsgType == Stamp) row.mPicMsgSpriteName = record.contents;
    if (row.mMsgType != Str) row.isRead = record.is_read;
    row.mMsgTime = record.created_at;
    row.mid = record.message_id;
    row.mMsgNo = record.message_no;
    row.guid = record.guid;
    row.isCancel = record.is_cancel_message;
    return row;
}

std::optional<ChatMsg> ChatMsg::FromFrame(const QString &frameText)
{
    const QJsonObject frame = QJsonDocument::fromJson(frameText.toUtf8()).object();
    const QJsonObject message = frame["messages"_L1].toObject();
    const QJsonValue data = message["data"_L1], id = frame["messageId"_L1];
    // Unreadable JSON ends here too: it yields an empty object, whose "data" is no string. The id
    // may be a number or a string.
    if (!data.isString() || !frame["createdAt"_L1].isDouble() || !frame["current"_L1].isDouble() || id.toVariant().toString().isEmpty())
        return {};
    ChatMsg row;
    row.mMsgType = TypeOf(message["type"_L1].toString());
    row.mSrtMsg = data.toString();
    if (row.mMsgType == Stamp) row.mPicMsgSpriteName = row.mSrtMsg;
    // Whatever the frame asks for, the wait stays within a minute: 90 becomes 60, and a missing
    // delay 0.
    row.mDelay = row.mMsgType == Sound ? 0 : std::clamp(frame["delay"_L1].toInt(), 0, 60);
    row.mMsgTime = frame["createdAt"_L1].toInteger();
    row.mid = id.toVariant().toString();
    row.mMsgNo = frame["current"_L1].toInt();
    return row;
}

ChatMsg ChatMsg::FromPlayer(MsgTypeEnum type, const QString &contents)
{
    ChatMsg row;
    row.mPersonId = Player;
    row.mMsgType = type;
    row.mSrtMsg = contents;
    if (type == Stamp) row.mPicMsgSpriteName = contents;
    row.mMsgTime = TimeManager::UnixTimeMilliSeconds();
    // IsUnconfirmed() recognises her unconfirmed rows by this ending, so the two must change
    // together.
    row.mid = QString::number(row.mMsgTime) + "_01"_L1;
    row.guid = QUuid::createUuid().toString(QUuid::WithoutBraces);
    return row;
}

// Two guids settle it, even if the ids are equal. The id counts only where a guid is missing, as
// when a live row meets its history record.
bool ChatMsg::IsSame(const ChatMsg &other) const
{
    if (!guid.isEmpty() && !other.guid.isEmpty()) return guid == other.guid;
    return !mid.isEmpty() && mid == other.mid;
}

namespace ChatRowsEx {

void Sort(ChatRows &rows)
{
    // Time decides first, and the number only parts rows of the same millisecond.
    std::stable_sort(rows.begin(), rows.end(), [](const ChatMsg &a, const ChatMsg &b) {
        return a.mMsgTime != b.mMsgTime ? a.mMsgTime < b.mMsgTime : a.mMsgNo < b.mMsgNo;
    });
}

void Merge(ChatRows &into, const ChatRows &rows)
{
    // Several rows may share an id, hence the multi-hash; each hit is still checked with IsSame.
    // It holds indexes, which stay valid while `into` grows.
    QMultiHash<QString, size_t> places; // by guid and by id: the two never look alike
    const auto remember = [&](size_t i) {
        if (!into[i].guid.isEmpty()) places.insert(into[i].guid, i);
        places.insert(into[i].mid, i);
    };
    into.reserve(into.size() + rows.size());
    for (size_t i = 0; i < into.size(); ++i) remember(i);
    for (const ChatMsg &row : rows) {
        ChatMsg *known = nullptr;
        for (const QString &name : {row.guid, row.mid})
            for (auto [i, end] = places.equal_range(name); !known && i != end; ++i)
                if (into[*i].IsSame(row)) known = &into[*i];
        if (!known) {
            into.push_back(row);
            remember(into.size() - 1);
            continue;
        }
        // What she has seen of it here stays as it is.
        const ChatMsg old = std::exchange(*known, row);
        // A history record has delay 0, which would skip typing not yet shown; a repeated frame
        // with 3 would bring back typing already shown.
        known->mDelay = old.mDelay;
        known->isRead |= old.isRead;
        if (known->guid.isEmpty()) known->guid = old.guid;
    }
}

ChatRows WithDates(const ChatRows &rows)
{
    ChatRows shown;
    shown.reserve(rows.size() + 8);
    const QTimeZone zone = FrameLoop::Get().Zone();
    QDate last;
    qint64 dayEnds = 0;
    for (const ChatMsg &row : rows) {
        shown.push_back(row);
        // Saves the calendar conversion for rows that follow within the same day. A time earlier
        // than the previous row's is converted, as it may belong to an earlier date.
        const bool sameDay = last.isValid() && row.mMsgTime < dayEnds && row.mMsgTime >= shown[shown.size() - 2].mMsgTime;
        const QDate date = sameDay ? last : QDateTime::fromMSecsSinceEpoch(row.mMsgTime, zone).date();
        shown.back().newDay = !last.isValid() || date > last;
        if (date == last) continue;
        last = date;
        dayEnds = date.addDays(1).startOfDay(zone).toMSecsSinceEpoch();
        ChatMsg day;
        day.mPersonId = ChatMsg::Date;
        day.mMsgTime = row.mMsgTime;
        // The date serves as the row's key, so the list finds it again on the next reload.
        day.mid = date.toString(Qt::ISODate);
        shown.insert(shown.end() - 1, day);
    }
    return shown;
}

} // namespace ChatRowsEx
} // namespace Drov
