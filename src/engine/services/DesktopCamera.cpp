#include "engine/services/DesktopCamera.h"

#include <QCamera>
#include <QCameraDevice>
#include <QMediaCaptureSession>
#include <QMediaDevices>
#include <QVideoFrame>
#include <QVideoSink>

struct DesktopCamera::Film {
    explicit Film(const QCameraDevice &device) : camera(device)
    {
        session.setVideoSink(&sink);
        session.setCamera(&camera);
    }
    // Members die in reverse order: the camera first, then the session, and last the sink that the
    // pictures go to.
    QVideoSink sink;
    QMediaCaptureSession session;
    QCamera camera;
    bool playing = true;
};

// Defined here because deleting a Film needs the whole struct, which the header only declares.
DesktopCamera::DesktopCamera() = default;
DesktopCamera::~DesktopCamera() = default;

QStringList DesktopCamera::Names() const
{
    QStringList names;
    for (const QCameraDevice &device : QMediaDevices::videoInputs()) names << QString::fromUtf8(device.id());
    return names.isEmpty() ? CameraStandIn::Names() : names;
}

// The smallest that is as large as wished, or else the largest; fast before slow.
static QCameraFormat Nearest(const QCameraDevice &device, QSize wished, int picturesPerSecond)
{
    const auto rank = [&](const QCameraFormat &format) {
        const QSize size = format.resolution();
        const double pixels = double(size.width()) * size.height(), enough = double(wished.width()) * wished.height();
        // Compared from left to right. Wishing 640x480 at 30, a format of 24 or more counts as
        // fast; among those 640x480 beats 1280x720, being the smaller that is enough, and both
        // beat 320x240.
        return std::tuple(format.maxFrameRate() >= float(picturesPerSecond) * .8f, pixels >= enough, pixels >= enough ? -pixels : pixels);
    };
    const auto formats = device.videoFormats();
    const auto best = std::ranges::max_element(formats, {}, rank);
    // Without formats the result is null, and Open leaves the camera at its own default.
    return best == formats.end() ? QCameraFormat() : *best;
}

void DesktopCamera::Open(const QString &name, QSize wished, int picturesPerSecond)
{
    Close();
    for (const QCameraDevice &device : QMediaDevices::videoInputs()) {
        if (QString::fromUtf8(device.id()) != name) continue;
        film = std::make_unique<Film>(device);
        // Some cameras bring their pictures on a thread of their own.
        QObject::connect(&film->sink, &QVideoSink::videoFrameChanged, &film->sink, [this](const QVideoFrame &picture) {
            // The sink is the receiver, so this runs on the sink's thread and ends with the film.
            // In a pause the camera runs on and its pictures are dropped.
            if (film->playing) OnPicture(picture);
        });
        if (const QCameraFormat format = Nearest(device, wished, picturesPerSecond); !format.isNull()) film->camera.setCameraFormat(format);
        film->camera.start();
        return;
    }
    CameraStandIn::Open(name, wished, picturesPerSecond);
}

void DesktopCamera::SetPlaying(bool on)
{
    if (film) film->playing = on;
    CameraStandIn::SetPlaying(on);
}

void DesktopCamera::Close()
{
    film.reset();
    CameraStandIn::Close();
}
