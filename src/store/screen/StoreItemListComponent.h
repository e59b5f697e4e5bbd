#pragma once
// What stands on the shelves of the store, and the rows of one shelf as its cells take them.
#include "engine/canvas/RowModel.h"
#include "masterdata/MasterData.h"
#include "records/endpoints/Store.h"
#include "shell/exchange/StoreItem.h"

namespace Drov {
class StoreItemListComponent {
public:
    using MenuSelection = Enums::StoreMenuSelection;

    std::vector<StoreItem> itemList;

    void Assign(const MasterData &master, const Api::StoreListResponseData &data, int boyfriendId);
    // What can be sent, is complete or is hers changes; nothing comes or goes.
    void UpdateStates(const Api::StoreListResponseData &data);
    // After an exchange: every offer that gives this item has another count, and the exchanged one is no longer new.
    void UpdateExchagableItemsAfterPurchase(const MasterData &master, int itemId, MenuSelection menu, int storeId);

    QList<RowModel::Row> ApplyTabSelection(MenuSelection menu) const;
    const StoreItem *Find(MenuSelection menu, int storeId) const;
};

// The effects of the other him. While one of them lasts, none can be had.
QList<RowModel::Row> IllBoyRows(const MasterData &master, int boyfriendId);
// Everything she ever bought, the newest first.
QList<RowModel::Row> HistoryRows(const MasterData &master, const Api::StoreHistoryResponseData &data);
} // namespace Drov
