// The way to the list, and past it straight into an episode.
#include "masterdata/rules/JapanTime.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/StoryMaster.h"
#include "net/TimeManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/footer/FooterScreen.h"
#include "shell/screens/Doors.h"
#include "shell/transitions/Transitions.h"
#include "story/list/StoryScreen.h"

#include <QMetaEnum>

using namespace Qt::StringLiterals;

namespace Drov {
static int SelectedBoyfriend() { return PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId; }

// Picks the tab to open first. The shop can only pass a text, so its wish comes as the name of a
// StoryType in Token and overrides wish.StartTab.
StoryScreen::StoryType StoryScreen::StartTab(const StoryDisplayOption &wish) const
{
    StoryType tab = wish.StartTab;
    if (wish.CalledFromScreenType == ScreenTypes::Store) {
        bool known = false;
        // An unknown name makes keyToValue return -1, which is no tab, so known decides whether
        // the value may be used.
        const int named = QMetaEnum::fromType<StoryType>().keyToValue(wish.Token.toLatin1().constData(), &known);
        tab = known ? StoryType(named) : StoryType::Main;
    }
    if (tab == StoryType::Yami) return StoryType::Sub; // they stand among the others there
    // This relies on the order of the enum: only values strictly between Main and Yami pass, and
    // anything else becomes Main. A new type placed outside that range would never open as a start
    // tab.
    return tab > StoryType::Main && tab < StoryType::Yami ? tab : StoryType::Main;
}

Task StoryScreen::OnConnect(DisplayOption option)
{
    const auto *own = ExactOption<StoryDisplayOption>(option);
    // The copy lives in this coroutine's frame, so the reference given to AutoStart stays valid
    // through all its waits. An option of another type, or none, gives the default wishes.
    const StoryDisplayOption wish = own ? *own : StoryDisplayOption();
    ScreenManager::Instance()->Start([] { return ReadyPlayer(); });
    if (wish.AutoStoryStart) {
        // True means that a story or another screen has taken over, so the footer and the base
        // OnConnect must not run. After false, the list opens on the tab of the episode that was
        // sought.
        if (co_await AutoStart(wish)) co_return;
        StoryDisplayOption list;
        list.StartTab = wish.AutoStoryStart->Type;
        currentTab = StartTab(list);
    } else {
        currentTab = StartTab(wish);
        openedFromScreen = wish.CalledFromScreenType;
        finishReadingId = wish.FinishReadingId;
    }
    // AutoStart has already called ConnectToStory and set lost, so asking here again would repeat
    // the request.
    if (!wish.AutoStoryStart) lost = !co_await ConnectToStory();
    co_await FooterScreen::ShowFor(this);
    co_await ScreenBase::OnConnect(option);
}

// What she sees needs both, so they go out together. False: the server did not say how far she is.
TaskOf<bool> StoryScreen::ConnectToStory()
{
    Api::Endpoint<Api::StoryListRequest> call;
    // Send has to come before the first co_await; otherwise the story list would be requested only
    // after the tables had arrived.
    call.Send();
    co_await StoryMaster::ConnectToStoryMaster();
    co_await call.Connect();
    if (call.Ok()) {
        auto &data = *call.Response.data;
        // Gift and cross stories come as types of their own and are turned into sub-story records,
        // so that later code handles one type. The values are given by position, so their order
        // must follow the fields of that record.
        const auto copy = [](const auto &stories) {
            SubStories list;
            for (const auto &story : stories)
                list.push_back({story.mst_sub_story_id, story.is_purchase, story.is_read, story.is_unlock, story.is_nomal_period,
                                story.banner_file_path});
            return list;
        };
        mainStoryListData = std::move(data.main_stories);
        subStoryListData = std::move(data.sub_stories);
        giftStoryListData = copy(data.gift_stories);
        crossStoryListData = copy(data.cross_stories);
        PlayerDataManager::Instance()->SetCountNewStory(data.new_count);
    }
    // The tables are loaded even if the call failed. The state lists then keep what they held
    // before, and the false result tells the caller so.
    auto master = StoryMaster::Load();
    mstMainStoryListData = std::move(master.mst_main_stories);
    mstSubStoryListData = std::move(master.mst_sub_stories);
    co_return call.Ok();
}

// Looks for the one episode that matches boyfriend, number, type and chapter. Rows know the story
// and states know the progress, so they are joined by id, and a row without a state gives no
// result. The member pointer lets the same search serve both kinds of state.
std::optional<Episode> StoryScreen::FindEpisode(const StoryInfo &wanted) const
{
    const auto find = [&](const auto &rows, const auto &states, auto id) -> std::optional<Episode> {
        for (const auto &row : rows) {
            if (row.mst_boyfriend_id != SelectedBoyfriend() || row.story != wanted.Episode) continue;
            // Type and chapter are compared after the join, because Episode::Of works out the type
            // of a sub story. Its chapter stays 0, so a wish for a sub story must have chapter 0
            // to match.
            for (const auto &state : states)
                if (state.*id == row.id)
                    if (const Episode episode = Episode::Of(state, row); episode.Type == wanted.Type && episode.Chapter == wanted.Chapter)
                        return episode;
        }
        return {};
    };
    if (wanted.Type == StoryType::Main)
        return find(mstMainStoryListData, mainStoryListData, &Api::StoryListResponseDataMainStories::mst_main_story_id);
    return find(mstSubStoryListData, subStoryListData, &Api::StoryListResponseDataSubStories::mst_sub_story_id);
}

void StoryScreen::AskAgain()
{
    if (asking.Running()) return;
    asking = Start([this]() -> Task {
        lost = !co_await ConnectToStory();
        // The handle is emptied before the tab is opened, because this task is still running at
        // that point and the list would otherwise look as if it were still waiting.
        asking = {};
        OpenTab(Tab());
        CountUnreadBadge();
    });
    // Sent at once, without waiting for the answer, so that the view can show that a request is
    // under way.
    emit listChanged();
}

// True: this screen has nothing more to show.
TaskOf<bool> StoryScreen::AutoStart(const StoryDisplayOption &wish)
{
    // Both flags are set before the first wait and put back only on the path that returns false,
    // where the list is shown after all.
    isAutoStart = true;
    AutoPlayBGM = false;
    lost = !co_await ConnectToStory();
    if (const auto episode = FindEpisode(*wish.AutoStoryStart)) {
        // The payment is awaited, so the story cannot start while it is still being settled.
        if (!episode->IsPurchase) co_await Pay(*episode); // it begins whatever the answer
        Play(*episode, episode->IsRead, wish.TutorialStep, true);
        co_return true;
    }
    // In the guide's hands she would find no way on by herself. The title brings her back to this very step.
    if (wish.TutorialStep && lost) {
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
        co_return true;
    }
    // Before its very first story only the game's own server can be, with the wrong clock of this computer.
    const bool early = !lost && mainStoryListData.empty() && !mstMainStoryListData.empty();
    const QString today = JapanTime::Date(TimeManager::Unixtime()).toString(u"yyyy年M月d日"_s);
    co_await Tell(nullptr,
                  {.Text = early ? QString(TextHolder::ClockText).replace(u"{0}"_s, today) : TextHolder::NotFoundText, .Figure = u"pet"_s});
    if (wish.TutorialStep && early) {
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
        co_return true;
    }
    if (wish.TutorialStep) {
        // Reached in the guide when the server answered but the episode is not there and the clock
        // is not to blame. The tutorial screens are unloaded before the way home is taken.
        ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::Tutorial);
        Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
        co_return true;
    }
    isAutoStart = false;
    AutoPlayBGM = true;
    co_return false;
}
} // namespace Drov
