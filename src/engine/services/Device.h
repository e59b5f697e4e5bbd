#pragma once
// What a phone offers besides its screen, each service behind a small interface. The desktop has stand-ins whose outcome
// can be chosen (StandIns.h).
#include "engine/services/Ads.h"
#include "engine/services/Notifications.h"
#include "engine/services/Outside.h"
#include "engine/services/Pictures.h"
#include "engine/services/System.h"
#ifndef Q_MOC_RUN

struct Device {
    static Device &Get();

    std::unique_ptr<SystemService> System;
    std::unique_ptr<PickerService> Pickers;
    std::unique_ptr<PermissionService> Permissions;
    std::unique_ptr<LocationService> Location;
    std::unique_ptr<GalleryService> Gallery;
    std::unique_ptr<CameraService> Camera;
    std::unique_ptr<SharingService> Sharing;
    std::unique_ptr<AdService> Ads;
    std::unique_ptr<SignInService> SignIn;
    std::unique_ptr<ReviewService> Review;
    std::unique_ptr<AttributionService> Attribution;
    std::unique_ptr<CrashService> Crashes;
    std::unique_ptr<PushService> Push;
    std::unique_ptr<NotificationService> Notifications;
    // Where the game keeps what it must not lose. Set once, before anything is opened.
    QString DataFolder;
    // What the stand-ins say: the game hands its texts in.
    std::function<QString(const QString &key)> Text = [](const QString &key) { return key; };

private:
    Device();
};
#endif
