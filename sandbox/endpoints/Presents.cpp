// What she gives him, the stamps, and what can be opened in the chat.
#include "common/GlobalVariables.h"
#include "masterdata/rules/ChatRules.h"
#include "masterdata/rules/JapanTime.h"
#include "records/endpoints/Boyfriend.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Home.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;

static void AddGiving(Server &server)
{
    server.On<Api::BoyfriendPresentListRequest>([](Session &session, const Api::BoyfriendPresentListRequest &) {
        Api::BoyfriendPresentListResponseData data{data.boyfriend_presents.Empty()};
        for (const auto &owned : session.Player.items) {
            const auto *item = session.Master.mst_items.Find(owned.mst_item_id);
            // An item with none left may still have its entry, so the number is checked as well as
            // the type.
            if (item && owned.number > 0 && GlobalVariables::PresentItemTypes.contains(item->type))
                data.boyfriend_presents.push_back(owned);
        }
        return data;
    });

    server.On<Api::BoyfriendPresentSendRequest>([](Session &session, const Api::BoyfriendPresentSendRequest &request) {
        auto &boyfriend = session.Owned(request.mst_boyfriend_id);
        const auto *item = session.Master.mst_items.Find(request.mst_item_id);
        if (!item || !GlobalVariables::PresentItemTypes.contains(item->type)) throw Refusal{u"20003"_s, u"贈れないアイテムです。"_s};
        // Taken from her first, so that a failure here leaves his favor and her progress
        // untouched.
        Progress::Use(session, item->id);
        Progress::Like(session, boyfriend, item->add_favor_level);
        Progress::Did(session, u"item %1"_s.arg(item->id)); // it may stand in his room from now on
        Progress::Did(session, u"itemuse"_s);
        Boyfriend::Receive(boyfriend, item->item_name);
        // Some pairs of boyfriend and item have a line of their own in the master data. It has to
        // fit both, as the same item may be thanked for differently.
        const auto *thanks = session.Master.mst_boyfriend_presents.First(
            [&](auto &row) { return row.mst_boyfriend_id == boyfriend.mst_boyfriend_id && row.mst_item_id == item->id; });
        // The prepared line is said right away. Without one, a comment made for this item is
        // handed to `Promise` instead.
        if (thanks)
            session.Host.Rooms->Say(session, boyfriend.mst_boyfriend_id, {thanks->cap_content});
        else
            session.Host.Rooms->Promise(session, boyfriend.mst_boyfriend_id,
                                        Boyfriend::Comment(session, boyfriend, u"present"_s, item->item_name));
        return Api::BoyfriendPresentSendResponseData{
            Api::BoyfriendPresentSendResponseDataUser{boyfriend.favor_level, boyfriend.possessive_level}};
    });
}

static void AddStamps(Server &server)
{
    server.On<Api::StampListRequest>(
        [](Session &session, const Api::StampListRequest &) { return Api::StampListResponseData{session.Player.stamp_groups.Rows()}; });

    server.On<Api::StampBuyRequest>([](Session &session, const Api::StampBuyRequest &request) {
        auto &player = session.Player;
        const auto *group = session.Master.mst_stamp_groups.Find(request.mst_stamp_group_id);
        // Refused before anything is paid, and so is a group that she already has. The order of
        // these checks and `Pay` keeps her from being charged for nothing.
        if (!group || !Drov::ChatRules::IsForSale(*group)) throw Refusal{u"20003"_s, u"購入できないスタンプです。"_s};
        if (std::find(player.stamp_groups.begin(), player.stamp_groups.end(), group->id) != player.stamp_groups.end())
            throw Refusal{u"20004"_s, u"もう持っています。"_s};
        Pay(player.love, group->price);
        player.stamp_groups.push_back(group->id);
        return Api::StampBuyResponseData{Api::DefinitionStamp{group->id}, Api::StampBuyResponseDataUser{player.love}};
    });
}

// Gives the active boyfriend more messages that can be sent, either for an ad, limited by day, or
// for love. The bonus is added to what `Sendable` returns at this moment, not to the stored count,
// so messages that have come back in the meantime are not lost.
static Api::ChatRecoveryResponseData Recover(Session &session, const Api::ChatRecoveryRequest &request)
{
    auto &player = session.Player;
    auto &boyfriend = session.Active();
    const auto *recovery = session.Master.mst_chat_count_recoveries.Find(request.mst_chat_count_recovery_id);
    if (!recovery) throw Refusal{u"20003"_s, u"回復できません。"_s};
    if (recovery->id == Drov::ChatRules::RecoveryByAds) {
        // Works out today's use from the stored count and the time of its start, so a count from
        // an earlier day need not be cleared anywhere.
        const auto today =
            Drov::ChatRules::AdRecoveriesToday(session.Master, player.ad_recoveries, player.ad_recoveries_reset, session.Now);
        if (!today.CanStart()) throw Refusal{u"20005"_s, u"今日はもう回復できません。"_s};
        // Only the first ad of a day sets the time. With none used, the time becomes now and the
        // count 1; the next one makes the count 2 and leaves the time alone.
        if (!today.used) player.ad_recoveries_reset = int32_t(session.Now);
        // Written from `today.used` and not raised in place, otherwise yesterday's count would run
        // on.
        player.ad_recoveries = today.used + 1;
    } else {
        Pay(player.love, recovery->price);
    }
    // May go above the maximum; then nothing comes back by itself until it is spent.
    boyfriend.chat_sendable_count = Sendable(session, boyfriend) + recovery->recovery_chat_count;
    // Love is sent along in both cases, though the way by ads does not touch it.
    return {Api::ChatRecoveryResponseDataUser{player.love, boyfriend.chat_sendable_count, boyfriend.recovery_last_datetime},
            player.ad_recoveries, player.ad_recoveries_reset};
}

