// What the player does in the room: write, and go back. And whose faces she sees.
#include "chat/ChatInputFieldEmoji.h"
#include "chat/ChatScreenMain.h"
#include "common/Etc.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Mission.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/transitions/Transitions.h"

namespace Drov {
using namespace Qt::StringLiterals;
using SoundUtil::SeType;

UIBase *ChatScreenMain::ShowMessage(const QString &text, std::function<void()> closed)
{
    // Builds the message dialog that the other methods here use. It returns as soon as the dialog
    // is created; what should follow the closing goes into `closed`.
    auto option = NewOption<CommonDialogUIType1::MessageDialogDisplayOption>(this);
    option->MessageTextStr = text;
    option->DestroyAfterClosed = option->AllowAndroidBackButton = true;
    option->OnCloseAction = [closed = std::move(closed)](auto, bool) {
        // Several callers pass no function, and calling an empty one would throw.
        if (closed) closed();
    };
    return ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option, CommonDialogParent);
}

void ChatScreenMain::OnTakenOver()
{
    leaving = true; // coming back to this window must not take the room away again
    // TapSend frees the field when its text is handed over. Here that is not waited for.
    SetSending(false);
    // The return to the title hangs on the closing of the dialog, so she can read it first.
    ShowMessage(TextHolder::ChatNoConnectionText, [] {
        if (auto *transitions = Transitions::Instance()) transitions->FinalizeAllBeforeReturnToTitle();
    });
}

void ChatScreenMain::SetSending(bool on)
{
    if (std::exchange(sending, on) != on) emit sendingChanged();
}

void ChatScreenMain::TapInput()
{
    SoundUtil::PlaySe(SeType::Select);
    // Decided from the count at hand, without a call. TellSendingLimit asks the server if that
    // count is not known yet.
    if (chatStaminaModel->CanSend())
        emit inputWanted();
    else
        TellSendingLimit();
}

void ChatScreenMain::TapSend(const QString &text)
{
    if (sending || !store) return;
    // The limit is tested before the empty text, so an empty tap still tells her that she cannot
    // send. With messages left, an empty tap plays the sound and nothing more.
    if (!chatStaminaModel->CanSend()) {
        SoundUtil::PlaySe(SeType::Select);
        TellSendingLimit();
        return;
    }
    SoundUtil::PlaySe(SeType::Send);
    if (text.isEmpty()) return;
    SetSending(true);
    cache.SaveDraft(text); // until it is handed over
    // Field and stored draft are emptied together, and `sending` is cleared before the signal goes
    // out.
    store->SendTextMsg(text, [this] {
        typed.clear();
        cache.SaveDraft({});
        SetSending(false);
        emit handedOver();
    });
}

QString ChatScreenMain::EndEdit(const QString &text)
{
    bool truncated = false;
    const QString kept = ChatInputFieldEmoji::Limited(text, ChatInputFieldEmoji::LimitNum, truncated);
    // The dialog is not waited for: the shortened text goes back to the field at once.
    if (truncated) ShowMessage(TextHolder::ChatInputCharacerLimitDialogText);
    return kept;
}

void ChatScreenMain::TellSendingLimit()
{
    store->Start([this]() -> Task {
        // A count that could not be loaded is no count of 0.
        if (!limitKnown) co_await LoadSendingLimit();
        // Still unknown after loading means that the call brought nothing, so no limit is claimed.
        if (!limitKnown) co_return;
        // Loading may have shown that she can send after all. Then she gets the field instead of
        // the message.
        if (chatStaminaModel->CanSend()) {
            emit inputWanted();
            co_return;
        }
        QString text = u"現在、VUROを送れない状態です。"_s;
        // The time is added just when there is some left and a recovery period exists. 125 seconds
        // give 02 minutes and 05 seconds: 125 / 60 is 2, the rest is 5, and both are padded to two
        // digits.
        if (const int left = chatStaminaModel->NextRecoverySeconds(); left > 0 && chatStaminaModel->RecoverySeconds() > 0)
            text += u"\n\n"_s + Etc::FillTextByKey(u"5-1-1ChatCoolDownLeftSeconds-text"_s, u"クールダウンタイム残り：{0:00}分{1:00}秒"_s)
                                    .replace(u"{0:00}"_s, QString::number(left / 60).rightJustified(2, u'0'))
                                    .replace(u"{1:00}"_s, QString::number(left % 60).rightJustified(2, u'0'));
        ShowMessage(text);
    });
}

Task ChatScreenMain::ConnectMissionProgressVuro()
{
    Api::Endpoint<Api::MissionProgressVuroRequest> report;
    co_await report.Connect();
}

void ChatScreenMain::BackToChatSelectBoyScreen()
{
    // The first tap sets `leaving`, so a second one while the screen is changing does nothing.
    if (!store || std::exchange(leaving, true)) return;
    SoundUtil::PlaySe(SeType::Select);
    ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    // Saved before the socket closes and before anything is awaited, so a slow call cannot delay
    // it.
    SaveAll();
    socket->CloseWS();
    SetSending(false);
    // The store lives as long as this screen, and goes on while the screen is hidden.
    store->Start([this]() -> Task {
        // The report is awaited before the next screen is asked for, and its result is not looked
        // at: a failure does not keep her here.
        co_await ConnectMissionProgressVuro();
        QString address = ScreenAddress::MainScreenAddress;
        DisplayOption option = NewOption<HomeDisplayOption>(this);
        if (PlayerDataManager::Instance()->IsUnlockMultiBoyfriend()) {
            address = ScreenAddress::ChatSelectBoyScreenAddress;
            option = NewOption<ChatSelectBoyDisplayOption>(this);
        }
        co_await ScreenManager::Instance()->ShowScreenAndWait(address, option);
        // Still here: the other screen could not be made.
        leaving = false;
        socket->OpenWS();
    });
}

void ChatScreenMain::SetBFIcon()
{
    auto *player = PlayerDataManager::Instance();
    const auto follow = [this, player](bool) {
        // Both values are read anew whichever of them changed, since the dark face needs both to
        // be true. The argument carries just one and is ignored.
        isIllBoy = player->IsInEffectIllBoy.Get() && player->IsOnIllBoy.Get();
        emit facesChanged();
    };
    player->IsInEffectIllBoy.Subscribe(this, follow);
    player->IsOnIllBoy.Subscribe(this, follow);
}

} // namespace Drov
