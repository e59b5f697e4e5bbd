#pragma once
// Films that she watches for a reward. What a film is worth is for the screen to say that offered it.
#include "engine/core/Objects.h"
#include "shell/ads/SDKSettings.h"
#ifndef Q_MOC_RUN

namespace Drov {
class SDKManager : public Manager, public Instanced<SDKManager>, public SDKSettings {
public:
    enum class Outcome { Completed, LeftEarly, FailToLoad, FailToShow };
    struct Callbacks {
        std::function<void(bool completed)> OnClose;
        std::function<void()> OnFailToLoad, OnFailToShow;
    };

    SDKManager() : Instanced(this) {}

    // Whenever a film is offered.
    void SoftStart() { Prepare(); }
    // Shows one as soon as it is there, behind the full-screen loading. Exactly one callback follows, in the foreground
    // and with the loading gone; whoever asked before and still waits hears nothing more.
    void LoadShowADS(Callbacks callbacks);
    // The same for tasks, with the game's music silent meanwhile. Dropped for another film, it ends as not shown.
    TaskOf<Outcome> LoadShowADS();
    // The game is not paused because she has left it.
    static bool IsShowing() { return Instance() && Instance()->showing; }

private:
    Task Request();
    void Note(const AdService::Report &report);

    Callbacks callbacks;
    TaskHandle request;
    int requests = 0;
    double patience = 0; // until this real time
    bool showing = false;
    bool _didComplete = false, _didClose = false, _didFailToShow = false, _didFailToLoad = false;
};
} // namespace Drov
#endif
