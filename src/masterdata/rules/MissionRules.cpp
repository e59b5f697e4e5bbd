/*
 * Turns mission records of a reply into missions ready to show, and works out when the lists end
 * and which toasts appear. List does the work for both daily and event missions, whose records
 * differ only in type: it joins them with their details, sorts them and adds the reward. Toasts
 * reuses Daily for its mission part. A Mission copies what it needs from the record but points
 * into the tables, so it may outlive the reply but not the MasterData.
 */
#include "masterdata/rules/MissionRules.h"
#include "common/Etc.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/Join.h"

using namespace Qt::StringLiterals;

namespace Drov::MissionRules {

namespace {
template<class Record> std::vector<Mission> List(const MasterData &master, const Array<Record> &records)
{
    std::vector<Mission> missions;
    for (auto &[record, detail] :
         SortedBy(Join(records, &Record::mst_mission_detail_id, master.mst_mission_details), &Mst_mission_details::sort)) {
        auto *reward = master.mst_rewards.Find(detail->mst_reward_id);
        if (!reward) continue;
        // The count is capped at the target: 7 of 5 becomes 5. An achieve_check of 0 is open,
        // anything else is achieved, and 2 is also received.
        missions.push_back({detail, reward, std::min(record->mission_count, detail->mission_achieve_count), record->achieve_check != 0,
                            record->achieve_check == 2});
    }
    return missions;
}
} // namespace

float Mission::Progress() const
{
    // A target of zero can't be divided by, so the bar is then either empty or full.
    if (detail->mission_achieve_count <= 0) return isAchieved ? 1 : 0;
    return std::clamp(float(count) / float(detail->mission_achieve_count), 0.f, 1.f);
}

QString Mission::ProgressText() const { return QString::number(count) + u'/' + QString::number(detail->mission_achieve_count); }

std::vector<Mission> Daily(const MasterData &master, const Array<Api::DefinitionTblMission> &records) { return List(master, records); }
std::vector<Mission> Event(const MasterData &master, const Array<Api::DefinitionTblMissionEvent> &records) { return List(master, records); }

std::optional<QDateTime> EventEnd(const MasterData &master, const Array<Api::DefinitionTblMissionEvent> &records)
{
    // The mission of the first record decides for all of them. No records, a missing mission or an
    // unreadable end give none.
    auto *mission = records.empty() ? nullptr : master.mst_missions.Find(records.front().mst_mission_id);
    const auto end = mission ? JapanTime::Parse(mission->end_at) : std::nullopt;
    return end ? std::optional(Etc::UnixTimeStampToJpDateTimeObj(*end)) : std::nullopt;
}

// One second before the crossing, so that the day shown is the one that ends. At 06:00:00 the
// result is already tomorrow's 05:59:59.
QDateTime DailyEnd(int64_t now) { return Etc::UnixTimeStampToJpDateTimeObj(JapanTime::NextDayCrossing(now) - 1); }

std::vector<Toast> Toasts(const MasterData &master, const Api::MissionToastResponseData &reply)
{
    std::vector<Toast> toasts;
    for (auto &entry : reply.toast) {
        // One lambda serves three tables: `text` picks the column that holds the wording, and a
        // null row adds nothing. The id becomes the priority.
        const auto add = [&](ToastKind kind, auto *row, auto text) {
            if (row) toasts.push_back({kind, entry.mst_id, row->*text});
        };
        if (entry.toast_type == "anniversary"_L1)
            add(ToastKind::Anniversary, master.mst_anniversaries.Find(entry.mst_id), &Mst_anniversaries::title);
        else if (entry.toast_type == "secret"_L1)
            add(ToastKind::Secret, master.mst_boyfriend_secrets.Find(entry.mst_id), &Mst_boyfriend_secrets::title);
        else if (entry.toast_type == "trophy"_L1)
            add(ToastKind::Trophy, master.mst_trophies.Find(entry.mst_id), &Mst_trophies::content);
    }
    for (auto &mission : Daily(master, reply.tbl_mission))
        toasts.push_back({ToastKind::Mission, mission.detail->sort, mission.detail->mission_detail, mission.reward->id});
    // The order of the ToastKind values is the order of display, so changing the enum reorders the
    // toasts. Within a kind the lower id comes first, or for missions the lower sort.
    std::stable_sort(toasts.begin(), toasts.end(),
                     [](auto &a, auto &b) { return std::pair(a.kind, a.priority) < std::pair(b.kind, b.priority); });
    return toasts;
}

} // namespace Drov::MissionRules
