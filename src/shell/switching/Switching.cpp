/*
 * Both ways of switching run the same Change, which puts up the full-screen loading indicator
 * before the switch starts. Nothing here takes it down. To and InTurn differ only in how Deal
 * admits them.
 */
#include "shell/switching/Switching.h"

#include "net/PlayerDataManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"

namespace Drov::Switching {
static Task Change(int boyfriendId)
{
    ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    return PlayerDataManager::Instance()->ChangeActiveBoyfriend(boyfriendId);
}

bool To(int boyfriendId, std::function<void()> changed)
{
    return Deal::Begin([=]() -> Task {
        co_await Change(boyfriendId);
        changed();
    });
}

Task InTurn(int boyfriendId)
{
    return Deal::InTurn([boyfriendId] { return Change(boyfriendId); });
}
} // namespace Drov::Switching
