#pragma once
// The letters of "Now Loading", through which a wave runs. It fills the screen; heights are measured upwards, that of
// the whole from the middle of the screen, those of the letters from their line.
#include "engine/core/Objects.h"

#include <vector>

class LoadingScreenNowLoadingAnimation : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *nowLoadingParent MEMBER nowLoadingParent) // each item in it is a letter
    Q_PROPERTY(double yPosWithLoadingBar MEMBER yPosWithLoadingBar)
    Q_PROPERTY(double yPosWithNoLoadingBar MEMBER yPosWithNoLoadingBar)
    Q_PROPERTY(double waveIntensity MEMBER waveIntensity)
    Q_PROPERTY(double wavePower MEMBER wavePower)
    Q_PROPERTY(double baseY MEMBER baseY)
    Q_PROPERTY(double cooldown MEMBER cooldown) // seconds between two waves
public:
    explicit LoadingScreenNowLoadingAnimation(QQuickItem *parent = nullptr);

    void Init(bool loadingBarShown);
    void SetLoadingBarShownStatus(bool shown);

private:
    void Place();
    void Lift(size_t letter, double fraction, double goal);
    void PullNeighbours(size_t rising);
    Task Wave();
    Task Settle();

    QQuickItem *nowLoadingParent = nullptr;
    std::vector<QQuickItem *> nowLoadingRectChildren;
    std::vector<double> heights;
    double yPosWithLoadingBar = 0, yPosWithNoLoadingBar = 0;
    double waveIntensity = 5, wavePower = 10, baseY = 12, cooldown = 1;
    size_t upWardForwardWaving = size_t(-1); // none of the letters
    bool loadingBarShown = false;
};
