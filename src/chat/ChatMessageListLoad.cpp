/*
 * Presents the open chat to a list view, with the newest row at index 0. ReloadData takes the
 * messages oldest first, has date rows put in, turns the order round and works out what each row
 * must know of its neighbours. Update compares that list with the one on show by Key() and
 * announces the difference as removals, insertions and changed rows. The view then reads single
 * rows through data(), which shapes texts and times on request.
 */
#include "chat/ChatMessageListLoad.h"
#include "engine/core/FrameLoop.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ChatRules.h"

#include <algorithm>

namespace Drov {
using namespace Qt::StringLiterals;
using Texts = ChatMessageListLoad::TextHolder;

// The person is asked before the type, as a date row carries the default type Str and would pass
// for a text. Numbers outside the table are clamped to its ends: 9 gives "gift", -1 gives "text".
static QString KindOf(const ChatMsg &row)
{
    if (row.mPersonId == ChatMsg::Date) return u"date"_s;
    if (row.isCancel && row.mPersonId == ChatMsg::Boyfriend) return u"cancel"_s;
    static const char *kinds[] = {"text", "stamp", "text", "call", "voice", "gift"};
    return QLatin1String(kinds[std::clamp(row.mMsgType, int32_t(Str), int32_t(Gift))]);
}

static QString ShownTime(const ChatMsg &row)
{
    const QDateTime time = QDateTime::fromMSecsSinceEpoch(row.mMsgTime, FrameLoop::Get().Zone());
    if (!time.isValid()) return row.mPersonId == ChatMsg::Date ? QString() : u"00:00"_s;
    if (row.mPersonId != ChatMsg::Date) return time.toString(u"HH:mm"_s);
    static const QString days = u"月火水木金土日"_s;
    // dayOfWeek() runs from 1 for Monday to 7 for Sunday, so Sunday takes index 6, the last sign.
    return time.toString(u"MM/dd"_s) + u" ("_s + days[time.date().dayOfWeek() - 1] + u')';
}

static QString TitleOf(const ChatMsg &row)
{
    if (row.mMsgType == Call) return Texts::CallText;
    if (row.mMsgType == Sound) return Texts::PlayedText;
    if (row.mMsgType != Gift) return {};
    const QString title = ChatRules::LookOfGift(MasterDataDeserializer::Instance(), row.mSrtMsg).title;
    return title.isEmpty() ? Texts::GiftText : title;
}

QVariant ChatMessageListLoad::data(const QModelIndex &index, int role) const
{
    if (!index.isValid() || index.row() >= rowCount()) return {};
    const auto &[row, first, seen, leaving] = items[size_t(index.row())];
    switch (role) {
    case Kind:
        return KindOf(row);
    case Key:
        return row.Key();
    case Mine:
        return row.mPersonId == ChatMsg::Player;
    case Text:
        if (row.isCancel && row.mPersonId == ChatMsg::Boyfriend) return QString(Texts::CancelText).replace(u"{0}"_s, BoyfriendName);
        return row.mSrtMsg;
    case Time:
        return seen ? QString(Texts::ReadText) + u'\n' + ShownTime(row) : ShownTime(row);
    case Delay:
        return row.mMsgType == Str ? row.mDelay : 0;
    case Opened:
        return row.isRead;
    case Picture:
        if (row.mMsgType == Gift) return ChatRules::LookOfGift(MasterDataDeserializer::Instance(), row.mSrtMsg).picture;
        return QString(row.mPicMsgSpriteName).remove(u"(Clone)"_s);
    case Title:
        return TitleOf(row);
    case First:
        return first;
    case Leaving:
        return leaving;
    }
    return {};
}

QHash<int, QByteArray> ChatMessageListLoad::roleNames() const
{
    return {{Kind, "kind"},     {Key, "key"},         {Mine, "mine"},   {Text, "words"},  {Time, "time"},      {Delay, "delay"},
            {Opened, "opened"}, {Picture, "picture"}, {Title, "title"}, {First, "first"}, {Leaving, "leaving"}};
}

void ChatMessageListLoad::SetLoadingOlder(bool on)
{
    if (std::exchange(loadingOlder, on) != on) emit loadingOlderChanged();
}

void ChatMessageListLoad::SetPlaying(const QString &key)
{
    if (std::exchange(playing, key) != key) emit playingChanged();
}

void ChatMessageListLoad::ReloadData(const ChatRows &messages, const std::function<bool(const ChatMsg &)> &isOnTheWay)
{
    ChatRows rows = ChatRowsEx::WithDates(messages);
    std::vector<Item> now(rows.size());
    bool answered = false;
    // From the newest to the oldest, one flag is enough: once a row of his is met, hers before it
    // count as seen. With hers, his, hers in order of time, the first is seen and the last is not.
    // rows[i - 1] can still be compared, as only later rows have been moved out.
    for (size_t i = rows.size(); i-- > 0;) {
        Item &item = now[rows.size() - 1 - i];
        item.first = i == 0 || rows[i - 1].mPersonId != rows[i].mPersonId;
        answered |= rows[i].mPersonId == ChatMsg::Boyfriend;
        item.seen = answered && rows[i].mPersonId == ChatMsg::Player;
        item.leaving = isOnTheWay && isOnTheWay(rows[i]);
        item.row = std::move(rows[i]);
    }
    Update(std::move(now));
}

// For each old row its place in the new list, or -1: as many as possible stay, in their order.
static std::vector<int> Staying(const std::vector<int> &places)
{
    std::vector<int> best, before(places.size(), -1); // best[n]: where the run of n + 1 rows with the lowest end ends
    for (int i = 0; i < int(places.size()); ++i) {
        if (places[size_t(i)] < 0) continue;
        // This finds the longest strictly rising run of places. For {2, 0, 1}, 2 opens a run, 0
        // replaces it as the lower end and 1 extends 0, so the result is {-1, 0, 1}.
        const auto at =
            std::lower_bound(best.begin(), best.end(), places[size_t(i)], [&](int j, int place) { return places[size_t(j)] < place; });
        if (at != best.begin()) before[size_t(i)] = *(at - 1);
        at == best.end() ? best.push_back(i) : void(*at = i);
    }
    std::vector<int> staying(places.size(), -1);
    for (int i = best.empty() ? -1 : best.back(); i >= 0; i = before[size_t(i)]) staying[size_t(i)] = places[size_t(i)];
    return staying;
}

// With A, B, C on show and N, A, C wanted, `wanted` is {1, -1, 2}: B is removed, N is inserted at
// 0, and A and C stay. A row that left its order is removed and inserted anew.
void ChatMessageListLoad::Update(std::vector<Item> now)
{
    QHash<QString, int> places;
    places.reserve(qsizetype(now.size()));
    for (int i = 0; i < int(now.size()); ++i) places.insert(now[size_t(i)].row.Key(), i);
    std::vector<int> wanted(items.size());
    for (size_t i = 0; i < items.size(); ++i) wanted[i] = places.value(items[i].row.Key(), -1);
    std::vector<int> staying = Staying(wanted);
    // The new place of the row that was newest equals the number of rows now below it, 2 after two
    // new messages. It is 0 if that row does not stay.
    const int below = !staying.empty() ? std::max(staying.front(), 0) : 0;
    emit changing();

    // Going from the end down keeps the indexes still to be visited valid, and `staying` is cut
    // along with `items` so that both stay in step.
    for (int end = int(items.size()); end > 0;) {
        if (staying[size_t(end - 1)] >= 0) {
            --end;
            continue;
        }
        int begin = end - 1;
        while (begin > 0 && staying[size_t(begin - 1)] < 0) --begin;
        beginRemoveRows({}, begin, end - 1);
        items.erase(items.begin() + begin, items.begin() + end);
        staying.erase(staying.begin() + begin, staying.begin() + end);
        endRemoveRows();
        end = begin;
    }
    std::vector<bool> old(now.size());
    for (const int place : staying) old[size_t(place)] = true;
    for (int begin = 0; begin < int(now.size()); ++begin) {
        // Places before `begin` are filled by now and the staying rows rise in order, so
        // items[begin] is the row that belongs here.
        if (old[size_t(begin)]) {
            if (items[size_t(begin)] == now[size_t(begin)]) continue;
            items[size_t(begin)] = std::move(now[size_t(begin)]);
            emit dataChanged(index(begin), index(begin));
            continue;
        }
        int end = begin + 1;
        while (end < int(now.size()) && !old[size_t(end)]) ++end;
        beginInsertRows({}, begin, end - 1);
        items.insert(items.begin() + begin, std::make_move_iterator(now.begin() + begin), std::make_move_iterator(now.begin() + end));
        endInsertRows();
        begin = end - 1;
    }
    emit changed(below);
}
} // namespace Drov

#include "moc_ChatMessageListLoad.cpp"
