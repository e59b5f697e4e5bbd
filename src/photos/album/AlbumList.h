#pragma once
// The pages of the album: a date, then its pictures in lines of four. It also knows what she has chosen, in her order.
#include "engine/canvas/RowModel.h"
#include "engine/core/Event.h"

#include <QDateTime>

namespace Drov {
class AlbumList : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // kind "date": text; kind "group": files with name and source, sticker, last
    Q_PROPERTY(QStringList selected READ GetSelectFileNameList NOTIFY selectedChanged)
public:
    struct File {
        QString Name; // of the thumbnail
        QDateTime Created;
    };
    static constexpr int AlbumSelectMaxNum = 10, horizontalMaxNum = 4;

    using QObject::QObject;
    // In the order in which they are shown.
    void Init(const QList<File> &files, const QString &folder);
    // A picture and its thumbnail have the same name but for this.
    static QString FullName(QString thumbnail) { return thumbnail.remove(QStringLiteral("thumb_")); }
    QUrl Source(const QString &thumbnail) const;

    // One more than the limit is left out without a word.
    void SelectImage(const QString &name);
    void ClearSelectFileList();
    const QStringList &GetSelectFileNameList() const { return selectFileNameList; }
    RowModel *Rows() { return &rows; }

signals:
    void selectedChanged();

private:
    RowModel rows;
    QString dirPath;
    QStringList selectFileNameList;
};
} // namespace Drov
