#include "home/debug/EtcDebugPanel.h"

#include "engine/core/Templates.h"
#include "masterdata/MasterDataDeserializer.h"
#include "net/Endpoint.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Boyfriend.h"
#include "records/endpoints/Home.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
static QString CanAnswer(int value) { return value == 1 ? u"可能"_s : value == 0 ? u"不能"_s : QString(); }

void EtcDebugPanel::Toggle()
{
    if (values.isEmpty()) {
        Start([this] { return Ask(); });
    } else {
        values.clear();
        emit changed();
    }
}

void EtcDebugPanel::OpenSoundTest()
{
    if (const auto *screen = qobject_cast<ScreenBase *>(parentItem()))
        ScreenManager::Instance()->AllTemplates().Create(u"SoundTestController"_s, screen->CommonDialogParent);
}

Task EtcDebugPanel::Ask()
{
    QString possessive, favor, cooldown, weather, status, chats;
    Api::Endpoint<Api::UserInfoRequest> info;
    co_await info.Connect();
    if (info.Ok()) {
        if (const auto &boyfriend = info.Response.data->boyfriend)
            cooldown = u"%1回, %2"_s.arg(boyfriend->chat_sendable_count).arg(boyfriend->recovery_last_datetime);
        chats = QString::number(info.Response.data->chat_count);

        Api::Endpoint<Api::HomeRequest> home;
        co_await home.Connect();
        if (home.Ok() && home.Response.data->boyfriend) {
            possessive = QString::number(home.Response.data->boyfriend->possessive_level);
            favor = QString::number(home.Response.data->boyfriend->favor_level);
        }

        Api::Endpoint<Api::BoyfriendWeatherRequest> sky;
        co_await sky.Connect();
        weather = !sky.Ok() ? u"取得失敗"_s : sky.Response.data->weather.isNull() ? u"NULL"_s : sky.Response.data->weather;

        Api::Endpoint<Api::BoyfriendScheduleRequest> day;
        day.Request.before_transition_type = u"chat"_s;
        co_await day.Connect();
        const auto *slot =
            day.Ok() ? MasterDataDeserializer::Instance().mst_boyfriend_schedules.Find(day.Response.data->mst_boyfriend_schedule_id)
                     : nullptr;
        if (slot) status = u'\n' + slot->schedule + u'\n' + CanAnswer(slot->is_incapacitated);
    }
    values = u"ルメナレベル : "_s + possessive + u"\n好感度 : "_s + favor + u"\n送信回数 : "_s + cooldown + u"\nゼフの部屋の天気 : "_s +
             weather + u"\nチャット中の彼氏の行動状態 : "_s + status + u"\n彼氏の累計チャット回数 : "_s + chats;
    emit changed();
}
} // namespace Drov

#include "moc_EtcDebugPanel.cpp"
