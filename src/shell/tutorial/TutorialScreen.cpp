/*
 * Leads through the first day step by step and draws the guide, the hand and the bubbles for
 * whoever asks. Open packs a step into the display option, OnConnect keeps it and OnShow starts
 * its routine; UpdateTutorial later records a step and starts the next one, or unloads the screen.
 * Most steps hand over to another screen, shown by the ScreenManager. QML reads the state as
 * properties, so a change to a field must be followed by the signal of its group. Bubbles and the
 * item panel also decide whether toasts are held back.
 */
#include "shell/tutorial/TutorialScreen.h"

#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/dialogs/Ask.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/ScreenManager.h"
#include "shell/toasts/AppToastManager.h"
#include "shell/tutorial/TutorialTipsDialog.h"
#include "shell/tutorial/UnlockNotices.h"
#include "shell/widgets/RectTransformEx.h"

#include <QQuickItem>

using namespace Drov;
using namespace Qt::StringLiterals;

static constexpr int AboveTheFooter = 81;

TutorialScreen::TutorialScreen(QQuickItem *parent) : ScreenBase(parent), Instanced(this)
{
    // The hold depends on the bubbles and on itemPanel, so a change of either works it out again.
    connect(this, &TutorialScreen::bubblesChanged, this, &TutorialScreen::HoldToasts);
    connect(this, &TutorialScreen::panelsChanged, this, &TutorialScreen::HoldToasts);
}

void TutorialGuideData::SetShowPositionFromTarget(const QQuickItem *target)
{
    const auto *canvas = GameCanvas::Instance();
    // Without a target or a canvas showPosition keeps what it had, which is 0, 0 in fresh data.
    if (target && canvas) showPosition = RectTransformEx::CenterPosition(target, canvas);
}

TutorialScreen::TutorialStep TutorialScreen::Own(TutorialStep step)
{
    const int number = int(step), boyfriend = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    // With boyfriend 2 the number 3 becomes 2 * 100 + 3 - 1 = 202. Numbers outside the range come
    // back unchanged, so a second pass over 202 does nothing as long as
    // LastFirstTutorialStepNumber is below 100.
    if (number < 1 || number > GlobalVariables::LastFirstTutorialStepNumber || (boyfriend != 1 && boyfriend != 2)) return step;
    return TutorialStep(boyfriend * 100 + number - 1);
}

void TutorialScreen::Open(TutorialStep step)
{
    auto *screens = ScreenManager::Instance();
    // The list outlives a single tutorial and Open may be called again, so the type is added just
    // once.
    if (std::ranges::find(screens->SkipSortScreenTypeList, ScreenTypes::Tutorial) == screens->SkipSortScreenTypeList.end())
        screens->SkipSortScreenTypeList.push_back(ScreenTypes::Tutorial);
    auto option = NewOption<CustomDisplayOption>();
    option->Step = step;
    screens->Start([screens, option]() -> Task { co_await screens->ShowScreenAndWait(ScreenAddress::TutorialScreenAddress, option); });
}

Task TutorialScreen::OnConnect(DisplayOption option)
{
    ScreenManager::Instance()->AllowBackKeyForTutorial = true;
    AutoPlayBGM = false;
    // Without an option of this kind firstStep keeps its value, None at first, and StartTutorial
    // has no routine for that: the screen then merely carries guides.
    if (const auto *own = ExactOption<CustomDisplayOption>(option)) firstStep = own->Step;
    // Own is applied to both sides, so the plain first step and the boyfriend's own number for it
    // both silence the music.
    if (auto *music = ScreenBGMPlayer::Instance(); music && Own(TutorialStep::Step1) == Own(firstStep)) music->Stop();
    co_await ScreenBase::OnConnect(option);
}

void TutorialScreen::OnShow() { StartTutorial(firstStep); }

