/*
 * Turns raw picture bytes into an address that a QML Image can load. Url tests the bytes, names
 * them by their MD5 and leaves them with a provider that the engine knows as "memory"; when the
 * Image asks for the address, requestImage looks the bytes up by that name and decodes them. The
 * store is a cache of limited size, so an address holds only while its bytes have not been pushed
 * out.
 */
#include "shell/assets/MemoryPictures.h"

#include "engine/assets/Content.h"
#include "engine/assets/TextAsset.h"

#include <QBuffer>
#include <QCache>
#include <QCryptographicHash>
#include <QImageReader>
#include <QMutex>
#include <QQmlEngine>
#include <QQuickImageProvider>

using namespace Qt::StringLiterals;

class MemoryProvider : public QQuickImageProvider {
public:
    MemoryProvider() : QQuickImageProvider(Image) {}

    void Keep(const QString &id, const QByteArray &bytes)
    {
        const QMutexLocker locker(&lock);
        // The same id means the same bytes, so a second insert would only copy them again. The
        // cache owns the new array and counts its length as the cost.
        if (!pictures.contains(id)) pictures.insert(id, new QByteArray(bytes), bytes.size());
    }
    QImage requestImage(const QString &id, QSize *size, const QSize &wanted) override
    {
        QByteArray bytes;
        {
            // Held only for the lookup, so that decoding blocks nobody. The copy keeps the data
            // alive even if the cache drops its entry meanwhile.
            const QMutexLocker locker(&lock);
            if (const auto *kept = pictures.object(id)) bytes = *kept;
        }
        // An id that is not kept gives empty bytes and so a null picture of no size.
        QImage picture = QImage::fromData(bytes);
        *size = picture.size();
        if (!picture.isNull() && (wanted.width() > 0 || wanted.height() > 0)) {
            // A side that was not asked for takes the picture's own length. A 1000x500 picture
            // wanted at 200x0 gets the box 200x500 and comes out as 200x100; one that fits its box
            // is never enlarged.
            const QSize box(wanted.width() > 0 ? wanted.width() : picture.width(),
                            wanted.height() > 0 ? wanted.height() : picture.height());
            if (box.width() < picture.width() || box.height() < picture.height())
                picture = picture.scaled(box, Qt::KeepAspectRatio, Qt::SmoothTransformation);
        }
        return picture;
    }

private:
    QMutex lock;
    QCache<QString, QByteArray> pictures{64 << 20}; // bytes
};

QString MemoryPictures::Url(QQmlEngine *engine, const QByteArray &bytes)
{
    QBuffer buffer;
    buffer.setData(bytes);
    if (!engine || !buffer.open(QIODevice::ReadOnly)) return {};
    if (!QImageReader(&buffer).canRead()) {
        Content::Get().Doubt(TextAsset::PathOf(bytes));
        return {};
    }
    // Made at the first use for each engine, which then owns it.
    auto *provider = static_cast<MemoryProvider *>(engine->imageProvider(u"memory"_s));
    if (!provider) engine->addImageProvider(u"memory"_s, provider = new MemoryProvider);
    const QString id = QString::fromLatin1(QCryptographicHash::hash(bytes, QCryptographicHash::Md5).toHex());
    provider->Keep(id, bytes);
    return u"image://memory/"_s + id;
}
