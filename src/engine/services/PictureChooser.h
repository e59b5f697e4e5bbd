#pragma once
// The desktop's gallery: the pictures of her folders, newest first.
#include "engine/services/SystemPage.h"

#include <QDir>
#include <QVariantList>

class PictureChooser : public SystemPage {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString place READ Place NOTIFY folderChanged)
    Q_PROPERTY(bool atTop READ AtTop NOTIFY folderChanged)
    Q_PROPERTY(QVariantList entries MEMBER entries NOTIFY folderChanged) // name, and the address of a picture; none: a folder
public:
    explicit PictureChooser(QQuickItem *parent = nullptr);

    Q_INVOKABLE void Choose(int index);
    Q_INVOKABLE void GoUp();
    QString Place() const { return folder.isRoot() ? folder.path() : folder.dirName(); }
    bool AtTop() const { return folder.isRoot(); }

    QString Chosen() const { return chosen; }

signals:
    void folderChanged();

private:
    void Read(const QString &path);

    QDir folder;
    QVariantList entries;
    QString chosen;
};
