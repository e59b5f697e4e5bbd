#pragma once
// What the phone remembers for the player who is logged in. It stands in one file of the save store, which goes as a whole
// when another one comes; whatever belongs to the phone stands elsewhere.
#include "engine/storage/SaveStore.h"

namespace Hers {
inline const QString File = QStringLiteral("hers");
inline const QString PictureKey = QStringLiteral("Picture"); // the one that she has chosen for herself

template<Storable T> T Load(const QString &key, T otherwise = {}) { return SaveStore::Get().Load<T>(key, otherwise, File); }
template<Storable T> bool Save(const QString &key, const T &value) { return SaveStore::Get().Save(key, value, File); }
inline bool Has(const QString &key) { return SaveStore::Get().Has(key, File); }
inline bool Delete(const QString &key) { return SaveStore::Get().Delete(key, File); }

// Brings here what earlier versions kept in other places, before anything is read. What cannot move now does so at the next start.
void Gather();
} // namespace Hers
