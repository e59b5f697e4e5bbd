#pragma once
// What a set of content holds: for each key (a group of assets that is fetched together) its files with size and hash.
// Files are only ever looked up here; an address that could lead out of the content is not taken in.
#include <QByteArray>
#include <QHash>
#include <QString>
#include <QStringList>
#ifndef Q_MOC_RUN
#include <memory>
#include <vector>

struct CatalogFile {
    QString Address; // the asset's project path
    qint64 Size = 0;
    QString Hash; // SHA-256, hexadecimal
    QString Name() const { return Address.section('/', -1); }
};

class Catalog {
public:
    // None if the text is no catalog.
    static std::shared_ptr<const Catalog> Parse(const QByteArray &text);

    const QStringList &Keys() const { return keys; }
    // A key with an entry that cannot be taken.
    bool IsInvalid(const QString &key) const { return invalid.contains(key); }
    const std::vector<CatalogFile> &Files(const QString &key) const;
    const CatalogFile *Find(const QString &address) const;
    // By "<key>/<file name>", with or without its endings.
    const CatalogFile *FindNamed(const QString &id) const;
    const CatalogFile *FindHash(const QString &hash) const { return byHash.value(hash); }

    static bool IsSafeAddress(const QString &address);

private:
    QStringList keys, invalid;
    QHash<QString, std::vector<CatalogFile>> files;
    QHash<QString, const CatalogFile *> byAddress, byName, byHash;
};
#endif
