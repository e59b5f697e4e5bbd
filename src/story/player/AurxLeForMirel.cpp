/*
 * Hooks into the search for asset files, so that those of the sound type become AurxAssetFile
 * objects, which fetch the cue sheet of their cue. LoadAsync gets the sheet in the way its group
 * needs, and Unload, which the destructor calls too, gives back what Register took.
 */
#include "story/player/AurxLeForMirel.h"

#include "common/GlobalVariables.h"
#include "shell/assets/AASManager.h"
#include "shell/sound/SoundManager.h"

using namespace Qt::StringLiterals;

namespace Mirel {
AurxLeForMirel::AurxLeForMirel(AssetFileManager &files) { files.FindAsset.Add(this, &AurxLeForMirel::FindAsset); }

void AurxLeForMirel::FindAsset(const AssetFile::Info &info, std::shared_ptr<AssetFile> &file)
{
    if (info.FileType == AssetFile::Type::Sound) file = std::make_shared<AurxAssetFile>(info);
}

Task AurxAssetFile::LoadAsync(Done onComplete, Done)
{
    if (!loadedCueSheet) co_await Register();
    IsLoadEnd = true;
    if (onComplete) onComplete();
}

Task AurxAssetFile::Register()
{
    using namespace Drov;
    // "SDVoices/a/b" gives the group SDVoices and, before FixCueSheetName, the sheet b; the middle
    // is dropped. A group not named below loads nothing.
    const QString group = CueSheet.section(u'/', 0, 0), sheet = FixCueSheetName(CueSheet.section(u'/', -1));
    auto *sounds = SoundManager::Instance();
    if (group == "SDVoices"_L1) {
        loadedCueSheet = CueSheets::Find(CueSheet);
        auto *assets = AtlasManagement::AASManager::Instance();
        if (loadedCueSheet || !assets) co_return;
        loadedTextAsset = co_await assets->LoadAssetCoroutine<TextAsset>(group, sheet);
        if (loadedTextAsset) loadedCueSheet = CueSheets::Register(CueSheet, loadedTextAsset.Bytes(), GlobalVariables::QmwAtomDecryptionKey);
    } else if (sounds && (group == "SDBGM"_L1 || group == "SDSoundFX"_L1)) {
        // Counted before the wait, so that another file's Unload meanwhile can't release the
        // shared screen's sheets. The flag makes a file count once, however often it registers.
        if (!std::exchange(held, true)) ++holders;
        const auto type = group == "SDBGM"_L1 ? Enums::SoundType::BGM : Enums::SoundType::SoundFX;
        co_await sounds->PreloadCueSheetsForScreenCoroutine({PreloadJob(sheet, type)}, sounds->DummyMirelChapterScreenBase);
        loadedCueSheet = CueSheets::Find(CueSheet);
    }
}

void AurxAssetFile::Unload()
{
    loadedCueSheet.reset();
    if (auto *assets = AtlasManagement::AASManager::Instance(); assets && loadedTextAsset) assets->UnloadAsset(loadedTextAsset);
    loadedTextAsset = {};
    IsLoadEnd = false;
    // A second Unload finds held false and leaves the count alone; the last holder releases the
    // screen's sheets.
    if (!std::exchange(held, false) || --holders > 0) return;
    if (auto *sounds = Drov::SoundManager::Instance()) sounds->OnScreenBeginUnload(sounds->DummyMirelChapterScreenBase);
}
} // namespace Mirel
