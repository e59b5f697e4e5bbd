#pragma once
// Days that the two count: since they met, since they are a couple, and both birthdays.
#include "sandbox/Server.h"

namespace Sandbox {

struct AnniversaryDay {
    const Drov::Mst_anniversaries *row;
    int remaining = 0; // days; 0 = today, or reached
    int claim = 0;     // what a claim of its reward is remembered as; a birthday can be claimed every year
    bool isBirthday = false;
    bool isToday = false;
};

QVector<AnniversaryDay> Anniversaries(Session &session, const BoyfriendState &boyfriend);
bool IsHisBirthday(Session &session, const BoyfriendState &boyfriend);
void AnnounceAnniversaries(Session &session);
// "MM-dd", or empty.
QString HerBirthday(Session &session, const BoyfriendState &boyfriend);

} // namespace Sandbox
