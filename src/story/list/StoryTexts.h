/*
 * Names the keys of the texts for the story list, its locks and its purchase questions.
 * StoryListView and StoryScreen reach them through the aliases Texts and TextHolder.
 */
#pragma once
#include "common/TextByKey.h"

namespace Drov {
struct StoryTexts {

    // Holds {0}, which StoryListView::Show replaces with the chapter's number in a copy of the
    // text.
    static inline const TextByKey ChapterText{u"6-1-1Chapter-text"};
    static inline const TextByKey EpisodeMainTitleText{u"6-1-1EpisodeMainTitle-text"};
    static inline const TextByKey EpisodeSubTitleText{u"6-1-1EpisodeSubTitle-text"};
    static inline const TextByKey ComingSoonText{u"6-1-1ComingSoon-text"};
    static inline const TextByKey LockText{u"6-1-2Lock-text"};
    static inline const TextByKey YamiLockText{u"6-1-2LockYami-text"};
    static inline const TextByKey GiftLockText{u"6-1-2LockGift-text"};
    static inline const TextByKey CrossLockText{u"6-1-2LockCross-text"};

    static inline const TextByKey CommonSynopsisText{u"Common-Synopsis-text"};
    // Told when a closed main story is tapped; for the other stories it is NotReleasedText.
    static inline const TextByKey UnreadText{u"6-1-1Unread-text"};
    static inline const TextByKey NotReleasedText{u"6-1-2NotReleased-text"};
    static inline const TextByKey EpisodeReleaseTitleText{u"6-1-3EpisodeReleaseTitle-text"};
    static inline const TextByKey EpisodeReleaseButtonText{u"6-1-3EpisodeReleaseButton-text"};
    // The question for a main story, while ReleaseForChainText is the one for all others. In both,
    // {0} becomes the price.
    static inline const TextByKey ReleaseForRingText{u"6-1-3ReleaseForRing-text"};
    static inline const TextByKey ReleaseForChainText{u"6-1-3ReleaseForChain-text"};
    static inline const TextByKey NotFoundText{u"6-1-1NotFound-text"};
    static inline const TextByKey ClockText{u"6-1-1Clock-text"};
};
} // namespace Drov
