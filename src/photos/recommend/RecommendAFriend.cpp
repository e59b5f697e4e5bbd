/*
 * Shares an invitation text by the way the pressed button names and fetches the reward for it.
 * DoRecommendAFriend opens the share, OnShareComplete sorts its result, and GiveUserPrize asks the
 * server what she gets. The share and the request can outlast the screen, so both hold it only
 * through a Ref that they test. The footer is hidden on connecting and brought back on unloading.
 */
#include "photos/recommend/RecommendAFriend.h"

#include "common/Etc.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/TipRules.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "photos/ShareReward.h"
#include "records/endpoints/Photos.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::SocialShareResult;
using Enums::SocialType;

Task RecommendAFriend::OnConnect(DisplayOption option)
{
    // Hidden before the base connects, so the tabs are already gone while that is waited for.
    ScreenManager::Instance()->IsActiveFooterByType(ScreenTypes::Footer, false);
    co_await ScreenBase::OnConnect(option);
}

// Whoever comes next finds the tabs again, whatever ended this screen.
void RecommendAFriend::OnBeforeUnload() { ScreenManager::Instance()->IsActiveFooterByType(ScreenTypes::Footer, true); }

// Unloads by type and needs no object, so it can be static. The footer comes back through
// OnBeforeUnload.
void RecommendAFriend::Close() { ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::RecommendAFriend); }

void RecommendAFriend::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    Close();
}

void RecommendAFriend::DoRecommendAFriend(const QString &button)
{
    static const QHash<QString, SocialType> ways{{u"TwitterBgButton"_s, SocialType::Twitter},
                                                 {u"FacebookButton"_s, SocialType::Facebook},
                                                 {u"MailButton"_s, SocialType::Mail},
                                                 {u"ShareButton"_s, SocialType::ShareSheet}};
    const auto way = ways.constFind(button);
    // The close button needs no entry of its own: a name that is not in the table ends here. A
    // renamed share button would therefore close the screen instead of sharing.
    if (way == ways.constEnd()) return Close();
    const QString text = TipRules::ShareText(MasterDataDeserializer::Instance(), *way);
    // The result comes when the system is done with the share. If the screen has gone by then it
    // is dropped, and no reward is asked for.
    Etc::ShareToSocial(text, {}, *way, {}, [self = Ref(this)](SocialShareResult result) {
        if (self) self->OnShareComplete(result);
    });
}

void RecommendAFriend::OnShareComplete(SocialShareResult result)
{
    if (result == SocialShareResult::AppNotSetup) {
        SoundUtil::PlaySe(SoundUtil::SeType::Caution);
        ShowMessage(this, TextHolder::AppNotInstaledText);
        return;
    }
    // It counts that a share screen was opened, whether or not she sent anything there. Other
    // results pass without a word.
    if (result != SocialShareResult::ShareScreenOpened && result != SocialShareResult::FallbackShareSheetOpened) return;
    ShareReward::Report(u"Recommend a friend"_s);
    // From here the reward no longer depends on the screen: the task takes a Ref, not this.
    Deal::Begin([self = Ref(this)] { return GiveUserPrize(self); });
}

Task RecommendAFriend::GiveUserPrize(Ref<RecommendAFriend> self)
{
    Api::Endpoint<Api::FriendShareRequest> call;
    co_await call.Connect();
    // A failed call ends here, before the sound, so nothing sounds like a present that was not
    // given.
    if (!call.Ok()) co_return;
    SoundUtil::PlaySe(SoundUtil::SeType::Present);
    const auto &data = *call.Response.data;
    const auto reward = ShareReward::Of(data.tbl_presents, TextHolder::GotFriendShareRewardText);
    // Only the message needs the screen and a text; without either the request has still been
    // made.
    if (self && !reward.Told.Text.isEmpty()) ShowMessage(self.Get(), reward.Told);
}
} // namespace Drov

#include "moc_RecommendAFriend.cpp"
