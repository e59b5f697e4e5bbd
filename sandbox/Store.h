#pragma once
// The server's memory: one SQLite file. Players are kept as whole records, so that a call changes all of one or nothing.
#include "sandbox/State.h"

#include <QSqlDatabase>
#include <QSqlQuery>
#include <QVariant>
#include <optional>

namespace Sandbox {

class Store {
public:
    ~Store() { Close(); }
    bool Open(const QString &folder);
    void Close();

    void Begin() { Run("BEGIN IMMEDIATE"); }
    void Commit() { Run("COMMIT"); }
    void Rollback() { Run("ROLLBACK"); }
    // A query that has run; throws when it fails.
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

    // The server's own settings.
    QString Get(const QString &name, const QString &fallback = {});
    void Set(const QString &name, const QString &value);

private:
    QString connection;
    QSqlDatabase database;
};

// For passwords, codes and addresses that nobody may guess.
QString Secret(int bytes = 16);

} // namespace Sandbox
