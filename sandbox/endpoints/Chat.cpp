// The chat's history. What is said now goes over its socket.
#include "records/endpoints/Chat.h"
#include "sandbox/Account.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

#include <limits>

namespace Sandbox {
using namespace Qt::StringLiterals;

static constexpr int NewestMessages = 500, OlderMessages = 100;
static constexpr qint64 Ever = std::numeric_limits<qint64>::max();

static Api::ChatInfoResponseData Info(Session &session, const Api::ChatInfoRequest &)
{
    auto &player = session.Player;
    Api::ChatInfoResponseData data;
    data.timeline_infos = data.timeline_infos.Empty();
    for (const auto &boyfriend : player.boyfriends) {
        const int id = boyfriend.mst_boyfriend_id;
        const auto last = session.Host.Rooms->Messages(session, id, 0, Ever, 1);
        auto &room = data.timeline_infos.emplace_back(
            Api::DefinitionTimelineInfo{id, boyfriend.room_id, session.Host.Rooms->Unread(session, id), {}});
        if (!last.empty()) room.last_message = last[0];
    }
    data.boyfriend_list = ListOfBoyfriends(session);
    data.chat_count_recovery_list = {{1, player.ad_recoveries, player.ad_recoveries_reset}};
    return data;
}

void AddChat(Server &server)
{
    server.On<Api::ChatInfoRequest>(Info);

    server.On<Api::ChatListRequest>([](Session &session, const Api::ChatListRequest &request) {
        session.Owned(request.mst_boyfriend_id);
        session.Host.Rooms->ReadTexts(session, request.mst_boyfriend_id);
        return Api::ChatListResponseData{
            session.Host.Rooms->Messages(session, request.mst_boyfriend_id, request.recent_created_at, Ever,
                                         request.recent_created_at ? std::numeric_limits<int>::max() : NewestMessages)};
    });

    server.On<Api::ChatPastRequest>([](Session &session, const Api::ChatPastRequest &request) {
        session.Owned(request.mst_boyfriend_id);
        const qint64 before = request.created_at ? request.created_at : Ever;
        return Api::ChatPastResponseData{session.Host.Rooms->Messages(session, request.mst_boyfriend_id, 0, before, OlderMessages)};
    });

    server.On<Api::ChatRefreshCheckRequest>([](Session &session, const Api::ChatRefreshCheckRequest &) {
        const bool isOld = !session.Store.Get(Rooms::ChatRefresh).isEmpty();
        if (isOld) session.Store.Set(Rooms::ChatRefresh, {});
        return Api::ChatRefreshCheckResponseData{std::exchange(session.Host.DemandsChatRefresh, false) || isOld};
    });
}

} // namespace Sandbox
