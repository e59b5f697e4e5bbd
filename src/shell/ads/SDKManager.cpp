#include "shell/ads/SDKManager.h"

#include "common/GlobalVariables.h"
#include "engine/core/AppEvents.h"
#include "engine/services/Device.h"
#include "net/VersionManager.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {
using Enums::LoadingScreenType;
using Step = AdService::Step;

static constexpr double MostPatience = 30; // seconds; a service that never answers counts as one without a film

void SDKManager::LoadShowADS(Callbacks given)
{
    ++requests;
    showing = true;
    request.Stop();
    callbacks = std::move(given);
    ScreenManager::Instance()->AddLoadingIndicator(LoadingScreenType::FullScreen);
    request = Start([this] { return Request(); });
}

Task SDKManager::Request()
{
    co_await NextFrame();
    const QString &branch = VersionManager::CurrentVersions.branch;
    testMode = debugMode = branch != GlobalVariables::ProductionBranchName && branch != GlobalVariables::MasterBranchName;
    _didComplete = _didClose = _didFailToShow = _didFailToLoad = false;
    blk = Block::Ad2;
    auto &ads = *Device::Get().Ads;
    ads.SetModes(testMode, debugMode);
    ads.Create(placementID, [this](const AdService::Report &report) { Note(report); });
    ads.Preload(Warning());
    isLoading = !ads.IsReady();
    if (isLoading)
        ads.Load(Warning());
    else
        ads.Show();

    patience = FrameLoop::Get().RealTime() + MostPatience;
    co_await Until([this] {
        if (FrameLoop::Get().RealTime() > patience) _didFailToLoad = true;
        return (_didClose || _didFailToShow || _didFailToLoad) && !AppEvents::Get().IsPaused();
    });
    ads.Create(placementID, {}); // one that comes now is too late
    isLoading = showing = false;
    ScreenManager::Instance()->DestroyLoadingScreensByType(LoadingScreenType::FullScreen);

    const Callbacks told = std::exchange(callbacks, {});
    if (_didClose) {
        if (told.OnClose) told.OnClose(_didComplete);
    } else if (const auto &failed = _didFailToShow ? told.OnFailToShow : told.OnFailToLoad) {
        failed();
    }
}

void SDKManager::Note(const AdService::Report &report)
{
    switch (report.What) {
    case Step::LoadStarted:
    case Step::LoadResult:
        return;
    case Step::Received:
        isLoading = false;
        patience = FrameLoop::Get().RealTime() + MostPatience;
        if (blk == Block::Ad2)
            Device::Get().Ads->Show();
        else
            _didFailToShow = true; // what it was asked for is over
        return;
    case Step::Opened:
        patience = std::numeric_limits<double>::infinity(); // hers to end
        return;
    case Step::FailedToLoad:
    case Step::Expired:
        isLoading = false;
        _didFailToLoad = true;
        return;
    case Step::FailedToShow:
        _didFailToShow = true;
        return;
    case Step::Completed:
        _didComplete = true;
        return;
    case Step::Closed:
        _didClose = true;
    }
}

TaskOf<SDKManager::Outcome> SDKManager::LoadShowADS()
{
    if (auto *music = ScreenBGMPlayer::Instance()) music->Pause();
    const auto silence = qScopeGuard([] {
        if (auto *music = ScreenBGMPlayer::Instance()) music->Resume();
    });
    const auto outcome = std::make_shared<std::optional<Outcome>>();
    LoadShowADS({[outcome](bool completed) { *outcome = completed ? Outcome::Completed : Outcome::LeftEarly; },
                 [outcome] { *outcome = Outcome::FailToLoad; }, [outcome] { *outcome = Outcome::FailToShow; }});
    co_await Until([this, outcome, mine = requests] { return *outcome || requests != mine; });
    co_return outcome->value_or(Outcome::FailToShow);
}
} // namespace Drov
