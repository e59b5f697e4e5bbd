/*
 * Shows the present box and lets her receive what is in it. A present stays in `player.presents`
 * for good: `received_date` moves it from the box to the history, and `period` ends the time in
 * which it can be taken. Receiving passes the reward to `Progress`, marks the mission it came from
 * and reports the items whose numbers changed.
 */
#include "records/endpoints/PresentBox.h"
#include "masterdata/rules/ItemRules.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/endpoints/Endpoints.h"

#include <QSet>
#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;

static Api::PresentboxListResponseData List(Session &session, const Api::PresentboxListRequest &)
{
    Api::PresentboxListResponseData data{data.presentbox.Empty(), data.present_history.Empty()};
    // A present that ran out before she took it appears in neither list. Listing also clears
    // `is_new`, so a present is new in one answer only.
    for (auto &present : session.Player.presents) {
        if (present.received_date)
            data.present_history.push_back({present.id, present.mst_reward_id, present.remark, present.received_date, present.created_at});
        else if (present.period > session.Now)
            data.presentbox.push_back({present.id, present.period, std::exchange(present.is_new, false), present.remark,
                                       present.mst_reward_id, present.created_at});
    }
    return data;
}

// Today's step may be the same as the one of yesterday that this present is for.
static void MarkReceived(PlayerState &player, const PresentState &present)
{
    // A value of 2 marks the reward as taken. Daily missions are matched by their date as well;
    // event missions, below, by the detail alone.
    if (present.remark == int(Remark::Mission))
        for (auto &mission : player.missions)
            if (mission.mst_mission_detail_id == present.mst_mission_detail_id && mission.mission_date == present.mission_date)
                mission.achieve_check = 2;
    if (present.remark == int(Remark::EventMission))
        for (auto &mission : player.event_missions)
            if (mission.mst_mission_detail_id == present.mst_mission_detail_id) mission.achieve_check = 2;
}

// Receives what fits; the rest stays in the box.
static Api::PresentboxReceiveResponseData Receive(Session &session, const Api::PresentboxReceiveRequest &request)
{
    auto &player = session.Player;
    Api::PresentboxReceiveResponseData data{data.tbl_presents.Empty(), data.updated_items.Empty()};
    data.status = 1;
    QSet<int32_t> changed;
    for (const int32_t id : request.tbl_present_ids) {
        const auto present = std::find_if(player.presents.begin(), player.presents.end(), [&](auto &p) { return p.id == id; });
        // Unknown, received and expired presents are left out of the answer without an error. An
        // id sent twice is caught here too, as its first turn has set `received_date`.
        if (present == player.presents.end() || present->received_date || present->period <= session.Now) continue;
        // Asked anew for each present, after the earlier ones were received, so the order of the
        // ids decides which ones still fit.
        if (Progress::Fits(session, present->mst_reward_id)) {
            present->received_date = int32_t(session.Now);
            Progress::Receive(session, present->mst_reward_id);
            for (const auto &line : Drov::ItemRules::Lines(session.Master, present->mst_reward_id)) changed << line.item->id;
            MarkReceived(player, *present);
        } else {
            // One present that does not fit is enough for status 2, though others may have been
            // received. Its row is sent all the same, marked as not received.
            data.status = 2;
        }
        data.tbl_presents.push_back(
            {present->id, present->period, false, present->mst_reward_id, present->received_date > 0, present->created_at});
    }
    // Read after all presents were received: an item raised by two of them is sent once, with its
    // final number.
    for (const auto &owned : player.items)
        if (changed.contains(owned.mst_item_id)) data.updated_items.push_back(owned);
    data.user = UserOf(session);
    return data;
}

void AddPresentBox(Server &server)
{
    server.On<Api::PresentboxListRequest>(List);
    server.On<Api::PresentboxReceiveRequest>(Receive);
}

} // namespace Sandbox
