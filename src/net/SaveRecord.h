#pragma once
// Records, and arrays of them, in the save store.
#include "engine/storage/SaveStore.h"
#include "records/Codec.h"
#ifndef Q_MOC_RUN

template<class T> bool SaveRecord(const QString &key, const T &record, const QString &file = SaveStore::DefaultFile)
{
    return SaveStore::Get().Save(key, ToPack(record), file);
}

// Nothing when there is none, or when it cannot be read.
template<class T> std::optional<T> LoadRecord(const QString &key, const QString &file = SaveStore::DefaultFile)
{
    T record{};
    const QByteArray bytes = SaveStore::Get().Load<QByteArray>(key, {}, file);
    if (bytes.isEmpty() || !FromPack(bytes, record)) return {};
    return record;
}
#endif
