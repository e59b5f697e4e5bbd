#include "shell/tutorial/TutorialScreen.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/ScreenBGMPlayer.h"
#include "shell/tutorial/TutorialTipsDialog.h"

#include <QQuickItem>

using namespace Drov;
using namespace Qt::StringLiterals;

static constexpr int AboveTheFooter = 81;

void TutorialGuideData::SetShowPositionFromTarget(const QQuickItem *target)
{
    const auto *canvas = GameCanvas::Instance();
    if (target && canvas) showPosition = target->mapToItem(canvas, QPointF(target->width() / 2, target->height() / 2));
}

TutorialScreen::TutorialStep TutorialScreen::Own(TutorialStep step)
{
    const int number = int(step), boyfriend = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    if (number < 1 || number > GlobalVariables::LastFirstTutorialStepNumber || (boyfriend != 1 && boyfriend != 2)) return step;
    return TutorialStep(boyfriend * 100 + number - 1);
}

void TutorialScreen::Open(TutorialStep step)
{
    auto *screens = ScreenManager::Instance();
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
    if (const auto *own = ExactOption<CustomDisplayOption>(option)) firstStep = own->Step;
    if (Own(TutorialStep::Step1) == Own(firstStep)) ScreenBGMPlayer::Instance()->Stop();
    co_await ScreenBase::OnConnect(option);
}

void TutorialScreen::OnShow() { StartTutorial(firstStep); }

void TutorialScreen::StartTutorial(TutorialStep startStep)
{
    setZ(AboveTheFooter);
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::Chat);
    using Routine = Task (TutorialScreen::*)();
    static constexpr std::pair<TutorialStep, Routine> routines[] = {
        {TutorialStep::Step1, &TutorialScreen::StepOne},      {TutorialStep::OruStep1, &TutorialScreen::StepOne},
        {TutorialStep::IbeStep1, &TutorialScreen::StepOne},   {TutorialStep::Step2, &TutorialScreen::StepTwo},
        {TutorialStep::OruStep2, &TutorialScreen::StepTwo},   {TutorialStep::IbeStep2, &TutorialScreen::StepTwo},
        {TutorialStep::Step3, &TutorialScreen::StepThree},    {TutorialStep::OruStep3, &TutorialScreen::StepThree},
        {TutorialStep::IbeStep3, &TutorialScreen::StepThree}, {TutorialStep::TodayWord, &TutorialScreen::showAfterTutorialDialog},
    };
    for (const auto &[step, run] : routines)
        if (step == startStep) {
            routine.Stop();
            routine = Start([this, run = run] { return (this->*run)(); });
            return;
        }
}

void TutorialScreen::UpdateTutorial(TutorialStep step, std::optional<TutorialStep> nextStep)
{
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
    option->TutorialStep = step;
    option->AutoStoryStart = StoryInfo(1, episode);
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    screens->Start([screens, option]() -> Task { co_await screens->ShowScreenAndWait(ScreenAddress::StoryAddress, option); });
}

void TutorialScreen::ShowHome(bool second)
{
    auto option = NewOption<HomeDisplayOption>(this);
    (second ? option->fromTutorialStep2 : option->fromTutorialStep3) = true;
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    screens->Start([screens, option]() -> Task { co_await screens->ShowScreenAndWait(ScreenAddress::MainScreenAddress, option); });
}

Task TutorialScreen::StepOne()
{
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::SelectBoyfriend);
    StopHandAnimation();
    ShowStory(TutorialStep::Step1, 1);
    co_return;
}

Task TutorialScreen::StepTwo()
{
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::InStory);
    goToChatPanel = true;
    emit panelsChanged();
    ShowHome(true);
    ShowTutorialDialog({.posY = 500, .dialogText = u"VUROが来ているようです。\nVUROアイコンをタップしてみましょう。"_s});
    co_await NextFrame();
    TutorialGuideData data{.handGuideData = TutorialHandGuideData::Pointing()};
    data.SetShowPositionFromTarget(goToChatRing);
    ShowGuide(data);
}

void TutorialScreen::GoToChatFromTutorial()
{
    if (!std::exchange(goToChatPanel, false)) return;
    emit panelsChanged();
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
    ShowHome(false);
    co_return;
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
    if (!goToStoryPanel) return;
    DestroyTutorialDialog();
    IsGoToStoryPanel(false);
    StopHandAnimation();
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::Home);
    ShowStory(TutorialStep::Step3, 2);
}

