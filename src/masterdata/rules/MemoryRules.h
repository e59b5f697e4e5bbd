#pragma once
// Which voices, videos and stills of the albums the player has, and how many things wait for her among the memories.
// All from one reply of "/memories/list", the same on the memories screen, on the home badge and in the local server.
#include "masterdata/MasterData.h"
#include "records/endpoints/Memories.h"
#include <span>

namespace Drov::MemoryRules {

using Memories = Api::MemoriesListResponseDataMemories;

// The first entry with the condition's id decides; 0 names no condition and never holds.
bool Holds(const Array<Api::DefinitionUnlock> &unlocks, int unlockId);

template<class Row> struct AlbumEntry {
    const Row *row;
    bool isUnlocked = false;
    bool isNew = false; // never while locked
};
using VoiceEntry = AlbumEntry<Mst_memory_voice_messages>;
using VideoEntry = AlbumEntry<Mst_memory_video_messages>;
using StillEntry = AlbumEntry<Mst_memory_stills>;

// Everything that his albums can hold, in table order. A "cross" still belongs to both boyfriends' albums.
std::vector<VoiceEntry> Voices(const MasterData &master, int boyfriendId, const Memories &memories);
std::vector<VideoEntry> Videos(const MasterData &master, int boyfriendId, const Memories &memories);
std::vector<StillEntry> Stills(const MasterData &master, int boyfriendId, const Memories &memories);

template<class Row> int CountNew(const std::vector<AlbumEntry<Row>> &entries)
{
    return int(std::count_if(entries.begin(), entries.end(), [](auto &entry) { return entry.isNew; }));
}

// The claim states of anniversaries and birthdays by id. Both share one id space and an anniversary goes before a birthday.
struct AnniversaryState {
    int id;
    int remainingDays;
    bool isAcquired;
    bool isBirthday;
};
std::vector<AnniversaryState> Anniversaries(const Memories &memories);

// Badges of the memories screen.
struct Badges {
    int anniversaries = 0, secrets = 0, trophies = 0, voices = 0, videos = 0, stills = 0, words = 0;
};
// `seenWordSets` are the ids already shown; none when nothing was ever saved.
Badges ScreenBadges(const MasterData &master, int boyfriendId, const Memories &memories, std::span<const int32_t> seenWordSets);
// The home screen's one badge. It leaves out the other boyfriend's "cross" stills and birthdays that have passed.
int HomeBadge(const MasterData &master, int boyfriendId, const Memories &memories, std::span<const int32_t> seenWordSets);

} // namespace Drov::MemoryRules
