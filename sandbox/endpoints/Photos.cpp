// Pictures, sharing, and the services that can be linked.
#include "records/endpoints/Photos.h"
#include "records/endpoints/Settings.h"
#include "sandbox/Progress.h"
#include "sandbox/endpoints/Endpoints.h"

#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;

// Passed to `GivePresent` as the reward, the same for both kinds of share.
static constexpr int ShareReward = 7;

// Once a game day for each kind of share.
static Array<Api::DefinitionPresentbox> RewardShare(Session &session, int32_t &lastDay)
{
    // `lastDay` refers to a field of the player, one for each kind of share, so sharing a picture
    // and inviting a friend on one day give a present each. A second share of the same kind
    // returns an empty list, which is no error.
    auto presents = Array<Api::DefinitionPresentbox>::Empty();
    if (lastDay == session.Today()) return presents;
    lastDay = session.Today();
    const auto &present = Progress::GivePresent(session, ShareReward, Remark::Share);
    presents.push_back({present.id, present.period, true, present.mst_reward_id, false, present.created_at});
    return presents;
}

// Serves requests that do no more than report that something was done. `what` is captured by
// value, because the handler is called long after this function has returned.
template<class Request> static void AddReport(Server &server, const QString &what)
{
    server.On<Request>([what](Session &session, const Request &) {
        // Reported before the trophies and unlocks are read, so that what it brings is in the same
        // answer.
        Progress::Did(session, what);
        return typename Request::Data{Progress::Trophies(session), Progress::Unlocks(session)};
    });
}

void AddPhotos(Server &server)
{
    AddReport<Api::PictureArShootRequest>(server, u"photo"_s);
    AddReport<Api::PictureSaveRequest>(server, u"picture_save"_s);

    server.On<Api::PictureCombineListRequest>([](Session &session, const Api::PictureCombineListRequest &) {
        auto &boyfriend = session.Active();
        Api::PictureCombineListResponseData data{data.ar_material.Empty()};
        for (const auto &material : session.Master.mst_ar_materials) {
            // Both have to hold: the material is opened for the active boyfriend and belongs to
            // him.
            if (Progress::Opens(session, boyfriend, material.mst_unlock_id) && material.mst_boyfriend_id == boyfriend.mst_boyfriend_id)
                data.ar_material.push_back(material.id);
        }
        return data;
    });

    server.On<Api::PictureShareRequest>([](Session &session, const Api::PictureShareRequest &) {
        // The present is limited to one a day, but every share is reported to `Progress` below.
        const auto presents = RewardShare(session, session.Player.picture_share_day);
        Progress::Did(session, u"twitter"_s);
        return Api::PictureShareResponseData{presents, Progress::Trophies(session), Progress::Unlocks(session)};
    });

    // The mission for sharing leads here as well.
    server.On<Api::FriendShareRequest>([](Session &session, const Api::FriendShareRequest &) {
        const auto presents = RewardShare(session, session.Player.friend_share_day);
        Progress::Did(session, u"twitter"_s);
        return Api::FriendShareResponseData{presents, Progress::Trophies(session), Progress::Unlocks(session)};
    });

    server.On<Api::ApilinkagCalendarRequest>([](Session &session, const Api::ApilinkagCalendarRequest &request) {
        // One sign-in serves both boyfriends.
        const auto &all = session.Player.boyfriends;
        // A date other than 0 on any boyfriend means that she has signed in. Unlinking one leaves
        // the other's date, so he still counts; with both at 0 she has to sign in again.
        const bool isSignedIn = std::any_of(all.begin(), all.end(), [](auto &b) { return b.cal_last_fetched_date != 0; });
        const bool isOurs = request.auth_code.startsWith(u"stand-in-"_s); // from the page where she signs in
        // Linking needs a code from our own page, or no code at all if she is signed in already.
        // Any other code is refused, even when she is signed in. Unlinking is never refused.
        if (request.is_cooperation_on && !isOurs && !(request.auth_code.isEmpty() && isSignedIn))
            throw Refusal{u"20003"_s, u"カレンダーと連携できませんでした。"_s};
        // The date doubles as the switch: now means linked, 0 means not. Only the active boyfriend
        // is changed.
        session.Active().cal_last_fetched_date = request.is_cooperation_on ? int32_t(session.Now) : 0;
        return Api::ApilinkagCalendarResponseData{Progress::Trophies(session), Progress::Unlocks(session)};
    });

    server.On<Api::ApilinkagWeatherRequest>([](Session &session, const Api::ApilinkagWeatherRequest &request) {
        // The weather needs the area of her home, so it cannot be turned on without one; turning
        // it off works regardless.
        if (request.is_cooperation_on && session.Player.city_code.isEmpty())
            throw Refusal{u"20030"_s, u"自宅エリアが登録されていません。"_s};
        session.Active().weather_cap_flag = request.is_cooperation_on;
        return Api::ApilinkagWeatherResponseData{Progress::Trophies(session), Progress::Unlocks(session)};
    });
}

} // namespace Sandbox
