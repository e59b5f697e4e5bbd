/*
 * Works the ad service by hand and writes its reports to a log on the page. Open sets the modes
 * and creates the ad with a listener; Load, Show and LoadAndShow then act on that ad, and its
 * reports come back through Heard. Page Ad2 preloads on opening and shows a film as soon as it is
 * received, while Ad1 waits for the button. Callbacks test their Ref to the page before they touch
 * it.
 */
#include "debug/ads/SDKTest.h"

#include "debug/ads/SDKTestUtil.h"
#include "engine/services/Device.h"
#include "net/VersionManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Step = AdService::Step;

static AdService &Ads() { return *Device::Get().Ads; }
static QString Said(bool value) { return value ? u"True"_s : u"False"_s; }

void SDKTest::SoftStart()
{
    sdkVersion = Ads().Version();
    appVersion = VersionManager::CurrentVersions.appVersion;
    infos = SDKTestUtil::GetDeviceInfo();
    Prepare([self = Ref(this)](bool isProtected) {
        if (self) self->Log(u"IsEUAccess "_s + Said(isProtected));
    });
    emit changed();
}

QString SDKTest::Modes() const { return u"[Test:%1] [Debug:%2]"_s.arg(Said(testMode), Said(debugMode)); }

void SDKTest::Open(Block page)
{
    // The modes go to the service only here, so a toggle changed later counts from the next Open.
    Ads().SetModes(testMode, debugMode);
    Ads().Create(placementID, [self = Ref(this)](const AdService::Report &report) {
        if (self) self->Heard(report);
    });
    if (page == Block::Ad2) Ads().Preload(Warning());
    blk = page;
    emit changed();
}

void SDKTest::OpenInfo()
{
    blk = Block::Info;
    // The page shows at once; the code is added when the answer comes, and Log then emits changed
    // for it.
    Ads().FindCountry([self = Ref(this)](const QString &code) {
        if (!self) return;
        self->countryCode = code;
        self->Log(u"CountryCode "_s + code);
    });
    emit changed();
}

void SDKTest::Back()
{
    // Only an ad page clears its log on the way back. From the info page the messages stay, the
    // country code among them.
    if (blk != Block::Info) {
        isLoading = false;
        messages.clear();
    }
    blk = Block::Title;
    emit changed();
}

void SDKTest::StartLoading()
{
    isLoading = true;
    Ads().Load(Warning());
}

void SDKTest::Load()
{
    Log(u"click load button."_s);
    StartLoading();
}

void SDKTest::Show()
{
    Log(u"click show button."_s);
    if (Ads().IsReady()) Ads().Show();
}

void SDKTest::LoadAndShow()
{
    Log(u"click load & show button."_s);
    // Without a ready film this only starts loading; on page Ad2, Heard shows the film once it is
    // received.
    if (Ads().IsReady())
        Ads().Show();
    else
        StartLoading();
}

void SDKTest::Log(const QString &message)
{
    const auto &clock = FrameLoop::Get();
    messages.prepend(clock.WallClock().toTimeZone(clock.Zone()).toString(u"MM/dd HH:mm:ss "_s) + message);
    // One message comes in at a time, so dropping one is enough: the 201st pushes out the oldest.
    if (messages.size() > MostMessages) messages.removeLast();
    emit changed();
}

void SDKTest::Heard(const AdService::Report &report)
{
    const auto named = [&](const char *event) { return QLatin1StringView(event) + u" adnwName="_s + report.Network; };
    switch (report.What) {
    case Step::LoadStarted:
        return Log(named("LoadStart"));
    case Step::LoadResult:
        return Log(named("LoadResult") + u", success=%1, message=%2"_s.arg(Said(report.Good), report.Reason));
    case Step::Received:
        // Cleared before Log, whose changed signal then finds the flag already up to date.
        isLoading = false;
        Log(named("Receive"));
        if (blk == Block::Ad2) Ads().Show();
        return;
    case Step::FailedToLoad:
        isLoading = false;
        return Log(u"FailToLoad error="_s + report.Reason);
    case Step::FailedToShow:
        return Log(u"FailToShow error="_s + report.Reason);
    case Step::Opened:
        return Log(named("Open"));
    case Step::Completed:
        return Log(named("Complete"));
    case Step::Closed:
        return Log(u"Close adnwname=%1, AdClicked=%2"_s.arg(report.Network, Said(report.Good)));
    case Step::Expired:
        isLoading = false;
        Log(u"Expire"_s);
    }
}

void SDKTest::OnDestroy()
{
    // The service belongs to the device and not to this page, so an empty listener takes the place
    // of the page's own before the base class cleans up.
    Ads().Create({}, {});
    DebugScreen::OnDestroy();
}
} // namespace Drov

#include "moc_SDKTest.cpp"
