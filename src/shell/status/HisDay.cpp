#include "shell/status/HisDay.h"

#include "common/Etc.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/RoomRules.h"
#include "net/TimeManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
// In his dark mood he has one of a few things to say, and another one each hour: what he is at, and the words below it.
static HisDay YamiHour(const Him &him)
{
    const QString pages = Etc::FillTextByKey(him.YamiLinesKey);
    const QStringList all = pages.split(u"\n\n"_s, Qt::SkipEmptyParts);
    const QString page = all.value(TimeManager::Unixtime() / 3600 % std::max<int>(1, int(all.size())));
    return {page.section(u'\n', 0, 0), page.section(u'\n', 1)};
}

static const Mst_boyfriend_schedules *Now(int boyfriendId)
{
    return RoomRules::CurrentSlot(MasterDataDeserializer::Instance(), boyfriendId, TimeManager::Unixtime());
}

static QHash<int, int64_t> lastWords;

static bool Talks(int boyfriendId)
{
    static constexpr int64_t Lately = 10 * 60 * 1000; // milliseconds
    return std::abs(TimeManager::UnixTimeMilliSeconds() - lastWords.value(boyfriendId)) < Lately;
}

void HisDay::HasWritten(int boyfriendId, int64_t at) { lastWords[boyfriendId] = at; }

bool HisDay::IsReachable(int boyfriendId, bool yami)
{
    const auto *slot = yami ? nullptr : Now(boyfriendId);
    return !slot || RoomRules::CanAnswer(*slot) || Talks(boyfriendId);
}

HisDay HisDay::Of(int boyfriendId, bool yami)
{
    if (yami) return YamiHour(Him::Of(boyfriendId));
    const auto *slot = Now(boyfriendId);
    if (!slot) return {};
    const bool talks = !RoomRules::CanAnswer(*slot) && Talks(boyfriendId);
    return {talks ? Etc::FillTextByKey(u"5-1-1ChatTalking-text"_s) : slot->schedule, slot->text};
}
} // namespace Drov
