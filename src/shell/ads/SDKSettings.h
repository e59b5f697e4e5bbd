#pragma once
// Who the films are for and where they are asked from: settings of the game and of its test page.
#include "common/TextByKey.h"
#include "engine/services/Ads.h"
#ifndef Q_MOC_RUN

namespace Drov {
struct SDKSettings {
    struct TextHolder {
        static inline const TextByKey AlertTitleText{u"Common-FilmAlertTitle-text"};
        static inline const TextByKey AlertText{u"Common-FilmAlert-text"};
        static inline const TextByKey LeaveText{u"Common-FilmLeave-text"}, StayText{u"Common-FilmStay-text"};
    };
    struct Birthday {
        quint32 year = 1980, month = 2, day = 20;
    };
    struct FrequencyCap { // the service has its own
        quint32 impressions = 3, timeLimit = 3;
    };
    // What the screen that asked is doing: a film that arrives is shown at once in Ad2 only.
    enum class Block { Title, Ad1, Ad2, AR, Info };

    QString iosPlacementID = QStringLiteral("ios-reward"), androidPlacementID = QStringLiteral("android-reward");
    QString androidFANHashedID = QStringLiteral("HASHED ID");
    bool testMode = false, debugMode = false;
    AdService::Known childDirected = AdService::Known::Unknown, underAgeOfConsent = AdService::Known::Unknown;
    AdService::Gender userGender = AdService::Gender::Unknown;
    Birthday birthday;
    FrequencyCap frequencyCap;
    // Her own answer where the law wants one. Nobody asks her yet, so nothing about her is shared.
    bool consentGiven = false;

    QString placementID; // in use
    bool isLoading = false;
    Block blk = Block::Title;

    // `heard` gets whether her data is protected by the European rules.
    void Prepare(std::function<void(bool)> heard = {});
    AdService::Warning Warning() const;
};
} // namespace Drov
#endif
