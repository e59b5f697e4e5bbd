/*
 * Answers the memories screen: it lists what she shares with the active boyfriend, hands out
 * rewards for anniversaries, secrets and trophies, and marks album entries as watched. Each
 * handler works on `session.Active()`, so the result depends on whom she has chosen. Rewards go
 * through `Progress::GivePresent` and are marked as taken before they are given. The albums are
 * worked out by `MemoryRules` from her own entries and unlocks, and `Watched` accepts only what is
 * unlocked there.
 */
#include "records/endpoints/Memories.h"
#include "masterdata/rules/MemoryRules.h"
#include "sandbox/Anniversaries.h"
#include "sandbox/Progress.h"
#include "sandbox/endpoints/Endpoints.h"

#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;

static Api::MemoriesListResponseData List(Session &session, const Api::MemoriesListRequest &)
{
    // Runs before his secrets, trophies and unlocks are read, so that whatever it changes is
    // already in this answer.
    Progress::Review(session);
    const auto &boyfriend = session.Active();
    // Without a row in the master data his birthday is sent as an empty text; the rest of the list
    // does not depend on it.
    const auto *row = session.Master.mst_boyfriends.Find(boyfriend.mst_boyfriend_id);
    Api::MemoriesListResponseDataMemories memories;
    memories.my_birthday = HerBirthday(session, boyfriend);
    memories.boyfriend_birthday = row ? row->birthday : QString();
    memories.status = boyfriend.couple_at ? u"couple"_s : u"friend"_s;
    memories.friend_datetime = boyfriend.met_at;
    memories.couple_datetime = boyfriend.couple_at;
    memories.birthday = memories.birthday.Empty();
    memories.anniversary = memories.anniversary.Empty();
    for (const auto &day : Anniversaries(session, boyfriend)) {
        // Looked up by `day.claim`, not by the id of the row. Claiming a reward and the feasts on
        // the home screen store the same key.
        const int claimed = Has(boyfriend.claimed_anniversaries, day.claim);
        if (day.isBirthday)
            memories.birthday.push_back({day.row->id, day.remaining, day.row->anniversary_type, claimed});
        else
            memories.anniversary.push_back({day.row->id, day.remaining, claimed});
    }
    memories.boyfriend_secret = boyfriend.secrets.Rows();
    memories.trophy = boyfriend.trophies.Rows();
    memories.memory_voice_messages = boyfriend.voices.Rows();
    memories.memory_video_messages = boyfriend.videos.Rows();
    memories.memory_still = boyfriend.stills.Rows();
    memories.unlocks = Progress::Unlocks(session);
    memories.todays_word_id = boyfriend.todays_word_id;
    memories.todays_word_details = boyfriend.todays_words.Rows();
    return {memories};
}

// Rewards are given once; `states` are hers, `id` names the one she claims.
template<class State>
static Api::DefinitionPresentbox Claim(Session &session, Array<State> &states, int32_t State::*field, int id, int rewardId, Remark remark)
{
    // `field` names the member that holds the id, which lets one loop serve secrets and trophies.
    // An id that is not in `states` runs through to the refusal below, so she can only claim what
    // is there.
    for (State &state : states) {
        if (state.*field != id) continue;
        // Leaves the loop for the refusal: an entry already acquired ends the search, and a second
        // request for the same reward gives nothing.
        if (state.is_acquired) break;
        // Marked before the present is given; this mark alone keeps the reward from being given
        // again.
        state.is_acquired = 1;
        const auto &present = Progress::GivePresent(session, rewardId, remark);
        return {present.id, present.period, true, rewardId, false, present.created_at};
    }
    throw Refusal{u"20004"_s, u"受け取れる報酬がありません。"_s};
}

static void AddRewards(Server &server)
{
    server.On<Api::MemoriesRewardedAnniversaryRequest>([](Session &session, const Api::MemoriesRewardedAnniversaryRequest &request) {
        auto &boyfriend = session.Active();
        for (const auto &day : Anniversaries(session, boyfriend)) {
            // The reward can be had only on the day itself, when `remaining` is 0, and once for
            // each `claim`. An entry that fails is passed over, not refused, so a later one with
            // the same row may still match.
            if (day.row->id != request.mst_anniversary_id || day.remaining || Has(boyfriend.claimed_anniversaries, day.claim)) continue;
            boyfriend.claimed_anniversaries.push_back(day.claim);
            const auto &present = Progress::GivePresent(session, day.row->mst_reward_id, Remark::Anniversary);
            return Api::MemoriesRewardedAnniversaryResponseData{
                {{present.id, present.period, true, present.mst_reward_id, false, present.created_at}}};
        }
        throw Refusal{u"20004"_s, u"受け取れる報酬がありません。"_s};
    });

    server.On<Api::MemoriesRewardedSecretRequest>([](Session &session, const Api::MemoriesRewardedSecretRequest &request) {
        // The row is needed for the reward only. Whether she may have it is decided in `Claim`, by
        // the secrets of the active boyfriend.
        const auto *row = session.Master.mst_boyfriend_secrets.Find(request.mst_boyfriend_secret_id);
        return Api::MemoriesRewardedSecretResponseData{
            {Claim(session, session.Active().secrets, &Api::DefinitionBoyfriendSecret::mst_boyfriend_secret_id,
                   request.mst_boyfriend_secret_id, row ? row->mst_reward_id : 0, Remark::Secret)}};
    });

    server.On<Api::MemoriesRewardedTrophyRequest>([](Session &session, const Api::MemoriesRewardedTrophyRequest &request) {
        const auto *row = session.Master.mst_trophies.Find(request.mst_trophy_id);
        return Api::MemoriesRewardedTrophyResponseData{
            {Claim(session, session.Active().trophies, &Api::MemoriesListResponseDataMemoriesTrophy::mst_trophy_id, request.mst_trophy_id,
                   row ? row->mst_reward_id : 0, Remark::Trophy)}};
    });

    server.On<Api::TrophyCheckRequest>([](Session &session, const Api::TrophyCheckRequest &request) {
        // The phone's word is not enough for this one: the picture has to be in the store with at
        // least one byte. Without a row, or with an empty picture, nothing is counted. Other types
        // change nothing and just get the current trophies and unlocks.
        if (request.unlock_type == "first_setting_profile_photo"_L1) {
            auto picture = session.Store.Run("SELECT length(bytes) FROM pictures WHERE secret = ?", {session.Player.picture_secret});
            if (picture.next() && picture.value(0).toInt() > 0) Progress::Did(session, request.unlock_type);
        }
        return Api::TrophyCheckResponseData{Progress::Trophies(session), Progress::Unlocks(session)};
    });
}