Task TutorialScreen::showAfterTutorialDialog()
{
    auto *player = PlayerDataManager::Instance();
    const auto done = [](TutorialStep step) { return std::ranges::count(PlayerDataManager::DefinitionTutorial, step) > 0; };
    if (!done(TutorialStep::TodayWord)) {
        co_await Tell(nullptr,
                      Etc::FillTextByKey(u"2-1-1TodayWordTutorial-text"_s,
                                         u"今日のひとことが解放されました。\n\n本日より彼から1日1回\nメッセージが送られてきます。\n"
                                         "※2人のメモリーから、メッセージを\n受け取らない設定にも変更できます。"_s));
        player->Start([player]() -> Task { co_await player->UpdateTutorialStepCoroutine(TutorialStep::TodayWord); });
        co_await showTodayWordDialog();
    }
    if (!done(TutorialStep::IllBoy)) {
        co_await Tell(nullptr, Etc::FillTextByKey(
                                   u"2-1-1IllBoyTutorial-text"_s,
                                   u"病み彼氏モード解放用アイテムが\nストアから交換できるようになりました。\n\nヤミイロコロン、または\n"
                                   "ヤミイロパフュームを交換すると\n彼氏を病み彼氏モードに変更できます。"_s));
        co_await player->UpdateTutorialStepCoroutine(TutorialStep::IllBoy);
    }
    auto *screens = ScreenManager::Instance();
    if (player->IsUnlockMultiBoyfriend())
        screens->CreateCommonDialog(ScreenAddress::TutorialTipsBoyfriendDialog,
                                    std::make_shared<TutorialTipsDialog::DisplayOption>(QStringList{u"tutorial_tips_000"_s}));
    screens->UnloadScreensByType(ScreenTypes::Tutorial);
}

Task TutorialScreen::showTodayWordDialog()
{
    Api::Endpoint<Api::TodayswordLoginRequest> call;
    co_await call.Connect();
    if (!call.Ok() || !ShowTodaysWords) co_return;
    const auto &ids = call.Response.data->mst_todays_word_detail_ids;
    co_await ShowTodaysWords({ids.begin(), ids.end()});
}

void TutorialScreen::OnAndroidBackButtonPressed()
{
    ScreenManager::Instance()->Start([]() -> Task {
        const QString text = Etc::FillTextByKey(u"1-4-1CloseAppOnBackButtonConfirmation-text"_s, u"アプリを終了しても\nよろしいですか？"_s);
        if (co_await Ask(nullptr, text)) AppEvents::Get().Quit();
    });
}

// Guides and bubbles

void TutorialScreen::ShowGuide(const TutorialGuideData &data)
{
    guide = mapFromItem(GameCanvas::Instance(), data.showPosition);
    ringSize = data.ringSize;
    hand = data.handGuideData;
    guideShown = true;
    emit guideChanged();
}

void TutorialScreen::StopHandAnimation()
{
    hand.reset();
    guideShown = false;
    emit guideChanged();
}

// The step counts twenty times a second.
QVariantMap TutorialScreen::Hand() const
{
    if (!hand || hand->destination == 0) return {};
    const bool sideways = hand->animateY == 0;
    const double step = std::abs(sideways ? hand->animateX : hand->animateY);
    return {{u"x"_s, hand->handOffsetPosition.x()},
            {u"y"_s, hand->handOffsetPosition.y()},
            {u"way"_s, step > 0 ? hand->destination : 0},
            {u"rotation"_s, hand->handRotation.z()},
            {u"sideways"_s, sideways},
            {u"seconds"_s, step > 0 ? std::abs(hand->destination) / step / 20 : 1}};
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
    bubble.Stop();
    Clear(false);
    bubble = Start([this, dialog, top]() -> Task {
        co_await NextFrame();
        shown.push_back({++lastKey, dialog, top});
        emit bubblesChanged();
    });
}

void TutorialScreen::ShowTutorialDialog(const TutorialMessageDialog &dialog) { AddBubble(dialog, false); }
void TutorialScreen::ShowTutorialDialogTop(const TutorialMessageDialog &dialog) { AddBubble(dialog, true); }

void TutorialScreen::DestroyTutorialDialog()
{
    bubble.Stop();
    Clear(false);
}

void TutorialScreen::TapBubble(int key)
{
    const auto found = std::ranges::find(shown, key, &Shown::key);
    if (found == shown.end() || !found->dialog.as_button) return;
    const TutorialMessageDialog dialog = found->dialog;
    shown.erase(found);
    emit bubblesChanged();
    const Ref self(this);
    if (dialog.OnCloseAction) dialog.OnCloseAction();
    if (self && dialog.OnDestroyAction) dialog.OnDestroyAction();
}

void TutorialScreen::IsBackImageStory(bool on)
{
    backImageStory = on;
    emit panelsChanged();
}

void TutorialScreen::IsGoToStoryPanel(bool on)
{
    goToStoryPanel = on;
    emit panelsChanged();
}

void TutorialScreen::OnDestroy()
{
    Clear(true);
    ScreenBase::OnDestroy();
}

#include "moc_TutorialScreen.cpp"
