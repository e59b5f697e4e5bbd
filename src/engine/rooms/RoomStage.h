#pragma once
// What all layers of the room that is open share: the camera, the light and the clock, and where its files are.
#include <QColor>
#include <QQmlEngine>
#include <QUrl>
#include <QVector3D>
#include <QVector4D>

class RoomStage : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    // Degrees; yaw 0 looks into the room, and grows to the right. A pitch above 0 looks down.
    Q_PROPERTY(float yaw MEMBER yaw NOTIFY cameraChanged)
    Q_PROPERTY(float pitch MEMBER pitch NOTIFY cameraChanged)
    Q_PROPERTY(float fieldOfView MEMBER fieldOfView NOTIFY cameraChanged)
    Q_PROPERTY(QVector3D eye MEMBER eye NOTIFY cameraChanged)
    Q_PROPERTY(bool turning MEMBER turning NOTIFY turningChanged) // a finger turns the camera: speed counts, not smooth edges
    // Times of day: each lays the next of five pictures over what is below it.
    Q_PROPERTY(QVector4D weights MEMBER weights NOTIFY lightChanged)
    Q_PROPERTY(QColor light READ Light NOTIFY lightChanged)
    Q_PROPERTY(QColor mood MEMBER mood NOTIFY lightChanged) // lies over the room, and half of it over him
    Q_PROPERTY(float shine READ Shine NOTIFY lightChanged)  // of weather: less at night
    Q_PROPERTY(float time MEMBER time NOTIFY timeChanged)   // of weather, in seconds
    Q_PROPERTY(bool seen MEMBER seen NOTIFY seenChanged)    // else no layer is drawn
public:
    static RoomStage *create(QQmlEngine *engine, QJSEngine *);
    static RoomStage &Get();

    // The file of a picture of the content, "<group>/<name>"; empty if it is not on this device.
    Q_INVOKABLE QUrl picture(const QString &name) const;
    // The file of a model by its name; empty if there is none. Names from outside are looked up, never made into paths.
    Q_INVOKABLE QUrl model(const QString &name) const;

    // To be called before a scene goes: a picture tells its end to its material, and that may have gone before it.
    static void LetGoOfPictures(QObject *scene);

    void Move(double seconds);
    void SetSeen(bool on);
    void SetWeights(const QVector4D &exact);
    void SetColors(const QList<QColor> &five);
    QColor Light() const;
    float Shine() const { return 1 - .62f * weights.w() - .2f * weights.z(); }

    float yaw = 0, pitch = 8, fieldOfView = 62;
    QVector3D eye{0, 92, 128};
    bool turning = false, seen = true;
    QVector4D weights;

signals:
    void cameraChanged();
    void turningChanged();
    void lightChanged();
    void timeChanged();
    void seenChanged();

private:
    RoomStage() = default;

    float time = 0;
    double exactTime = 0;
    QList<QColor> colors;
    QColor mood = Qt::white;
};
