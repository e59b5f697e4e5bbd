#include "shell/sound/SoundUtil.h"

#include "common/GlobalVariables.h"
#include "engine/core/FrameLoop.h"
#include "shell/sound/SoundManager.h"

namespace Drov::SoundUtil {

// By SeType.
static const QString seDictionary[] = {
    GlobalVariables::SeRef01SeOksoft,     GlobalVariables::SeRef02SeOk,       GlobalVariables::SeRef03SeOkstrong,
    GlobalVariables::SeRef04SeCancel,     GlobalVariables::SeRef05SeSelect,   GlobalVariables::SeRef06SeSwipe,
    GlobalVariables::SeRef07SeCaution,    GlobalVariables::SeRef08SeShutter,  GlobalVariables::SeRef09SePopup,
    GlobalVariables::SeRef10SeLoginBonus, GlobalVariables::SeRef11SeTrophy,   GlobalVariables::SeRef12SeExchange,
    GlobalVariables::SeRef13SePresent,    GlobalVariables::SeRef14SePurchase, GlobalVariables::SeRefSeSend,
    GlobalVariables::SeRef16SeReturn,     GlobalVariables::SeRef17SeCall,     GlobalVariables::SeRef18SeVuro};

QString CueNameOf(SeType type)
{
    const auto index = size_t(type);
    return index < std::size(seDictionary) ? seDictionary[index] : QString();
}

static void Play(SeType type, bool loop)
{
    const QString cue = CueNameOf(type);
    if (auto *sounds = SoundManager::Instance(); sounds && !cue.isEmpty())
        sounds->Play(GlobalVariables::MainGameSEFileOnStorage, cue, loop, 1);
}

void PlaySe(SeType type) { Play(type, false); }

void PlayLoopSe(SeType type, std::function<bool()> stopCondition)
{
    Play(type, true);
    auto *sounds = SoundManager::Instance();
    if (!sounds || !stopCondition) return;
    sounds->Start([sounds, cue = CueNameOf(type), stopCondition = std::move(stopCondition)]() -> Task {
        co_await Until(stopCondition);
        sounds->Stop(GlobalVariables::MainGameSEFileOnStorage, cue);
    });
}

} // namespace Drov::SoundUtil

#include "moc_SoundUtil.cpp"
