// The home screen, the daily bonus, the tutorial and the dark mode.
#include "records/endpoints/Home.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/StoreRules.h"
#include "records/endpoints/Boyfriend.h"
#include "sandbox/Account.h"
#include "sandbox/Anniversaries.h"
#include "sandbox/Progress.h"
#include "sandbox/chat/Hours.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

#include <QFile>
#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;

// The stored flag stays as it is while `NeedsHim` holds and only the answer hides it. So the dark
// look returns by itself afterwards, unless it was switched off in between.
static bool ShowsDark(const Session &session, const BoyfriendState &b) { return b.is_yami_mode && !NeedsHim(session, b); }

// Turns the state of one boyfriend into the row that the phone gets, for the active one and the
// passive ones alike. A zero `couple_at` means that they are still friends.
Api::DefinitionBoyfriend Shown(Session &session, BoyfriendState &boyfriend)
{
    // The result is dropped: the call is made for what it does to his state. It has to run before
    // `chat_sendable_count` and `recovery_last_datetime` are copied below, or the phone would get
    // old values.
    Sendable(session, boyfriend);
    Api::DefinitionBoyfriend shown;
    shown.description = u""_s;
    shown.mst_boyfriend_id = boyfriend.mst_boyfriend_id;
    shown.is_active = boyfriend.mst_boyfriend_id == session.Player.mst_boyfriend_id;
    shown.status = boyfriend.couple_at ? u"couple"_s : u"friend"_s;
    shown.possessive_level = boyfriend.possessive_level;
    shown.favor_level = boyfriend.favor_level;
    shown.chat_sendable_count = boyfriend.chat_sendable_count;
    shown.recovery_last_datetime = boyfriend.recovery_last_datetime;
    shown.mst_yami_mode_effect_id = boyfriend.mst_yami_mode_effect_id;
    shown.yami_mode_expire_at = boyfriend.yami_mode_expire_at;
    shown.is_yami_mode = ShowsDark(session, boyfriend);
    return shown;
}

// Reduces the news page to a checksum of its bytes, so that an edit of the page shows as another
// number. `Home` compares it with `known_news`, which is stored when she reports the page "info"
// as opened. A page that cannot be opened counts as 0.
int32_t NewsNow(const Session &session)
{
    QFile page(session.Host.Content + u"/server/web/news/list.html"_s);
    return page.open(QFile::ReadOnly) ? qChecksum(page.readAll()) : 0;
}

Array<Api::DefinitionBoyfriendList> ListOfBoyfriends(const Session &session)
{
    auto list = Array<Api::DefinitionBoyfriendList>::Empty();
    // The second value of a row is its place counted from 1. It is taken from the size before the
    // row is added, so the first row gets 0 + 1 = 1.
    for (const auto &b : session.Player.boyfriends)
        list.push_back(
            {b.mst_boyfriend_id, int32_t(list.size()) + 1, b.mst_yami_mode_effect_id, b.yami_mode_expire_at, ShowsDark(session, b)});
    return list;
}

// The banner of the season, and the page that tells of it.
static Api::DefinitionCampaign Campaign(const Session &session)
{
    // The first row that fits wins, so a narrow season has to stand before the last row, which
    // covers 101 to 1231 and thereby the whole year. A season across New Year needs two rows,
    // since `from` must not exceed `to`.
    static constexpr struct {
        int from, to; // month and day
        const char *picture, *page;
    } seasons[] = {{701, 831, "02", "summer"}, {1210, 1224, "05", "birthday"}, {101, 1231, "04", "welcome"}};
    const QDate today = Drov::JapanTime::Date(session.Now);
    const int date = today.month() * 100 + today.day();
    // 15 July gives 715 and takes the first row; 1 September gives 901, misses the first two and
    // falls to the last. Only because that one fits each date may the result of `find_if` be
    // dereferenced unchecked.
    const auto &season = *std::find_if(std::begin(seasons), std::end(seasons), [&](auto &s) { return s.from <= date && date <= s.to; });
    return {u"%1/content/Assets/2D_Data/2DAASAssets/2DBannerImages/home_banner_%2.png"_s.arg(session.Host.Url,
                                                                                             QLatin1StringView(season.picture)),
            session.Host.Url + u"/s/mivu/news/"_s + QLatin1StringView(season.page)};
}

