#pragma once
// Their days: when each one is, how far the way to it, and what it gives once it is reached.
#include "common/TextByKey.h"
#include "engine/canvas/RowModel.h"
#include "masterdata/MasterData.h"
#include "memories/MemoryPanel.h"

#include <QSet>

namespace Drov {
class AnniversariesScreen : public Drov::MemoryPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(
        RowModel *rows READ Rows CONSTANT) // id, title, date (may be empty), status, reached, progress, claimed, rewards [[icon, amount]]
    Q_PROPERTY(QString note READ Note NOTIFY noteChanged)
public:
    struct TextHolder {
        static inline const TextByKey TwoMemoryAnniversaryDescriptionText{u"10-2-1Description-text"};
        static inline const TextByKey ReceivedText{u"10-2-1Received-text"};
        static inline const TextByKey DaysLeftText{u"10-2-1DaysLeft-text"};
    };
    using MemoryPanel::MemoryPanel;

    TaskOf<bool> Load(int) override;
    Q_INVOKABLE void GetAnniversaryReward(int id);

    RowModel *Rows() { return &rows; }
    QString Note() const { return received ? TextHolder::ReceivedText : TextHolder::TwoMemoryAnniversaryDescriptionText; }
    static QString getRewardSprite(const Mst_items &item);

signals:
    void noteChanged();

private:
    void Build();
    RowModel rows;
    QSet<int> taken; // since she came here
    bool received = false;
};
} // namespace Drov
