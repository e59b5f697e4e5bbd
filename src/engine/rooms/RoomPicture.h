#pragma once
// A picture of the content for a material, read beside the game: while a material reads a file by itself, the whole screen
// stands still.
#include <QQmlEngine>
#include <QtQuick3D/QQuick3DTextureData>

class RoomPicture : public QQuick3DTextureData {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString name READ Name WRITE SetName NOTIFY nameChanged) // "<group>/<name>"; without one it holds nothing
    Q_PROPERTY(bool isRead READ IsRead NOTIFY textureDataNodeDirty)
public:
    static bool AllAreRead() { return !reading; }

    const QString &Name() const { return name; }
    void SetName(const QString &now);
    bool IsRead() const { return !textureData().isEmpty(); }

signals:
    void nameChanged();

private:
    static inline int reading = 0;
    QString name;
};
