#pragma once
// The versions that the client has of itself and its content, and the server's answer to them.
#include "common/TextByKey.h"
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "records/Record.h"

namespace Drov {
struct ClientVersions {
    QString appVersion = QStringLiteral("-0.0.0");
    QString build = QStringLiteral("-0");
    QString branch = QStringLiteral("");
    QString timeStampAsStr = QStringLiteral("");
    QString resourceVersion = QStringLiteral("-0.0.0");
    QString masterDataVersion = QStringLiteral("-0.0.0");
    RECORD_FIELDS(appVersion, build, branch, timeStampAsStr, resourceVersion, masterDataVersion)
};

class VersionManager : public Manager, public Instanced<VersionManager> {
    Q_OBJECT
public:
    using Versions = ClientVersions;
    struct TextHolder {
        static inline const TextByKey PleaseUpdateApplicationText{u"Common-AppUpdateRequired-text"};
    };
    static inline const QString VersionClassSaveFile = QStringLiteral("VersionData");

    VersionManager();

    static inline Versions CurrentVersions, VersionFromServer;
    // The check passed and asked for no update. A failed check leads back to the title by itself.
    static inline Event<> OnVersionDataFinishedDL;
    static inline Event<> OnResourceVersionUpdateFinished;

    // Packaged texts, and the one that comes with the downloaded content: nothing if it cannot be loaded.
    QByteArray appVersionFile, buildInfoFile;
    std::function<void(std::function<void(std::optional<QByteArray>)> loaded)> LoadResourceVersionFile;
    // A setting: the app's page in the store. The sample is a page of the game's own server.
    static inline QString StorePage = QStringLiteral("/s/mivu/page/store");

    void Init();
    void CheckVersion();
    static void RequestAppUpdate(std::function<void()> callWhenDone = {});
    static void UpdateApplication();
    static bool SaveCurrentVersions();
    static void ResetMasterDataVersion();
    static void ResetResourceVersion();
    void UpdateVersionFromAssetBundle();
    static QString ReturnCorrectOSData(const QString &iosStr, const QString &androidStr);
    static int GetAndroidVersion(); // -1 when it is none or unknown
    static void CopyVersionDataToClipboard(const QString &id);

    // Brings what an earlier version of the game has saved to the places of this one.
    void CallUpdateVersionInitialize();

private:
    Task Check();
    static QString VersionLine(const QByteArray &file); // null without a line for this platform

    TaskHandle check;
};
} // namespace Drov
