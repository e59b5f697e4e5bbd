#pragma once
// The server's memory: one SQLite file. Players are kept as whole records, so that a call changes all of one or nothing.
#include "sandbox/State.h"

#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>
#include <QVariant>
#include <optional>
#include <stdexcept>

namespace Sandbox {

struct StoreFailure : std::runtime_error {
    explicit StoreFailure(const QSqlError &error);
    bool IsDamage() const;
    bool IsFullDisk() const;
    int code; // SQLite's
};

class Store {
public:
    ~Store() { Close(); }
    // A damaged file is kept aside, and the good copy takes its place.
    bool Open(const QString &folder);
    bool IsSpoilt() const { return spoilt; } // it did not open for damage, and there is no good copy
    void Close();
    // What is there now becomes the good copy, unless nothing has changed since the last one.
    void KeepCopy();

    void Begin() { Run("BEGIN IMMEDIATE"); }
    void Commit() { Run("COMMIT"); }
    void Rollback();
    // A query that has run; throws a StoreFailure when it fails.
    QSqlQuery Run(const char *sql, const QVariantList &values = {});

    // Gives the player her id.
    void Add(PlayerState &player);
    std::optional<PlayerState> Load(int32_t id);
    void Save(const PlayerState &player);

    // Codes and tokens are kept as hashes: who reads the file cannot log in with it. 0 = nobody.
    void SetUserCode(int32_t id, const QString &code);
    int32_t FindByUserCode(const QString &code);
    // Tokens age by the real clock: moving the server's own must not throw her out.
    void AddToken(int32_t id, const QString &token, int seconds);
    struct Token {
        int32_t player = 0;
        bool isExpired = false;
        bool isOfFormerPhone = false; // there is no player then
    };
    Token FindToken(const QString &token);
    // Her account goes to another phone: what this one logs in with is only remembered, so that it can be told.
    void LeavePhone(int32_t id);
    bool IsOfFormerPhone(const QString &code);

    // The server's own settings. This one: no message gets a lower number.
    static inline const QString FirstNumber = QStringLiteral("first_number");
    QString Get(const QString &name, const QString &fallback = {});
    void Set(const QString &name, const QString &value);

private:
    enum State { Whole, Damaged, Closed };
    State Connect(const QString &file);
    bool HasWholePlayers();
    bool TakeCopy();
    QString File() const { return folder + QStringLiteral("/server.db"); }
    QString Copy() const { return folder + QStringLiteral("/server-good.db"); }

    QString folder;
    QString connection;
    QSqlDatabase database;
    bool spoilt = false;
    qint64 copied = -1; // how many changes the good copy has of this run
};

// For passwords, codes and addresses that nobody may guess.
QString Secret(int bytes = 16);

} // namespace Sandbox