static void AddOpening(Server &server)
{
    // `Open` reports through `first` whether this was the first time. The message is returned each
    // time, but only the first playing counts for the mission.
    server.On<Api::ChatVoicePlayedRequest>([](Session &session, const Api::ChatVoicePlayedRequest &request) {
        bool first = false;
        const auto message = session.Host.Rooms->Open(session, request.mst_boyfriend_id, request.message_id, u"voice"_s, first);
        if (first) Progress::Did(session, u"voice"_s);
        return Api::ChatVoicePlayedResponseData{message};
    });

    server.On<Api::ChatCallReceiveRequest>([](Session &session, const Api::ChatCallReceiveRequest &request) {
        bool first = false;
        const auto message = session.Host.Rooms->Open(session, request.mst_boyfriend_id, request.message_id, u"video"_s, first);
        // A call stays in the album, also one that she missed: there it waits to be watched.
        const auto *film = session.Master.mst_memory_video_messages.First(&Drov::Mst_memory_video_messages::file_name, message.contents);
        auto &videos = session.Owned(request.mst_boyfriend_id).videos;
        // A call opened again must not add a second entry, so the album is searched by the film's
        // id first.
        if (film && std::none_of(videos.begin(), videos.end(), [&](auto &v) { return v.mst_memory_video_message_id == film->id; })) {
            // `is_watched` is not set here; that is left to `Watched` when she plays it from the
            // album.
            Api::DefinitionMemoryVideoMessage video;
            video.mst_boyfriend_id = film->mst_boyfriend_id;
            video.mst_memory_video_message_id = film->id;
            videos.push_back(video);
        }
        return Api::ChatCallReceiveResponseData{message};
    });

    server.On<Api::ChatGiftRequest>([](Session &session, const Api::ChatGiftRequest &request) {
        bool first = false;
        const auto message = session.Host.Rooms->Open(session, request.mst_boyfriend_id, request.message_id, u"gift"_s, first);
        // Unlike a voice message or a call, a gift opens once: a repeated request is refused
        // before anything is handed out.
        if (!first) throw Refusal{u"20004"_s, u"もう開けました。"_s};
        Api::ChatGiftResponseData data{message, data.items.Empty()};
        auto &boxes = session.Owned(request.mst_boyfriend_id).gifts;
        // The box belongs to the message by its `message_no`. If none is stored, the answer has
        // the message and no items.
        const auto box = std::find_if(boxes.begin(), boxes.end(), [&](auto &b) { return b.message_no == message.message_no; });
        if (box == boxes.end()) return data;
        // The assignment gives back `data.items`, so the loop runs over the answer's own list and
        // not over the box, which is erased afterwards.
        for (const auto &item : data.items = box->items) {
            // With a substitute, that item and its number go straight to her items; otherwise the
            // gift arrives as a present in her box.
            if (item.substitute_item)
                Progress::AddItem(session, item.substitute_item->mst_item_id, item.substitute_item->number);
            else
                Progress::GivePresent(session, item.mst_item_id, Remark::Gift);
        }
        // Erased only after everything was given, since `box` would not be valid any more.
        boxes.erase(box);
        return data;
    });

    // The message leads to the one who wrote it. Its id begins with hers and his.
    server.On<Api::PushUnsealedRequest>([](Session &session, const Api::PushUnsealedRequest &request) {
        // For example "12-3-45": 12 has to be her own id and 3 is his, which `Owned` looks up. The
        // third part is not read, but an id without exactly three parts is refused.
        const QStringList parts = request.message_id.split(u'-');
        if (parts.size() != 3 || parts[0].toInt() != session.Player.id) throw Refusal{u"20003"_s, u"メッセージが見つかりません。"_s};
        return Api::PushUnsealedResponseData{true, Shown(session, session.Owned(parts[1].toInt())), ListOfBoyfriends(session)};
    });
}

void AddPresents(Server &server)
{
    AddGiving(server);
    AddStamps(server);
    server.On<Api::ChatRecoveryRequest>(Recover);
    AddOpening(server);
}

} // namespace Sandbox
