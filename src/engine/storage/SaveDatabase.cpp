#include "engine/storage/SaveDatabase.h"

#include "engine/core/FrameLoop.h"
#include "engine/storage/SavedRows.h"

#include <QFile>
#include <QUuid>
#include <QtEndian>

// Has a connection of its own, but leaves the mending to its owner: a file must not be replaced under an open connection.
class SaveStore::Database::Writer {
public:
    Writer(Database &o, std::deque<SaveJob> j)
        : owner(o.weak_from_this()), file(o.file), mendable(o.mends > 0), jobs(std::move(j)), thread([this] { Run(); })
    {
    }
    ~Writer() { Stop(); }

    void Add(SaveJob job)
    {
        {
            const std::lock_guard guard(lock);
            jobs.push_back(std::move(job));
        }
        wake.notify_all();
    }
    // False if it waits for the file to be mended.
    bool Finish()
    {
        std::unique_lock guard(lock);
        wake.wait(guard, [this] { return jobs.empty() || stuck; });
        return !stuck;
    }
    bool Stuck()
    {
        const std::lock_guard guard(lock);
        return stuck;
    }
    // Ends after the job at hand and gives the others back.
    std::deque<SaveJob> Stop()
    {
        {
            const std::lock_guard guard(lock);
            ending = true;
        }
        wake.notify_all();
        if (thread.joinable()) thread.join();
        return std::move(jobs);
    }

private:
    void Run()
    {
        Work();
        if (!Stuck()) return;
        FrameLoop::Get().Post([owner = owner] {
            if (const auto there = owner.lock(); there && there->writer && there->writer->Stuck()) there->Mend();
        });
    }
    void Work()
    {
        SaveStore store;
        store.database = std::make_shared<Database>(file);
        store.database->mends = 0;
        const bool open = store.database->Open(), broken = !open && store.database->damaged && mendable;
        if (!open) store.database.reset();
        std::unique_lock guard(lock);
        for (;;) {
            wake.wait(guard, [this] { return ending || !jobs.empty(); });
            if (ending) return;
            if (broken) {
                stuck = true;
                wake.notify_all();
                return;
            }
            SaveJob &job = jobs.front(); // stays in the queue meanwhile, so that Finish waits for it
            guard.unlock();
            const bool ok = store.Together([&] { return job.Writes(store); });
            const bool again = !ok && mendable && store.database && store.database->damaged;
            if (!again && job.Done) FrameLoop::Get().Post([done = std::move(job.Done), ok] { done(ok); });
            guard.lock();
            stuck = again;
            if (!again) jobs.pop_front();
            wake.notify_all();
            if (again) return;
        }
    }

    const std::weak_ptr<Database> owner;
    const QString file;
    const bool mendable;
    std::mutex lock;
    std::condition_variable wake;
    std::deque<SaveJob> jobs;
    bool ending = false, stuck = false;
    std::thread thread;
};

SaveStore::Database::Database(QString f) : file(std::move(f)), name(QUuid::createUuid().toString()) {}

SaveStore::Database::~Database()
{
    Finish();
    writer.reset();
    Close();
}

// SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_IOERR_READ: a part that the disk does not give out any more.
static bool IsDamage(int code) { return (code & 0xff) == 11 || (code & 0xff) == 26 || code == 266; }

bool SaveStore::Database::Open()
{
    sql = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), name);
    sql.setDatabaseName(file);
    trouble = 0;
    // What is deleted is overwritten, or a mended file would bring it back.
    const bool open = sql.open() && Do("PRAGMA page_size=4096") && Do("PRAGMA journal_mode=WAL") && Do("PRAGMA synchronous=NORMAL") &&
                      Do("PRAGMA secure_delete=ON") &&
                      Do("CREATE TABLE IF NOT EXISTS save(file TEXT, key TEXT, value BLOB, PRIMARY KEY(file, key))") &&
                      Do("SELECT 1 FROM save LIMIT 1");
    damaged =
        !open && ((trouble & 0xff) == 1 || (trouble & 0xff) == 8 || IsDamage(trouble)); // a broken head may speak of a format or of rights
    return open;
}

void SaveStore::Database::Close()
{
    sql.close();
    sql = {};
    QSqlDatabase::removeDatabase(name);
}

static const QString Fresh = QStringLiteral(".mended");

static void Remove(const QString &file)
{
    for (const char *end : {"", "-wal", "-shm"}) QFile::remove(file + QLatin1String(end));
}

bool SaveStore::Database::Begin()
{
    // Killed between the last two steps of the mending.
    if (!QFile::exists(file)) QFile::rename(file + Fresh, file);
    return Open() || (damaged && Mend());
}

