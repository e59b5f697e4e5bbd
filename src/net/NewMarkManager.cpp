#include "net/NewMarkManager.h"

#include "common/Hers.h"

namespace Drov {
std::set<int> NewMarkManager::Seen(const QString &saveKey) const
{
    const auto &loaded = displayedIdDict[saveKey];
    return loaded ? *loaded : Hers::Load<std::set<int>>(saveKey);
}

bool NewMarkManager::IsNew(const QString &saveKey, int id) const
{
    return displayedIdDict.contains(saveKey) && !Seen(saveKey).contains(id);
}

void NewMarkManager::Save(const QString &saveKey, const std::vector<int> &ids)
{
    if (!displayedIdDict.contains(saveKey)) return;
    std::set<int> seen = Seen(saveKey);
    seen.insert(ids.begin(), ids.end());
    Hers::Save(saveKey, seen);
    displayedIdDict[saveKey] = std::move(seen);
}

QString NewMarkManager::GetStoreSaveKey(int menu)
{
    constexpr int IllBoy = 9;
    return menu == IllBoy ? DisplayedIllItemIdsSaveKey : QString();
}
} // namespace Drov
