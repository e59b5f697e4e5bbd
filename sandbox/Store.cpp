#include "sandbox/Store.h"
#include "records/Codec.h"

#include <QCryptographicHash>
#include <QDateTime>
#include <QDir>
#include <QFileInfo>
#include <QRandomGenerator>
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <unistd.h>

namespace Sandbox {

static const char *const Tables[] = {
    ("CREATE TABLE IF NOT EXISTS players(id INTEGER PRIMARY KEY AUTOINCREMENT, code BLOB UNIQUE, takeover TEXT UNIQUE, state TEXT NOT NULL,"
     " seal BLOB)"),
    "CREATE TABLE IF NOT EXISTS tokens(hash BLOB PRIMARY KEY, player INTEGER NOT NULL, expires INTEGER NOT NULL) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS former_codes(hash BLOB PRIMARY KEY) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS settings(name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS pictures(secret TEXT PRIMARY KEY, bytes BLOB NOT NULL)",
    ("CREATE TABLE IF NOT EXISTS messages(player INTEGER, boyfriend INTEGER, no INTEGER, at INTEGER, type TEXT, contents TEXT, guid TEXT,"
     " from_user INTEGER, is_read INTEGER DEFAULT 0, is_cancelled INTEGER DEFAULT 0, PRIMARY KEY(player, boyfriend, no)) WITHOUT ROWID"),
    "CREATE UNIQUE INDEX IF NOT EXISTS message_guids ON messages(player, guid)",
};

StoreFailure::StoreFailure(const QSqlError &error) : std::runtime_error(error.text().toStdString()), code(error.nativeErrorCode().toInt())
{
}

// SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_IOERR_READ: a part that the disk does not give out any more.
bool StoreFailure::IsDamage() const { return (code & 0xff) == 11 || (code & 0xff) == 26 || code == 266; }

// SQLITE_FULL, SQLITE_IOERR_SHMSIZE
bool StoreFailure::IsFullDisk() const { return (code & 0xff) == 13 || code == 4874; }

bool Store::Open(const QString &in)
{
    folder = in;
    QDir().mkpath(folder);
    // An empty file is a new one only where there was none before.
    const bool hasCopy = QFileInfo(Copy()).size() > 0;
    State state = hasCopy && !QFileInfo(File()).size() ? Damaged : Connect(File());
    if (state == Damaged && hasCopy) state = Connect(Copy());
    if (state == Whole && database.databaseName() == Copy()) state = TakeCopy() ? Connect(File()) : Closed;
    spoilt = state == Damaged;
    if (state != Whole) Close();
    return state == Whole;
}

// Reads all of the file once, which takes some milliseconds: later a damaged page would end a call in the middle of her day.
Store::State Store::Connect(const QString &file)
{
    static std::atomic<int> opened = 0;
    Close();
    connection = QStringLiteral("sandbox%1").arg(++opened);
    database = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), connection);
    database.setDatabaseName(file);
    try {
        if (!database.open()) throw StoreFailure(database.lastError());
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        for (const char *table : Tables) Run(table);
        if (!Run("SELECT 1 FROM pragma_table_info('players') WHERE name = 'seal'").next()) Run("ALTER TABLE players ADD seal BLOB");
        // The second one finds players that are there but not by their codes.
        for (const char *check : {"PRAGMA quick_check(1)", "PRAGMA integrity_check(players)"}) {
            auto found = Run(check);
            if (found.next() && found.value(0) == QStringLiteral("ok")) continue;
            qWarning("The local server's memory is damaged: %s", qPrintable(found.value(0).toString()));
            return Damaged;
        }
        return HasWholePlayers() ? Whole : Damaged;
    } catch (const StoreFailure &failure) {
        qWarning("The local server cannot read its memory: %s", failure.what());
        // A broken head may speak of an unknown format or of missing rights.
        const bool speaksOfOthers = (failure.code & 0xff) == 1 || ((failure.code & 0xff) == 8 && QFileInfo(file).isWritable());
        return failure.IsDamage() || speaksOfOthers ? Damaged : Closed;
    }
}

static QByteArray Hash(const QString &text) { return QCryptographicHash::hash(text.toUtf8(), QCryptographicHash::Sha256); }

// From a row of state and seal. One wrong bit may leave a record that reads well and has lost a field, and all that was in it.
static PlayerState Read(const QSqlQuery &row)
{
    const QString state = row.value(0).toString();
    const QByteArray seal = row.value(1).toByteArray(); // rows of earlier versions have none
    if (!seal.isEmpty() && seal != Hash(state)) throw std::runtime_error("a player's state is damaged");
    PlayerState player;
    QString error;
    if (!FromJson(state.toUtf8(), player, &error)) throw std::runtime_error(error.toStdString());
    return player;
}

bool Store::HasWholePlayers()
{
    auto all = Run("SELECT state, seal FROM players");
    try {
        while (all.next()) Read(all);
    } catch (const std::runtime_error &damage) {
        qWarning("The local server's memory is damaged: %s", damage.what());
        return false;
    }
    return true;
}

