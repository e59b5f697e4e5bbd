/*
 * Turns the JSON text of a catalog into lookup tables by address, hash and name. Parse first takes
 * in all groups, dropping entries that fail a check and marking their group invalid, and only then
 * builds the tables, which point into the stored files. The result is const and shared, so those
 * pointers hold as long as someone keeps the catalog.
 */
#include "engine/assets/Catalog.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QRegularExpression>

bool Catalog::IsSafeAddress(const QString &address)
{
    // Each part must begin with a letter, digit or underscore. So `a/../b`, `/a` and `a//b` are
    // refused, while `a/b.c` passes.
    static const QRegularExpression safe(QStringLiteral(R"(\A[A-Za-z0-9_][A-Za-z0-9_. -]*(/[A-Za-z0-9_][A-Za-z0-9_. -]*)*\z)"));
    return address.size() < 400 && safe.match(address).hasMatch();
}

std::shared_ptr<const Catalog> Catalog::Parse(const QByteArray &text)
{
    static const QRegularExpression hash(QStringLiteral("\\A[0-9a-f]{64}\\z"));
    const QJsonValue groups = QJsonDocument::fromJson(text).object().value(QStringLiteral("files"));
    if (!groups.isObject()) return {};
    auto catalog = std::make_shared<Catalog>();
    const QJsonObject object = groups.toObject();
    for (auto group = object.begin(); group != object.end(); ++group) {
        catalog->keys << group.key();
        std::vector<CatalogFile> files;
        for (const QJsonValue row : group->toArray()) {
            // A size that is missing or no number becomes -1 and fails the check below.
            CatalogFile file{row[0].toString(), row[1].toInteger(-1), row[2].toString()};
            if (IsSafeAddress(file.Address) && file.Size >= 0 && hash.match(file.Hash).hasMatch())
                files.push_back(std::move(file));
            else if (!catalog->IsInvalid(group.key()))
                catalog->invalid << group.key();
        }
        catalog->files.insert(group.key(), std::move(files));
    }
    // A separate pass, because a vector that still grows would move its files and leave the
    // pointers dangling.
    for (auto group = catalog->files.cbegin(); group != catalog->files.cend(); ++group)
        for (const CatalogFile &file : *group) {
            const QString name = file.Name();
            catalog->byAddress.insert(file.Address, &file);
            catalog->byHash.insert(file.Hash, &file);
            catalog->byName.insert(group.key() + '/' + name, &file);
            // Cut at the first dot: `a.b.png` in group `ui` is found as `ui/a.b.png` and as
            // `ui/a`. If two files share a short name, the later one wins.
            catalog->byName.insert(group.key() + '/' + name.section('.', 0, 0), &file);
        }
    return catalog;
}

const std::vector<CatalogFile> &Catalog::Files(const QString &key) const
{
    // Static, so that the reference returned for an unknown key stays valid.
    static const std::vector<CatalogFile> none;
    const auto found = files.constFind(key);
    return found == files.cend() ? none : *found;
}

const CatalogFile *Catalog::Find(const QString &address) const { return byAddress.value(address); }

const CatalogFile *Catalog::FindNamed(const QString &id) const { return byName.value(id); }
