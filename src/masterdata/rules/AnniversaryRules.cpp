/*
 * Joins the anniversary table with the states and birthdays that the server reports, and works out
 * dates and progress in Japanese time. The table leads: a row without a state still appears, with
 * its defaults. Meetings count from the friend date, other rows from the couple date.
 */
#include "masterdata/rules/AnniversaryRules.h"
#include "common/Etc.h"
#include "masterdata/rules/MemoryRules.h"
#include <cmath>

using namespace Qt::StringLiterals;

namespace Drov::AnniversaryRules {

namespace {
QString Shown(const QDateTime &date) { return date.toString(u"yyyy/MM/dd"_s); }

QDateTime ReachedOn(const Mst_anniversaries &row, const QDateTime &base, const QDateTime &otherwise)
{
    // Months and years follow the calendar, not a fixed number of days: 31 January plus one month
    // is the last day of February.
    if (row.method == "day"_L1) return base.addDays(row.method_value);
    if (row.method == "month"_L1) return base.addMonths(row.method_value);
    return row.method == "year"_L1 ? base.addYears(row.method_value) : otherwise;
}
} // namespace

std::vector<Anniversary> List(const MasterData &master, const Api::MemoriesListResponseDataMemories &memories, int64_t now)
{
    const bool isCouple = memories.status == "couple"_L1;
    const bool isFriend = memories.status == "friend"_L1;
    const QDateTime today = Etc::UnixTimeStampToJpDateTimeObj(now);
    // Without a relationship the base is today, so the time since it is 0 and an anniversary still
    // ahead shows progress 0.
    const QDateTime friendBase = isFriend || isCouple ? Etc::UnixTimeStampToJpDateTimeObj(memories.friend_datetime) : today;
    const QDateTime coupleBase = isCouple ? Etc::UnixTimeStampToJpDateTimeObj(memories.couple_datetime) : today;
    const auto states = MemoryRules::Anniversaries(memories);

    std::vector<Anniversary> list;
    for (auto &row : master.mst_anniversaries) {
        const bool isMeeting = row.anniversary_type == "meet"_L1;
        if (!isCouple && !isMeeting && !row.anniversary_type.contains("bday"_L1)) continue;
        Anniversary item{&row};
        item.rewards = ItemRules::Lines(master, row.mst_reward_id);

        auto state = std::find_if(states.begin(), states.end(), [&](auto &each) { return each.id == row.id; });
        if (state != states.end()) {
            const int days = state->remainingDays;
            const QDateTime &base = isMeeting ? friendBase : coupleBase;
            const QDateTime ahead = today.addDays(days);
            item.remainingDays = days;
            item.isAcquired = state->isAcquired;
            // While days remain, the server's count gives the date; once reached, it is calculated
            // from the base, since the count no longer tells the day.
            item.date = Shown(days >= 1 ? ahead : ReachedOn(row, base, ahead));
            // The whole span in days, past and remaining: 70 days since the base and 30 to go make
            // 100, so the progress is 1 - 30/100 = 0.7. A reached anniversary keeps the default of
            // 1.
            const int length = int(std::nearbyint(float(base.secsTo(today)) / 86400.f)) + days;
            if (days >= 1 && length >= 1) item.progress = 1 - float(days) / float(length);
        }
        // Runs after the state so that a birthday's count and date replace those set above;
        // progress and isAcquired stay as they are.
        for (auto &birthday : memories.birthday) {
            if (birthday.mst_anniversary_id != row.id || birthday.status != row.anniversary_type) continue;
            item.remainingDays = birthday.remaining_count;
            item.date = Shown(today.addDays(birthday.remaining_count));
        }
        list.push_back(std::move(item));
    }
    return list;
}

} // namespace Drov::AnniversaryRules