// Those who are not beside her write on a feast, too. What they have for her on a birthday she could only take from them today,
// so they send it.
static void RememberFeasts(Session &session)
{
    for (auto &boyfriend : session.Player.boyfriends) {
        if (boyfriend.mst_boyfriend_id == session.Player.mst_boyfriend_id || !Boyfriend::OwesFeast(session, boyfriend)) continue;
        session.Host.Rooms->Meet(session, boyfriend.mst_boyfriend_id);
        for (const auto &day : Anniversaries(session, boyfriend)) {
            // Only birthdays that fall on today are sent. `claim` is the key that the memories
            // screen checks too, so a present sent from here cannot be claimed there a second
            // time.
            if (!day.isBirthday || !day.isToday || Has(boyfriend.claimed_anniversaries, day.claim)) continue;
            boyfriend.claimed_anniversaries.push_back(day.claim);
            Progress::GivePresent(session, day.row->mst_reward_id, Remark::Anniversary);
        }
    }
}

// Answers the home screen, but changes state first: missions are prepared, the active boyfriend is
// met and the feasts of the others are remembered. The counting comes after that, so a birthday
// present given by this very request is already among `now_presents`.
static Api::HomeResponseData Home(Session &session, const Api::HomeRequest &)
{
    auto &player = session.Player;
    auto &active = session.Active();
    Progress::PrepareMissions(session);
    session.Host.Rooms->Meet(session, active.mst_boyfriend_id);
    RememberFeasts(session);
    Api::HomeResponseData data;
    data.user = Api::HomeResponseDataUser{player.free_love, player.love, player.ring, player.chain, session.Status(), 0};
    data.boyfriend = Shown(session, active);
    // Counted from the day that her memories show, too.
    const QDate since = Drov::JapanTime::Date(active.couple_at ? active.couple_at : active.met_at);
    // The first day counts as day 1: met on 3 May and asked on 5 May gives 2 + 1 = 3. Both ends
    // are dates in Japan, so the number changes at midnight there and not after 24 hours. `max`
    // keeps a start in the future from giving 0 or less.
    data.relation_count = std::max(1, int32_t(since.daysTo(Drov::JapanTime::Date(session.Now))) + 1);
    data.boyfriends_passive = data.boyfriends_passive.Empty();
    for (auto &boyfriend : player.boyfriends) {
        // Unread messages are added up over all boyfriends, the active one included; only the
        // passive list leaves him out.
        data.new_messages += session.Host.Rooms->Unread(session, boyfriend.mst_boyfriend_id);
        if (boyfriend.mst_boyfriend_id != player.mst_boyfriend_id) data.boyfriends_passive.push_back(Shown(session, boyfriend));
    }
    data.boyfriend_list = ListOfBoyfriends(session);
    for (const auto &present : player.presents) {
        // Received presents stay in `player.presents` as history, so they have to be skipped here,
        // as do those that have run out.
        if (present.received_date || present.period < session.Now) continue;
        ++data.now_presents;
        // Adds 1 for a present that she has not yet seen in the box; listing the box clears
        // `is_new`.
        data.new_presents += present.is_new;
    }
    data.campaigns = {Campaign(session)};
    data.is_pet_camera_unlock = Progress::Opens(session, active, CameraUnlock(session));
    data.new_stories = NewStories(session);
    data.is_shops_new = HasNewGoods(session);
    data.new_information = player.known_news != NewsNow(session);
    player.home_at = int32_t(session.Now);
    // The two badge counters are only read here. The mission list sets them back to 0, so the
    // badges stay until she opens it.
    data.daily_mission_newbadge_count = player.new_missions;
    // The event counter may exceed what the list can show, so it is capped: 5 new with 3 listed
    // gives 3.
    data.event_mission_newbadge_count = std::min(player.new_event_missions, int32_t(Progress::EventMissions(session).size()));
    return data;
}

