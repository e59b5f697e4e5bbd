#pragma once
// The shutter: the camera's picture and him, without anything that lies above them, go into her album.
#include "engine/core/Objects.h"

#include <QSharedPointer>

class QQuickItemGrabResult;

namespace Drov {
class ARScreenshotController : public GameItem, public Instanced<ARScreenshotController> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *stage MEMBER stage)                            // all that the picture shows
    Q_PROPERTY(bool waitShot MEMBER waitShot NOTIFY changed)              // one at a time
    Q_PROPERTY(QString capturedImage MEMBER capturedImage NOTIFY changed) // while it shrinks away
public:
    explicit ARScreenshotController(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    Q_INVOKABLE void OnButtonShot();
    Q_INVOKABLE void HideCapturedImage();

signals:
    void changed();

private:
    static Task CaptureBoth(Ref<ARScreenshotController> self);
    static Task CallShootAPI();

    QPointer<QQuickItem> stage;
    QSharedPointer<QQuickItemGrabResult> renderTex;
    QString capturedImage;
    bool waitShot = false;
};
} // namespace Drov
