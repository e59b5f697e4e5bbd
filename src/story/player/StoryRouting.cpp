// What follows a story: the report of a first reading, and the screen that she comes back to.
#include "engine/story/ScenarioEngine.h"
#include "net/Endpoint.h"
#include "records/endpoints/Story.h"
#include "shell/dialogs/Ask.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/transitions/Transitions.h"
#include "shell/tutorial/TutorialScreen.h"
#include "story/player/InStoryScreen.h"
#include "story/player/InitStory.h"
#include "story/player/MirelForAddressableChapterLoad.h"

using namespace Drov;
using namespace Qt::StringLiterals;

namespace Mirel {
// The last part of LoadChaptersAsync. Since it runs inside the same task, no other story can start
// until the report is answered and the next screen has been dealt with.
Task MirelForAddressableChapterLoad::ScenarioEnd()
{
    auto *engine = ScenarioEngine::Instance();
    co_await Until([engine] { return engine->IsEndScenario(); });
    if (engine->IsForcedEnd()) { // whoever ended it leads her on, unless it never opened
        if (!opened) co_await Fail();
        co_return;
    }
    // Counted from the end of the story, so the report runs behind the curtain: were the curtain 2
    // seconds and the report 1.5, only half a second would be left to wait. A story not played to
    // its end has no curtain.
    const double curtain = FrameLoop::Get().RealTime() + (engine->IsPlayedToItsEnd() ? InStoryScreen::CurtainSeconds : 0);
    // A refused report leaves the episode unread, and her free to go on. Her place stays, so that it takes only the last page.
    if (run.isReadStory || run.isDebug || co_await storyRead()) ForgetPlace();
    co_await Until([curtain] { return FrameLoop::Get().RealTime() >= curtain; });
    co_await Route();
    // CoPlayEngine hid the footer; it returns after the routing, whichever way that went.
    ScreenManager::Instance()->IsActiveFooterByType(ScreenTypes::Footer, true);
}

// The two requests differ in the name of their id field, so the caller names the field by a
// pointer to member and the request type follows from it.
template<class Request> static TaskOf<bool> Report(int32_t Request::*id, int storyId)
{
    Api::Endpoint<Request> call;
    call.Request.*id = storyId;
    co_await call.Connect();
    co_return call.Ok();
}

TaskOf<bool> MirelForAddressableChapterLoad::storyRead()
{
    // Every type but Main is reported as a sub story, cross, gift and yami stories included.
    return run.storyType == StoryType::Main ? Report(&Api::StoryMainReadRequest::mst_main_story_id, run.storyID)
                                            : Report(&Api::StorySubReadRequest::mst_sub_story_id, run.storyID);
}

Task MirelForAddressableChapterLoad::Route()
{
    auto *screens = ScreenManager::Instance();
    // A story by itself has no screen to return to.
    if (InitStory::Instance()) co_return;
    if (!run.tutorialStep) {
        co_await ShowList();
        co_return;
    }
    const TutorialStep step = TutorialScreen::Own(*run.tutorialStep);
    // Both sides go through Own before they are compared; the two prologues below are compared
    // with the result as they stand.
    const auto is = [step](TutorialStep one) { return step == TutorialScreen::Own(one); };
    auto *tutorial = TutorialScreen::Instance();
    // The first and third step need the tutorial's screen. Without it they fall through to the
    // last branch, and she goes home.
    if (is(TutorialStep::Step1) && tutorial) {
        screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
        tutorial->UpdateTutorial(TutorialStep::Step1, TutorialStep::Step2);
    } else if (is(TutorialStep::Step3) && tutorial) {
        co_await ShowHome();
        SoundUtil::PlaySe(SoundUtil::SeType::Select);
        co_await Tell(nullptr, {.Text = TextHolder::PresentBoxText, .Figure = u"box"_s});
        // The tutorial may have closed during the waits above, so the old pointer is used only if
        // it is still the present instance.
        if (tutorial == TutorialScreen::Instance()) tutorial->UpdateTutorial(TutorialStep::Step3, TutorialStep::TodayWord);
    } else if (step == TutorialStep::OruYamiPrologue || step == TutorialStep::IbeYamiPrologue) {
        screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
        if (!co_await screens->ShowScreenAndWait(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>())) co_await ShowHome();
    } else {
        co_await ShowHome();
    }
}

Task MirelForAddressableChapterLoad::ShowList()
{
    const auto option = NewOption<StoryDisplayOption>();
    option->Token = u"-1"_s;
    option->StartTab = run.storyType;
    option->FinishReadingId = run.storyID;
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    // If the list does not come up she goes home, and if that fails too, ShowHome leads back to
    // the title.
    if (!co_await screens->ShowScreenAndWait(ScreenAddress::StoryAddress, option)) {
        co_await ShowHome();
        co_return;
    }
    // OpenUi stopped the music for the story; it starts again once the list is up.
    if (auto *music = ScreenBGMPlayer::Instance()) music->Play(false);
}

Task MirelForAddressableChapterLoad::ShowHome()
{
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    const auto home = co_await screens->ShowScreenAndWait(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>());
    screens->IsActiveFooterByType(ScreenTypes::Footer, true);
    if (!home && Transitions::Instance()) Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
}

// The story does not open. She stays where she is; where that is nowhere, she gets the list, and a new player his home.
Task MirelForAddressableChapterLoad::Fail()
{
    // Taken away before the message, which would otherwise have to share the screen with them.
    RemoveIndicators();
    auto *screens = ScreenManager::Instance();
    screens->IsActiveFooterByType(ScreenTypes::Footer, true);
    co_await Tell(nullptr, {.Text = TextHolder::NotOpenedText, .Figure = u"pet"_s});
    const auto *last = screens->ShowingLastScreen();
    // The story's own screen and the tutorial are no places to stay on, and neither is an empty
    // list of screens.
    const bool stands = last && ScreenType::Of(last) != ScreenTypes::InStory && ScreenType::Of(last) != ScreenTypes::Tutorial;
    // With automatic start she is led on even from a screen that stands, since she did not choose
    // to stay there.
    if ((stands && !run.isAutoStart) || InitStory::Instance()) co_return;
    if (IsTutorial()) {
        screens->UnloadScreensByType(ScreenTypes::Tutorial); // it goes on with the next start
        co_await ShowHome();
    } else {
        co_await ShowList();
    }
}
} // namespace Mirel
