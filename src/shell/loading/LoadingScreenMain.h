#pragma once
// A loading indicator of any kind: the whole screen with a running pet, the small icon, or tips. Only the first has
// a progress bar, which stays hidden until there is progress to show. Between two screens it takes the input at once but
// is seen only when the next one takes longer than a moment, since a quick change must not flash it.
#include "common/Enums.h"
#include "shell/loading/LoadingScreenNowLoadingAnimation.h"
#include "shell/loading/LoadingScreenRunningAnimalAnimtion.h"
#include "shell/screens/ScreenBase.h"

class LoadingScreenMain : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int loadingScreenType MEMBER loadingScreenType)
    Q_PROPERTY(bool loadingBarShown READ LoadingBarShown NOTIFY progressChanged)
    Q_PROPERTY(double loadingBarFill READ LoadingBarFill NOTIFY progressChanged)
    Q_PROPERTY(QString loadingPercent READ LoadingPercent NOTIFY progressChanged)
    Q_PROPERTY(LoadingScreenRunningAnimalAnimtion *runningAnimal MEMBER loadingScreenRunningAnimalAnimtion)
    Q_PROPERTY(LoadingScreenNowLoadingAnimation *nowLoading MEMBER loadingScreenNowLoadingAnimation)
public:
    static constexpr double Moment = 1; // seconds

    using ScreenBase::ScreenBase;

    // Takes no more input, and fades if she has seen it.
    void Dismiss() override;
    // The two share a unit; any will do.
    void ShowLoadingProgress(float currentKb, float totalKb);
    bool LoadingBarShown() const { return barShown; }
    double LoadingBarFill() const { return fill; }
    QString LoadingPercent() const;

signals:
    void progressChanged();

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    bool MayBeQuick() const;
    Task Appear();

    Task Fade();
    void DropTips();

    TaskHandle appear;
    Ref<Drov::ScreenBase> sign; // in its place
    int loadingScreenType = int(Drov::Enums::LoadingScreenType::None);
    LoadingScreenRunningAnimalAnimtion *loadingScreenRunningAnimalAnimtion = nullptr;
    LoadingScreenNowLoadingAnimation *loadingScreenNowLoadingAnimation = nullptr;
    bool barShown = false;
    double fill = 0;
};
