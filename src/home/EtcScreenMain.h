#pragma once
// The Other menu: balances, everything that has no tab of its own, and banners.
#include "home/EtcBannerManager.h"
#include "shell/Destinations.h"

namespace Drov {
class EtcScreenMain : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool entered MEMBER entered NOTIFY changed)
    Q_PROPERTY(QStringList titles READ Titles NOTIFY changed) // of the tiles, in their order
    Q_PROPERTY(QString aside MEMBER aside NOTIFY changed)     // what he says to it
    Q_PROPERTY(bool newStore MEMBER newStore NOTIFY changed)
    Q_PROPERTY(bool newInfo MEMBER newInfo NOTIFY changed)
    Q_PROPERTY(bool debugTools READ DebugTools CONSTANT)
    Q_PROPERTY(QString debugPanel MEMBER debugPanel NOTIFY debugChanged) // empty: closed
public:
    using CustomDisplayOption = EtcDisplayOption;

    struct TextHolder {
        static inline QString CloseText = QStringLiteral("閉じる"), StoreText = QStringLiteral("ストア"),
                              NoticeText = QStringLiteral("お知らせ");
        static inline QString AlbumText = QStringLiteral("アルバム"), AppSettingsText = QStringLiteral("アプリ設定");
        static inline QString APISettingsText = QStringLiteral("API設定"), RecommendText = QStringLiteral("友達に\nすすめる");
        static inline QString TwitterText = QStringLiteral("公式Twitter"), HelpText = QStringLiteral("ヘルプ");
        static void LoadText();
    };
    static inline QString OfficialAccount = QStringLiteral("velmina_official"); // a setting
    static QString HelpURL();

    using ScreenBase::ScreenBase;
    bool IsShowMissionToast() const override { return true; }
    bool IsShowIllBoyEndDialog() const override { return true; }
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
    static QStringList Titles();
    static bool DebugTools();
    Q_INVOKABLE void showDebugPanel();

signals:
    void changed();
    void debugChanged();

private:
    Task ShowDebugPanel();

    bool entered = false, newStore = false, newInfo = false;
    bool recommendAFriendScreenBeingLoaded = false;
    QString aside, debugPanel;
};
} // namespace Drov
