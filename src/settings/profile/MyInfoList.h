#pragma once
// What he knows of her: the questions of his list in their order, each with her answer.
#include "engine/canvas/RowModel.h"
#include "masterdata/MasterData.h"

#include <QHash>
#include <optional>

namespace Drov {
class MyInfoList {
public:
    using Answers = QHash<int, QString>; // by question id
    struct ScrollItemModel {
        Mst_ums MstUm;
        QString ResUm;   // as the server keeps it; null: he hasn't heard of it yet
        int Settled = 0; // how often an edit of it has ended
    };

    void Init(const Answers &answers);
    std::optional<ScrollItemModel> Find(int questionId) const;
    // An edit has ended with this answer. The note shows it also when nothing has changed: what she typed there goes.
    void Settle(int questionId, const QString &answer);

    RowModel *Rows() { return &rows; }
    static QString Kind(const Mst_ums &question); // how it is answered: fixed, text, time, enum, date, map, check; empty: not at all
    static QString Shown(const Mst_ums &question, const QString &answer);

private:
    static QVariantMap RowOf(const ScrollItemModel &item);

    std::vector<ScrollItemModel> scrollItemList;
    RowModel rows;
};
} // namespace Drov
