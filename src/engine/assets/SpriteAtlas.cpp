#include "engine/assets/SpriteAtlas.h"

#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>

std::shared_ptr<const SpriteAtlas> SpriteAtlas::Open(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) return {};
    const QByteArray head = file.readLine(1 << 20);
    const QJsonDocument document = QJsonDocument::fromJson(head);
    if (!document.isObject()) return {};
    auto atlas = std::make_shared<SpriteAtlas>();
    atlas->path = path;
    const QJsonObject sprites = document.object();
    for (auto sprite = sprites.begin(); sprite != sprites.end(); ++sprite) {
        const QJsonValue place = sprite.value();
        const qint64 start = place[0].toInteger(-1), size = place[1].toInteger(-1);
        if (start < 0 || size < 0 || size > file.size() - head.size() - start) return {};
        atlas->places.insert(sprite.key(), {head.size() + start, size});
    }
    return atlas;
}

QByteArray SpriteAtlas::Read(const QString &name) const
{
    const auto place = places.constFind(name);
    QFile file(path);
    if (place == places.cend() || !file.open(QIODevice::ReadOnly) || !file.seek(place->first)) return {};
    return file.read(place->second);
}
