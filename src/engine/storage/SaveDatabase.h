#pragma once
// The file behind a save store: a connection to it, the thread that writes what is large, and what is done once the
// file turns out to be damaged. That may show at any read or write, since nothing reads all of it at the start.
#include "engine/storage/SaveStore.h"

#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>
#include <condition_variable>
#include <deque>
#include <thread>

struct SaveJob {
    std::function<bool(SaveStore &)> Writes;
    std::function<void(bool)> Done;
};

class SaveStore::Database : public std::enable_shared_from_this<Database> {
public:
    explicit Database(QString file);
    ~Database();

    // A damaged file is mended, so that it does not end every later start too. False for trouble that may pass.
    bool Begin();
    // Runs `work`, and once more in the mended file if it came upon damage.
    template<class Work> auto Try(const Work &work)
    {
        if (depth) return work(); // the whole is tried again
        damaged = false;
        auto result = work();
        return damaged && Mend() ? work() : result;
    }
    QSqlQuery Ask(const char *text, std::initializer_list<QVariant> values = {});
    bool Do(const char *text, std::initializer_list<QVariant> values = {});
    bool Put(const QString &file, const QString &key, const QByteArray &value);
    // The first column of all rows.
    QStringList List(const char *text, std::initializer_list<QVariant> values = {});
    bool Together(const std::function<bool()> &writes);

    void Later(SaveJob job);
    void Finish();

private:
    class Writer;

    bool Open();
    void Close();
    bool Mend();
    bool Renew();
    bool Fill(const QString &from);
    void Note(const QSqlError &error);

    const QString file;
    const QString name; // connections belong to one thread and are told apart by name
    QSqlDatabase sql;
    std::unique_ptr<Writer> writer;
    int trouble = 0; // SQLite's code of the last error
    int depth = 0;
    int mends = 3; // a disk that goes on spoiling it is not to be fought for ever
    bool failed = false;
    bool damaged = false;
};
