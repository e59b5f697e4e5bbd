/*
 * Brings the chat screen up, keeps his state current and passes her taps on to the room. OnConnect
 * runs the loading of pictures and of the room side by side with other steps and waits for both
 * before the base class goes on. OnShow then starts the loop that follows his day and the tutorial
 * or tips. Taps go through the room's sending limit before the field opens or a text is sent, and
 * OnDestroy ends the room before the screen.
 */
#include "chat/ChatScreenMain.h"
#include "chat/ChatInputFieldEmoji.h"
#include "chat/ChatOpenings.h"
#include "common/Him.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/HerPicture.h"
#include "shell/status/HisDay.h"
#include "shell/transitions/Transitions.h"

namespace Drov {
using namespace Qt::StringLiterals;
using SoundUtil::SeType;

ChatScreenMain::ChatScreenMain(QQuickItem *parent)
    : ScreenBase(parent), Instanced(this), room(new ChatRoom(this)), menu(new ChatMenuManager(this)), illBoy(new ChatIllBoy(this)),
      tutorial(new ChatTutorial(this))
{
    new ChatOpenings(this, room);
    connect(room, &ChatRoom::handedOver, tutorial, &ChatTutorial::OnSent);
    connect(room->Messages(), &ChatMessageListLoad::faceTapped, illBoy, &ChatIllBoy::showIllBoyEndTimeDialog);
    room->OnTakenOver.Add(this, [this] {
        Start([this]() -> Task {
            // The return to the title waits until Tell has ended.
            co_await Tell(this, TextHolder::ChatNoConnectionText);
            if (auto *transitions = Transitions::Instance()) transitions->FinalizeAllBeforeReturnToTitle();
        });
    });
}

Task ChatScreenMain::OnConnect(DisplayOption option)
{
    // With another kind of option the note stays empty and the tutorial off.
    if (const auto *own = ExactOption<CustomDisplayOption>(option)) {
        note = own->SampleSTR;
        showTutorial = own->Tutorial;
    }
    // Started here and awaited further down, so the pictures load while the steps between run.
    const TaskHandle pictures = Start([]() -> Task {
        co_await AtlasManagement::AtlasManager::Instance()->LoadGroups(
            {u"2DStamps"_s, u"2DBoyfriendIcons"_s, u"2DDefaultUserIcons"_s, u"2DStoreMerchandiseIcons"_s});
    });
    co_await NotificationManager::Instance()->SendCallBackToServerWhenMessageOpened(false);
    const TaskHandle entered = room->Enter();
    // Enter sets the boyfriend before it starts loading, so his id is valid here although
    // `entered` is still running.
    const QString voices = Him::Of(room->BoyfriendId()).VoiceSheet();
    if (auto *sounds = SoundManager::Instance(); sounds && !voices.isEmpty())
        co_await sounds->PreloadCueSheetsForScreenCoroutine({{voices, Enums::SoundType::Voice}}, this);
    co_await Ended(pictures);
    co_await HerPicture::Load();
    SetBFIcon();
    // The base class goes on after the room's loading has ended, whether or not its calls
    // succeeded.
    co_await Ended(entered);
    co_await ScreenBase::OnConnect(option);
}

void ChatScreenMain::OnShow()
{
    ScreenBase::OnShow();
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    emit room->Messages()->newestWanted(false);
    Start([this] { return FollowHisDay(); });
    // The full tutorial takes the place of the tips, and the note is not looked at then.
    if (showTutorial) return tutorial->ShowChatTutorial();
    Start([this]() -> Task {
        co_await tutorial->ShowTipsTutorial();
        // The limit is tested here and nothing is said if it is used up: she did not tap for the
        // presents herself.
        if (note == "Present"_L1 && room->Limit()->CanSend()) ShowPresentMenu();
    });
}

void ChatScreenMain::OnDestroy()
{
    // The room saves and closes its connection while the screen is still whole. Its memory stays
    // until the screen goes, because its Free does nothing.
    room->Destroy();
    ScreenBase::OnDestroy();
}

// ---- who she sees

QString ChatScreenMain::BoyfriendName() const { return Him::Of(room->BoyfriendId()).FullName(); }
QString ChatScreenMain::BoyIcon() const { return Him::Of(room->BoyfriendId()).Icon(isIllBoy); }

void ChatScreenMain::SetBFIcon()
{
    auto *player = PlayerDataManager::Instance();
    const auto follow = [this, player](bool) {
        isIllBoy = player->IsInEffectIllBoy.Get() && player->IsOnIllBoy.Get();
        emit facesChanged();
    };
    player->IsInEffectIllBoy.Subscribe(this, follow);
    player->IsOnIllBoy.Subscribe(this, follow);
}

Task ChatScreenMain::FollowHisDay()
{
    // Has no end of its own; it runs until its task is stopped. What he last wrote is reported
    // first, before his state is read for the same round.
    while (true) {
        HisDay::HasWritten(room->BoyfriendId(), room->LastWrittenByHim()); // her home tells it too
        doing = HisDay::Of(room->BoyfriendId(), isIllBoy).now;
        reachable = HisDay::IsReachable(room->BoyfriendId(), isIllBoy);
        emit doingChanged();
        co_await Seconds(1);
    }
}

// ---- what she taps

void ChatScreenMain::TapRefresh()
{
    if (room->Refreshing()) return;
    // Runs as a task of the room, so it ends with the room and not later.
    room->Start([this]() -> Task {
        // Held as a Ref because the dialog may be gone before the answer comes, hence the test
        // below.
        const Ref<UIBase> connecting = ShowMessage(this, TextHolder::ChatConnectingText);
        const bool ok = co_await room->Refresh();
        if (connecting) connecting->Destroy();
        if (!ok) ShowMessage(this, TextHolder::ChatConnectionErrorText);
    });
}

void ChatScreenMain::TapInput()
{
    SoundUtil::PlaySe(SeType::Select);
    tutorial->OnInput();
    menu->CloseChatMenu();
    WhenSheCanSend([this] { emit inputWanted(); });
}

void ChatScreenMain::TapSend(const QString &text)
{
    if (tooLong || room->Sending()) return;
    if (!room->Limit()->CanSend()) {
        SoundUtil::PlaySe(SeType::Select);
        // If the server says that she can send after all, the field gets the focus but the text is
        // not sent; she taps again.
        WhenSheCanSend([this] { emit inputWanted(); });
        return;
    }
    SoundUtil::PlaySe(SeType::Send);
    if (!text.isEmpty()) room->SendText(text);
}

QString ChatScreenMain::EndEdit(const QString &text)
{
    if (!IsShowingScreen()) return text; // she is leaving: it waits for her as it is
    const QString kept = ChatInputFieldEmoji::Limited(text);
    // Kept so that TapSend refuses while the dialog is up. The tutorial below hears the shortened
    // text, not the one she typed.
    if (kept != text) tooLong = ShowMessage(this, TextHolder::ChatInputCharacerLimitDialogText);
    tutorial->OnWritten(kept);
    return kept;
}

QString ChatScreenMain::Excess(const QString &text) const
{
    using namespace ChatInputFieldEmoji;
    // Nothing was cut, so there is nothing to say.
    if (Limited(text).size() == text.size()) return {};
    const int count = Count(text);
    // A text can be cut without having too many characters by this count. With a limit of 50, a
    // count of 53 shows "53/50"; a count of 50 or less shows the general text.
    return count > LimitNum ? u"%1/%2"_s.arg(count).arg(LimitNum) : TextHolder::ChatTooLongText;
}

QString ChatScreenMain::OpensIn(const QString &next) const
{
    // The text is copied into a QString first, because replace changes the string it is called on.
    return next.isEmpty() ? TextHolder::ChatClosedText : QString(TextHolder::ChatOpensInText).replace(u"{0}"_s, next);
}

void ChatScreenMain::OnConnectionTimedOut(DoneTask doneTask)
{
    // Leaving comes first, so messages and draft are saved and the socket is closed before the
    // caller goes on.
    room->Leave();
    doneTask();
}
} // namespace Drov

#include "moc_ChatScreenMain.cpp"
