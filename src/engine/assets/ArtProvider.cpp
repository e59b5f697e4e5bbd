/*
 * Answers QML's picture requests without holding up the interface. A Response starts a Reading,
 * which reads on the thread pool; if nothing came and the content can be fetched, it goes through
 * the frame loop to Content::Require and then reads once more. Done brings the image back to the
 * Response, which colours it if asked and emits finished. A cancelled request also ends in
 * finished, with an empty image if it had not been read yet.
 */
#include "engine/assets/ArtProvider.h"

#include "engine/assets/Content.h"
#include "engine/assets/Pictures.h"
#include "engine/core/FrameLoop.h"

#include <QPainter>
#include <QThreadPool>

namespace {
// Reads one picture, fetching its file first where that has not been downloaded. Outlives a response that was dropped.
class Reading : public QObject, public std::enable_shared_from_this<Reading> {
    Q_OBJECT
public:
    Reading(QString i, QSize s) : id(std::move(i)), size(s) {}
    void Begin()
    {
        // The captured pointer keeps the Reading alive until Run has ended, even if its Response
        // is gone.
        QThreadPool::globalInstance()->start([self = shared_from_this()] { self->Run(); });
    }
    // Atomic because the Response sets it while a pool thread may be reading it.
    std::atomic<bool> Cancelled = false;
signals:
    void Done(const QImage &image);

private:
    void Run()
    {
        const QImage image = Cancelled ? QImage() : Pictures::Read(id, size);
        if (image.isNull() && !asked && !Cancelled) Pictures::Doubt(id);
        if (!image.isNull() || asked || Cancelled || !Content::Get().CanFetch(id)) {
            emit Done(image);
            return;
        }
        // Allows one fetch only; the second Run reports whatever it finds, so a broken file cannot
        // loop.
        asked = true;
        // Require works on a table without a lock, so it is called from the frame loop and not
        // from this thread.
        FrameLoop::Get().Post([self = shared_from_this()] { Content::Get().Require(self->id, [self](bool) { self->Begin(); }); });
    }
    QString id;
    QSize size;
    bool asked = false;
};

// The shape of a picture in one colour.
QImage Inked(const QImage &shape, const QColor &ink)
{
    QImage inked = shape.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    QPainter painter(&inked);
    // SourceIn keeps the alpha of the shape and takes the colour from the ink.
    painter.setCompositionMode(QPainter::CompositionMode_SourceIn);
    painter.fillRect(inked.rect(), ink);
    return inked;
}

class Response : public QQuickImageResponse {
public:
    Response(const QString &id, QSize size) : reading(std::make_shared<Reading>(id.section(u'?', 0, 0), size))
    {
        // For `ui/heart?ink=5B3A40` this is #5B3A40. Without an ink only `#` remains, which is no
        // valid colour, and the image stays as it is.
        const QColor ink(u'#' + id.section(QStringLiteral("?ink="), 1));
        connect(reading.get(), &Reading::Done, this, [this, ink](const QImage &i) {
            image = ink.isValid() && !i.isNull() ? Inked(i, ink) : i;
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
