/*
 * Describes the web page dialog to QML and to its callers. QML hands in the frame and the back
 * view through properties and reads the rest through getters, with separate signals for the
 * option, the toggle and the reload button. option starts as a default object, so the getters work
 * before the first Show.
 */
#pragma once
// A web page in a dialog: news, help, banners.
#include "common/Enums.h"
#include "shell/dialogs/WebFrame.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class CommonWebViewDialogUI : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::WebFrame *page MEMBER ostrel)
    Q_PROPERTY(AnimatedView *backView MEMBER backView)
    Q_PROPERTY(QString toggleText READ ToggleText NOTIFY optionChanged)
    Q_PROPERTY(bool toggleOn READ ToggleOn NOTIFY toggleOnChanged)
    Q_PROPERTY(bool topXButton READ TopXButton NOTIFY optionChanged)
    Q_PROPERTY(QString closeText READ CloseText NOTIFY optionChanged)  // empty: as the template has it
    Q_PROPERTY(QList<qreal> spacers READ Spacers NOTIFY optionChanged) // top, after the page, after the check box, bottom
    Q_PROPERTY(bool reloadButton READ ReloadButton NOTIFY reloadButtonChanged)
public:
    struct SpacerHeights {
        float TopSpacerHeight = 30, AfterWebViewSpacerHeight = 30, AfterToggleSpacerHeight = 30, BottomSpacerHeight = 30;
    };
    struct CommonWebViewDialogUIDisplayOption : ScreenBase::DisplayOptionBase {
        QString WebViewURL, ToggleTextStr;
        bool IsToggleOn = false;
        bool ShowTopCloseButton = true;
        bool DestroyAfterClosed = false;
        // Gets the button and the toggle state at the moment of the press, before the dialog
        // hides.
        std::function<void(Enums::CommonDialogButtonEnums, bool)> OnCloseAction;
        SpacerHeights SpacerHeightSettings;
        // Off by default, as is the back key; ShowNoticeDialog turns both on.
        bool AutoPlaySe = false;
        bool AllowAndroidBackButton = false;
    };
    // Only this kind brings its own close text; for others CloseText returns an empty string.
    struct NoticeWebViewDialogDisplayOption : CommonWebViewDialogUIDisplayOption {
        QString CloseButtonTextStr;
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void Hide() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void PressClose() { Close(Enums::CommonDialogButtonEnums::CloseButton); }
    Q_INVOKABLE void PressTopX() { Close(Enums::CommonDialogButtonEnums::TopXButton); }
    Q_INVOKABLE void FlipToggle();
    Q_INVOKABLE void Reload();
    Q_INVOKABLE void OnPageError();

    QString ToggleText() const { return option->ToggleTextStr; }
    bool ToggleOn() const { return toggleOn; }
    bool TopXButton() const { return option->ShowTopCloseButton; }
    QString CloseText() const;
    QList<qreal> Spacers() const;
    bool ReloadButton() const { return reloadButton; }

signals:
    void optionChanged();
    void toggleOnChanged();
    void reloadButtonChanged();

private:
    void Close(Enums::CommonDialogButtonEnums button);
    void ShowReloadButton(bool on);

    std::shared_ptr<CommonWebViewDialogUIDisplayOption> option = std::make_shared<CommonWebViewDialogUIDisplayOption>();
    // Assigned by QML through page; it is used without a null check, so it must be set before the
    // dialog is shown.
    WebFrame *ostrel = nullptr;
    // May stay null: Show and Hide then skip it.
    AnimatedView *backView = nullptr;
    bool toggleOn = false;
    bool reloadButton = false;
    // Set by the first Close and cleared by Show, so one showing gives one answer at most.
    bool closing = false;
    // True from a page error until its message reports back or Reload is called; further errors
    // are ignored meanwhile.
    bool webviewNetworkErrorDialogShowing = false;
};

namespace WebViewDialogUtil {
// Opens the news and tells the server that she looked at them.
UIBase *ShowNoticeDialog(const ScreenBase *screen, QQuickItem *parent);
} // namespace WebViewDialogUtil
} // namespace Drov