// What the albums go by, for one who looks into them.
static Drov::MemoryRules::Memories Albums(Session &session)
{
    const auto &boyfriend = session.Active();
    // Only the fields that the album rules are given here are filled; the rest keep their
    // defaults. `List` fills the full record for the phone.
    Drov::MemoryRules::Memories memories;
    memories.memory_voice_messages = boyfriend.voices.Rows();
    memories.memory_video_messages = boyfriend.videos.Rows();
    memories.memory_still = boyfriend.stills.Rows();
    memories.unlocks = Progress::Unlocks(session);
    return memories;
}

// Marks an entry of an album as watched, which also makes it hers for good. What is still locked stays so.
template<class Row, class Entry>
static Entry &Watched(const std::vector<Drov::MemoryRules::AlbumEntry<Row>> &album, Array<Entry> &entries, int32_t Entry::*field, int id)
{
    // Checked against the album and not against `entries`, as an entry may be unlocked without
    // having been stored yet. Unknown ids and locked ones get the same refusal.
    if (std::none_of(album.begin(), album.end(), [&](auto &each) { return each.row->id == id && each.isUnlocked; }))
        throw Refusal{u"20003"_s, u"見つかりません。"_s};
    auto entry = std::find_if(entries.begin(), entries.end(), [&](auto &each) { return each.*field == id; });
    // The first time there is nothing to mark, so an entry with just the id is added. Adding may
    // move the storage, hence the new iterator from the end.
    if (entry == entries.end()) {
        Entry first{};
        first.*field = id;
        entries.push_back(first);
        entry = std::prev(entries.end());
    }
    entry->is_watched = true;
    // The reference points into `entries`. It lets the caller fill in more, but holds only until
    // that array grows or shrinks.
    return *entry;
}

static void AddWatching(Server &server)
{
    server.On<Api::MemoriesWatchVoiceRequest>([](Session &session, const Api::MemoriesWatchVoiceRequest &request) {
        const int id = session.Player.mst_boyfriend_id;
        const auto album = Drov::MemoryRules::Voices(session.Master, id, Albums(session));
        // Has to be settled before `Watched` marks the entry, after which it would no longer be
        // new. `album` was built from the state before that.
        const bool first = std::any_of(album.begin(), album.end(),
                                       [&](auto &each) { return each.row->id == request.mst_memory_voice_message_id && each.isNew; });
        auto &entry = Watched(album, session.Active().voices, &Api::DefinitionMemoryVoiceMessage::mst_memory_voice_message_id,
                              request.mst_memory_voice_message_id);
        // An entry that `Watched` has just added carries only its own id, so his is filled in
        // here.
        entry.mst_boyfriend_id = id;
        // Built before `Did` runs, because `entry` refers into `voices` and must not be used after
        // something has changed that array.
        const Api::MemoriesWatchVoiceResponseData data{entry};
        // Only the first listening counts, so playing the same message again does not move the
        // mission.
        if (first) Progress::Did(session, u"voice"_s);
        return data;
    });

    server.On<Api::MemoriesWatchVideoRequest>([](Session &session, const Api::MemoriesWatchVideoRequest &request) {
        const int id = session.Player.mst_boyfriend_id;
        // The same steps as for voices, but watching a video is not reported to `Progress` here.
        auto &entry = Watched(Drov::MemoryRules::Videos(session.Master, id, Albums(session)), session.Active().videos,
                              &Api::DefinitionMemoryVideoMessage::mst_memory_video_message_id, request.mst_memory_video_message_id);
        entry.mst_boyfriend_id = id;
        return Api::MemoriesWatchVideoResponseData{entry};
    });

    server.On<Api::MemoriesWatchStillRequest>([](Session &session, const Api::MemoriesWatchStillRequest &request) {
        // `Watched` returns a reference, yet the lambda returns by value, so the answer does not
        // point into `stills`.
        return Watched(Drov::MemoryRules::Stills(session.Master, session.Player.mst_boyfriend_id, Albums(session)), session.Active().stills,
                       &Api::DefinitionMemoryStill::mst_memory_still_id, request.mst_memory_still_id);
    });
}

void AddMemories(Server &server)
{
    server.On<Api::MemoriesListRequest>(List);
    AddRewards(server);
    AddWatching(server);
}

} // namespace Sandbox
