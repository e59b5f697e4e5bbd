#pragma once

#include "records/Record.h"

#include <QByteArray>
#include <QByteArrayView>

// Records to and from JSON, the language of the server, and MessagePack, in which the device keeps them.
//
//     QString error;
//     if (!FromJson(body, response, &error)) qWarning() << error;   // Api::LoginResponse.data.expires_in: expected int32, found text
//
// Types are strict: a wrong one fails the whole document and leaves the record as it was. Key order is free, unknown
// keys are skipped, missing ones leave the default, of a repeated key the last counts. A null row of an array of
// records is left out.

#ifndef Q_MOC_RUN
namespace Wire {
bool ReadJson(QByteArrayView json, const Type &type, void *value, QString *error);
bool ReadPack(QByteArrayView pack, const Type &type, void *value, QString *error);
QByteArray WriteJson(const Type &type, const void *value);
QByteArray WritePack(const Type &type, const void *value);
QString Describe(const Type &type, const void *value, bool rows);
} // namespace Wire

template<class T> bool FromJson(QByteArrayView json, T &record, QString *error = nullptr)
{
    T fresh{};
    if (!Wire::ReadJson(json, Wire::TypeOf<T>, &fresh, error)) return false;
    record = std::move(fresh);
    return true;
}

template<class T> bool FromPack(QByteArrayView pack, T &record, QString *error = nullptr)
{
    T fresh{};
    if (!Wire::ReadPack(pack, Wire::TypeOf<T>, &fresh, error)) return false;
    record = std::move(fresh);
    return true;
}

template<class T> QByteArray ToJson(const T &record) { return Wire::WriteJson(Wire::TypeOf<T>, &record); }
template<class T> QByteArray ToPack(const T &record) { return Wire::WritePack(Wire::TypeOf<T>, &record); }

// One "name => value" line a field, secrets masked. Arrays show their type only; FullText shows their rows too.
template<class T> QString DebugText(const T &record) { return Wire::Describe(Wire::TypeOf<T>, &record, false); }
template<class T> QString FullText(const T &record) { return Wire::Describe(Wire::TypeOf<T>, &record, true); }
#endif

// From one form to the other without a tree in between. `out` is empty when it fails.
bool JsonToPack(QByteArrayView json, QByteArray &out, QString *error = nullptr);
bool PackToJson(QByteArrayView pack, QByteArray &out, QString *error = nullptr);
