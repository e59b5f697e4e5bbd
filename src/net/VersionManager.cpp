/*
 * Gathers the versions of app, build and content from packaged files and a saved record, and asks
 * the server for its own. Init fills CurrentVersions and has to run before anything saves them, or
 * defaults would replace the stored record. CheckVersion starts a task that ends in an error, an
 * update prompt or OnVersionDataFinishedDL. Nothing here compares version numbers: the server's
 * flag or the debug menu decides on the update. Later changes to the content versions go through
 * SaveCurrentVersions.
 */
#include "net/VersionManager.h"

#include "common/DebugMenu.h"
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"
#include "engine/services/Device.h"
#include "net/APIConnectionSwitcher.h"
#include "net/Endpoint.h"
#include "net/ErrorManager.h"
#include "net/SaveRecord.h"
#include "records/endpoints/Session.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QUrl>

namespace Drov {
VersionManager::VersionManager()
    : Instanced(this), appVersionFile(Packaged::Read(QStringLiteral("AppVersion.txt"))),
      buildInfoFile(Packaged::Read(QStringLiteral("BuildInfo.txt")))
{
}

// Takes the first line that contains the platform's name, and from it the piece after the first
// colon: "Android: 1.2.3" gives "1.2.3" on Android. A matching line without a colon gives null,
// and later lines are not tried.
QString VersionManager::VersionLine(const QByteArray &file)
{
    const QString platform = ReturnCorrectOSData(QStringLiteral("iOS"), QStringLiteral("Android"));
    const QStringList lines = QString::fromUtf8(file).split(QLatin1Char('\n'));
    for (const QString &line : lines) {
        if (!line.contains(platform)) continue;
        const QStringList pieces = line.split(QLatin1Char(':'));
        return pieces.size() > 1 ? pieces[1].trimmed() : QString();
    }
    return {};
}

void VersionManager::Init()
{
    // The saved record comes first and the packaged files overwrite it, so an updated app shows
    // its new version, while resource and master data versions stay as saved.
    CurrentVersions = LoadRecord<Versions>(VersionClassSaveFile).value_or(Versions());
    if (const QString version = VersionLine(appVersionFile); !version.isEmpty()) CurrentVersions.appVersion = version;
    const QStringList build = QString::fromUtf8(buildInfoFile).trimmed().split(QLatin1Char(':'));
    // With fewer than three pieces, branch, build and time stamp stay as loaded.
    if (build.size() < 3) return;
    CurrentVersions.branch = build[0];
    CurrentVersions.build = build[1];
    CurrentVersions.timeStampAsStr = build[2];
}

void VersionManager::CheckVersion()
{
    check.Stop(); // one from before a return to the title must not start a second chain
    check = Start([this] { return Check(); });
}

Task VersionManager::Check()
{
    auto *errors = ErrorManager::Instance();
    // The connection address has to be settled before the versions are asked for, as the second
    // call relies on it.
    const auto connected = co_await APIConnectionSwitcher::Instance()->UpdateConnectionUrl();
    if (connected.Status != Api::ApiManager::Ok) {
        errors->EndStartup(connected);
        co_return;
    }
    Api::Endpoint<Api::VersionsRequest> call;
    co_await call.Connect();
    if (!call.Ok()) {
        errors->EndStartup(call.ResponseStatus);
        co_return;
    }
    const auto &data = *call.Response.data;
    // Reset first, so that nothing of an earlier check remains; build, branch and time stamp keep
    // their defaults, as the answer does not fill them.
    VersionFromServer = {};
    VersionFromServer.appVersion = ReturnCorrectOSData(data.ios_app_version, data.android_app_version);
    VersionFromServer.resourceVersion = ReturnCorrectOSData(data.ios_resource_version, data.android_resource_version);
    VersionFromServer.masterDataVersion = data.master_version;

    // 1 and 2 from the debug menu force the prompt; with other values the server's flag decides.
    const int forced = DebugMenu::Chosen<int>("appUpdateDropDown");
    if (forced == 1 || forced == 2 || call.Response.common->is_master_update)
        RequestAppUpdate();
    else
        OnVersionDataFinishedDL();
}

void VersionManager::RequestAppUpdate(std::function<void()> callWhenDone)
{
    // callWhenDone is captured by value, because the prompt may be answered after this method has
    // returned. Either button leads back to the title.
    ErrorManager::Instance()->Dialogs->ShowUpdatePrompt(TextHolder::PleaseUpdateApplicationText, [callWhenDone](bool button) {
        if (button) UpdateApplication();
        ErrorManager::Instance()->Dialogs->ReturnToTitle(callWhenDone);
    });
}

void VersionManager::UpdateApplication()
{
    // StorePage is resolved against the notice address: a path with a leading slash keeps only its
    // scheme and host, while a full address replaces it entirely.
    Device::Get().System->OpenAddress(QUrl(GlobalVariables::NoticeWebUrl).resolved(QUrl(StorePage)));
}

bool VersionManager::SaveCurrentVersions()
{
    // The common defaults are built anew from the versions before saving, so a change to
    // CurrentVersions that skips this method does not reach them here.
    ApiCommon::GenerateDefaultCommon(CurrentVersions);
    return SaveRecord(VersionClassSaveFile, CurrentVersions);
}

void VersionManager::ResetMasterDataVersion()
{
    // Back to the default of a fresh record, "-0.0.0", and stored at once, so the reset outlasts a
    // restart.
    CurrentVersions.masterDataVersion = Versions().masterDataVersion;
    SaveCurrentVersions();
}

void VersionManager::ResetResourceVersion()
{
    CurrentVersions.resourceVersion = Versions().resourceVersion;
    SaveCurrentVersions();
}

void VersionManager::UpdateVersionFromAssetBundle()
{
    // Without a file there is only the error popup, and the finished event is not raised. A file
    // without a usable line keeps the old resource version but still saves and raises the event.
    const auto loaded = [](std::optional<QByteArray> file) {
        if (!file) {
            ErrorManager::Instance()->ShowErrorPopup(ErrorManager::ErrorPopupType::ConnectionTimedOut);
            return;
        }
        if (const QString version = VersionLine(*file); !version.isEmpty()) CurrentVersions.resourceVersion = version;
        SaveCurrentVersions();
        OnResourceVersionUpdateFinished();
    };
    // A loader that was not set is treated like a failed load.
    if (LoadResourceVersionFile)
        LoadResourceVersionFile(loaded);
    else
        loaded({});
}

QString VersionManager::ReturnCorrectOSData(const QString &iosStr, const QString &androidStr)
{
    // An os of 2 picks the Android text, any other value the iOS one.
    return ApiCommon::Default.os == 2 ? androidStr : iosStr;
}

int VersionManager::GetAndroidVersion()
{
    static const struct {
        const char *key;
        int version;
    } levels[] = {{"API-33", 14}, {"API-32", 13}, {"API-31", 12}, {"API-30", 11}, {"API-29", 10}, {"API-28", 9}, {"API-27", 8},
                  {"API-26", 8},  {"API-25", 7},  {"API-24", 7},  {"API-23", 6},  {"API-22", 5},  {"API-21", 5}};
    const QString system = Device::Get().System->OperatingSystem();
    for (const auto &[key, version] : levels)
        if (system.contains(QLatin1String(key))) return version;
    return -1;
}

void VersionManager::CopyVersionDataToClipboard(const QString &id)
{
    const auto &v = CurrentVersions;
    const QStringList lines{QStringLiteral("ID: ") + id,
                            QStringLiteral("App ver text: ") + v.appVersion,
                            QStringLiteral("App ver: ") + QCoreApplication::applicationVersion(),
                            QStringLiteral("Build ver: ") + v.build,
                            QStringLiteral("Branch: ") + v.branch,
                            QStringLiteral("Build server GMT timestamp: ") + v.timeStampAsStr,
                            QStringLiteral("Engine ver: ") + QLatin1String(qVersion())};
    QGuiApplication::clipboard()->setText(lines.join(QLatin1Char('\n')));
}
} // namespace Drov

#include "moc_VersionManager.cpp"
