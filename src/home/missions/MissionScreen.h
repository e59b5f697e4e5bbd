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
        static inline const TextByKey Blank{u"2-3-1MissionBlank-text"};
        static inline const TextByKey Unread{u"2-3-1MissionUnread-text"};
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