void TutorialScreen::StartTutorial(TutorialStep startStep)
{
    setZ(AboveTheFooter);
    // This happens for steps without a routine too, as it comes before the lookup.
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::Chat);
    using Routine = Task (TutorialScreen::*)();
    // The plain steps and both boyfriends' own ones lead to the same routine, since Open passes
    // its step on untranslated.
    static constexpr std::pair<TutorialStep, Routine> routines[] = {
        {TutorialStep::Step1, &TutorialScreen::StepOne},      {TutorialStep::OruStep1, &TutorialScreen::StepOne},
        {TutorialStep::IbeStep1, &TutorialScreen::StepOne},   {TutorialStep::Step2, &TutorialScreen::StepTwo},
        {TutorialStep::OruStep2, &TutorialScreen::StepTwo},   {TutorialStep::IbeStep2, &TutorialScreen::StepTwo},
        {TutorialStep::Step3, &TutorialScreen::StepThree},    {TutorialStep::OruStep3, &TutorialScreen::StepThree},
        {TutorialStep::IbeStep3, &TutorialScreen::StepThree}, {TutorialStep::TodayWord, &TutorialScreen::showAfterTutorialDialog},
    };
    Routine run = nullptr;
    for (const auto &[step, itsRun] : routines)
        if (step == startStep) run = itsRun;
    // An unlisted step leaves a running routine alone.
    if (!run) return;
    // Two steps must not drive the overlay at once. UpdateTutorial calls from a task of its own,
    // so it is not cut off here.
    routine.Stop();
    routine = Start([this, run] { return (this->*run)(); });
}

void TutorialScreen::UpdateTutorial(TutorialStep step, std::optional<TutorialStep> nextStep)
{
    // The step is translated at the call, so the record belongs to the boyfriend selected then,
    // whatever changes during the wait. The next step is translated only after it.
    Start([this, step = Own(step), nextStep]() -> Task {
        co_await PlayerDataManager::Instance()->UpdateTutorialStepCoroutine(step);
        if (nextStep)
            StartTutorial(Own(*nextStep));
        else
            ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::Tutorial);
    });
}

// The steps of the first day

void TutorialScreen::ShowStory(TutorialStep step, int episode)
{
    auto option = NewOption<StoryDisplayOption>(this);
    // The plain step is passed on, not the boyfriend's own number.
    option->TutorialStep = step;
    option->AutoStoryStart = StoryInfo(1, episode);
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    // A task of the ScreenManager, so that the story still comes when this screen goes in the
    // meantime.
    screens->Start([screens, option]() -> Task { co_await screens->ShowScreenAndWait(ScreenAddress::StoryAddress, option); });
}

Task TutorialScreen::ShowHome(std::shared_ptr<HomeDisplayOption> option)
{
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    // StepTwo and StepThree wait for this, so what they do next finds the home already shown.
    co_await screens->ShowScreenAndWait(ScreenAddress::MainScreenAddress, option);
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Tips); // of the start, if this came first
}

Task TutorialScreen::StepOne()
{
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::SelectBoyfriend);
    StopHandAnimation();
    ShowStory(TutorialStep::Step1, 1);
    // Nothing is awaited here, but co_return makes this a coroutine, and the table of routines
    // needs a Task.
    co_return;
}

Task TutorialScreen::StepTwo()
{
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::InStory);
    // GoToChatFromTutorial works only while this flag is up.
    goToChatPanel = true;
    emit panelsChanged();
    auto home = NewOption<HomeDisplayOption>(this);
    home->fromTutorialStep2 = true;
    co_await ShowHome(home);
    ShowTutorialDialog({.posY = 500, .dialogText = TextHolder::GoToChatText});
    TutorialGuideData data{.handGuideData = TutorialHandGuideData::Pointing()};
    // Measured after the home has been shown. ringSize stays 0, so the guide is a hand without a
    // ring.
    data.SetShowPositionFromTarget(goToChatRing);
    ShowGuide(data);
}

