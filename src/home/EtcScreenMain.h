#pragma once
// The Other menu: balances, everything that has no tab of its own, and banners.
#include "common/TextByKey.h"
#include "home/EtcBannerManager.h"
#include "shell/Destinations.h"

namespace Drov {
class EtcScreenMain : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool entered MEMBER entered NOTIFY changed)
    Q_PROPERTY(QString aside MEMBER aside NOTIFY changed) // what he says to it
    Q_PROPERTY(bool newStore MEMBER newStore NOTIFY changed)
    Q_PROPERTY(bool newInfo MEMBER newInfo NOTIFY changed)
    Q_PROPERTY(Drov::EtcBannerManager *bannerManager MEMBER bannerManager)
public:
    using CustomDisplayOption = EtcDisplayOption;

    struct TextHolder {
        static inline const TextByKey CloseText{u"Common-CLOSE-text"};
        // These two keys are spelt so in the text tables.
    };
    static inline QString OfficialAccount = QStringLiteral("velmina_official"); // a setting
    static QString HelpURL();

    using ScreenBase::ScreenBase;
    bool KeepsTabBar() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void BackToMainScreen();
    Q_INVOKABLE void OpenStore();
    Q_INVOKABLE void OpenNotices();
    Q_INVOKABLE void OpenAlbum();
    Q_INVOKABLE void OpenAppConfig();
    Q_INVOKABLE void OpenApiSetting();
    Q_INVOKABLE void OpenExchange(int money);
    Q_INVOKABLE void ShowRecommendAFriend();
    Q_INVOKABLE void ShowHelpDialog();
    Q_INVOKABLE void OpenOfficialAccount();

signals:
    void changed();

private:
    bool entered = false, newStore = false, newInfo = false;
    bool recommendAFriendScreenBeingLoaded = false;
    QString aside;
    EtcBannerManager *bannerManager = nullptr;
};
} // namespace Drov
