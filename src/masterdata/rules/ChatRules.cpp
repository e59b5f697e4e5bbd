/*
 * Works out what the chat offers from the master tables and the figures of the server. The
 * functions keep no state: the caller passes in the current time, the last reported count and the
 * owned groups, and can call them again whenever one of these changes.
 */
#include "masterdata/rules/ChatRules.h"
#include "common/GlobalVariables.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/Names.h"

using namespace Qt::StringLiterals;

namespace Drov::ChatRules {

const Mst_subscriptions *Limits(const MasterData &master, int subscribeStatus)
{
    return master.mst_subscriptions.First(&Mst_subscriptions::subscribe_status, subscribeStatus);
}

Sendable SendableAt(const Mst_subscriptions &limits, int reported, int64_t reportedAt, int64_t now)
{
    const int64_t period = limits.cool_down_time;
    // A count above the limit is kept rather than cut: with a limit of 10, a reported 12 stays 12.
    if (reported >= limits.chats_limits) return {reported, 0};
    // Without a period nothing comes back with time, and the divisions below would be by zero.
    if (period <= 0) return {std::max(reported, 0), 0};
    const int64_t elapsed = now - reportedAt; // below 0 when the server's time lies ahead
    // With a period of 60, 3 reported and 150 seconds elapsed, two have come back: the count is 5
    // and nextSeconds is 60 - 30 - 1 = 29.
    const int64_t count = std::clamp<int64_t>(reported + elapsed / period, 0, limits.chats_limits);
    return {int(count), int(period - elapsed % period - 1)};
}

AdRecoveries AdRecoveriesToday(const MasterData &master, int used, int64_t lastReset, int64_t now)
{
    auto *row = master.mst_chat_count_recoveries.Find(RecoveryByAds);
    // The used count drops to 0 once the first day change after the last reset has passed. Without
    // a recovery row 0 are allowed, so CanStart is false.
    return {JapanTime::NextDayCrossing(lastReset) < now ? 0 : used, row ? row->recovery_count : 0};
}

std::vector<const Mst_stamp_groups *> StampGroups(const MasterData &master, int boyfriendId)
{
    return master.mst_stamp_groups.All(&Mst_stamp_groups::mst_boyfriend_id, boyfriendId);
}

std::vector<const Mst_stamps *> Stamps(const MasterData &master, int groupId)
{
    return master.mst_stamps.All(&Mst_stamps::mst_stamp_group_id, groupId);
}

QString StampCover(int boyfriendId, int groupId) { return Numbered(Numbered(u"stamp_"_s, boyfriendId, 2) + u'_', groupId, 2) + u"_01"_s; }

bool IsForSale(const Mst_stamp_groups &group) { return !group.group_name.startsWith("gift_"_L1); }

const Mst_stamp_groups *GroupToOpen(const MasterData &master, int boyfriendId, int askedFor, std::span<const int32_t> owned)
{
    const bool owns = std::find(owned.begin(), owned.end(), askedFor) != owned.end();
    for (auto *group : StampGroups(master, boyfriendId)) {
        // Groups 1 and 5 are the starting groups; they open without a look at `owned`. A group
        // asked for must be owned and also belong to this boyfriend, or the loop ends with
        // nullptr.
        if (askedFor ? owns && group->id == askedFor : group->id == 1 || group->id == 5) return group;
    }
    return nullptr;
}

GiftLook LookOfGift(const MasterData &master, const QString &contents)
{
    bool isNumber = false;
    const int rarity = contents.toInt(&isNumber);
    auto *row = isNumber ? master.mst_gacha_rarities.First(&Mst_gacha_rarities::rarity, rarity) : nullptr;
    // The rarity itself serves as the picture index. Text that is no number, or a number without a
    // row, gives an empty title and picture 0.
    return row ? GiftLook{row->title, rarity} : GiftLook();
}

QString TriggerLabel(const Mst_chat_triggers &trigger) { return QString::number(trigger.id) + u" : "_s + trigger.title; }

// The literals are escaped: two backslashes in the text become one.
QString TriggerContent(const Mst_chat_triggers &trigger) { return QString(trigger.cap_content).replace(u"\\\\"_s, u"\\"_s); }

} // namespace Drov::ChatRules
