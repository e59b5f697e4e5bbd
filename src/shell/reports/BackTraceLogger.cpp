#include "shell/reports/BackTraceLogger.h"

#include "engine/services/Device.h"

namespace Drov {
void BackTraceLogger::Init() { backtraceClient = Device::Get().Crashes.get(); }

void BackTraceLogger::LogProgress(const char *step)
{
    if (backtraceClient) backtraceClient->Progress(QString::fromLatin1(step));
}
} // namespace Drov
