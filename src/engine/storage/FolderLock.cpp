#include "engine/storage/FolderLock.h"

#include <QFile>
#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

FolderLock::State FolderLock::Take(const QString &folder)
{
    if (file >= 0) return Ours;
    const QByteArray path = QFile::encodeName(folder + QStringLiteral("/in-use.lock"));
    chmod(path.constData(), 0600); // it may have come back write-protected from a copy
    file = open(path.constData(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) return Closed;
    // Some network drives know no locks: she plays there without one.
    if (flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return Ours;
    Release();
    return Others;
}

// The file stays: removed, it could be that of the next one already.
void FolderLock::Release()
{
    if (file >= 0) close(file);
    file = -1;
}
