#pragma once
// How likely a gift brings what: first a rarity is drawn, then one of its things. The server draws by these tables, and the
// player reads them.
#include "masterdata/MasterData.h"

#include <functional>

namespace Drov::GiftRates {

// Takes a number below its argument; none when nothing can be drawn.
using Chance = std::function<int(int)>;

struct Drawn {
    const Mst_gacha_rewards *reward;
    int rarity;
};
std::vector<Drawn> Draw(const MasterData &master, const Mst_gachas &gift, const Chance &chance);

// Gifts that draw alike, and the rates of their rarities in percent. A gift of several kinds of draws has a column for each.
struct Column {
    std::vector<int> gifts;
    std::vector<double> rates; // by the order of `rarities`
    int from = 0, to = 0;      // which of its draws; 0: all
};
struct Thing {
    QString name;
    double rate;
};
struct Rarity {
    int rarity;
    QString title;
    std::vector<Thing> things;
};
struct Sheet {
    std::vector<Column> columns;
    std::vector<Rarity> rarities;
};
Sheet Of(const MasterData &master, int boyfriendId);

} // namespace Drov::GiftRates
