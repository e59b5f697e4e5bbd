#pragma once
// The files of stories that are no sounds, by the address of each in the asset system.
#include "engine/assets/Sprite.h"
#include "engine/assets/TextAsset.h"
#include "engine/story/AssetFile.h"
#ifndef Q_MOC_RUN

namespace Mirel {
class MirelForAddressableCustomFileManager;

class MirelForAddressableCustomFile : public AssetFile {
public:
    MirelForAddressableCustomFile(Info info, const MirelForAddressableCustomFileManager &manager);
    QString GetAdress() const;
    // A file of the lowest priority is only fetched, not loaded.
    Task LoadAsync(Done onComplete, Done onFailed) override;
    void Unload() override;

    TextAsset Text; // what was loaded, by the type of the file
    Sprite Texture;

private:
    Task DownLoadAsync(Done onComplete, Done onFailed);
    Task LoadAsyncNormal(Done onComplete, Done onFailed);

    const MirelForAddressableCustomFileManager &CustomFileManager;
};

class MirelForAddressableCustomFileManager : public Manager {
public:
    explicit MirelForAddressableCustomFileManager(AssetFileManager &files);
    QString RootAddress; // before the name of every file
};
} // namespace Mirel
#endif
