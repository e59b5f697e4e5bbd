#pragma once
// How far the start-up has come, for the report of a crash.
#include "engine/core/Objects.h"

class CrashService;

namespace Drov {
class BackTraceLogger : public Manager, public Instanced<BackTraceLogger> {
public:
    BackTraceLogger() : Instanced(this) {}

    void Init();
    void LogProgress(const char *step); // such as "LoginLog"

private:
    CrashService *backtraceClient = nullptr;
};
} // namespace Drov
