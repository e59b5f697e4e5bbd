#pragma once
// Fetches whole files once and keeps them on the device: the films in which the boyfriends introduce themselves. What
// arrives and is no film is asked for again, and never kept.
#include "engine/core/Objects.h"

#include <QMap>
#ifndef Q_MOC_RUN
#include <functional>
#include <memory>
#endif

namespace Drov {

class HttpAssetDownloadManager : public Manager, public Instanced<HttpAssetDownloadManager> {
    Q_OBJECT
public:
    enum class Status { Ok = 1, None = 0, TimedOut = -1, HttpError = -2, NetworkError = -3, AbnormalResponseCode = -4 };
    enum class DownloadStatus { None = 0, CheckingFileSize = 1, DlInProgress = 2, Done = 3, HasCache = 4, Failed = 5 };
    enum class Task { CheckFileSize = 0, Download = 1 };

    static constexpr int DlMaxTries = 3; // of a file, size check and download together
    static constexpr double DlTimedOut = 5;
    static inline const QString AssetCacheExtension = QStringLiteral(".assetCache");
    static inline bool AllowCacheLoad = true;

    struct DownloadJob {
        DownloadJob(const QString &url, bool bypassCache = false);
        QString FileName, Url, Directory;
        qint64 FileSize = 0, DownloadedSize = 0;
        int DLTries = 0;
        qint64 LastResponseCode = 0;
        Status LastHttpStatus = Status::None;
        HttpAssetDownloadManager::DownloadStatus DownloadStatus = HttpAssetDownloadManager::DownloadStatus::None;
        QString Md5FromUrl;
        bool BypassCache;
        QByteArray Bytes; // none as long as they lie on the device only

        bool CanUseCache() const;
        void FetchCache();
        void Cache(const std::shared_ptr<DownloadJob> &self); // frees the memory once the copy is kept
        QString PackagedCopy() const;
    };
    using Job = std::shared_ptr<DownloadJob>;
    using Jobs = QList<Job>;

    struct CachedFile {
        QString FileName, Md5FromUrl;
        Job Source;
        QByteArray DownloadedDataBytes() const;
        void Clear() const { Source->Bytes = {}; } // the file stays
    };

    struct DownloadReference {
        struct Set {
            double Width, Height; // aspect
            QStringList Urls;
        };
        static const QList<Set> Sets;
        // Those for a screen of this size in pixels.
        static Jobs JobsFor(double width, double height, const QString &contentAddress);
    };

    HttpAssetDownloadManager();

    QMap<QByteArray, QByteArray> HeaderAndValueDict;
    QList<CachedFile> CachedFileList;

    void SetDlJobList(const Jobs &jobs) { dlJobList = jobs; }
    void CheckRequiringDownload();
    void DownloadAllFiles();
    void AbortDownload();
    void DeleteAllCacheFiles(bool deleteSavedData);

    // One handler each; whoever uses the manager next puts its own in place.
    std::function<void(const Jobs &)> OnAllFileSizeChecked, OnAllFileBeingDownloaded, OnAllFileDownloaded, OnDownloadAborted;
    std::function<void(const Job &)> OnError;

protected:
    void OnDestroy() override { AbortDownload(); }

private:
#ifndef Q_MOC_RUN
    ::Task Run(Job job, Task task, std::shared_ptr<int> finished);
#endif
    void Tell(std::function<void(const Jobs &)> handler); // a copy: a handler may put another in its place
    void Begin(const Job &job, Task task, const std::shared_ptr<int> &finished);

    Jobs dlJobList;
    QList<TaskHandle> running;
};

} // namespace Drov
