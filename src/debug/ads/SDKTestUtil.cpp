/*
 * Collects lines of text about the ad service, its networks, the app and the device. GetDeviceInfo
 * asks GetAdnwSDKVersion about each network and sets the answers between rows of dashes.
 */
#include "debug/ads/SDKTestUtil.h"

#include "engine/services/Device.h"
#include "net/VersionManager.h"

#include <QCoreApplication>
#include <QSysInfo>

using namespace Qt::StringLiterals;

namespace Drov {
void SDKTestUtil::AddFANTestDevice(const QString &hash) { Device::Get().Ads->AddTestDevice(hash); }

QString SDKTestUtil::GetAdnwSDKVersion(const QString &network)
{
    // An empty version becomes a word, so that the list never shows a label with nothing behind
    // it.
    const QString version = Device::Get().Ads->NetworkVersion(network);
    return version.isEmpty() ? u"nothing"_s : version;
}

QStringList SDKTestUtil::GetDeviceInfo()
{
    static const QString line(20, u'-');
    const auto &device = Device::Get();
    const auto &ads = *device.Ads;
    QStringList info{line, u"IsSupported："_s + (ads.IsSupported() ? u"True"_s : u"False"_s), line, u"Plugin："_s + ads.Version(),
                     u"SDK_Ver(VAMP)："_s + ads.Version()};
    // Both places are filled in one pass: Maio with an empty version gives
    // "SDK_Ver(Maio)：nothing".
    for (const QString &network : {u"Maio"_s, u"Nend"_s, u"LINEAds"_s})
        info << u"SDK_Ver(%1)：%2"_s.arg(network, GetAdnwSDKVersion(network));
    info << line << u"プロダクト名：ヴェルミナ"_s << u"アプリID："_s + QCoreApplication::applicationName()
         << u"バージョン名："_s + VersionManager::CurrentVersions.appVersion << line << u"デバイス名："_s + QSysInfo::machineHostName()
         << u"OS："_s + device.System->OperatingSystem() << u"デバイスモデル："_s + device.System->Model() << line
         << QLatin1StringView(qVersion()) << u"ビルド："_s + VersionManager::CurrentVersions.build << line;
    return info;
}
} // namespace Drov
