/*
 * Builds the story engine with its file loader, picture files, sounds and mixer, joins them
 * through callbacks, and hands the addresses of the chapters to the chapter loader. The engine
 * asks for a chapter's files through LoadFiles, and they are unloaded when a story ends. Chapter
 * names can be found only after LoadEngineAsync has passed on the list; a return to the title
 * drops the flag for it, so that the next story fetches the list again.
 */
#include "engine/story/ScenarioEngine.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AASManager.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "story/player/AurxLeForMirel.h"
#include "story/player/AurxLeSoundManagerSystem.h"
#include "story/player/InStoryScreen.h"
#include "story/player/MirelForAddressableChapterLoad.h"
#include "story/player/MirelForAddressableCustomFile.h"
#include "story/player/MirelRecieveMessage.h"

using namespace Drov;
using namespace Qt::StringLiterals;

namespace Mirel {
static constexpr double IndexDeadline = 10; // seconds
static const QString ChapterGroup = u"MRChapters"_s;

// The order counts: pictures, sounds and messages hold references to files or engine, and the
// engine points to the mixer. What is used is declared first, and so destroyed last.
struct MirelForAddressableAdvEngineStarter::Parts {
    AssetFileManager files;
    MirelForAddressableCustomFileManager pictures{files};
    AurxLeForMirel sounds{files};
    AurxLeSoundManagerSystem mixer;
    ScenarioEngine engine;
    MirelRecieveMessage messages{engine};
};

static std::vector<AssetFile::Info> FilesOf(const Chapter &chapter)
{
    std::vector<AssetFile::Info> files;
    for (const QString &picture : chapter.Pictures()) files.push_back({picture, AssetFile::Type::Texture, {}});
    for (const Chapter::Cue &cue : chapter.Cues()) files.push_back({cue.Name, AssetFile::Type::Sound, cue.Sheet});
    return files;
}

// How loud she has set each kind of sound.
static float PlayVolume(const QString &group)
{
    // Without player data there are no settings, and all plays at full volume. A group other than
    // Voice and Se counts as music, which is silent when switched off, whatever its volume.
    if (!PlayerDataManager::Instance()) return 1;
    if (group == "Voice"_L1) return PlayerDataManager::VoiceVolQmw();
    if (group == "Se"_L1) return PlayerDataManager::SeVolQmw();
    return PlayerDataManager::IsBgmOn() ? PlayerDataManager::BgmVolQmw() : 0;
}

MirelForAddressableAdvEngineStarter::MirelForAddressableAdvEngineStarter() : Instanced(this), parts(std::make_unique<Parts>())
{
    auto &engine = parts->engine;
    engine.Sound = &parts->mixer;
    parts->mixer.PlayVolume = PlayVolume;
    engine.LoadFiles = [this](const Chapter &chapter) { return parts->files.Load(FilesOf(chapter)); };
    engine.OnEnded.Add(this, [this] { parts->files.UnloadAll(); });
    Transitions::Instance()->OnReturnToTitle.Add(this, [this] { LoadResetDataAndUI(); });
}

MirelForAddressableAdvEngineStarter::~MirelForAddressableAdvEngineStarter()
{
    // The body of the destructor runs before parts goes, so the story ends while its files and
    // sounds still exist.
    parts->engine.EndScenario(true);
    auto *screen = InStoryScreen::Instance(); // it shows what ends here
    // The pointer leaves the list before the screen is deleted, so that the list does not keep a
    // dead one.
    if (auto *screens = ScreenManager::Instance()) std::erase(screens->ShowingScreenList, screen);
    delete screen;
}

// Six steps, from a sixth of the speed to all of it.
void MirelForAddressableAdvEngineStarter::SetMessegeSpeed() { parts->engine.SetMessageSpeed(float(PlayerDataManager::MsgSpeed() + 1) / 6); }

Task MirelForAddressableAdvEngineStarter::LoadEngineAsync()
{
    // Before the early return, so that a changed setting holds from the next story on: a stored 2
    // gives (2 + 1) / 6, half the speed.
    if (PlayerDataManager::Instance()) SetMessegeSpeed();
    if (chapterListLoaded) co_return;
    // After ten seconds without a list the method returns with the flag still down, and the next
    // call waits again.
    const double deadline = FrameLoop::Get().RealTime() + IndexDeadline;
    const auto known = [] {
        auto *assets = AtlasManagement::AASManager::Instance();
        return assets && assets->HasAllDbLoaded();
    };
    if (!known()) co_await Until([=] { return known() || FrameLoop::Get().RealTime() > deadline; });
    auto *loader = MirelForAddressableChapterLoad::Instance();
    if (!known() || !loader) co_return;

    // Without any, the next call looks again.
    const auto rows = AtlasManagement::AASManager::Instance()->AssetDbDict->value(ChapterGroup);
    QStringList keys;
    for (const auto &row : rows) keys << row.Path;
    loader->SetChapters(keys);
    chapterListLoaded = !rows.isEmpty();
}

void MirelForAddressableAdvEngineStarter::LoadResetDataAndUI()
{
    chapterListLoaded = false;
    parts->engine.EndScenario(true);
    parts->files.UnloadAll();
}
} // namespace Mirel
