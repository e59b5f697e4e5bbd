// What lies around the talk: the drawers, the way to more messages, and the doors out of the room.
#include "chat/ChatCooldownDialog.h"
#include "chat/ChatScreenMain.h"
#include "chat/ListMenu.h"
#include "common/GlobalVariables.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Boyfriend.h"
#include "records/endpoints/Chat.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"
#include "shell/tutorial/TutorialScreen.h"

namespace Drov {
using namespace Qt::StringLiterals;

bool ChatScreenMain::DebugTools() { return GlobalVariables::ShowDebugTools; }
bool ChatScreenMain::OffersRecovery() { return ChatCooldownDialog::OffersLove(); }

// ---- how much she can send

void ChatScreenMain::WhenSheCanSend(std::function<void()> action)
{
    // With messages left the action runs at once, within this call. Otherwise it runs later from a
    // task, or not at all, so callers must not count on it having run when this returns.
    if (room->Limit()->CanSend()) return action();
    Start([this, action = std::move(action)]() -> Task {
        if (co_await room->AskCanSend())
            action();
        else if (room->Limit()->IsKnown()) // otherwise she has been told why
            ShowCooldown();
    });
}

void ChatScreenMain::ShowCooldown()
{
    // One dialog at a time: further taps while it is up do nothing.
    if (ChatCooldownDialog::Instance()) return;
    const bool offers = ChatCooldownDialog::OffersAds() || ChatCooldownDialog::OffersLove();
    // The dialog opens when there is a way to more messages and the limit has a maximum above 0.
    // Otherwise, or if it cannot be opened, a plain message tells her.
    auto *dialog = offers && room->Limit()->MaxValue() > 0 ? ChatDialog::Open<ChatCooldownDialog>(this) : nullptr;
    if (dialog)
        dialog->Init(room->Limit());
    else
        ShowMessage(this, TextHolder::ChatLimitText);
}

void ChatScreenMain::TapRecovery()
{
    // The function captures nothing, so the purchase does not depend on this screen still being
    // there.
    Deal::Begin([]() -> Task { co_await ChatCooldownDialog::ExecCooldownReductionBillingFlow(); });
}

// ---- the drawers

void ChatScreenMain::TapStamps()
{
    WhenSheCanSend([this] { UpdateStampsList(0); });
}

void ChatScreenMain::UpdateStampsList(int group)
{
    // Stamps and presents share this handle, so while one drawer is loading a tap for either is
    // ignored.
    if (drawerOpens.Running()) return;
    drawerOpens = Start([this, group]() -> Task {
        Api::Endpoint<Api::StampListRequest> call;
        co_await call.Connect();
        // Menu and old drawer are closed after a good answer, so a failed call leaves everything
        // as it was.
        if (!call.Ok()) co_return;
        menu->CloseChatMenu();
        if (auto *old = ListMenu::Instance()) old->Destroy();
        if (auto *drawer = ChatDialog::Open<ListMenu>(this)) drawer->InitStamps(call.Response.data->stamp, group);
    });
}

void ChatScreenMain::ShowPresentMenu()
{
    if (drawerOpens.Running()) return;
    // Loads and replaces as for the stamps, but the sending limit is not asked here; OnShow tests
    // it before it calls this.
    drawerOpens = Start([this]() -> Task {
        Api::Endpoint<Api::BoyfriendPresentListRequest> call;
        co_await call.Connect();
        if (!call.Ok()) co_return;
        menu->CloseChatMenu();
        if (auto *old = ListMenu::Instance()) old->Destroy();
        if (auto *drawer = ChatDialog::Open<ListMenu>(this)) drawer->InitPresents(call.Response.data->boyfriend_presents);
    });
}

void ChatScreenMain::SendStamp(const QString &name, std::function<void()> sent)
{
    // `sent` runs when the stamp is handed over. It is not called if she cannot send or if another
    // message is on its way.
    WhenSheCanSend([this, name, sent = std::move(sent)] { room->SendStamp(name, sent); });
}

void ChatScreenMain::ShowDebug() { ScreenManager::Instance()->CreateCommonDialog(u"ChatDebugMode"_s, NewOption(this), CommonDialogParent); }

void ChatScreenMain::TellIllBoyEnd(std::function<void()> onFinished)
{
    Start([this, onFinished = std::move(onFinished)] {
        // The caller's function runs before the dialog opens, so its own state is settled when she
        // reads that the mood has ended.
        return connectIllBoyEndApi([this, onFinished] {
            onFinished();
            showIllBoyEffectEndDialog(CommonDialogParent);
        });
    });
}

// ---- the doors

void ChatScreenMain::OnAndroidBackButtonPressed()
{
    // A running tutorial takes the button for itself: even without an overlay the press ends here
    // and does not leave the room.
    if (tutorial->IsRunning()) {
        if (auto *overlay = TutorialScreen::Instance()) overlay->OnAndroidBackButtonPressed();
        return;
    }
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    // An open menu is closed first; it takes a second press to leave.
    if (menu->IsOpen()) return menu->CloseChatMenu();
    BackToChatSelectBoyScreen();
}

void ChatScreenMain::BackToChatSelectBoyScreen()
{
    // With several of them unlocked she goes back to the choice, otherwise home.
    if (PlayerDataManager::Instance()->IsUnlockMultiBoyfriend())
        Go(ScreenAddress::ChatSelectBoyScreenAddress, NewOption(this));
    else
        Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
}

void ChatScreenMain::ShowPetCameraScreen()
{
    auto option = NewOption<PetCameraDisplayOption>(this);
    option->showFromMain = false;
    option->SampleSTR = u"from chat"_s;
    option->goFromScreen = u"chat"_s;
    Go(ScreenAddress::PetCameraScreenAddress, option);
}

void ChatScreenMain::GoToARCameraScreen() { Go(ScreenAddress::ARCameraScreenAddress, NewOption(this)); }

void ChatScreenMain::GoToShopScreen(StoreMenuSelection page, const QString &storeNote)
{
    auto option = NewOption<StoreDisplayOptions>(this);
    option->ForceMenuSelection = page;
    option->Note = storeNote;
    Go(ScreenAddress::StoreBoxScreenAddress, option);
}

void ChatScreenMain::Go(const QString &address, DisplayOption option)
{
    // A second door tapped while the first is opening does nothing.
    if (room->HasLeft()) return;
    // The room is saved and closed before the next screen is asked for. The report that follows
    // runs outside the room and is not cut off by it.
    room->Leave();
    ChatRoom::ConnectMissionProgressVuro();
    // Doors may call this later, when the screen is already gone, so it holds a Ref and tests it.
    const auto stay = [self = Ref(this)] {
        if (self) self->room->Return();
    };
    // A refusal at once also brings her back. Should `stay` run twice, the second does nothing,
    // since Return acts just on a room that was left.
    if (!Doors::Go(address, std::move(option), {}, stay)) stay();
}
} // namespace Drov
