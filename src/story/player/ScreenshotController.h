#pragma once
// Takes a picture of the stage of a story, without words and buttons, for her album of him.
#include "engine/core/Objects.h"

#include <QImage>
#include <QSharedPointer>

class QQuickItemGrabResult;

class ScreenshotController : public GameItem, public Instanced<ScreenshotController> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString capturedImage MEMBER capturedImage NOTIFY capturedImageChanged) // while it flies away
public:
    explicit ScreenshotController(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    void OnTapScreenshot(QQuickItem *stage); // one at a time
    Q_INVOKABLE void HideCapturedImage();

signals:
    void capturedImageChanged();

private:
    static Task TakeScreenshotAndSave3(Ref<ScreenshotController> self, QQuickItem *stage);

    TaskHandle capture;
    QString capturedImage;
    QSharedPointer<QQuickItemGrabResult> picture;
};
