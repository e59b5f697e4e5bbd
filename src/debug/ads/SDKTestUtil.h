#pragma once
#include <QStringList>

namespace Drov::SDKTestUtil {
void AddFANTestDevice(const QString &hash);
QStringList GetDeviceInfo();
QString GetAdnwSDKVersion(const QString &network); // "nothing" for one that is not built in
} // namespace Drov::SDKTestUtil
