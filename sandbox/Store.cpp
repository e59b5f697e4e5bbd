#include "sandbox/Store.h"
#include "records/Codec.h"

#include <QCryptographicHash>
#include <QDateTime>
#include <QDir>
#include <QRandomGenerator>
#include <QSqlError>
#include <algorithm>
#include <atomic>
#include <stdexcept>

namespace Sandbox {

static const char *const Tables[] = {
    "CREATE TABLE IF NOT EXISTS players(id INTEGER PRIMARY KEY AUTOINCREMENT, code BLOB UNIQUE, takeover TEXT UNIQUE, state TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS tokens(hash BLOB PRIMARY KEY, player INTEGER NOT NULL, expires INTEGER NOT NULL) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS former_codes(hash BLOB PRIMARY KEY) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS settings(name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS pictures(secret TEXT PRIMARY KEY, bytes BLOB NOT NULL)",
    ("CREATE TABLE IF NOT EXISTS messages(player INTEGER, boyfriend INTEGER, no INTEGER, at INTEGER, type TEXT, contents TEXT, guid TEXT,"
     " from_user INTEGER, is_read INTEGER DEFAULT 0, is_cancelled INTEGER DEFAULT 0, PRIMARY KEY(player, boyfriend, no)) WITHOUT ROWID"),
    "CREATE UNIQUE INDEX IF NOT EXISTS message_guids ON messages(player, guid)",
};

bool Store::Open(const QString &folder)
{
    static std::atomic<int> opened = 0;
    QDir().mkpath(folder);
    connection = QStringLiteral("sandbox%1").arg(++opened);
    database = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), connection);
    database.setDatabaseName(folder + QStringLiteral("/server.db"));
    if (!database.open()) {
        qWarning("The local server cannot open its memory: %s", qPrintable(database.lastError().text()));
        return false;
    }
    try {
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        for (const char *table : Tables) Run(table);
    } catch (const std::exception &error) {
        qWarning("The local server cannot read its memory: %s", error.what());
        return false;
    }
    return true;
}

void Store::Close()
{
    if (connection.isEmpty()) return;
    database = {};
    QSqlDatabase::removeDatabase(connection);
    connection.clear();
}

QSqlQuery Store::Run(const char *sql, const QVariantList &values)
{
    QSqlQuery query(database);
    query.setForwardOnly(true);
    bool ok = query.prepare(QString::fromLatin1(sql));
    for (const QVariant &value : values) query.addBindValue(value);
    ok = ok && query.exec();
    if (!ok) throw std::runtime_error(query.lastError().text().toStdString());
    return query;
}

static QByteArray Hash(const QString &secret) { return QCryptographicHash::hash(secret.toUtf8(), QCryptographicHash::Sha256); }

void Store::Add(PlayerState &player)
{
    player.id = Run("INSERT INTO players(takeover, state) VALUES(?, '')", {player.takeover_id}).lastInsertId().toInt();
    Save(player);
}

std::optional<PlayerState> Store::Load(int32_t id)
{
    auto query = Run("SELECT state FROM players WHERE id = ?", {id});
    if (!query.next()) return {};
    PlayerState player;
    QString error;
    if (!FromJson(query.value(0).toString().toUtf8(), player, &error)) throw std::runtime_error(error.toStdString());
    return player;
}

void Store::Save(const PlayerState &player)
{
    Run("UPDATE players SET takeover = ?, state = ? WHERE id = ?", {player.takeover_id, QString::fromUtf8(ToJson(player)), player.id});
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