void TutorialScreen::GoToChatFromTutorial()
{
    // Reads and lowers the flag in one go: a second tap ends here and the chat is asked for once.
    if (!std::exchange(goToChatPanel, false)) return;
    emit panelsChanged();
    DestroyTutorialDialog();
    StopHandAnimation();
    auto option = NewOption<ChatDisplayOption>(this);
    option->Tutorial = true;
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    screens->Start([screens, option]() -> Task { co_await screens->ShowScreenAndWait(ScreenAddress::ChatScreenAddress, option); });
}

Task TutorialScreen::StepThree()
{
    StopHandAnimation();
    auto home = NewOption<HomeDisplayOption>(this);
    home->fromTutorialStep3 = true;
    co_await ShowHome(home);
}

void TutorialScreen::ShowStoryButtonGuide()
{
    Start([this]() -> Task {
        co_await NextFrame(); // its panel has only just come
        TutorialGuideData data{.handGuideData = TutorialHandGuideData::Pointing()};
        data.SetShowPositionFromTarget(goToStoryButton);
        ShowGuide(data);
    });
}

void TutorialScreen::GoToStory2FromTutorial()
{
    // IsGoToStoryPanel(false) below lowers this flag, so a second tap does nothing.
    if (!goToStoryPanel) return;
    DestroyTutorialDialog();
    IsGoToStoryPanel(false);
    StopHandAnimation();
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::Home);
    ShowStory(TutorialStep::Step3, 2);
}

Task TutorialScreen::showAfterTutorialDialog()
{
    // Steps already on record are skipped, so a player who left halfway does not see a closed
    // notice again.
    const auto done = [](TutorialStep step) { return std::ranges::count(PlayerDataManager::DefinitionTutorial, step) > 0; };
    if (!done(TutorialStep::TodayWord)) {
        co_await UnlockNotices::ShowTodayWord(nullptr);
        co_await showTodayWordDialog();
    }
    if (!done(TutorialStep::IllBoy)) co_await UnlockNotices::ShowIllBoy(nullptr);
    auto *screens = ScreenManager::Instance();
    // Not waited for: the tips stay open while the tutorial is unloaded right after.
    if (PlayerDataManager::Instance()->IsUnlockMultiBoyfriend())
        screens->CreateCommonDialog(ScreenAddress::TutorialTipsBoyfriendDialog,
                                    std::make_shared<TutorialTipsDialog::DisplayOption>(QStringList{u"tutorial_tips_000"_s}));
    screens->UnloadScreensByType(ScreenTypes::Tutorial);
}

Task TutorialScreen::showTodayWordDialog()
{
    Api::Endpoint<Api::TodayswordLoginRequest> call;
    co_await call.Connect();
    // A failed call, or a home that has not plugged in ShowTodaysWords, just skips the words; the
    // caller goes on with its next notice.
    if (!call.Ok() || !ShowTodaysWords) co_return;
    const auto &ids = call.Response.data->mst_todays_word_detail_ids;
    // The ids are copied into a vector of their own, as the function takes it by value.
    co_await ShowTodaysWords({ids.begin(), ids.end()});
}

void TutorialScreen::OnAndroidBackButtonPressed()
{
    ScreenManager::Instance()->Start([]() -> Task {
        if (co_await Ask(nullptr, {.Text = TextHolder::QuitApplicationText, .Figure = u"him"_s})) AppEvents::Get().Quit();
    });
}

// Guides and bubbles

void TutorialScreen::ShowGuide(const TutorialGuideData &data)
{
    // showPosition is in canvas units, the overlay draws in its own. The conversion happens once,
    // so the guide does not follow a target that moves later.
    guide = mapFromItem(GameCanvas::Instance(), data.showPosition);
    ringSize = data.ringSize;
    hand = data.handGuideData;
    guideShown = true;
    emit guideChanged();
}

void TutorialScreen::StopHandAnimation()
{
    hand.reset();
    // guide and ringSize keep their old values; guideShown is what hides them.
    guideShown = false;
    emit guideChanged();
}

