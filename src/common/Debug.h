#pragma once
// The switch that the build type sets: developers' tools are there in debug builds, and in no build that players get.
#include <QtGlobal>

class Debug {
public:
#ifdef QT_DEBUG
    static constexpr bool isDebugBuild = true;
#else
    static constexpr bool isDebugBuild = false;
#endif
};
