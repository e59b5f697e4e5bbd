#include "engine/storage/SaveStore.h"
#include "engine/storage/ProtectedStore.h"
#include "support/Harness.h"

#include <QDir>
#include <QTemporaryDir>
#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

using namespace Qt::StringLiterals;

class SaveStoreTest : public Harness {
public:
    QTemporaryDir dir;
    SaveStore store;
    void SetUp() override { ASSERT_TRUE(store.Open(dir.path())); }
    void Reopen() { ASSERT_TRUE(store.Open(dir.path())); }
};

TEST_F(SaveStoreTest, KeepsEveryKindOfValueOverARestart)
{
    const std::set<int> ids{7, -2, 100000};
    store.Save(u"flag"_s, true);
    store.Save(u"number"_s, -5);
    store.Save(u"time"_s, qint64(1) << 40);
    store.Save(u"text"_s, u"おはよう 'x'"_s);
    store.Save(u"none"_s, QString());
    store.Save(u"empty"_s, u""_s);
    store.Save(u"ids"_s, ids);
    store.Save(u"number"_s, 9, u"other"_s);
    store.SaveFile(u"picture"_s, QByteArray("\0\xff\1", 3));
    Reopen();
    EXPECT_TRUE(store.Load(u"flag"_s, false));
    EXPECT_EQ(store.Load(u"number"_s, 0), -5);
    EXPECT_EQ(store.Load(u"number"_s, 0, u"other"_s), 9);
    EXPECT_EQ(store.Load<qint64>(u"time"_s), qint64(1) << 40);
    EXPECT_EQ(store.Load<QString>(u"text"_s), u"おはよう 'x'"_s);
    EXPECT_TRUE(store.Load(u"none"_s, u"x"_s).isNull());
    EXPECT_FALSE(store.Load(u"empty"_s, u"x"_s).isNull());
    EXPECT_EQ(store.Load<std::set<int>>(u"ids"_s), ids);
    EXPECT_EQ(store.LoadFile(u"picture"_s), QByteArray("\0\xff\1", 3));
    // Another kind than asked for, or a number that does not fit, reads as the fallback.
    EXPECT_EQ(store.Load(u"text"_s, 3), 3);
    EXPECT_EQ(store.Load(u"time"_s, 3), 3);
    EXPECT_EQ(store.Load(u"missing"_s, u"x"_s), u"x"_s);
    EXPECT_EQ(store.Files(), (QStringList{u"other"_s, u"picture"_s, u"save"_s}));
}

TEST_F(SaveStoreTest, DeletesByPrefixLiterally)
{
    for (const char *key : {"Timer", "Timer1", "Time%", "Time%9", "xTimer"}) store.Save(QString::fromLatin1(key), 1);
    store.SaveFile(u"save2"_s, "x");
    store.DeletePrefix(u"Time%"_s);
    EXPECT_EQ(store.Keys(), (QStringList{u"Timer"_s, u"Timer1"_s, u"xTimer"_s}));
    store.DeletePrefix(u"Timer"_s);
    EXPECT_EQ(store.Keys(), QStringList{u"xTimer"_s});
    store.DeleteFile(QString::fromLatin1(SaveStore::DefaultFile));
    EXPECT_EQ(store.Files(), QStringList{u"save2"_s});
}

TEST_F(SaveStoreTest, WritesTogetherOrNotAtAll)
{
    store.Save(u"a"_s, 1);
    EXPECT_FALSE(store.Together([&] {
        store.Save(u"a"_s, 2);
        return false;
    }));
    EXPECT_FALSE(store.Together([&] { // a failed part fails the whole, also when nobody asks for its outcome
        store.Save(u"a"_s, 3);
        store.Together([] { return false; });
        return true;
    }));
    EXPECT_EQ(store.Load(u"a"_s, 0), 1);

    std::optional<bool> good, bad;
    store.Later([](SaveStore &s) { return s.Save(u"a"_s, 4) && s.SaveFile(u"big"_s, QByteArray(5'000'000, 'x')); },
                [&](bool ok) { good = ok; });
    store.Later([](SaveStore &s) { return s.Save(u"a"_s, 5) && false; }, [&](bool ok) { bad = ok; });
    ASSERT_TRUE(StepUntil([&] { return good && bad; }));
    EXPECT_TRUE(*good);
    EXPECT_FALSE(*bad);
    EXPECT_EQ(store.Load(u"a"_s, 0), 4);
    EXPECT_EQ(store.LoadFile(u"big"_s).size(), 5'000'000);
}

