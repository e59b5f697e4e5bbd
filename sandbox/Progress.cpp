/*
 * Keeps what a player has achieved and owns: counts of deeds, missions, unlocks, trophies,
 * secrets, presents and items. Did is the entry for a deed: it counts it for the current
 * boyfriend, renews the missions, advances those that match and lets Review hand out what has
 * opened. Unlock conditions are judged by Holds from those counts and the player's state. A
 * finished mission leaves a present, while Receive adds the items of a reward to the player.
 */
#include "sandbox/Progress.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/StoryRules.h"

#include <QFile>
#include <algorithm>
#include <random>

namespace Sandbox::Progress {
using namespace Qt::StringLiterals;
using Drov::JapanTime::IsWithin;

static constexpr int PresentDays = 30;
static constexpr int PassSeconds = 24 * 3600;

// A deed that was never counted has no entry and gives 0.
int Times(const BoyfriendState &boyfriend, const QString &what)
{
    for (const Count &count : boyfriend.counts)
        if (count.what == what) return count.number;
    return 0;
}

static void AddTo(BoyfriendState &boyfriend, const QString &what, int times)
{
    for (Count &count : boyfriend.counts) {
        if (count.what != what) continue;
        count.number += times;
        return;
    }
    boyfriend.counts.push_back({what, times});
}

// Only on some days of the week, if the row names them.
static bool IsOn(const Drov::Mst_missions &mission, qint64 now)
{
    static constexpr char16_t names[] = u"月火水木金土日";
    // The day changes at six in the morning: 05:00 on a Tuesday less six hours is Monday 23:00, so
    // Monday's missions still run. dayOfWeek gives 1 for Monday, hence the index less one.
    const int day = Drov::JapanTime::Date(now - 6 * 3600).dayOfWeek();
    return IsWithin(mission.start_at, mission.end_at, now) &&
           (mission.day_of_the_week.isEmpty() || mission.day_of_the_week.contains(QChar(names[day - 1])));
}

static bool IsOn(const Session &session, int missionId)
{
    const auto *mission = session.Master.mst_missions.Find(missionId);
    // A mission whose row is gone from the master data counts as not running.
    return mission && IsOn(*mission, session.Now);
}

// Serves daily and event missions alike. One that is achieved, not running today or of another
// type is passed over.
template<class Mission> static void Advance(Session &session, Array<Mission> &missions, const QString &what, int times, Remark remark)
{
    for (Mission &mission : missions) {
        const auto *detail = session.Master.mst_mission_details.Find(mission.mst_mission_detail_id);
        if (!detail || detail->mission_type != what || mission.achieve_check || !IsOn(session, mission.mst_mission_id)) continue;
        // Stops at the goal: with 2 of 3 done, 5 more give 3. The mission is then marked as
        // achieved, which keeps later deeds from giving its present again.
        mission.mission_count = std::min(mission.mission_count + times, detail->mission_achieve_count);
        if (mission.mission_count < detail->mission_achieve_count) continue;
        mission.achieve_check = 1;
        mission.achieve_at = int32_t(session.Now);
        auto &present = GivePresent(session, detail->mst_reward_id, remark);
        present.mst_mission_detail_id = detail->id;
        // Compiled only for the kind of mission that has a date; the other leaves the present's
        // date alone.
        if constexpr (requires { mission.mission_date; }) present.mission_date = mission.mission_date;
    }
}

void Did(Session &session, const QString &what, int times)
{
    if (auto *boyfriend = session.Player.Boyfriend(session.Player.mst_boyfriend_id)) AddTo(*boyfriend, what, times);
    // Must come before the missions advance: the first deed of a new day then counts for that
    // day's missions, not for those of the day before.
    PrepareMissions(session);
    // A story counts for the missions by its kind alone.
    const QString kind = what.section(u' ', 0, 0).remove(u'_');
    // The words after the first and the underscores are gone by now: "main_story 3 1" was counted
    // in full above, but advances missions of type "mainstory".
    Advance(session, session.Player.missions, kind, times, Remark::Mission);
    Advance(session, session.Player.event_missions, kind, times, Remark::EventMission);
    Review(session);
}

// Judges one unlock by its type. The types are tried in order: plain counts, stories, then those
// that look at the player or the boyfriend. Nothing is stored, so the answer always follows the
// current state.
bool Holds(Session &session, const BoyfriendState &boyfriend, const Drov::Mst_unlocks &unlock)
{
    static const QHash<QString, QString> counted{
        {u"chat_count"_s, u"vuro"_s},           {u"stamp_count"_s, u"stamp"_s},   {u"present_count"_s, u"itemuse"_s},
        {u"pet_food_count"_s, u"petitemuse"_s}, {u"photo_count"_s, u"photo"_s},   {u"voice_count"_s, u"voice"_s},
        {u"rain_visit"_s, u"rain_visit"_s},     {u"yami_mode"_s, u"yami_mode"_s},
    };
    const QString &type = unlock.type;
    // A missing or zero number in the row means once.
    const int from = std::max(unlock.n_value, 1);
    // What belongs to both of them counts, whoever was beside her.
    const auto happened = [&](const QString &what) {
        const auto &all = session.Player.boyfriends;
        return type == "cross_story"_L1 || type == "first_setting_profile_photo"_L1
                   ? std::any_of(all.begin(), all.end(), [&](auto &one) { return Times(one, what) > 0; })
                   : Times(boyfriend, what) > 0;
    };
    // The table leads from an unlock's type to the name its deed is counted under: "chat_count"
    // with 5 holds from the fifth "vuro" on.
    if (counted.contains(type)) return Times(boyfriend, counted[type]) >= from;
    // Builds the same text that Did must have been given for the story, such as "main_story 3 1";
    // a different spelling there would never open it.
    if (type.endsWith("_story"_L1)) return happened(u"%1 %2 %3"_s.arg(type).arg(unlock.n_value).arg(unlock.m_value));
    if (type == "login_days"_L1) return session.Player.login_days >= from;
    if (type == "favor_level"_L1) return boyfriend.favor_level >= from;
    if (type == "boyfriend_count"_L1) return int(session.Player.boyfriends.size()) >= from;
    if (type == "couple"_L1) return boyfriend.couple_at > 0;
    if (type == "item_get"_L1) {
        const auto *target = session.Master.mst_unlock_targets.First(
            [&](auto &row) { return row.mst_unlock_id == unlock.id && row.mst_boyfriend_id == boyfriend.mst_boyfriend_id; });
        // What is wanted depends on the boyfriend: without a target row for this one the unlock
        // stays closed. At least one of the item must be owned now, so one that has been used up
        // no longer counts.
        return target && std::any_of(session.Player.items.begin(), session.Player.items.end(), [&](auto &item) {
                   return item.mst_item_id == target->target.toInt() && item.number >= std::max(unlock.m_value, 1);
               });
    }
    return happened(type); // boyfriend_birthday, first_setting_profile_photo: once it has happened
}

// An id of 0 means no condition and is open. Any other id that has no row stays closed.
bool Opens(Session &session, const BoyfriendState &boyfriend, int unlockId)
{
    const auto *unlock = session.Master.mst_unlocks.Find(unlockId);
    return !unlockId || (unlock && Holds(session, boyfriend, *unlock));
}

Array<Api::DefinitionUnlock> Unlocks(Session &session)
{
    auto unlocks = Array<Api::DefinitionUnlock>::Empty();
    const auto *boyfriend = session.Player.Boyfriend(session.Player.mst_boyfriend_id);
    if (!boyfriend) return unlocks;
    for (const auto &row : session.Master.mst_unlocks) {
        const bool holds = Holds(session, *boyfriend, row);
        // Rows that do not hold are listed too, with false and 0.
        unlocks.push_back({row.id, boyfriend->mst_boyfriend_id, holds, holds ? 1 : 0});
    }
    return unlocks;
}

// Lists what Review has granted so far and checks no conditions itself.
Array<Api::DefinitionTrophy> Trophies(Session &session)
{
    auto trophies = Array<Api::DefinitionTrophy>::Empty();
    if (const auto *boyfriend = session.Player.Boyfriend(session.Player.mst_boyfriend_id))
        for (const auto &trophy : boyfriend->trophies)
            trophies.push_back({trophy.mst_trophy_id, boyfriend->mst_boyfriend_id, trophy.is_acquired});
    return trophies;
}

// Grants the current boyfriend the trophies and secrets whose unlock holds, with a toast for each
// new one. It may be called at any time, since what is known already is passed over. One pass is
// enough, because no condition in Holds depends on a trophy or secret.
void Review(Session &session)
{
    auto *boyfriend = session.Player.Boyfriend(session.Player.mst_boyfriend_id);
    if (!boyfriend) return;
    const int now = int(session.Now), id = boyfriend->mst_boyfriend_id;
    for (const auto &row : session.Master.mst_trophies) {
        const bool known =
            std::any_of(boyfriend->trophies.begin(), boyfriend->trophies.end(), [&](auto &t) { return t.mst_trophy_id == row.id; });
        if (known || !Opens(session, *boyfriend, row.mst_unlock_id)) continue;
        boyfriend->trophies.push_back({row.id, now, 0});
        session.Player.toasts.push_back({id, u"trophy"_s, row.id});
    }
    for (const auto &row : session.Master.mst_boyfriend_secrets) {
        const bool known =
            std::any_of(boyfriend->secrets.begin(), boyfriend->secrets.end(), [&](auto &s) { return s.mst_boyfriend_secret_id == row.id; });
        // Secrets belong to one boyfriend, so those of others are left out; trophy rows are tried
        // for whoever is current.
        if (known || row.mst_boyfriend_id != id || !Opens(session, *boyfriend, row.mst_unlock_id)) continue;
        boyfriend->secrets.push_back({row.id, now, 0});
        session.Player.toasts.push_back({id, u"secret"_s, row.id});
    }
}

// Missions of events that are over stay in the player's list and are only left out here.
Array<Api::DefinitionTblMissionEvent> EventMissions(const Session &session)
{
    auto missions = Array<Api::DefinitionTblMissionEvent>::Empty();
    for (const auto &mission : session.Player.event_missions)
        if (IsOn(session, mission.mst_mission_id)) missions.push_back(mission);
    return missions;
}

// The date alone is not enough: a story whose chapter file is not among the content cannot be read
// and must not be counted on.
bool HasBegun(const Session &session, const QString &startAt, const QString &chapter)
{
    const QString file = session.Host.Content + u"/server/Assets/Story_Data/AASMRChapters/MRChapters/%1.chapter.asset"_s.arg(chapter);
    return IsWithin(startAt, {}, session.Now) && QFile::exists(file);
}

// What she has read already does not count again: a mission to read comes only while there is enough that is new to her.
// That of a day is for the one she is with and for what can open today; an event leaves time for both of them.
static bool HasEnoughToRead(Session &session, const Drov::Mst_mission_details &detail, bool isToday)
{
    const bool main = detail.mission_type == "mainstory"_L1;
    // Missions that have nothing to do with reading always pass, as does a player without any
    // boyfriend yet.
    if ((!main && detail.mission_type != "substory"_L1) || session.Player.boyfriends.empty()) return true;
    const auto &stories = session.Tables->Stories();
    qsizetype count = 0;
    for (const auto &boyfriend : session.Player.boyfriends) {
        if (isToday && boyfriend.mst_boyfriend_id != session.Player.mst_boyfriend_id) continue;
        const auto isNew = [&](auto &row, const Array<int32_t> &read) {
            const auto *unlock = session.Master.mst_unlocks.Find(row.mst_unlock_id);
            // For a mission of the day, a story that waits for more login days than she has is out
            // of reach until tomorrow. Other closed stories still count.
            const bool isLater = isToday && unlock && unlock->type == "login_days"_L1 && !Holds(session, boyfriend, *unlock);
            return row.mst_boyfriend_id == boyfriend.mst_boyfriend_id && !Has(read, row.id) && !isLater &&
                   HasBegun(session, row.start_at, Drov::StoryRules::Chapter(row));
        };
        // Adds up over the boyfriends looked at: for an event that wants 3, two new stories of one
        // and one of the other are enough.
        count += main ? std::count_if(stories.mst_main_stories.begin(), stories.mst_main_stories.end(),
                                      [&](auto &row) { return isNew(row, boyfriend.read_main_stories); })
                      : std::count_if(stories.mst_sub_stories.begin(), stories.mst_sub_stories.end(), [&](auto &row) {
                            // Stories of these categories are not counted as reading for a side
                            // story mission.
                            static const QStringList others{u"gift"_s, u"cross"_s, u"yami"_s};
                            return !others.contains(row.event_category) && isNew(row, boyfriend.read_sub_stories);
                        });
    }
    return count >= detail.mission_achieve_count;
}

// Brings the lists of missions up to date and may be called as often as wanted. Event missions are
// looked for on each call, and one that is known is not added again; the daily ones are drawn once
// a day.
void PrepareMissions(Session &session)
{
    auto &player = session.Player;
    for (const auto &mission : session.Master.mst_missions) {
        if (mission.mission_category != "event"_L1 || !IsOn(mission, session.Now)) continue;
        for (const auto *detail : session.Master.mst_mission_details.All(&Drov::Mst_mission_details::mission_choice_category_id,
                                                                         mission.mission_choice_category_id)) {
            const bool known = std::any_of(player.event_missions.begin(), player.event_missions.end(),
                                           [&](auto &m) { return m.mst_mission_detail_id == detail->id; });
            if (known || !HasEnoughToRead(session, *detail, false)) continue;
            player.event_missions.push_back({mission.id, detail->id});
            ++player.new_event_missions;
        }
    }
    // From here on the code runs once for each day; what was left of the day before is thrown
    // away, finished or not.
    if (player.mission_day == session.Today()) return;
    player.mission_day = session.Today();
    player.missions.clear();
    player.new_missions = 0;
    // The seed comes from the day and the player, so the same pool gives the same draw again: day
    // 2 and player 3 give 15841.
    std::mt19937 random(uint32_t(player.mission_day * 7919 + player.id));
    for (const auto &mission : session.Master.mst_missions) {
        if (mission.mission_category != "daily"_L1 || !IsOn(mission, session.Now)) continue;
        auto pool = session.Master.mst_mission_details.All(&Drov::Mst_mission_details::mission_choice_category_id,
                                                           mission.mission_choice_category_id);
        // Has to happen before the draw, or a mission that cannot be finished would take the place
        // of one that can.
        std::erase_if(pool, [&](auto *detail) { return !HasEnoughToRead(session, *detail, true); });
        std::shuffle(pool.begin(), pool.end(), random);
        // A pool smaller than the wanted number is taken whole: 2 details for 3 places give 2
        // missions.
        pool.resize(std::min<size_t>(pool.size(), size_t(mission.mission_num)));
        for (const auto *detail : pool) {
            player.missions.push_back({player.mission_day, mission.id, detail->id});
            ++player.new_missions;
        }
    }
}

// The result refers to the stored present, so that the caller can fill in more, as Advance does.
// Use it before another present is added, which may move the stored ones.
PresentState &GivePresent(Session &session, int rewardId, Remark remark)
{
    int id = 1;
    // One more than the highest id in the list: 2 and 5 give 6, an empty list gives 1.
    for (const auto &present : session.Player.presents) id = std::max(id, present.id + 1);
    PresentState present{id, rewardId, int(remark)};
    present.created_at = int32_t(session.Now);
    present.period = int32_t(session.Now + PresentDays * 24 * 3600);
    return session.Player.presents.emplace_back(present);
}

// Where it goes depends on the item's type. Currencies are added to their balance and a
// subscription extends the pass, and neither shows up among the items. The rest is added to the
// owned row or gets a new one, even if the id has no master row.
void AddItem(Session &session, int itemId, int number)
{
    auto &player = session.Player;
    const auto *item = session.Master.mst_items.Find(itemId);
    const QHash<QString, int32_t *> balances{
        {u"love"_s, &player.love}, {u"free_love"_s, &player.free_love}, {u"ring"_s, &player.ring}, {u"chain"_s, &player.chain}};
    if (item && balances.contains(item->type)) {
        *balances[item->type] += number;
        return;
    }
    if (item && item->type == "subscription"_L1) { // begins at once; several follow one another
        player.pass_status = item->param1;
        // Starts from the later of now and the present end. At time 1000 without a pass, 2 of them
        // last until 173800; one more then adds 86400 seconds to that end.
        player.pass_until = int32_t(std::max<qint64>(player.pass_until, session.Now)) + number * PassSeconds;
        return;
    }
    // A stamp opens its group once and goes on to be stored as an item as well.
    if (item && item->type.endsWith("_stamp"_L1) && !Has(player.stamp_groups, item->param1)) player.stamp_groups.push_back(item->param1);
    for (auto &owned : player.items) {
        if (owned.mst_item_id != itemId) continue;
        owned.number += number;
        return;
    }
    player.items.push_back({itemId, number});
}

// Takes one and returns the row with the number that is left. The row stays even at 0, and such a
// row counts as not owned. If there is none to take, it throws before anything has changed.
Api::DefinitionItem Use(Session &session, int itemId)
{
    for (auto &owned : session.Player.items) {
        if (owned.mst_item_id != itemId || owned.number < 1) continue;
        --owned.number;
        return owned;
    }
    throw Refusal{u"20003"_s, u"アイテムを持っていません。"_s};
}

void Like(Session &session, BoyfriendState &boyfriend, int points)
{
    boyfriend.favor_level += points;
    const auto *row = session.Master.mst_boyfriends.Find(boyfriend.mst_boyfriend_id);
    // Only the step from 2 to 3 is made by favor; at other levels the points are added and the
    // level stays.
    if (row && boyfriend.possessive_level == 2 && boyfriend.favor_level >= row->possessive_level_3_favor_level)
        boyfriend.possessive_level = 3;
}

bool HasRoom(Session &session, int itemId, int number)
{
    using Drov::Enums::ItemType;
    const auto *item = session.Master.mst_items.Find(itemId);
    const ItemType group = item ? Drov::ItemRules::Group(item->type) : ItemType::None;
    const bool limited = group == ItemType::PresentForBoyFriend || group == ItemType::PetRelated; // `param1` means something else elsewhere
    // A limit of 0 means that there is none.
    if (!limited || !item->param1) return true;
    for (const auto &owned : session.Player.items)
        if (owned.mst_item_id == itemId) number += owned.number;
    // What is owned is added first: with 95 owned and a limit of 99, 4 more fit and 5 do not.
    return number <= item->param1;
}

bool Fits(Session &session, int rewardId)
{
    const auto lines = Drov::ItemRules::Lines(session.Master, rewardId);
    // One line without room is enough to refuse the whole reward; a reward without lines fits.
    return std::all_of(lines.begin(), lines.end(), [&](auto &line) { return HasRoom(session, line.item->id, line.detail->number); });
}

// Does not look at limits, so a caller that must keep to them has to ask Fits first.
void Receive(Session &session, int rewardId)
{
    for (const auto &line : Drov::ItemRules::Lines(session.Master, rewardId)) AddItem(session, line.item->id, line.detail->number);
}

} // namespace Sandbox::Progress
