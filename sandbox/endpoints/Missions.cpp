/*
 * Answers the mission screens and tells the phone which achievements to announce. Handlers prepare
 * or report progress through `Progress` first and then send the daily and event missions as they
 * stand. Announcements pass from `achieve_check` over `toast_check` into `player.announced`, a
 * batch that is repeated for a while in case an answer is lost. The counters for new missions feed
 * the badges of the home screen and are cleared when the list is read.
 */
#include "records/endpoints/Mission.h"
#include "sandbox/Account.h"
#include "sandbox/Anniversaries.h"
#include "sandbox/Progress.h"
#include "sandbox/endpoints/Endpoints.h"

namespace Sandbox {
using namespace Qt::StringLiterals;

// Achieved and not yet announced; announced from here on.
template<class Mission> static Array<Mission> Announce(Array<Mission> &missions)
{
    // A mission is copied after its `toast_check` is set, so the phone gets it as announced. One
    // call picks it up, the next passes over it; repeating is left to the batch in
    // `player.announced`.
    auto announced = Array<Mission>::Empty();
    for (Mission &mission : missions) {
        if (!mission.achieve_check || mission.toast_check) continue;
        mission.toast_check = 1;
        announced.push_back(mission);
    }
    return announced;
}

// What was announced a moment ago is told with the rest: the answer may have got lost, and the phone shows each once a day.
static constexpr int AnswersGetLostWithin = 300; // seconds

template<class T> static void Append(Array<T> &to, const Array<T> &rows)
{
    for (const T &row : rows) to.push_back(row);
}

template<class T> static Array<T> Present(const Array<T> &rows) { return rows.Rows(); }

void AddMissions(Server &server)
{
    server.On<Api::MissionListRequest>([](Session &session, const Api::MissionListRequest &) {
        auto &player = session.Player;
        Progress::PrepareMissions(session);
        // Hands out both counters and sets them to 0 in one go: 3 new missions are told once as 3,
        // and the next list says 0.
        return Api::MissionListResponseData{Present(player.missions), Progress::EventMissions(session),
                                            std::exchange(player.new_missions, 0), std::exchange(player.new_event_missions, 0)};
    });

    server.On<Api::MissionProgressInfoRequest>([](Session &session, const Api::MissionProgressInfoRequest &request) {
        // Pages that she may have opened. Everything else is counted where it happens.
        static const QStringList pages{u"info"_s,   u"boyfriend"_s, u"otheralbum"_s,   u"petcamera"_s,  u"anniversary"_s,
                                       u"secret"_s, u"trophy"_s,    u"messagealbum"_s, u"videoalbum"_s, u"stillalbum"_s};
        // Remembers the news page as it is at this moment, which ends the mark for new information
        // on the home screen until the page changes.
        if (request.mission_type == "info"_L1) session.Player.known_news = NewsNow(session);
        // A type outside the list counts nothing and is no error; the phone still gets its
        // missions.
        if (pages.contains(request.mission_type)) Progress::Did(session, request.mission_type);
        return Api::MissionProgressInfoResponseData{Present(session.Player.missions), Progress::EventMissions(session)};
    });

    server.On<Api::MissionProgressVuroRequest>([](Session &session, const Api::MissionProgressVuroRequest &) {
        Progress::PrepareMissions(session);
        return Api::MissionProgressVuroResponseData{Present(session.Player.missions), Progress::EventMissions(session)};
    });

    server.On<Api::MissionToastRequest>([](Session &session, const Api::MissionToastRequest &) {
        auto &player = session.Player;
        Progress::PrepareMissions(session);
        Progress::Review(session);
        AnnounceAnniversaries(session);
        // A new batch starts when more than 300 seconds have passed since the last one grew. With
        // `announced_at` at 1000, a request at 1300 still gets the old batch and one at 1301
        // starts empty.
        if (!player.announced || session.Now - player.announced_at > AnswersGetLostWithin) player.announced = {{}, {}, {}};
        auto &all = *player.announced;
        const auto before = all.tbl_mission.size() + all.tbl_mission_event.size() + all.toast.size();
        Append(all.tbl_mission, Announce(player.missions));
        Append(all.tbl_mission_event, Announce(player.event_missions));
        Append(all.toast, player.toasts);
        player.toasts.clear();
        // The time moves only when something was added. Otherwise a phone that keeps asking would
        // keep the old batch alive without end.
        if (all.tbl_mission.size() + all.tbl_mission_event.size() + all.toast.size() > before) player.announced_at = int32_t(session.Now);
        return Api::MissionToastResponseData{Present(all.tbl_mission), Present(all.tbl_mission_event), Present(all.toast)};
    });
}

} // namespace Sandbox
