// What comes up by itself on the home screen, one after the other. Each can fail alone; the home stays hers.
#include "home/HomeScreen.h"
#include "home/daily/LoginBonusDialog.h"
#include "home/daily/TodayWordHome.h"
#include "net/PlayerDataManager.h"
#include "shell/screens/ScreenManager.h"
#include "shell/tutorial/TutorialScreen.h"
#include "shell/tutorial/UnlockNotices.h"

namespace Drov {
using Enums::TutorialStep;

// She is through her first day with him and has not been told of this yet.
static bool IsToTell(TutorialStep step)
{
    return PlayerDataManager::Instance()->IsCompletedMandatoryTutorial(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId) &&
           !std::ranges::count(PlayerDataManager::DefinitionTutorial, step);
}

// One for all: between two dialogs nothing comes to light that the next one covers again.
void HomeScreen::SetGround(bool on)
{
    KeepsGround |= on;
    if (std::exchange(ground, on) != on) emit groundChanged();
}

Task HomeScreen::ShowPopups()
{
    co_await Ended(asking);
    if (!isTutorial) {
        // The way here may have told her something, and the end of a first day has a few words of its own.
        co_await Until([] {
            return !TutorialScreen::Instance() &&
                   std::ranges::none_of(ScreenManager::Instance()->ShowingDialogs(), [](const auto &one) { return one && one->Active(); });
        });
        SetGround(IsToTell(TutorialStep::TodayWord) || loginbonusResponseData);
        if (IsToTell(TutorialStep::TodayWord)) co_await UnlockNotices::ShowTodayWord(this);
        if (loginbonusResponseData) co_await LoginBonusDialog::ShowAll(this, loginbonusResponseData->bonus_history);
        if (todayswordLoginResponseData) {
            SetGround(false); // he is in full light
            const auto &ids = todayswordLoginResponseData->mst_todays_word_detail_ids;
            co_await TodayWordHome::ShowAll(this, {ids.begin(), ids.end()}, loginbonusResponseData.has_value());
        }
        if (tellsYamiEnd) {
            const Ref<UIBase> told(showIllBoyEffectEndDialog(nullptr));
            co_await Until([told] { return !told; });
        }
        if (IsToTell(TutorialStep::IllBoy)) {
            SetGround(true);
            co_await UnlockNotices::ShowIllBoy(this);
        }
        SetGround(false);
    }
    KeepsGround = false;
    finishBonusDialog = arrived = true;
    emit enteredChanged();
    if (showNewsAfterLoginBonus) ShowNotice();
}

// The tutorial explains her balances

void HomeScreen::ItemStatusTutorialStep1()
{
    auto *tutorial = TutorialScreen::Instance();
    if (!tutorial) return;
    tutorial->IsBackImageStory(true);
    tutorial->IsItemPanel(true);
    tutorial->ShowTutorialDialogTop(
        {.posY = -320, .dialogText = TextHolder::ItemStatusTutorial1, .as_button = true, .OnCloseAction = [self = Ref(this)] {
             if (self) self->ItemStatusTutorialStep2();
         }});
}

void HomeScreen::ItemStatusTutorialStep2()
{
    auto *tutorial = TutorialScreen::Instance();
    if (!tutorial) return;
    tutorial->ShowTutorialDialogTop(
        {.posY = -320, .dialogText = TextHolder::ItemStatusTutorial2, .as_button = true, .OnCloseAction = [self = Ref(this)] {
             if (self) self->ItemStatusTutorialStep3();
         }});
}

void HomeScreen::ItemStatusTutorialStep3()
{
    auto *tutorial = TutorialScreen::Instance();
    if (!tutorial) return;
    tutorial->IsBackImageStory(false);
    tutorial->IsItemPanel(false);
    tutorial->IsGoToStoryPanel(true);
    tutorial->ShowTutorialDialog({.posY = 400, .dialogText = TextHolder::ItemStatusTutorial3});
    tutorial->ShowStoryButtonGuide();
}
} // namespace Drov
