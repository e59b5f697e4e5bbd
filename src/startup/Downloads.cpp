// The two downloads of the start-up: the intro movies and the game's content.
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "net/APIConnectionSwitcher.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/AwaitEvent.h"
#include "startup/InitScreen.h"

#include <cmath>

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::CommonDialogButtonEnums;

Task InitScreen::ConfirmDownload(int shownMb, double neededMb, bool &ok)
{
    enum Answer { None, Yes, No };
    const auto answer = std::make_shared<Answer>(None);
    auto question = NewOption<CommonDialogUIType1::ConfirmationDialogOption>();
    question->MessageTextStr = QString(TextHolder::DownloadFromServerOkText).replace(u"<filesize>"_s, QString::number(shownMb));
    question->DestroyAfterClosed = question->AllowAndroidBackButton = true;
    question->OnCloseAction = [answer](CommonDialogButtonEnums button, bool) {
        *answer = button == CommonDialogButtonEnums::OKButton ? Yes : No;
    };
    auto *screens = ScreenManager::Instance();
    currentShowingDownloadConfirmationDialog = screens->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, question);
    co_await Until([answer] { return *answer != None; });
    ok = *answer == Yes;
    if (ok && Etc::GetFreeSpace() < neededMb + GlobalVariables::AdditionalSizeForDLSpaceInMb) {
        ok = false;
        const auto closed = std::make_shared<bool>(false);
        auto message = NewOption<CommonDialogUIType1::MessageDialogDisplayOption>();
        message->MessageTextStr = TextHolder::NotEnoughFreeSpaceCantDLText;
        message->DestroyAfterClosed = message->AllowAndroidBackButton = true;
        message->OnCloseAction = [closed](auto, bool) { *closed = true; };
        currentShowingNoDiskSpaceDialog = screens->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, message);
        co_await Until([closed] { return *closed; });
    }
    if (!ok) Transitions::Instance()->FinalizeAllBeforeReturnToTitle({}, 1);
}

Task InitScreen::LoadIntroVideos()
{
    using Jobs = HttpAssetDownloadManager::Jobs;
    auto *movies = HttpAssetDownloadManager::Instance();
    const QSizeF screen = GameCanvas::Instance()->PixelSize();
    const Jobs jobs = HttpAssetDownloadManager::DownloadReference::JobsFor(screen.width(), screen.height(),
                                                                           APIConnectionSwitcher::Instance()->AssetBundleUrl);

    OnProgress("CheckForBoyfriendIntroVideoDownloadSizeLog");
    const auto done = std::make_shared<bool>(false);
    movies->SetDlJobList(jobs);
    movies->OnAllFileSizeChecked = [done](const Jobs &) { *done = true; };
    movies->CheckRequiringDownload();
    co_await Until([done] { return *done; });
    qint64 bytes = 0;
    for (const auto &job : jobs) bytes += job->FileSize;

    OnProgress("ShowBoyfriendMovieDownloadConfirmationLog");
    if (const double megabytes = double(bytes) / 1e6; megabytes > 0) {
        bool ok = false;
        co_await ConfirmDownload(int(std::nearbyint(megabytes)), megabytes, ok);
        if (!ok) co_await Until([] { return false; }); // the return to the title ends this chain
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
        if (any) ShowProgress(received, total);
    };
    *done = false;
    movies->SetDlJobList(jobs);
    movies->OnAllFileBeingDownloaded = progress;
    movies->OnAllFileDownloaded = [done](const Jobs &) { *done = true; };
    movies->DownloadAllFiles();
    co_await Until([done] { return *done; });
    movies->OnAllFileBeingDownloaded = movies->OnAllFileDownloaded = {};
    progress(jobs);
    HttpAssetDownloadManager::AllowCacheLoad = true;
}

Task InitScreen::DownloadAddressableAssets()
{
    auto *assets = AtlasManagement::AASManager::Instance();
    struct Missing {
        bool known = false;
        float kilobytes = 0;
        QStringList keys;
    };
    const auto missing = std::make_shared<Missing>();
    OnProgress("ShowAddressableAssetDownloadConfirmationLog");
    assets->OnAssetSizeChecked.Add(this, [missing](float size, const QStringList &all) { *missing = {true, size, all}; });
    assets->InitAndCheckAddressableAssetSize();
    co_await Until([missing] { return missing->known; });
    assets->OnAssetSizeChecked.Remove(this);

    if (missing->kilobytes > 0) {
        const int megabytes = int(std::nearbyint(double(missing->kilobytes) / 1000));
        bool ok = false;
        co_await ConfirmDownload(std::max(1, megabytes), megabytes, ok);
        if (!ok) co_await Until([] { return false; });
    }
    OnProgress("DownloadAddressableAssetsLog");
    assets->OnCaching.Add(this, [this](float done, float total) { ShowProgress(done, total); });
    co_await AwaitEvent(this, assets->OnAllDBLoaded, [=] { assets->StartDownloadAddressableAssets(missing->kilobytes, missing->keys); });
    assets->OnCaching.Remove(this);
}
} // namespace Drov
