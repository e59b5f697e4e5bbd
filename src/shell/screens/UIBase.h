#pragma once
// The base of every dialog: one way to show and hide over an animated view, and one end.
#include "engine/canvas/AnimatedView.h"
#include "shell/screens/ScreenBase.h"

namespace Drov {
class UIBase : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool onGround MEMBER onGround NOTIFY onGroundChanged) // its screen draws one: it needs none of its own
    Q_PROPERTY(AnimatedView *dialogUiView MEMBER dialogUiView)       // a dialog without one shows and hides at once
public:
    explicit UIBase(QQuickItem *parent = nullptr) : GameItem(parent) {}

    virtual void Show(DisplayOption option) { Show(std::move(option), false); }
    virtual void Show(DisplayOption option, bool isDestroyAfterClosed);
    virtual void Hide() { Hide(true); }
    virtual void Hide(bool isAnimation);
    virtual void OnAndroidBackButtonPressed() {}
    // It can take input: fully shown and not on its way out.
    bool Interactable() const { return !dialogUiView || dialogUiView->BlocksTouches(); }

    static void PlaySystemSe(const QString &cue); // a cue of the interface's sheet, once

    std::function<void()> CallOnDestroy, OnFinishedShow, OnFinishedHide;

signals:
    void onGroundChanged();

protected:
    void OnDestroy() override;
    void Finish(); // destroys or deactivates

    bool onGround = false;
    AnimatedView *dialogUiView = nullptr;
    bool isDestroyAfterClosed = false;
};
} // namespace Drov
