#include "shell/screens/ScreenCalls.h"

#include "net/Endpoints.h"
#include "net/PlayerDataManager.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {
std::unique_ptr<ScreenCalls> &ScreenCalls::Use()
{
    static std::unique_ptr<ScreenCalls> calls = std::make_unique<ScreenCalls>();
    return calls;
}

Task ScreenCalls::ShowMissionToasts()
{
    // They are hers, also when she leaves the screen that has asked.
    co_await Ended(ScreenManager::Instance()->Start([]() -> Task {
        Api::MissionToast call;
        co_await call.Connect();
        if (call.Ok()) ScreenManager::Instance()->OnAchieved(*call.Response.data);
    }));
}

bool ScreenCalls::IsIllBoyExpired() { return PlayerDataManager::Instance()->MainIllBoyModel().IsExpired(); }

TaskOf<bool> ScreenCalls::SyncIllBoyExpiry()
{
    Api::YamimodeSyncexpire call;
    co_await call.Connect();
    co_return call.Ok();
}
} // namespace Drov
