/*
 * Finds where the phone is and passes it to the server, as her address, to learn the name of the
 * place, or as a regular ping. All of these go through GetLocation, where callers at the same time
 * share one search. Find wraps it for calls that she waits for, with a shield, a loading icon and
 * a dialog on failure, while Ping works unseen. Switching the weather on, and the ping, need a
 * city code first.
 */
#include "shell/location/LocationManager.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/services/Device.h"
#include "engine/storage/SaveStore.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Settings.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
bool LocationManager::IsEnabledByUser() { return Device::Get().Location->SwitchedOn(); }

TaskOf<LocationManager::LocationOutput> LocationManager::GetLocation(bool mayAsk)
{
    // A caller that comes during a search joins it, and its own mayAsk then has no effect. The
    // local pointer keeps the result alive after Look has let go of the shared one.
    auto result = looking;
    if (!result) {
        result = looking = std::make_shared<std::optional<LocationOutput>>();
        Start([this, mayAsk] { return Look(mayAsk); }); // may find an answer at once
    }
    if (!*result) co_await Until([result] { return result->has_value(); });
    co_return **result;
}

Task LocationManager::Look(bool mayAsk)
{
    const auto result = looking;
    LocationOutput place;
    auto &device = Device::Get();
    // The debug place stands in for the device, so neither the permission nor the location service
    // is asked.
    if (GlobalVariables::ShowDebugTools && DebugPlace) {
        place = *DebugPlace;
        place.GetPosOK = true;
    } else {
        if (mayAsk && !device.Permissions->Has(Permission::Location))
            co_await AnswerOf<Outcome>([&](auto done) { device.Permissions->Ask(Permission::Location, done); });
        // The permission is looked up again instead of trusting that asking for it was enough: she
        // may have refused.
        if (device.Location->SwitchedOn() && device.Permissions->Has(Permission::Location)) {
            const auto [outcome, found] = co_await AnswerOf<Outcome, LocationService::Place>(
                [&](auto done) { device.Location->Find(DesiredAccuracyInMeters, 7, done); });
            if (outcome == Outcome::Done) place = {found.Latitude, found.Longitude, true};
        }
    }
    looking.reset(); // whoever asks from here on gets a new place
    *result = place;
}

TaskOf<LocationManager::LocationOutput> LocationManager::Find()
{
    LocationOutput place;
    {
        // The shield and the icon last only to the end of this block. The failure dialog comes
        // after it, or it would lie under a blocked input.
        const Ref<UIBase> shield(ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogBlockInputName, NewOption()));
        ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::Icon); // it may take seconds
        // Being a guard, it also cleans up when the coroutine is dropped during the wait. The
        // shield or the manager may be gone by then.
        const auto found = qScopeGuard([shield] {
            if (shield) shield->Destroy();
            if (auto *screens = ScreenManager::Instance()) screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Icon);
        });
        place = co_await GetLocation(true);
    }
    if (!place.GetPosOK) co_await ShowGPSFailureDialog();
    co_return place;
}

// A second time, the system does not ask again on such a phone: she has to go to its settings.
Task LocationManager::ShowGPSFailureDialog()
{
    static const QString countKey = u"ShowGPSFailureDialogCount"_s;
    auto &store = SaveStore::Get();
    const bool again = store.Load<int>(countKey) != 0;
    // Only on version 11 is the mark saved, and the text about the settings comes from the next
    // failure on.
    if (!again && VersionManager::GetAndroidVersion() == 11) store.Save(countKey, 1);
    co_await Tell(nullptr, again ? TextHolder::GPSOnInstructionText2OnAndroid : TextHolder::GPSOnInstructionText);
}

Task LocationManager::AskForConsentToOpenASetupScreenCoroutine()
{
    if (!co_await Ask(nullptr, TextHolder::OpenSetupConsent)) co_return;
    co_await Seconds(1);
    Etc::ShowOSSettingDialog();
    co_await Seconds(1); // until the settings have come up
}

TaskOf<LocationManager::Answer> LocationManager::SetAddress(Enums::PlaceKey placeKey)
{
    const LocationOutput place = co_await Find();
    if (!place.GetPosOK) co_return Answer();
    Api::Endpoint<Api::UserAddressRequest> call;
    call.Request.place_key = Enums::Name(placeKey);
    call.Request.latitude = place.Latitude;
    call.Request.longitude = place.Longitude;
    co_await call.Connect();
    if (!call.Ok()) co_return Answer();
    // Reached only after the server has accepted the place, so a failed call leaves the known city
    // as it was.
    PlayerDataManager::Instance()->SetCityCode(call.Response.data->city_code);
    co_return Answer{true, call.Response.data->city_code};
}

// Unlike SetAddress it stores nothing, and the answer carries the name of the city, not its code.
TaskOf<LocationManager::Answer> LocationManager::GetAdressName()
{
    const LocationOutput place = co_await Find();
    if (!place.GetPosOK) co_return Answer();
    Api::Endpoint<Api::UserAddressNameRequest> call;
    call.Request.latitude = place.Latitude;
    call.Request.longitude = place.Longitude;
    co_await call.Connect();
    if (!call.Ok()) co_return Answer();
    co_return Answer{true, call.Response.data->city_name};
}

TaskOf<bool> LocationManager::LinkWeatherStatus(bool isOn)
{
    // Only switching on needs a city; switching off goes to the server in any case.
    if (isOn && PlayerDataManager::DefinitionUser.city_code.isEmpty()) co_return false;
    Api::Endpoint<Api::ApilinkagWeatherRequest> call;
    call.Request.is_cooperation_on = isOn;
    co_await call.Connect();
    co_return call.Ok();
}

void LocationManager::StartLocationPingTask()
{
    // A second start replaces the first, so that two loops do not ping side by side.
    locationUpdate.Stop();
    locationUpdate = Start([this] { return Ping(); });
}

Task LocationManager::Ping()
{
    static constexpr int Hour = 3600, LookAgain = 300;
    int last = SaveStore::Get().Load<int>(LastLocationPingTimeKey);
    while (true) {
        const int now = int(TimeManager::Unixtime());
        // With a last ping at 10000 it is due from 13600 on, or at 9000, when the clock has been
        // set back. 0 means that none has been saved yet.
        const bool due = last == 0 || now - last >= Hour || now < last; // a clock that was ahead must not silence it
        if (due && !PlayerDataManager::DefinitionUser.city_code.isEmpty() && ScreenManager::Instance()->ShowingLoadingScreenList.empty()) {
            // The ping comes unasked, so it must not bring up the question for the permission.
            const LocationOutput place = co_await GetLocation(false);
            if (place.GetPosOK) {
                Api::Endpoint<Api::UserLocationRequest> call;
                call.Quiet = true;
                call.Request.latitude = place.Latitude;
                call.Request.longitude = place.Longitude;
                co_await call.Connect();
                // A failure leaves the old time, so the next try comes after 300 seconds and not
                // after an hour. The variable has to change along with the store, which is read
                // only once, before the loop.
                if (call.Ok()) SaveStore::Get().Save(LastLocationPingTimeKey, last = int(TimeManager::Unixtime()));
            }
        }
        co_await Seconds(LookAgain);
    }
}
} // namespace Drov
