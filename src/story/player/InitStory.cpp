/*
 * Plays one chapter by name and then quits the app: the engine loads first, then the chapter runs
 * until its loader no longer plays.
 */
#include "story/player/InitStory.h"

#include "engine/core/AppEvents.h"
#include "engine/core/FrameLoop.h"
#include "shell/assets/AASManager.h"
#include "story/player/MirelForAddressableChapterLoad.h"

namespace Drov {
void InitStory::Begin(const QString &startChapterName)
{
    AtlasManagement::AASManager::Instance()->LoadDB();
    Start([this, startChapterName] { return Init(startChapterName); });
}

// Takes the name by value, because the coroutine goes on after Begin has returned.
Task InitStory::Init(QString startChapterName)
{
    co_await Mirel::MirelForAddressableAdvEngineStarter::Instace()->LoadEngineAsync();
    auto *loader = Mirel::MirelForAddressableChapterLoad::Instance();
    loader->LoadDebugChpaterByName(startChapterName, true);
    co_await Until([loader] { return !loader->IsPlaying(); });
    AppEvents::Get().Quit();
}
} // namespace Drov

#include "moc_InitStory.cpp"
