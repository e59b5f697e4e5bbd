/*
 * Registers the device for push messages, turns incoming ones into local notes, and finds out who
 * wrote a message she opened. PreInitNotification loads what the server last accepted and attaches
 * the push handlers; InitNotification then takes the cached token and sends it if it differs.
 * OnMessage either queues an opened message for the redirect or shows a note that carries its
 * destination as text. SendCallBackToServerWhenMessageOpened asks the server for the writer and
 * switches to him. Work that waits for the server checks the account again where it could have
 * changed.
 */
#include "shell/notifications/NotificationManager.h"

#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "common/TextByKey.h"
#include "engine/core/AppEvents.h"
#include "engine/services/Device.h"
#include "engine/storage/ProtectedStore.h"
#include "engine/storage/SaveStore.h"
#include "masterdata/MasterDataDeserializer.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Home.h"
#include "shell/status/HisDay.h"
#include "shell/switching/Switching.h"
#include "shell/transitions/Transitions.h"

using namespace Qt::StringLiterals;

namespace Drov {
static const TextByKey GameNameText{u"Common-GameName-text"};
static const TextByKey MessageText{u"5-1-1PushMessage-text"};

// ---- the token

void NotificationManager::PreInitNotification(const std::function<void()> &onNotificationInited)
{
    // The saved settings are read anew on each call, but the handlers, channel and subscriptions
    // are set up only on the first, and only then is the callback called.
    savedPushNotificationSettings = {};
    FromJson(ProtectedStore::Get().Load(NotificationSettingSaveKey), savedPushNotificationSettings);
    CurrentPushNotificationSettings = {};
    if (std::exchange(preInitCalled, true)) return;
    PreInitAndroid();
    if (onNotificationInited) onNotificationInited();
}

void NotificationManager::PreInitAndroid()
{
    PlayerDataManager::Instance()->OnUserRejected.Add(this, [this] { ClearSavedToken(); });
    auto &device = Device::Get();
    device.Notifications->AddChannel({.Id = GlobalVariables::AndroidNotificationChId,
                                      .Name = u"Tavimore Default"_s,
                                      .Description = u"Msg from a boyfriend or from the dev team"_s,
                                      .Importance = 4,
                                      .Lights = true});
    // Attached before Start, so a token or message that arrives while the service starts finds its
    // handler. The token is also cached, because InitNotification reads it from the store and not
    // from the service.
    device.Push->Token.Changed.Add(this, [](const QString &token) {
        if (token.isEmpty()) return;
        CurrentPushNotificationSettings.token = token;
        CurrentPushNotificationSettings.pushNotificationEnabled = true;
        ProtectedStore::Get().Save(CachedAndroidTokenSaveKey, token.toUtf8());
    });
    device.Push->OnMessage.Add(this, [this](const PushService::Message &message) { OnMessage(message); });
    device.Push->Start();
    Subscribe(u"all"_s, u"NotificationManagerSubbedAll"_s);
    Subscribe(u"test"_s, u"NotificationManagerSubbedTest"_s);
    device.Permissions->Ask(Permission::Notifications, [](Outcome) {});
}

// What failed is tried again at the next start.
void NotificationManager::Subscribe(const QString &topic, const QString &saveKey)
{
    if (SaveStore::Get().Load(saveKey, false)) return;
    Device::Get().Push->Subscribe(topic, [saveKey](Outcome outcome) {
        if (outcome == Outcome::Done) SaveStore::Get().Save(saveKey, true);
    });
}

void NotificationManager::InitNotification()
{
    const QString token = QString::fromUtf8(ProtectedStore::Get().Load(CachedAndroidTokenSaveKey));
    // Without a token there is nothing to register, yet the event is still raised, so those who
    // wait for it can go on.
    if (token.isEmpty()) return OnNotificationInited();
    CurrentPushNotificationSettings.token = token;
    CurrentPushNotificationSettings.pushNotificationEnabled = true;
    Start([this] { return UpdatePushNotificationSettingIfRequired(); });
}

Task NotificationManager::UpdatePushNotificationSettingIfRequired()
{
    auto &current = CurrentPushNotificationSettings;
    if (current.pushNotificationEnabled && current.token != savedPushNotificationSettings.token) {
        Api::Endpoint<Api::UserDevicetokenRequest> call;
        call.Request.device_token = current.token;
        co_await call.Connect();
        // The token is recorded as saved only once the server has confirmed it. After a failure
        // the two still differ, and the next InitNotification sends it again.
        if (call.Ok() && call.Response.data->is_save_success) {
            savedPushNotificationSettings = current;
            ProtectedStore::Get().Save(NotificationSettingSaveKey, ToJson(current));
        }
    } else {
        current = savedPushNotificationSettings;
    }
    OnNotificationInited();
}

// Leaves the cached device token in place: compared with the now empty saved one it counts as new,
// so InitNotification registers it for the next account. Pending redirects and the opened message
// are dropped too, as they belong to the account before.
void NotificationManager::ClearSavedToken()
{
    ProtectedStore::Get().Delete(NotificationSettingSaveKey);
    savedPushNotificationSettings = {};
    redirectFromFirstLoadingScreenToChat = redirectToChatAfterLastScreenIsLoaded = false;
    ForgetRedirect();
    pendingOpenChatId.clear();
    writer = 0;
}

// ---- messages

QString NotificationManager::LeadsTo(const PushService::Message &message)
{
    const QString id = message.Data.value(u"message_id"_s);
    return id.isEmpty() ? u"home:none"_s : u"message_id:"_s + id;
}

void NotificationManager::OnMessage(const PushService::Message &message)
{
    const bool hisMessage = message.Data.contains(u"message_id"_s);
    const QString leads = LeadsTo(message);
    // The message is matched to a boyfriend by its title alone, so a title that is not exactly his
    // name records nothing.
    if (hisMessage && !message.Opened) // his name stands above it
        for (const auto &him : MasterDataDeserializer::Instance().mst_boyfriends)
            if (message.Title == him.name) HisDay::HasWritten(him.id, TimeManager::UnixTimeMilliSeconds());
    // An opened message needs no note and waits in the queue. One that has its own title and text
    // keeps them; one of his without them gets the game's name and a general text.
    if (message.Opened) {
        relayChatNotificationCheckQueue << leads;
    } else if (message.Shown) {
        ForwardNotificationToLocalCh(message.Title, message.Text, leads, message.Icon);
    } else if (hisMessage) {
        ForwardNotificationToLocalCh(GameNameText, MessageText, leads, {});
    } else {
        const QString text = message.Data.value(u"default"_s);
        ForwardNotificationToLocalCh(GameNameText, u"push通知になっていない！"_s + (text.isEmpty() ? text : u' ' + text), leads, {});
    }
}

// The system shows nothing of what reaches a game that is open; so the game shows it itself.
void NotificationManager::ForwardNotificationToLocalCh(const QString &title, const QString &message, const QString &intentData,
                                                       const QString &icon)
{
    // The note is left out only if all of this holds: it leads to a message, the chat is loaded,
    // the game is not paused and the title names the selected boyfriend. A message from another
    // one is still shown.
    const bool isHis = intentData.startsWith(u"message_id:"_s);
    // On its way when she came to read it.
    if (isHis && chatScreenLoaded && !AppEvents::Get().IsPaused() && title == Him::Selected().Name()) return;
    const int id = Device::Get().Notifications->Send({.Channel = GlobalVariables::AndroidNotificationChId,
                                                      .Title = title,
                                                      .Text = message,
                                                      .Icon = icon,
                                                      .Data = intentData,
                                                      .At = FrameLoop::Get().WallClock().addSecs(1)});
    // The id is kept under the title, so RemoveReadNotes can take back all notes of one writer; a
    // name may hold several.
    if (isHis) notesByWriter.insert(title, id);
}

// What stands in the chat before her needs no note that covers it.
void NotificationManager::RemoveReadNotes()
{
    const QString writer = Him::Selected().Name();
    for (const int id : notesByWriter.values(writer)) Device::Get().Notifications->Remove(id);
    notesByWriter.remove(writer);
}

TaskOf<int> NotificationManager::WriterOfOpened()
{
    // Taken out before the request, so one opened message is asked about once, even if the call
    // fails.
    const QString id = std::exchange(pendingOpenChatId, {});
    if (id.isEmpty() || id.contains(u"dummy"_s)) co_return 0;
    const int account = Api::ApiManager::Instance()->Account;
    Api::Endpoint<Api::PushUnsealedRequest> call;
    call.Request.message_id = id;
    co_await call.Connect();
    // If the account changed during the request, the answer is about the former one and is
    // dropped.
    if (!call.Ok() || account != Api::ApiManager::Instance()->Account) co_return 0;
    const auto &boyfriend = call.Response.data->boyfriend;
    co_return boyfriend ? boyfriend->mst_boyfriend_id : 0;
}

// A writer left by an earlier pass is used first and spares the request. With writer 2 and
// boyfriend 1 selected, either the chat is torn down and loaded again or the switch is made
// directly; with 0, or with the one already selected, only the redirect is forgotten.
Task NotificationManager::SendCallBackToServerWhenMessageOpened(bool transitionScreenWhenSwitchBoyfriend)
{
    int him = std::exchange(writer, 0);
    if (!him) him = co_await WriterOfOpened();
    const bool other = him && him != PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    if (other && transitionScreenWhenSwitchBoyfriend) {
        // She may have gone on in this room: what she pays for there is still for this one.
        co_await Until([] { return !IsPaying(); });
        // He is put back into writer because the message id is already spent: the next pass could
        // not ask the server for him again.
        Transitions::Instance()->FinalizeAllBeforeGoToChat([this, him] { writer = him; });
    } else if (other) {
        co_await Switching::InTurn(him);
    }
    ForgetRedirect();
}
} // namespace Drov

#include "moc_NotificationManager.cpp"
