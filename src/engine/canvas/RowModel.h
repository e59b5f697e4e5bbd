#pragma once
// The rows of a recycled list. `Assign` announces exactly the rows that came, went or changed, so the list keeps its
// place and rebinds nothing else. A delegate reads `required property var row` and, where rows are of several kinds, `kind`.
#include <QAbstractListModel>
#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

class RowModel : public QAbstractListModel {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("comes from C++")
    Q_PROPERTY(int count READ Count NOTIFY countChanged)
public:
    struct Row {
        QString Key; // tells rows apart; unique in the list
        QVariantMap Data;
        QString Kind;
        bool operator==(const Row &) const = default;
    };
    using QAbstractListModel::QAbstractListModel;

    void Assign(QList<Row> now);
    void Update(const QString &key, const QVariantMap &changes);
    int IndexOf(const QString &key) const;
    const QList<Row> &Rows() const { return rows; }
    int Count() const { return int(rows.size()); }

    int rowCount(const QModelIndex &parent = {}) const override { return parent.isValid() ? 0 : Count(); }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override { return {{Qt::UserRole, "row"}, {Qt::UserRole + 1, "kind"}}; }

signals:
    void countChanged();

private:
    void RemoveAt(int index);
    QList<Row> rows;
};
