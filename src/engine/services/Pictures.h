#pragma once
// Pictures from the device and to it: its gallery and its cameras.
#include "engine/core/Event.h"
#include "engine/services/Answer.h"

#include <QImage>
#include <QSize>
#include <QStringList>
#ifndef Q_MOC_RUN

class QVideoFrame;

class GalleryService {
public:
    virtual ~GalleryService() = default;
    virtual bool Busy() const = 0; // she is choosing
    // `file` is the chosen picture when done.
    virtual void Pick(const QString &mimeType, std::function<void(Outcome, QString file)> done) = 0;
    // Takes the bytes of a picture file. A name that is there already gets a number; nothing is overwritten.
    virtual void Save(const QByteArray &picture, const QString &name, std::function<void(Outcome)> done) = 0;
};

// One camera is open at a time.
class CameraService {
public:
    virtual ~CameraService() = default;
    virtual QStringList Names() const = 0;
    // Plays at once. A camera gives the size nearest to the wished one that it has, and may take a while to its first picture.
    virtual void Open(const QString &name, QSize wished, int picturesPerSecond) = 0;
    virtual void SetPlaying(bool on) = 0;
    virtual void Close() = 0;

    Event<const QVideoFrame &> OnPicture;
};
#endif
