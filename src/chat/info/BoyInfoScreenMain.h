#pragma once
// His own page: who he is, what he is doing right now, his voice and his film.
#include "common/TextByKey.h"
#include "shell/Destinations.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "shell/movie/PlayMoviePanel.h"

#include <QVariantMap>

namespace Drov {
class BoyInfoScreenMain : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant him READ BoyProfile CONSTANT)              // name, english, cv, now, facts
    Q_PROPERTY(QString doing MEMBER doing NOTIFY conditionChanged) // empty when nobody knows
    Q_PROPERTY(bool isNight READ IsNight CONSTANT)
    Q_PROPERTY(QString place MEMBER place NOTIFY conditionChanged)               // where he is
    Q_PROPERTY(QString boyAnimation MEMBER boyAnimation NOTIFY conditionChanged) // source of a picture that holds two frames
    Q_PROPERTY(Drov::PlayMoviePanel *playMoviePanel MEMBER playMoviePanel)
public:
    using CustomDisplayOption = BoyInfoDisplayOption;

    struct TextHolder {
        static inline const TextByKey NowText{u"4-1-1Now-text"};
        static inline const TextByKey NoMovieText{u"4-1-1NoMovie-text"};
    };
    static constexpr int voiceMaxNum = 4;

    using ScreenBase::ScreenBase;
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void PressBackButton();
    Q_INVOKABLE void playIntroVoice();
    Q_INVOKABLE void PlayIntroMovie();
    Q_INVOKABLE void ShowAgain(); // for the other one

    static bool IsNight();
    static QVariantMap BoyProfile();

signals:
    void conditionChanged();

private:
    Task GetMstData(int scheduleId);
    void stopVoice();
    void OnEndMovie();

    PlayMoviePanel *playMoviePanel = nullptr;
    std::optional<HttpAssetDownloadManager::CachedFile> cf; // the film that plays
    QString doing, place, boyAnimation;
    QString playingVoice;
    int currentVoiceIndex = 1;
    ScreenType openedFrom;
};
} // namespace Drov
