/*
 * Downloads the three intro movies from a local server and checks caching, retries and the choice
 * by screen shape. A run sets the job list, checks the sizes, then downloads; callbacks turn the
 * results into flags that the helpers wait for. Finished movies go to the SaveStore, which is
 * opened on a temporary folder, and are read back through CachedFileList. Making new jobs stands
 * for another start of the game, since the stored files outlive them.
 */
#include "engine/assets/FileServer.h"
#include "engine/sound/Samples.h"
#include "engine/storage/SaveStore.h"
#include "net/ErrorManager.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "support/Harness.h"

#include <QElapsedTimer>
#include <QTemporaryDir>

using Drov::HttpAssetDownloadManager;
using Downloads = HttpAssetDownloadManager;

namespace {
class MovieDownload : public Harness {
public:
    MovieDownload()
    {
        SaveStore::Get().Open(folder.path());
        jobs = Downloads::DownloadReference::JobsFor(1080, 1920, server.Url());
        // The lists have 60, 61 and 62 entries, so that one movie cannot pass for another.
        for (int i = 0; i < jobs.size(); ++i) server.Files[Path(i)] = Samples::Movie(QList<int>(60 + i, 100), 0, {320, 320});
        downloads.SetDlJobList(jobs);
        downloads.OnAllFileSizeChecked = [this](const auto &) { sizes = true; };
        downloads.OnAllFileDownloaded = [this](const auto &) { all = true; };
        // Takes a copy of the handler that is already set before replacing it, and calls it at the
        // end, so the normal error handling still runs.
        downloads.OnError = [this, showError = downloads.OnError](const auto &job) {
            ++errors;
            // Stays true once a job has failed for good; a test that goes on afterwards has to
            // reset it.
            failed = failed || job->DownloadStatus == Downloads::DownloadStatus::Failed;
            showError(job);
        };
    }
    ~MovieDownload() override
    {
        // The switch is static and would otherwise stay off for later tests.
        Downloads::AllowCacheLoad = true;
        SaveStore::Get().Close();
    }
    bool CheckSizes()
    {
        sizes = false;
        server.Requests.clear();
        downloads.CheckRequiringDownload();
        // A failure ends the wait too, so the flag is asked once more to tell the two apart.
        return StepUntil([this] { return sizes || failed; }, 30) && sizes;
    }
    bool Download()
    {
        all = false;
        server.Requests.clear();
        downloads.DownloadAllFiles();
        return StepUntil([this] { return all || failed; }, 30) && all;
    }
    // Drops the server's address and the slash after it, which leaves the key used in
    // server.Files.
    QString Path(int job) const { return jobs[job]->Url.mid(server.Url().size() + 1); }

    FileServer server;
    QTemporaryDir folder;
    Drov::ErrorManager popups;
    Downloads downloads;
    Downloads::Jobs jobs;
    bool sizes = false, all = false, failed = false;
    int errors = 0;
};
} // namespace

TEST_F(MovieDownload, FetchesOnceAndReadsFromTheDeviceAfterwards)
{
    ASSERT_TRUE(CheckSizes());
    for (int i = 0; i < jobs.size(); ++i) EXPECT_EQ(jobs[i]->FileSize, server.Files[Path(i)].size());
    ASSERT_TRUE(Download());
    // Reading back from the device comes after the flush and a short step, as saving need not be
    // over when the download is.
    SaveStore::Get().Flush();
    Step(.1);
    for (int i = 0; i < jobs.size(); ++i) {
        EXPECT_TRUE(jobs[i]->Bytes.isEmpty()) << "kept on the device only, until it is played";
        EXPECT_EQ(downloads.CachedFileList[i].DownloadedDataBytes(), server.Files[Path(i)]);
    }

    jobs = Downloads::DownloadReference::JobsFor(1080, 1920, server.Url()); // the next start
    downloads.SetDlJobList(jobs);
    ASSERT_TRUE(CheckSizes());
    ASSERT_TRUE(Download());
    // Download empties the list when it starts, so this speaks of the download and not of the size
    // check.
    EXPECT_EQ(server.Requests, QStringList());
    // A movie that is on the device already adds nothing to the size to be fetched.
    EXPECT_EQ(jobs[0]->FileSize, 0);
    EXPECT_EQ(downloads.CachedFileList.size(), 3);
    EXPECT_EQ(downloads.CachedFileList[0].DownloadedDataBytes(), server.Files[Path(0)]);

    // With the cache switched off, all three are fetched again although their files are there.
    Downloads::AllowCacheLoad = false;
    ASSERT_TRUE(Download());
    EXPECT_EQ(server.Requests.size(), 3);
    SaveStore::Get().Flush();
    Step(.1);
    Downloads::AllowCacheLoad = true;
    downloads.DeleteAllCacheFiles(true);
    EXPECT_FALSE(jobs[0]->CanUseCache());
    EXPECT_TRUE(downloads.CachedFileList[0].DownloadedDataBytes().isEmpty());
}

