#include "engine/storage/SaveStore.h"

#include "engine/core/FrameLoop.h"

#include <QCborArray>
#include <QDir>
#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>
#include <QUuid>
#include <condition_variable>
#include <deque>
#include <thread>

// A raw file is the row with this key.
static const QString RawKey = QLatin1String("");

struct SaveStore::Database {
    QString folder;
    QString name = QUuid::createUuid().toString(); // connections belong to one thread and are told apart by name
    QSqlDatabase sql;
    int depth = 0;
    bool failed = false;
    bool damaged = false; // the file is no database any more

    ~Database()
    {
        sql.close();
        sql = {};
        QSqlDatabase::removeDatabase(name);
    }
    bool Open()
    {
        sql = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), name);
        sql.setDatabaseName(folder + QStringLiteral("/save.db"));
        return sql.open() && Do("PRAGMA journal_mode=WAL") && Do("PRAGMA synchronous=NORMAL") &&
               Do("CREATE TABLE IF NOT EXISTS save(file TEXT, key TEXT, value BLOB, PRIMARY KEY(file, key))") &&
               Do("SELECT 1 FROM save LIMIT 1");
    }
    QSqlQuery Ask(const char *text, std::initializer_list<QVariant> values = {})
    {
        QSqlQuery query(sql);
        query.setForwardOnly(true);
        const bool ready = query.prepare(QLatin1String(text));
        for (const QVariant &value : values) query.addBindValue(value);
        if (!ready || !query.exec()) {
            const QSqlError error = query.lastError();
            qWarning("Save store: %s", qPrintable(error.text())); // it names the statement only, never a value
            damaged |= error.nativeErrorCode() == QLatin1String("11") || error.nativeErrorCode() == QLatin1String("26");
        }
        return query;
    }
    bool Do(const char *text, std::initializer_list<QVariant> values = {})
    {
        const bool ok = Ask(text, values).isActive();
        failed |= !ok;
        return ok;
    }
};

// Writes large things with a connection of its own.
class SaveStore::Writer {
public:
    explicit Writer(QString f) : folder(std::move(f)), thread([this] { Run(); }) {}
    ~Writer()
    {
        {
            const std::lock_guard guard(lock);
            ending = true;
        }
        wake.notify_all();
        thread.join();
    }
    void Add(std::function<void(SaveStore &)> job)
    {
        {
            const std::lock_guard guard(lock);
            jobs.push_back(std::move(job));
        }
        wake.notify_all();
    }
    void Finish()
    {
        std::unique_lock guard(lock);
        wake.wait(guard, [this] { return jobs.empty(); });
    }

private:
    void Run()
    {
        SaveStore store;
        store.Open(folder);
        std::unique_lock guard(lock);
        for (;;) {
            wake.wait(guard, [this] { return ending || !jobs.empty(); });
            if (jobs.empty()) return;
            auto &job = jobs.front(); // stays in the queue meanwhile, so that Finish waits for it
            guard.unlock();
            job(store);
            guard.lock();
            jobs.pop_front();
            wake.notify_all();
        }
    }

    QString folder;
    std::mutex lock;
    std::condition_variable wake;
    std::deque<std::function<void(SaveStore &)>> jobs;
    bool ending = false;
    std::thread thread;
};

SaveStore::SaveStore() = default;
SaveStore::~SaveStore() { Close(); }

SaveStore &SaveStore::Get()
{
    static SaveStore store;
    return store;
}

bool SaveStore::Open(const QString &folder)
{
    Close();
    QDir().mkpath(folder);
    const auto open = [&] {
        database = std::make_unique<Database>();
        database->folder = folder;
        return database->Open();
    };
    if (open()) return true;
    // A damaged file would end every later start too; it is put aside and the game starts anew. A full disk or another
    // passing trouble must not cost her what is in a good one.
    const bool damaged = database->damaged;
    database.reset();
    if (!damaged) return false;
    for (const char *end : {"", "-wal", "-shm"}) {
        const QString file = folder + QStringLiteral("/save.db") + QLatin1String(end);
        QFile::remove(file + QStringLiteral(".damaged"));
        QFile::rename(file, file + QStringLiteral(".damaged"));
    }
    if (open()) return true;
    database.reset();
    return false;
}

void SaveStore::Close()
{
    writer.reset();
    database.reset();
}

bool SaveStore::IsOpen() const { return database != nullptr; }

QCborValue SaveStore::Read(const QString &file, const QString &key) const
{
    if (!database || key.isEmpty()) return {};
    auto query = database->Ask("SELECT value FROM save WHERE file=? AND key=?", {file, key});
    return query.next() ? QCborValue::fromCbor(query.value(0).toByteArray()) : QCborValue();
}

static const char *const Put = "INSERT INTO save VALUES(?,?,?) ON CONFLICT DO UPDATE SET value=excluded.value";

