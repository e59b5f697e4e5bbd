#pragma once
// What every request tells about the client.
#include "records/definitions/Common.h"

namespace Drov {
struct ClientVersions;

class ApiCommon {
public:
    static inline Api::DefinitionCommon Default;
    // With the versions that the server has, for requests made before the content is up to date.
    static inline Api::DefinitionCommon SpecialMaxResourceAndMasterVersionForBfSelScreen;
    static inline int osCode = 1; // 1 iOS and everything else, 2 Android

    static void UpdateOSCode();
    static void GenerateBlankCommon();
    static void GenerateDefaultCommon(const ClientVersions &versions);
    static void GenerateSpecialMaxResourceAndMasterVersionCommonForBfSelScreen(const ClientVersions &versions,
                                                                               const ClientVersions &versionsFromServer);
};
} // namespace Drov

using Drov::ApiCommon;
