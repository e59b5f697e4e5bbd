#pragma once
// The shelf with what the two have reached. What is still to come is a shadow on it.
#include "common/TextByKey.h"
#include "engine/canvas/RowModel.h"
#include "memories/MemoryPanel.h"
#include "memories/keepsakes/KeepsakePage.h"

namespace Drov {
class TrophyList : public Drov::MemoryPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // id, picture, text, locked, claimed
public:
    struct TextHolder {
        static inline const TextByKey TwoMemoryTrophyHeaderText{u"10-4-1Title-text"};
    };
    using MemoryPanel::MemoryPanel;

    TaskOf<bool> Load(int) override;
    Q_INVOKABLE void Tap(int id);

    std::vector<KeepsakePage> Pages() const; // those that she has unwrapped

    RowModel *Rows() { return &rows; }

private:
    void Build();
    void GetTrophyReward(int id);

    RowModel rows;
    bool pagesById = false; // since she unwrapped one
};
} // namespace Drov
