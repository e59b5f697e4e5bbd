/*
 * Takes the title from its first frame to the tap that hands over to InitScreen. OnConnect loads
 * the sounds and notes whether this is the first run; OnShow uses that to choose between the
 * coroutine of logo pages and going straight to onShowAfterLogo, where both ways meet. There the
 * labels are filled in, the terms are put up if needed and TapTitle is let through. The buttons
 * steer the running coroutine through plain flags, which it looks at once a frame.
 */
#include "startup/TitleScreenMain.h"

#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/core/AppEvents.h"
#include "engine/services/Device.h"
#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "startup/InitScreen.h"
#include "startup/TitleScreenAgreementDialog.h"

#include <QCoreApplication>
#include <QRandomGenerator>

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::SoundType;

Task TitleScreenMain::OnConnect(DisplayOption option)
{
    // An option of another type leaves firstRun as it was, which is true for a new object.
    if (const auto *title = ExactOption<TitleDisplayOption>(option)) firstRun = title->FirstRun;
    using ContentType = AudioHolder::ContentType;
    co_await InitScreen::LoadSystemSounds();
    // They go on when the title has gone.
    if (auto *sounds = SoundManager::Instance())
        co_await sounds->PreloadCueSheetsForScreenCoroutine(
            {{GlobalVariables::TitleBGMOnStorage, SoundType::BGM, true, ContentType::Local, GlobalVariables::PathToLocalBGM},
             {Him::Of(1).TitleVoiceSheet(), SoundType::Voice, true, ContentType::Local, GlobalVariables::PathToLocalVoices},
             {Him::Of(2).TitleVoiceSheet(), SoundType::Voice, true, ContentType::Local, GlobalVariables::PathToLocalVoices}},
            sounds->DummyMirelChapterScreenBase);
    // Must be off before the base class connects; onShowAfterLogo starts the music itself.
    AutoPlayBGM = false; // the music waits for the terms
    co_await ScreenBase::OnConnect(option);
}

void TitleScreenMain::OnShow()
{
    ErrorManager::Instance()->OnServerReturnsError.Add(this, [this](qint64, const auto &errors) { OnServerReturnsError(errors); });
    // On the first run ScreenBase::OnShow is left to FadeInoutLogo, which calls it one frame
    // later, when the logo layer already covers the title.
    if (firstRun) {
        Start([this] { return FadeInoutLogo(); });
        return;
    }
    onShowAfterLogo();
    ScreenBase::OnShow();
}

// In steps of a frame: a whole fade takes thirty of them.
Task TitleScreenMain::Fade(double *opacity, double to)
{
    // With a fade time of 2 the step is 1/60, so going from 0 to 1 takes about sixty frames. The
    // min and max below land exactly on the target, which lets the loop end on a plain comparison.
    // A skip leaves the opacity where it stands.
    const double step = 1 / GlobalVariables::LogoScreenFadeTime / 30;
    while (*opacity != to && !skipButtonPressed) {
        *opacity = to > *opacity ? std::min(to, *opacity + step) : std::max(to, *opacity - step);
        emit logoChanged();
        co_await EndOfFrame();
    }
}

Task TitleScreenMain::FadeInoutLogo()
{
    logoShowing = true;
    co_await EndOfFrame();
    ScreenBase::OnShow();
    for (logoPage = 0; logoPage < logoPages; ++logoPage) {
        // Reset for each page, so one skip ends one page: it cuts short the fade in, the wait and
        // the fade out alike. The new page number reaches the template with the signal from Fade's
        // first step.
        skipButtonPressed = false;
        logoOpacity = 0;
        if (logoPage == 0) {
            // An even draw between the two: 0 plays sys_01_0005, 1 plays sys_02_0005.
            const int who = QRandomGenerator::global()->generateDouble() > 0.5 ? 0 : 1;
            SoundManager::Instance()->Play(Him::Of(who + 1).TitleVoiceSheet(), u"sys_0%1_0005"_s.arg(who + 1), false, 1);
        }
        co_await Fade(&logoOpacity, 1);
        // Pages 0 and 1 stand for the logo time, later ones for the warning time.
        const double until =
            FrameLoop::Get().GameTime() + (logoPage < 2 ? GlobalVariables::LogoScreenWaitTime : GlobalVariables::WarningScreenWaitTime);
        while (FrameLoop::Get().GameTime() < until && !skipButtonPressed) co_await EndOfFrame();
        co_await Fade(&logoOpacity, 0);
        // The draw above is out of reach here, so both possible voices are stopped. A voice that
        // runs on into a later page is not cut by skipping that page.
        if (skipButtonPressed && logoPage == 0)
            for (int who : {0, 1}) SoundManager::Instance()->Stop(Him::Of(who + 1).TitleVoiceSheet(), u"sys_0%1_0005"_s.arg(who + 1));
    }
    logoOpacity = 0;
    // If the last page was skipped the flag is still set and this ends at once; onShowAfterLogo
    // then puts the layer to 0 itself.
    co_await Fade(&logoLayerOpacity, 0);
    logoShowing = false;
    onShowAfterLogo();
}