// From the open copy.
bool Store::TakeCopy()
{
    try { // her phone knows messages that the copy doesn't: none of their numbers may be given again
        Set(FirstNumber, QString::number(QDateTime::currentSecsSinceEpoch() / 4));
    } catch (const StoreFailure &failure) {
        qWarning("The good copy cannot be changed: %s", failure.what());
        return false;
    }
    Close();
    // The journal first: it would be taken for that of the copy. Killed in between, the next start goes on from here.
    const QString aside =
        folder + QStringLiteral("/damaged-") + QDateTime::currentDateTimeUtc().toString(QStringLiteral("yyyyMMdd-HHmmss"));
    for (const char *end : {"-wal", "-shm", ""}) {
        const QString part = File() + QLatin1String(end);
        if (QFile::exists(part) && !QFile::rename(part, aside + QStringLiteral(".db") + QLatin1String(end))) return false;
    }
    qWarning("The local server goes on from its good copy.");
    return QFile::rename(Copy(), File());
}

void Store::KeepCopy()
{
    const QString fresh = Copy() + QStringLiteral(".new");
    try {
        auto count = Run("SELECT total_changes()");
        const qint64 changes = count.next() ? count.value(0).toLongLong() : 0;
        count.finish();
        if (changes == copied || !HasWholePlayers()) return;
        QFile::remove(fresh); // of one that was killed
        Run("VACUUM INTO ?", {fresh});
        Run("PRAGMA wal_checkpoint"); // a killed game's journal may be damaged as well
        QFile file(fresh);
        const bool kept = file.open(QFile::ReadWrite) && fsync(file.handle()) == 0;
        file.close();
        if (kept && std::rename(QFile::encodeName(fresh).constData(), QFile::encodeName(Copy()).constData()) == 0) copied = changes;
    } catch (const StoreFailure &failure) {
        qWarning("The local server's memory cannot be copied: %s", failure.what());
        QFile::remove(fresh);
    }
}

void Store::Close()
{
    if (connection.isEmpty()) return;
    database = {};
    QSqlDatabase::removeDatabase(connection);
    connection.clear();
}

// Some failures have ended the transaction already.
void Store::Rollback()
{
    try {
        Run("ROLLBACK");
    } catch (const StoreFailure &) {
    }
}

QSqlQuery Store::Run(const char *sql, const QVariantList &values)
{
    QSqlQuery query(database);
    query.setForwardOnly(true);
    bool ok = query.prepare(QString::fromLatin1(sql));
    for (const QVariant &value : values) query.addBindValue(value);
    ok = ok && query.exec();
    if (!ok) throw StoreFailure(query.lastError());
    return query;
}

void Store::Add(PlayerState &player)
{
    player.id = Run("INSERT INTO players(takeover, state) VALUES(?, '')", {player.takeover_id}).lastInsertId().toInt();
    Save(player);
}

std::optional<PlayerState> Store::Load(int32_t id)
{
    auto query = Run("SELECT state, seal FROM players WHERE id = ?", {id});
    if (!query.next()) return {};
    return Read(query);
}

void Store::Save(const PlayerState &player)
{
    const QString state = QString::fromUtf8(ToJson(player));
    Run("UPDATE players SET takeover = ?, state = ?, seal = ? WHERE id = ?", {player.takeover_id, state, Hash(state), player.id});
}

void Store::SetUserCode(int32_t id, const QString &code) { Run("UPDATE players SET code = ? WHERE id = ?", {Hash(code), id}); }

int32_t Store::FindByUserCode(const QString &code)
{
    auto query = Run("SELECT id FROM players WHERE code = ?", {Hash(code)});
    return query.next() ? query.value(0).toInt() : 0;
}

void Store::AddToken(int32_t id, const QString &token, int seconds)
{
    const qint64 now = QDateTime::currentSecsSinceEpoch();
    Run("DELETE FROM tokens WHERE player = ? AND expires < ?", {id, now});
    Run("INSERT INTO tokens VALUES(?, ?, ?)", {Hash(token), id, now + seconds});
}

Store::Token Store::FindToken(const QString &token)
{
    auto query = Run("SELECT player, expires FROM tokens WHERE hash = ?", {Hash(token)});
    if (!query.next()) return {};
    const int32_t player = query.value(0).toInt();
    return {std::max(0, player), query.value(1).toLongLong() <= QDateTime::currentSecsSinceEpoch(), player < 0};
}

void Store::LeavePhone(int32_t id)
{
    Run("UPDATE tokens SET player = -player WHERE player = ?", {id});
    Run("INSERT OR IGNORE INTO former_codes SELECT code FROM players WHERE id = ? AND code IS NOT NULL", {id});
}

bool Store::IsOfFormerPhone(const QString &code) { return Run("SELECT 1 FROM former_codes WHERE hash = ?", {Hash(code)}).next(); }

QString Store::Get(const QString &name, const QString &fallback)
{
    auto query = Run("SELECT value FROM settings WHERE name = ?", {name});
    return query.next() ? query.value(0).toString() : fallback;
}

void Store::Set(const QString &name, const QString &value) { Run("INSERT OR REPLACE INTO settings VALUES(?, ?)", {name, value}); }

QString Secret(int bytes)
{
    QByteArray random(bytes, 0);
    for (char &byte : random) byte = char(QRandomGenerator::system()->bounded(256));
    return QString::fromLatin1(random.toHex());
}

} // namespace Sandbox
