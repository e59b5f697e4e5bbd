#pragma once
// The picture that she is about to show around. It lies over the album, which is there again when it is closed; whoever
// shares gets something once a day.
#include "common/TextByKey.h"
#include "shell/Destinations.h"

namespace Drov {
class SnsShareSubScreen : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList pictures MEMBER pictures NOTIFY changed) // image sources
    Q_PROPERTY(bool sharing MEMBER sharing NOTIFY changed)          // the phone's share screen is up
public:
    using DisplayOption = SnsShareDisplayOption;

    struct TextHolder {
        static inline const TextByKey AppNotInstallText{u"8-2-1AppNotInstall-text"};
        static inline const TextByKey GotSNSShareRewardText{u"8-2-1SNSSharePresentReceived-text"};
    };

    using ScreenBase::ScreenBase;
    bool LiesOver() const override { return true; }
    bool IsShowMissionToast() const override { return true; }
    Task OnConnect(Drov::DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void Share();
    Q_INVOKABLE void Close();

signals:
    void changed();

private:
    void OnShareComplete(Enums::SocialShareResult result);
    void GiveUserPrize();

    QVector<QImage> images;
    QStringList pictures;
    std::function<void()> onShareCompleted;
    bool sharing = false;
};
} // namespace Drov
