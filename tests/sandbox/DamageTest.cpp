#include "sandbox/Client.h"

#include <QDir>
#include <QFile>

static QByteArray Read(const QString &path)
{
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

static void Write(const QString &path, const QByteArray &bytes)
{
    QFile file(path);
    ASSERT_TRUE(file.open(QFile::WriteOnly) && file.write(bytes) == bytes.size()) << qPrintable(path);
}

// Whatever a disk does to the server's file, she goes on with her account; only what no copy can help is said to be lost.
TEST_F(Phone, ADamagedMemoryDoesNotShutHerOut)
{
    constexpr int page = 4096;
    Create();
    Meet();
    Do("set love=500");
    for (int i = 0; i < 60; ++i) Do(QString("say %1ねえ、きいてる？").arg(i));
    const qint64 last =
        Call("/chat/past", R"("mst_boyfriend_id":1,"created_at":0)").Data()["timeline_components"].toArray().last()["message_no"].toInt();
    server.Stop();
    const QString file = folder.filePath("server.db"), copy = folder.filePath("server-good.db");
    const QByteArray whole = Read(file), good = Read(copy);
    ASSERT_GT(whole.size(), 10 * page);
    ASSERT_GT(good.size(), 10 * page);

    QVector<std::pair<QString, QByteArray>> kinds{{"nothing left", {}},
                                                  {"half of it", whole.left(whole.size() / 2 / page * page)},
                                                  {"cut within a page", whole.left(whole.size() - page / 2)},
                                                  {"zeros", QByteArray(whole.size(), 0)},
                                                  {"one letter of her state", QByteArray(whole).replace("\"love\":", "\"love\"x")},
                                                  {"one bit in a name of her state", QByteArray(whole).replace("\"love\":", "\"lovd\":")}};
    for (qsizetype at = 0; at < whole.size(); at += page)
        for (const char with : {char(0), char(0x0d)})
            kinds.append({QString("page %1 of %2").arg(at / page).arg(int(uchar(with))),
                          QByteArray(whole).replace(at, page, QByteArray(page, with))});
    int taken = 0;
    for (const auto &[kind, bytes] : kinds) {
        SCOPED_TRACE(qPrintable(kind));
        server.Stop();
        for (const QString &name : QDir(folder.path()).entryList(QDir::Files)) QFile::remove(folder.filePath(name));
        Write(file, bytes);
        Write(copy, good);
        Write(file + "-wal", QByteArray(3 * page, 'x')); // of a killed game, and spoilt too
        ASSERT_TRUE(server.Start({.Folder = folder.path()}));
        Login();
        EXPECT_EQ(Call("/user/info").Data()["user"]["love"], 500);
        EXPECT_EQ(Call("/home").status, 200);
        const QStringList aside = QDir(folder.path()).entryList({"damaged-*.db"});
        if (aside.isEmpty()) continue;
        ++taken;
        EXPECT_EQ(Read(folder.filePath(aside.first())), bytes);
        Do("say おかえり");
        const auto rows = Call("/chat/past", R"("mst_boyfriend_id":1,"created_at":0)").Data()["timeline_components"].toArray();
        EXPECT_GT(rows.last()["message_no"].toInt(), last + 1000) << "her phone may know other messages by the next numbers";
    }
    EXPECT_GT(taken, kinds.size() / 2);

    server.Stop();
    Write(file, whole);
    { // as an earlier version left it
        auto database = QSqlDatabase::addDatabase("QSQLITE", "earlier");
        database.setDatabaseName(file);
        ASSERT_TRUE(database.open());
        QSqlQuery change(database);
        ASSERT_TRUE(change.exec("ALTER TABLE players DROP COLUMN seal")) << qPrintable(change.lastError().text());
    }
    QSqlDatabase::removeDatabase("earlier");
    ASSERT_TRUE(server.Start({.Folder = folder.path()}));
    Login();
    EXPECT_EQ(Call("/user/info").Data()["user"]["love"], 500);

    server.Stop();
    for (const QString &path : {file, copy}) Write(path, QByteArray(whole.size(), 'x'));
    EXPECT_FALSE(server.Start({.Folder = folder.path()}));
    EXPECT_TRUE(server.IsSpoilt());
    EXPECT_EQ(Read(file).size(), whole.size()) << "it is still there for whoever can read more of it";
}
