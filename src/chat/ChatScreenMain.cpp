#include "chat/ChatScreenMain.h"
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Chat.h"
#include "shell/assets/AtlasManager.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/HerPicture.h"
#include "shell/status/HisDay.h"

#include <QGuiApplication>
#include <QInputMethod>

namespace Drov {
using namespace Qt::StringLiterals;

void ChatScreenMain::TextHolder::LoadText()
{
    Etc::FillTextByKey(u"5-1-1ChatNoConnection-text"_s, ChatNoConnectionText);
    Etc::FillTextByKey(u"5-1-1ChatInputCharacterLimitDialog-text"_s, ChatInputCharacerLimitDialogText);
}

ChatScreenMain::ChatScreenMain(QQuickItem *parent) : ScreenBase(parent), Instanced(this), chatStaminaModel(new ChatStaminaModel(this))
{
    // The rows outlive the store by a moment when the room is left.
    const auto page = [this](bool older) {
        if (store) store->Start([this, older] { return Page(older); });
    };
    connect(&messages, &ChatMessageListLoad::wantToSeeOldMsg, this, [page] { page(true); });
    connect(&messages, &ChatMessageListLoad::wantToSeeNewMsg, this, [page] { page(false); });
    connect(&messages, &ChatMessageListLoad::delayShown, this, [this](const QString &key) {
        if (store) store->DelayShown(key);
    });
}

Task ChatScreenMain::OnConnect(DisplayOption option)
{
    TextHolder::LoadText();
    ScreenManager::Instance()->UnloadPreviousScreen();
    ScreenManager::Instance()->DestroyAllFooters();
    const TaskHandle pictures = Start([]() -> Task {
        if (auto *atlases = AtlasManagement::AtlasManager::Instance())
            co_await atlases->LoadGroups({u"2DStamps"_s, u"2DBoyfriendIcons"_s, u"2DDefaultUserIcons"_s, u"2DStoreMerchandiseIcons"_s});
    });
    if (SendCallBackToServerWhenMessageOpened) co_await SendCallBackToServerWhenMessageOpened();
    OpenRoom();
    socket->Connect();
    if (auto *sounds = SoundManager::Instance()) {
        const QString sheet = u"sys_0%1.csq.bytes"_s.arg(boyfriendId);
        co_await sounds->PreloadCueSheetsForScreenCoroutine({{sheet, Enums::SoundType::Voice}}, this);
    }
    co_await Ended(pictures);
    co_await HerPicture::Load();
    SetBFIcon();
    co_await CheckRefresh();
    co_await store->CreateChat();
    co_await LoadSendingLimit();
    co_await ScreenBase::OnConnect(option);
}

void ChatScreenMain::OpenRoom()
{
    const auto &session = PlayerDataManager::CurrentSessionInfo;
    boyfriendId = session.selectedBoyfriendId;
    cache = ChatMessageCache(boyfriendId, session.userCode);
    typed = cache.Draft();
    emit draftChanged();
    messages.BoyfriendName = BoyfriendName();

    socket = new WebSocketChat(session.chatRoomId, boyfriendId);
    store = new ChatMessageDataSourceMgr(cache);
    store->AskHistory = [this](ChatMessageDataSourceMgr::HistoryCall &call) { return AskHistory(call); };
    store->SendMsg = [this](WebSocketChat::MsgData frame, std::function<void()> callback, std::function<void()> onCompleted) {
        socket->SendMsg(std::move(frame), std::move(callback), std::move(onCompleted));
    };
    store->SendAgain = [this](WebSocketChat::MsgData frame) { socket->SendAgain(std::move(frame)); };
    store->OnChanged.Add(this, [this] { messages.ReloadData(store->Messages()); });
    store->OnNewMessage.Add(this, [this] { emit messages.newestWanted(IsShowingScreen()); });
    store->OnSent.Add(this, [this] { store->Start([this] { return ConnectMissionProgressVuro(); }); });

    socket->OnOpened.Add(this, [this] { store->SocketOpened(); });
    socket->OnMessageReceived.Add(this, [this](const QString &frame) { store->GetAmorelMsg(frame); });
    socket->OnTakenOver.Add(this, [this] { OnTakenOver(); });
    // The sending limit follows what goes out, until the server tells its own count.
    socket->OnSendMessage.Add(
        this, [this](const QString &) { chatStaminaModel->Consume(PlayerDataManager::Instance()->GetCurrentSubscription()); });
    socket->OnChatCooldown.Add(this, [this](int sendableCount, int64_t lastRecoveryTime) {
        chatStaminaModel->Set(PlayerDataManager::Instance()->GetCurrentSubscription(), lastRecoveryTime, sendableCount);
        limitKnown = true;
    });
    FollowAppEvents();
}

Task ChatScreenMain::AskHistory(ChatMessageDataSourceMgr::HistoryCall &call)
{
    if (call.Past) {
        Api::Endpoint<Api::ChatPastRequest> past;
        past.Request.mst_boyfriend_id = boyfriendId;
        past.Request.created_at = call.Time;
        co_await past.Connect();
        if ((call.Ok = past.Ok())) call.Rows = past.Response.data->timeline_components;
    } else {
        Api::Endpoint<Api::ChatListRequest> list;
        list.Request.mst_boyfriend_id = boyfriendId;
        list.Request.recent_created_at = call.Time;
        co_await list.Connect();
        if ((call.Ok = list.Ok())) call.Rows = list.Response.data->timeline_components;
    }
}

Task ChatScreenMain::CheckRefresh()
{
    Api::Endpoint<Api::ChatRefreshCheckRequest> check;
    check.Request.requested_at = TimeManager::Unixtime();
    co_await check.Connect();
    if (check.Ok() && check.Response.data->is_refresh) store->ForgetCache();
}

Task ChatScreenMain::LoadSendingLimit()
{
    auto *player = PlayerDataManager::Instance();
    Api::Endpoint<Api::UserInfoRequest> info;
    co_await info.Connect();
    if (info.Ok()) {
        const auto &data = *info.Response.data;
        if (data.user) player->SetSubscription(data.user->subscribe_status);
        if (data.boyfriend) {
            chatStaminaModel->Set(player->GetCurrentSubscription(), data.boyfriend->recovery_last_datetime,
                                  data.boyfriend->chat_sendable_count);
            limitKnown = true;
        }
    }
    Api::Endpoint<Api::ChatInfoRequest> rooms;
    co_await rooms.Connect();
    if (!rooms.Ok()) co_return;
    constexpr int byAds = 1;
    Api::DefinitionChatCountRecovery used;
    for (const auto &entry : rooms.Response.data->chat_count_recovery_list)
        if (entry.mst_chat_count_recovery_id == byAds) {
            used = entry;
            break;
        }
    chatStaminaModel->SetRecoveryCount(used.recovery_count, used.last_reset_datetime);
}

void ChatScreenMain::OnShow()
{
    ScreenBase::OnShow();
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    emit messages.newestWanted(false);
    Start([this] { return FollowHisDay(); });
}

Task ChatScreenMain::FollowHisDay()
{
    while (true) {
        if (const QString now = HisDay::Of(boyfriendId, isIllBoy).now; now != doing) {
            doing = now;
            emit doingChanged();
        }
        co_await Seconds(1);
    }
}

Task ChatScreenMain::Page(bool older)
{
    if (messages.LoadingOlder()) co_return;
    messages.SetLoadingOlder(older);
    if (older)
        co_await store->WantToSeeOldMsg();
    else
        co_await store->WantToSeeNewMsg();
    messages.SetLoadingOlder(false);
}

void ChatScreenMain::TapRefresh()
{
    if (refreshing || !store) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    refreshing = true;
    emit refreshingChanged();
    store->Start([this]() -> Task {
        const Ref<UIBase> connecting = ShowMessage(u"通信中"_s);
        bool ok = false;
        co_await store->CreateChatWithNoBuffer(ok);
        if (connecting) connecting->Destroy();
        if (ok)
            emit messages.newestWanted(false);
        else
            ShowMessage(u"通信エラー"_s);
        co_await Seconds(2);
        refreshing = false;
        emit refreshingChanged();
    });
}

void ChatScreenMain::FollowAppEvents()
{
    auto &app = AppEvents::Get();
    app.Paused.Add(this, [this] {
        keyboardFocus |= QGuiApplication::inputMethod()->isVisible();
        SaveAll();
        socket->CloseWS();
        SetSending(false); // a text that still waited stays in the field
    });
    app.FocusLost.Add(this, [this] { keyboardFocus |= QGuiApplication::inputMethod()->isVisible(); });
    const auto back = [this] {
        if (leaving) return;
        socket->OpenWS();
        if (!std::exchange(keyboardFocus, false)) store->Start([s = store.Get()] { return s->ReNewChat(); });
    };
    app.FocusGained.Add(this, back);
    app.Resumed.Add(this, [this] {
        if (!leaving) socket->OpenWS();
    });
    app.Quitting.Add(this, [this] { SaveAll(); });
}

void ChatScreenMain::SaveAll()
{
    if (!store) return;
    store->SaveMessagesOnExit();
    cache.SaveDraft(typed);
}

void ChatScreenMain::OnConnectionTimedOut(DoneTask doneTask)
{
    leaving = true;
    if (socket) socket->CloseWS();
    doneTask();
}

void ChatScreenMain::OnScreenWillChangeToChat(DoneTask doneTask)
{
    SaveAll();
    OnConnectionTimedOut(std::move(doneTask));
}

void ChatScreenMain::OnDestroy()
{
    SaveAll();
    if (socket) {
        socket->CloseWS();
        socket->Destroy();
    }
    if (store) store->Destroy();
    ScreenBase::OnDestroy();
}
} // namespace Drov

#include "moc_ChatScreenMain.cpp"
