#pragma once
// What the system tells the app as a whole. Each event comes once per change, whoever reports it.
#include "engine/core/Event.h"

class AppEvents {
public:
    static AppEvents &Get();

    Event<> Paused, Resumed;
    Event<> FocusLost, FocusGained;
    Event<> Quitting; // last chance to save

    bool IsPaused() const { return paused; }
    bool HasFocus() const { return focused; }
    void SetPaused(bool on);
    void SetFocused(bool on);
    void Quit(); // announces the end and leaves the event loop

    // Follows the system's own states; on the desktop a hidden or minimised window pauses the game.
    void FollowSystem();

private:
    bool paused = false, focused = true, quitting = false;
};
