/*
 * Shows the pictures handed over in the option, shares them through the system's share sheet and
 * collects the reward. OnConnect makes JPEG copies for QML to show, while Share sends the original
 * images. OnShareComplete frees the button again and starts GiveUserPrize after a share that
 * opened. That task keeps its own copy of the caller's callback, so it can finish after the screen
 * has closed.
 */
#include "photos/share/SnsShareSubScreen.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/canvas/ScreenCapture.h"
#include "engine/net/Background.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "photos/ShareReward.h"
#include "records/endpoints/Photos.h"
#include "shell/assets/MemoryPictures.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::SocialShareResult;
using SoundUtil::SeType;

Task SnsShareSubScreen::OnConnect(Drov::DisplayOption option)
{
    // Any other kind of option leaves the images empty, and Share then does nothing.
    if (const auto *own = ExactOption<DisplayOption>(option)) {
        images = own->Pictures;
        onShareCompleted = own->OnShareCompleted;
    }
    // Encoding can take long for large pictures, so it runs in the background on a copy of the
    // list. The result is shared, so it lives as long as either side needs it.
    const auto shown = std::make_shared<QList<QByteArray>>();
    co_await InBackground([shown, all = images] {
        for (const QImage &picture : all) *shown << ScreenCapture::Jpeg(picture);
    });
    // Done after the background work, because it needs this screen's QML engine. The urls are
    // there before the base connects.
    for (const QByteArray &picture : *shown) pictures << MemoryPictures::Url(qmlEngine(this), picture);
    emit changed();
    co_await ScreenBase::OnConnect(option);
}

void SnsShareSubScreen::OnShow() { ScreenManager::Instance()->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen); }

void SnsShareSubScreen::Share()
{
    // A second tap while a share is under way does nothing. The order matters: with no images the
    // flag is never set, as no result would come to clear it.
    if (images.isEmpty() || std::exchange(sharing, true)) return;
    emit changed();
    const auto tooMany = [](bool over, int limit) {
        // Only with the debug tools on; otherwise a picture too many is not mentioned here.
        if (over && GlobalVariables::ShowDebugTools) ShowMessage(nullptr, u"DEBUG:このSNSは写真が%1まで\nシェアできます。"_s.arg(limit));
    };
    Etc::ShareToSocial({}, images, Enums::SocialType::ShareSheet, tooMany, [self = Ref(this)](SocialShareResult result) {
        if (self) self->OnShareComplete(result);
    });
}

void SnsShareSubScreen::OnShareComplete(SocialShareResult result)
{
    // Cleared for every result, so she can try again after a failure or share once more.
    sharing = false;
    emit changed();
    if (result == SocialShareResult::AppNotSetup) {
        SoundUtil::PlaySe(SeType::Caution);
        ShowMessage(this, TextHolder::AppNotInstallText);
    } else if (result == SocialShareResult::ShareScreenOpened || result == SocialShareResult::FallbackShareSheetOpened) {
        ShareReward::Report(u"Upload a photo"_s);
        GiveUserPrize();
    }
}

// Whether it earns anything is for the server to say. What it gave is hers, also when she has left the screen.
void SnsShareSubScreen::GiveUserPrize()
{
    // The callback is copied along with the Ref, as onShareCompleted would be gone with the
    // screen.
    Deal::Begin([self = Ref(this), completed = onShareCompleted]() -> Task {
        Api::Endpoint<Api::PictureShareRequest> call;
        co_await call.Connect();
        if (!call.Ok()) co_return;
        SoundUtil::PlaySe(SeType::Present);
        const auto &data = *call.Response.data;
        const ShareReward reward = ShareReward::Of(data.tbl_presents, TextHolder::GotSNSShareRewardText);
        // A present that can't be described fully ends the task here: no message to her, no new
        // share date and no callback.
        if (!reward.Complete) {
            if (GlobalVariables::ShowDebugTools) ShowMessage(nullptr, u"No mst_reward_details or mst_items data for a present"_s);
            co_return;
        }
        if (self && !reward.Told.Text.isEmpty()) ShowMessage(self.Get(), reward.Told);
        // The date and the callback don't depend on self. They follow even when the screen has
        // closed or the reward has no text. The player's data held here gets the time of the share
        // in seconds at once.
        PlayerDataManager::DefinitionUser.share_date = int32_t(TimeManager::Unixtime());
        if (completed) completed();
    });
}

void SnsShareSubScreen::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SeType::Select);
    Close();
}

void SnsShareSubScreen::Close()
{
    auto *screens = ScreenManager::Instance();
    screens->UnloadScreensByType(ScreenTypes::SnsShare);
    // Asked for after the unload, so that it can give the screen below and not this one. There may
    // be none.
    if (auto *below = screens->ShowingLastScreen()) below->SetIsShowingScreen(true);
}
} // namespace Drov

#include "moc_SnsShareSubScreen.cpp"
