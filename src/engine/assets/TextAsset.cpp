#include "engine/assets/TextAsset.h"

#include <QFile>
#include <QHash>
#include <QMutex>

struct TextAsset::InUse {
    QMutex lock;
    QHash<QString, std::weak_ptr<const Data>> byPath;
    static InUse &Get()
    {
        static InUse all;
        return all;
    }
};

TextAsset TextAsset::Read(const QString &id, const QString &path)
{
    InUse &inUse = InUse::Get();
    TextAsset asset;
    {
        const QMutexLocker guard(&inUse.lock);
        asset.data = inUse.byPath.value(path).lock();
    }
    if (!asset.data) {
        QFile file(path);
        if (path.isEmpty() || !file.open(QIODevice::ReadOnly)) return {};
        asset.data = std::make_shared<const Data>(Data{path, file.readAll()});
        const QMutexLocker guard(&inUse.lock);
        inUse.byPath.removeIf([](const auto &entry) { return entry.value().expired(); });
        inUse.byPath.insert(path, asset.data);
    }
    asset.id = id;
    return asset;
}

QString TextAsset::PathOf(const QByteArray &bytes)
{
    InUse &inUse = InUse::Get();
    const QMutexLocker guard(&inUse.lock);
    for (const auto &entry : std::as_const(inUse.byPath))
        if (const auto data = entry.lock(); data && !bytes.isEmpty() && data->bytes.constData() == bytes.constData()) return data->path;
    return {};
}

void TextAsset::Forget(const QString &path)
{
    InUse &inUse = InUse::Get();
    const QMutexLocker guard(&inUse.lock);
    inUse.byPath.remove(path);
}
