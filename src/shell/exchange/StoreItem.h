#pragma once
// One thing on a shelf of the store, as its cell and the exchange dialog know it.
#include "common/Enums.h"

#include <QString>

namespace Drov {
struct StoreItem {
    Enums::ItemType MainItemType = Enums::ItemType::None;
    Enums::StoreMenuSelection ForMenuSelection = Enums::StoreMenuSelection::None;
    int MstStoreID = -1; // the offer, the gift or the set of words
    int MstItemID = -1;  // what an offer gives
    QString ItemName, ItemDescription;
    QString ItemIcon;      // "<group>/<name>"
    int AmountIHave = 0;   // of what an offer gives
    int GivesEach = 1;     // how many of it at once
    bool IsBundle = false; // several pieces in one: what she has of them is told by their names
    int CostFreeLove = 0;  // above 0: free love is taken too, and first
    int CostPaidLove = 0;  // in paid love; on the shelf of gift points, in those
    int DisplayOrder = 0;
    bool IsNew = false;
    bool CanSendGift = false, isGiftComplete = false; // gifts
    bool isUnlockTodayWord = false;

    bool IsForPoints() const { return ForMenuSelection == Enums::StoreMenuSelection::PointExchange; }
};
} // namespace Drov
