#pragma once
// The list of all stories with him, in four tabs. Other screens may also hand it an episode to begin at once: then it
// shows nothing itself.
#include "shell/Destinations.h"
#include "story/list/StoryListView.h"
#include "story/list/StoryTexts.h"

#include <QVariantList>

namespace Drov {
class StoryScreen : public Drov::ScreenBase, public Instanced<StoryScreen> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // kind "chapter", "episode" or "soon"; see StoryListView::Show
    Q_PROPERTY(int tab READ Tab NOTIFY listChanged)
    Q_PROPERTY(bool ascending READ IsAscending NOTIFY listChanged)
    Q_PROPERTY(bool unreadOnly MEMBER isUnreadFilter NOTIFY listChanged)
    Q_PROPERTY(bool filtered READ IsFiltered NOTIFY listChanged) // not all kinds
    Q_PROPERTY(bool blank READ IsBlank NOTIFY listChanged)
    Q_PROPERTY(bool lost MEMBER lost NOTIFY listChanged) // the server did not answer: there is nothing to show
    Q_PROPERTY(bool asking READ IsAsking NOTIFY listChanged)
    Q_PROPERTY(QVariantList badges MEMBER badges NOTIFY badgesChanged)
    Q_PROPERTY(int place MEMBER place NOTIFY badgesChanged) // the row that she has just read
public:
    using CustomDisplayOption = StoryDisplayOption;
    using StoryInfo = Drov::StoryInfo;
    using TextHolder = StoryTexts;
    using SortList = StoryListView::SortList;
    using StoryType = Enums::StoryType;
    using Kinds = std::optional<QStringList>;
    static inline const QStringList storyFilterTypes{QStringLiteral("date"), QStringLiteral("anniversary"), QStringLiteral("season"),
                                                     QStringLiteral("add_function"), QStringLiteral("yami")};

    explicit StoryScreen(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    bool KeepsTabBar() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void OpenTab(int type);
    Q_INVOKABLE void changeSortType(bool ascending);
    Q_INVOKABLE void changeUnreadFilter(bool on);
    Q_INVOKABLE void openStoryFilterDialog();
    Q_INVOKABLE void OpenExchange(int money);
    Q_INVOKABLE void AskAgain();
    Q_INVOKABLE void OnBackButtonPressed();
    Q_INVOKABLE void OnSwitched(); // the other one is beside her now
    Q_INVOKABLE void TapEpisode(const QString &key);
    Q_INVOKABLE void ShowSynopsisDialog(const QString &key);

    RowModel *Rows() { return listView.Rows(); }
    const StoryListView &ListView() const { return listView; }
    int Tab() const { return int(currentTab); }
    bool IsAscending() const { return sortType == SortList::ASCENDING; }
    bool IsFiltered() const { return enabledFilterTypes && enabledFilterTypes->size() < storyFilterTypes.size(); }
    bool IsBlank() const { return listView.IsBlank(); }
    bool IsAsking() const { return asking.Running(); }

#ifndef Q_MOC_RUN
    // Plays an episode and leads her on afterwards.
    using Player = std::function<void(const Episode &, bool isRead, std::optional<Enums::TutorialStep>, bool isAutoStart)>;
    static Player Play;
    static Task ReadyPlayer(); // so that the first tap need not wait for it
#endif

signals:
    void listChanged();
    void badgesChanged();
    void restarted(); // another list: from its first row on

private:
    using SubStories = Array<Api::StoryListResponseDataSubStories>;

    TaskOf<bool> ConnectToStory();
    TaskOf<bool> AutoStart(const StoryDisplayOption &wish);
    std::optional<Episode> FindEpisode(const StoryInfo &wanted) const;
    StoryType StartTab(const StoryDisplayOption &wish) const;
    SubStories &SubList(StoryType type);

    void createMainEpisode(SortList sort);
    void createSubEpisode(SortList sort, bool onlyUnread, Kinds kinds);
    void Rebuild();
    bool HasReadAllThatThereIs() const;
    void CountUnreadBadge();

    // How an episode becomes hers.
    Task UnlockCheck(Episode episode);
    void StoryBuy(const Episode &episode);
    static TaskOf<std::optional<Episode>> Pay(Episode episode);
    void Owns(const Episode &episode);
    void ShowExchange(const Episode &episode);
    void StartStory(const Episode &episode, bool isRead);

    Array<Api::StoryListResponseDataMainStories> mainStoryListData;
    SubStories subStoryListData, giftStoryListData, crossStoryListData;
    Array<Api::DefinitionMstMainStories> mstMainStoryListData;
    Array<Api::DefinitionMstSubStories> mstSubStoryListData;

    StoryListView listView;
    StoryType currentTab = StoryType::Main;
    SortList sortType = SortList::ASCENDING;
    bool isUnreadFilter = false;
    Kinds enabledFilterTypes;
    QVariantList badges{0, 0, 0, 0};
    int place = -1;

    bool isAutoStart = false, lost = false;
    TaskHandle asking;
    ScreenType openedFromScreen;
    std::optional<int> finishReadingId;
};
} // namespace Drov
