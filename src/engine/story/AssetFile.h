#pragma once
// The files that a story names: pictures, sounds, texts. Whoever knows where a kind of them lies plugs in and makes the file
// objects; those of the running story stay loaded, so that no page has to wait.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"

#include <QString>
#ifndef Q_MOC_RUN
#include <vector>

class AssetFile {
public:
    enum class Type { Text, Texture, Sound, Object };
    enum class Priority { Default, Preload, BackGround, DownloadOnly };
    struct Info {
        QString FileName;
        Type FileType = Type::Texture;
        QString CueSheet; // of sounds: "<group>/<sheet>"
        friend bool operator==(const Info &, const Info &) = default;
    };
    using Done = std::function<void()>;

    explicit AssetFile(Info i) : FileInfo(std::move(i)) {}
    virtual ~AssetFile() = default;
    virtual bool CheckCacheOrLocal() const { return false; }
    virtual Task LoadAsync(Done onComplete, Done onFailed) = 0;
    virtual void Unload() = 0;

    const Info FileInfo;
    Priority LoadPriority = Priority::Default;
    bool IsLoadEnd = false;
};

class AssetFileManager : public Manager {
public:
    // Every handler sees the same place, which begins empty.
    Event<const AssetFile::Info &, std::shared_ptr<AssetFile> &> FindAsset;

    // Loads what is not loaded yet, all at once. A file that nobody knows or that fails is done without it.
    Task Load(std::vector<AssetFile::Info> files);
    void UnloadAll();
    size_t Count() const { return files.size(); }

private:
    std::vector<std::shared_ptr<AssetFile>> files;
    std::shared_ptr<size_t> loading; // how many
};
#endif
