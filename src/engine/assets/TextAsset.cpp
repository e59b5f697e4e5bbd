#include "engine/assets/TextAsset.h"

#include <QFile>
#include <QHash>
#include <QMutex>

TextAsset TextAsset::Read(const QString &id, const QString &path)
{
    static QMutex lock;
    static QHash<QString, std::weak_ptr<const Data>> inUse;
    TextAsset asset;
    {
        const QMutexLocker guard(&lock);
        asset.data = inUse.value(path).lock();
    }
    if (!asset.data) {
        QFile file(path);
        if (path.isEmpty() || !file.open(QIODevice::ReadOnly)) return {};
        asset.data = std::make_shared<const Data>(Data{path, file.readAll()});
        const QMutexLocker guard(&lock);
        inUse.removeIf([](const auto &entry) { return entry.value().expired(); });
        inUse.insert(path, asset.data);
    }
    asset.id = id;
    return asset;
}