// Its dialog would open under the tutorial, so nothing is given before that is done.
static bool IsTutorialDone(const PlayerState &player)
{
    // The steps asked for are those of the current boyfriend. Each of them has to be in
    // `tutorial_steps`; the order and further steps there do not matter.
    const auto &steps = Drov::Him::Of(player.mst_boyfriend_id).FirstSteps;
    return std::all_of(steps.begin(), steps.end(), [&](auto step) {
        return std::find(player.tutorial_steps.begin(), player.tutorial_steps.end(), int32_t(step)) != player.tutorial_steps.end();
    });
}

static Api::LoginbonusResponseData LoginBonus(Session &session, const Api::LoginbonusRequest &)
{
    auto &player = session.Player;
    Api::LoginbonusResponseData data;
    // The lists are set up before the checks, since an early return hands out `data` with nothing
    // in them.
    data.granted_item = data.granted_item.Empty();
    data.bonus_history = data.bonus_history.Empty();
    data.anniversary = data.anniversary.Empty();
    data.unlocks = Progress::Unlocks(session);
    if (!IsTutorialDone(player)) return data;
    // Given once and told all day: the first answer may have got lost, and the phone shows it once.
    if (player.bonus_day == session.Today()) return player.bonus.value_or(data);
    // Set only once the tutorial is done: a request before that leaves the day open, and the bonus
    // can still be had later on the same day.
    player.bonus_day = session.Today();
    for (const auto &bonus : session.Master.mst_login_bonuses) {
        const auto days = session.Master.mst_login_bonus_details.All(&Drov::Mst_login_bonus_details::mst_login_bonus_id, bonus.id);
        // A bonus without days has to be skipped here, because the number of its days is the
        // divisor below.
        if (days.empty() || !Drov::JapanTime::IsWithin(bonus.start_at, bonus.end_at, session.Now)) continue;
        auto state = std::find_if(player.bonuses.begin(), player.bonuses.end(), [&](auto &b) { return b.mst_login_bonus_id == bonus.id; });
        if (state == player.bonuses.end()) {
            player.bonuses.push_back({bonus.id, 0, session.Today()});
            // Adding may move the array's storage, so the iterator is taken anew from the end.
            state = player.bonuses.end() - 1;
        }
        // `state->days` counts the bonuses she has got, not the days on the calendar, so a missed
        // day skips nothing. With 7 days in the table and 9 received, `loop` is 1 and `order` is
        // 2: the third day of the second round.
        const int length = int(days.size()), loop = state->days / length, order = state->days % length;
        // A bonus that does not repeat ends after its first round: at 7 of 7 days `loop` becomes
        // 1. `days` is then no longer raised.
        if (loop && !bonus.is_loop) continue;
        // Raised only after `loop` and `order` were worked out, since they count from 0 and mean
        // today's bonus.
        ++state->days;
        const int reward = days[size_t(order)]->mst_reward_id;
        Progress::GivePresent(session, reward, Remark::LoginBonus);
        for (const auto &line : Drov::ItemRules::Lines(session.Master, reward))
            data.granted_item.push_back({line.item->id, line.detail->number});
        auto &history = data.bonus_history.emplace_back();
        // Lists the current round up to and including today: `order` 2 gives three rows, numbered
        // 1 to 3. The third value is the number of days since she began this bonus, the same in
        // every row.
        for (int day = 0; day <= order; ++day)
            history.push_back({bonus.id, days[size_t(day)]->id, session.Today() - state->began_at, loop, day + 1});
    }
    // Kept whole, so that a further request on this day gets the same answer without another
    // present.
    player.bonus = data;
    return data;
}

