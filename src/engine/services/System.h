#pragma once
// The device itself: what it is, what it allows, where it is, and the small things that its system shows.
#include "engine/core/Event.h"
#include "engine/services/Answer.h"

#include <QDate>
#include <QMarginsF>
#include <QString>
#include <QUrl>
#ifndef Q_MOC_RUN

class SystemService {
public:
    virtual ~SystemService() = default;
    virtual QString OperatingSystem() const = 0; // its own description, as the server gets it
    virtual QString Model() const = 0;
    virtual double FreeMegabytes() const = 0;
    virtual float BatteryLevel() const = 0; // 0 to 1; below 0 when there is none to ask
    virtual bool IsCharging() const = 0;
    // False when nothing here opens it: an app's own address without that app.
    virtual bool OpenAddress(const QUrl &address) = 0;
    virtual void OpenAppSettings() = 0;
    virtual void Copy(const QString &text) = 0;      // to the clipboard
    virtual void ShowToast(const QString &text) = 0; // a short line of the system's own

    // What notches and system bars cover on each side, in pixels.
    Observable<QMarginsF> Insets;
};

// Date and time dialogs of the system.
class PickerService {
public:
    virtual ~PickerService() = default;
    // False: there is none, and the game asks with its own wheels.
    virtual bool ShowDate(QDate initial, std::function<void(Outcome, QDate)> done) = 0;
    virtual bool ShowTime(QTime initial, std::function<void(Outcome, QTime)> done) = 0;
};

enum class Permission { Camera, Location, Photos, Notifications };

class PermissionService {
public:
    virtual ~PermissionService() = default;
    virtual bool Has(Permission what) const = 0;
    // Done: she allows it. Refused: she does not, or has said so once and for all.
    virtual void Ask(Permission what, std::function<void(Outcome)> done) = 0;
};

class LocationService {
public:
    struct Place {
        float Latitude = 0, Longitude = 0; // degrees
    };
    virtual ~LocationService() = default;
    virtual bool SwitchedOn() const = 0; // in the settings of the device
    // Looks once and switches the receiver off again. Failed: no place as exact as that within the seconds.
    virtual void Find(float metres, double seconds, std::function<void(Outcome, Place)> done) = 0;
};
#endif
