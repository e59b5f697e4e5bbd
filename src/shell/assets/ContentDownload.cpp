// The download side of the manager: how much is missing, fetching it, and clearing it away.
#include "engine/core/FrameLoop.h"
#include "engine/net/Http.h"
#include "net/APIConnectionSwitcher.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"

namespace AtlasManagement {

static float Kilobytes(qint64 bytes) { return float(double(bytes) / 1000); }

// Everything that works with the old content is stopped or dropped before the server is changed.
// The result comes later, as OnAssetSizeChecked or OnAssetDownloadError.
void AASManager::InitAndCheckAddressableAssetSize()
{
    pass.Stop();
    indexLoad.Stop();
    UnloadAllAssets();
    if (auto *atlases = AtlasManager::Instance()) atlases->UnloadAllCommonAtlas();
    // Without the switcher the address of the last pass stays in use.
    if (auto *addresses = Drov::APIConnectionSwitcher::Instance()) CurrentUrl = addresses->AssetBundleUrl;
    content.Server = CurrentUrl;
    pass = Start(
        [this]() -> Task { co_await GetTotalFileSizes([this](float size, const QStringList &keys) { OnAssetSizeChecked(size, keys); }); });
}

Task AASManager::UpdateCatalog()
{
    HttpRequest request;
    request.Url = CurrentUrl + QStringLiteral("/catalog.json");
    request.StallLimit = CatalogDeadline;
    const auto call = HttpCall::Send(std::move(request));
    co_await Until([call] { return call->IsDone(); });
    // An answer counts only if the content store accepts it as a catalog.
    if (call->State() == HttpCall::Done && content.Take(call->Body()))
        resourceLocator = true;
    else
        qWarning("The content catalog did not arrive: %d %s", call->Code(), qPrintable(call->Error()));
}

Task AASManager::GetTotalFileSizes(std::function<void(float, const QStringList &)> dlSizeCallBack)
{
    // A catalog that arrives after the deadline is still taken in, for the next try.
    catalogUpdate.Stop();
    catalogUpdate = Start([this]() -> Task { co_await UpdateCatalog(); });
    const double deadline = FrameLoop::Get().GameTime() + CatalogDeadline;
    // This limit is for the whole wait, in game time: begun at 20, it ends after 25, even if the
    // catalog is still coming in.
    co_await Until([this, deadline] { return !catalogUpdate.Running() || FrameLoop::Get().GameTime() > deadline; });
    const auto catalog = content.Current();
    // The flag is not set back in this pass, so after a failed update the catalog received earlier
    // in the run serves again. Until one has been received, whatever the store holds is not
    // enough.
    if (!resourceLocator || !catalog || catalog->Keys().isEmpty()) {
        OnAssetDownloadError();
        co_return;
    }
    QStringList keys = catalog->Keys();
    // Each turn takes out one invalid key. With 99 of them the last turn finds none left and
    // reports the real size; with 100 or more the loop runs out, and the line after it reports 0
    // with the remaining keys.
    for (int tries = 0; tries < MostInvalidKeys; ++tries) {
        const auto invalid = std::find_if(keys.begin(), keys.end(), [&](const QString &key) { return catalog->IsInvalid(key); });
        if (invalid == keys.end()) {
            if (keys.isEmpty())
                OnAssetDownloadError();
            else
                dlSizeCallBack(Kilobytes(content.Missing(keys)), keys);
            co_return;
        }
        if (tries == 0) qWarning("The content catalog names files that cannot be taken, first in %s", qPrintable(*invalid));
        keys.erase(invalid);
    }
    dlSizeCallBack(0, keys); // what is needed is fetched when it is asked for
}

void AASManager::StartDownloadAddressableAssets(float totalSize, const QStringList &keys)
{
    if (totalSize == 0 && keys.isEmpty()) return;
    // Keys without a size mean that there is nothing to fetch now. The download counts as done,
    // which brings on the interface atlases and the indexes.
    if (totalSize == 0) {
        OnAssetDoneCaching();
        LoadDB();
        return;
    }
    pass.Stop();
    pass = Start([this, totalSize, keys]() -> Task {
        OnAssetStartsCaching();
        co_await CacheAllAssets(keys, [this, totalSize](float kilobytes, bool done) {
            OnCaching(kilobytes, totalSize);
            if (!done) return;
            // Done is reported only after the last key, so a download that broke off removes no
            // files.
            content.Prune();
            OnAssetDoneCaching();
            LoadDB();
        });
    });
}

Task AASManager::CacheAllAssets(QStringList keys, std::function<void(float, bool)> downloadedKbCallBack)
{
    qint64 before = 0;
    for (const QString &key : keys) {
        // Measured anew at each key's turn, so what has arrived since the size check is neither
        // fetched again nor counted.
        const qint64 size = content.Missing({key});
        if (size <= 0) continue;
        QString error;
        // Progress is the sum of the finished keys and the bytes of this one: 2000000 before and
        // 500000 now are reported as 2500.
        co_await content.Fetch(key, [&](qint64 bytes) { downloadedKbCallBack(Kilobytes(before + bytes), false); }, error);
        if (!error.isEmpty()) {
            qWarning("Content download: %s", qPrintable(error));
            // The first failure ends the pass without the final call, so neither
            // OnAssetDoneCaching nor LoadDB follows.
            OnAssetDownloadError();
            co_return;
        }
        before += size;
    }
    // Comes with 0 if no key lacked anything, so the pass ends in that case too.
    downloadedKbCallBack(Kilobytes(before), true);
}

// Being static, it empties the common content store, not one that was given to a manager.
void AASManager::ClearCache() { Content::Get().Clear(); }

} // namespace AtlasManagement
