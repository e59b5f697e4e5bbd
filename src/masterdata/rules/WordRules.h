#pragma once
// The words of the day: sets of words with pictures and, often, his voice.
#include "masterdata/MasterData.h"
#include "records/definitions/Memories.h"
#include "records/endpoints/Store.h"
#include <QStringList>
#include <span>

namespace Drov::WordRules {

// His sets in table order.
std::vector<const Mst_todays_words *> Sets(const MasterData &master, int boyfriendId);
// Sprite of "2DStoreMerchandiseIcons": the picture of the first word.
QString SetIcon(const MasterData &master, int setId);

bool IsUnlocked(const Mst_todays_words &set, const Array<Api::StoreListResponseDataUnlockTodaysWord> &unlocked);

struct TheaterRow {
    const Mst_todays_word_details *word;
    int place; // from 1
    bool isNew;
};
struct Theater {
    std::vector<TheaterRow> rows;
    int total = 0;
    QStringList cueSheets; // those that the voiced rows need
    bool IsComplete() const { return int(rows.size()) == total; }
};
Theater Released(const MasterData &master, const Api::DefinitionTodaysWordDetail &progress);

int CountUnseen(const MasterData &master, int boyfriendId, std::span<const int32_t> seenSets);

} // namespace Drov::WordRules
