#include "shell/screens/ScreenBase.h"

#include "common/Etc.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Doors.h"
#include "shell/screens/ScreenCalls.h"

using namespace Qt::StringLiterals;

namespace Drov {
ScreenBase::~ScreenBase() { finalize.Stop(); }

void ScreenBase::OnDestroy()
{
    finalize.Stop();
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
    const QString text = Etc::FillTextByKey(
        u"5-1-1IllBoyEffectEnd-text"_s,
        u"病み彼氏機能の\n有効期間が終了しました。\n\n引き続き続けたい場合は\nストアでヤミアイテムを\n交換してください。"_s);
    const auto option = QuestionOption(this, {.Text = text,
                                              .Yes = Etc::FillTextByKey(u"Common-GoToStore-text"_s, u"ストアへ"_s),
                                              .No = Etc::FillTextByKey(u"Common-CLOSE-text"_s, u"閉じる"_s),
                                              .Figure = u"him"_s});
    // The dialog lies above all screens and may outlive this one.
    option->OnCloseAction = [screen = Ref<ScreenBase>(this), from = ScreenType::Of(this)](Enums::CommonDialogButtonEnums button, bool) {
        if (button == Enums::CommonDialogButtonEnums::CancelButton) {
            if (screen && screen->onClosedTransitionDialog) screen->onClosedTransitionDialog();
        } else if (button == Enums::CommonDialogButtonEnums::OKButton) {
            auto store = NewOption<StoreDisplayOptions>();
            store->CalledFromScreenType = from;
            store->ForceMenuSelection = StoreMenuSelection::IllBoy;
            Doors::Go(ScreenAddress::StoreBoxScreenAddress, store);
        }
    };
    return ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option, dialogParent);
}
} // namespace Drov

#include "moc_ScreenBase.cpp"
