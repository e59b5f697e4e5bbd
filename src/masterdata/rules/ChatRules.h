#pragma once
// The chat's limits, stamps, gift messages and debug triggers.
#include "masterdata/MasterData.h"
#include "records/definitions/Chat.h"
#include <span>

namespace Drov::ChatRules {

// ---- how many messages can be sent

// The row of the player's status. Without one nothing can be sent, bought back or viewed: refuse with a message.
const Mst_subscriptions *Limits(const MasterData &master, int subscribeStatus);
inline bool IsUnlimited(const Mst_subscriptions &limits) { return limits.subscribe_status == 3; }

struct Sendable {
    int count;
    int nextSeconds; // until one more comes back; 0 when none does
    bool operator==(const Sendable &) const = default;
};
// From the count that the server reported for a time to the count now.
Sendable SendableAt(const Mst_subscriptions &limits, int reported, int64_t reportedAt, int64_t now);

// ---- buying messages back

inline constexpr int RecoveryByAds = 1;

struct AdRecoveries {
    int used = 0;
    int allowed = 0;
    bool CanStart() const { return used < allowed; }
};
// What was used before the last 06:00 in Japan no longer counts.
AdRecoveries AdRecoveriesToday(const MasterData &master, int used, int64_t lastReset, int64_t now);
// Ask before an ad starts, too: it would be watched for nothing.
inline bool CanPay(const Mst_chat_count_recoveries &recovery, int paidLove) { return paidLove >= recovery.price; }

// ---- stamps; pictures of "2DStamps"

std::vector<const Mst_stamp_groups *> StampGroups(const MasterData &master, int boyfriendId);
std::vector<const Mst_stamps *> Stamps(const MasterData &master, int groupId);
QString StampCover(int boyfriendId, int groupId);
bool IsForSale(const Mst_stamp_groups &group);
// The group with which the menu opens: the starting group when none is asked for (0). A group asked for that she does not own opens
// nothing, so that whoever leaves the shop is not led back into it.
const Mst_stamp_groups *GroupToOpen(const MasterData &master, int boyfriendId, int askedFor, std::span<const int32_t> owned);

// ---- gift messages

struct GiftLook {
    QString title;
    int picture = 0; // index of background and icon
};
// A text that is no known rarity still gives a gift that can be opened.
GiftLook LookOfGift(const MasterData &master, const QString &contents);

// ---- debug triggers

QString TriggerLabel(const Mst_chat_triggers &trigger);
QString TriggerContent(const Mst_chat_triggers &trigger);

} // namespace Drov::ChatRules
