#pragma once
// The desktop's gallery: the pictures of her folders, newest first. It lies over the whole game as a phone's own would,
// and the back key is its own too.
#include "engine/core/Objects.h"

#include <QDir>
#include <QVariantList>

class PictureChooser : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString place READ Place NOTIFY folderChanged)
    Q_PROPERTY(bool atTop READ AtTop NOTIFY folderChanged)
    Q_PROPERTY(QVariantList entries MEMBER entries NOTIFY folderChanged) // name, and the address of a picture; none: a folder
public:
    explicit PictureChooser(QQuickItem *parent = nullptr);

    Q_INVOKABLE void Choose(int index);
    Q_INVOKABLE void GoUp();
    Q_INVOKABLE void Cancel() { ended = true; }
    QString Place() const { return folder.isRoot() ? folder.path() : folder.dirName(); }
    bool AtTop() const { return folder.isRoot(); }

    bool Ended() const { return ended; }
    QString Chosen() const { return chosen; }

signals:
    void folderChanged();

protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    bool eventFilter(QObject *watched, QEvent *event) override;

private:
    void Read(const QString &path);

    QDir folder;
    QVariantList entries;
    QString chosen;
    bool ended = false;
};
