#pragma once
// Remembers which gift draws and ill-boyfriend items the player has already seen; all others get a "new" mark.
#include <QHash>
#include <QString>
#ifndef Q_MOC_RUN
#include <optional>
#include <set>
#include <vector>

namespace Drov {
class NewMarkManager {
public:
    static inline const QString DisplayedGachaProductIdsSaveKey = QStringLiteral("DisplayedGachaProductIds");
    static inline const QString DisplayedIllItemIdsSaveKey = QStringLiteral("DisplayedIllItemIds");

    // Any other key, also none, has no marks.
    bool IsNew(const QString &saveKey, int id) const;
    void Save(const QString &saveKey, int id) { Save(saveKey, std::vector{id}); }
    void Save(const QString &saveKey, const std::vector<int> &ids);
    // The key of a store menu, none for a menu without marks of this kind.
    static QString GetStoreSaveKey(int menu);

private:
    std::set<int> Seen(const QString &saveKey) const;
    QHash<QString, std::optional<std::set<int>>> displayedIdDict{{DisplayedGachaProductIdsSaveKey, {}}, {DisplayedIllItemIdsSaveKey, {}}};
};
} // namespace Drov
#endif
