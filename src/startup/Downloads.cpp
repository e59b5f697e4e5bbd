// The two downloads of the start-up: the intro movies and the game's content.
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/services/Answer.h"
#include "net/APIConnectionSwitcher.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/AwaitEvent.h"
#include "startup/InitScreen.h"

#include <cmath>

using namespace Qt::StringLiterals;

namespace Drov {
// False: she would rather not, or there is no room. The return to the title has begun then.
TaskOf<bool> InitScreen::ConfirmDownload(int shownMb, double neededMb)
{
    const QString text = QString(TextHolder::DownloadFromServerOkText).replace(u"<filesize>"_s, QString::number(shownMb));
    bool ok = co_await Ask(nullptr, Words{text}, &question);
    // Were the reserve 200, then 300 needed with 450 free would leave 50 missing.
    const double missing = neededMb + GlobalVariables::AdditionalSizeForDLSpaceInMb - Etc::GetFreeSpace();
    if (ok && missing > 0) {
        ok = false;
        // Rounded up, so that freeing the amount shown is enough: 50.2 becomes 51.
        const QString room = QString(TextHolder::MakeRoomText).replace(u"{0}"_s, QString::number(std::ceil(missing)));
        co_await Tell(nullptr, Words{TextHolder::NotEnoughFreeSpaceCantDLText + u'\n' + room}, &question);
    }
    // Both a refusal and a lack of room end here. A caller that gets false must not go on with its
    // download.
    if (!ok) Transitions::Instance()->FinalizeAllBeforeReturnToTitle({}, 1);
    co_return ok;
}

Task InitScreen::LoadIntroVideos()
{
    using Jobs = HttpAssetDownloadManager::Jobs;
    auto *movies = HttpAssetDownloadManager::Instance();
    const QSizeF screen = GameCanvas::Instance()->PixelSize();
    const Jobs jobs = HttpAssetDownloadManager::DownloadReference::JobsFor(screen.width(), screen.height(),
                                                                           APIConnectionSwitcher::Instance()->AssetBundleUrl);

    OnProgress("CheckForBoyfriendIntroVideoDownloadSizeLog");
    movies->SetDlJobList(jobs);
    co_await AnswerOf<>([movies](auto done) {
        // The callback is set before the check begins, so an answer that comes at once is not
        // lost.
        movies->OnAllFileSizeChecked = [done](const Jobs &) { done(); };
        movies->CheckRequiringDownload();
    });
    qint64 bytes = 0;
    // The sizes are known only now, after the check.
    for (const auto &job : jobs) bytes += job->FileSize;

    OnProgress("ShowBoyfriendMovieDownloadConfirmationLog");
    // 12,400,000 bytes are shown as 12, while the check for room uses 12.4. With 0 bytes there is
    // no question.
    if (const double megabytes = double(bytes) / 1e6; megabytes > 0) {
        if (!co_await ConfirmDownload(int(std::nearbyint(megabytes)), megabytes))
            co_await Until([] { return false; }); // the return to the title ends this chain
    }
    AddTipsLoadingScreenIfNone();

    OnProgress("LoadIntroVideosLog");
    const auto progress = [this](const Jobs &all) {
        using Status = HttpAssetDownloadManager::DownloadStatus;
        float received = 0, total = 0;
        bool any = false;
        for (const auto &job : all) {
            received += float(job->DownloadedSize);
            total += float(job->FileSize);
            any = any || job->DownloadStatus == Status::DlInProgress || job->DownloadStatus == Status::Done;
        }
        // Nothing is shown until a job has begun or is done.
        if (any) ShowProgress(received, total);
    };
    movies->SetDlJobList(jobs);
    movies->OnAllFileBeingDownloaded = progress;
    co_await AnswerOf<>([movies](auto done) {
        movies->OnAllFileDownloaded = [done](const Jobs &) { done(); };
        movies->DownloadAllFiles();
    });
    // The progress callback holds this screen and the other one a finished wait, so neither may
    // stay with the manager.
    movies->OnAllFileBeingDownloaded = movies->OnAllFileDownloaded = {};
    // Called once more by hand, so that the final sizes are shown whenever the last callback came.
    progress(jobs);
    // Set only after the downloads have been answered.
    HttpAssetDownloadManager::AllowCacheLoad = true;
}

Task InitScreen::DownloadAddressableAssets()
{
    if (GlobalVariables::TestLoadingScreenTips) co_await Until([] { return false; }); // somebody looks at the loading screen
    auto *assets = AtlasManagement::AASManager::Instance();
    struct Missing {
        bool known = false;
        float kilobytes = 0;
        QStringList keys;
    };
    // Shared by the event's handler and the wait below, which looks at known in the same object.
    const auto missing = std::make_shared<Missing>();
    OnProgress("ShowAddressableAssetDownloadConfirmationLog");
    // Added before the check starts, so that an early result is caught.
    assets->OnAssetSizeChecked.Add(this, [missing](float size, const QStringList &all) { *missing = {true, size, all}; });
    assets->InitAndCheckAddressableAssetSize();
    co_await Until([missing] { return missing->known; });
    assets->OnAssetSizeChecked.Remove(this);

    if (missing->kilobytes > 0) {
        const int megabytes = int(std::nearbyint(double(missing->kilobytes) / 1000));
        // 400 kilobytes round to 0 and are shown as 1; 2600 are shown as 3. After a refusal the
        // chain waits here until the return to the title ends it.
        if (!co_await ConfirmDownload(std::max(1, megabytes), megabytes)) co_await Until([] { return false; });
    }
    OnProgress("DownloadAddressableAssetsLog");
    assets->OnCaching.Add(this, [this](float done, float total) { ShowProgress(done, total); });
    // Runs even when nothing is missing, since this step ends with OnAllDBLoaded and not with the
    // size. AwaitEvent listens before it starts the download.
    co_await AwaitEvent(this, assets->OnAllDBLoaded, [=] { assets->StartDownloadAddressableAssets(missing->kilobytes, missing->keys); });
    // The handler holds this screen and would go on moving its progress during later caching.
    assets->OnCaching.Remove(this);
}
} // namespace Drov
