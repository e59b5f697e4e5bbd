#pragma once
// Both of them invite her friend. It lies above the Other menu, which waits below.
#include "common/TextByKey.h"
#include "shell/Destinations.h"

namespace Drov {
class RecommendAFriend : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
public:
    struct TextHolder {
        static inline const TextByKey AppNotInstaledText{u"11-6-1AppNotInstall-text"};
        static inline const TextByKey GotFriendShareRewardText{u"11-6-1TellAFriendSharePresentReceived-text"};
    };

    using ScreenBase::ScreenBase;
    bool LiesOver() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnBeforeUnload() override;
    void OnAndroidBackButtonPressed() override;

    // By the name of the button. Every other name closes the screen.
    Q_INVOKABLE void DoRecommendAFriend(const QString &button);

private:
    void OnShareComplete(Enums::SocialShareResult result);
    static Task GiveUserPrize(Ref<RecommendAFriend> self);
    static void Close();
};
} // namespace Drov