TEST_F(MovieDownload, KeepsNothingThatIsNoFilm)
{
    const QByteArray film = server.Files[Path(1)];
    const auto next = [this] {
        jobs = Downloads::DownloadReference::JobsFor(1080, 1920, server.Url());
        downloads.SetDlJobList(jobs);
        return CheckSizes() && Download();
    };
    // A web page in place of the movie, then a movie cut in half: both arrive without a network
    // error, so only a look at the bytes can tell.
    for (const QByteArray &wrong : {QByteArray("<html>Please sign in</html>"), film.left(film.size() / 2)}) {
        server.Files[Path(1)] = wrong;
        ASSERT_TRUE(next()) << "she can play all the same";
        EXPECT_EQ(server.Requests.count("GET " + Path(1)), 2) << "a second look may find a better one";
        SaveStore::Get().Flush();
        EXPECT_FALSE(jobs[1]->CanUseCache());
        EXPECT_TRUE(downloads.CachedFileList[1].DownloadedDataBytes().isEmpty());
    }
    server.Files[Path(1)] = film;
    ASSERT_TRUE(next());
    SaveStore::Get().Flush();
    // The other two were stored in the rounds before, so just the repaired one is fetched.
    EXPECT_EQ(server.Requests, QStringList("GET " + Path(1)));

    const QString kept = jobs[1]->Md5FromUrl + Downloads::AssetCacheExtension; // spoilt on the device
    SaveStore::Get().SaveFile(kept, QByteArray(film).replace(0, 40, QByteArray(40, 'x')));
    // Empties the copy in memory, so that the next read has to use the spoilt file on the device.
    jobs[1]->Bytes = {};
    EXPECT_TRUE(downloads.CachedFileList[1].DownloadedDataBytes().isEmpty());
    ASSERT_TRUE(next());
    EXPECT_EQ(downloads.CachedFileList[1].DownloadedDataBytes(), film);
}

TEST_F(MovieDownload, TriesThreeTimesInAllAndThenGivesUp)
{
    const struct {
        FileServer::Fault fault;
        Downloads::Status status;
    } cases[] = {{FileServer::Missing, Downloads::Status::NetworkError},
                 {FileServer::Breaks, Downloads::Status::NetworkError},
                 {FileServer::NoContent, Downloads::Status::AbnormalResponseCode}};
    for (const auto &test : cases) {
        // Without this the flag from the case before would end the next wait at once.
        failed = false;
        errors = 0;
        // The count of tries and the last status belong to a job, so each case needs new ones.
        jobs = Downloads::DownloadReference::JobsFor(1080, 1920, server.Url());
        downloads.SetDlJobList(jobs);
        ASSERT_TRUE(CheckSizes());
        // Set after the size check, so that the fault hits the download alone.
        server.Faults = {{Path(1), test.fault}};
        EXPECT_FALSE(Download());
        EXPECT_EQ(jobs[1]->DLTries, 3);
        EXPECT_EQ(errors, 2);
        EXPECT_EQ(jobs[1]->LastHttpStatus, test.status);
        EXPECT_FALSE(jobs[1]->CanUseCache());
        server.Faults.clear();
    }
}

TEST_F(MovieDownload, AStalledTransferIsTriedAgain)
{
    ASSERT_TRUE(CheckSizes());
    server.Faults = {{Path(2), FileServer::Stalls}};
    // The fault strikes once, so the second try goes through and one error is counted.
    server.FaultsOnce = true;
    all = false;
    downloads.DownloadAllFiles();
    QElapsedTimer timer; // stalls are told by the real clock
    timer.start();
    while (!StepUntil([this] { return all || failed; }, .1) && timer.elapsed() < 60000) {
    }
    ASSERT_TRUE(all);
    EXPECT_EQ(errors, 1);
    EXPECT_EQ(downloads.CachedFileList[2].DownloadedDataBytes(), server.Files[Path(2)]);
}

TEST_F(MovieDownload, CanBeLeftInTheMiddle)
{
    // The test ends with transfers still open, so destroying the fixture in that state is part of
    // what is tested.
    for (int job : {0, 1, 2}) server.Faults[Path(job)] = FileServer::Stalls;
    downloads.DownloadAllFiles();
    EXPECT_TRUE(StepUntil([this] { return jobs[0]->DownloadedSize > 0; }));
    EXPECT_FALSE(all);
}

TEST(IntroMovies, FitTheScreen)
{
    const struct {
        double width, height;
        const char *first;
    } cases[] = {{1080, 2340, "9_19_5/intropv_01_195-9_h.mvq"},
                 {1080, 1920, "9_16/intropv_01_16-9.mvq"},
                 {1080, 2130, "9_16/intropv_01_16-9.mvq"},
                 {1080, 2520, "9_21/intropv_01_21-9_h.mvq"},
                 {1080, 1440, "9_16/intropv_01_16-9.mvq"}};
    // A screen shorter than 16:9, such as 1080 by 1440, falls back to 9_16.
    for (const auto &test : cases) {
        const auto jobs = Downloads::DownloadReference::JobsFor(test.width, test.height, "https://x");
        ASSERT_EQ(jobs.size(), 3);
        EXPECT_EQ(jobs[0]->Url, QString("https://x/Videos/BoyfriendIntroMovies/") + test.first);
        EXPECT_TRUE(jobs[2]->FileName.startsWith("intropv_00"));
    }
}
