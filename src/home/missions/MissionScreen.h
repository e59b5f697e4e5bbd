#pragma once
// His little requests of the day, and those of an event. Each leads to where it is done, and once done to the present box.
#include "common/TextByKey.h"
#include "engine/canvas/RowModel.h"
#include "masterdata/rules/MissionRules.h"
#include "shell/Destinations.h"

namespace Drov {
class MissionScreen : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(
        RowModel *missionList READ Rows CONSTANT) // icon, title, text, progress (0..1), count, achieved, received, notice, transition
    Q_PROPERTY(int tab MEMBER tab NOTIFY tabChanged)
    Q_PROPERTY(QVariantList badges READ Badges NOTIFY badgesChanged)
    Q_PROPERTY(QString period MEMBER period NOTIFY tabChanged)     // none: an event without missions
    Q_PROPERTY(QString emptyText READ EmptyText NOTIFY tabChanged) // none as long as nobody knows
public:
    enum MissionCategory { Daily, Event };
    enum class MissionTransitionType {
        Vuro,
        Store,
        StorePresent,
        StorePetFood,
        Notice,
        BoyfriendInfo,
        MemoryAnniversary,
        MemorySecret,
        MemoryTrophy,
        MemoryMessage,
        MemoryVideo,
        MemoryPicture,
        Album,
        PetCamera,
        Share,
        StoryMain,
        StorySub,
        PresentBox
    };
    static MissionTransitionType getTransitionType(const QString &missionType);

    struct TextHolder {
        static inline const TextByKey Title{u"2-3-1MissionTitle-text", u"ミッション"};
        static inline const TextByKey Daily{u"2-3-1MissionDaily-text", u"デイリー"};
        static inline const TextByKey Event{u"2-3-1MissionEvent-text", u"イベント"};
        static inline const TextByKey Challenge{u"2-3-1MissionChallenge-text", u"挑戦する"};
        static inline const TextByKey PresentBox{u"2-3-1MissionPresentBox-text", u"受け取りに行く"};
        static inline const TextByKey DailyPeriod{u"2-3-1MissionDailyPeriod-text", u"今日のミッションは"};
        static inline const TextByKey EventPeriod{u"2-3-1MissionEventPeriod-text", u"イベントミッションは"};
        static inline const TextByKey Until{u"2-3-1MissionUntil-text", u"まで！"};
        static inline const TextByKey Blank{u"2-3-1MissionBlank-text", u"いまはミッションがありません"};
        static inline const TextByKey Unread{u"2-3-1MissionUnread-text", u"いまは読みこめないみたいです。\nあとでまた来てくださいね。"};
    };

    using ScreenBase::ScreenBase;

    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void ShowTab(int category);
    Q_INVOKABLE void OnClickMission(int transitionType);
    Q_INVOKABLE void OpenPresentBox() { OnClickMission(int(MissionTransitionType::PresentBox)); }
    Q_INVOKABLE void Back();

    RowModel *Rows() { return &rows; }
    QVariantList Badges() const { return {badges[Daily], badges[Event]}; }
    QString EmptyText() const;

signals:
    void tabChanged();
    void badgesChanged();

private:
    Task GetMissions(bool again);

    std::optional<Api::MissionListResponseData> reply;
    RowModel rows;
    int tab = Daily;
    int badges[2] = {};
    bool answered = false, entered = false;
    QString period;
};
} // namespace Drov
