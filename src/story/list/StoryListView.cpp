/*
 * Turns the server's story entries and their master rows into the rows of one tab. InitMainStory
 * and InitSubStory empty scrollItemList, fill it again in display order and end in Show, which
 * makes exactly one display row for each item. Show can also run alone, to work out the prices for
 * the present moment. Find and IndexOf read the same items, so they answer for the list that was
 * built last.
 */
#include "story/list/StoryListView.h"

#include "masterdata/rules/StoryRules.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "story/list/StoryTexts.h"

#include <algorithm>

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::StoryType;
using Texts = StoryTexts;

// An unknown id gives nullptr. Otherwise the pointer leads into master and is good only while that
// array stays as it is.
template<class Row> static const Row *RowOf(const Array<Row> &master, int id)
{
    const auto found = std::ranges::find(master, id, &Row::id);
    return found == master.end() ? nullptr : &*found;
}

// A heading is added only where the chapter changes: episodes of chapters 1, 1, 2 get one before
// the first and one before the third. A build must start with lastChapter at 0, or its first
// heading could be missing.
void StoryListView::AddChapter(int chapter)
{
    if (std::exchange(lastChapter, chapter) != chapter) scrollItemList.push_back({ItemType::Chapter, chapter, {}});
}

// The one after the last in the server's list, if she has got that far.
void StoryListView::AddComingSoon(const Array<Api::StoryListResponseDataMainStories> &entries,
                                  const Array<Api::DefinitionMstMainStories> &master)
{
    if (entries.empty() || !entries.back().is_purchase) return;
    const int boyfriend = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    const auto *next = StoryRules::ComingSoon(master, boyfriend, entries.back().mst_main_story_id);
    if (!next) return;
    AddChapter(next->chapter);
    scrollItemList.push_back({ItemType::comingSoon, next->chapter, Episode::Of({}, *next)});
}

void StoryListView::InitMainStory(Array<Api::StoryListResponseDataMainStories> entries, Array<Api::DefinitionMstMainStories> master,
                                  SortList sort)
{
    scrollItemList.clear();
    lastChapter = 0;
    // AddComingSoon looks at the server's last entry, so it needs the list as it was before the
    // debug entry, the cut and the reversal.
    const auto all = entries;
    if (AddDebugStory) AddDebugStory(entries, master);
    const auto locked = std::ranges::find(entries, false, &Api::StoryListResponseDataMainStories::is_unlock);
    if (locked != entries.end()) entries.erase(locked + 1, entries.end()); // it ends with the first one that is closed

    // The story to come is the latest, so here it goes on top. Turning the entries round before
    // the headings are made keeps each heading above its episodes.
    if (sort == SortList::DESCENDING) {
        AddComingSoon(all, master);
        std::ranges::reverse(entries);
    }
    for (const auto &entry : entries) {
        const auto *row = RowOf(master, entry.mst_main_story_id);
        if (!row) continue;
        AddChapter(row->chapter);
        scrollItemList.push_back({ItemType::MainStory, row->chapter, Episode::Of(entry, *row)});
    }
    if (sort == SortList::ASCENDING) AddComingSoon(all, master);
    blank = false;
    Show();
}

void StoryListView::InitSubStory(const Array<Api::StoryListResponseDataSubStories> &entries,
                                 const Array<Api::DefinitionMstSubStories> &master, SortList sort, bool onlyUnread,
                                 const std::optional<QStringList> &kinds)
{
    scrollItemList.clear();
    for (const auto &entry : entries) {
        const auto *row = RowOf(master, entry.mst_sub_story_id);
        // An empty list of kinds lets nothing through, unlike no list at all.
        if (!row || (onlyUnread && entry.is_read) || (kinds && !kinds->contains(row->event_category))) continue;
        const Episode episode = Episode::Of(entry, *row);
        // What is still closed is a promise everywhere but in the plain stories.
        if (episode.Type == StoryType::Sub && !episode.IsUnlock) continue;
        scrollItemList.push_back({ItemType::SubStory, 0, episode});
    }
    if (sort == SortList::DESCENDING) std::ranges::reverse(scrollItemList);
    blank = scrollItemList.empty();
    Show();
}

static QString KindOf(const Episode &episode)
{
    // The enum's number is the index, so the order must match Enums::StoryType.
    static const QStringList kinds{u"main"_s, u"sub"_s, u"gift"_s, u"cross"_s, u"yami"_s};
    return kinds[int(episode.Type)];
}

void StoryListView::Show()
{
    const int now = TimeManager::Unixtime();
    QList<RowModel::Row> list;
    bool first = true; // of the new ones
    for (const auto &[type, chapter, story] : scrollItemList) {
        if (type == ItemType::Chapter) {
            // The position in the key keeps it unique should a chapter get a second heading.
            // Chapter 1 with two episodes and then chapter 2 give "chapter 1 0" and "chapter 2 3".
            list << RowModel::Row{u"chapter %1 %2"_s.arg(chapter).arg(list.size()),
                                  {{u"title"_s, QString(Texts::ChapterText).replace(u"{0}"_s, QString::number(chapter))}},
                                  u"chapter"_s};
            continue;
        }
        const bool soon = type == ItemType::comingSoon;
        // A gift is hers at once and keeps its price until she has read it.
        const bool priced = !story.IsPurchase || (story.Type == StoryType::Gift && !story.IsRead);
        // A cost of -1 means that no price applies. The exchange runs only when IsNew holds, so
        // just the first new row gets "next": with 1 and 2 read and 3 and 4 new, that is 3 in
        // ascending order.
        list << RowModel::Row{soon ? u"soon"_s : story.Key(),
                              {{u"key"_s, story.Key()},
                               {u"kind"_s, KindOf(story)},
                               {u"number"_s, story.NumberText()},
                               {u"title"_s, soon ? QString(Texts::ComingSoonText) : story.Title},
                               {u"thumbnail"_s, story.Thumbnail},
                               {u"synopsis"_s, !story.Synopsis.isEmpty()},
                               {u"cost"_s, priced ? story.PriceAt(now) : -1},
                               {u"fresh"_s, story.IsNew()},
                               {u"locked"_s, !story.IsUnlock},
                               {u"lockText"_s, story.IsUnlock ? QString() : story.LockText()},
                               {u"next"_s, story.IsNew() && std::exchange(first, false)}},
                              soon ? u"soon"_s : u"episode"_s};
    }
    rows.Assign(std::move(list));
}

// Headings and the story to come give nullptr. The pointer leads into scrollItemList and ends with
// the next build.
const Episode *StoryListView::Find(const QString &key) const
{
    for (const auto &item : scrollItemList)
        if ((item.Type == ItemType::MainStory || item.Type == ItemType::SubStory) && item.Story.Key() == key) return &item.Story;
    return nullptr;
}

// The result is the row's index too. Main and side stories take their ids from separate master
// tables, so the id alone would not do. It is -1 when the story is not listed, as when a filter
// hides it.
int StoryListView::IndexOf(StoryType type, int id) const
{
    const auto found = std::ranges::find_if(scrollItemList, [&](const auto &item) { // those of his dark mode stand among the side stories
        return item.Type != ItemType::Chapter && item.Story.IsMain() == (type == StoryType::Main) && item.Story.Id == id;
    });
    return found == scrollItemList.end() ? -1 : int(found - scrollItemList.begin());
}
} // namespace Drov
