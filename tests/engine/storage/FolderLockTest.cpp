/*
 * Checks who may hold a folder: one FolderLock at a time, within a process as well as between two.
 * What an old lock file contains does not matter, only whether its holder still lives. The second
 * test therefore forks a child that takes the lock and is killed with it.
 */
#include "engine/storage/FolderLock.h"

#include <QFile>
#include <QTemporaryDir>
#include <csignal>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Qt::StringLiterals;

// What another computer, an earlier version or a full disk has left in the file must not keep her out for ever.
TEST(FolderLockTest, OnlyALivingGameKeepsHerOut)
{
    for (const QByteArray left : {"", "1\nvelmina\nanother-computer\n5f0c\n9d1e\n"}) {
        SCOPED_TRACE(left.constData());
        QTemporaryDir folder;
        QFile file(folder.filePath(u"in-use.lock"_s));
        ASSERT_TRUE(file.open(QFile::WriteOnly) && file.write(left) == left.size());
        file.close();
        // Take has to cope with a file it may not write to, and gives the owner that right back,
        // as checked at the end.
        ASSERT_TRUE(file.setPermissions(QFile::ReadOwner)); // as a copy on another disk may be
        FolderLock hers, second;
        EXPECT_EQ(hers.Take(folder.path()), FolderLock::Ours);
        // Asking again for what one already holds is answered with Ours and changes nothing.
        EXPECT_EQ(hers.Take(folder.path()), FolderLock::Ours);
        EXPECT_EQ(second.Take(folder.path()), FolderLock::Others);
        hers.Release();
        EXPECT_EQ(second.Take(folder.path()), FolderLock::Ours);
        EXPECT_TRUE(QFile::permissions(file.fileName()) & QFile::WriteOwner);
    }
}

TEST(FolderLockTest, AKilledGameLetsGo)
{
    QTemporaryDir folder;
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    const pid_t game = fork();
    if (!game) {
        FolderLock own;
        // The byte tells the parent that the lock has been tried, and how it went. After that the
        // child only waits for its signal and never returns into the test runner.
        const char state = char(own.Take(folder.path()));
        [[maybe_unused]] const auto told = write(ready[1], &state, 1);
        pause();
    }
    char state = -1;
    ASSERT_EQ(read(ready[0], &state, 1), 1);
    EXPECT_EQ(state, FolderLock::Ours);
    FolderLock next;
    EXPECT_EQ(next.Take(folder.path()), FolderLock::Others);
    kill(game, SIGKILL);
    // The signal alone does not say when the process is gone. Its lock is certain to be free only
    // after this wait.
    waitpid(game, nullptr, 0);
    EXPECT_EQ(next.Take(folder.path()), FolderLock::Ours);
    next.Release();
    EXPECT_EQ(next.Take(folder.filePath(u"missing"_s)), FolderLock::Closed);
}
