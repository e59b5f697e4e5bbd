#include "net/NewMarkManager.h"

#include "engine/storage/SaveStore.h"

namespace Drov {
std::set<int> NewMarkManager::Seen(const QString &saveKey) const
{
    const auto &loaded = displayedIdDict[saveKey];
    return loaded ? *loaded : SaveStore::Get().Load<std::set<int>>(saveKey);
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
    SaveStore::Get().Save(saveKey, seen);
    displayedIdDict[saveKey] = std::move(seen);
}

void NewMarkManager::DeleteAllKey()
{
    for (auto i = displayedIdDict.begin(); i != displayedIdDict.end(); ++i) {
        SaveStore::Get().Delete(i.key());
        i.value().reset();
    }
}

QString NewMarkManager::GetStoreSaveKey(int menu)
{
    constexpr int IllBoy = 9;
    return menu == IllBoy ? DisplayedIllItemIdsSaveKey : QString();
}
} // namespace Drov
