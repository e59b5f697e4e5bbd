#include "engine/rooms/RoomPicture.h"

#include "engine/core/FrameLoop.h"
#include "engine/rooms/RoomStage.h"

#include <QImage>
#include <QPointer>
#include <QThreadPool>

void RoomPicture::SetName(const QString &now)
{
    if (std::exchange(name, now) == now) return;
    emit nameChanged();
    setTextureData({});
    const QString file = RoomStage::Get().picture(name).toLocalFile();
    if (file.isEmpty()) return;
    ++reading;
    QThreadPool::globalInstance()->start([self = QPointer(this), now, file] {
        const QImage image = QImage(file).convertToFormat(QImage::Format_RGBA8888).mirrored(); // materials count from below
        const QByteArray pixels(reinterpret_cast<const char *>(image.constBits()), image.sizeInBytes());
        FrameLoop::Get().Post([self, now, pixels, size = image.size()] {
            --reading;
            if (!self || self->name != now) return;
            self->setSize(size);
            self->setTextureData(pixels);
        });
    });
}

#include "moc_RoomPicture.cpp"
