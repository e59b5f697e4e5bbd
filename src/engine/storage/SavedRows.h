#pragma once
// What is left in a save store that SQLite finds damaged. The pages are read one by one, without the tree above them:
// there, one broken page would hide all that hang on it.
#include <QByteArray>
#include <QString>
#include <vector>

struct SavedRow {
    qint64 id = 0; // a later row has a larger one
    QString file, key;
    QByteArray value;

    static constexpr int PageSize = 4096; // which the store has to set, as the first page may be the damaged one
    // False if the file cannot be opened.
    static bool ReadAll(const QString &path, std::vector<SavedRow> &rows);
};
