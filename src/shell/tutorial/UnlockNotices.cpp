#include "shell/tutorial/UnlockNotices.h"

#include "common/TextByKey.h"
#include "net/PlayerDataManager.h"

using namespace Qt::StringLiterals;

namespace Drov::UnlockNotices {
using Enums::TutorialStep;

static const TextByKey TodayWordText{u"2-1-1TodayWordTutorial-text"};
static const TextByKey IllBoyText{u"2-1-1IllBoyTutorial-text"};

// The record does not hold up what comes next, and arrives whatever becomes of the screen.
static Task Show(const ScreenBase *screen, QString text, QString figure, TutorialStep step)
{
    co_await Tell(screen, {.Text = text, .Figure = figure});
    auto *player = PlayerDataManager::Instance();
    player->Start([player, step]() -> Task { co_await player->UpdateTutorialStepCoroutine(step); });
}

Task ShowTodayWord(const ScreenBase *screen) { return Show(screen, TodayWordText, u"him"_s, TutorialStep::TodayWord); }
Task ShowIllBoy(const ScreenBase *screen) { return Show(screen, IllBoyText, u"yami"_s, TutorialStep::IllBoy); }
} // namespace Drov::UnlockNotices
