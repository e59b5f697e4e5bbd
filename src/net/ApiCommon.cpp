#include "net/ApiCommon.h"

#include "engine/services/Device.h"
#include "net/VersionManager.h"

namespace Drov {
static Api::DefinitionCommon Make(const QString &app, const QString &resource, const QString &master)
{
    ApiCommon::UpdateOSCode();
    Api::DefinitionCommon common;
    common.os = ApiCommon::osCode;
    common.app_version = app;
    common.resource_version = resource;
    common.master_version = master;
    return common;
}

void ApiCommon::UpdateOSCode()
{
    const QString system = Device::Get().System->OperatingSystem();
    const bool apple = system.contains(QLatin1String("iOS")) || system.contains(QLatin1String("iPad"));
    osCode = !apple && system.contains(QLatin1String("Android")) ? 2 : 1;
}

void ApiCommon::GenerateBlankCommon()
{
    const QString none = QStringLiteral("-0.0.0");
    Default = Make(none, none, none);
}

void ApiCommon::GenerateDefaultCommon(const ClientVersions &versions)
{
    Default = Make(versions.appVersion, versions.resourceVersion, versions.masterDataVersion);
}

void ApiCommon::GenerateSpecialMaxResourceAndMasterVersionCommonForBfSelScreen(const ClientVersions &versions,
                                                                               const ClientVersions &versionsFromServer)
{
    SpecialMaxResourceAndMasterVersionForBfSelScreen =
        Make(versions.appVersion, versionsFromServer.resourceVersion, versionsFromServer.masterDataVersion);
}
} // namespace Drov
