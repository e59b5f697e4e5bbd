#include "chat/ChatTutorial.h"

#include "chat/ChatScreenMain.h"
#include "common/Him.h"
#include "engine/core/FrameLoop.h"
#include "net/PlayerDataManager.h"
#include "shell/tutorial/TutorialScreen.h"
#include "shell/tutorial/TutorialTipsDialog.h"

namespace Drov {
using Enums::TutorialStep;

// Under the head, so that what he writes can be read.
static constexpr int BubbleHeight = -300;
static constexpr double AnswerWithin = 6, ReadFor = 3; // seconds

static bool Done(TutorialStep step) { return std::ranges::count(PlayerDataManager::DefinitionTutorial, step) > 0; }

ChatTutorial::ChatTutorial(ChatScreenMain *s) : Manager(s), screen(s) {}

void ChatTutorial::SetPhase(Phase now)
{
    phase = now;
    emit phaseChanged();
}

void ChatTutorial::Guide(QQuickItem *target, int ringSize, double handY)
{
    // What it points at may still be on its way to its place.
    Start([target = QPointer(target), ringSize, handY]() -> Task {
        co_await RealSeconds(.3);
        auto *overlay = TutorialScreen::Instance();
        if (!overlay || !target) co_return;
        TutorialGuideData data{.ringSize = ringSize, .handGuideData = TutorialHandGuideData::Pointing()};
        data.handGuideData->handOffsetPosition.setY(handY);
        data.SetShowPositionFromTarget(target);
        overlay->ShowGuide(data);
    });
}

void ChatTutorial::ShowChatTutorial()
{
    auto *overlay = TutorialScreen::Instance();
    if (!overlay) return;
    if (!screen->Room()->Limit()->CanSend()) return ShowTutorialDialogAfterBoyMessage();
    SetPhase(Write);
    overlay->ShowTutorialDialog({.posY = BubbleHeight, .dialogText = TextHolder::ChatTutorialFirstDialogText});
    Guide(field, 0, -35); // it is too wide for a ring
}

void ChatTutorial::OnInput()
{
    if (auto *overlay = TutorialScreen::Instance(); overlay && phase == Write) {
        StopTasks(); // the hand may not have come yet
        overlay->StopHandAnimation();
    }
}

void ChatTutorial::OnWritten(const QString &text)
{
    if (phase != Write || text.isEmpty()) return;
    OnInput();
    SetPhase(Send);
    Guide(sendButton, 250, 0);
}

void ChatTutorial::OnSent()
{
    auto *overlay = TutorialScreen::Instance();
    if (!overlay || (phase != Write && phase != Send)) return;
    StopTasks();
    overlay->StopHandAnimation();
    SetPhase(Wait);
    const auto goOn = [self = Ref(this), before = screen->Room()->LastWrittenByHim()] {
        if (self) self->Start([self, before] { return self->ReadHisAnswer(before); });
    };
    overlay->ShowTutorialDialog(
        {.posY = BubbleHeight, .dialogText = TextHolder::ChatTutorialSecondDialogText, .as_button = true, .OnCloseAction = goOn});
}

// She is led on when she has seen what he says to her first words.
Task ChatTutorial::ReadHisAnswer(int64_t before)
{
    const double end = FrameLoop::Get().RealTime() + AnswerWithin;
    co_await Until([=, this] { return screen->Room()->LastWrittenByHim() > before || FrameLoop::Get().RealTime() > end; });
    co_await RealSeconds(ReadFor);
    ShowTutorialDialogAfterBoyMessage();
}

void ChatTutorial::ShowTutorialDialogAfterBoyMessage()
{
    auto *overlay = TutorialScreen::Instance();
    if (!overlay) return;
    SetPhase(Wait);
    overlay->ShowTutorialDialogTop({.posY = BubbleHeight,
                                    .dialogText = TextHolder::ChatTutorialThirdDialogText,
                                    .as_button = true,
                                    .OnCloseAction = [self = Ref(this)] {
                                        if (self) self->Start([self] { return self->Finish(); });
                                    }});
}

Task ChatTutorial::Finish()
{
    SetPhase(Read);
    if (!Done(TutorialStep::Vuro)) co_await showTutorialTipsDialog(TutorialStep::Vuro);
    if (auto *overlay = TutorialScreen::Instance()) overlay->UpdateTutorial(TutorialStep::Step2, TutorialStep::Step3);
}

Task ChatTutorial::showTutorialTipsDialog(TutorialStep step)
{
    co_await TutorialTipsDialog::ShowAndWait(IsRunning() ? nullptr : screen, step); // the overlay lies above the room
    co_await PlayerDataManager::Instance()->UpdateTutorialStepCoroutine(step);
}

Task ChatTutorial::ShowTipsTutorial()
{
    if (!Done(TutorialStep::Vuro)) co_await showTutorialTipsDialog(TutorialStep::Vuro);
    const Him &him = Him::Of(screen->Room()->BoyfriendId());
    if (him && PlayerDataManager::Instance()->IsInEffectIllBoy.Get() && !Done(him.YamiMode)) co_await showTutorialTipsDialog(him.YamiMode);
}
} // namespace Drov

#include "moc_ChatTutorial.cpp"
