#pragma once
// The features' own managers, which live as long as the game.
#include "chat/ChatOutbox.h"
#include "engine/services/DesktopCamera.h"
#include "home/daily/TodayWordHome.h"
#include "settings/linking/GoogleOAuthManager.h"
#include "startup/Game.h"
#include "story/player/InitStory.h"
#include "story/player/MirelForAddressableChapterLoad.h"
#ifndef NDEBUG
#include "startup/debug/InitScreenDebugMenu.h"
#include "story/list/debug/DebugStoryInit.h"
#endif

namespace Drov {
using namespace Qt::StringLiterals;

inline void AddFeatures(Game &game)
{
    if (auto *camera = dynamic_cast<CameraStandIn *>(Device::Get().Camera.get()))
        camera->Views = {{u"2DBannerImages/camera_back"_s, .403}, {u"2DBannerImages/camera_front"_s}};
    TodayWordHome::PlugIn();
#ifndef NDEBUG
    InitScreenDebugMenu::PlugIn();
    game.Keep<DebugStoryInit>();
#endif
    game.Keep<Mirel::MirelForAddressableAdvEngineStarter>();
    game.Keep<Mirel::MirelForAddressableChapterLoad>();
    game.Keep<GoogleOAuthManager>();
    game.Keep<ChatOutbox>();
}
} // namespace Drov
