#include "engine/assets/ArtProvider.h"

#include "engine/assets/Content.h"
#include "engine/assets/Pictures.h"
#include "engine/core/FrameLoop.h"

#include <QThreadPool>

namespace {
// Reads one picture, fetching its file first where that has not been downloaded. Outlives a response that was dropped.
class Reading : public QObject, public std::enable_shared_from_this<Reading> {
    Q_OBJECT
public:
    Reading(QString i, QSize s) : id(std::move(i)), size(s) {}
    void Begin()
    {
        QThreadPool::globalInstance()->start([self = shared_from_this()] { self->Run(); });
    }
    std::atomic<bool> Cancelled = false;
signals:
    void Done(const QImage &image);

private:
    void Run()
    {
        const QImage image = Cancelled ? QImage() : Pictures::Read(id, size);
        if (!image.isNull() || asked || Cancelled || !Content::Get().CanFetch(id)) {
            emit Done(image);
            return;
        }
        asked = true;
        FrameLoop::Get().Post([self = shared_from_this()] { Content::Get().Require(self->id, [self](bool) { self->Begin(); }); });
    }
    QString id;
    QSize size;
    bool asked = false;
};

class Response : public QQuickImageResponse {
public:
    Response(const QString &id, QSize size) : reading(std::make_shared<Reading>(id, size))
    {
        connect(reading.get(), &Reading::Done, this, [this](const QImage &i) {
            image = i;
            emit finished();
        });
        reading->Begin();
    }
    ~Response() override { reading->Cancelled = true; }
    void cancel() override { reading->Cancelled = true; }
    QQuickTextureFactory *textureFactory() const override
    {
        return image.isNull() ? nullptr : QQuickTextureFactory::textureFactoryForImage(image);
    }

private:
    std::shared_ptr<Reading> reading;
    QImage image;
};
} // namespace

QQuickImageResponse *ArtProvider::requestImageResponse(const QString &id, const QSize &requestedSize)
{
    return new Response(id, requestedSize);
}

#include "ArtProvider.moc"
