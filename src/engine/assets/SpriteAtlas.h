#pragma once
// Many small pictures in one file. The first line is a JSON object that gives each one's place and size in bytes
// behind that line. They stay encoded: a screen pays for the few that it shows, and the canvas packs the textures
// of small pictures together by itself.
#include <QByteArray>
#include <QHash>
#include <QString>
#include <QStringList>
#ifndef Q_MOC_RUN
#include <memory>

class SpriteAtlas {
public:
    // None if the file is missing or damaged.
    static std::shared_ptr<const SpriteAtlas> Open(const QString &path);

    bool Has(const QString &name) const { return places.contains(name); }
    QStringList Names() const { return places.keys(); }
    QByteArray Read(const QString &name) const; // the encoded picture

private:
    QString path;
    QHash<QString, std::pair<qint64, qint64>> places;
};
#endif
