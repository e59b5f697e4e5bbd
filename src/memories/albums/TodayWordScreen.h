#pragma once
// Which words he sends her each day: a bundle of letters for each set, and one row for none.
#include "common/TextByKey.h"
#include "engine/canvas/RowModel.h"
#include "memories/MemoryPanel.h"

namespace Drov {
class TodayWordScreen : public Drov::MemoryPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // id, name, picture, price, locked, current, fresh
public:
    struct TextHolder {
        static inline const TextByKey NotSetText{u"10-5-1TodayWordNotSet-text"};
    };

    using MemoryPanel::MemoryPanel;
    TaskOf<bool> Load(int) override;
    void OnReturn() override; // from the theater
    Q_INVOKABLE void SetCurrentCategory(int id);
    Q_INVOKABLE void BuyTodayWordCategory(int id);
    Q_INVOKABLE void ShowTheater(int id);

    RowModel *Rows() { return &todayWordSettingList; }

private:
    static Task ConnectToSet(Ref<TodayWordScreen> self);
    void UpdateIsUnlock(const Mst_todays_words &set);
    void RefreshCells();

    RowModel todayWordSettingList;
    std::vector<int> newSets;     // that she has not seen before
    static inline int chosen = 0; // her last choice, which may still wait for the call before it
    static inline TaskHandle setting;
};
} // namespace Drov
