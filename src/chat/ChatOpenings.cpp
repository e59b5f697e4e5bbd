/*
 * Handles taps on voices, calls and gifts in the chat list. The constructor ties the list's
 * signals to one method each, and each looks the row up by key and ignores it if it is missing or
 * already opened. A voice is marked opened after playback, a call once its dialog is up, a gift
 * once the server has agreed or says it was opened before. Room, list and sound manager meet in
 * the key that is set as playing: clearing it ends the wait in PlayVoice.
 */
#include "chat/ChatOpenings.h"

#include "chat/ChatCall.h"
#include "chat/ChatGiftDialog.h"
#include "chat/ChatRoom.h"
#include "common/Him.h"
#include "net/Endpoint.h"
#include "records/endpoints/Chat.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundManager.h"
#include "shell/status/Purse.h"

namespace Drov {
using namespace Qt::StringLiterals;

static void MarkOpened(ChatMsg &row) { row.isRead = true; }

ChatOpenings::ChatOpenings(ScreenBase *s, ChatRoom *r) : Manager(s), screen(s), room(r)
{
    auto *rows = room->Messages();
    connect(rows, &ChatMessageListLoad::voiceTapped, this, &ChatOpenings::SetVoiceRead);
    connect(rows, &ChatMessageListLoad::callTapped, this, &ChatOpenings::ShowVideoCallCanvas);
    connect(rows, &ChatMessageListLoad::giftTapped, this, &ChatOpenings::connectChatGiftApi);
    if (auto *sounds = SoundManager::Instance())
        sounds->OnStopPlaying.Add(this, [rows](const QString &, const QString &cue, Enums::SoundType) {
            if (cue == callCueName) rows->SetPlaying({});
        });
}

void ChatOpenings::SetVoiceRead(const QString &key)
{
    const auto message = room->Find(key);
    // isRead is set only after playback, so `asked` has to hold off further taps until then. It is
    // cleared at the end in either case, and a voice that could not be played may be tapped again.
    if (!message || message->isRead || asked.contains(key)) return;
    asked.insert(key);
    Start([this, message = *message]() -> Task {
        co_await PlayVoice(message);
        asked.remove(message.Key());
    });
}

Task ChatOpenings::PlayVoice(ChatMsg message)
{
    const QString sheet = Him::Of(room->BoyfriendId()).VoiceSheet();
    auto *sounds = SoundManager::Instance();
    const auto isThere = [&] { return sounds && sounds->GetCueNames(sheet).contains(message.mSrtMsg); };
    // It can be heard once, so it must not be used up in silence.
    if (sounds && !isThere()) co_await sounds->PreloadCueSheetsForScreenCoroutine({{sheet, Enums::SoundType::Voice}}, screen);
    if (!isThere()) {
        ShowMessage(screen, TextHolder::SilentText);
        co_return;
    }
    // The names still belong to the previous voice here, so this has to come before they are
    // overwritten.
    if (!callCueName.isEmpty()) sounds->Stop(callCueSheet, callCueName);
    callCueSheet = sheet;
    callCueName = message.mSrtMsg;
    sounds->Play(callCueSheet, callCueName, false, 1);
    // The wait below ends as soon as Playing() differs from this key, so the key must be set
    // first. The stop handler clears it, and another voice replaces it.
    room->Messages()->SetPlaying(message.Key());
    // It counts as heard when it has ended. Whoever leaves before that hears it next time.
    co_await Until([rows = room->Messages(), key = message.Key()] { return rows->Playing() != key; });
    room->Change(message.Key(), MarkOpened);
    // Runs on the ApiManager with copies of both ids, so the report needs neither this object nor
    // the room. The row is marked before the answer and stays so if the call fails.
    Api::ApiManager::Instance()->Start([him = room->BoyfriendId(), id = message.mid]() -> Task {
        Api::Endpoint<Api::ChatVoicePlayedRequest> report;
        report.Quiet = true;
        report.Request.mst_boyfriend_id = him;
        report.Request.message_id = id;
        co_await report.Connect();
    });
}

void ChatOpenings::ShowVideoCallCanvas(const QString &key)
{
    const auto message = room->Find(key);
    if (!message || message->isRead || ChatCall::Instance()) return;
    auto *call = ChatDialog::Open<ChatCall>(screen);
    // Leaving before the mark is set keeps the call open to another tap if no dialog could be
    // opened.
    if (!call) return;
    call->ShowVideoCallCanvas(*message);
    room->Change(key, MarkOpened);
}

void ChatOpenings::connectChatGiftApi(const QString &key)
{
    const auto message = room->Find(key);
    if (!message || message->isRead) return;
    // Screen and room may go while the server is asked. Both are therefore held as Ref and tested
    // after a wait, even between AskIsRead and the change that follows it.
    Deal::Begin([key, message = *message, him = room->BoyfriendId(), host = Ref(screen), here = Ref(room)]() -> Task {
        Api::Endpoint<Api::ChatGiftRequest> call;
        call.Request.mst_boyfriend_id = him;
        call.Request.message_id = message.mid;
        co_await call.Connect();
        if (!call.Ok()) {
            // One that was opened already would offer itself for ever.
            if (!call.ResponseStatus.ReturnsToTitle && here && co_await here->AskIsRead(message) && here) here->Change(key, MarkOpened);
            co_return;
        }
        if (here) here->Change(key, MarkOpened);
        // The gift is already marked by now, so an empty list or a closed screen only costs the
        // dialog.
        auto *dialog = host && !call.Response.data->items.empty() ? ChatDialog::Open<ChatGiftDialog>(host.Get()) : nullptr;
        if (!dialog) co_return;
        dialog->Init(call.Response.data->items, [host](bool isPresentBox) {
            if (isPresentBox) Doors::Go(ScreenAddress::PresentBoxScreenAddress, NewOption(host.Get()));
        });
    });
}
} // namespace Drov

#include "moc_ChatOpenings.cpp"
