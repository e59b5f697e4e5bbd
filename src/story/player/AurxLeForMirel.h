#pragma once
// Where the sounds of stories lie: each is a cue of a cue sheet that comes through the asset system.
#include "engine/assets/TextAsset.h"
#include "engine/sound/CueSheet.h"
#include "engine/story/AssetFile.h"
#ifndef Q_MOC_RUN

namespace Mirel {
class AurxAssetFile : public AssetFile {
public:
    explicit AurxAssetFile(Info info) : AssetFile(std::move(info)), CueName(FileInfo.FileName), CueSheet(FileInfo.CueSheet) {}
    ~AurxAssetFile() override { Unload(); }
    bool CheckCacheOrLocal() const override { return true; }
    // Always completes: without its sheet the sound is silent.
    Task LoadAsync(Done onComplete, Done onFailed) override;
    void Unload() override;

    const QString CueName, CueSheet; // "<group>/<sheet>"

private:
    Task Register();

    // The sheet stays as long as anybody uses one of its cues.
    std::shared_ptr<const ::CueSheet> loadedCueSheet;
    TextAsset loadedTextAsset;
    static inline int holders = 0; // files whose sheets the game's own sound keeps for stories
    bool held = false;
};

class AurxLeForMirel : public Manager {
public:
    explicit AurxLeForMirel(AssetFileManager &files);

private:
    static void FindAsset(const AssetFile::Info &info, std::shared_ptr<AssetFile> &file);
};
} // namespace Mirel
#endif
