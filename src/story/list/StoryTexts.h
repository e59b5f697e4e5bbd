#pragma once
#include "common/TextByKey.h"

namespace Drov {
struct StoryTexts {
    static inline const TextByKey TitleText{u"6-1-2Title-text", u"ストーリー"};
    static inline const TextByKey MainTabText{u"6-1-2MainTab-text", u"メイン"}, SubTabText{u"6-1-2SubTab-text", u"サブ"},
        GiftTabText{u"6-1-2GiftTab-text", u"ギフト"}, CrossTabText{u"6-1-2CrossTab-text", u"クロス"};
    static inline const TextByKey OldestFirstText{u"6-1-2OldestFirst-text", u"古い順"},
        NewestFirstText{u"6-1-2NewestFirst-text", u"新しい順"};
    static inline const TextByKey UnreadOnlyText{u"6-1-2UnreadOnly-text", u"未読のみ"}, FilterText{u"6-1-2Filter-text", u"しぼりこみ"};
    static inline const TextByKey BlankText{u"6-1-2Blank-text", u"まだストーリーがありません"};
    static inline const TextByKey NoneLeftText{u"6-1-2NoneLeft-text", u"しぼりこんだら、ひとつも残りませんでした"};
    static inline const TextByKey LostText{u"6-1-2Lost-text", u"しおりだけ、先に届きました"},
        AgainText{u"6-1-2Again-text", u"もう一度ひらく"};

    static inline const TextByKey ChapterText{u"6-1-1Chapter-text", u"第{0}章"};
    static inline const TextByKey EpisodeMainTitleText{u"6-1-1EpisodeMainTitle-text", u"第{0}章：{1}話"};
    static inline const TextByKey EpisodeSubTitleText{u"6-1-1EpisodeSubTitle-text", u"{0}：{1}話"};
    static inline const TextByKey ComingSoonText{u"6-1-1ComingSoon-text", u"Coming Soon"};
    static inline const TextByKey LockText{u"6-1-2Lock-text", u"{0}と開きます"};
    static inline const TextByKey YamiLockText{u"6-1-2LockYami-text", u"病み彼氏モードになると読めます"};
    static inline const TextByKey GiftLockText{u"6-1-2LockGift-text", u"ギフトの鍵で開きます"};
    static inline const TextByKey CrossLockText{u"6-1-2LockCross-text", u"ふたりの彼と出会うと読めます"};

    static inline const TextByKey CommonSynopsisText{u"Common-Synopsis-text", u"あらすじ"};
    static inline const TextByKey UnreadText{u"6-1-1Unread-text", u"未読ストーリーがあるため、閲覧できません。"};
    static inline const TextByKey NotReleasedText{u"6-1-2NotReleased-text", u"解放条件を満たしていないため、\n閲覧できません。"};
    static inline const TextByKey EpisodeReleaseTitleText{u"6-1-3EpisodeReleaseTitle-text", u"ストーリー解放確認"};
    static inline const TextByKey EpisodeReleaseButtonText{u"6-1-3EpisodeReleaseButton-text", u"解放"};
    static inline const TextByKey ReleaseForRingText{u"6-1-3ReleaseForRing-text",
                                                     u"このストーリー解放に\nリングを{0}個使用します。\n解放しますか？"};
    static inline const TextByKey ReleaseForChainText{u"6-1-3ReleaseForChain-text",
                                                      u"このストーリー解放に\nチェーンを{0}個使用します。\n解放しますか？"};
    static inline const TextByKey NotFoundText{u"6-1-1NotFound-text",
                                               u"このお話のページが、見つかりません。\n少し待ってから、もう一度ひらいてみてください。"};
    static inline const TextByKey ClockText{
        u"6-1-1Clock-text",
        u"端末の日付が、ずれているみたい。\n\nいまは{0}になっています。\n日付を直してから、もう一度ひらいてみてください。"};
};
} // namespace Drov
