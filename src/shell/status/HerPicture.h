#pragma once
// Her own picture, loaded in one place and shown wherever she appears.
#include "engine/core/Objects.h"

#include <QQmlEngine>

namespace Drov {
class HerPicture : public Manager, public Instanced<HerPicture> {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString source READ Source NOTIFY changed) // the game's own icon as long as she has none
    Q_PROPERTY(bool own READ Own NOTIFY changed)
public:
    static HerPicture *create(QQmlEngine *engine, QJSEngine *);

    // What a screen awaits when it connects. A picture that is not on this device is asked for; its download goes on by itself,
    // and so does the way to the server of one that has not arrived there.
    static Task Load();
    static void Forget(); // another account
    // She has chosen one, as a PNG. False: it could not be kept.
    static bool Save(const QByteArray &png);
    // Other devices get it from the server. Ends when that has it, or was not reached.
    static TaskHandle Upload();

    QString Source() const { return picture.isEmpty() ? QStringLiteral("image://art/2DDefaultUserIcons/icon") : picture; }
    bool Own() const { return !picture.isEmpty(); }

signals:
    void changed();

private:
    explicit HerPicture(QQmlEngine *e) : Instanced(this), engine(e) {}
    void Show(const QByteArray &bytes);

    QQmlEngine *engine;
    QString picture;
    QString account; // whose it is
    TaskHandle download;
};
} // namespace Drov
