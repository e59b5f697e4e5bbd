/*
 * Hands an episode to the loader call that fits it, and loads the story engine ahead of time.
 */
#include "story/list/StoryScreen.h"
#include "story/player/MirelForAddressableChapterLoad.h"

namespace Drov {
// IsDebug is asked first, since the debug episode comes in through the main story's list. It is
// loaded by its title and takes neither tutorial step nor auto start along.
StoryScreen::Player StoryScreen::Play = [](const Episode &episode, bool isRead, std::optional<Enums::TutorialStep> step, bool isAutoStart) {
    auto *loader = Mirel::MirelForAddressableChapterLoad::Instance();
    if (episode.IsDebug())
        loader->LoadDebugChpaterByName(episode.Title, true);
    else if (episode.IsMain())
        loader->LoadMainChpaterByName(episode.BoyfriendId, episode.Chapter, episode.Story, episode.Id, isRead, step, isAutoStart);
    else
        loader->LoadSubChpaterByName(episode.BoyfriendId, episode.Type, episode.Story, episode.Id, isRead, step, isAutoStart);
};

Task StoryScreen::ReadyPlayer()
{
    if (auto *starter = Mirel::MirelForAddressableAdvEngineStarter::Instace()) co_await starter->LoadEngineAsync();
}
} // namespace Drov
