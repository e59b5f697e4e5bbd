#pragma once
// Everything that depends on where she lives: her areas, the name of her town, and the report that brings his weather.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "engine/core/Objects.h"
#ifndef Q_MOC_RUN

namespace Drov {
class LocationManager : public Manager, public Instanced<LocationManager> {
public:
    static inline const QString AreaHasNotBeenSet = QStringLiteral("20030"); // the server's code; it is told to nobody
    static inline const QString LastLocationPingTimeKey = QStringLiteral("LastLocationPingTime");
    static constexpr float DesiredAccuracyInMeters = 7;

    struct LocationOutput {
        float Latitude = 0, Longitude = 0;
        bool GetPosOK = false;
    };
    struct TextHolder {
        static inline const TextByKey GPSOnInstructionText{u"Common-GPSInstruction-text"};
        static inline const TextByKey GPSOnInstructionText2OnAndroid{u"Common-GPSOnInstructionText2OnAndroid-text"};
        static inline const TextByKey OpenSetupConsent{u"Common-AskForConsentToOpenSettingScreen-text"};
    };
    struct Answer {
        bool Ok = false;
        QString Text; // the town, or its code
    };

    LocationManager() : Instanced(this) {}

    // Callers that ask while the device is looking get the same place. The permission is asked for only with `mayAsk`.
    TaskOf<LocationOutput> GetLocation(bool mayAsk);
    // Registers the place where she is; gives its code. A failure has been told already.
    TaskOf<Answer> SetAddress(Enums::PlaceKey placeKey);
    TaskOf<Answer> GetAdressName();
    // His weather follows hers. False: the server refused, as it does without an area, or could not be asked.
    TaskOf<bool> LinkWeatherStatus(bool isOn);

    // Reports the place once an hour at most, from the home screen on until she is back at the title.
    void StartLocationPingTask();
    void StopLocationUpdate() { locationUpdate.Stop(); }

    static bool IsEnabledByUser(); // in the device's settings
    // Leads her to them, if she likes.
    static Task AskForConsentToOpenASetupScreenCoroutine();

    // Typed into the debug menu instead of looking.
    static inline std::optional<LocationOutput> DebugPlace;

private:
    Task Look(bool mayAsk);
    TaskOf<LocationOutput> Find(); // behind a shield, with the failure told
    Task ShowGPSFailureDialog();
    Task Ping();

    std::shared_ptr<std::optional<LocationOutput>> looking; // shared by all that wait for it
    TaskHandle locationUpdate;
};
} // namespace Drov
#endif
