/*
 * Fills the hook StoryListView::AddDebugStory for as long as the object lives. Whenever the main
 * story is built, the hook adds a master row and puts the matching entry in front.
 */
#pragma once
// With the developers' tools the main story begins with one more episode: any chapter by its name, to try it out.
#include "common/GlobalVariables.h"
#include "engine/core/Objects.h"
#include "story/list/StoryListView.h"

namespace Drov {
class DebugStoryInit : public Manager {
    Q_OBJECT
public:
    explicit DebugStoryInit(const QString &chapter = QStringLiteral("main_story_1_1_1")) : DebugChapterName(chapter)
    {
        StoryListView::AddDebugStory = [this](auto &entries, auto &master) {
            // Asked at each build, so the tools can be switched while the program runs. The new
            // row borrows its dates from the first one, so master must not be empty.
            if (!GlobalVariables::ShowDebugTools || master.empty()) return;
            master.push_back(CreateDebugStoryMst(master.front()));
            std::vector rows{CreateDebugStoryRes()};
            rows.insert(rows.end(), entries.begin(), entries.end());
            entries = std::move(rows);
        };
    }
    // The lambda holds this, so it must not outlast the object.
    ~DebugStoryInit() override { StoryListView::AddDebugStory = {}; }

    Api::StoryListResponseDataMainStories CreateDebugStoryRes() const
    {
        return {0, true, true, true, QStringLiteral("m_story_1_1_1_banner.png")};
    }
    Api::DefinitionMstMainStories CreateDebugStoryMst(const Api::DefinitionMstMainStories &dates) const
    {
        return {.chapter = 1,
                .title = DebugChapterName,
                .start_at = dates.start_at,
                .created_at = dates.created_at,
                .updated_at = dates.updated_at};
    }

    QString DebugChapterName;
};
} // namespace Drov
