#pragma once
// As long as it lives, the main story begins with one more episode: any chapter by its name, to try it out.
#include "engine/core/Objects.h"
#include "records/endpoints/Story.h"

namespace Drov {
class DebugStoryInit : public Manager, public Instanced<DebugStoryInit> {
    Q_OBJECT
public:
    explicit DebugStoryInit(const QString &chapter = QStringLiteral("main_story_1_1_1")) : Instanced(this), DebugChapterName(chapter) {}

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
