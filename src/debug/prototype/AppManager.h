/*
 * Ties the items of one QML page to the C++ that shows and hides them. The template fills in the
 * items of the view, notice and login bonus controllers through MEMBER properties, and hands
 * AppManager its controllers the same way; until then these raw pointers are null. AppManager goes
 * to Init once it has started, not while it is being built. FooterController keeps the chosen tab
 * as an enum and gives it to QML as a plain number.
 */
#pragma once
// The first shell of the game: one page whose parts are shown and hidden. The controllers below work on the items that its
// template hands them.
#include "debug/DebugScreen.h"
#include "debug/prototype/LoginController.h"

#include <QVariantList>

namespace Drov {
class NoticeController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *backdrop MEMBER backdrop)
    Q_PROPERTY(QQuickItem *notice MEMBER notice)
    Q_PROPERTY(QString page MEMBER page NOTIFY pageChanged) // shown in the web view; empty: there is none
public:
    static inline const QString showKey = QStringLiteral("NoticeShowToggle");
    using GameItem::GameItem;

    // A constant no, whatever page and the items hold.
    bool ShowCheck() const { return false; }
    Q_INVOKABLE void ShowWebView();
    Q_INVOKABLE void HideWebView(bool showToggle);
    Q_INVOKABLE void HideNoticeUIView();

signals:
    void pageChanged();

private:
    QQuickItem *backdrop = nullptr, *notice = nullptr;
    QString page;
};

class ViewController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *mainScreen MEMBER MainScreen)
    Q_PROPERTY(QQuickItem *footerPanelObject MEMBER FooterPanelObject)
    Q_PROPERTY(QQuickItem *storyObject MEMBER StoryObject)
    Q_PROPERTY(QQuickItem *noticeObject MEMBER NoticeObject)
    Q_PROPERTY(QQuickItem *loginBonusObject MEMBER LoginBonusObject)
public:
    using GameItem::GameItem;

    // Neither this nor the pairs down to HideNotice test their pointer, so the template must have
    // set the item before the first call.
    void ShowMainScreen() { MainScreen->setVisible(true); }
    void HideMainScreen() { MainScreen->setVisible(false); }
    void ShowFooterPanel() { FooterPanelObject->setVisible(true); }
    void HideFooterPanel() { FooterPanelObject->setVisible(false); }
    void ShowStory() { StoryObject->setVisible(true); }
    void HideStory() { StoryObject->setVisible(false); }
    void ShowLoginBonus() { LoginBonusObject->setVisible(true); }
    void HideLoginBonus() { LoginBonusObject->setVisible(false); }
    void ShowNotice() { NoticeObject->setVisible(true); }
    void HideNotice() { NoticeObject->setVisible(false); }
    void HideAllScreen();
    // The login bonus, and when that is closed the notice.
    void StartDialogCheck(LoginController *login, NoticeController *notice);

    QQuickItem *MainScreen = nullptr, *FooterPanelObject = nullptr, *StoryObject = nullptr, *NoticeObject = nullptr,
               *LoginBonusObject = nullptr;
};

class DeviceController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    using GameItem::GameItem;
    Q_INVOKABLE QString GetSystemDate() const;
    Q_INVOKABLE void UnloadAssets();
    // StopTasks takes no argument, so this cannot single out one task of the controller.
    void StopOnlineChecker() { StopTasks(); }
};

class FooterController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int currentTab READ Tab NOTIFY changed)
    Q_PROPERTY(QVariantList onIcons MEMBER OnIcons)
    Q_PROPERTY(QVariantList offIcons MEMBER OffIcons)
public:
    // The order counts: Tab() passes the value to QML as an int, so Main is 0, Story 1, Chat 2,
    // PetCamera 3 and Other 4. A new entry in between shifts the numbers after it.
    enum class FooterTab { Main, Story, Chat, PetCamera, Other };
    using GameItem::GameItem;

    Q_INVOKABLE void ShowHome();
    Q_INVOKABLE void ShowStory();
    Q_INVOKABLE void ShowPetCamera();
    Q_INVOKABLE void ShowChat();
    Q_INVOKABLE void TurnIconsOff();
    int Tab() const { return int(currentTab); }

    // Whoever writes this directly must also emit changed, or QML bindings on currentTab keep the
    // old number.
    FooterTab currentTab = FooterTab::Main;
    // Their properties have no NOTIFY signal, so bindings do not follow a later change of these
    // lists.
    QVariantList OnIcons, OffIcons;

signals:
    void changed();

private:
    void Enter(FooterTab tab);
};

class AppManager : public Drov::DebugScreen, public Instanced<AppManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::ViewController *view MEMBER View)
    Q_PROPERTY(Drov::FooterController *footer MEMBER Footer)
    Q_PROPERTY(Drov::DeviceController *device MEMBER Device)
    Q_PROPERTY(Drov::LoginController *loginBonus MEMBER LoginBonus)
    Q_PROPERTY(Drov::NoticeController *notice MEMBER Notice)
public:
    explicit AppManager(QQuickItem *parent = nullptr) : DebugScreen(parent), Instanced(this) {}
    void OnBeforeUnload() override;

    ViewController *View = nullptr;
    FooterController *Footer = nullptr;
    DeviceController *Device = nullptr;
    LoginController *LoginBonus = nullptr;
    NoticeController *Notice = nullptr;

protected:
    // Waits for the start because QML assigns the properties only after the constructor has run;
    // there the controllers would still be null.
    void OnStart() override { Init(); }

private:
    void Init();
};
} // namespace Drov
