/*
 * Runs a dialog around a web page, from opening to answer. Show sets the state and puts off
 * loading until the show animation has ended. A page error closes the frame and offers Reload. The
 * close buttons and the back key end in Close, which calls the receiver first and hides
 * afterwards. ShowNoticeDialog opens such a dialog for the news and reports the visit to the
 * server.
 */
#include "shell/dialogs/CommonWebViewDialogUI.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "net/Endpoints.h"
#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::CommonDialogButtonEnums;

void CommonWebViewDialogUI::Show(DisplayOption given)
{
    option = std::dynamic_pointer_cast<CommonWebViewDialogUIDisplayOption>(given);
    if (!option) option = std::make_shared<CommonWebViewDialogUIDisplayOption>();
    toggleOn = option->IsToggleOn;
    closing = false;
    ShowReloadButton(false);
    // A page loads only once the dialog stands still: loading makes the animation stutter.
    OnFinishedShow = [this] { ostrel->Load(option->WebViewURL); };
    UIBase::Show(option, option->DestroyAfterClosed);
    if (backView) backView->Show();
    emit toggleOnChanged();
    emit optionChanged();
}

void CommonWebViewDialogUI::Hide()
{
    ostrel->SetOpen(false);
    UIBase::Hide(true);
    if (backView) backView->Hide();
}

void CommonWebViewDialogUI::OnAndroidBackButtonPressed()
{
    if (option->AllowAndroidBackButton) Close(CommonDialogButtonEnums::CloseButton);
}

void CommonWebViewDialogUI::Close(CommonDialogButtonEnums button)
{
    if (std::exchange(closing, true)) return;
    // The receiver may destroy this dialog, so the reference is tested before any member is
    // touched again.
    const Ref<CommonWebViewDialogUI> self(this);
    // Called at the press itself, not after the hide animation as in CommonDialogUIType1.
    if (const auto close = option->OnCloseAction) close(button, toggleOn);
    if (!self) return;
    if (option->AutoPlaySe) PlaySystemSe(GlobalVariables::SeRef02SeOk);
    Hide();
}

void CommonWebViewDialogUI::FlipToggle()
{
    toggleOn = !toggleOn;
    emit toggleOnChanged();
}

void CommonWebViewDialogUI::ShowReloadButton(bool on)
{
    reloadButton = on;
    emit reloadButtonChanged();
}

void CommonWebViewDialogUI::OnPageError()
{
    // closing is tested first, so an error while the dialog leaves does not mark a message as
    // showing.
    if (closing || std::exchange(webviewNetworkErrorDialogShowing, true)) return;
    ostrel->SetOpen(false);
    ShowReloadButton(true);
    // The message can outlive the dialog, hence the guarded reference instead of a plain this.
    ErrorManager::ShowDefaultShowNetworkErrorPopup([self = Ref<CommonWebViewDialogUI>(this)] {
        if (self) self->webviewNetworkErrorDialogShowing = false;
    });
}

void CommonWebViewDialogUI::Reload()
{
    // The message may have been taken away by a more important one, which tells nobody.
    webviewNetworkErrorDialogShowing = false;
    ShowReloadButton(false);
    // Loads the address that the frame holds, not the start page; the URL of the option serves
    // only while the frame has none.
    ostrel->Load(ostrel->Address().isEmpty() ? option->WebViewURL : ostrel->Address());
}

QString CommonWebViewDialogUI::CloseText() const
{
    const auto *notice = ExactOption<NoticeWebViewDialogDisplayOption>(option);
    return notice ? notice->CloseButtonTextStr : QString();
}

QList<qreal> CommonWebViewDialogUI::Spacers() const
{
    const auto &h = option->SpacerHeightSettings;
    return {h.TopSpacerHeight, h.AfterWebViewSpacerHeight, h.AfterToggleSpacerHeight, h.BottomSpacerHeight};
}

UIBase *WebViewDialogUtil::ShowNoticeDialog(const ScreenBase *screen, QQuickItem *parent)
{
    auto option = NewOption<CommonWebViewDialogUI::NoticeWebViewDialogDisplayOption>(screen);
    option->ShowTopCloseButton = false;
    option->WebViewURL = GlobalVariables::NoticeWebUrl;
    option->CloseButtonTextStr = Etc::FillTextByKey(u"Common-CLOSE-text"_s);
    option->DestroyAfterClosed = option->AutoPlaySe = option->AllowAndroidBackButton = true;
    auto *dialog = ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonWebViewDialogName, option, parent);
    if (dialog)
        dialog->Start([]() -> Task {
            Api::MissionProgressInfo call;
            call.Request.mission_type = u"info"_s;
            call.Quiet = true;
            co_await call.Connect();
            // After a failed call the local mark for new entries stays as it was.
            if (call.Ok()) PlayerDataManager::Instance()->SetIsNewInfo(false);
        });
    return dialog;
}
} // namespace Drov

#include "moc_CommonWebViewDialogUI.cpp"
