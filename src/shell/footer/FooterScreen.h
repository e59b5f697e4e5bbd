#pragma once
// The tab bar of the main screens. It stays while the screen behind it changes, and with it its counts.
#include "engine/canvas/InputLocks.h"
#include "shell/Destinations.h"

namespace Drov {
class FooterScreen : public Drov::ScreenBase, public Instanced<FooterScreen> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int tab READ Tab NOTIFY changed)
    Q_PROPERTY(QVariantList badges READ Badges NOTIFY changed)
    Q_PROPERTY(bool aside MEMBER aside NOTIFY asideChanged) // it has left the screen
public:
    enum class Status { None, Home, Story, Etc };
    enum Tabs { HomeTab, StoryTab, ChatTab, PetCameraTab, EtcTab };
    using CustomDisplayOption = FooterDisplayOption;

    explicit FooterScreen(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    void Init(const FooterDisplayOption &option);
    bool LiesOver() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnShow() override {} // the loading goes when the screen behind it is ready, not with the tab bar
    void OnUpdate() override; // also after it was hidden for a while
    Q_INVOKABLE void Press(int tab);
    void Dismiss() override; // takes no more input, and slides away with its screen

    // What a main screen awaits when it connects: the footer is there and knows the latest counts.
    static Task ShowFor(const ScreenBase *screen);

    Status footerStatus = Status::None;
    int newMessagesCount = 0, newStoriesCount = 0;

    int Tab() const;
    QVariantList Badges() const;

signals:
    void changed();
    void asideChanged();

private:
    void Open(int tab);

    InputLock lock;
    Ref<ScreenBase> dimmedBy;
    double dimmedAt = 0;
    bool aside = true;    // it comes with the screen behind it
    bool isThere = false; // the screen behind the tab that she has tapped
    int pressedTab = -1;  // already lit while the way there begins
};
} // namespace Drov
