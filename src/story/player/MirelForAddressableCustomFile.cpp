/*
 * Provides the story files that are not sounds. The manager answers the file loader's search with
 * an object for the file, which then fetches its content by address and, unless it is only to be
 * downloaded, loads it as a picture or a text. Each load ends by calling one of its two callbacks,
 * if that one is set.
 */
#include "story/player/MirelForAddressableCustomFile.h"

#include "engine/assets/Content.h"
#include "engine/assets/Pictures.h"

namespace Mirel {
MirelForAddressableCustomFileManager::MirelForAddressableCustomFileManager(AssetFileManager &files)
{
    // For a sound, file stays as it is, so that another handler can supply it.
    files.FindAsset.Add(this, [this](const AssetFile::Info &info, std::shared_ptr<AssetFile> &file) {
        if (info.FileType != AssetFile::Type::Sound) file = std::make_shared<MirelForAddressableCustomFile>(info, *this);
    });
}

MirelForAddressableCustomFile::MirelForAddressableCustomFile(Info info, const MirelForAddressableCustomFileManager &manager)
    : AssetFile(std::move(info)), CustomFileManager(manager)
{
}

QString MirelForAddressableCustomFile::GetAdress() const { return CustomFileManager.RootAddress + FileInfo.FileName; }

Task MirelForAddressableCustomFile::LoadAsync(Done onComplete, Done onFailed)
{
    return LoadPriority == Priority::DownloadOnly ? DownLoadAsync(std::move(onComplete), std::move(onFailed))
                                                  : LoadAsyncNormal(std::move(onComplete), std::move(onFailed));
}

Task MirelForAddressableCustomFile::DownLoadAsync(Done onComplete, Done onFailed)
{
    // Only fetched: IsLoadEnd, Text and Texture stay as they were.
    co_await Content::Get().Ensure(GetAdress());
    const Done &done = Content::Get().CanFetch(GetAdress()) ? onFailed : onComplete; // it is still missing
    if (done) done();
}

Task MirelForAddressableCustomFile::LoadAsyncNormal(Done onComplete, Done onFailed)
{
    const QString address = GetAdress();
    co_await Content::Get().Ensure(address);
    if (FileInfo.FileType == Type::Texture) {
        if (Pictures::Exists(address)) Texture = Sprite(address);
        IsLoadEnd = bool(Texture);
    } else {
        if (const QString path = Content::Get().Find(address); !path.isEmpty()) Text = TextAsset::Read(address, path);
        IsLoadEnd = bool(Text);
    }
    // What counts is the loaded content, not the outcome of the fetch, so an empty picture or text
    // ends in onFailed.
    const Done &done = IsLoadEnd ? onComplete : onFailed;
    if (done) done();
}

void MirelForAddressableCustomFile::Unload()
{
    Text = {};
    Texture = {};
    IsLoadEnd = false;
}
} // namespace Mirel
