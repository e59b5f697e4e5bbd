#pragma once
// Films that she watches for a reward. What a film is worth is for the screen to say that offered it.
#include "engine/core/Objects.h"
#ifndef Q_MOC_RUN
#include <functional>

namespace Drov {
class SDKManager : public Manager, public Instanced<SDKManager> {
public:
    enum class Outcome { Completed, LeftEarly, FailToLoad, FailToShow };

    struct VAMPConfig {
        QString playerAlertTitleText = QStringLiteral("注意!");
        QString playerAlertBodyText = QStringLiteral("視聴途中でキャンセルすると報酬がもらえません");
        QString playerAlertCloseButtonText = QStringLiteral("終了");
        QString playerAlertContinueButtonText = QStringLiteral("再開");
    };

    SDKManager() : Instanced(this) {}

    // Shows one, with the game's music silent meanwhile. One at a time; a second one fails to load.
    TaskOf<Outcome> LoadShowADS();
    // The game is not paused because she has left it.
    static bool IsShowing() { return Instance() && Instance()->showing; }

    VAMPConfig vampConfig;

private:
    bool showing = false;
};
} // namespace Drov
#endif
