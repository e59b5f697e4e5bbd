#include "shell/status/Daylight.h"

#include "masterdata/MasterDataDeserializer.h"
#include "net/TimeManager.h"

namespace Drov {
RoomRules::TimeOfDay Daylight()
{
    const QDateTime now = TimeManager::JstNow();
    const auto season = RoomRules::SeasonOf(MasterDataDeserializer::Instance(), now.date().month());
    return season ? season->At(now.time()) : RoomRules::TimeOfDay::Day;
}
} // namespace Drov