// Reached with or without logos. The music starts here if the terms were accepted before,
// otherwise from the dialog's OK callback.
void TitleScreenMain::onShowAfterLogo()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    const QString id = PlayerDataManager::CurrentSessionInfo.titleScreenId;
    // Without an id the label stays empty, rather than showing its wording around nothing.
    idText = id.isEmpty() ? QString() : QString(TextHolder::IDText).replace(u"<id>"_s, id);
    versionText = QString(TextHolder::VersionText).replace(u"<version>"_s, VersionLine());
    emit changed();
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
    logoLayerOpacity = 0;
    emit logoChanged();

    if (PlayerDataManager::DidPlayerAcceptedAgreement()) {
        ScreenBGMPlayer::Instance()->Play(false);
    } else {
        auto terms = NewOption<TitleScreenAgreementDialog::CommonDialogUIDisplayOptionBase>(this);
        terms->OnOkButtonPressed = [] { ScreenBGMPlayer::Instance()->Play(false); };
        screens->CreateDialogFromPrefabObj(u"TitleScreenAgreementDialog"_s, terms, CommonDialogParent);
    }
    PlayTitleCallOut();
    // Until this is set TapTitle goes no further than its sound, so a tap during the logos cannot
    // begin the start-up.
    allSystemPopupShown = true;
}

void TitleScreenMain::PlayTitleCallOut()
{
    // An id that belongs to nobody, as before a choice is made, gives silence.
    const int boy = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    if (Him::Of(boy)) SoundManager::Instance()->Play(Him::Of(boy).TitleVoiceSheet(), u"sys_0%1_0006"_s.arg(boy), false, 1);
}

void TitleScreenMain::StopAllTitleCallOut()
{
    for (int boy : {1, 2})
        for (const QString &cue : {u"sys_0%1_0006"_s, u"sys_0%1_0007"_s})
            SoundManager::Instance()->Stop(Him::Of(boy).TitleVoiceSheet(), cue.arg(boy));
}

void TitleScreenMain::TapTitle()
{
    // Sounds even when the tap is then refused.
    SoundUtil::PlaySe(SoundUtil::SeType::Okstrong);
    if (!allSystemPopupShown || Deal::Instance()->IsBusy()) return; // another account is moving in
    // The clearing has to come before Init, which begins the start-up chain.
    ClearCacheIfAsked();
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = false;
    InitScreen::Instance()->Init();
}

void TitleScreenMain::onClickMenu()
{
    const double now = FrameLoop::Get().RealTime();
    // A second tap within half a second is dropped and does not restart the count: after one at
    // 10.0, a tap at 10.3 is ignored and one at 10.5 works. A negative lastMenuTap means there was
    // none yet.
    if (inRunningMenuAnimation || (lastMenuTap >= 0 && now - lastMenuTap < 0.5)) return;
    lastMenuTap = now;
    menuOpen = !menuOpen;
    emit menuChanged();
}

void TitleScreenMain::onClickCustomerSupport()
{
    if (!inRunningMenuAnimation) Device::Get().System->OpenAddress(QUrl(GlobalVariables::GetCustomerSupportUrl()));
}

void TitleScreenMain::onClickCasheClear()
{
    if (!inRunningMenuAnimation) ShowCacheClearDialog();
}

void TitleScreenMain::onClickSwitchID()
{
    // Refused while a Deal is running, because the switch itself runs as one.
    if (!inRunningMenuAnimation && !Deal::Instance()->IsBusy()) ShowUserDataSwitchDialogWarning();
}

void TitleScreenMain::CopyVersion()
{
    if (IsReleaseBranch()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Ok);
    VersionManager::CopyVersionDataToClipboard(PlayerDataManager::CurrentSessionInfo.titleScreenId);
    ShowMessage(this, u"コピーしました。"_s);
}

bool TitleScreenMain::IsReleaseBranch()
{
    const QString &branch = VersionManager::CurrentVersions.branch;
    return branch == GlobalVariables::ProductionBranchName || branch == GlobalVariables::MasterBranchName;
}

QString TitleScreenMain::VersionLine()
{
    // On a release branch this is the bare version, such as 1.2.0. Elsewhere branch and build
    // follow, such as 1.2.0 (stg 57); a branch that is not in the table gets no prefix, giving
    // 1.2.0 (57).
    const QString version = QCoreApplication::applicationVersion();
    if (IsReleaseBranch()) return version;
    static const QHash<QString, QString> prefixes{{GlobalVariables::StagingBranchName, u"stg "_s},
                                                  {GlobalVariables::FeatureBranchName, u"fea "_s},
                                                  {GlobalVariables::DevelopmentBranchName, u"dev "_s},
                                                  {GlobalVariables::QABranchName, u"qa "_s},
                                                  {GlobalVariables::SandboxBranchName, u"san "_s}};
    const auto &versions = VersionManager::CurrentVersions;
    return u"%1 (%2%3)"_s.arg(version, prefixes.value(versions.branch), versions.build);
}

void TitleScreenMain::OnAndroidBackButtonPressed()
{
    if (logoShowing)
        SkipLogo();
    else
        ShowAppicationQuitConfirmation();
}

void TitleScreenMain::ShowAppicationQuitConfirmation()
{
    // Started on the ScreenManager because this function is static and has no screen of its own to
    // run the task on.
    ScreenManager::Instance()->Start([]() -> Task {
        if (co_await Ask(Instance(), TextHolder::CloseAppConfirmationText)) AppEvents::Get().Quit();
    });
}
} // namespace Drov

#include "moc_TitleScreenMain.cpp"
