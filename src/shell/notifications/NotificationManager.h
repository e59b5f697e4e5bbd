#pragma once
// Where a notification that the player opened wants to lead her. The start-up chain and the home screen honour it.
// This device has no push service: nothing arrives, and the manager is ready at once.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"

namespace Drov {
class NotificationManager : public Manager, public Instanced<NotificationManager> {
    Q_OBJECT
public:
    NotificationManager() : Instanced(this) {}

    bool redirectFromFirstLoadingScreenToChat = false;
    bool showNewsInHomeScreen = false;
    Event<> OnNotificationInited;

    void PreInitNotification(const std::function<void()> &ready) { ready(); }
    // Hands a new device token to the server where there is one; then, whatever came of it, reports ready.
    void InitNotification() { OnNotificationInited(); }
    void OnChatScreenShownFromMainLoadingProcess() { redirectFromFirstLoadingScreenToChat = false; }
    void ClearAllRedirections() { redirectFromFirstLoadingScreenToChat = showNewsInHomeScreen = false; }
};
} // namespace Drov
