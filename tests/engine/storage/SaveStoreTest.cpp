/*
 * Puts saved data through restarts, failed writes, kills and damaged files and checks what is
 * left. SaveStore keeps values by key and whole files in one SQLite database with a journal beside
 * it. Work given to Later runs on another thread, and its outcome comes back while StepUntil turns
 * the frames. ProtectedStore keeps each secret in a sealed file of its own and its key twice. Most
 * tests close a store, spoil its files by hand and open it again, since only a closed store has
 * everything in save.db.
 */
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
    // Declared before the store, so the folder is removed only after the store in it has been
    // destroyed.
    QTemporaryDir dir;
    SaveStore store;
    void SetUp() override { ASSERT_TRUE(store.Open(dir.path())); }
    // Works on an open store as well as on a closed one. A failed ASSERT leaves only this helper,
    // and the test goes on.
    void Reopen() { ASSERT_TRUE(store.Open(dir.path())); }
};

TEST_F(SaveStoreTest, KeepsEveryKindOfValueOverARestart)
{
    const std::set<int> ids{7, -2, 100000};
    store.Save(u"flag"_s, true);
    store.Save(u"number"_s, -5);
    // 2 to the 40th, far beyond an int. Asked for as an int below, it must give the fallback and
    // not its lower half.
    store.Save(u"time"_s, qint64(1) << 40);
    store.Save(u"text"_s, u"おはよう 'x'"_s);
    // A null string is a value of its own: it comes back as null, not as the fallback, and differs
    // from the empty one saved next.
    store.Save(u"none"_s, QString());
    store.Save(u"empty"_s, u""_s);
    store.Save(u"ids"_s, ids);
    store.Save(u"number"_s, 9, u"other"_s);
    // The length is given because the bytes begin with a zero, where a plain C string would end.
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
    // Files that hold keys and files that hold bytes share one list. Keys saved without a file
    // name are in "save".
    EXPECT_EQ(store.Files(), (QStringList{u"other"_s, u"picture"_s, u"save"_s}));
}

TEST_F(SaveStoreTest, DeletesByPrefixLiterally)
{
    for (const char *key : {"Timer", "Timer1", "Time%", "Time%9", "xTimer"}) store.Save(QString::fromLatin1(key), 1);
    store.SaveFile(u"save2"_s, "x");
    // As a pattern of SQL's LIKE, the percent sign would match Timer and Timer1 too. Only the two
    // keys that really begin with "Time%" may go.
    store.DeletePrefix(u"Time%"_s);
    EXPECT_EQ(store.Keys(), (QStringList{u"Timer"_s, u"Timer1"_s, u"xTimer"_s}));
    store.DeletePrefix(u"Timer"_s);
    EXPECT_EQ(store.Keys(), QStringList{u"xTimer"_s});
    // Here the whole name counts, so save2 stays although it begins with "save".
    store.DeleteFile(QString::fromLatin1(SaveStore::DefaultFile));
    EXPECT_EQ(store.Files(), QStringList{u"save2"_s});
}

TEST_F(SaveStoreTest, WritesTogetherOrNotAtAll)
{
    store.Save(u"a"_s, 1);
    // The save inside succeeds, yet the false that is returned takes it back, so the value stays
    // 1.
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

    // Empty until the callback has come, which tells "not yet" from "failed".
    std::optional<bool> good, bad;
    // The work writes through the store it is handed, not through the fixture's, because it runs
    // on the other thread.
    store.Later([](SaveStore &s) { return s.Save(u"a"_s, 4) && s.SaveFile(u"big"_s, QByteArray(5'000'000, 'x')); },
                [&](bool ok) { good = ok; });
    // The save goes well and the work still reports failure. The 5 must be undone without touching
    // the 4 of the work before it.
    store.Later([](SaveStore &s) { return s.Save(u"a"_s, 5) && false; }, [&](bool ok) { bad = ok; });
    ASSERT_TRUE(StepUntil([&] { return good && bad; }));
    EXPECT_TRUE(*good);
    EXPECT_FALSE(*bad);
    EXPECT_EQ(store.Load(u"a"_s, 0), 4);
    EXPECT_EQ(store.LoadFile(u"big"_s).size(), 5'000'000);
}

