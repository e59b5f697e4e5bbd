#pragma once
// The features' own managers, which live as long as the game.
#include "home/daily/TodayWordHome.h"
#include "startup/Game.h"
#include "story/player/InitStory.h"
#include "story/player/MirelForAddressableChapterLoad.h"

namespace Drov {
inline void AddFeatures(Game &game)
{
    TodayWordHome::PlugIn();
    game.Keep<Mirel::MirelForAddressableAdvEngineStarter>();
    game.Keep<Mirel::MirelForAddressableChapterLoad>();
}
} // namespace Drov