bool SaveStore::Database::Mend()
{
    if (!mends) return false;
    --mends;
    qWarning("The save store is damaged; all that can still be read is kept");
    std::deque<SaveJob> jobs;
    if (writer) jobs = writer->Stop();
    writer.reset();
    Close();
    const bool mended = Renew();
    if (!mended) mends = 0;
    const bool open = Open();
    if (!jobs.empty()) writer = std::make_unique<Writer>(*this, std::move(jobs));
    return mended && open;
}

// Puts a new file in the place of the old one, which is kept aside. Until the new one is whole, the old one stays: a
// full disk must not cost her what is still in it.
bool SaveStore::Database::Renew()
{
    const QString fresh = file + Fresh;
    Remove(fresh);
    if (!Database(fresh).Open()) return false;
    // What was written last may still be in the journal. Closing the file takes it in, if its first page can be read; and
    // that one is the same in all stores but for some counters.
    if (Database old(file); !old.Open() && old.damaged) {
        old.Close();
        QFile from(fresh), to(file);
        QByteArray head = from.open(QIODevice::ReadOnly) ? from.read(SavedRow::PageSize) : QByteArray();
        if (head.size() == SavedRow::PageSize && to.open(QIODevice::ReadWrite)) {
            qToBigEndian(quint32(to.size() / SavedRow::PageSize), head.data() + 28);
            to.write(head);
            to.close();
            Database(file).Open();
        }
    }
    if (Database next(fresh); !next.Open() || !next.Fill(file)) return false;
    for (const char *end : {"-wal", "-shm", ""}) {
        const QString old = file + QLatin1String(end), aside = old + QStringLiteral(".damaged");
        QFile::remove(aside);
        QFile::rename(old, aside);
    }
    return QFile::rename(fresh, file);
}

bool SaveStore::Database::Fill(const QString &from)
{
    std::vector<SavedRow> rows;
    return SavedRow::ReadAll(from, rows) && Together([&] {
               for (const SavedRow &row : rows) Put(row.file, row.key, row.value);
               return true;
           });
}

void SaveStore::Database::Note(const QSqlError &error)
{
    if (!error.isValid()) return;
    qWarning("Save store: %s", qPrintable(error.text())); // it names the statement only, never a value
    trouble = error.nativeErrorCode().toInt();
    damaged |= IsDamage(trouble);
}

QSqlQuery SaveStore::Database::Ask(const char *text, std::initializer_list<QVariant> values)
{
    QSqlQuery query(sql);
    query.setForwardOnly(true);
    const bool ready = query.prepare(QLatin1String(text));
    for (const QVariant &value : values) query.addBindValue(value);
    if (!ready || !query.exec()) Note(query.lastError());
    return query;
}

bool SaveStore::Database::Do(const char *text, std::initializer_list<QVariant> values)
{
    const bool ok = Ask(text, values).isActive();
    failed |= !ok;
    return ok;
}

bool SaveStore::Database::Put(const QString &file, const QString &key, const QByteArray &value)
{
    // What fills several pages does not go over the old ones: a broken link between them would not be noticed there, and
    // the new value would be lost.
    return Do(value.size() < SavedRow::PageSize ? "INSERT INTO save VALUES(?,?,?) ON CONFLICT DO UPDATE SET value=excluded.value"
                                                : "INSERT OR REPLACE INTO save VALUES(?,?,?)",
              {file, key, value});
}

QStringList SaveStore::Database::List(const char *text, std::initializer_list<QVariant> values)
{
    QStringList list;
    auto query = Ask(text, values);
    while (query.next()) list << query.value(0).toString();
    if (query.isActive()) Note(query.lastError());
    return list;
}

bool SaveStore::Database::Together(const std::function<bool()> &writes)
{
    if (depth) { // part of a larger whole, which fails with it
        const bool ok = writes();
        failed |= !ok;
        return ok;
    }
    return Try([&] {
        // Immediate: one that reads first and writes later could find that another connection has written in between.
        if (!Do("BEGIN IMMEDIATE")) return false;
        failed = false;
        ++depth;
        const bool ok = writes() && !failed && !damaged;
        --depth;
        if (ok && Do("COMMIT")) return true;
        Do("ROLLBACK");
        return false;
    });
}

void SaveStore::Database::Later(SaveJob job)
{
    if (!writer) writer = std::make_unique<Writer>(*this, std::deque<SaveJob>());
    writer->Add(std::move(job));
}

void SaveStore::Database::Finish()
{
    while (writer && !writer->Finish()) Mend();
}
