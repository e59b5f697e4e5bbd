#include "home/missions/MissionScreen.h"

#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/JapanTime.h"
#include "net/Endpoint.h"
#include "net/TimeManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
Task MissionScreen::OnConnect(DisplayOption option)
{
    co_await AtlasManagement::AtlasManager::Instance()->LoadGroups({GlobalVariables::StoreMerchandiseIconGroupName});
    co_await GetMissions(false);
    answered = true;
    ShowTab(Daily);
    co_await ScreenBase::OnConnect(option);
}

Task MissionScreen::GetMissions(bool again)
{
    Api::Endpoint<Api::MissionListRequest> call;
    call.Quiet = again;
    co_await call.Connect();
    if (!call.Ok()) co_return;
    reply = std::move(call.Response.data);
    badges[Daily] = reply->daily_mission_newbadge_count;
    badges[Event] = reply->event_mission_newbadge_count;
    emit badgesChanged();
    if (again) ShowTab(tab);
}

void MissionScreen::OnShow()
{
    // She may come back on another day, which has missions of its own.
    AppEvents::Get().Resumed.Add(this, [this] { Start([this] { return GetMissions(true); }); });
    ScreenManager::Instance()->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    entered = true;
}

void MissionScreen::ShowTab(int category)
{
    const auto &master = MasterDataDeserializer::Instance();
    const bool event = category == Event;
    tab = category;
    std::vector<MissionRules::Mission> missions;
    if (reply) missions = event ? MissionRules::Event(master, reply->tbl_mission_event) : MissionRules::Daily(master, reply->tbl_mission);
    const auto end = !event  ? std::optional(MissionRules::DailyEnd(TimeManager::Unixtime()))
                     : reply ? MissionRules::EventEnd(master, reply->tbl_mission_event)
                             : std::nullopt;
    const bool thisYear = end && end->date().year() == JapanTime::Date(TimeManager::Unixtime()).year();
    period = end ? end->toString(thisYear ? u"M月d日 H:mm"_s : u"yyyy年M月d日 H:mm"_s) : QString();

    QList<RowModel::Row> now;
    for (const auto &mission : missions) {
        const auto transition = getTransitionType(mission.detail->mission_type);
        now << RowModel::Row{u"%1 %2"_s.arg(category).arg(now.size()),
                             {{u"icon"_s, u"2DStoreMerchandiseIcons/"_s + ItemRules::RewardIcon(master, mission.reward->id)},
                              {u"title"_s, mission.detail->mission_title},
                              {u"text"_s, mission.detail->mission_detail},
                              {u"progress"_s, mission.Progress()},
                              {u"count"_s, mission.ProgressText()},
                              {u"achieved"_s, mission.isAchieved},
                              {u"received"_s, mission.isReceived},
                              {u"notice"_s, transition == MissionTransitionType::Notice},
                              {u"transition"_s, int(transition)}}};
    }
    rows.Assign(now);
    emit tabChanged();

    if (badges[category]) // seen
        Start([this, category]() -> Task {
            co_await Until([this] { return entered; });
            co_await Seconds(1);
            badges[category] = 0;
            emit badgesChanged();
        });
}

QString MissionScreen::EmptyText() const
{
    if (!answered) return {};
    return reply ? TextHolder::Blank : TextHolder::Unread;
}

void MissionScreen::Back() { Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this)); }

void MissionScreen::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    Back();
}
} // namespace Drov

#include "moc_MissionScreen.cpp"
