#pragma once
// One program at a time uses a folder. The system itself lets go of it when that program ends, however it ends; what stands
// in the file and which computer it comes from count for nothing.
#include <QString>

class FolderLock {
public:
    FolderLock() = default;
    FolderLock(const FolderLock &) = delete;
    ~FolderLock() { Release(); }

    enum State {
        Ours,
        Others,
        Closed, // nothing can be written there
    };
    State Take(const QString &folder);
    void Release();

private:
    int file = -1;
};
