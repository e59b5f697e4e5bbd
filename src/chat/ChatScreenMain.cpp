#include "chat/ChatScreenMain.h"
#include "chat/ChatInputFieldEmoji.h"
#include "common/Etc.h"
#include "common/Him.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/HerPicture.h"
#include "shell/status/HisDay.h"
#include "shell/transitions/Transitions.h"

namespace Drov {
using namespace Qt::StringLiterals;
using SoundUtil::SeType;

ChatScreenMain::ChatScreenMain(QQuickItem *parent) : ScreenBase(parent), Instanced(this), room(new ChatRoom(this))
{
    room->OnTakenOver.Add(this, [this] {
        Start([this]() -> Task {
            co_await Tell(this, TextHolder::ChatNoConnectionText);
            if (auto *transitions = Transitions::Instance()) transitions->FinalizeAllBeforeReturnToTitle();
        });
    });
}

Task ChatScreenMain::OnConnect(DisplayOption option)
{
    auto *screens = ScreenManager::Instance();
    screens->UnloadPreviousScreen();
    screens->DestroyAllFooters();
    const TaskHandle pictures = Start([]() -> Task {
        if (auto *atlases = AtlasManagement::AtlasManager::Instance())
            co_await atlases->LoadGroups({u"2DStamps"_s, u"2DBoyfriendIcons"_s, u"2DDefaultUserIcons"_s, u"2DStoreMerchandiseIcons"_s});
    });
    if (SendCallBackToServerWhenMessageOpened) co_await SendCallBackToServerWhenMessageOpened();
    const TaskHandle entered = room->Enter();
    const QString voices = Him::Of(room->BoyfriendId()).VoiceSheet();
    if (auto *sounds = SoundManager::Instance(); sounds && !voices.isEmpty())
        co_await sounds->PreloadCueSheetsForScreenCoroutine({{voices, Enums::SoundType::Voice}}, this);
    co_await Ended(pictures);
    co_await HerPicture::Load();
    SetBFIcon();
    co_await Ended(entered);
    co_await ScreenBase::OnConnect(option);
}

void ChatScreenMain::OnShow()
{
    ScreenBase::OnShow();
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    emit room->Messages()->newestWanted(false);
    Start([this] { return FollowHisDay(); });
}

void ChatScreenMain::OnDestroy()
{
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
    while (true) {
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
    room->Start([this]() -> Task {
        const Ref<UIBase> connecting = ShowMessage(this, u"通信中"_s);
        const bool ok = co_await room->Refresh();
        if (connecting) connecting->Destroy();
        if (!ok) ShowMessage(this, u"通信エラー"_s);
    });
}

void ChatScreenMain::TapInput()
{
    SoundUtil::PlaySe(SeType::Select);
    if (room->Limit()->CanSend())
        emit inputWanted();
    else
        Start([this] { return TellSendingLimit(); });
}

void ChatScreenMain::TapSend(const QString &text)
{
    if (tooLong || room->Sending()) return;
    if (!room->Limit()->CanSend()) {
        SoundUtil::PlaySe(SeType::Select);
        Start([this] { return TellSendingLimit(); });
        return;
    }
    SoundUtil::PlaySe(SeType::Send);
    if (!text.isEmpty()) room->SendText(text);
}

QString ChatScreenMain::EndEdit(const QString &text)
{
    if (!IsShowingScreen()) return text; // she is leaving: it waits for her as it is
    const QString kept = ChatInputFieldEmoji::Limited(text);
    if (kept != text) tooLong = ShowMessage(this, TextHolder::ChatInputCharacerLimitDialogText);
    return kept;
}

QString ChatScreenMain::Excess(const QString &text) const
{
    using namespace ChatInputFieldEmoji;
    if (Limited(text).size() == text.size()) return {};
    const int count = Count(text);
    return count > LimitNum ? u"%1/%2"_s.arg(count).arg(LimitNum) : TextHolder::ChatTooLongText;
}

QString ChatScreenMain::OpensIn(const QString &next) const
{
    return next.isEmpty() ? TextHolder::ChatClosedText : QString(TextHolder::ChatOpensInText).replace(u"{0}"_s, next);
}

Task ChatScreenMain::TellSendingLimit()
{
    const auto *limit = room->Limit();
    if (co_await room->AskCanSend()) {
        emit inputWanted();
        co_return;
    }
    if (!limit->IsKnown()) co_return; // she has been told why
    QString text = u"現在、メッセージを送れません。"_s;
    if (const int left = limit->NextRecoverySeconds(); left > 0 && limit->RecoverySeconds() > 0)
        text += u"\n\n"_s + Etc::FillTextByKey(u"5-1-1ChatCoolDownLeftSeconds-text"_s, u"クールダウンタイム残り：{0:00}分{1:00}秒"_s)
                                .replace(u"{0:00}"_s, QString::number(left / 60).rightJustified(2, u'0'))
                                .replace(u"{1:00}"_s, QString::number(left % 60).rightJustified(2, u'0'));
    ShowMessage(this, text);
}

void ChatScreenMain::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SeType::Select);
    BackToChatSelectBoyScreen();
}

void ChatScreenMain::BackToChatSelectBoyScreen()
{
    if (PlayerDataManager::Instance()->IsUnlockMultiBoyfriend())
        Go(ScreenAddress::ChatSelectBoyScreenAddress, NewOption<ChatSelectBoyDisplayOption>(this));
    else
        Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
}

void ChatScreenMain::Go(const QString &address, DisplayOption option)
{
    if (room->HasLeft()) return;
    room->Leave();
    ChatRoom::ConnectMissionProgressVuro();
    const auto stay = [self = Ref(this)] {
        if (self) self->room->Return();
    };
    if (!Doors::Go(address, std::move(option), {}, stay)) stay();
}

void ChatScreenMain::OnConnectionTimedOut(DoneTask doneTask)
{
    room->Leave();
    doneTask();
}
} // namespace Drov

#include "moc_ChatScreenMain.cpp"
