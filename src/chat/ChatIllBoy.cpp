/*
 * Lets her switch the mood on or off, offers the shop when no effect is held, and notices when the
 * effect runs out. The state itself lives in PlayerDataManager; the getters read it anew, and
 * changed is emitted when one of the two flags moves. OnUpdate watches for the end, and
 * isConnectingIllBoyEnd keeps it from reporting the same end again in the next frame.
 */
#include "chat/ChatIllBoy.h"

#include "chat/ChatCall.h"
#include "chat/ChatScreenMain.h"
#include "chat/ChatStampShop.h"
#include "engine/core/FrameLoop.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Boyfriend.h"
#include "shell/dialogs/Ask.h"
#include "shell/pictures/PictureCropper.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenCalls.h"
#include "shell/sound/SoundUtil.h"

namespace Drov {
using namespace Qt::StringLiterals;

// The end of the effect by the device's clock, in the place and the form that the text gives.
static QString WithEnd(QString text)
{
    // With {0:HH:mm} at the start, from is 0 and to is 8, so mid(3, 5) yields HH:mm as the format
    // and nine characters are replaced. A text without the placeholder comes back as it is.
    const qsizetype from = text.indexOf("{0:"_L1), to = text.indexOf(u'}', from);
    if (from < 0 || to < 0) return text;
    const qint64 end = PlayerDataManager::Instance()->MainIllBoyModel().ExpireAt;
    const QDateTime time = QDateTime::fromSecsSinceEpoch(end, FrameLoop::Get().Zone());
    return text.replace(from, to + 1 - from, time.toString(text.mid(from + 3, to - from - 3)));
}

ChatIllBoy::ChatIllBoy(ChatScreenMain *s) : Manager(s), screen(s)
{
    auto *player = PlayerDataManager::Instance();
    const auto tell = [this](bool) { emit changed(); };
    player->IsInEffectIllBoy.Subscribe(this, tell);
    player->IsOnIllBoy.Subscribe(this, tell);
    SetUpdating(true);
}

bool ChatIllBoy::Held() { return PlayerDataManager::Instance()->IsInEffectIllBoy.Get(); }
bool ChatIllBoy::Active() { return Held() && PlayerDataManager::Instance()->IsOnIllBoy.Get(); }
QString ChatIllBoy::Label() { return PlayerDataManager::Instance()->IsOnIllBoy.Get() ? TextHolder::OffText : TextHolder::OnText; }

void ChatIllBoy::TapOnOff()
{
    if (Held()) {
        Deal::Begin([self = Ref(this), on = !PlayerDataManager::Instance()->IsOnIllBoy.Get()] { return self->Switch(on); });
        return;
    }
    Start([this]() -> Task {
        if (co_await Ask(screen, {.Text = TextHolder::StoreText, .Figure = u"yami"_s})) screen->GoToShopScreen(StoreMenuSelection::IllBoy);
    });
}

Task ChatIllBoy::Switch(bool on)
{
    // Taken before the awaits below, so that the message at the end does not rely on the raw
    // screen pointer.
    const Ref host(screen);
    if (!co_await Ask(screen, {.Text = on ? TextHolder::ModeOnText : TextHolder::ModeOffText}, &illBoyOnOffDialog)) co_return;
    Api::Endpoint<Api::YamimodeSwitchRequest> call;
    call.Request.is_yami_mode = on;
    co_await call.Connect();
    if (!call.Ok() || !call.Response.data->boyfriend) co_return;
    // Chosen by the player's state after the reply, not by what was asked for, so the text tells
    // what holds now.
    ShowMessage(host.Get(),
                {.Text = WithEnd(PlayerDataManager::Instance()->IsOnIllBoy.Get() ? TextHolder::AfterOnText : TextHolder::AfterOffText),
                 .Figure = u"him"_s});
}

void ChatIllBoy::showIllBoyEndTimeDialog()
{
    if (!Held()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    ShowMessage(screen, WithEnd(TextHolder::EndTimeText));
}

void ChatIllBoy::OnUpdate()
{
    if (isConnectingIllBoyEnd || !screen->IsShowingScreen() || !ScreenCalls::Use()->IsIllBoyExpired()) return;
    // These put the end off rather than lose it: the flag is not set yet, so a later frame tries
    // again once they are closed.
    if (ChatCall::Instance() || PictureCropper::Instance() || ChatStampShop::Instance()) return;
    isConnectingIllBoyEnd = true; // and stays so if the server does not agree
    screen->TellIllBoyEnd([this] {
        if (illBoyOnOffDialog) illBoyOnOffDialog->Destroy();
        isConnectingIllBoyEnd = ScreenCalls::Use()->IsIllBoyExpired(); // asked in every frame otherwise
    });
}
} // namespace Drov

#include "moc_ChatIllBoy.cpp"
