/*
 * Combines the rows of the album tables with the entries of one memories reply to tell what is
 * unlocked and what is new, then counts that for the badges. Voices, Videos and Stills each work
 * out whether a row without an entry is open, and State turns this into an AlbumEntry.
 * ScreenBadges counts the new ones along with secrets, trophies, anniversaries and words;
 * HomeBadge starts from its result and counts anniversaries and stills again by narrower rules.
 * Nothing is kept between calls.
 */
#include "masterdata/rules/MemoryRules.h"
#include "masterdata/rules/WordRules.h"

using namespace Qt::StringLiterals;

namespace Drov::MemoryRules {

namespace {
template<class Entry> const Entry *EntryOf(const Array<Entry> &entries, int32_t Entry::*field, int id)
{
    // The first match wins when an id occurs twice. The pointer leads into the given array and is
    // valid only as long as that array is.
    auto found = std::find_if(entries.begin(), entries.end(), [&](auto &entry) { return entry.*field == id; });
    return found == entries.end() ? nullptr : &*found;
}

// What the player has was reported by an entry, which also says whether it is new; the rest is hers when `isOpen`, and new then.
template<class Row, class Entry> AlbumEntry<Row> State(const Row &row, const Entry *entry, bool isOpen)
{
    // With an entry, `isOpen` is ignored: the row is unlocked, and new until watched. Without one,
    // both flags equal `isOpen`, so a locked row can't be new.
    return entry ? AlbumEntry<Row>{&row, true, !entry->is_watched} : AlbumEntry<Row>{&row, isOpen, isOpen};
}
} // namespace

bool Holds(const Array<Api::DefinitionUnlock> &unlocks, int unlockId)
{
    auto *unlock = unlockId ? EntryOf(unlocks, &Api::DefinitionUnlock::mst_unlock_id, unlockId) : nullptr;
    return unlock && unlock->status;
}

std::vector<VoiceEntry> Voices(const MasterData &master, int boyfriendId, const Memories &memories)
{
    std::vector<VoiceEntry> entries;
    for (auto *row : master.mst_memory_voice_messages.All(&Mst_memory_voice_messages::mst_boyfriend_id, boyfriendId)) {
        auto *entry = EntryOf(memories.memory_voice_messages, &Api::DefinitionMemoryVoiceMessage::mst_memory_voice_message_id, row->id);
        // The first condition is required and the second optional: 5 and 0 open with 5 alone, 5
        // and 6 need both. With 0 as the first, only the default flag can open the voice, since
        // Holds refuses 0.
        const bool isOpen = row->is_unlocked_default == 1 || (Holds(memories.unlocks, row->mst_unlock_id_1) &&
                                                              (row->mst_unlock_id_2 == 0 || Holds(memories.unlocks, row->mst_unlock_id_2)));
        entries.push_back(State(*row, entry, isOpen));
    }
    return entries;
}

std::vector<VideoEntry> Videos(const MasterData &master, int boyfriendId, const Memories &memories)
{
    const auto entryOf = [&](const Mst_memory_video_messages &row) {
        return EntryOf(memories.memory_video_messages, &Api::DefinitionMemoryVideoMessage::mst_memory_video_message_id, row.id);
    };
    const auto rows = master.mst_memory_video_messages.All(&Mst_memory_video_messages::mst_boyfriend_id, boyfriendId);
    std::vector<VideoEntry> entries;
    for (auto *row : rows) {
        // A reported video opens the lower levels of its category: with level 3 in the reply,
        // levels 1 and 2 are open as well, and new while they have no entry of their own. A higher
        // video that is merely open by default doesn't count.
        const bool hasHigher = std::any_of(rows.begin(), rows.end(), [&](auto *other) {
            return other->category_id == row->category_id && other->possessive_level > row->possessive_level && entryOf(*other);
        });
        entries.push_back(State(*row, entryOf(*row), row->is_unlocked_default == 1 || hasHigher));
    }
    return entries;
}

std::vector<StillEntry> Stills(const MasterData &master, int boyfriendId, const Memories &memories)
{
    std::vector<StillEntry> entries;
    for (auto &row : master.mst_memory_stills) {
        if (row.mst_boyfriend_id != boyfriendId && row.still_type != "cross"_L1) continue;
        auto *entry = EntryOf(memories.memory_still, &Api::DefinitionMemoryStill::mst_memory_still_id, row.id);
        entries.push_back(State(row, entry, Holds(memories.unlocks, row.mst_unlock_id)));
    }
    return entries;
}

std::vector<AnniversaryState> Anniversaries(const Memories &memories)
{
    std::vector<AnniversaryState> states;
    const auto add = [&](auto &entry, bool isBirthday) {
        // The first entry with an id stays and later ones are dropped. This gives anniversaries
        // their precedence, so they must be added before the birthdays.
        const bool isKnown = std::any_of(states.begin(), states.end(), [&](auto &state) { return state.id == entry.mst_anniversary_id; });
        if (!isKnown) states.push_back({entry.mst_anniversary_id, entry.remaining_count, entry.is_acquired == 1, isBirthday});
    };
    for (auto &entry : memories.anniversary) add(entry, false);
    for (auto &entry : memories.birthday) add(entry, true);
    return states;
}

Badges ScreenBadges(const MasterData &master, int boyfriendId, const Memories &memories, std::span<const int32_t> seenWordSets)
{
    Badges badges;
    for (auto &state : Anniversaries(memories)) {
        // A birthday still counts after its day, an anniversary only on it: at -3 days an
        // unclaimed birthday adds to the badge and an anniversary doesn't.
        const bool isReached = state.isBirthday ? state.remainingDays < 1 : state.remainingDays == 0;
        badges.anniversaries += isReached && !state.isAcquired;
    }
    // Compares addresses, so the loops below must take entries by reference. Of several entries
    // with one id only the first can count; if that one is already acquired, a later unclaimed one
    // adds nothing.
    const auto isFirst = [](auto &entries, auto field, auto &entry) { return EntryOf(entries, field, entry.*field) == &entry; };
    for (auto &secret : memories.boyfriend_secret)
        badges.secrets +=
            secret.is_acquired == 0 && isFirst(memories.boyfriend_secret, &Api::DefinitionBoyfriendSecret::mst_boyfriend_secret_id, secret);
    for (auto &trophy : memories.trophy)
        badges.trophies += trophy.achievement_date > 0 && trophy.is_acquired == 0 &&
                           isFirst(memories.trophy, &Api::MemoriesListResponseDataMemoriesTrophy::mst_trophy_id, trophy);
    badges.voices = CountNew(Voices(master, boyfriendId, memories));
    badges.videos = CountNew(Videos(master, boyfriendId, memories));
    badges.stills = CountNew(Stills(master, boyfriendId, memories));
    badges.words = WordRules::CountUnseen(master, boyfriendId, seenWordSets);
    return badges;
}

int HomeBadge(const MasterData &master, int boyfriendId, const Memories &memories, std::span<const int32_t> seenWordSets)
{
    const Badges badges = ScreenBadges(master, boyfriendId, memories, seenWordSets);
    // Anniversaries and stills are missing from this sum on purpose: the two loops below add them
    // by the home screen's rules, and they would otherwise count twice.
    int count = badges.secrets + badges.trophies + badges.voices + badges.videos + badges.words;
    for (auto &state : Anniversaries(memories)) count += state.remainingDays == 0 && !state.isAcquired;
    for (auto &still : Stills(master, boyfriendId, memories)) count += still.isNew && still.row->mst_boyfriend_id == boyfriendId;
    return count;
}

} // namespace Drov::MemoryRules