// Buying starts a timed effect and turns it on at once, switching hides or shows it while the time
// lasts, and syncing clears it when the time is over. The time runs on while the mode is switched
// off.
static void AddYamiMode(Server &server)
{
    static const Refusal StaysAsHeIs{u"20005"_s,
                                     u"彼は、いつものままで、そばにいたいみたいです。\n時間をおいて、また試してみてください。"_s};
    server.On<Api::YamimodeBuyRequest>([](Session &session, const Api::YamimodeBuyRequest &request) {
        const auto *effect = session.Master.mst_yami_mode_effects.Find(request.mst_yami_mode_effect_id);
        if (!effect) throw Refusal{u"20003"_s, u"その効果はありません。"_s};
        // He is found through the effect and need not be the active boyfriend, whereas switching
        // and syncing work on the active one.
        auto &boyfriend = session.Owned(effect->mst_boyfriend_id);
        if (boyfriend.yami_mode_expire_at > session.Now) throw Refusal{u"20004"_s, u"まだ効果が続いています。"_s};
        if (NeedsHim(session, boyfriend)) throw StaysAsHeIs;
        // Each check above comes before the payment, so a refused purchase costs nothing.
        Pay(session.Player.love, effect->price);
        session.Player.purchases.push_back({u"yami"_s, effect->id, 1, int32_t(session.Now)});
        boyfriend.mst_yami_mode_effect_id = effect->id;
        // `effect_count` is in hours: 24 gives 24 * 3600 = 86400 seconds from now.
        boyfriend.yami_mode_expire_at = int32_t(session.Now) + effect->effect_count * 3600;
        boyfriend.is_yami_mode = true;
        Progress::Did(session, u"yami_mode"_s);
        return Api::YamimodeBuyResponseData{Shown(session, boyfriend)};
    });

    server.On<Api::YamimodeSwitchRequest>([](Session &session, const Api::YamimodeSwitchRequest &request) {
        auto &boyfriend = session.Active();
        // Both conditions apply to switching on only; switching off goes through even when the
        // time is over.
        if (request.is_yami_mode && boyfriend.yami_mode_expire_at <= session.Now) throw Refusal{u"20003"_s, u"効果が終了しています。"_s};
        if (request.is_yami_mode && NeedsHim(session, boyfriend)) throw StaysAsHeIs;
        boyfriend.is_yami_mode = request.is_yami_mode;
        return Api::YamimodeSwitchResponseData{Shown(session, boyfriend)};
    });

    server.On<Api::YamimodeSyncexpireRequest>([](Session &session, const Api::YamimodeSyncexpireRequest &) {
        auto &boyfriend = session.Active();
        // The game asks when the time lies before its own now, which may be a second ahead of ours.
        if (boyfriend.mst_yami_mode_effect_id && boyfriend.yami_mode_expire_at <= session.Now + 2) {
            // The end time and the id go back to 0 together. Without an id the condition above
            // fails, so asking again changes nothing.
            boyfriend.mst_yami_mode_effect_id = boyfriend.yami_mode_expire_at = 0;
            boyfriend.is_yami_mode = false;
        }
        return Api::YamimodeSyncexpireResponseData{Shown(session, boyfriend)};
    });
}

void AddHome(Server &server)
{
    server.On<Api::HomeRequest>(Home);
    server.On<Api::LoginbonusRequest>(LoginBonus);

    server.On<Api::HomeSetupRequest>([](Session &session, const Api::HomeSetupRequest &) {
        return Api::HomeSetupResponseData{Progress::Trophies(session), Progress::Unlocks(session)};
    });

    server.On<Api::TutorialUpdateRequest>([](Session &session, const Api::TutorialUpdateRequest &request) {
        auto &steps = session.Player.tutorial_steps;
        // A number without a name in the enum is no step. Refusing it keeps `tutorial_steps` to
        // known values.
        if (Drov::Enums::Name(Drov::Enums::TutorialStep(request.step)).isEmpty())
            throw Refusal{u"20003"_s, u"そのステップはありません。"_s};
        // A step reported twice is stored once, and the answer is the same both times.
        if (std::find(steps.begin(), steps.end(), request.step) == steps.end()) steps.push_back(request.step);
        return Api::TutorialUpdateResponseData{steps, Progress::Trophies(session), Progress::Unlocks(session)};
    });

    AddYamiMode(server);
}

} // namespace Sandbox
