// What she sees of the list, and what she changes about it; StoryConnect.cpp fetches it, StoryUnlock.cpp sells its episodes.
#include "story/list/StoryScreen.h"

#include "masterdata/rules/StoryRules.h"
#include "net/PlayerDataManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/review/StoreReviewHelper.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"
#include "story/list/StoryFilterDialog.h"

#include <algorithm>

using namespace Qt::StringLiterals;

namespace Drov {
void StoryScreen::OnShow()
{
    if (isAutoStart) return;
    auto *screens = ScreenManager::Instance();
    // The list has to be built before IndexOf can find the row of the story she has just finished.
    OpenTab(int(currentTab));
    CountUnreadBadge();
    if (finishReadingId) place = listView.IndexOf(currentTab, *finishReadingId);
    // CountUnreadBadge has emitted this already, but place shares the signal and was set only
    // afterwards.
    emit badgesChanged();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
    // The tab is checked first because finishReadingId may just as well be the id of a side story.
    if (currentTab == StoryType::Main && HasReadAllThatThereIs()) StoreReviewHelper::AskRequestReview(StoreReviewHelper::Type::Story);
    // The wait comes before Show, as OpenTab has only just built the rows. After that the prices
    // are worked out anew every ten seconds from the same items.
    Start([this]() -> Task {
        for (;; listView.Show()) co_await Seconds(10);
    });
}

// What she has just read is followed by the story that is still to come.
bool StoryScreen::HasReadAllThatThereIs() const
{
    return finishReadingId && !mainStoryListData.empty() && mainStoryListData.back().mst_main_story_id == *finishReadingId &&
           StoryRules::ComingSoon(mstMainStoryListData, PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, *finishReadingId);
}

// Each tab opens as if for the first time.
void StoryScreen::OpenTab(int type)
{
    // The plain stories open with all five offered kinds chosen, so a category outside
    // storyFilterTypes is not listed there. The gift and cross tabs get no list of kinds and show
    // every category.
    currentTab = StoryType(type);
    if (currentTab == StoryType::Main)
        createMainEpisode(SortList::ASCENDING);
    else
        createSubEpisode(SortList::ASCENDING, false, currentTab == StoryType::Sub ? Kinds(storyFilterTypes) : Kinds());
}

void StoryScreen::createMainEpisode(SortList sort)
{
    // Rebuild reads these members, so they are set before it. The main story has no filters, and
    // clearing them keeps those of another tab from showing as active.
    sortType = sort;
    isUnreadFilter = false;
    enabledFilterTypes.reset();
    Rebuild();
    emit restarted();
}

// kinds comes by value because callers pass enabledFilterTypes itself; the move below then takes
// from a copy and not from the member it fills.
void StoryScreen::createSubEpisode(SortList sort, bool onlyUnread, Kinds kinds)
{
    sortType = sort;
    isUnreadFilter = onlyUnread;
    enabledFilterTypes = std::move(kinds);
    Rebuild();
    emit restarted();
}

// Builds the current tab again with the order and filters she has chosen. It does not emit
// restarted, so a purchase can refresh the list without sending her back to its first row.
void StoryScreen::Rebuild()
{
    if (currentTab == StoryType::Main)
        listView.InitMainStory(mainStoryListData, mstMainStoryListData, sortType);
    else
        listView.InitSubStory(SubList(currentTab), mstSubStoryListData, sortType, isUnreadFilter, enabledFilterTypes);
    emit listChanged();
}

// Every type but Gift and Cross gets the plain list, so the main story must be dealt with before
// this is called.
StoryScreen::SubStories &StoryScreen::SubList(StoryType type)
{
    return type == StoryType::Gift ? giftStoryListData : type == StoryType::Cross ? crossStoryListData : subStoryListData;
}

void StoryScreen::changeSortType(bool ascending)
{
    const SortList sort = ascending ? SortList::ASCENDING : SortList::DESCENDING;
    if (currentTab == StoryType::Main)
        createMainEpisode(sort);
    else
        createSubEpisode(sort, isUnreadFilter, enabledFilterTypes);
}

void StoryScreen::changeUnreadFilter(bool on) { createSubEpisode(sortType, on, enabledFilterTypes); }

void StoryScreen::openStoryFilterDialog()
{
    auto option = NewOption<StoryFilterDialog::StoryFilterDialogIDisplayOptionBase>(this);
    option->FilterTypes = storyFilterTypes;
    option->FilteredTypes = enabledFilterTypes;
    // The dialog may outlive the screen, hence the check of self. Order and unread filter are read
    // when she finishes, not when the dialog opens.
    option->OnFinish = [self = Ref(this)](const Kinds &kinds) {
        if (self) self->createSubEpisode(self->sortType, self->isUnreadFilter, kinds);
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(StoryFilterDialog::Template, option, CommonDialogParent);
}

// Beyond a closed episode of the main story nothing counts yet.
void StoryScreen::CountUnreadBadge()
{
    // With main stories read, unread, unread, closed, unread the count is 2. In the other lists a
    // closed story is passed over and the counting goes on behind it. The badges stand in the
    // order main, sub, gift, cross.
    int unread = 0;
    for (const auto &story : mainStoryListData) {
        if (!story.is_unlock) break;
        unread += !story.is_read;
    }
    badges = {unread};
    for (const SubStories *list : {&subStoryListData, &giftStoryListData, &crossStoryListData})
        badges << int(std::ranges::count_if(*list, [](const auto &story) { return story.is_unlock && !story.is_read; }));
    emit badgesChanged();
}

void StoryScreen::ShowSynopsisDialog(const QString &key)
{
    const Episode *episode = listView.Find(key);
    if (!episode) return;
    auto option = MessageOption(this, {.Text = episode->Synopsis,
                                       .Title = TextHolder::CommonSynopsisText,
                                       .Pictures = {{u"2DStoryThumbnails/"_s + episode->Thumbnail, {}}}});
    option->MessageTextAlignment = Qt::AlignLeft;
    option->MessageTextFontSize = 24;
    ScreenManager::Instance()->CreateDialogFromPrefabObj(u"StorySynopsis"_s, option, CommonDialogParent);
}

void StoryScreen::OnSwitched()
{
    auto option = NewOption<StoryDisplayOption>();
    // Where she came from is handed on, so that the back button still leads there after the
    // switch.
    option->CalledFromScreenType = openedFromScreen;
    Doors::Go(ScreenAddress::StoryAddress, option);
}

void StoryScreen::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    OnBackButtonPressed();
}

void StoryScreen::OnBackButtonPressed()
{
    // While a purchase is running she cannot leave by this button.
    if (Deal::Instance()->IsBusy()) return;
    if (openedFromScreen == ScreenTypes::Etc)
        Doors::Go(ScreenAddress::EtcScreenAddress, NewOption<EtcDisplayOption>(this));
    else
        Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
}
} // namespace Drov

#include "moc_StoryScreen.cpp"
