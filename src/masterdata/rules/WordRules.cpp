/*
 * Answers which word sets he has, which are unlocked or unseen, and which words of a set the
 * theater may show. Sets and words come from the master tables, progress and unlocks from the
 * caller. Released does the main work: it sorts and filters the words, then marks the new ones and
 * gathers their cue sheets.
 */
#include "masterdata/rules/WordRules.h"
#include "common/GlobalVariables.h"
#include "masterdata/rules/Join.h"

namespace Drov::WordRules {

std::vector<const Mst_todays_words *> Sets(const MasterData &master, int boyfriendId)
{
    return master.mst_todays_words.All(&Mst_todays_words::mst_boyfriend_id, boyfriendId);
}

QString SetIcon(const MasterData &master, int setId)
{
    auto *first = master.mst_todays_word_details.First(&Mst_todays_word_details::mst_todays_word_id, setId);
    return first ? first->image_file_name : QString();
}

bool IsUnlocked(const Mst_todays_words &set, const Array<Api::StoreListResponseDataUnlockTodaysWord> &unlocked)
{
    // Both ids must match; the set's id alone does not unlock it.
    return std::ranges::any_of(
        unlocked, [&](auto &entry) { return entry.mst_todays_word_id == set.id && entry.mst_boyfriend_id == set.mst_boyfriend_id; });
}

Theater Released(const MasterData &master, const Api::DefinitionTodaysWordDetail &progress)
{
    const auto words = master.mst_todays_word_details.All(&Mst_todays_word_details::mst_todays_word_id, progress.mst_todays_word_id);
    Theater theater;
    theater.total = int(words.size());
    std::vector<const Mst_todays_word_details *> released;
    // Sorting brings equal numbers together, so comparing with the last released word is enough to
    // drop repeats.
    for (auto *word : SortedBy(words, &Mst_todays_word_details::word_no)) {
        const bool isRepeat = !released.empty() && released.back()->word_no == word->word_no;
        if (word->word_no >= 1 && word->word_no <= progress.max_word_no && !isRepeat) released.push_back(word);
    }
    for (auto *word : released) {
        // The newest new_count numbers are new: with max_word_no 7 and new_count 2 those are 6 and
        // 7.
        theater.rows.push_back({word, word->word_no, word->word_no > progress.max_word_no - progress.new_count});
        const QString sheet = GlobalVariables::GetTodayWordCueSheet(word->voice_file_name);
        // Words may share a sheet, so each is listed once; a word without one adds nothing.
        if (!sheet.isEmpty() && !theater.cueSheets.contains(sheet)) theater.cueSheets.push_back(sheet);
    }
    return theater;
}

int CountUnseen(const MasterData &master, int boyfriendId, std::span<const int32_t> seenSets)
{
    const auto sets = Sets(master, boyfriendId);
    return int(std::count_if(sets.begin(), sets.end(),
                             [&](auto *set) { return std::find(seenSets.begin(), seenSets.end(), set->id) == seenSets.end(); }));
}

} // namespace Drov::WordRules
