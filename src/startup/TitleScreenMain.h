/*
 * Declares the title screen, whose methods are split between the logo, menu and tap code and the
 * account code that shares its flags. The template reads the properties, calls the invokable
 * methods and is told of changes by three signals, so a member behind a property has to be
 * followed by its signal when it changes. The private flags carry decisions from one moment to a
 * later one, such as a skip to the next frame or a cache clearing to the next tap.
 */
#pragma once
// The first screen, and the one she returns to: logo pages at the start, then the title, the terms if she has not
// accepted them yet, and a tap that begins the start-up chain.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "records/definitions/Error.h"
#include "shell/screens/ScreenBase.h"

namespace Drov {
// Reached through Instance() by code that may outlive it, which therefore has to allow for there
// being none.
class TitleScreenMain : public Drov::ScreenBase, public Instanced<TitleScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString idText MEMBER idText NOTIFY changed)
    Q_PROPERTY(QString versionText MEMBER versionText NOTIFY changed)
    Q_PROPERTY(int logoPages MEMBER logoPages) // how many the template has
    Q_PROPERTY(int logoPage MEMBER logoPage NOTIFY logoChanged)
    Q_PROPERTY(double logoOpacity MEMBER logoOpacity NOTIFY logoChanged)
    Q_PROPERTY(double logoLayerOpacity MEMBER logoLayerOpacity NOTIFY logoChanged)
    Q_PROPERTY(bool menuOpen MEMBER menuOpen NOTIFY menuChanged)
    Q_PROPERTY(bool menuMoving MEMBER inRunningMenuAnimation) // set by the template
public:
    struct TextHolder {
        static inline const TextByKey VersionText{u"1-4-1TitleScreenVersion-text"};
        static inline const TextByKey IDText{u"1-4-1TitleScreenID-text"};
        static inline const TextByKey CloseAppConfirmationText{u"1-4-1CloseAppOnBackButtonConfirmation-text"};
        static inline const TextByKey DoneCacheClearText{u"1-4-1ClearCacheDone-text"};
        static inline const TextByKey DataTakeOverWarningText{u"1-4-1DataTakeOverwarning-text"};
        static inline const TextByKey DataTakeOverPasswordErrorText{u"1-4-1DataTakeoverError-text"};
        static inline const TextByKey DataTakeOverCompleteText{u"1-4-1DataTakeoverComplete-text"};
        static inline const TextByKey DataTakeOverNotKeptText{u"1-4-1DataTakeoverNotKept-text"};
        static inline const TextByKey AccountAwayText{u"1-4-1AccountAway-text"};
        static inline const TextByKey AccountAwayTitleText{u"1-4-1AccountAwayTitle-text"};
        static inline const TextByKey AccountAwayNewText{u"1-4-1AccountAwayNew-text"};
    };

    // Compared as text with the codes in a server error; it leads to the same message as words
    // refused on the device.
    static inline const QString WrongTakeOverIdErrorCode = QStringLiteral("10000");

    explicit TitleScreenMain(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;
    void StopAllTitleCallOut();
    // Asks whether to leave the game.
    static void ShowAppicationQuitConfirmation();
    void ShowCacheClearDialog();
    void ShowUserDataSwitchDialogWarning();

    Q_INVOKABLE void TapTitle();
    // Only leaves a mark, which Fade and the wait in FadeInoutLogo read on their next frame.
    // Outside the logos it has no effect.
    Q_INVOKABLE void SkipLogo() { skipButtonPressed = true; }
    Q_INVOKABLE void onClickMenu();
    Q_INVOKABLE void onClickCustomerSupport();
    Q_INVOKABLE void onClickCasheClear();
    Q_INVOKABLE void onClickSwitchID();
    Q_INVOKABLE void CopyVersion();

signals:
    void changed();
    void logoChanged();
    void menuChanged();

private:
    Task FadeInoutLogo();
    // The pointer is used across many frames, so it must point to something that lives as long as
    // the task, such as a member and not a local of an ordinary function.
    Task Fade(double *opacity, double to);
    void onShowAfterLogo();
    void PlayTitleCallOut();
    void ClearCacheIfAsked();
    void ShowUserDataSwitchDialog();
    void OnSwitchUserDialogClosed(Enums::CommonDialogButtonEnums button, const QString &id, const QString &password);
    void ShowUserDataSwitchError();
    void OnServerReturnsError(const ErrorFromServerClass &errors);
    // Static and with its strings by value: the task goes on across server calls, when neither the
    // title nor the caller's strings need still exist.
    static Task SwitchUser(QString id, QString password);
    static bool IsReleaseBranch();
    static QString VersionLine();

    QString idText, versionText;
    int logoPages = 0, logoPage = 0;
    // The layer starts opaque so that the title is covered from the first frame until the logos
    // are over.
    double logoOpacity = 0, logoLayerOpacity = 1;
    bool menuOpen = false, inRunningMenuAnimation = false;
    double lastMenuTap = -1;
    // Holds unless OnConnect is given a TitleDisplayOption that says otherwise.
    bool firstRun = true;
    bool skipButtonPressed = false;
    bool allSystemPopupShown = false;
    bool logoShowing = false;
    // Set by the cache dialog's OK, used up by ClearCacheIfAsked at the next tap.
    bool clearAssetBundleCache = false;
};
} // namespace Drov
