#include "chat/ChatCall.h"

#include "chat/ChatRoom.h"
#include "common/Him.h"
#include "engine/core/FrameLoop.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Chat.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/sound/SoundUtil.h"

namespace Drov {
using namespace Qt::StringLiterals;

QString ChatCall::Name() { return Him::Selected().FullName(); }
QString ChatCall::Icon() { return Him::Selected().Icon(PlayerDataManager::Instance()->MainIllBoyModel().IsInEffectModeOn()); }

void ChatCall::ShowVideoCallCanvas(const ChatMsg &message)
{
    call = message;
    him = Him::Selected().Id;
    ringing = Start([this] { return Ring(); });
}

Task ChatCall::Ring()
{
    SetMusic(false);
    SoundUtil::PlayLoopSe(SoundUtil::SeType::Call, [self = Ref(this)] { return !self || self->answered || self->over; });
    for (int second = 0; second < RingSeconds; ++second) co_await RealSeconds(1);
    ReceiveCallMessage(0);
    OnEndVideoCall();
}

void ChatCall::ShowVideoCall()
{
    if (answered || over) return;
    ringing.Stop();
    answered = true;
    emit answeredChanged();
    Start([this] { return Talk(); });
}

Task ChatCall::Talk()
{
    const TextAsset film = co_await AtlasManagement::AASManager::Instance()->LoadAssetCoroutine<TextAsset>(
        u"MVPhoneCalls"_s, call.mSrtMsg + u"_h.mvq.bytes"_s);
    if (over) co_return;
    playMoviePanel->SetActive(true);
    playMoviePanel->PlayMovie(film.Bytes(), [this] { OnEndVideoCall(); }, false, PlayerDataManager::VoiceVolQmw());
    co_await Until([this] { return playMoviePanel->MoviePlayTime() > 0; });
    seen = true;
    co_await Until([this] { return playMoviePanel->MoviePlayTime() >= 1000; });
    ReceiveCallMessage(int(playMoviePanel->MoviePlayTime() / 1000));
}

void ChatCall::Close()
{
    const bool isOver = std::exchange(over, true); // its end is no fault of the line
    if (answered && playMoviePanel->Active()) playMoviePanel->StopMovie();
    if (!isOver) End();
}

void ChatCall::OnEndVideoCall()
{
    if (std::exchange(over, true)) return;
    if (answered && !seen) ShowMessage(nullptr, TextHolder::BrokenText);
    End();
}

void ChatCall::End()
{
    if (seen) ReceiveCallMessage(1);
    // One that she took but never saw is not used up.
    if (auto *room = ChatRoom::Instance(); room && answered && !seen) room->Change(call.Key(), [](ChatMsg &row) { row.isRead = false; });
    SetMusic(true);
    Hide();
}

// Nobody waits for it, and it goes on when the room is left.
void ChatCall::ReceiveCallMessage(int seconds)
{
    if (std::exchange(reported, true)) return;
    Api::ApiManager::Instance()->Start([him = him, id = call.mid, seconds]() -> Task {
        Api::Endpoint<Api::ChatCallReceiveRequest> report;
        report.Quiet = true;
        report.Request.mst_boyfriend_id = him;
        report.Request.message_id = id;
        report.Request.video_play_time = seconds;
        co_await report.Connect();
    });
}

void ChatCall::SetMusic(bool on)
{
    if (silenced != on) return;
    silenced = !on;
    if (auto *music = ScreenBGMPlayer::Instance()) on ? music->Resume() : music->Pause();
}

void ChatCall::OnDestroy()
{
    over = true;
    if (seen) ReceiveCallMessage(1);
    SetMusic(true);
    ChatDialog::OnDestroy();
}
} // namespace Drov

#include "moc_ChatCall.cpp"