bool SaveStore::Write(const QString &file, const QString &key, const QCborValue &value)
{
    return database && !key.isEmpty() && database->Do(Put, {file, key, value.toCbor()});
}

bool SaveStore::Has(const QString &key, const QString &file) const
{
    return database && !key.isEmpty() && database->Ask("SELECT 1 FROM save WHERE file=? AND key=?", {file, key}).next();
}

QStringList SaveStore::Keys(const QString &file) const
{
    QStringList keys;
    if (!database) return keys;
    auto query = database->Ask("SELECT key FROM save WHERE file=? AND key<>'' ORDER BY key", {file});
    while (query.next()) keys << query.value(0).toString();
    return keys;
}

bool SaveStore::Delete(const QString &key, const QString &file)
{
    return database && !key.isEmpty() && database->Do("DELETE FROM save WHERE file=? AND key=?", {file, key});
}

bool SaveStore::DeletePrefix(const QString &prefix, const QString &file)
{
    return database &&
           database->Do("DELETE FROM save WHERE file=? AND key<>'' AND substr(key,1,?)=?", {file, int(prefix.toUcs4().size()), prefix});
}

QByteArray SaveStore::LoadFile(const QString &file) const
{
    if (!database) return {};
    auto query = database->Ask("SELECT value FROM save WHERE file=? AND key=?", {file, RawKey});
    return query.next() ? query.value(0).toByteArray() : QByteArray();
}

qint64 SaveStore::FileSize(const QString &file) const
{
    if (!database) return 0;
    auto query = database->Ask("SELECT length(value) FROM save WHERE file=? AND key=?", {file, RawKey});
    return query.next() ? query.value(0).toLongLong() : 0;
}

bool SaveStore::SaveFile(const QString &file, const QByteArray &bytes)
{
    return database && database->Do(Put, {file, RawKey, bytes.isNull() ? QByteArray("") : bytes});
}

bool SaveStore::HasFile(const QString &file) const
{
    return database && database->Ask("SELECT 1 FROM save WHERE file=? LIMIT 1", {file}).next();
}

QStringList SaveStore::Files(const QString &prefix) const
{
    QStringList files;
    if (!database) return files;
    auto query = database->Ask("SELECT DISTINCT file FROM save ORDER BY file");
    while (query.next())
        if (const QString file = query.value(0).toString(); file.startsWith(prefix)) files << file;
    return files;
}

bool SaveStore::DeleteFile(const QString &file) { return database && database->Do("DELETE FROM save WHERE file=?", {file}); }

bool SaveStore::Together(const std::function<bool()> &writes)
{
    if (!database) return false;
    if (database->depth > 0) { // part of a larger whole, which fails with it
        const bool ok = writes();
        database->failed |= !ok;
        return ok;
    }
    // Immediate: one that reads first and writes later could find that another connection has written in between.
    if (!database->Do("BEGIN IMMEDIATE")) return false;
    database->failed = false;
    ++database->depth;
    const bool ok = writes() && !database->failed;
    --database->depth;
    if (ok && database->Do("COMMIT")) return true;
    database->Do("ROLLBACK");
    return false;
}

void SaveStore::Later(std::function<bool(SaveStore &)> writes, std::function<void(bool)> done)
{
    if (!database) {
        if (done) FrameLoop::Get().Post([done = std::move(done)] { done(false); });
        return;
    }
    if (!writer) writer = std::make_unique<Writer>(database->folder);
    writer->Add([writes = std::move(writes), done = std::move(done)](SaveStore &store) {
        const bool ok = store.Together([&] { return writes(store); });
        if (done) FrameLoop::Get().Post([done, ok] { done(ok); });
    });
}

void SaveStore::Flush()
{
    if (writer) writer->Finish();
}

QCborValue SaveStore::ListTo(const std::vector<int> &list)
{
    QCborArray array;
    for (const int value : list) array.append(value);
    return array;
}

bool SaveStore::From(const QCborValue &stored, bool &value)
{
    value = stored.toBool();
    return stored.isBool();
}

bool SaveStore::From(const QCborValue &stored, int &value)
{
    const qint64 wide = stored.toInteger();
    value = int(wide);
    return stored.isInteger() && value == wide;
}

bool SaveStore::From(const QCborValue &stored, qint64 &value)
{
    value = stored.toInteger();
    return stored.isInteger();
}

bool SaveStore::From(const QCborValue &stored, QString &value)
{
    value = stored.toString();
    if (stored.isString() && value.isNull()) value = QStringLiteral("");
    return stored.isString() || stored.isNull();
}

bool SaveStore::From(const QCborValue &stored, QByteArray &value)
{
    value = stored.toByteArray();
    return stored.isByteArray();
}

bool SaveStore::From(const QCborValue &stored, std::vector<int> &value)
{
    value.clear();
    const QCborArray array = stored.toArray();
    for (const QCborValue &entry : array) value.push_back(int(entry.toInteger()));
    return stored.isArray();
}
