/*
 * Fetches the intro films that fit the screen and keeps them in the saved data, named by a hash of
 * their address. A size check and a download work alike: both abort what runs, start one Run for
 * each job without a usable copy, and start a task that waits until a shared counter reaches the
 * number of jobs started. Run raises the counter when a job has ended well enough to go on; a job
 * that fails for good does not, and OnError then has to end the batch. After a download
 * CachedFileList leads to the films, which are read back when asked for.
 */
#include "shell/assets/HttpAssetDownloadManager.h"

#include "common/Etc.h"
#include "engine/assets/Catalog.h"
#include "engine/assets/Packaged.h"
#include "engine/movie/MovieReader.h"
#include "engine/net/Background.h"
#include "engine/net/Http.h"
#include "engine/storage/SaveStore.h"
#include "net/ErrorManager.h"

#include <QFile>

namespace Drov {

// Stands for the server, which is not known when the table below is built; JobsFor puts in the
// real address. It has to stay above Sets, because statics of one file are initialised in their
// order.
static const QString ContentMarker = QStringLiteral("<s3AssetUrl>");

// Folder "9_16" and name "01_16-9" give the marker followed by
// "/Videos/BoyfriendIntroMovies/9_16/intropv_01_16-9.mvq".
static QStringList Urls(const QString &folder, const QStringList &names)
{
    QStringList urls;
    for (const QString &name : names)
        urls << ContentMarker + QStringLiteral("/Videos/BoyfriendIntroMovies/") + folder + "/intropv_" + name + ".mvq";
    return urls;
}

const QList<HttpAssetDownloadManager::DownloadReference::Set> HttpAssetDownloadManager::DownloadReference::Sets = {
    {9, 16, Urls("9_16", {"01_16-9", "02_16-9", "00_16-9_h"})},
    {9, 19.5, Urls("9_19_5", {"01_195-9_h", "02_195-9_h", "00_195-9_h"})},
    {9, 21, Urls("9_21", {"01_21-9_h", "02_21-9_h", "00_21-9_h"})},
};

HttpAssetDownloadManager::Jobs HttpAssetDownloadManager::DownloadReference::JobsFor(double width, double height,
                                                                                    const QString &contentAddress)
{
    // The height of the screen if it were 9 wide: 1080 by 2400 gives 20, which is 0.5 from 19.5
    // and 1 from 21, so the middle set is taken. At equal distance the earlier set wins.
    const double aspect = height / (width / 9);
    const auto nearest = std::min_element(Sets.begin(), Sets.end(),
                                          [&](const Set &a, const Set &b) { return qAbs(aspect - a.Height) < qAbs(aspect - b.Height); });
    Jobs jobs;
    // Each url is a copy, because replace changes the string itself and the table must keep its
    // marker.
    for (QString url : nearest->Urls) jobs << std::make_shared<DownloadJob>(url.replace(ContentMarker, contentAddress));
    return jobs;
}

// The folder and file name are the last two parts of the address: ".../9_16/a.mvq" gives "9_16"
// and "a.mvq". A query has no part in the hash either.
HttpAssetDownloadManager::DownloadJob::DownloadJob(const QString &url, bool bypassCache)
    : FileName(url.section('/', -1)), Url(url), Directory(url.section('/', -2, -2)),
      // The same file on another server is the same film: the host has no part in the name.
      Md5FromUrl(Etc::Md5Sum(QUrl(url).path().toLatin1())), BypassCache(bypassCache)
{
}

// The name is made from the address of the job, so it is checked before the file counts as found.
// Empty means that there is no such copy.
QString HttpAssetDownloadManager::DownloadJob::PackagedCopy() const
{
    const QString name = QStringLiteral("BoyfriendIntroMovies/") + Directory + '/' + FileName;
    const QString path = Packaged::Path(name);
    return Catalog::IsSafeAddress(name) && QFile::exists(path) ? path : QString();
}

// A packaged film is used even if the cache is bypassed or may not be loaded; those two switches
// concern the saved copy alone.
bool HttpAssetDownloadManager::DownloadJob::CanUseCache() const
{
    return !PackagedCopy().isEmpty() || (AllowCacheLoad && !BypassCache && SaveStore::Get().HasFile(Md5FromUrl + AssetCacheExtension));
}

void HttpAssetDownloadManager::DownloadJob::FetchCache()
{
    QFile packaged(PackagedCopy());
    // The name is empty if no film is packaged. One that cannot be opened falls through to the
    // saved copy.
    if (!packaged.fileName().isEmpty() && packaged.open(QIODevice::ReadOnly)) {
        Bytes = packaged.readAll();
    } else {
        const QString file = Md5FromUrl + AssetCacheExtension;
        Bytes = SaveStore::Get().LoadFile(file);
        FileSize = Bytes.size();
        // A broken copy has to go, because CanUseCache asks only whether the file exists and would
        // accept it again and again.
        if (!Bytes.isEmpty() && !MovieReader::IsWhole(Bytes)) { // the next start fetches it anew
            SaveStore::Get().DeleteFile(file);
            Bytes = {};
        }
    }
    DownloadedSize = Bytes.size();
}

// Saving happens later, and the film stays in memory until it is reported as kept. Then Bytes is
// emptied and DownloadedDataBytes reads the film back. If saving fails, Bytes remains the only
// copy. The job is held weakly, so that a pending save does not keep it alive.
void HttpAssetDownloadManager::DownloadJob::Cache(const Job &self)
{
    if (BypassCache) return;
    SaveStore::Get().Later(
        [bytes = Bytes, file = Md5FromUrl + AssetCacheExtension](SaveStore &store) { return store.SaveFile(file, bytes); },
        [job = std::weak_ptr(self)](bool kept) {
            if (const Job there = job.lock(); there && kept) there->Bytes = {};
        });
}

QByteArray HttpAssetDownloadManager::CachedFile::DownloadedDataBytes() const
{
    // Empty Bytes means not in memory. If there is no usable copy either, the result is empty.
    if (Source->Bytes.isEmpty()) Source->FetchCache();
    return Source->Bytes;
}

HttpAssetDownloadManager::HttpAssetDownloadManager() : Instanced(this)
{
    // Run reports each failed try here, but only the final one has the status Failed. That one
    // stops the other films as well, since the batch can no longer reach its count.
    OnError = [this](const Job &job) {
        if (job->DownloadStatus != DownloadStatus::Failed) return;
        AbortDownload();
        ErrorManager::Instance()->ShowErrorPopup(ErrorManager::ErrorPopupType::ConnectionTimedOut);
    };
}

// One job with all its tries. The return type is the coroutine, while the parameter of the same
// name is the manager's own enum, because parameters are looked up inside the class.
Task HttpAssetDownloadManager::Run(Job job, Task task, std::shared_ptr<int> finished)
{
    struct Sent {
        std::shared_ptr<HttpCall> call;
        // Ends the call at the close of every try, so that no request is left over when the next
        // one is sent.
        ~Sent() { call->Abort(); }
    };
    const bool whole = task == Task::Download;
    do {
        ++job->DLTries;
        job->DownloadStatus = whole ? DownloadStatus::DlInProgress : DownloadStatus::CheckingFileSize;
        HttpRequest request;
        request.Method = whole ? "GET" : "HEAD";
        request.Url = job->Url;
        request.StallLimit = DlTimedOut;
        for (auto header = HeaderAndValueDict.cbegin(); header != HeaderAndValueDict.cend(); ++header)
            request.Headers.append({header.key(), header.value()});
        const Sent sent{HttpCall::Send(std::move(request))};
        const HttpCall &call = *sent.call;
        while (!call.IsDone()) {
            co_await NextFrame();
            if (whole) job->DownloadedSize = call.Received();
        }

        job->LastResponseCode = call.Code();
        // The order matters: a stalled call is not Done either and would otherwise pass for a
        // network error. An empty body is wrong only for a download, because HEAD brings none.
        job->LastHttpStatus = call.State() == HttpCall::Stalled                        ? Status::TimedOut
                              : call.State() != HttpCall::Done                         ? Status::NetworkError
                              : call.Code() != 200 || (whole && call.Body().isEmpty()) ? Status::AbnormalResponseCode
                                                                                       : Status::Ok;
        bool good = job->LastHttpStatus == Status::Ok;
        if (good && whole) {
            // The result is shared, so that the background work has somewhere to write even if
            // this task is gone by then.
            const auto film = std::make_shared<bool>(false);
            co_await InBackground([film, movie = call.Body()] { *film = MovieReader::IsWhole(movie); });
            good = *film;
            if (!good) qWarning("%s is no film", qPrintable(job->Url));
        }
        // A server that has nothing better does not keep her from playing: she goes on without it, and nothing is kept.
        if (good || (job->LastHttpStatus == Status::Ok && job->DLTries >= DlMaxTries)) {
            if (whole) {
                job->DownloadedSize = call.Received();
                job->DownloadStatus = DownloadStatus::Done;
                // After the last try an answer that is no film still ends as Done, but with empty
                // Bytes.
                if (good) {
                    job->Bytes = call.Body();
                    job->Cache(job);
                }
            } else {
                job->FileSize = call.Header("Content-Length").toLongLong();
            }
            // The only place that counts a job as ended. Both waiting tasks compare this number
            // with the jobs they started.
            ++*finished;
            co_return;
        }
        if (job->LastHttpStatus != Status::Ok) qWarning("%s: %d %s", qPrintable(job->Url), call.Code(), qPrintable(call.Error()));
        // The last failed try is left out here, because it is reported below, once the status is
        // Failed.
        if (job->DLTries < DlMaxTries && OnError) OnError(job);
    } while (job->DLTries < DlMaxTries);
    job->DownloadStatus = DownloadStatus::Failed;
    // Has to be the last step: the handler set in the constructor stops all tasks in running, and
    // this is one of them.
    if (OnError) OnError(job);
}

void HttpAssetDownloadManager::Begin(const Job &job, Task task, const std::shared_ptr<int> &finished)
{
    running << Start([this, job, task, finished]() -> ::Task { co_await Run(job, task, finished); });
}

void HttpAssetDownloadManager::Tell(std::function<void(const Jobs &)> handler)
{
    // The handler and the list are copies, so a handler may set another one or change dlJobList
    // while it runs.
    if (handler) handler(Jobs(dlJobList));
}

void HttpAssetDownloadManager::CheckRequiringDownload()
{
    AbortDownload();
    // Each batch has its own counter, so a job of an earlier batch cannot add to this one.
    const auto finished = std::make_shared<int>(0);
    int started = 0;
    for (const Job &job : std::as_const(dlJobList)) {
        if (job->CanUseCache()) continue;
        Begin(job, Task::CheckFileSize, finished);
        ++started;
    }
    running << Start([this, finished, started]() -> ::Task {
        // If each film has a usable copy nothing was started, and the result is told without
        // waiting.
        if (started) co_await Until([=] { return *finished == started; });
        Tell(OnAllFileSizeChecked);
    });
}

void HttpAssetDownloadManager::DownloadAllFiles()
{
    AbortDownload();
    const auto finished = std::make_shared<int>(0);
    int started = 0;
    for (const Job &job : std::as_const(dlJobList)) {
        if (job->CanUseCache()) {
            job->DownloadStatus = DownloadStatus::HasCache;
            continue;
        }
        Begin(job, Task::Download, finished);
        ++started;
    }
    running << Start([this, finished, started]() -> ::Task {
        // Progress is told at least once and a frame passes before the end, even if there was
        // nothing to fetch.
        do {
            Tell(OnAllFileBeingDownloaded);
            co_await NextFrame();
        } while (*finished < started);
        for (const Job &job : std::as_const(dlJobList)) {
            // A film with the same address path replaces its older entry, so repeated downloads do
            // not lengthen the list.
            CachedFileList.removeIf([&](const CachedFile &file) { return file.Md5FromUrl == job->Md5FromUrl; });
            CachedFileList << CachedFile{job->FileName, job->Md5FromUrl, job};
        }
        // Emptied before the last event: a handler that begins another batch calls AbortDownload,
        // which then finds no handle of this task to stop.
        running.clear();
        Tell(OnAllFileDownloaded);
    });
}

// Both batches begin with this, so OnDownloadAborted is also told at each start, even if nothing
// was running.
void HttpAssetDownloadManager::AbortDownload()
{
    for (TaskHandle &task : running) task.Stop();
    running.clear();
    Tell(OnDownloadAborted);
}

// Reaches only the films in CachedFileList, which get there at the end of a download. The entries
// themselves stay in the list, and the saved files go only if deleteSavedData is set.
void HttpAssetDownloadManager::DeleteAllCacheFiles(bool deleteSavedData)
{
    for (const CachedFile &file : std::as_const(CachedFileList)) {
        if (deleteSavedData) SaveStore::Get().DeleteFile(file.Md5FromUrl + AssetCacheExtension);
        file.Clear();
    }
}

} // namespace Drov

#include "moc_HttpAssetDownloadManager.cpp"
