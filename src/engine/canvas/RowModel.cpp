#include "engine/canvas/RowModel.h"

#include <QSet>

QVariant RowModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid)) return {};
    return role == Qt::UserRole       ? QVariant(rows[index.row()].Data)
           : role == Qt::UserRole + 1 ? QVariant(rows[index.row()].Kind)
                                      : QVariant();
}

int RowModel::IndexOf(const QString &key) const
{
    for (int i = 0; i < rows.size(); ++i)
        if (rows[i].Key == key) return i;
    return -1;
}

void RowModel::RemoveAt(int index)
{
    beginRemoveRows({}, index, index);
    rows.removeAt(index);
    endRemoveRows();
}

void RowModel::Assign(QList<Row> now)
{
    const int before = Count();
    QSet<QString> keys;
    now.removeIf([&](const Row &row) { // odd data costs the repeated row, not the list
        if (keys.contains(row.Key)) return true;
        keys.insert(row.Key);
        return false;
    });
    for (int i = Count() - 1; i >= 0; --i)
        if (!keys.contains(rows[i].Key)) RemoveAt(i);
    for (int i = 0; i < now.size(); ++i) {
        int old = i;
        while (old < rows.size() && rows[old].Key != now[i].Key) ++old;
        if (old == rows.size()) {
            beginInsertRows({}, i, i);
            rows.insert(i, now[i]);
            endInsertRows();
            continue;
        }
        if (old != i) {
            beginMoveRows({}, old, old, {}, i);
            rows.move(old, i);
            endMoveRows();
        }
        if (rows[i] == now[i]) continue;
        rows[i] = now[i];
        emit dataChanged(index(i), index(i));
    }
    if (Count() != before) emit countChanged();
}

void RowModel::Update(const QString &key, const QVariantMap &changes)
{
    const int i = IndexOf(key);
    if (i < 0) return;
    rows[i].Data.insert(changes);
    emit dataChanged(index(i), index(i));
}

#include "moc_RowModel.cpp"
