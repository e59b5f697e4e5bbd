/*
 * Passes the stored settings on to the ad service: placement by platform, test device, audience
 * and consent, and words the warning it shows.
 */
#include "shell/ads/SDKSettings.h"

#include "engine/services/Device.h"
#include "net/VersionManager.h"

namespace Drov {
void SDKSettings::Prepare(std::function<void(bool)> heard)
{
    auto &ads = *Device::Get().Ads;
    placementID = VersionManager::ReturnCorrectOSData(iosPlacementID, androidPlacementID);
    if (!androidFANHashedID.isEmpty()) ads.AddTestDevice(androidFANHashedID);
    AdService::Audience audience{userGender, QDate(int(birthday.year), int(birthday.month), int(birthday.day)), childDirected, {}};
    // Unknown leaves the field unset, which is not the same as telling the service no.
    if (underAgeOfConsent != AdService::Known::Unknown) audience.UnderAgeOfConsent = underAgeOfConsent == AdService::Known::True;
    ads.SetAudience(audience);
    blk = Block::Title;
    isLoading = false;
    // The consent is copied now; a later change of consentGiven needs another Prepare to reach the
    // service.
    ads.AskEUAccess([heard, consent = consentGiven](bool isProtected) {
        if (heard) heard(isProtected);
        if (isProtected) Device::Get().Ads->SetConsent(consent);
    });
}

AdService::Warning SDKSettings::Warning() const
{
    return {TextHolder::AlertTitleText, TextHolder::AlertText, TextHolder::LeaveText, TextHolder::StayText};
}
} // namespace Drov