// The step counts twenty times a second.
QVariantMap TutorialScreen::Hand() const
{
    // An empty map tells QML that there is no hand.
    if (!hand || hand->destination == 0) return {};
    const bool sideways = hand->animateY == 0;
    const double step = std::abs(sideways ? hand->animateX : hand->animateY);
    return {{u"x"_s, hand->handOffsetPosition.x()},
            {u"y"_s, hand->handOffsetPosition.y()},
            {u"way"_s, hand->destination},
            {u"rotation"_s, hand->handRotation.z()},
            {u"sideways"_s, sideways},
            {u"seconds"_s, step > 0 ? std::abs(hand->destination) / step / 20 : 0}};
}

QVariantList TutorialScreen::Bubbles() const
{
    QVariantList list;
    for (const Shown &one : shown)
        list << QVariantMap{
            {u"key"_s, one.key}, {u"text"_s, one.dialog.dialogText}, {u"posY"_s, one.dialog.posY}, {u"button"_s, one.dialog.as_button}};
    return list;
}

void TutorialScreen::Clear(bool alsoTop)
{
    std::vector<Shown> gone;
    // The bubbles move to a list of their own before any callback runs, so an OnDestroyAction may
    // add or clear bubbles without upsetting the loop below.
    std::erase_if(shown, [&](Shown &one) {
        if (one.top && !alsoTop) return false;
        gone.push_back(one);
        return true;
    });
    if (gone.empty()) return;
    emit bubblesChanged();
    for (const Shown &one : gone)
        if (one.dialog.OnDestroyAction) one.dialog.OnDestroyAction();
}

void TutorialScreen::AddBubble(const TutorialMessageDialog &dialog, bool top)
{
    // One bubble is pending at a time: of two asked for within a frame, the second wins.
    bubble.Stop();
    // Top bubbles stay even when the new one is a top bubble too, so several of those can stand
    // together.
    Clear(false);
    bubble = Start([this, dialog, top]() -> Task {
        co_await NextFrame();
        // Keys count up from 1 and are not reused while this screen lives, so a late tap cannot
        // hit a newer bubble.
        shown.push_back({++lastKey, dialog, top});
        emit bubblesChanged();
    });
}

void TutorialScreen::ShowTutorialDialog(const TutorialMessageDialog &dialog) { AddBubble(dialog, false); }
void TutorialScreen::ShowTutorialDialogTop(const TutorialMessageDialog &dialog) { AddBubble(dialog, true); }

void TutorialScreen::DestroyTutorialDialog()
{
    // Stopped first, or a bubble still waiting for its frame would appear after the clearing.
    bubble.Stop();
    Clear(false);
}

void TutorialScreen::TapBubble(int key)
{
    const auto found = std::ranges::find(shown, key, &Shown::key);
    // The bubble may have gone before its tap arrives; one that is no button ignores taps.
    if (found == shown.end() || !found->dialog.as_button) return;
    // A copy, because erasing destroys the original together with its callbacks.
    const TutorialMessageDialog dialog = found->dialog;
    shown.erase(found);
    emit bubblesChanged();
    // OnCloseAction may take this screen away; the Ref tells, and then nothing more is run.
    const Ref self(this);
    if (dialog.OnCloseAction) dialog.OnCloseAction();
    if (self && dialog.OnDestroyAction) dialog.OnDestroyAction();
}

void TutorialScreen::IsBackImageStory(bool on)
{
    backImageStory = on;
    emit panelsChanged();
}

void TutorialScreen::HoldToasts()
{
    if (auto *toasts = AppToastManager::Instance()) toasts->Hold(itemPanel || !shown.empty());
}

void TutorialScreen::IsItemPanel(bool on)
{
    itemPanel = on;
    emit panelsChanged();
}

void TutorialScreen::IsGoToStoryPanel(bool on)
{
    goToStoryPanel = on;
    emit panelsChanged();
}

void TutorialScreen::OnDestroy()
{
    // Top bubbles go as well here, and their OnDestroyActions run. With the item panel lowered
    // next, HoldToasts releases the toasts, which would otherwise stay held after this screen.
    Clear(true);
    if (itemPanel) IsItemPanel(false);
    ScreenBase::OnDestroy();
}

#include "moc_TutorialScreen.cpp"
