#include "shell/screens/ScreenBase.h"

#include "shell/screens/ScreenCalls.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
ScreenBase::~ScreenBase() { finalize.Stop(); }

void ScreenBase::OnDestroy()
{
    finalize.Stop();
    const auto parts = childItems();
    for (QQuickItem *part : parts) // a footer that lies in this screen stays for the next one
        if (auto *footer = qobject_cast<ScreenBase *>(part); footer && GameCanvas::Instance())
            footer->setParentItem(GameCanvas::Instance()->Stage());
    GameItem::OnDestroy();
}

void ScreenBase::SetIsShowingScreen(bool on)
{
    isShowingScreen = on;
    SetUpdating(on);
}

Task ScreenBase::OnConnect(DisplayOption)
{
    if (IsShowMissionToast()) co_await ScreenCalls::Use()->ShowMissionToasts();
    if (IsShowIllBoyEndDialog() && ScreenCalls::Use()->IsIllBoyExpired())
        co_await connectIllBoyEndApi([this] { showIllBoyEffectEndDialog(nullptr); });
}

void ScreenBase::OnShow() { ScreenManager::Instance()->DestroyAllLoadingScreen(); }

void ScreenBase::OnShowBase()
{
    Init();
    SetIsShowingScreen(true);
}

void ScreenBase::Init()
{
    if (CommonDialogParent) return;
    CommonDialogParent = new CanvasLayer(this);
    CommonDialogParent->setObjectName(u"[DIALOGS]"_s);
    CommonDialogParent->setZ(1000);
    const auto fill = [this] { CommonDialogParent->setSize(size()); };
    connect(this, &QQuickItem::widthChanged, CommonDialogParent, fill);
    connect(this, &QQuickItem::heightChanged, CommonDialogParent, fill);
    fill();
}

Task ScreenBase::connectIllBoyEndApi(std::function<void()> onFinished)
{
    if (co_await ScreenCalls::Use()->SyncIllBoyExpiry() && onFinished) onFinished();
}

UIBase *ScreenBase::showIllBoyEffectEndDialog(QQuickItem *dialogParent)
{
    const auto &tell = ScreenManager::Instance()->TellIllBoyEnd;
    return tell ? tell(this, dialogParent) : nullptr;
}
} // namespace Drov

#include "moc_ScreenBase.cpp"
