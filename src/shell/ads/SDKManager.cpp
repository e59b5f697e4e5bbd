#include "shell/ads/SDKManager.h"

#include "engine/services/Device.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/ScreenBGMPlayer.h"

namespace Drov {
using Enums::LoadingScreenType;

namespace {
// Whoever asked may be gone before the film ends.
struct Curtain {
    explicit Curtain(bool &s) : showing(s)
    {
        showing = true;
        if (auto *music = ScreenBGMPlayer::Instance()) music->Pause();
        loading = ScreenManager::Instance()->AddLoadingIndicator(LoadingScreenType::FullScreen);
    }
    ~Curtain()
    {
        showing = false;
        if (loading) ScreenManager::Instance()->DestroyLoadingScreensByType(LoadingScreenType::FullScreen);
        if (auto *music = ScreenBGMPlayer::Instance()) music->Resume();
    }
    Curtain(const Curtain &) = delete;

private:
    bool &showing;
    Ref<ScreenBase> loading;
};
} // namespace

TaskOf<SDKManager::Outcome> SDKManager::LoadShowADS()
{
    if (showing) co_return Outcome::FailToLoad;
    const Curtain curtain(showing);
    co_await NextFrame();
    const AdService::Warning warning{vampConfig.playerAlertTitleText, vampConfig.playerAlertBodyText, vampConfig.playerAlertCloseButtonText,
                                     vampConfig.playerAlertContinueButtonText};
    const auto [end] = co_await AnswerOf<AdService::End>([&](auto done) { Device::Get().Ads->Play(warning, done); });
    switch (end) {
    case AdService::End::Rewarded:
        co_return Outcome::Completed;
    case AdService::End::ClosedEarly:
        co_return Outcome::LeftEarly;
    case AdService::End::NotShown:
        co_return Outcome::FailToShow;
    case AdService::End::NotLoaded:
    case AdService::End::Expired:
        break;
    }
    co_return Outcome::FailToLoad;
}
} // namespace Drov
