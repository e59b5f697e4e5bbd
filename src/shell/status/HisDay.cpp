#include "shell/status/HisDay.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/RoomRules.h"
#include "net/TimeManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
// In his dark mood he has one of a few things to say, and another one each hour: what he is at, and the words below it.
static HisDay YamiHour(bool ibe)
{
    const QString pages = ibe ? Etc::FillTextByKey(u"2-1-1HomeYamiIbe-text"_s, u"きみを想っている\n今夜は、どこにも行かないよね。"_s)
                              : Etc::FillTextByKey(u"2-1-1HomeYamiOru-text"_s, u"きみを想っている\nねえ、ぼくだけ見てて。"_s);
    const QStringList all = pages.split(u"\n\n"_s, Qt::SkipEmptyParts);
    const QString page = all.value(TimeManager::Unixtime() / 3600 % std::max<int>(1, int(all.size())));
    return {page.section(u'\n', 0, 0), page.section(u'\n', 1)};
}

HisDay HisDay::Of(int boyfriendId, bool yami)
{
    if (yami) return YamiHour(boyfriendId == GlobalVariables::IbeBfId);
    const auto *slot = RoomRules::CurrentSlot(MasterDataDeserializer::Instance(), boyfriendId, TimeManager::Unixtime());
    return slot ? HisDay{slot->schedule, slot->text} : HisDay();
}
} // namespace Drov