TEST_F(SaveStoreTest, LosesNothingWhenKilled)
{
    // An open SQLite connection must not be carried across a fork. The child opens a store of its
    // own.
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
                // The number and the bytes made from it go in together, so a half-written pair
                // would show later. For n = 27 the letter is 'b'.
                own.Together([&] { return own.Save(u"n"_s, n) && own.SaveFile(u"bytes"_s, QByteArray(200'000, char('a' + n % 26))); });
                // Sent only after Together has returned. Whatever number the parent reads must
                // therefore be on the disk.
                if (write(pipes[1], &n, sizeof n) < 0) _exit(1);
            }
        }
        // With this end still open in the parent, the reading loop after the kill would never see
        // the end of the pipe and would wait for ever.
        close(pipes[1]);
        ASSERT_EQ(read(pipes[0], &acknowledged, sizeof acknowledged), ssize_t(sizeof acknowledged)); // it is in the midst of it
        // From 0 to 23.8 ms, so that the kills fall at different moments of a write.
        usleep(useconds_t(round * 1700));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        // Empties the pipe of the numbers sent before the kill. The last one is the newest
        // promise.
        for (int n; read(pipes[0], &n, sizeof n) == sizeof n;) acknowledged = n;
        close(pipes[0]);
        Reopen();
        const int kept = store.Load(u"n"_s, 0);
        // It may be greater: the child can die after its write was finished and before it could
        // send the number.
        EXPECT_GE(kept, acknowledged);
        EXPECT_EQ(store.LoadFile(u"bytes"_s), QByteArray(200'000, char('a' + kept % 26)));
        // The next child counts on from what is really there, so an older value can never pass for
        // a newer one.
        acknowledged = kept;
        store.Close();
    }
}

TEST_F(SaveStoreTest, StartsAnewOverADamagedFile)
{
    store.Save(u"a"_s, 1);
    store.Close();
    QFile file(dir.filePath(u"save.db"_s));
    // Opening for writing alone empties the file first, so nothing but the 9000 letters is left in
    // it.
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(QByteArray(9000, 'z'));
    file.close();
    Reopen();
    EXPECT_FALSE(store.Has(u"a"_s));
    EXPECT_TRUE(store.Save(u"a"_s, 2));

    // Trouble that passes must not cost her what is in a good one.
    store.Close();
    // SQLite wants its journal under this name and cannot open a folder. The database itself is
    // good, so Open must fail and leave it alone instead of beginning a new one.
    const QString inTheWay = dir.filePath(u"save.db-wal"_s);
    ASSERT_TRUE(QDir().mkdir(inTheWay));
    EXPECT_FALSE(store.Open(dir.path()));
    QDir().rmdir(inTheWay);
    Reopen();
    EXPECT_EQ(store.Load(u"a"_s, 0), 2);
}

// Which page is hit decides what is lost: at the most the rows on it. None of them may end the game or lead to the same
// question at every start.
TEST_F(SaveStoreTest, OneDamagedPageCostsWhatLiesOnItAndNoMore)
{
    const QByteArray large(150'000, 'L'), text(90, 't');
    constexpr int rows = 200;
    store.Together([&] {
        for (int i = 0; i < rows; ++i) store.Save(u"key%1"_s.arg(i), QString::number(i) + QString::fromLatin1(text));
        return store.SaveFile(u"large"_s, large) && store.Save(u"late"_s, 7, u"other"_s);
    });
    // Closing brings the journal into save.db, so the bytes read below are the whole store.
    store.Close();
    const QString path = dir.filePath(u"save.db"_s);
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    const QByteArray whole = file.readAll();
    file.close();
    constexpr int page = 4096;
    QByteArray noise(page, 0);
    // Looks random but is the same in every run, so a failure can be repeated.
    for (int i = 0; i < page; ++i) noise[i] = char(i * i * 31 + i / 7);
    // Begins from the undamaged bytes each time, so that damages do not add up. All other files go
    // too, or a journal or a mended copy from the round before could change the outcome.
    const auto damage = [&](int number, const QByteArray &with, int at = 0) {
        QByteArray bytes = whole;
        bytes.replace(number * page + at, with.size(), with);
        for (const QFileInfo &old : QDir(dir.path()).entryInfoList(QDir::Files)) QFile::remove(old.filePath());
        QFile f(path);
        ASSERT_TRUE(f.open(QIODevice::WriteOnly) && f.write(bytes) == bytes.size());
    };
    int untouched = 0;
    for (int number = 0; number < whole.size() / page; ++number) {
        const bool partOfLarge = whole.mid(number * page, page).contains(QByteArray(100, 'L'));
        // The large file fills dozens of pages with nothing but its letter. Every eighth of them
        // is tried, and whatever lies in the last three pages of the database.
        if (partOfLarge && number % 8 && number < whole.size() / page - 3) continue; // all alike
        // A blank page, a page of noise, and two changed bytes. In a table or index page of
        // SQLite, bytes 3 and 4 are the number of its cells.
        for (const auto &[at, with] : {std::pair(0, QByteArray(page, 0)), {0, noise}, {3, QByteArray(2, 'x')}}) {
            SCOPED_TRACE(testing::Message() << "page " << number << ", " << with.size() << " bytes");
            damage(number, with, at);
            Reopen();
            int kept = 0;
            for (int i = 0; i < rows; ++i) {
                const auto value = store.Load<QString>(u"key%1"_s.arg(i));
                // A row may be missing but never altered.
                if (!value.isEmpty()) EXPECT_EQ(value, QString::number(i) + QString::fromLatin1(text));
                kept += !value.isEmpty();
            }
            // A value of 91 to 93 letters takes about 100 bytes with its key, so a page of 4096
            // holds some 40 of them.
            EXPECT_GE(kept, rows - 40);
            untouched += kept == rows;
            EXPECT_TRUE(partOfLarge || store.LoadFile(u"large"_s) == large);
            // A mended store must also take new writes, and keep them over another opening without
            // a key appearing twice.
            EXPECT_TRUE(store.Together([&] {
                for (int i = 0; i < rows; ++i) store.Save(u"key%1"_s.arg(i), i);
                return store.SaveFile(u"large"_s, large);
            }));
            Reopen();
            for (int i = 0; i < rows; ++i) ASSERT_EQ(store.Load(u"key%1"_s.arg(i), -1), i);
            EXPECT_EQ(store.LoadFile(u"large"_s), large);
            EXPECT_EQ(store.Keys().size(), rows);
            store.Close();
        }
    }
    EXPECT_GT(untouched, 10) << "indexes and heads can be made anew";
}

TEST_F(SaveStoreTest, DamageFoundByTheOtherThreadLosesNoneOfItsWork)
{
    store.SaveFile(u"large"_s, QByteArray(50'000, 'L'));
    for (int i = 0; i < 200; ++i) store.Save(u"key%1"_s.arg(i), i);
    store.Close();
    // Finds the pages filled with the large file and overwrites their first four bytes, the number
    // of the page that follows. The new number lies far beyond the end of the file, so the damage
    // is met when the file is read through.
    const auto breakLarge = [&] {
        QFile file(dir.filePath(u"save.db"_s));
        ASSERT_TRUE(file.open(QIODevice::ReadWrite));
        for (qint64 at = 4096; at < file.size(); at += 4096) { // the links from page to page
            file.seek(at);
            if (!file.read(4000).endsWith(QByteArray(3000, 'L'))) continue;
            file.seek(at);
            file.write(QByteArray(4, char(0x7f)));
        }
    };
    breakLarge();
    Reopen();
    QStringList ended;
    const auto later = [&](const QString &name, std::function<bool(SaveStore &)> writes) {
        store.Later(std::move(writes), [&ended, name](bool ok) { ended << name + (ok ? u" kept"_s : u" lost"_s); });
    };
    // Saves first and then runs into the damage. An empty file is what it expects, so it succeeds,
    // and its save has to outlive the mending.
    later(u"read"_s, [](SaveStore &s) { return s.Save(u"key1"_s, 100) && s.LoadFile(u"large"_s).isEmpty(); });
    later(u"write"_s, [](SaveStore &s) { return s.Save(u"key1"_s, s.Load(u"key1"_s, 0) + 1) && s.SaveFile(u"large"_s, "new"); });
    ASSERT_TRUE(StepUntil([&] { return ended.size() == 2; }));
    EXPECT_EQ(ended, (QStringList{u"read kept"_s, u"write kept"_s}));
    // Shows that each work took effect once: 100 from the first, plus 1 from the second. Had the
    // first been lost it would be 1 + 1 = 2, and had the second counted twice, 102.
    EXPECT_EQ(store.Load(u"key1"_s, 0), 101);
    EXPECT_EQ(store.Load(u"key199"_s, 0), 199);
    EXPECT_EQ(store.LoadFile(u"large"_s), "new");
    EXPECT_TRUE(QFile::exists(dir.filePath(u"save.db.damaged"_s)));

    // She leaves before it has come to it.
    store.SaveFile(u"large"_s, QByteArray(50'000, 'L'));
    store.Close();
    breakLarge();
    Reopen();
    later(u"last"_s, [](SaveStore &s) { return s.LoadFile(u"large"_s).isEmpty() && s.Save(u"key1"_s, 7); });
    // Comes right after the work was handed over, so Close has to see it through. Its callback may
    // arrive later still, which is why it is waited for at the end.
    store.Close();
    Reopen();
    EXPECT_EQ(store.Load(u"key1"_s, 0), 7);
    EXPECT_EQ(store.Load(u"key199"_s, 0), 199);
    EXPECT_TRUE(StepUntil([&] { return ended.contains(u"last kept"_s); }));
}

// The system ends apps without telling them: what was written last is in the journal then.
TEST_F(SaveStoreTest, ADamagedHeadDoesNotCostTheJournal)
{
    store.Save(u"a"_s, 1);
    Reopen();
    for (int i = 0; i < 50; ++i) store.Save(u"a"_s, i);
    // Copied while the store is open, as a kill would leave it. Closing would first bring the
    // journal into save.db.
    QTemporaryDir killed;
    for (const char *name : {"save.db", "save.db-wal"})
        ASSERT_TRUE(QFile::copy(dir.filePath(QLatin1StringView(name)), killed.filePath(QLatin1StringView(name))));
    // The empty string stands for a first page of zeros. The other head has zeros within it, so
    // its length of 20 is given by hand. The second round spoils the file that the first one
    // mended.
    for (const char *head : {"", "SQLite format 3\0\x10\0\2\7"}) {
        QFile file(killed.filePath(u"save.db"_s));
        ASSERT_TRUE(file.open(QIODevice::ReadWrite));
        file.write(*head ? QByteArray(head, 20) : QByteArray(4096, 0));
        file.close();
        SaveStore next;
        ASSERT_TRUE(next.Open(killed.path()));
        EXPECT_EQ(next.Load(u"a"_s, 0), 49);
    }
}

TEST_F(SaveStoreTest, AFullDiskKeepsTheDamagedFile)
{
    for (int i = 0; i < 200; ++i) store.Save(u"key%1"_s.arg(i), i);
    store.Close();
    QFile file(dir.filePath(u"save.db"_s));
    ASSERT_TRUE(file.open(QIODevice::ReadWrite));
    // Only the first page is blanked, since this way of opening keeps the rest. The rows must all
    // come back later.
    file.write(QByteArray(4096, 0));
    file.close();
    // A folder with something in it stands where the mended copy would go. Open has to give up and
    // leave the damaged file as it is, for it is still the only one with the rows.
    ASSERT_TRUE(QDir().mkpath(dir.filePath(u"save.db.mended/x"_s))); // nothing can be written there
    EXPECT_FALSE(store.Open(dir.path()));
    ASSERT_TRUE(QDir(dir.filePath(u"save.db.mended"_s)).removeRecursively());
    Reopen();
    for (int i = 0; i < 200; ++i) EXPECT_EQ(store.Load(u"key%1"_s.arg(i), -1), i);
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
    // QFile::copy does not overwrite, so the old file has to go first.
    QFile::remove(other);
    QFile::copy(file, other);
    // The seal belongs to its name as well as to its content: a good file under another name does
    // not open.
    EXPECT_TRUE(next.Load(u"other"_s).isEmpty());
    QFile f(file);
    ASSERT_TRUE(f.open(QIODevice::ReadWrite));
    const char last = f.readAll().back();
    f.seek(f.size() - 1);
    // Turning over every bit gives a different byte whatever it was.
    f.putChar(char(~last));
    f.close();
    EXPECT_TRUE(next.Load(u"code"_s).isEmpty());
    EXPECT_TRUE(next.Delete(u"code"_s));
    EXPECT_FALSE(next.Has(u"code"_s));
}

// Without its key an account cannot be told from none at all.
TEST(ProtectedStoreTest, WhoeverHasSealedFilesIsNoNewPlayer)
{
    const auto spoil = [](const QString &path) {
        QFile f(path);
        ASSERT_TRUE(f.open(QIODevice::ReadWrite));
        const char byte = f.read(1)[0];
        f.seek(0);
        f.putChar(char(byte ^ 1));
    };
    const QString names[] = {u"key"_s, u"key.second"_s};
    for (const bool lost : {true, false})
        for (int hit = 1; hit < 4; ++hit) { // one of them, the other, both
            SCOPED_TRACE(testing::Message() << (lost ? "lost " : "damaged ") << hit);
            QTemporaryDir dir;
            ProtectedStore store;
            ASSERT_TRUE(store.Open(dir.path(), ProtectedStore::Place::File));
            ASSERT_TRUE(store.Save(u"code"_s, "s3cret") && store.Save(u"empty"_s, ""));
            store.Close();
            // The bits of hit choose the files: 1 is the key, 2 its second copy, 3 both.
            for (int i = 0; i < 2; ++i)
                if (hit >> i & 1) lost ? void(QFile::remove(dir.filePath(names[i]))) : spoil(dir.filePath(names[i]));
            // The second start must answer like the first. If a failed Open made a new key, it
            // would seem to succeed the next time and the sealed code would be lost for good.
            for (int start = 0; start < 2; ++start) {
                EXPECT_EQ(store.Open(dir.path(), ProtectedStore::Place::File), hit < 3);
                EXPECT_EQ(store.Why(), hit < 3 ? ProtectedStore::Trouble::None : ProtectedStore::Trouble::KeyLost);
                EXPECT_EQ(store.Load(u"code"_s), hit < 3 ? "s3cret" : "");
                EXPECT_TRUE(QFile::exists(dir.filePath(u"code.sealed"_s)));
            }
            if (hit < 3) { // and the copy is whole again
                // Takes away the copy that was not hit: names[1] for hit 1, names[0] for hit 2.
                // Open can then succeed only with the one that was made again.
                QFile::remove(dir.filePath(names[2 - hit]));
                EXPECT_TRUE(store.Open(dir.path(), ProtectedStore::Place::File));
            }
        }
}
