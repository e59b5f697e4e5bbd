/*
 * Runs the prototype's screens: a footer switches between tabs, and dialogs for the login bonus
 * and the notice come up at the start. Each tab goes through Enter first, which notes the tab,
 * collects garbage and, except for Chat, hides the screens. What a tab shows must therefore come
 * after Enter, or it would be hidden again. Pet camera and chat add test scenes, which are
 * unloaded with the manager.
 */
#include "debug/prototype/AppManager.h"

#include "common/GlobalVariables.h"
#include "debug/DebugScenes.h"
#include "debug/prototype/SettingData.h"
#include "engine/core/FrameLoop.h"

#include <QQmlEngine>

using namespace Qt::StringLiterals;

namespace Drov {
void AppManager::Init()
{
    View->HideAllScreen();
    Footer->ShowHome();
    View->StartDialogCheck(LoginBonus, Notice);
}

void AppManager::OnBeforeUnload() { DebugScenes::UnloadAll(); }

void ViewController::HideAllScreen()
{
    HideMainScreen();
    HideFooterPanel();
    HideStory();
}

void ViewController::StartDialogCheck(LoginController *login, NoticeController *notice)
{
    // Runs as a task, so that waiting does not hold up the frames. It looks every 0.1 seconds and
    // goes on to the notice once the login bonus is hidden or CloseDialogCheck says false.
    Start([=, this]() -> Task {
        LoginBonusObject->setVisible(login->LoginCheck());
        while (LoginBonusObject->isVisible() && login->CloseDialogCheck()) co_await Seconds(.1);
        NoticeObject->setVisible(notice->ShowCheck());
        if (notice->ShowCheck()) notice->ShowWebView();
    });
}

QString DeviceController::GetSystemDate() const
{
    const auto &clock = FrameLoop::Get();
    return clock.WallClock().toTimeZone(clock.Zone()).toString(u"yyyy/MM/dd HH:mm:ss"_s);
}

void DeviceController::UnloadAssets()
{
    // An object that was not made by QML may have no engine; then there is nothing to collect.
    if (QQmlEngine *engine = qmlEngine(this)) engine->collectGarbage();
}

void NoticeController::ShowWebView()
{
    page = GlobalVariables::NoticeWebUrl;
    emit pageChanged();
}

void NoticeController::HideWebView(bool showToggle)
{
    SettingData::SetBool(showKey, showToggle);
    page.clear();
    emit pageChanged();
}

void NoticeController::HideNoticeUIView()
{
    if (backdrop) backdrop->setVisible(false);
    if (notice) notice->setVisible(false);
}

void FooterController::Enter(FooterTab tab)
{
    currentTab = tab;
    emit changed();
    AppManager::Instance()->Device->UnloadAssets();
    if (tab != FooterTab::Chat) AppManager::Instance()->View->HideAllScreen();
}

void FooterController::ShowHome()
{
    Enter(FooterTab::Main);
    AppManager::Instance()->View->ShowMainScreen();
    AppManager::Instance()->View->ShowFooterPanel();
}

void FooterController::ShowStory()
{
    Enter(FooterTab::Story);
    AppManager::Instance()->View->ShowStory();
    AppManager::Instance()->View->ShowFooterPanel();
}

void FooterController::ShowPetCamera()
{
    Enter(FooterTab::PetCamera);
    // Add passes over names that are already there, so everything goes first and the three scenes
    // start anew.
    DebugScenes::UnloadAll();
    for (const QString &scene : {u"PetCameraTest"_s, u"kast_BG"_s, u"kast_motion_all_debug"_s}) DebugScenes::Add(scene);
}

void FooterController::ShowChat()
{
    Enter(FooterTab::Chat);
    DebugScenes::Add(u"Chat_test"_s);
}

void FooterController::TurnIconsOff()
{
    // The first round hides the lit icons, the second shows the unlit ones, at most two of each.
    // Shorter lists are fine, and entries that are no items are passed over.
    for (const auto &[icons, on] : {std::pair(OnIcons, false), std::pair(OffIcons, true)})
        for (const QVariant &icon : icons.first(std::min(qsizetype(2), icons.size())))
            if (auto *item = icon.value<QQuickItem *>()) item->setVisible(on);
}
} // namespace Drov

#include "moc_AppManager.cpp"
