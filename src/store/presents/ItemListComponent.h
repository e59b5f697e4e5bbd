#pragma once
// What lies in the present box, what has been received from it, and the rows of the tab that is shown.
#include "common/Enums.h"
#include "engine/canvas/RowModel.h"
#include "records/endpoints/PresentBox.h"

namespace Drov {
class ItemListComponent {
public:
    enum MenuSelection { None, CurrentPresent, PresentLog };

    struct PresentItem {
        explicit PresentItem(const Api::PresentboxListResponseDataPresentbox &waiting);
        explicit PresentItem(const Api::PresentboxListResponseDataPresentHistory &received);
        void SetReceived(int unixTime);

        int PrimaryKey = -1;
        int ItemId = -1; // its bundle
        MenuSelection ForMenuSelection = CurrentPresent;
        bool IsNew = false, IsReceived = false;
        int ReceivePeriod = -1, ReceivedAt = -1, CreateAt = -1; // Unix seconds
        int Remark = -1;                                        // why it came; -1: for no reason
        QString ItemName, ItemDescription, SubItemType;
        Enums::ItemType MainItemType = Enums::ItemType::None;

    private:
        void Describe();
    };

    static constexpr int All = -1, MostAtOnce = 100;
    // What a tap would receive: one present, or the newest that fit into one request.
    std::vector<PresentItem> Targets(int primaryKey) const;
    bool Has(MenuSelection tab) const;
    // Shows the rows of the tab, newest first. An update takes the marks of what is new away.
    void ApplyTabSelection(MenuSelection tab, bool isUpdate);

    std::vector<PresentItem> itemList;
    RowModel presentItemList; // id, rewardId, name, text, from, date, icon, plate, fresh, received

private:
    std::vector<const PresentItem *> Newest(MenuSelection tab) const;
};
} // namespace Drov
