#pragma once
// The box in which the two keep everything: since when they know each other, and a keepsake for each panel. A panel opens
// over it, another one may open over that, and the way back to the box asks the server anew.
#include "common/TextByKey.h"
#include "memories/MemoryPanel.h"

#include <QVariantMap>

namespace Drov {
class TwoMemoryScreenMain : public Drov::ScreenBase, public Instanced<TwoMemoryScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant status MEMBER status NOTIFY memoriesChanged) // text, date, counting, number, userName, boyName, secrets
    Q_PROPERTY(QVariant badges MEMBER badges NOTIFY memoriesChanged) // by keepsake: how many are new
    Q_PROPERTY(bool protectPanel MEMBER protectPanel NOTIFY coverChanged)
    Q_PROPERTY(bool entered MEMBER entered NOTIFY panelChanged)
    Q_PROPERTY(bool isTop READ IsTop NOTIFY panelChanged) // no panel lies over the box
    Q_PROPERTY(QQuickItem *panels MEMBER panels)
public:
    using CustomDisplayOption = TwoMemoryDisplayOption;
    using PanelType = MemoryPanelType;

    struct TextHolder {
        static inline const TextByKey TwoMemoryOruNameText{u"10-1-1HisNameOru-text"};
        static inline const TextByKey TwoMemoryIbeNameText{u"10-1-1HisNameIbe-text"};
        static inline const TextByKey TwoMemoryFriendStatusText{u"10-1-1RelationshipFriend-text"};
        static inline const TextByKey TwoMemoryCoupleStatusText{u"10-1-1RelationshipCouple-text"};
        static inline const TextByKey TwoMemoryFriendContinueText{u"10-1-1RelationshipContinueFriend-text"};
        static inline const TextByKey TwoMemoryCoupleContinueText{u"10-1-1RelationshipContinueCouple-text"};
        static inline const TextByKey TwoMemoryNewStatusText{u"10-1-1RelationshipNew-text"},
            TwoMemoryNewContinueText{u"10-1-1RelationshipContinueNew-text"}, TwoMemoryFirstDayText{u"10-1-1FirstDay-text"};
        static inline const TextByKey TwoMemoryDaysCountText{u"10-1-1Days-text"};
        static inline const TextByKey TwoMemorySecretsButtonText{u"10-1-1Secret-text"};
    };

    explicit TwoMemoryScreenMain(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void ShowAnniversaries() { OpenFromBox(PanelType::Anniversary); }
    Q_INVOKABLE void ShowSecrets() { OpenFromBox(PanelType::Secret); }
    Q_INVOKABLE void ShowTrophiesScreen() { OpenFromBox(PanelType::Trophy); }
    Q_INVOKABLE void ShowMessageAlbumScreen() { OpenFromBox(PanelType::Message); }
    Q_INVOKABLE void ShowVideoAlbumScreen() { OpenFromBox(PanelType::Video); }
    Q_INVOKABLE void ShowPictureScreen() { OpenFromBox(PanelType::Picture); }
    Q_INVOKABLE void ShowTodayWordScreen() { OpenFromBox(PanelType::TodayWord); }

    // Lays a panel over what shows. Nothing happens while another one is on its way, or for one that is open already.
    void Open(PanelType type, int subject = 0);
    // One step back: out of something inside the panel, to the panel below, to the box, or home.
    Q_INVOKABLE void Back();
    Q_INVOKABLE void ShowAgain(); // for the other one
    void Cover(bool on);          // takes her touches and the back key while something is under way
    Task ConnectToServerMemories();

    // The panel that is open as this class, shown or hidden below another one.
    template<class T> T *Panel() const
    {
        for (const auto &panel : open)
            if (T *found = dynamic_cast<T *>(panel.Get())) return found;
        return nullptr;
    }
    bool IsTop() const { return open.empty(); }
    bool IsCouple() const { return Memories.status == QLatin1StringView("couple"); }
    // His name as the texts about him use it; empty for nobody.
    static QString BoyName();
    static QString SecretsOf(const QString &text); // with his name in it

    Api::MemoriesListResponseDataMemories Memories; // empty as long as the server has not answered

signals:
    void memoriesChanged();
    void coverChanged();
    void panelChanged();

private:
    void OpenFromBox(PanelType type);
    Task ShowPanel(PanelType type, int subject);
    void Enter(MemoryPanel *panel);
    void CreateMemories();
    void returnMemoryTop();

    std::vector<Ref<MemoryPanel>> open; // the last one shows
    QQuickItem *panels = nullptr;
    QVariant status = QVariantMap(), badges = QVariantMap();
    bool protectPanel = false, entered = false, answered = false;
    ScreenType openedFrom;
};
} // namespace Drov
