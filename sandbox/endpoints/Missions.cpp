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
    auto announced = Array<Mission>::Empty();
    for (Mission &mission : missions) {
        if (!mission.achieve_check || mission.toast_check) continue;
        mission.toast_check = 1;
        announced.push_back(mission);
    }
    return announced;
}

template<class T> static Array<T> Present(const Array<T> &rows) { return rows.Rows(); }

void AddMissions(Server &server)
{
    server.On<Api::MissionListRequest>([](Session &session, const Api::MissionListRequest &) {
        auto &player = session.Player;
        Progress::PrepareMissions(session);
        return Api::MissionListResponseData{Present(player.missions), Progress::EventMissions(session),
                                            std::exchange(player.new_missions, 0), std::exchange(player.new_event_missions, 0)};
    });

    server.On<Api::MissionProgressInfoRequest>([](Session &session, const Api::MissionProgressInfoRequest &request) {
        // Pages that she may have opened. Everything else is counted where it happens.
        static const QStringList pages{u"info"_s,   u"boyfriend"_s, u"otheralbum"_s,   u"petcamera"_s,  u"anniversary"_s,
                                       u"secret"_s, u"trophy"_s,    u"messagealbum"_s, u"videoalbum"_s, u"stillalbum"_s};
        if (request.mission_type == "info"_L1) session.Player.known_news = NewsNow(session);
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
        Api::MissionToastResponseData data{Announce(player.missions), Announce(player.event_missions), Present(player.toasts)};
        player.toasts.clear();
        return data;
    });
}

} // namespace Sandbox
