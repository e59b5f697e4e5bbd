#pragma once
// The rows of one tab. Everything that changes what she sees builds them anew; the list keeps those that stay.
#include "engine/canvas/RowModel.h"
#include "story/list/Episode.h"

#include <QStringList>
#include <functional>
#include <optional>
#include <vector>

namespace Drov {
class StoryListView {
public:
    enum class ItemType { Chapter, MainStory, SubStory, comingSoon };
    enum class SortList { ASCENDING, DESCENDING };
    struct ScrollItemModel {
        ItemType Type;
        int ChapterNum = 0;
        Episode Story;
    };

    void InitMainStory(Array<Api::StoryListResponseDataMainStories> entries, Array<Api::DefinitionMstMainStories> master, SortList sort);
    // Without kinds, all of them.
    void InitSubStory(const Array<Api::StoryListResponseDataSubStories> &entries, const Array<Api::DefinitionMstSubStories> &master,
                      SortList sort, bool onlyUnread, const std::optional<QStringList> &kinds);

    const std::vector<ScrollItemModel> &Items() const { return scrollItemList; }
    const Episode *Find(const QString &key) const; // an episode that is listed
    int IndexOf(Enums::StoryType type, int id) const;
    bool IsBlank() const { return blank; }
    RowModel *Rows() { return &rows; }
    void Show(); // again: a price may have risen meanwhile

    // Plugged in by the developers' tools.
    static inline std::function<void(Array<Api::StoryListResponseDataMainStories> &, Array<Api::DefinitionMstMainStories> &)> AddDebugStory;

private:
    void AddChapter(int chapter);
    void AddComingSoon(const Array<Api::StoryListResponseDataMainStories> &entries, const Array<Api::DefinitionMstMainStories> &master);

    std::vector<ScrollItemModel> scrollItemList;
    int lastChapter = 0;
    bool blank = false;
    RowModel rows;
};
} // namespace Drov
