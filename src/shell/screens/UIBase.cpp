/*
 * Takes a dialog from show to end: the view's hidden event, or a hide without animation, leads to
 * Finish, which destroys or deactivates it as the last Show decided.
 */
#include "shell/screens/UIBase.h"

#include "common/GlobalVariables.h"
#include "shell/sound/SoundManager.h"

namespace Drov {
void UIBase::Show(DisplayOption, bool destroyAfterClosed)
{
    SetActive(true);
    isDestroyAfterClosed = destroyAfterClosed;
    if (!dialogUiView) return;
    dialogUiView->OnShown.Add(this, [this] {
        if (OnFinishedShow) OnFinishedShow();
    });
    dialogUiView->OnHidden.Add(this, [this] {
        // The callback may destroy this dialog, so the reference is tested before a member is
        // touched again.
        const Ref<UIBase> self(this);
        if (const auto finished = OnFinishedHide) finished(); // a copy: it may show the dialog anew
        if (self && !dialogUiView->Showing()) Finish();
    });
    dialogUiView->Show();
}

void UIBase::Hide(bool isAnimation)
{
    if (isAnimation && dialogUiView && dialogUiView->Active()) {
        dialogUiView->Hide();
        return;
    }
    Finish();
}

void UIBase::Finish()
{
    if (isDestroyAfterClosed)
        Destroy();
    else
        SetActive(false);
}

void UIBase::OnDestroy()
{
    // Taken out before it is called, so it runs at most once.
    if (const auto call = std::exchange(CallOnDestroy, {})) call();
    OnFinishedShow = OnFinishedHide = {};
    GameItem::OnDestroy();
}

void UIBase::PlaySystemSe(const QString &cue)
{
    if (auto *sound = SoundManager::Instance()) sound->Play(GlobalVariables::MainGameSEFileOnStorage, cue, false, 1);
}
} // namespace Drov

#include "moc_UIBase.cpp"