TEST_F(SaveStoreTest, LosesNothingWhenKilled)
{
    store.Close();
    int acknowledged = 0;
    for (int round = 0; round < 15; ++round) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t writer = fork();
        if (writer == 0) {
            SaveStore own;
            own.Open(dir.path());
            for (int n = acknowledged + 1;; ++n) {
                own.Together([&] { return own.Save(u"n"_s, n) && own.SaveFile(u"bytes"_s, QByteArray(200'000, char('a' + n % 26))); });
                if (write(pipes[1], &n, sizeof n) < 0) _exit(1);
            }
        }
        close(pipes[1]);
        ASSERT_EQ(read(pipes[0], &acknowledged, sizeof acknowledged), ssize_t(sizeof acknowledged)); // it is in the midst of it
        usleep(useconds_t(round * 1700));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        for (int n; read(pipes[0], &n, sizeof n) == sizeof n;) acknowledged = n;
        close(pipes[0]);
        Reopen();
        const int kept = store.Load(u"n"_s, 0);
        EXPECT_GE(kept, acknowledged);
        EXPECT_EQ(store.LoadFile(u"bytes"_s), QByteArray(200'000, char('a' + kept % 26)));
        acknowledged = kept;
        store.Close();
    }
}

TEST_F(SaveStoreTest, StartsAnewOverADamagedFile)
{
    store.Save(u"a"_s, 1);
    store.Close();
    QFile file(dir.filePath(u"save.db"_s));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(QByteArray(9000, 'z'));
    file.close();
    Reopen();
    EXPECT_FALSE(store.Has(u"a"_s));
    EXPECT_TRUE(store.Save(u"a"_s, 2));

    // Trouble that passes must not cost her what is in a good one.
    store.Close();
    const QString inTheWay = dir.filePath(u"save.db-wal"_s);
    ASSERT_TRUE(QDir().mkdir(inTheWay));
    EXPECT_FALSE(store.Open(dir.path()));
    QDir().rmdir(inTheWay);
    Reopen();
    EXPECT_EQ(store.Load(u"a"_s, 0), 2);
}

TEST(ProtectedStoreTest, SealsForItsOwnerOnly)
{
    QTemporaryDir dir;
    const QString folder = dir.filePath(u"keys"_s);
    const auto open = [&](ProtectedStore &store) { ASSERT_TRUE(store.Open(folder, ProtectedStore::Place::File)); };
    ProtectedStore store;
    open(store);
    EXPECT_TRUE(store.Save(u"code"_s, "s3cret-code"));
    EXPECT_TRUE(store.Save(u"other"_s, "another"));
    for (const QFileInfo &file : QDir(folder).entryInfoList(QDir::Files)) {
        EXPECT_EQ(int(file.permissions() & (QFile::ReadGroup | QFile::ReadOther | QFile::WriteGroup | QFile::WriteOther)), 0);
        QFile f(file.filePath());
        ASSERT_TRUE(f.open(QIODevice::ReadOnly));
        EXPECT_FALSE(f.readAll().contains("s3cret"));
    }
    ProtectedStore next;
    open(next);
    EXPECT_EQ(next.Load(u"code"_s), "s3cret-code");

    // One put in another's place, or altered, reads as none.
    const QString file = folder + u"/code.sealed"_s, other = folder + u"/other.sealed"_s;
    QFile::remove(other);
    QFile::copy(file, other);
    EXPECT_TRUE(next.Load(u"other"_s).isEmpty());
    QFile f(file);
    ASSERT_TRUE(f.open(QIODevice::ReadWrite));
    f.seek(f.size() - 1);
    f.putChar('!');
    f.close();
    EXPECT_TRUE(next.Load(u"code"_s).isEmpty());
    EXPECT_TRUE(next.Delete(u"code"_s));
    EXPECT_FALSE(next.Has(u"code"_s));
}
