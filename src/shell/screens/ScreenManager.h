#pragma once
// Puts every screen, footer, loading indicator and dialog on the canvas, and leads the back key to the topmost one.
#include "common/Enums.h"
#include "engine/canvas/GameCanvas.h"
#include "shell/screens/ScreenAddress.h"
#include "shell/screens/ScreenBase.h"

class Templates;

namespace Api {
struct MissionToastResponseData;
}

namespace Drov {
class UIBase;

class ScreenManager : public Manager, public Instanced<ScreenManager> {
    Q_OBJECT
public:
    using CallBack = std::function<void(ScreenBase *)>;
    using OnFailed = std::function<void()>;
    static constexpr int LOADING_SCREEN_FIRST_ORDER = 90, FOOTER_SCREEN_FIRST_ORDER = 80, CONTENT_SCREEN_FIRST_ORDER = 0;

    ScreenManager(GameCanvas &canvas, Templates &templates);

    // False: not accepted (less than two frames after the last request, or a system error popup is up). Then, and when
    // the template cannot be made (`onFailed`), the old screen goes on, without the indicator that was put up for the new one.
    bool ShowScreen(const QString &screenAddressStr, DisplayOption displayOption = {}, CallBack callBack = {}, OnFailed onFailed = {});
    bool ShowLocalScreen(const QString &screenName, DisplayOption displayOption = {}, CallBack callBack = {}, OnFailed onFailed = {});
    bool ShowFooter(const QString &footerAddressStr, DisplayOption displayOption = {}, CallBack callBack = {}, OnFailed onFailed = {});
    // Asks in each frame until it is accepted, then waits for the screen; none if its template cannot be made.
    TaskOf<Ref<ScreenBase>> ShowScreenAndWait(QString screenAddressStr, DisplayOption displayOption = {});

    void UnloadPreviousScreen(); // all that showed before the newest one
    void UnloadScreensByType(ScreenType type);
    void IsActiveScreensByType(ScreenType type, bool isActive);
    std::vector<ScreenBase *> SearchForScreenInList(ScreenType type) const;
    void UnloadFooterByType(ScreenType type);
    void IsActiveFooterByType(ScreenType type, bool isActive);
    std::vector<ScreenBase *> SearchForFootersInList(ScreenType type) const;
    void DestroyAllFooters();
    ScreenBase *ShowingLastScreen() const { return ShowingScreenList.empty() ? nullptr : ShowingScreenList.back(); }
    QQuickItem *CanvasToast() const { return canvas.Toasts(); }
    Templates &AllTemplates() const { return templates; }

    // For the return to the title. Every request that is still on its way ends with the first.
    void KillCurrentFinalizeCoroutines();
    void DestroyAllScreenAndFooterObjectsFromParents();
    void CleanAllGlobalDialogs();
    void DestroyAllLoadingScreen();

    ScreenBase *AddLoadingIndicator(Enums::LoadingScreenType type);
    std::vector<ScreenBase *> GetLoadingScreenByType(Enums::LoadingScreenType type) const;
    void DestroyLoadingScreensByType(Enums::LoadingScreenType type);
    // Installed on the transport: the small icon while a server call runs.
    void BeforeConnect();
    void AfterConnect();

    // Without a parent the dialog lies above all screens; with a screen's CommonDialogParent it ends with that screen.
    UIBase *CreateCommonDialog(const QString &objectName, DisplayOption option, QQuickItem *parent = nullptr);
    UIBase *CreateDialogFromPrefabObj(const QString &templateName, DisplayOption option, QQuickItem *parent = nullptr);
    const std::vector<Ref<UIBase>> &ShowingDialogs() const { return showingDialogList; }
    template<class T> T *CreateDialog(const QString &templateName, DisplayOption option, QQuickItem *parent = nullptr);

    // The lock ends at the latest with its owner. Letting go of the handle keeps it.
    InputLock LockInput(const QString &key, Live *owner) { return canvas.Locks()->Lock(key, owner); }
    void UnlockInput(const QString &key) { canvas.Locks()->Unlock(key); }
    void AdjustResolutionForPC() {}

    std::vector<ScreenBase *> ShowingLoadingScreenList, ShowingFooterList, ShowingScreenList;
    std::vector<ScreenType> SkipSortScreenTypeList;
    bool ShowLoadingScreenIfNoneWhenConnects = false;
    bool AllowBackKeyForTutorial = false;
    Observable<bool> UIBlocking;
    Event<> OnAndroidBackButtonPressed;
    Event<const QString &, const QString &> OnScreenBeginLoading; // address or template name; "Screen" or "Footer"
    Event<ScreenBase *, const QString &> OnBeforeScreenShown, OnAftrerScreenShown;
    Event<const Api::MissionToastResponseData &> OnAchieved; // what she has, since the last screen

    // Plugged in from outside: whether a system error popup stops all requests, whether he is in his yami mode, and what
    // tells her that it is over.
    std::function<bool()> SystemErrorPopupBeingShown = [] { return false; };
    std::function<bool()> IsOnIllBoy = [] { return false; };
    std::function<UIBase *(ScreenBase *, QQuickItem *dialogParent)> TellIllBoyEnd;

    void OnUpdate() override;

private:
    struct Request;
    using Pending = std::shared_ptr<Request>;

    bool Accept(Request request, bool keepIndicator = false);
    bool AcceptScreen(Request request, bool keepIndicator);
    Task Run(Pending request);
    Task Finalize(Pending request, ScreenBase *screen);
    void Fail(const Pending &request);
    void DropIndicators(const std::vector<Ref<ScreenBase>> &indicators);
    std::vector<Ref<ScreenBase>> FreeIndicators() const;
    void Unload(ScreenBase *screen);
    void CollectGarbage();
    void SortContentScreens();
    bool IsOutOfOrder(const ScreenBase *screen) const;
    void LiftVeil();
    void SortFooter();
    void SortLoadingScreens();
    void RouteBackKey();

    GameCanvas &canvas;
    Templates &templates;
    std::vector<Pending> pending;
    std::vector<Ref<UIBase>> showingDialogList;
    double lastTimeBackButtonPressed = 0;
    quint64 lastShowScreenRequestFromFrame = 0;
    Ref<ScreenBase> connectIcon; // put up for a server call
    double veilNeededAt = 0;
    bool backKeyDown = false;
};
} // namespace Drov

#include "shell/screens/UIBase.h"

template<class T> T *Drov::ScreenManager::CreateDialog(const QString &templateName, DisplayOption option, QQuickItem *parent)
{
    return dynamic_cast<T *>(CreateDialogFromPrefabObj(templateName, std::move(option), parent));
}
