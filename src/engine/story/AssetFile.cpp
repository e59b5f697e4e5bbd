#include "engine/story/AssetFile.h"

#include "engine/core/FrameLoop.h"

Task AssetFileManager::Load(std::vector<AssetFile::Info> wanted)
{
    const auto left = std::make_shared<size_t>(0);
    loading = left;
    for (const AssetFile::Info &info : wanted) {
        if (std::ranges::any_of(files, [&](const auto &file) { return file->FileInfo == info; })) continue;
        std::shared_ptr<AssetFile> file;
        FindAsset(info, file);
        if (!file) continue;
        files.push_back(file);
        ++*left;
        Start([file, left]() -> Task {
            co_await file->LoadAsync({}, {});
            --*left;
        });
    }
    if (*left) co_await Until([left] { return *left == 0; });
}

void AssetFileManager::UnloadAll()
{
    StopTasks();
    if (loading) *loading = 0; // nobody goes on waiting for them
    for (const auto &file : std::exchange(files, {})) file->Unload();
}
