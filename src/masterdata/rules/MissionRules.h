#pragma once
// The mission list, and the toasts for what was achieved.
#include "masterdata/MasterData.h"
#include "records/endpoints/Mission.h"
#include <QDateTime>

namespace Drov::MissionRules {

struct Mission {
    const Mst_mission_details *detail;
    const Mst_rewards *reward;
    int count; // never above the target
    bool isAchieved;
    bool isReceived;
    float Progress() const;       // 0 to 1
    QString ProgressText() const; // "2/5"
};
std::vector<Mission> Daily(const MasterData &master, const Array<Api::DefinitionTblMission> &records);
std::vector<Mission> Event(const MasterData &master, const Array<Api::DefinitionTblMissionEvent> &records);

// The end of the whole event tab, as a clock in Japan shows it. None when there is nothing to show.
std::optional<QDateTime> EventEnd(const MasterData &master, const Array<Api::DefinitionTblMissionEvent> &records);
// The next 05:59:59 in Japan.
QDateTime DailyEnd(int64_t now);

enum class ToastKind { Anniversary, Secret, Trophy, Mission };
struct Toast {
    ToastKind kind;
    int priority;
    QString text;
    int rewardId = 0; // of a mission; names its icon
};
// In the order in which they are shown. What the tables do not know is left out.
std::vector<Toast> Toasts(const MasterData &master, const Api::MissionToastResponseData &reply);

} // namespace Drov::MissionRules
