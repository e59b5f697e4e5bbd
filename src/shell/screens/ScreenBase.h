#pragma once
// The base of every screen, footer and loading indicator. The screen manager drives its steps: OnConnect runs to its
// end, then OnShow, and OnUpdate in every frame until another screen is asked for. Derive from it as Drov::ScreenBase:
// without the namespace the checker of templates does not find the base.
#include "engine/canvas/CanvasLayer.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Objects.h"
#include "shell/screens/ScreenType.h"
#ifndef Q_MOC_RUN
#include <functional>
#include <memory>
#include <typeinfo>
#endif

namespace Drov {
class UIBase;

class ScreenBase : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    // What the opener hands over. Screens and dialogs derive their own and ask for it with ExactOption.
    struct DisplayOptionBase {
        virtual ~DisplayOptionBase() = default;
        ScreenType CalledFromScreenType;
        void CalledFromScreen(const ScreenBase *screen)
        {
            if (screen) CalledFromScreenType = ScreenType::Of(screen);
        }
    };
    using DisplayOption = std::shared_ptr<DisplayOptionBase>;
    using DoneTask = std::function<void()>;

    explicit ScreenBase(QQuickItem *parent = nullptr) : GameItem(parent) {}
    ~ScreenBase() override;

    // A screen takes the place of those before it, and the tab bar goes with them, unless it says otherwise.
    virtual bool LiesOver() const { return false; }    // on the screen before, which stays
    virtual bool KeepsTabBar() const { return false; } // shows it, or leads back to where it is
    // What base OnConnect tells her. A local screen comes before the login.
    virtual bool IsShowMissionToast() const { return !LiesOver() && !IsLocalScreen; }
    virtual bool IsShowIllBoyEndDialog() const { return !LiesOver() && !IsLocalScreen; }
    void OnUpdate() override {} // only while this is the showing screen
    virtual Task OnConnect(DisplayOption option);
    virtual void OnShow();
    virtual void OnBeforeUnload() {}
    virtual void OnAndroidBackButtonPressed() {}
    virtual void Dismiss() { Destroy(); } // footers and indicators may take their leave first
    // The three transitions wait until the screen has run `doneTask`, exactly once.
    virtual void OnConnectionTimedOut(DoneTask doneTask) { doneTask(); }
    virtual void OnScreenWillChangeToChat(DoneTask doneTask) { doneTask(); }
    virtual void OnScreenWillChangeToHome(DoneTask doneTask) { doneTask(); }

    void OnShowBase();
    void UpdateDefaultScreenName() { PrefabName = objectName(); }
    void OnBeforeScreenTransition() { SetIsShowingScreen(false); }
    bool IsShowingScreen() const { return isShowingScreen; }
    void SetIsShowingScreen(bool on);

    QString PrefabName;
    bool AutoPlayBGM = true;
    bool AutoPauseBGM = false;
    bool IsLocalScreen = false;
    bool AllowBackButton = false;
    bool KeepsGround = false; // it draws one ground for the dialogs that follow each other on it
    std::function<void()> onClosedTransitionDialog;
    CanvasLayer *CommonDialogParent = nullptr; // the parent of dialogs that end with this screen

protected:
    // Runs `onFinished` when the server has confirmed that the yami effect is over.
    Task connectIllBoyEndApi(std::function<void()> onFinished);
    UIBase *showIllBoyEffectEndDialog(QQuickItem *dialogParent);
    void OnDestroy() override;

private:
    friend class ScreenManager;
    void Init();

    bool isShowingScreen = false;
    TaskHandle finalize; // what is showing this screen
};

using DisplayOption = ScreenBase::DisplayOption;

// The option as exactly this kind, or none; a derived kind does not count.
template<class T> T *ExactOption(const DisplayOption &option)
{
    if (!option) return nullptr;
    const auto &held = *option;
    return typeid(held) == typeid(T) ? static_cast<T *>(option.get()) : nullptr;
}

// auto option = NewOption<StoreDisplayOptions>(this);
template<class T = ScreenBase::DisplayOptionBase> std::shared_ptr<T> NewOption(const ScreenBase *calledFrom = nullptr)
{
    auto option = std::make_shared<T>();
    option->CalledFromScreen(calledFrom);
    return option;
}
} // namespace Drov
